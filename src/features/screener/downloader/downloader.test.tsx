/*
 * Runs the whole downloader screen against the real store, with the HTTP layer and the file
 * download replaced. `open` lays out the server's replies and renders, `press` taps by
 * accessibility label and waits, and `sent` turns the first recorded download into address, query
 * and file name. The cases follow a universe from the route's parameters through preselection,
 * picking and renewal to the query that is sent. The replies and mocks are shared, so each test
 * begins by setting them up again.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin, updatePortfolio } from '@/core/store/actions';
import { pass, replies, serve } from '@/core/testServer';
import { downloadFile } from '@/platform/download';
import DataDownloaderScreen from './DataDownloaderScreen';
import type { DataDownloaderParams } from './options';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));
// The rest of the web module stays real, so the address and file name that reach `downloadFile`
// are the ones the code under test has made.
jest.mock('@/platform/download', () => ({
  ...jest.requireActual('@/platform/download.web'),
  downloadFile: jest.fn(),
}));

/**
 * Without a second argument the address comes from the name: `entry('Banks')` has the value
 * `index/Banks/`.
 */
const entry = (name: string, value = `index/${name}/`) => ({ name, value });
/**
 * "Indus 50" is listed twice under different addresses, so a test can tell choosing by address
 * from choosing by name. The key `missing` has no group, and `toCatalog` has to pass over it.
 */
const options = {
  stock_group_option: {
    order: ['A', 'missing', 'B'],
    A: { label: 'Lists', list: [entry('Indus 50', 'user/following-3/mine/'), entry('Banks')] },
    B: { label: 'Indices', list: [entry('Indus 50', 'index/fifty/')] },
  },
  parameter_option: {
    order: ['PARAMERTER_THIS_SCREEN', 'GET_PREBUILT_METRICS'],
    PARAMERTER_THIS_SCREEN: { label: 'This screener', list: [entry('This screener', 'own/')] },
    GET_PREBUILT_METRICS: { label: 'Prebuilt', list: [entry('Prices', 'prices/')] },
  },
};

/**
 * `addListener` returns a function, as the real one returns its unsubscriber. `clearAllMocks`
 * empties the recorded calls but keeps this implementation.
 */
const navigation = { goBack: jest.fn(), addListener: jest.fn(() => () => {}) };
const open = async (params: DataDownloaderParams) => {
  // One reply for each kind of download opened here; the empty one is for params without a known
  // `key`.
  for (const kind of ['', 'screener/', 'watchlist/']) {
    // Written anew on each `open`, so a test that wants another reply has to put it in place after
    // opening.
    replies[`get-data-downloader-options/${kind}`] = { body: options };
  }
  await render(
    <Provider store={store}>
      <DataDownloaderScreen navigation={navigation} route={{ params }} />
    </Provider>,
  );
  await pass();
};

/**
 * `getByLabelText` throws on no match and on more than one, so each press also checks that its
 * label is unique at that moment.
 */
const press = async (label: string) => {
  await fireEvent.press(screen.getByLabelText(label));
  await pass();
};

/**
 * Reads call 0 only, which is the first download since `beforeEach`. The query is decoded and
 * encoded again, so the expected strings don't depend on how the code escapes: `index/fifty/`
 * reads `index%2Ffifty%2F` either way.
 */
const sent = () => {
  const [{ url, fileName }] = jest.mocked(downloadFile).mock.calls[0];
  const [address, query] = url.split('/v1/')[1].split('?');
  return [address, new URLSearchParams(decodeURIComponent(query)).toString(), fileName];
};

beforeEach(() => {
  serve();
  jest.clearAllMocks();
  // Months count from 0, so 2 is March, the `03` in the expected file names; the day is not padded
  // there. Noon keeps clear of a change of day. The call needs Jest's fake timers.
  jest.setSystemTime(new Date(2024, 2, 5, 12));
  jest.mocked(downloadFile).mockResolvedValue({ data: 'file' });
});
// The promise is returned, so Jest waits for this time to pass before it goes on to the next test.
afterEach(() => pass(4000));

const SCREENER = { screenerId: 7, key: 'SCREENER_DATADOWNLOAD_URL', stockGroupLimit: 3 };

