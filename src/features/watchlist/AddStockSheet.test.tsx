import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import {
  POP_FROM_WATCHLIST_URL,
  PUSH_TO_WATCHLIST_URL,
  SEARCH_API_URL_V2,
} from '@/core/request/endpoints';
import { store } from '@/core/store';
import { asked, pass, replies, serve } from '@/core/testServer';
import { changeMembership } from '@/core/watchlists';
import { AddStockSheet, type AddStockSheetHandle } from './AddStockSheet';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

const sheet = createRef<AddStockSheetHandle>();
const onAdded = jest.fn();
const TEA = { stock_id: 7, get_full_name: 'Tea' };
const TAR = { stock_id: 8, get_full_name: 'Tar' };

const pick = async (name: string) => {
  await act(async () => sheet.current?.open());
  await pass();
  await fireEvent.changeText(screen.getByLabelText('Search Stock'), 'ta');
  await pass();
  expect(screen.queryByLabelText('Loading')).toBeNull();
  await fireEvent.press(screen.getByLabelText(name));
  await pass(100);
};

beforeEach(async () => {
  serve();
  jest.clearAllMocks();
  replies[SEARCH_API_URL_V2] = { body: { searchData: [TEA, TAR] } };
  await render(
    <Provider store={store}>
      <AddStockSheet ref={sheet} watchlistId={1} onAdded={onAdded} />
    </Provider>,
  );
});

test('a stock that is added late holds up no other one, is sent once, and takes no sheet away', async () => {
  replies[PUSH_TO_WATCHLIST_URL] = ({ stock_id }) => ({ ms: stock_id === 7 ? 9000 : 10 });
  await pick('Tea');
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  await pick('Tar');
  expect(onAdded.mock.calls).toEqual([[TAR]]);
  await pick('Tea');
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  await pass(9000);
  expect(onAdded.mock.calls).toEqual([[TAR], [TEA]]);
  const pushed = asked.filter(({ path }) => path === PUSH_TO_WATCHLIST_URL);
  expect(pushed.map(({ fields }) => fields.stock_id)).toEqual([7, 8]);
  expect(store.getState().watchlist.activeWatchlist).toEqual({ 7: [1], 8: [1] });
});

test('a stock that is still being taken out can be put back', async () => {
  replies[POP_FROM_WATCHLIST_URL] = { ms: 5000 };
  replies[PUSH_TO_WATCHLIST_URL] = {};
  changeMembership({ watchlistId: 1, stockId: 7, isMember: false }, {});
  await pick('Tea');
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  await pass(5000);
  expect(onAdded.mock.calls).toEqual([[TEA]]);
});
