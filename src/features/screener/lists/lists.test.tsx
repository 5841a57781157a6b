/*
 * Runs the list screens with the real store and storage against a test server. `replies` holds the
 * answers by path, some of them delayed, `asked` collects the requests, and `pass` lets time go by
 * so that answers and timers arrive. The navigation double keeps its listeners, which lets a test
 * play leaving a screen and coming back. Most steps need a `pass` after them before the outcome
 * can be checked.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { clearAsync } from '@/core/storage';
import { store } from '@/core/store';
import { doGuestLogin } from '@/core/store/actions';
import { asked, pass, replies, serve } from '@/core/testServer';
import { getRecentScreeners, rememberScreener } from './openedScreeners';
import ScreenerCategoriesScreen from './ScreenerCategoriesScreen';
import ScreenerListPage from './ScreenerListScreen';
import { splitLetter } from './ScreenerRow';
import ScreenerSearchScreen from './ScreenerSearchScreen';

// Jest lifts this call above the imports, so the modules loaded there already get the mock.
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

/**
 * Holds one listener per event name; a later one replaces the earlier.
 */
const listeners: Record<string, () => void> = {};
const navigation = {
  navigate: jest.fn(),
  push: jest.fn(),
  goBack: jest.fn(),
  popTo: jest.fn(),
  isFocused: jest.fn(() => true),
  // The remover does nothing, so an entry stays until another screen overwrites it.
  addListener: (event: string, listener: () => void) => {
    listeners[event] = listener;
    return () => undefined;
  },
};

const OWN = 'screeners/list/myscreeners/';
const BY_TAG = 'screeners/list/tags-v2/';

/**
 * `country_supported` has to be true, or the list screen would draw the row disabled.
 */
const row = (screenId: number, title: string) => ({ screenId, title, country_supported: true });

// `clearAllMocks` forgets the calls but keeps implementations, so `isFocused` goes on returning
// true. Storage is emptied because remembered screeners would otherwise reach the next test.
beforeEach(async () => {
  serve();
  jest.clearAllMocks();
  await clearAsync();
});
// Lets short timers that are still waiting run out within their own test.
afterEach(() => pass(1000));

const list = (params: object) =>
  render(
    <Provider store={store}>
      <ScreenerListPage navigation={navigation} route={{ params }} />
    </Provider>,
  );

test('keeps the last five opened screeners, each in the place it once got', async () => {
  // After 1 to 6, the oldest has dropped out and 6, 5, 4, 3, 2 remain. The text '2' counts as the
  // number 2, and neither it nor the second 6 moves to the front.
  for (const screenId of [1, 2, 3, 4, 5, 6, '2', 6]) await rememberScreener({ screenId });
  expect((await getRecentScreeners()).map(({ screenId }) => screenId)).toEqual([6, 5, 4, 3, 2]);
});

test('a sign-in that ends takes the screeners opened with it along, also off the screen', async () => {
  await rememberScreener({ screenId: 1, screener: 'Mine' });
  await render(
    <Provider store={store}>
      <ScreenerCategoriesScreen navigation={navigation} />
    </Provider>,
  );
  await pass();
  screen.getByText('Mine');
  // The sign-in ends while the screen is mounted, so the strip has to react without a focus or a
  // new mount.
  await act(async () => store.dispatch(doGuestLogin()));
  await pass();
  expect(screen.queryByText('Mine')).toBeNull();
});

test.each([
  ['High return on equity', 'Hro'],
  ['(NSE) Top - 10 gainers', 'T1g'],
  ['  ', ''],
  [undefined, ''],
])('%s has the initials "%s"', (title, initials) => expect(splitLetter(title)).toBe(initials));

test('own screeners are loaded anew when their list is shown again; a deleted one is gone', async () => {
  let rows = [row(1, 'First'), row(2, 'Second')];
  // A function, so that each request reads `rows` as it is by then; a plain object would keep the
  // first list.
  replies[OWN] = () => ({ body: { data: rows, isNextPage: false, thisPageNumber: 0 } });
  const deletion = 'api/screener-v2/delete/1/';
  // The first deletion is refused with a text, which the sheet has to show while it stays open for
  // another try.
  replies[deletion] = { status: 1, text: 'Not now' };
  for (const screenId of [1, 2]) await rememberScreener({ screenId });
  await list({ id: 'myScreeners' });
  await pass();
  rows = [row(3, 'New'), ...rows];
  // The blur must come first, as the list ignores a focus before it has once been left.
  await act(async () => {
    listeners.blur();
    listeners.focus();
  });
  await pass();
  screen.getByText('New');

  await fireEvent.press(screen.getByLabelText('About First'));
  await pass();
  await fireEvent.press(screen.getByLabelText('Delete'));
  await pass(1500);
  await pass();
  await pass(500);
  await fireEvent.press(screen.getByText('Yes, delete'));
  await pass();
  screen.getByText('Not now');
  replies[deletion] = {};
  rows = rows.filter(({ screenId }) => screenId !== 1);
  await fireEvent.press(screen.getByText('Yes, delete'));
  // A second press on purpose: the two requests counted below are the refused one and one success,
  // so this press must send nothing.
  await fireEvent.press(screen.getByText('Yes, delete'));
  await pass();
  await pass();
  expect(asked.filter(({ path }) => path.startsWith('api/'))).toHaveLength(2);
  expect(screen.queryByLabelText('About First')).toBeNull();
  screen.getByText('Second');
  // The deleted screener is also gone from the remembered ones, and 3 was never opened.
  expect(await getRecentScreeners()).toEqual([{ screenId: 2 }]);
});