// Each row gives the params and the expected address, query and file name. With a `screenerId` the
// parameters are `own/`, without one `prices/`. A fixed universe with a `groupname` is put
// together as `sector/b/s/`; one known by an unlisted name has three empty parts, so its address
// is `///`, sent as `%2F%2F%2F`. The pair of `name` and `value` is taken as it is, without a look
// at the list.
test.each<[string, DataDownloaderParams, string[]]>([
  [
    'the index of a screener’s tab, not the watchlist of that name',
    { ...SCREENER, defaultStockGroup: { displayname: 'Indus 50 (2)', value: 'index/fifty/' } },
    [
      'data-downloader/excel/screener/',
      'screenId=7&param_group=own%2F&stock_group=index%2Ffifty%2F',
      '2024-03-5-indus_50.xlsx',
    ],
  ],
  [
    'a watchlist, not the index of that name, whatever its capitals',
    {
      key: 'WATCHLIST_DATADOWNLOAD_URL',
      defaultStockGroup: { displayname: 'Indus 50', value: 'user/Following' },
    },
    [
      'data-downloader/excel/watchlist/',
      'param_group=prices%2F&stock_group=user%2Ffollowing-3%2Fmine%2F',
      '2024-03-5-indus_50.xlsx',
    ],
  ],
  [
    'the universe that a screener is fixed to',
    {
      ...SCREENER,
      noStockGroupOptions: true,
      defaultStockGroup: { ctype: 'sector', groupname: 'b', slugname: 's', displayname: 'All' },
    },
    [
      'data-downloader/excel/screener/',
      'screenId=7&param_group=own%2F&stock_group=sector%2Fb%2Fs%2F',
      '2024-03-5-multigroup.xlsx',
    ],
  ],
  [
    'the universe that a screener is fixed to by name',
    { ...SCREENER, noStockGroupOptions: true, defaultStockGroup: { displayname: 'Banks' } },
    [
      'data-downloader/excel/screener/',
      'screenId=7&param_group=own%2F&stock_group=index%2FBanks%2F',
      '2024-03-5-banks.xlsx',
    ],
  ],
  [
    'the universe that a screener is fixed to by a name that the server does not list',
    { ...SCREENER, noStockGroupOptions: true, defaultStockGroup: { displayname: 'Own' } },
    [
      'data-downloader/excel/screener/',
      'screenId=7&param_group=own%2F&stock_group=%2F%2F%2F',
      '2024-03-5-own.xlsx',
    ],
  ],
  [
    'a list that the server does not name',
    {
      key: 'WATCHLIST_DATADOWNLOAD_URL',
      defaultStockGroup: { name: 'Default Watchlist', value: 'user/following-default/default/' },
    },
    [
      'data-downloader/excel/watchlist/',
      'param_group=prices%2F&stock_group=user%2Ffollowing-default%2Fdefault%2F',
      '2024-03-5-default_watchlist.xlsx',
    ],
  ],
])('downloads %s, with the parameters that belong to it', async (_, params, file) => {
  await open(params);
  // No time passes after this press, so the next one comes right behind it.
  await fireEvent.press(screen.getByLabelText('DOWNLOAD'));
  await press('DOWNLOAD');
  expect(sent()).toEqual(file);
  screen.getByText('File Downloaded');
});

test('a fixed universe stays, and without any there is no download', async () => {
  const defaultStockGroup = { displayname: 'Banks' };
  await open({ ...SCREENER, noStockGroupOptions: true, defaultStockGroup });
  await press('Remove Banks');
  screen.getByText("You can't remove the stock universe");
  await press('Choose Watchlist/Portfolio etc');
  screen.getByText("You can't change the stock universe");
  // The second half renders the screen again with the same labels, so the first has to be gone.
  await screen.unmount();

  await open({ defaultStockGroup });
  await press('Remove Banks');
  await press('DOWNLOAD');
  screen.getByText('Select at least 1 stock universe');
  // Covers both halves, as the mock is cleared only between tests.
  expect(downloadFile).not.toHaveBeenCalled();
});

