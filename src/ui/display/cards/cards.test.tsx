/*
 * Renders the cards and checks what a user would see or press: texts, colours, roles and the
 * routes pushed. Rows are built from small cells by one helper, and the screener card is rendered
 * inside a provider with the app's real store. That store is shared by all tests here, so a
 * country set in one of them lasts into the next. The pure range function is checked directly,
 * without rendering.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { setGlobalCountryConfig } from '@/core/country';
import { store } from '@/core/store';
import { setCountryCode } from '@/core/store/actions';
import { newColors } from '@/core/theme';
import type { StockCardRow, TableCell } from '@/core/types';
import { GridTable } from './GridTable';
import HighLowIndicatorChart from './HighLowIndicatorChart';
import { HoldingsCard } from './HoldingsCard';
import { placeInRange } from './range';
import ScreenerStockCard, { type ScreenerStockCardProps } from './ScreenerStockCard';

/**
 * A rerender replaces the whole tree, so the provider has to be wrapped around the element each
 * time, not just at the first render.
 */
const inApp = (element: ReactNode) => <Provider store={store}>{element}</Provider>;

/**
 * The extra fields come last and may replace the label: cell('qty', 5, { name: 'Quantity' }) is
 * still found as qty but is labelled Quantity.
 */
const cell = (name: string, value: unknown, more: TableCell = {}): TableCell => ({
  unique_name: name,
  name,
  value,
  ...more,
});

/**
 * The values count up from 1, so the cells read "1 one" to "4 four"; the fourth one tells an
 * unfolded card from a folded one.
 */
const stock: StockCardRow = {
  obj: { stock_id: 7, full_name: 'Vindhya Motors', NSEcode: 'VINDHYA', page_type: 2 },
  array: ['one', 'two', 'three', 'four'].map((name, value) => cell(name, value + 1)),
};

describe('ScreenerStockCard', () => {
  // The props are spread after the stock, so a case can replace the row itself.
  const show = (props: Partial<ScreenerStockCardProps>) =>
    render(inApp(<ScreenerStockCard stock={stock} {...props} />));

  it('unfolds by a tap, and follows the switch of its list', async () => {
    const { rerender } = await show({ position: false });
    expect(screen.queryByText(/four/)).toBeNull();
    await fireEvent.press(screen.getByText('1 one'));
    expect(screen.getByText('4 four')).toBeOnTheScreen();
    // Folds the card by hand again, so that the fourth cell can come back only through the switch
    // in the next step.
    await fireEvent.press(screen.getByText('1 one'));
    await rerender(inApp(<ScreenerStockCard stock={stock} position />));
    expect(screen.getByText('4 four')).toBeOnTheScreen();
    await rerender(inApp(<ScreenerStockCard stock={stock} position={false} />));
    expect(screen.queryByText(/four/)).toBeNull();
  });

  it('hands the row to the latest callback of its buttons', async () => {
    const [first, second] = [jest.fn(), jest.fn()];
    const { rerender } = await show({ index: 0, showAlerts: first });
    // Row and index stay the same and only the callback differs: a card that held on to its first
    // callback would fail here.
    await rerender(inApp(<ScreenerStockCard stock={stock} index={0} showAlerts={second} />));
    await fireEvent.press(screen.getByRole('button', { name: 'Alerts' }));
    expect(first).not.toHaveBeenCalled();
    expect(second).toHaveBeenCalledWith(stock);
  });

  // Each case gives a title, values laid over the row's obj, extra props, and the expected route
  // with its params. The fund has its page type as a string, and the sector expects stock_id where
  // the other two expect stockId.
  it.each<[string, object, Partial<ScreenerStockCardProps>, unknown[]]>([
    [
      'a stock on the wanted tab',
      { country: 'IN' },
      { openTab: 'peers' },
      ['Stocks', { stockId: 7, namespace: 'peers', countryCode: 'IN', stockCode: 'VINDHYA' }],
    ],
    ['a fund', { page_type: '12' }, {}, ['MutualFund', { stockId: 7, namespace: null }]],
    ['a sector', {}, { navigateToScreen: 'SectorDetail' }, ['SectorDetail', { stock_id: 7 }]],
  ])('opens %s from the name', async (_name, values, props, [route, params]) => {
    const push = jest.fn();
    // Copies the row and its obj, since the shared stock must stay unchanged for the other cases.
    const row = { ...stock, obj: { ...stock.obj, ...values } };
    await show({ stock: row, navigation: { push }, ...props });
    await fireEvent.press(screen.getByRole('link', { name: 'Vindhya Motors' }));
    // Further params are let through; just those listed in the table are compared.
    expect(push).toHaveBeenCalledWith(route, expect.objectContaining(params as object));
  });

  it('shows a sale with its gain in one cell', async () => {
    // The gain and its percentage come as two cells and have to end up in one text: -2500.4 and
    // -12.34 become ₹-2,500.4 and (-12.3 %).
    const array = [
      cell('qty', 5, { name: 'Quantity' }),
      cell('realized_gain', -2500.4),
      cell('realized_gainP', -12.34),
      cell('notes', 'never shown'),
    ];
    await show({ stock: { ...stock, array }, appliedPageName: 'transactions', index: 0 });
    expect(screen.getByText('5 No. of Shares')).toBeOnTheScreen();
    expect(screen.getByText(/₹-2,500\.4\s+\(-12\.3\s%\)/)).toHaveStyle({
      color: newColors.ACCENT_RED,
    });
    expect(screen.queryByText(/notes/)).toBeNull();
  });

  it('shows two flags at most, and passes over an empty one', async () => {
    // The null must be dropped before the cut to two. Cut first, the list would be null and First,
    // and Second would be missing.
    const flagData = [null, ...['First', 'Second', 'Third'].map((label) => ({ label }))];
    const obj = { ...stock.obj, stockMetaData: { flagData } } as StockCardRow['obj'];
    await show({ stock: { ...stock, obj } });
    expect(screen.getByText('Second')).toBeOnTheScreen();
    expect(screen.queryByText('Third')).toBeNull();
  });

  it('stands a row without anything in it', async () => {
    await show({ stock: { obj: {} } as StockCardRow, index: 0, appliedPageName: 'transactions' });
    expect(screen.getByRole('button', { name: 'Watchlist' })).toBeOnTheScreen();
  });
});

