/*
 * Renders the detail screen over a faked HTTP layer with fake timers and deletes two purchases,
 * one after the other. The fake server changes the order of its rows and finally refuses the list,
 * which shows what the screen keeps by itself.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import type { StockCardRow } from '@/core/types';
import { sendHttp } from '@/platform/http';
import HoldingsDetailScreen from './HoldingsDetailScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

/**
 * Moves the fake clock on by a second and lets promises settle on the way, inside `act` so that
 * React applies the updates.
 */
const pass = () => act(async () => void (await jest.advanceTimersByTimeAsync(1000)));

beforeEach(() => {
  jest.useFakeTimers();
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost:4700/v1/' } }));
  store.dispatch(doUserLogin('token'));
});

afterEach(pass);

it('leaves each purchase in its place when they are loaded anew, and none that was deleted', async () => {
  let deleted: unknown;
  let purchases = [
    ['a', 20],
    ['b', 30],
    ['c', 20],
  ];
  // One mock answers all requests: a URL with "delete" removes the row, any other gets the list.
  // The refusal sits in `head.status`; the HTTP status stays 200.
  jest.mocked(sendHttp).mockImplementation(async (url, options) => {
    if (url.includes('delete')) {
      deleted = JSON.parse(String(options?.body)).holdingId;
      // The server sorts as it likes.
      purchases = purchases.filter(([id]) => id !== deleted).reverse();
    }
    // What is left of the last answer must be true.
    const status = deleted === 'a' && !url.includes('delete') ? 1 : 0;
    const tableHeaders = [
      { unique_name: 'holding_id', name: 'Id' },
      { unique_name: 'qty', name: 'Qty' },
    ];
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status }, body: { tableHeaders, tabledata: purchases } }),
    };
  });
  await render(
    <Provider store={store}>
      <HoldingsDetailScreen
        navigation={{}}
        route={{ params: { holdingData: { obj: { stock_id: 1 }, array: [] } as StockCardRow } }}
      />
    </Provider>,
  );
  await pass();
  const press = (name: string, place = 0) =>
    fireEvent.press(screen.getAllByRole('button', { name })[place]);
  await press('Qty');
  // By quantity the order is b (30), a (20), c (20). With b gone the server sends c before a, yet
  // the first card must still be a.
  for (const first of ['b', 'a']) {
    await press('Delete');
    await pass();
    await pass();
    await press('Yes, delete');
    await pass();
    await pass();
    expect(deleted).toBe(first);
  }
  // "c" was not deleted, but after the refused load its old card may not stay either; only the
  // retry is left.
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Try Again' })).toBeOnTheScreen();
});
