import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { connection } from '@/core/connection';
import { DeepLinkRouter } from '@/core/deepLinks';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import type { CountryRecord, ServerPopupItem } from '@/core/types';
import { sendHttp } from '@/platform/http';
import DashboardMenuList, { pagesOf } from './DashboardMenuList';
import DashboardScreenV2 from './DashboardScreenV2';
import DBFiiDiiActivity from './DBFiiDiiActivity';
import DBLatestUpdates from './DBLatestUpdates';
import DBTodaysStandout from './DBTodaysStandout';
import { barsOf } from './MarketBreadth';
import type { HomeDashboard } from './types';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const API = 'http://localhost:4700/v1/';
const BODY: HomeDashboard = { marketBreadth: [{ title: 'Indus 50', advance: 30, decline: 20 }] };

type Listener = () => void;
const listeners: Record<string, Listener> = {};
const navigation = {
  navigate: jest.fn(),
  push: jest.fn(),
  isFocused: () => true,
  addListener: (event: string, listener: Listener) => {
    listeners[event] = listener;
    return () => {};
  },
};

/** The paths that were asked for, and what each of them answers from now on. */
let asked: string[];
const replies: Record<string, { status?: number; body?: unknown }> = {};

const pass = (ms = 50) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));
const returnTo = async () => {
  asked = [];
  await act(async () => {
    listeners.blur();
    listeners.focus();
  });
  await pass();
};

const home = (): ReactElement => (
  <Provider store={store}>
    <DashboardScreenV2 navigation={navigation as never} />
  </Provider>
);
const connect = (isConnected: boolean) => act(async () => connection.set(isConnected));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  asked = [];
  for (const path of Object.keys(replies)) delete replies[path];
  replies['dashboard-v2/'] = { body: BODY };
  jest.mocked(sendHttp).mockImplementation(async (url) => {
    const path = url.split('/v1/')[1];
    asked.push(path);
    await new Promise((answer) => setTimeout(answer, 10));
    const { status = 0, body = {} } = replies[path] ?? {};
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status }, body }),
    };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: API } }));
  store.dispatch(doGuestLogin());
});
afterEach(() => pass(500));

const MINE = ['userinfo/', 'dashboard/combined-user-stuffs-v2/'];

