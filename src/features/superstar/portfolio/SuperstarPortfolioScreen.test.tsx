/*
 * Tests the portfolio screen as a user meets it, with the real cards and store but with HTTP
 * mocked. Each test calls open, which sets the reply, renders the screen and asks for its data
 * through the ref, and then looks for elements by role and label. The charts are replaced by
 * nothing, as none of the tests looks at them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { setActiveStockCountry, setCountryCode } from '@/core/store/actions';
import { pass, replies, serve } from '@/core/testServer';
import { sendHttp } from '@/platform/http';
import type { SuperstarTabProps } from '../types';
import SuperstarPortfolioScreen from './SuperstarPortfolioScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));
jest.mock('./ChartCarousels', () => ({ OverviewCharts: () => null, ChangeCharts: () => null }));

const COLUMNS = [
  'stock_id',
  'full_name',
  'superstarId',
  'Holding Value (Rs.)',
  'Change from Previous Qtr',
];

/**
 * Each row lists its values in the order of COLUMNS. The default row stops after superstarId, so
 * it has neither a holding value nor a change.
 */
async function open(tableData = [[1, 'Meru Cement', 31]]): Promise<void> {
  serve();
  replies['superStarPortfolio/'] = {
    body: { tableHeaders: COLUMNS.map((unique_name) => ({ unique_name })), tableData },
  };
  const tab = createRef<SuperstarPortfolioScreen>();
  const props = {
    isSelected: true,
    countryConfig: {},
    stockCountryCode: 'IND',
    route: { params: { superstarString: 'Asha' } },
    updateToolbarTitle: () => {},
  } as unknown as SuperstarTabProps;
  await render(
    <Provider store={store}>
      <SuperstarPortfolioScreen ref={tab} {...props} />
    </Provider>,
  );
  // Rendering alone loads nothing here; the test has to call getData itself, inside act so that
  // the updates it causes are applied.
  await act(() => tab.current?.getData());
  await pass();
}

it('leaves what a holding’s card holds within reach of a screen reader', async () => {
  await open();
  const history = screen.getByRole('button', { name: 'Show History' });
  // An ancestor marked accessible would be read as one element and hide the button inside it, so
  // the whole chain of parents is checked.
  for (let around = history.parent; around; around = around.parent) {
    expect(around.props.accessible).not.toBe(true);
  }
  const name = screen.getByRole('link', { name: 'Meru Cement' });
  // The first card starts unfolded, so its actions must be there before the collapse can be seen
  // to remove them.
  screen.getByLabelText('Watchlist');
  await fireEvent(name, 'accessibilityAction', { nativeEvent: { actionName: 'collapse' } });
  expect(screen.queryByLabelText('Watchlist')).toBeNull();
});

it('keeps holdings with the same change in the order in which they stood', async () => {
  await open([
    [1, 'Meru Cement', 31, 100, 5],
    [2, 'Asha Steel', 31, 300, 5],
    [3, 'Tara Foods', 31, 200, 7],
  ]);
  const names = () => screen.getAllByRole('link').map(({ props }) => props.accessibilityLabel);
  expect(names()).toEqual(['Tara Foods', 'Meru Cement', 'Asha Steel']);
  // For the last expectation to hold, sorting by value has to put Asha Steel (300) before Meru
  // Cement (100). Sorting by change then moves 7 to the top and leaves the two 5s in that new
  // order, not in that of the reply.
  await fireEvent.press(screen.getByRole('button', { name: 'Holding Value' }));
  await fireEvent.press(screen.getByRole('button', { name: '% Change' }));
  expect(names()).toEqual(['Tara Foods', 'Asha Steel', 'Meru Cement']);
});

it('asks for a history where the holdings are, though the page of a foreign stock lies below', async () => {
  store.dispatch(setCountryCode('IND'));
  store.dispatch(setActiveStockCountry('USA'));
  await open();
  await fireEvent.press(screen.getByRole('button', { name: 'Show History' }));
  await pass();
  const [url, options] = jest.mocked(sendHttp).mock.lastCall ?? [];
  // Checking the address first makes sure that the last call is the one for the history, and not
  // the earlier one for the holdings, before its headers are judged.
  expect(url).toContain('stock/holding/history/');
  expect(options?.headers?.countryCode).toBeUndefined();
});
