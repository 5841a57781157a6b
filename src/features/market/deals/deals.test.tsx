/*
 * Checks the deal cards, the sorting of the list and the refresh of a tab by drawing them inside
 * the app's own store. That store lives on from test to test: `beforeEach` sets the guest login
 * and the base address again, but anything else that a test dispatches, such as the switch for
 * open cards, stays until it is set anew. `sendHttp` is a mock throughout, and the refresh test
 * prepares its answers through `replies`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { ListLoader } from '@/core/load';
import type { BulkDealRow, InsiderTradeRow } from '@/core/services/market';
import { store } from '@/core/store';
import { doGuestLogin, setExpand, updateFirebaseSettings } from '@/core/store/actions';
import { pass, replies, serve } from '@/core/testServer';
import { colors, fontsize, newColors } from '@/core/theme';
import type { MarketTabProps } from '../types';
import { BulkDealCard, InsiderTradedCard } from './DealCards';
import { bulkDeals, DealsList } from './DealsList';
import { MarketBulkDealsScreen } from './MarketDealsScreens';

// Jest lifts this call above the imports, so the modules under test already get the mocked
// `sendHttp`. The other exports stay real.
jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

const show = (element: ReactElement) => render(<Provider store={store}>{element}</Provider>);
const navigation = { push: jest.fn() };

beforeEach(() => {
  store.dispatch(doGuestLogin());
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'https://practice.test/' } }));
});

describe('a deal card', () => {
  test('says what is missing, and makes up nothing', async () => {
    await show(<BulkDealCard stock={{ get_full_name: 'Solv' }} navigation={navigation} />);
    // Date and dealer, then the kind of the deal; no exchange stands behind a missing quantity.
    expect(screen.getByText('- • -')).toBeOnTheScreen();
    // Quantity, price, %Traded and the kind of the deal. The date line is a longer text and
    // doesn't match, and a missing transaction type is left empty without a dash.
    expect(screen.getAllByText('-')).toHaveLength(4);
    // The bracket in the pattern would catch an exchange drawn around nothing.
    expect(screen.queryByText(/0|NaN|undefined|null|\(/)).toBeNull();
  });

  test('breaks no large number', async () => {
    // Still below the largest integer that a number holds exactly. With Indian grouping it reads
    // 1,23,45,67,89,01,23,456, hence the pattern below.
    const quantity = 1234567890123456;
    await show(
      <BulkDealCard stock={{ get_full_name: 'Solv', quantity }} navigation={navigation} />,
    );
    // The table hands down a reduced size for so long a text, and the card's own renderer must not
    // set it back to 13.
    const { fontSize } = StyleSheet.flatten(screen.getByText(/^1,23,/).props.style);
    expect(fontSize).toBeLessThan(fontsize[13]);
  });

  // The blanks around "Disposal" and the capitals of "REVOKE" check that the colour is looked up
  // by trimmed, lower-case text.
  test.each<[InsiderTradeRow, string, string | undefined]>([
    [{ transaction_type_text: ' Disposal ' }, 'Insider', newColors.ACCENT_RED],
    [
      { transaction_type_text: 'REVOKE', get_sast_type_display: 'SAST' },
      'SAST',
      newColors.ACCENT_GREEN,
    ],
    [{ transaction_type_text: 'Gift' }, 'Insider', colors.steelGrey],
    [{}, 'Insider', undefined],
  ])('colours %j', async (stock, tag, color) => {
    await show(<InsiderTradedCard stock={stock} />);
    expect(screen.getByText(tag)).toBeOnTheScreen();
    // For the empty row this searches for the text "undefined". Nothing may be found, and the
    // missing style then equals the missing colour.
    const type = screen.queryByText(String(stock.transaction_type_text));
    expect(type?.props.style).toEqual(color && expect.arrayContaining([{ color }]));
  });

  test('follows the switch for all cards, also the one that began open', async () => {
    await show(
      <>
        <BulkDealCard stock={{}} index={0} />
        <BulkDealCard stock={{}} index={1} />
      </>,
    );
    // Only an open card has the button, so the number of buttons is the number of open cards.
    const open = () => screen.queryAllByRole('button', { name: 'Alerts' }).length;
    expect(open()).toBe(1);
    await act(async () => store.dispatch(setExpand(true)));
    expect(open()).toBe(2);
    // Ends with the switch off, which is also how the shared store goes on to the tests after this
    // one.
    await act(async () => store.dispatch(setExpand(false)));
    expect(open()).toBe(0);
  });
});

test('deals are sorted on the device: missing values last, equal ones in their former order', async () => {
  // Bela has no price, Agni and Dhan share one, and the dates run in another order than the rows,
  // so that each rule shows in the result.
  const rows: BulkDealRow[] = [
    { get_full_name: 'Agni', date: '2026-03-02', price: 50 },
    { get_full_name: 'Bela', date: '2026-03-04' },
    { get_full_name: 'Cira', date: '2026-03-03', price: 900 },
    { get_full_name: 'Dhan', date: '2026-03-05', price: 50 },
  ];
  // Answers at once without a server, so the rows can be there before the list is first drawn.
  const deals = new ListLoader<void, BulkDealRow>({ request: ({ answer }) => answer({ rows }) });
  deals.load();
  await show(<DealsList deals={deals} kind={bulkDeals} navigation={navigation} isSelected />);
  // The first letters of the stock names in the order drawn: "DBCA" is Dhan, Bela, Cira, Agni.
  const names = () =>
    screen
      .getAllByRole('link')
      .map((name) => name.props.accessibilityLabel[0])
      .join('');
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

  expect(names()).toBe('DBCA');
  await press('Date');
  // A second press on the chosen pill turns the order round, here to the oldest date first.
  expect(names()).toBe('ACBD');
  await press('Price');
  // A newly chosen pill starts descending: 900, then the two at 50 as they stood in the rows, then
  // Bela without a price.
  expect(names()).toBe('CADB');
  await press('Price');
  // Ascending puts the two at 50 first, still Agni before Dhan, and Bela stays last.
  expect(names()).toBe('ADCB');
  deals.drop();
});

test('an empty refresh keeps the deals', async () => {
  serve();
  const tab = createRef<{ getData: () => void }>();
  const props = { baseRef: null, navigation, isSelected: true } as unknown as MarketTabProps;
  await show(<MarketBulkDealsScreen ref={tab} {...props} />);
  // One deal in the first answer, none in the second; Agni has to be on the screen after both.
  for (const tableData of [[['Agni']], []]) {
    // The headers name the columns of the table, so the row ['Agni'] becomes a deal with that full
    // name.
    const tableHeaders = [{ unique_name: 'get_full_name' }];
    replies['stock/bulk-block-deals-stock/'] = { body: { tableHeaders, tableData } };
    await act(async () => tab.current?.getData());
    await pass();
    expect(screen.getByRole('link', { name: 'Agni' })).toBeOnTheScreen();
  }
  jest.useRealTimers();
});