describe('the home screen', () => {
  test('asks for the user’s own things only for a user who has signed in', async () => {
    await render(home());
    await pass();
    expect(asked).toEqual(['dashboard-v2/']);

    replies[MINE[1]] = { body: { portfolioPnL: { orgValue: 500, oneDayGainP: 0 } } };
    asked = [];
    await act(async () => void store.dispatch(doUserLogin('token')));
    await pass(200);
    expect(asked).toEqual([MINE[0], 'dashboard-v2/', MINE[1]]);
    expect(screen.getByText('Portfolio overview ')).toBeOnTheScreen();

    // A refused sign-in leaves a guest.
    replies['userinfo/'] = { status: 100 };
    await returnTo();
    await returnTo();
    expect(asked).toEqual(['dashboard-v2/']);
    expect(screen.queryByText('Portfolio overview ')).toBeNull();
  });

  test('keeps the lists of the user up to date for the screens above it', async () => {
    await render(home());
    await pass();
    await act(async () => listeners.blur());
    asked = [];
    replies[MINE[1]] = { status: 500 };
    await act(async () => void store.dispatch(doUserLogin('token')));
    await pass(200);
    expect(new Set(asked)).toEqual(new Set([MINE[1], 'dashboard-v2/']));
    replies[MINE[1]] = { body: { portfolioList: [[1, 'Mine']], stock_id_List: [7] } };
    await pass(4000);
    expect(store.getState()).toMatchObject({
      portfolio: { portfolio: [[1, 'Mine']], isKnown: true },
      watchlist: { activeWatchlist: { 7: [] } },
    });
  });

  test('begins with the last visit, and keeps that when the server has nothing', async () => {
    store.dispatch({ type: 'USER_DASHBOARD', payload: BODY });
    replies['dashboard-v2/'] = { status: 500 };
    await render(home());
    expect(screen.getByText('Market breadth')).toBeOnTheScreen();
    await pass();
    expect(screen.getByText('Market breadth')).toBeOnTheScreen();
    expect(screen.getByText('Please try again')).toBeOnTheScreen();
    expect(screen.queryByLabelText('Loading')).toBeNull();
  });

  test('offers to try again what did not come, above the menu', async () => {
    replies['dashboard-v2/'] = { body: {} };
    await render(home());
    await pass();
    expect(screen.getByText('Set alerts now')).toBeOnTheScreen();
    replies['dashboard-v2/'] = { body: BODY };
    await fireEvent.press(screen.getByLabelText('Try Again'));
    await pass();
    expect(screen.getByText('Indus 50')).toBeOnTheScreen();
    expect(screen.queryByLabelText('Try Again')).toBeNull();
  });

  test('needs no cover before the server’s address is known, and loads when it comes', async () => {
    store.dispatch(updateFirebaseSettings({}));
    await render(home());
    expect(screen.queryByLabelText('Loading')).toBeNull();
    await act(async () => store.dispatch(updateFirebaseSettings({ version: { baseUrl: API } })));
    await pass();
    expect(screen.getByText('Indus 50')).toBeOnTheScreen();
  });

  test('says so when it starts offline, and loads once the connection is back', async () => {
    connection.set(false);
    await render(home());
    expect(screen.getByText('Wake up your connection!')).toBeOnTheScreen();
    await returnTo();
    expect(asked).toEqual([]);
    await connect(true);
    await pass();
    expect(screen.queryByText('Wake up your connection!')).toBeNull();

    // Cards that are there stay when the connection goes.
    await connect(false);
    await returnTo();
    expect(screen.getByText('Indus 50')).toBeOnTheScreen();
    expect(asked).toEqual([]);
    await connect(true);
  });

  test('replaces what the last visit has left as soon as there is a connection', async () => {
    const marketBreadth = [{ title: 'Yesterday', advance: 1, decline: 2 }];
    store.dispatch({ type: 'USER_DASHBOARD', payload: { marketBreadth } });
    connection.set(false);
    await render(home());
    expect(screen.getByText('Yesterday')).toBeOnTheScreen();
    await connect(true);
    await pass();
    expect(screen.getByText('Indus 50')).toBeOnTheScreen();
  });

  test('survives data that a card cannot draw', async () => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    store.dispatch({ type: 'USER_DASHBOARD', payload: { marketBreadth: [null] } });
    await render(home());
    expect(screen.getByText('Set alerts now')).toBeOnTheScreen();
    await pass();
    expect(screen.getByText('Indus 50')).toBeOnTheScreen();
  });

  test('signs out a user whose sign-in has expired', async () => {
    store.dispatch(doUserLogin('token'));
    replies['userinfo/'] = { body: { userInfo: { userSessionExpired: true } } };
    replies[MINE[1]] = { body: { portfolioList: [[1, 'Mine']] } };
    await render(home());
    await pass();
    expect(store.getState()).toMatchObject({
      user: { token: null, isLoggedIn: false },
      portfolio: { portfolio: [] },
    });
  });
});

describe('the server’s message box', () => {
  const HOUR = 3_600_000;
  const first = { title: 'First', reduxKey: 'firstClosed', hoursBetweenShow: 24 };
  const second = { title: 'Second', buttonText: 'Go', buttonLink: 'https://example.com/x' };
  const greetWith = async (list: ServerPopupItem[], closedTimes = {}) => {
    store.dispatch({ type: 'UPDATE_SERVER_POPUP_STATUS', payload: closedTimes });
    replies['dashboard-v2/'] = { body: { ...BODY, dashboardPopupList: list } };
    await render(home());
    await pass(300);
  };

  test.each([
    ['never closed', {}, 'First'],
    ['closed long ago', { firstClosed: Date.now() - 30 * HOUR }, 'First'],
    ['closed just now', { firstClosed: Date.now() - 20 * HOUR }, 'Second'],
  ])('shows the first one that is due: %s', async (_, closedTimes, title) => {
    await greetWith([{}, first, second], closedTimes);
    expect(screen.getByText(title)).toBeOnTheScreen();
  });

  test('remembers when it was closed, and shows no other', async () => {
    await greetWith([first, second]);
    await fireEvent.press(screen.getAllByLabelText('Close').at(-1) as never);
    await pass(500);
    expect(store.getState().user.firstClosed).toBe(Date.now() - 500);
    await returnTo();
    await pass(500);
    expect(screen.queryByText('Second')).toBeNull();
  });

  test('takes nothing of the home screen with it if it cannot be drawn', async () => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    await greetWith([{ ...first, message: { x: ['bad'] } as unknown as string }]);
    expect(screen.queryByText('First')).toBeNull();
    expect(screen.getByText('Set alerts now')).toBeOnTheScreen();
  });

  test('opens its link as a web page unless a screen takes it', async () => {
    await greetWith([second]);
    await fireEvent.press(screen.getByText('Go'));
    expect(navigation.navigate).toHaveBeenCalledWith('WebView', { url: second.buttonLink });
  });
});

