/*
 * Renders the results page with the real store and checks two things: which requests went out and
 * what the screen shows. Requests collect in `asked` and answers are looked up by path in
 * `replies`, so a test sets its reply before the step that asks for it. Replies and pager moves
 * arrive late, which is why steps are followed by `pass()`. The store, `navigation` and the focus
 * listeners outlive a single test, and `beforeEach` puts back the store fields and replies that
 * the tests change.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import {
  doGuestLogin,
  setScreenerTabStockGroupsByCountry,
  setSelectedScreenerView,
} from '@/core/store/actions';
import { asked, pass, replies, serve } from '@/core/testServer';
import type { StockGroupOption, TabItem } from '@/core/types';
import type { subscribeAppState } from '@/platform/appState';
import type { PagerProps } from '@/platform/pager';
import { getRecentScreeners, rememberScreener } from '../lists/openedScreeners';
import type { DefaultStockGroup, ScreenerInfo, ScreenerStocksParams } from '../types';
import ScreenerPage from './ScreenerStockTabScreen';
import { makeUniverseTabs } from './universeTabs';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

/**
 * Holds the listener that subscribed last, so it can be called only once something rendered has
 * subscribed.
 */
let tellAppState: Parameters<typeof subscribeAppState>[0];

jest.mock('@/platform/appState', () => ({
  subscribeAppState: (listener: typeof tellAppState) => {
    tellAppState = listener;
  },
}));

// Stands for the phone's pager: it reports each page it comes to rest on, on iOS not the first.
jest.mock('@/platform/pager', () => {
  // Jest hoists this factory above the imports, so it has to fetch React for itself.
  const { useImperativeHandle, useRef } = jest.requireActual('react');
  return {
    Pager: ({ ref, children, initialPage, onPageSelected }: PagerProps) => {
      // `at` is the page at rest and `goal` the one last asked for; they differ only while a move
      // is pending.
      const at = useRef(initialPage);
      const goal = useRef(initialPage);
      const settle = () => {
        // Two quick moves make one report: from 0, `setPage(1)` and `setPage(2)` start two timers,
        // the first reports 2 and the second finds nothing left to do. A move to the page already
        // shown reports nothing either.
        if (at.current === goal.current) return;
        at.current = goal.current;
        onPageSelected?.(at.current);
      };
      useImperativeHandle(ref, () => ({
        setPage: (index: number) => {
          goal.current = index;
          // The report must come after `setPage` has returned, as it does from a real animation.
          setTimeout(settle);
        },
      }));
      return children;
    },
  };
});

const RESULTS = 'screener/';
/**
 * Asked instead of `RESULTS` when the universe has the type `user` or the screener is the user's
 * own.
 */
const OWN_RESULTS = 'screener/user/';

const BANKS: DefaultStockGroup = {
  ctype: 'sector',
  groupname: 'banks',
  slugname: 'sector-1',
  displayname: 'Banks',
};

const INDICES = [{ id: 'indus50', groupType: 'index', groupName: 'NIFTY50', name: 'Indus 50' }];

const focusListeners = new Set<() => void>();
const navigation = {
  navigate: jest.fn(),
  push: jest.fn(),
  goBack: jest.fn(),
  // The event's name is ignored, so a test that calls the listeners fires them all alike. A
  // listener leaves the set only through the function returned here.
  addListener: (_event: string, listener: () => void) => {
    focusListeners.add(listener);
    return () => focusListeners.delete(listener);
  },
};

/** Two rows a page, three pages, in the order that was asked for. */
const results =
  (info: ScreenerInfo = {}) =>
  ({ pageNumber, sortBy, order, groupName }: Record<string, unknown>) => ({
    body: {
      tableHeaders: [
        { unique_name: 'stock_id' },
        { unique_name: 'get_full_name' },
        { unique_name: 'm_color' },
        { unique_name: 'roe', name: 'ROE', sortable: true },
        { unique_name: 'pe', name: 'PE', sortable: true },
      ],
      tableData: [1, 2].map((row) => [
        `${pageNumber}${row}`,
        `${groupName || 'All'} ${sortBy ?? 'roe'} ${order ?? 'DESC'} ${pageNumber}.${row}`,
        '',
        row,
        row,
      ]),
      screen: { screenId: 7, title: 'Low debt', ...info },
      sortBy: sortBy ?? 'roe',
      order: order ?? 'DESC',
      isNextPage: Number(pageNumber) < 2,
      thisPageNumber: pageNumber,
    },
  });

