/*
 * Drives the sales screen as a user would, with the real store, a fake clock and a mocked
 * `sendHttp`. The mock answers from `sold`, `isListDown` and `listDelay`, which a test may change
 * between steps, and notes what it was asked in `asked` and `undone`. `open` mounts the screen and
 * asks for the first page. After a press, `pass` has to run the clock before the screen is looked
 * at, since answers and sheets take time.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { setGlobalCountryConfig } from '@/core/country';
import { store } from '@/core/store';
import { doUserLogin, setCountryCode, updateFirebaseSettings } from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import type { ScreenHost } from '@/ui/host';
import TransactionsScreen from './TransactionsScreen';

// Jest lifts this call above the imports, so the store and the screen both get the mock.
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const COLUMNS = ['id', 'get_full_name', 'm_color', 'qty', 'openprice', 'closeprice'];
const PAGE = 2;
/**
 * Cuts one page out of `sold`: with four sales, page 1 is `slice(2, 4)`. A name serves as the id
 * too, which lets the delete branch below filter by it.
 */
const toPage = (number: number) => ({
  tableHeaders: [...COLUMNS, 'open_date', 'close_date'].map((unique_name) => ({
    unique_name,
    name: unique_name,
  })),
  tableData: sold
    .slice(number * PAGE, (number + 1) * PAGE)
    .map((name) => [name, name, '', 5, 88, 100, '2025-01-01', '2026-05-04']),
  totalTraded: 500,
  netProfitAbs: 60,
  netProfitPercent: '12.34',
});
const FOUND = { searchData: [{ stock_id: 2, get_full_name: 'Meru Cement', name: 'Meru Cement' }] };

let asked: Record<string, unknown>[];
let sold: string[];
let isListDown: boolean;
let listDelay: number;
let undone: unknown;
const showToast = jest.fn();
/**
 * Moves the clock one second and lets promises settle, inside `act` so that React draws the
 * result.
 */
const pass = () => act(async () => void (await jest.advanceTimersByTimeAsync(1000)));

beforeEach(() => {
  // Months count from zero, so this is 5 May 2026, and the running financial year ends in March
  // 2027.
  jest.useFakeTimers({ now: new Date(2026, 4, 5) });
  asked = [];
  sold = ['Meru Cement'];
  isListDown = false;
  listDelay = 0;
  jest.mocked(sendHttp).mockImplementation(async (url, options) => {
    const isList = url.endsWith('portfolio/transactions/');
    const fields = JSON.parse(String(options?.body ?? '{}'));
    if (isList) asked.push(fields);
    // The sale leaves `sold` before any later list request, so the next pages come without it.
    if (url.endsWith('delete/')) {
      undone = fields.transactionId;
      sold = sold.filter((id) => id !== undone);
    }
    if (isList && listDelay) await new Promise((answer) => setTimeout(answer, listDelay));
    const { pageNumber = 0 } = fields;
    // With four sales, page 0 has a next one (4 > 2) and page 1 has none (4 > 4 fails).
    const isNextPage = isList && sold.length > (pageNumber + 1) * PAGE;
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({
        head: { status: isList && isListDown ? 1 : 0, statusDescription: 'Not now', isNextPage },
        body: isList ? toPage(pageNumber) : FOUND,
      }),
    };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost:4700/v1/' } }));
  store.dispatch(setCountryCode('IND'));
  setGlobalCountryConfig();
  store.dispatch(doUserLogin('token'));
});

// On an iPhone the next sheet waits until the last one has gone.
afterEach(pass);

async function open() {
  const tab = createRef<{ getData(): void }>();
  await render(
    <Provider store={store}>
      <TransactionsScreen
        ref={tab as never}
        isSelected
        baseRef={{ showToast } as unknown as ScreenHost}
      />
    </Provider>,
  );
  await act(() => tab.current?.getData());
  await pass();
}

it('shows one stock as what it is, and then the whole list as chosen before', async () => {
  await open();
  expect(screen.getByText(/\(12\.3%\)/)).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('button', { name: 'Most Recent' }));
  await pass();
  await fireEvent.press(screen.getByText('Year till date'));
  await pass();

  const find = (text: string) =>
    fireEvent.changeText(screen.getByPlaceholderText('Search for stock'), text);
  const pull = () => {
    const [list] = screen.container.queryAll(({ props }) => Boolean(props.refreshControl));
    return act(() => list.props.refreshControl.props.onRefresh());
  };
  // Both ways back, a pull and an emptied box, must lead to the same list.
  for (const goBack of [pull, () => find('')]) {
    await find('meru');
    await pass();
    await fireEvent.press(screen.getByText('Meru Cement'));
    await pass();
    // `toEqual` also proves that no dates or portfolio fields go along with a stock.
    expect(asked.at(-1)).toEqual({ stock_id: 2, pageNumber: 0 });
    expect(screen.getByRole('button', { name: 'Most Recent' })).toBeOnTheScreen();

    await goBack();
    await pass();
    expect(asked.at(-1)).toMatchObject({ startDate: '2026-04-1', endDate: '2027-03-31' });
    expect(screen.getByRole('button', { name: 'Year till date' })).toBeOnTheScreen();
  }
});