test('where there is room for one universe, another takes its place, also a list made since', async () => {
  await open({ defaultStockGroup: { displayname: 'Banks' } });
  const NEW = { label: 'New', list: [entry('Ideas')] };
  // In place before the store changes and the picker opens, so that options fetched from then on
  // hold the new list.
  replies['get-data-downloader-options/'] = {
    body: { ...options, stock_group_option: { order: ['NEW'], NEW } },
  };
  store.dispatch(updatePortfolio([[1, 'Ideas']]));
  await press('Choose Watchlist/Portfolio etc');
  await press('New');
  await press('Ideas');
  expect(screen.queryByLabelText('Remove Banks')).toBeNull();
  // No limit was passed, and the line shows 1 as the most. `toggle` then starts from an empty
  // record, and "Ideas" stands alone.
  screen.getByText('Stock Universes (1/1)');
});

test('once the screen is seen again, a list that was deleted is chosen no more, and one has its new name', async () => {
  // This address is in neither set of options. `renewChoice` drops only what was offered before,
  // so it has to stay.
  const own = { name: 'Default Watchlist', value: 'user/following-default/default/' };
  await open({ stockGroupLimit: 3, defaultStockGroup: own });
  await press('Choose Watchlist/Portfolio etc');
  for (const name of ['Lists', 'Indus 50', 'Indices', 'Indus 50', 'Apply']) await press(name);
  expect(screen.getAllByLabelText('Remove Indus 50')).toHaveLength(2);

  // The new reply lacks `user/following-3/mine/` and gives `index/fifty/` another name: one of the
  // two "Indus 50" has to go, the other to be renamed.
  const B = { label: 'Indices', list: [entry('Indus Fifty', 'index/fifty/')] };
  const stock_group_option = { order: ['B'], B };
  replies['get-data-downloader-options/'] = { body: { ...options, stock_group_option } };
  store.dispatch(updatePortfolio([]));
  // The navigation is a stub and sends no events, so the listener is taken from the first recorded
  // call and run by hand.
  const [[, comeBack]] = navigation.addListener.mock.calls as unknown as [[string, () => void]];
  await act(async () => comeBack());
  await pass();
  for (const name of ['Indus Fifty', 'Default Watchlist', 'Prices'])
    screen.getByLabelText(`Remove ${name}`);
  await press('DOWNLOAD');
  // The two addresses have to stand side by side. The deleted watchlist was chosen between them
  // and would break the match if it were still sent.
  expect(sent()[1]).toMatch(/default%2Fdefault%2F&stock_group=index%2Ffifty%2F$/);
});

test('of two universes of one name none is chosen, and both can be', async () => {
  // The name alone fits two addresses, and the screen has to leave the choice open rather than
  // take the first.
  await open({ ...SCREENER, defaultStockGroup: { displayname: 'Indus 50' } });
  await press('DOWNLOAD');
  screen.getByText('Select at least 1 stock universe');
  await press('Choose Watchlist/Portfolio etc');
  screen.getByText('Stock Universes (0/3)');
  await press('Lists');
  await press('Indus 50');
  await press('Indices');
  await press('Indus 50');
  screen.getByText('Stock Universes (2/3)');
  await press('DOWNLOAD');
  expect(sent()[1]).toMatch(
    /stock_group=user%2Ffollowing-3%2Fmine%2F&stock_group=index%2Ffifty%2F$/,
  );
});

test('a refusal is told in its own words, and the next press tries again', async () => {
  await open({ defaultStockGroup: { displayname: 'Banks' } });
  // Holds for one call; the next falls back to the resolved value from `beforeEach`.
  jest.mocked(downloadFile).mockRejectedValueOnce(new Error('Too many rows'));
  await press('DOWNLOAD');
  screen.getByText('Too many rows');
  await press('DOWNLOAD');
  screen.getByText('File Downloaded');
});

test('what a guest has chosen is still there after the sign-in', async () => {
  store.dispatch(doGuestLogin());
  await open({ defaultStockGroup: { displayname: 'Banks' } });
  // "Prices" is what preselection would choose. If the sign-in made the choice afresh, its pill
  // would be back.
  await press('Remove Prices');
  await act(async () => void store.dispatch(doUserLogin('token')));
  await pass(1000);
  screen.getByLabelText('Remove Banks');
  expect(screen.queryByLabelText('Remove Prices')).toBeNull();
});