/**
 * Given `params` override the default screener 7. The closing `pass()` lets the first results
 * arrive, so tests start from a filled page.
 */
const open = async (params: ScreenerStocksParams = {}) => {
  const view = await render(
    <Provider store={store}>
      <ScreenerPage
        navigation={navigation}
        route={{ params: { screenId: 7, screener: 'Low debt', ...params } }}
      />
    </Provider>,
  );
  await pass();
  return view;
};

/**
 * A label can occur several times on the page, and the last match is pressed. A label that is
 * missing altogether already throws in `getAllByLabelText`.
 */
const tap = async (label: string) => {
  await fireEvent.press(screen.getAllByLabelText(label).at(-1) as never);
  await pass();
};

const resultsAsked = () =>
  asked.filter(({ path }) => path === RESULTS || path === OWN_RESULTS).map(({ fields }) => fields);
/**
 * `getByRole` throws on more than one match, so this also checks that a single tab is selected.
 */
const selectedTab = () => screen.getByRole('tab', { selected: true }).props.accessibilityLabel;

beforeEach(() => {
  jest.clearAllMocks();
  serve({
    countryList: [{ code: 'IND' }] as never,
    countryWiseScreenMap: { IND: { INDICES_LIST: INDICES } },
  });
  store.dispatch(setSelectedScreenerView(false));
  store.dispatch(setScreenerTabStockGroupsByCountry({}));
  replies[RESULTS] = results();
  replies[OWN_RESULTS] = results();
});
// Lets delayed work run out before the next test starts counting requests.
afterEach(() => pass(1000));

/**
 * `more` is spread last and can replace the name but leave the id: `named('indus50', { name:
 * 'Mine' })` is the index under a name of the user's.
 */
const named = (name: string, more: StockGroupOption = {}) => ({ id: name, name, ...more });
const list = (name: string) =>
  named(name, { groupType: 'user', groupName: `following-${name}` }) as StockGroupOption;

// Tabs with the same id are merged and the first one stays: the saved `sector-1` gives way to
// Banks, and the saved "Mine" takes the place of the index `indus50`. In the last case the ids
// `Indus 50` and `indus50` differ, so both tabs stay and the second title gets a number.
test.each<[string, Parameters<typeof makeUniverseTabs>, string]>([
  ['every country', [undefined], 'All, My Stocks'],
  [
    'a universe of its own, chosen ones and indices, each once',
    [BANKS, false, [named('indus50', { name: 'Mine' }), named('sector-1')], [], INDICES],
    'Banks, All, Mine, My Stocks',
  ],
  ['one universe only', [BANKS, true, [named('x')], [], INDICES], 'Banks'],
  ['one that is all stocks', [{ ...BANKS, groupname: 'all' }, true], 'All'],
  [
    'watchlists as long as they exist',
    [undefined, false, [list('here'), list('gone'), list('all-watchlist-stocks')], [[1, 'here']]],
    'All, here, all-watchlist-stocks, My Stocks',
  ],
  [
    'a watchlist while nobody knows which there are',
    [undefined, false, [list('x')]],
    'All, x, My Stocks',
  ],
  [
    'two universes of one name',
    [undefined, false, [named('Indus 50')], [], INDICES as TabItem[]],
    'All, Indus 50, Indus 50 (2), My Stocks',
  ],
])('has tabs for %s', (_, universes, titles) => {
  expect(
    makeUniverseTabs(...universes)
      .map(({ name }) => name)
      .join(', '),
  ).toBe(titles);
});

test('sorts by a column, turns its order, and gives the mark back when that fails', async () => {
  await open();
  // Both sort fields are null until the user picks a column, which leaves the order to the
  // screener.
  expect(resultsAsked()).toEqual([
    {
      screenpk: 7,
      groupType: '',
      groupName: '',
      perPageCount: 20,
      pageNumber: 0,
      filterListId: null,
      sortBy: null,
      order: null,
    },
  ]);
  await tap('PE');
  screen.getByText('All pe DESC 0.1');
  await tap('PE');
  screen.getByText('All pe ASC 0.1');
  replies[RESULTS] = { status: 500 };
  await tap('ROE');
  screen.getByText('All pe ASC 0.1');
  screen.getByText('Server error - Please try again');
  replies[RESULTS] = results();
  // Still by PE: the next tap turns that order.
  await tap('PE');
  expect(resultsAsked().at(-1)).toMatchObject({ sortBy: 'pe', order: 'DESC' });
});