// The two values stand on either side of the limit: nine characters keep the spacing of 0.63, ten
// lose it.
it('shrinks values of more than nine characters', async () => {
  await render(<GridTable data={[cell('a', '123456789'), cell('b', '1234567890')]} />);
  expect(screen.getByText('123456789')).toHaveStyle({ letterSpacing: 0.63 });
  expect(screen.getByText('1234567890')).toHaveStyle({ letterSpacing: 0 });
});

// Prices outside the range are held at its ends, 250 at 1 and 80 at 0. The last case has limits
// with the same whole part, so dropping the decimals would leave no range at all.
it.each([
  [100, 200, 150, 0.5],
  [100, 200, 250, 1],
  [100, 200, 80, 0],
  [10.2, 10.8, 10.5, 0.5],
])('between %p and %p the price %p stands at %p', (low, high, price, place) => {
  expect(placeInRange(low, high, price)).toBeCloseTo(place);
});

it('places no price that is missing', () => {
  // Were null read as 0, the price 150 would stand at 0.75 between 0 and 200 instead of nowhere.
  expect(placeInRange(null, 200, 150)).toBeUndefined();
  expect(placeInRange(100, 200, undefined)).toBeUndefined();
});

it('tells no change from a missing one', async () => {
  // Zero is falsy, so a plain truth check would show it as the dash expected below for a missing
  // change.
  await render(<HighLowIndicatorChart data={{ low: 1, high: 2, changePercent: 0 }} />);
  expect(screen.getByText('0%')).toHaveStyle({ color: newColors.ACCENT_BLUE });
  for (const changePercent of [undefined, '-']) {
    await screen.rerender(<HighLowIndicatorChart data={{ low: 1, high: 2, changePercent }} />);
    expect(screen.getByText('-')).toBeOnTheScreen();
  }
});

describe('HoldingsCard', () => {
  const holding: StockCardRow = {
    obj: { shortname: 'Nilgiri Tea', qty: 10 },
    array: [
      cell('get_full_name', 'Nilgiri Tea Estates'),
      cell('qty', 10),
      cell('current_value', 1000, { name: 'Current Value' }),
      cell('day_change', -1500),
      cell('day_changeP', -2.34),
      cell('total_invested', 1234.56),
    ],
  };

  // The price is 1234.56 / 10 = 123.456, expected as 123.4; the share is 1000 / 4000, so 25%.
  it('works out price, share and gain', async () => {
    await render(<HoldingsCard stock={holding} totalCurrentValue={4000} highlightNegatives />);
    expect(screen.getByText('123.4')).toBeOnTheScreen();
    expect(screen.getByText('25%')).toBeOnTheScreen();
    expect(screen.getByText(/^₹-1,500\s+\(-2\.3 %\)$/)).toHaveStyle({
      color: newColors.ACCENT_RED,
    });
    expect(screen.getByText('₹1,234.6 Total Investment')).toBeOnTheScreen();
  });

  it('counts parts of shares in full, in every country', async () => {
    // Both countries group 1234 alike, so one expected text serves for the two. IND comes last and
    // stays set for the tests that follow.
    for (const country of ['USA', 'IND']) {
      store.dispatch(setCountryCode(country));
      setGlobalCountryConfig();
      await render(<HoldingsCard stock={{ ...holding, obj: { qty: 1234.0625 } }} />);
      expect(screen.getByText('1,234.0625')).toBeOnTheScreen();
    }
  });

  it('shows filtered rows as they came', async () => {
    await render(<HoldingsCard stock={holding} isTableTopFilterActive />);
    // The worked-out Quantity cell must be absent here, while the row's own qty cell keeps its raw
    // name.
    expect(screen.queryByText(/Quantity/)).toBeNull();
    expect(screen.queryByText(/get_full_name/)).toBeNull();
    expect(screen.getByText('10 qty')).toBeOnTheScreen();
  });

  it('shows a purchase with the buttons of its host, and without a single value', async () => {
    const empty = { obj: {} } as StockCardRow;
    await render(
      <HoldingsCard stock={empty} disableJQX>
        <GridTable data={[cell('Delete', 'x')]} />
      </HoldingsCard>,
    );
    expect(screen.getByText('x Delete')).toBeOnTheScreen();
    expect(screen.queryByText('Details')).toBeNull();
    // Catches any zero made out of a missing value, wherever in the card it would appear.
    expect(screen.queryByText(/0/)).toBeNull();
  });
});