it.each([
  ['Edit', 'Save Changes'],
  ['Undo Sell', 'Yes, delete'],
])('keeps the sales that "Load More" has brought after "%s"', async (change, confirm) => {
  sold = ['Asha Mills', 'Meru Cement', 'Nila Foods', 'Tara Steel'];
  await open();
  const press = (name: string) => fireEvent.press(screen.getAllByRole('button', { name })[0]);
  await press('Load More');
  await pass();
  await press(change);
  await pass();
  await pass();
  await press(confirm);
  await pass();
  // The first question has no page, "Load More" asks for 1, and the change then renews both pages,
  // 0 and 1.
  expect(asked.map(({ pageNumber }) => pageNumber)).toEqual([undefined, 1, 0, 1]);
  expect(screen.getByText('Tara Steel')).toBeOnTheScreen();
  if (change === 'Undo Sell') {
    // No other sale opens in the place of the one that is gone.
    expect(screen.queryByRole('button', { name: change })).toBeNull();
    await fireEvent.press(screen.getAllByLabelText('Meru Cement')[0]);
  }

  // The old profit may not stand there without a mark or a word.
  isListDown = true;
  await press(change);
  await pass();
  await pass();
  await press(confirm);
  await pass();
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  // The failure may take a while to show, but the loading mark must be gone within twelve more
  // seconds.
  for (let second = 0; second < 12; second += 1) await pass();
  expect(screen.queryByLabelText('Loading')).toBeNull();
  screen.getByText('Not now');
  expect(screen.queryByText('Tara Steel')).toBeNull();
  screen.getByRole('button', { name: 'Try Again' });
});

it('leaves each sale where the user has it, open or not, while a change is reckoned', async () => {
  sold = ['Asha Mills', 'Meru Cement', 'Nila Foods', 'Tara Steel'];
  await open();
  const press = (name: string, place = 0) =>
    fireEvent.press(screen.getAllByRole('button', { name })[place]);
  const shown = () => screen.getAllByRole('link').map(({ props }) => props.accessibilityLabel);
  await press('Load More');
  await pass();
  await fireEvent.press(screen.getAllByLabelText('Nila Foods')[0]);

  // All were sold on one day, so the server may send them in any order.
  sold.reverse();
  await press('Edit');
  await pass();
  await press('Save Changes');
  await pass();
  expect(shown()).toEqual(['Asha Mills', 'Meru Cement', 'Nila Foods', 'Tara Steel']);
  // Two cards are open, the first one and Nila Foods, so place 1 is the button of Nila Foods.
  await press('Undo Sell', 1);
  await pass();
  await pass();
  // Longer than one `pass`, so the sort below happens while the first of two pages is still
  // awaited. Both need 3000 ms, and four passes cover that.
  listDelay = 1500;
  await press('Yes, delete');
  await pass();
  expect(undone).toBe('Nila Foods');

  // He sorts while the answer is on its way.
  await press('get_full_name');
  await pass();
  await pass();
  await pass();
  expect(screen.queryByLabelText('Loading')).toBeNull();
  // The first press on a new column sorts it downwards, and the late answer must not bring the old
  // order back.
  expect(shown()).toEqual(['Tara Steel', 'Meru Cement', 'Asha Mills']);

  // What a reload brings stands as the marked pill says.
  sold = ['Meru Cement', 'Usha Power'];
  const [list] = screen.container.queryAll(({ props }) => Boolean(props.refreshControl));
  await act(() => list.props.refreshControl.props.onRefresh());
  await pass();
  await pass();
  expect(shown()).toEqual(['Usha Power', 'Meru Cement']);
});