test('finds the stocks of the day after a night, in the order that was chosen', async () => {
  await open();
  await tap('PE');
  tellAppState('background');
  await pass(11 * 60_000);
  await act(() => tellAppState('active'));
  await pass();
  const orders = resultsAsked().map(({ sortBy }) => sortBy);
  // The requests are the opening, the tap and the return. The third still says `pe`; null there
  // would mean that the choice was lost.
  expect(orders).toEqual([null, 'pe', 'pe']);
});

test('a table in another order begins at its top, without a way back there', async () => {
  store.dispatch(setSelectedScreenerView(true));
  await open();
  await fireEvent.scroll(screen.getByText('All roe DESC 0.1'), {
    nativeEvent: {
      contentOffset: { y: 5000 },
      contentSize: { height: 9000 },
      layoutMeasurement: { height: 800 },
    },
  });
  screen.getByLabelText('Scroll to top');
  await tap('ROE');
  // One tap is enough for ASC, because the first reply already named `roe` DESC as its order.
  screen.getByText('All roe ASC 0.1');
  expect(screen.queryByLabelText('Scroll to top')).toBeNull();
});

test('a tab keeps its results; a filter loads the shown tab now and the others later', async () => {
  await open();
  await tap('Indus 50');
  await tap('All');
  // Going back to All asks nothing, so three visits make two requests.
  expect(resultsAsked().map(({ groupName }) => groupName)).toEqual(['', 'NIFTY50']);
  replies['screeners/user-sg-and-metrics/'] = { body: { userMetrics: [{ id: 1, label: 'Mine' }] } };
  await tap('Filter');
  await tap('Mine');
  const filters = () =>
    resultsAsked().map(({ groupName, filterListId }) => [groupName, filterListId]);
  // The first two requests came before the filter. Just the shown tab has asked again so far;
  // Indus 50 follows when it is opened.
  expect(filters().slice(2)).toEqual([['', 1]]);
  await tap('Indus 50');
  expect(filters().slice(3)).toEqual([['NIFTY50', 1]]);
});

test('opens the universe that a link did not name, once the screener tells it', async () => {
  replies[RESULTS] = results({ defaultStockGroup: BANKS });
  await open({ scheme: 'https://example.com' });
  expect(selectedTab()).toBe('Banks');
  // The first reply brought the Banks tab; the results of that tab are a second request, which
  // needs its own wait.
  await pass();
  screen.getByText('banks roe DESC 0.1');
});

test.each([
  ['that is not there', { namespace: 'nowhere' }, 'All'],
  ['that is there', { namespace: 'indus50' }, 'Indus 50'],
  ['of the screener', { description: { defaultStockGroup: BANKS } }, 'Banks'],
])('opens and loads a universe %s', async (_, params, title) => {
  // Results that name none take none away.
  replies[RESULTS] = results({ defaultStockGroup: null });
  await open(params);
  expect(selectedTab()).toBe(title);
  // A single request shows that no other tab was loaded on the way to the one named.
  expect(resultsAsked()).toHaveLength(1);
});

test('bookmarks and alerts belong to the user, and guests sign in for them', async () => {
  replies[RESULTS] = results({ isBookmarkable: true, bookmarkId: 97 });
  const status = 'screeners/bookmark/status/';
  replies[status] = {
    body: { tableHeaders: [{ unique_name: 'bookmarkStatus' }], tableData: [[true]] },
  };
  const view = await open();
  expect(asked.find(({ path }) => path === status)?.fields).toEqual({ bookmarkIds: [97] });
  // Not by their pictures alone.
  await tap('Floating menu');
  screen.getByRole('button', { name: '+Bookmark', selected: true });
  screen.getByRole('button', { name: 'Set Alert', selected: false });

  await view.unmount();
  store.dispatch(doGuestLogin());
  // Emptied in place, since the server's helper records into this same array.
  asked.length = 0;
  await open();
  await tap('My Stocks');
  await tap('Data Downloader');
  // My Stocks sends nothing for a guest: the loader asks for a login and answers with no rows.
  expect(asked.map(({ path }) => path)).toEqual([RESULTS]);
  expect(navigation.navigate).not.toHaveBeenCalled();
  screen.getByText('This feature requires you to Login/Sign Up');
});