test('the menu has two pages of two rows, or one block when a country hides much', async () => {
  const sizes = [8, 9, 11, 13].map((count) => pagesOf(Array(count).fill(0)).map((p) => p.length));
  expect(sizes).toEqual([
    [4, 4],
    [4, 5],
    [6, 5],
    [6, 7],
  ]);
  await render(<DashboardMenuList navigation={navigation} />);
  await fireEvent.press(screen.getByText('News'));
  expect(navigation.navigate).toHaveBeenCalledWith('News', { namespace: 'news-by-solvantra' });
});

test.each([
  [{ advance: 30, decline: 20 }, [120, 80]],
  [{ advance: 999, decline: 1 }, [200, 0]],
  [{ advance: '1,204', decline: '301' }, [160, 40]],
  [{ advance: 0, decline: 0 }, [0, 0]],
  [{}, [0, 0]],
])('the bars of %j', (group, bars) => expect(barsOf(group)).toEqual(bars));

test.each([
  [-1163.4, '₹-1163.4 Cr', '-1163.4%'],
  ['1,477.4', '₹1,477.4 Cr', '1,477.4%'],
  [0, '₹0 Cr', '0%'],
  [undefined, '-', '-'],
])('the figure %s never leaves its unit alone', async (value, flow, standout) => {
  const fiiDiiData = { fii_val: value, dii_val: 25 };
  const dashboard = { fiiDiiData, todayStandout: [{ value, unit: '%' }] };
  await render(<DBFiiDiiActivity navigation={navigation} dashboard={dashboard} />);
  expect(screen.getByText(flow)).toBeOnTheScreen();
  expect(screen.getByText('₹25 Cr')).toBeOnTheScreen();
  await render(<DBTodaysStandout navigation={navigation} dashboard={dashboard} />);
  expect(screen.getByText(standout)).toBeOnTheScreen();
});

test('standout cards follow each answer, and lead to the screen that their list names', async () => {
  const evaluateUrl = jest.spyOn(DeepLinkRouter, 'evaluateUrl').mockReturnValue(true);
  const card = (heading: string) => ({
    heading,
    renderType: 'gainerLoser',
    value: { screenData: [{ name: 'STEEL', value: '2%' }], screen: { url: 'market/stocks/' } },
  });
  const draw = (heading: string) => (
    <DBTodaysStandout navigation={navigation} dashboard={{ todayStandout: [card(heading)] }} />
  );
  await render(draw('Yesterday'));
  await screen.rerender(draw('Today'));
  expect(screen.queryByText('Yesterday')).toBeNull();
  await fireEvent.press(screen.getByLabelText('Show all: Today'));
  expect(evaluateUrl).toHaveBeenCalledWith(expect.stringMatching(/^https?:.*\/market\/stocks\/$/));
  expect(navigation.navigate).not.toHaveBeenCalled();
});

test('shows the latest stories of the kinds that the country has', async () => {
  const data = { newsBySolvantra: [{ title: 'House' }], trendingNews: [{ title: 'Street' }] };
  const latest = () => <DBLatestUpdates data={data} navigation={navigation} />;
  const { rerender } = await render(latest());
  expect(screen.getByText('House')).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('tab', { name: 'Trending' }));
  expect(screen.queryByText('House')).toBeNull();
  await fireEvent.press(screen.getByLabelText('View all news'));
  expect(navigation.navigate).toHaveBeenCalledWith('News', { namespace: 'trending-news' });
  await rerender(latest());
  expect(screen.getByText('Street')).toBeOnTheScreen();

  const countryList = [{ code: 'IND' }] as CountryRecord[];
  const countryWiseScreenMap = { IND: { DASHBOARD_NEWS_BY_SOLVANTRA: false } };
  store.dispatch(updateFirebaseSettings({ countryList, countryWiseScreenMap }));
  await screen.unmount();
  await render(latest());
  expect(screen.getByText('Street')).toBeOnTheScreen();
  expect(screen.queryByRole('tab', { name: 'News by Solvantra' })).toBeNull();
});
