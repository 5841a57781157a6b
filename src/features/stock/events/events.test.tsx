import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import type { CorporateAction } from '@/core/tabTables';
import type { StockRouteParams } from '@/core/types';
import type { StockTabProps } from '../types';
import { actionKinds, openingAction } from './corporateActions';
import { FilingCard } from './DealCards';
import { BULK_BLOCK, dealOptionsOf, INSIDER, openingDeals } from './deals';
import StockCorporateActionsScreen from './StockCorporateActionsScreen';
import StockDealsScreen from './StockDealsScreen';

const cells = (kind: CorporateAction, row: object, isIndian = true) =>
  actionKinds[kind].columns(isIndian).map(({ title, text }) => [title.trim(), text({ ...row })]);

test.each<[CorporateAction, object, boolean, [string, string][]]>([
  [
    'Split',
    { exdate: '2024-03-05', ratiotext: '10:1' },
    true,
    [
      ['Ex-Date', '05 Mar, 2024'],
      ['Old FV', '10'],
      ['New FV', '1'],
      ['Record Date', '-'],
    ],
  ],
  [
    'Split',
    { exdate: 'soon', ratiotext: '10:1' },
    false,
    [
      ['Split Date', '-'],
      ['Split Ratio', '10:1'],
    ],
  ],
  [
    'Bonus',
    { exdate: '2024-03-05', ratiotext: null },
    false,
    [
      ['Ex-Date', '05 Mar, 2024'],
      ['Bonus Ratio', '-'],
    ],
  ],
  [
    'Dividends',
    { amount: 0, dividend_type: 'Final' },
    true,
    [
      ['EX-DATE', '-'],
      ['DIVIDEND AMOUNT', 'TBA'],
      ['DIVIDEND TYPE', 'Final'],
      ['RECORD DATE', '-'],
      ['INSTRUMENT TYPE', '-'],
    ],
  ],
  [
    'Rights',
    { exDate: '2023-05-04', ratioOffered: 1, faceValueOffered: 10 },
    true,
    [
      ['EX-Date', 'May 04, 2023'],
      ['Ratio', '-'],
      ['Face Value', '10'],
      ['Premium', '-'],
      ['Record Date', ' - '],
    ],
  ],
])('the history of a %s %j, in India %s', (kind, row, isIndian, expected) => {
  expect(cells(kind, row, isIndian)).toEqual(expected);
});

test('links open the kind they name, and else the first', () => {
  expect(
    ['Results', 'BoardMeet', 'dividend', 'MY_NOTES_SCREEN', undefined].map(openingAction),
  ).toEqual(['Board Meetings', 'Board Meetings', 'Dividends', 'Split', 'Split']);
  const both = dealOptionsOf({
    STOCK_BULK_AND_BLOCK_DEALS: true,
    STOCK_INSIDER_TRADES_AND_SAST: true,
  });
  expect(both).toEqual([BULK_BLOCK, INSIDER]);
  expect(openingDeals('sast', both)).toBe(INSIDER);
  expect(openingDeals('futures', both)).toBe(BULK_BLOCK);
  expect(openingDeals(undefined, dealOptionsOf({}))).toBe(INSIDER);
});

const bothDeals = { STOCK_BULK_AND_BLOCK_DEALS: true, STOCK_INSIDER_TRADES_AND_SAST: true };

test.each([
  [StockCorporateActionsScreen, {}, 'subTabName', 'results', 'Board Meetings'],
  [StockDealsScreen, bothDeals, 'activepill', 'sast', INSIDER],
])('%p follows a link while it is open', async (Tab, countryConfig, key, value, shown) => {
  const open = (params?: StockRouteParams) => (
    <Provider store={store}>
      <Tab {...({ isSelected: true, countryConfig } as StockTabProps)} route={{ params }} />
    </Provider>
  );
  await render(open());
  await screen.rerender(open({ [key]: value }));
  // This one names something in another tab of the page.
  await screen.rerender(open({ [key]: 'delivery' }));
  expect(screen.getByRole('tab', { selected: true }).props.accessibilityLabel).toBe(shown);
});

test('a filing is coloured by the sign of its own change, and leaves no gap', async () => {
  await render(
    <FilingCard
      deal={{
        actor: 'asha rao',
        get_sast_type_display: 'Insider Trading',
        transaction_type_text: ' Pledge',
        holdingP_change: 0.456,
        percent: -1,
      }}
    />,
  );
  expect(screen.getByText('Insider')).toBeOnTheScreen();
  expect(screen.getByText('0.46%')).toHaveStyle(
    screen.getByText(' Pledge').props.style as { color: string },
  );
  expect(screen.getAllByText(' - ').length).toBeGreaterThan(0);
});