test('a bookmark counts as set even if its state was still being asked for', async () => {
  replies[RESULTS] = results({ isBookmarkable: true, bookmarkId: 97 });
  // This state arrives after the first tap and its empty body reads as "not bookmarked". It must
  // not undo the bookmark just set, or the second tap would add again instead of deleting.
  replies['screeners/bookmark/status/'] = { ms: 5000, body: {} };
  for (const change of ['add', 'delete']) replies[`screeners/bookmark/${change}/`] = {};
  await open();
  for (const _ of ['add', 'delete']) {
    await tap('Floating menu');
    await tap('+Bookmark');
    await pass(5000);
  }
  const changes = asked.map(({ path }) => path).filter((path) => /(add|delete)\/$/.test(path));
  expect(changes).toEqual(['screeners/bookmark/add/', 'screeners/bookmark/delete/']);
});

test('runs a screener again after a change of its query, not after other screens', async () => {
  // Two screeners share one name, so the list can tell them apart by id alone.
  for (const screenId of [7, 8]) await rememberScreener({ screenId, screener: 'Low debt' });
  await open({ id: 'myScreeners' });
  const comeBack = async () => {
    await act(async () => {
      for (const listener of focusListeners) listener();
    });
    await pass();
  };
  await comeBack();
  // No edit was begun, so coming back to the page leaves its results as they are.
  expect(resultsAsked()).toHaveLength(1);
  await tap('Low debt');
  await tap('Edit');
  replies[OWN_RESULTS] = results({ title: 'No debt' });
  await comeBack();
  expect(resultsAsked()).toHaveLength(2);
  // Those opened last are listed by name.
  const names = (await getRecentScreeners()).map(({ screener }) => screener);
  // The new title from the reply replaces the name of screener 7, while 8 keeps the old one.
  expect(names).toEqual(['Low debt', 'No debt']);
});

test('says so where neither the bookmark nor the alert is known, and asks again', async () => {
  replies[RESULTS] = results({ isBookmarkable: true, bookmarkId: 97 });
  const status = 'screeners/bookmark/status/';
  const alert = 'screeners/alert/get-active/';
  for (const path of [status, alert]) replies[path] = { status: 500 };
  await open();
  await tap('Set Alert');
  screen.getByText('Server error - Please try again');
  expect(screen.queryByLabelText('Submit')).toBeNull();
  replies[alert] = { body: { alertHeaders: [{ unique_name: 'screenId' }], alertData: [7] } };
  await tap('Try Again');
  screen.getByLabelText('Submit');
  await tap('Close');

  await tap('Floating menu');
  // With the state unknown, the menu can't offer to add or remove; it offers a check instead.
  expect(screen.queryByLabelText('+Bookmark')).toBeNull();
  replies[status] = {
    body: { tableHeaders: [{ unique_name: 'bookmarkStatus' }], tableData: [[true]] },
  };
  await tap('Check Bookmark');
  await pass(1000);
  screen.getByText('Bookmarked');
  await tap('Floating menu');
  screen.getByLabelText('+Bookmark');
});

test('a tab is downloaded by its address: a portfolio may be called like an index', async () => {
  const mine = named('mine', { name: 'Indus 50', groupType: 'user', groupName: 'portfolio-3' });
  store.dispatch(setScreenerTabStockGroupsByCountry({ IND: [mine] }));
  await open();
  // An address is type, name and slug. The portfolio is a saved universe and comes before the
  // indices, so it keeps the plain title and the index becomes "(2)".
  const addresses = {
    'Indus 50': 'user/portfolio-3/mine/',
    'Indus 50 (2)': 'index/NIFTY50/indus50/',
  };
  for (const [displayname, value] of Object.entries(addresses)) {
    await tap(displayname);
    await tap('Data Downloader');
    expect(navigation.navigate).toHaveBeenLastCalledWith(
      'DataDownloader',
      expect.objectContaining({ defaultStockGroup: { displayname, value } }),
    );
  }
});

test('a screener that runs on one universe is downloaded with that', async () => {
  replies[RESULTS] = results({ onlyAll: true, defaultStockGroup: BANKS });
  await open();
  await tap('Data Downloader');
  // Here the screener's own group is handed on unchanged, not as a title with an address.
  expect(navigation.navigate).toHaveBeenCalledWith(
    'DataDownloader',
    expect.objectContaining({ defaultStockGroup: BANKS, noStockGroupOptions: true }),
  );
});
