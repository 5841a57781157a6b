/*
 * Drives the calculator screen with a loader that merely records its requests, so each test
 * decides when a price history arrives or fails. The setup before each test makes a new list of
 * requests and new loaders, and the histories are built back from today. The tests cover the short
 * history, the missing fund, a change of plan and a loss.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type Ask, Loader } from '@/core/load';
import { store } from '@/core/store';
import { updateFirebaseSettings } from '@/core/store/actions';
import { newColors } from '@/core/theme';
import type { Id } from '@/core/types';
import type { ScreenHost } from '@/ui/host';
import { makeFundData } from './fundData';
import { MutualFundCalculatorScreen } from './MutualFundCalculatorScreen';
import type { FundNavHistory } from './sipCalculation';

type Asked = Ask<Id | undefined, FundNavHistory>;

/**
 * Requests in the order they were made: `asked[0]` is the first, and it stays open until a test
 * answers or fails it.
 */
let asked: Asked[];
let loaders: ReturnType<typeof makeFundData>;

/**
 * Every call makes a new `data` object around the same loaders, so drawing the same `pk` twice
 * shows whether a request depends on the key or on the object.
 */
const tab = (pk?: Id) => (
  <MutualFundCalculatorScreen
    data={{ mfDetailsData: { pk } }}
    loaders={loaders}
    baseRef={{} as ScreenHost}
    toolbarStateHandler={() => undefined}
    navigation={{ goBack: () => undefined, isFocused: () => true }}
  />
);

/** A price on the first of each month, of a fund that has doubled in that time. */
function historyOf(months: number): FundNavHistory {
  const now = new Date();
  // Newest first. The Date constructor carries a negative month into the year before, and 6 months
  // give 7 dates, since both ends count.
  const dates = Array.from({ length: months + 1 }, (_, ago) =>
    new Date(now.getFullYear(), now.getMonth() - ago, 1).toISOString(),
  );
  // Falls evenly from 20 today to 10 at the oldest date; for 24 months the middle entry, 12 months
  // ago, is 15.
  return { dates, values: dates.map((_, ago) => 20 - (10 * ago) / months) };
}

beforeEach(() => {
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'https://api.example.com/' } }));
  asked = [];
  loaders = {
    ...makeFundData(() => undefined),
    history: new Loader({ request: (ask) => void asked.push(ask) }),
  };
});
afterEach(() => loaders.history.drop());

const INSUFFICIENT = /insufficient/;

it('says that a history is too short only if the server has sent it', async () => {
  await render(tab(1));
  expect(screen.queryByText(INSUFFICIENT)).toBeNull();
  await act(() => asked[0].fail('Server error'));
  expect(screen.queryByText(INSUFFICIENT)).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  // The retry has made a second request. Two months are still too few, as the limit itself counts
  // as insufficient.
  await act(() => asked[1].answer(historyOf(2)));
  expect(screen.getByText(INSUFFICIENT)).toBeOnTheScreen();
});

it('waits for nothing without a fund', async () => {
  await render(tab());
  expect(asked).toEqual([]);
  expect(screen.getByText('No data available')).toBeOnTheScreen();
});

it('never reckons with the prices of another plan, and asks for each once', async () => {
  const { rerender } = await render(tab(1));
  await rerender(tab(2));
  // The late reply for fund 1 arrives while fund 2 is on screen and must not be used.
  await act(() => asked[0].answer(historyOf(24)));
  expect(screen.queryByText(/invested every month/)).toBeNull();
  await act(() => asked[1].answer(historyOf(6)));
  // The usual year is longer than this fund's life.
  expect(
    screen.getByText(/^₹500 invested every month in this fund for 6 months/),
  ).toBeOnTheScreen();
  // The same fund in a new `data` object: the list of questions below shows that this asks for
  // nothing.
  await rerender(tab(2));
  await rerender(tab(3));
  expect(screen.queryByText(/invested every month/)).toBeNull();
  expect(asked.map(({ question }) => question)).toEqual([1, 2, 3]);
});

it('tells a loss in red, also where it is too steep for a yearly rate', async () => {
  await render(tab(1));
  const { dates, values } = historyOf(6);
  // Reversed against the same dates, the price now falls from 20 to 10, so a single payment loses
  // half: -50.00%.
  await act(() => asked[0].answer({ dates, values: values?.toReversed() }));
  const outcome = (text: RegExp) =>
    expect(screen.getByText(text)).toHaveStyle({ color: newColors.ACCENT_RED });
  outcome(/Annualized returns -\)$/);
  await fireEvent.press(screen.getByRole('radio', { name: 'LUMPSUM' }));
  outcome(/Absolute return -50\.00%\)$/);
});