test('a screener without known returns is listed without them', async () => {
  // The index serves as the id, so the rows are "Idea 0" with a return of 12.5 and "Idea 1" with
  // "-". Only the first may have a line on returns.
  const backtests = [12.5, '-'].map((backtestReturns, id) => ({
    ...row(id, `Idea ${id}`),
    backtestReturns,
    backtestDuration: '1 year',
  }));
  replies[OWN] = { body: { data: backtests, isNextPage: false, thisPageNumber: 0 } };
  await list({ id: 'myScreeners' });
  await pass();
  screen.getByText('Idea 1');
  expect(screen.getAllByText(/^Returns over/)).toHaveLength(1);
});

test('a screener that is deleted late takes away neither another one’s sheet nor another screen', async () => {
  let rows = [row(1, 'First'), row(2, 'Second')];
  replies[OWN] = () => ({ body: { data: rows, isNextPage: false, thisPageNumber: 0 } });
  // Slow enough for the deletion to be still under way while the sheet is closed and opened again.
  replies['api/screener-v2/delete/1/'] = { ms: 20_000 };
  await rememberScreener({ screenId: 2 });
  await list({ id: 'myScreeners' });
  await pass();
  const ask = async (title: string) => {
    await fireEvent.press(screen.getByLabelText(`About ${title}`));
    await pass();
    await fireEvent.press(screen.getByLabelText('Delete'));
    await pass(1500);
    await pass();
    await pass(500);
  };
  // Both rounds confirm the deletion of the same screener, yet one request is expected in all: the
  // second round finds the first still running and only shows it as loading.
  for (const _ of ['sent', 'shown as sent']) {
    await ask('First');
    await fireEvent.press(screen.getByText('Yes, delete'));
    screen.getByLabelText('Loading');
    await fireEvent.press(screen.getByText('No, keep it'));
    await pass();
  }
  await ask('Second');
  // The running deletion belongs to the first screener, so the sheet of the second must not look
  // busy.
  expect(screen.queryByLabelText('Loading')).toBeNull();
  // The server's list loses the row before the late answer arrives, so the refresh that follows
  // does not bring it back.
  rows = rows.slice(1);
  await pass(20_000);
  expect(asked.filter(({ path }) => path.startsWith('api/'))).toHaveLength(1);
  expect(screen.queryByLabelText('About First')).toBeNull();
  replies['api/screener-v2/delete/2/'] = {};
  await fireEvent.press(screen.getByText('Yes, delete'));
  // Plays a user who has moved on by the time the deletion ends: the screen may then tidy up but
  // must not navigate.
  navigation.isFocused.mockReturnValueOnce(false);
  await pass();
  expect(await getRecentScreeners()).toEqual([]);
  expect(screen.queryByText('Yes, delete')).toBeNull();
  expect(navigation.popTo).not.toHaveBeenCalled();
});

test.each([
  [
    'a guest without screeners',
    { id: 'myScreeners' },
    true,
    'This feature requires you to Login/Sign Up',
  ],
  ['a category that names nothing', { id: 'x' }, false, 'You haven’t set up any Screeners'],
])('%s is told so without a request', async (_, params, isGuest, text) => {
  // Only the first case needs a guest. The second has an id but no query data, which also ends
  // without a request.
  if (isGuest) store.dispatch(doGuestLogin());
  await list(params);
  await pass();
  screen.getByText(text);
  expect(asked.filter(({ path }) => path.startsWith('screeners/'))).toEqual([]);
});

test('a tag alone names a category, whose answer brings the title', async () => {
  // Without `isNextPage` the answer counts as the last page.
  replies[BY_TAG] = { body: { data: [row(1, 'First')], categoryTitle: 'Red Flags' } };
  await list({ tag: 'threat' });
  await pass();
  screen.getByText('Red Flags');
  // The first page is number 0, and the fields are compared as text.
  expect(asked[0].fields).toMatchObject({ searchString: '', tag: 'threat', pageNumber: '0' });
});

test('searches once the typing pauses, shows the newest answer, and opens a result once', async () => {
  // The answer for "hig" takes 900 ms, so "high" is typed while it is still on its way.
  replies[BY_TAG] = ({ searchString }) => ({
    ms: searchString === 'hig' ? 900 : 10,
    body: { data: [row(1, `${searchString} found`)] },
  });
  await render(
    <Provider store={store}>
      <ScreenerSearchScreen navigation={navigation} />
    </Provider>,
  );
  const type = (text: string) =>
    fireEvent.changeText(screen.getByPlaceholderText('Search Screeners'), text);
  for (const text of ['h', 'hi', 'hig']) await type(text);
  await pass(400);
  await type('high');
  await pass(50);
  await pass(1500);
  expect(asked.map(({ fields }) => fields.searchString)).toEqual(['hig', 'high']);
  screen.getByText('high found');
  // Emptying the field must leave the last results in view, so they can still be pressed.
  await type('');
  await pass();
  await fireEvent.press(screen.getByText('high found'));
  // No focus has come in between, so the lock from the first press still holds and this one is
  // dropped.
  await fireEvent.press(screen.getByText('high found'));
  await pass();
  expect(navigation.push).toHaveBeenCalledTimes(1);
});
