/*
 * Drives StockSheets, drawn over the real store, by the presses of a user, while sendHttp is
 * replaced by a small server that records requests in sent and replies from answers. Before each
 * test the clock is faked, the lists are reset and a user is signed in. A test sets its answers,
 * shows a sheet with open and taps with press, then looks at the screen, the requests and the
 * store. Trades and unanswered changes outlive a single test, so some tests compare counts or
 * avoid a row that was used before.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import {
  doGuestLogin,
  doUserLogin,
  resetPortfolioState,
  resetWatchlistState,
  setActiveStockCountry,
  updateFirebaseSettings,
} from '@/core/store/actions';
import { trades } from '@/core/trades';
import { sendHttp } from '@/platform/http';
import { StockSheets } from './StockSheets';
import type { StockSheetsHandle } from './types';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

/**
 * One request as the fake server saw it: the path behind /v1/, the parsed body and the countryCode
 * header.
 */
interface Sent {
  path: string;
  body: Record<string, unknown>;
  country?: string;
}
/**
 * Fields left out make a success without delay. The status may be text, because the price request
 * answers with '0' where others answer with 0.
 */
type Answer = { status?: number | string; text?: string; body?: unknown; ms?: number } | 'offline';

let sent: Sent[];
/** What the server answers, by path; the first entry that is left, or the last one for ever. */
let answers: Record<string, Answer[]>;

const STOCK = { stock_id: 7, NSEcode: 'STEEL', country: 'IN' };
const sheets = createRef<StockSheetsHandle>();
const onPurchase = jest.fn();
const paths = () => sent.map(({ path }) => path);

beforeEach(async () => {
  // Noon on 5 March 2026, as months count from 0. The purchase test expects this day in its
  // request.
  jest.useFakeTimers({ now: new Date(2026, 2, 5, 12) });
  sent = [];
  answers = {};
  jest.mocked(sendHttp).mockImplementation(async (url, options) => {
    // Relies on the base URL dispatched below, which ends in /v1/. The paths keep their closing
    // slash, and the keys of answers need it too.
    const path = url.split('/v1/')[1];
    const country = options?.headers?.countryCode;
    // Recorded before any answer, so a request that fails or is still waiting counts as sent.
    sent.push({ path, body: options?.body ? JSON.parse(options.body) : {}, country });
    // A path without an entry succeeds with an empty body, so a test names only the answers that
    // matter to it.
    const waiting = answers[path] ?? [{}];
    const answer = waiting.length > 1 ? waiting.shift() : waiting[0];
    // A path with an empty list of answers counts as offline, too.
    if (!answer || answer === 'offline') throw new Error('offline');
    const { status = 0, text = '', body = {}, ms } = answer;
    if (ms) await new Promise((resolve) => setTimeout(resolve, ms));
    // The HTTP status is 200 even for a refusal. What tells a refusal is the status in the head of
    // the body.
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status, statusDescription: text }, body }),
    };
  });
  // The store is shared by the tests of this file, so the lists of the one before must go first.
  store.dispatch(resetWatchlistState());
  store.dispatch(resetPortfolioState());
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost:4700/v1/' } }));
  store.dispatch(doUserLogin('token'));
  await render(
    <Provider store={store}>
      <StockSheets ref={sheets} onPurchase={onPurchase} />
    </Provider>,
  );
});

// iOS lets a sheet in only after the one before it has gone.
afterEach(() => jest.advanceTimersByTimeAsync(100));

/**
 * Moves the faked clock inside act, so that what timers and replies change is drawn before the
 * next check.
 */
const pass = (ms: number) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));
/**
 * Calls the handle as a screen would, then gives the sheet 600 ms of faked time to come in.
 */
const open = async (show: (handle: StockSheetsHandle) => void) => {
  await act(async () => show(sheets.current as StockSheetsHandle));
  await pass(600);
};
/**
 * Passing 0 ms lets replies without a delay arrive. One with ms stays on its way until the test
 * passes that time.
 */
const press = async (label: string | RegExp) => {
  await fireEvent.press(screen.getByLabelText(label));
  await pass(0);
};

test('a guest is asked to sign in, whatever the action', async () => {
  // Takes the place of the user whom beforeEach has signed in.
  await act(async () => store.dispatch(doGuestLogin()));
  for (const action of ['showAlerts', 'showWatchlist', 'showPortfolio'] as const) {
    await open((handle) => handle[action](STOCK));
    expect(screen.getByText('Log in or Sign up to Continue:')).toBeOnTheScreen();
    await fireEvent.press(screen.getByHintText('Close the bottom sheet'));
    await pass(600);
    // The sheet must be gone before the next action, or its text would be found again without the
    // action having done anything.
    expect(screen.queryByText('Log in or Sign up to Continue:')).not.toBeOnTheScreen();
  }
  // A guest's actions send nothing at all, not even the loading of lists or alerts.
  expect(sent).toEqual([]);
});

// The third column is the country code expected in the requests: US is looked up in countryList
// and becomes USA, while a fund without a country sends none.
describe.each([
  ['a foreign stock', { ...STOCK, country: 'US' }, 'USA'],
  ['a fund', { stock_id: 8, NSEcode: 'FUND' }, undefined],
])('whatever page is open, %s', (_kind, stock, country) => {
  const countries = () => sent.map((one) => one.country);

  beforeEach(() => {
    const common = { name: '', currency: '', symbol: '', locale: '', siteurl: '', iconUrl: '' };
    const countryList = [{ ...common, code: 'USA', countryShortCode: 'US' }];
    store.dispatch(updateFirebaseSettings({ ...store.getState().app.firebase, countryList }));
    // A country that neither stock has, so a request that took it from the open page would show.
    store.dispatch(setActiveStockCountry('GBR'));
  });

  // The sheets must leave the page's country alone. It is cleared afterwards because the store
  // lives on.
  afterEach(() => {
    expect(store.getState().app.activeStockCountry).toBe('GBR');
    store.dispatch(setActiveStockCountry(null));
  });

  test('has its alerts where it is listed', async () => {
    await open((handle) => handle.showAlerts(stock));
    await press('SMA Crossover SMA 30');
    // Three requests: the two loads of the sheet, and the change that the press has sent.
    expect(countries()).toEqual([country, country, country]);
  });

  test('comes into a new portfolio there', async () => {
    await open((handle) => handle.showPortfolio(stock));
    await press('Select a Portfolio');
    await press('Create New Portfolio');
    await pass(600);
    await fireEvent.changeText(screen.getByLabelText('Enter Portfolio Title'), 'New');
    // Emptied after the loads, so that the first entry is the request that creates the portfolio.
    sent = [];
    await press('Create Portfolio');
    expect(countries()[0]).toBe(country);
  });
});

test('every sheet names a fund that has a full name only', async () => {
  answers = {
    'watchlist/display/with-count/': [
      { body: { watchlists: [[1, 'Core', 4]], activeInWatchlist: [] } },
    ],
    'stock/alert/getStockPriceAlert/8/': [{ status: '0', body: { currentPrice: 9 } }],
  };
  const fund = { stock_id: 8, NSEcode: '', full_name: 'Bluechip Fund', page_type: 'MF' };
  await open((handle) => handle.showPortfolio(fund));
  screen.getByText('Add Bluechip Fund to:');
  await open((handle) => handle.showWatchlist(fund));
  screen.getByText('Add/Remove Bluechip Fund from Watchlist');
  await open((handle) => handle.showAlerts(fund));
  screen.getByText('Bluechip Fund');
});

test('watchlists that cannot be loaded do not count as none', async () => {
  const hint = 'Start a new watchlist to follow this stock.';
  // The first load fails and the second brings an empty list. Only the second may lead to the
  // hint, since a failure says nothing about what the user has.
  answers['watchlist/display/with-count/'] = [
    'offline',
    { body: { watchlists: [], activeInWatchlist: [] } },
  ];
  await open((handle) => handle.showWatchlist(STOCK));
  expect(screen.queryByText(hint)).not.toBeOnTheScreen();
  await press('Try Again');
  expect(screen.getByText(hint)).toBeOnTheScreen();
});

test('a stock whose way into a watchlist was never answered can be taken out', async () => {
  const lists = (activeInWatchlist: number[]) => ({
    body: { watchlists: [[1, 'Core', 4]], activeInWatchlist },
  });
  // The push gets no reply, yet the next list already holds the stock: it had arrived, and only
  // its answer was lost. The sheet has to go by that list and offer the removal.
  answers = {
    'watchlist/display/with-count/': [lists([]), lists([1])],
    'watchlist/push/': ['offline'],
  };
  await open((handle) => handle.showWatchlist(STOCK));
  await press('Add to Core, 4 stocks');
  expect(screen.getByLabelText('Remove from Core, 4 stocks')).toBeOnTheScreen();
});

test('a stock enters and leaves a watchlist, and a refusal changes nothing', async () => {
  const lists = { watchlists: [[1, 'Core', 4]], activeInWatchlist: [] };
  answers = {
    'watchlist/display/with-count/': [{ body: lists }],
    'watchlist/push/': ['offline', { text: 'ok' }],
  };
  await open((handle) => handle.showWatchlist(STOCK));

  await press('Add to Core, 4 stocks');
  expect(screen.getByText('Network request failed')).toBeOnTheScreen();
  // Maps a stock's id to the ids of the watchlists that hold it: still empty after the failure,
  // and { 7: [1] } after the success below.
  expect(store.getState().watchlist.activeWatchlist).toEqual({});

  await press('Add to Core, 4 stocks');
  expect(screen.getByText('Added to Core')).toBeOnTheScreen();
  // The count is raised from 4 to 5 on the screen, although the list's only answer still says 4.
  expect(screen.getByText('5 STOCKS')).toBeOnTheScreen();
  expect(store.getState().watchlist.activeWatchlist).toEqual({ 7: [1] });

  sent = [];
  // The row is looked up once and pressed twice within one act, so no drawing comes between the
  // taps that could disable it. Only one removal may be sent.
  const row = screen.getByLabelText('Remove from Core, 5 stocks');
  await act(async () => {
    void fireEvent.press(row);
    void fireEvent.press(row);
  });
  expect(paths()).toEqual(['watchlist/pop/']);
  expect(screen.getByText('4 STOCKS')).toBeOnTheScreen();
  expect(store.getState().watchlist.activeWatchlist).toEqual({});
});

describe('a stock whose way into a watchlist takes long', () => {
  const TEA = { stock_id: 8, NSEcode: 'TEA' };
  const LISTS = { watchlists: [[1, 'Core', 4]], activeInWatchlist: [] };
  const pushed = () =>
    sent.filter(({ path }) => path === 'watchlist/push/').map(({ body }) => body.stock_id);
  // An entry is the id, the name and the count, so this is the count of the first list.
  const counted = () => store.getState().watchlist.watchlist?.[0][2];

  /** The sheet is opened for another stock before the first answer. */
  const begin = async (...pushes: Answer[]) => {
    answers = {
      'watchlist/display/with-count/': [{ body: LISTS }],
      'watchlist/push/': pushes,
    };
    await open((handle) => handle.showWatchlist(STOCK));
    await press(/^Add to Core/);
    await open((handle) => handle.showWatchlist(TEA));
  };

  test('holds up no other one, and is not sent twice', async () => {
    // The pushes are answered in the order they are sent: stock 7 after 9000 ms and stock 8 after
    // 2000 ms, so the later one is done first.
    await begin({ ms: 9000 }, { ms: 2000 });
    expect(screen.queryByLabelText('Loading')).toBeNull();
    await press(/^Add to Core/);
    expect(pushed()).toEqual([7, 8]);
    await pass(2000);
    expect(screen.getByText('Added to Core')).toBeOnTheScreen();
    // The 4 from the server and the one stock that has been confirmed. The other is still on its
    // way.
    expect(counted()).toBe(5);

    await open((handle) => handle.showWatchlist(STOCK));
    // Now the sheet belongs to the stock whose push is under way, so it shows the loading and
    // ignores the tap that follows.
    expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
    await press(/^Add to Core/);
    expect(pushed()).toEqual([7, 8]);

    // The counts that were told meanwhile may hold the stock or not.
    answers['watchlist/display/with-count/'] = [
      { body: { watchlists: [[1, 'Core', 6]], activeInWatchlist: [1] } },
    ];
    await pass(9000);
    expect(screen.queryByLabelText('Loading')).toBeNull();
    // Each answer is recorded under its own stock, though they came in the opposite order.
    expect(store.getState().watchlist.activeWatchlist).toEqual({ 7: [1], 8: [1] });
    expect(counted()).toBe(6);
  });

  test('is named when it fails beside another one', async () => {
    // Only stock 7 is pushed here. Its refusal comes after 3000 ms, when the sheet of the other
    // stock is open, so the message has to say which stock it means.
    await begin({ status: 1, text: 'Full', ms: 3000 });
    await pass(3000);
    expect(screen.getByText('STEEL was not added to Core')).toBeOnTheScreen();
    expect(store.getState().watchlist.activeWatchlist).toEqual({});
  });
});

// Each row gives the button, the steps that fill its form, and the body of the late answer, which
// would add an entry to the lists if it were taken.
test.each<[string, () => Promise<void>, object]>([
  [
    'Create & Add Stock to Watchlist',
    async () => {
      await open((handle) => handle.showWatchlist(STOCK));
      await press('+ New Watchlist');
      await pass(1200);
      await fireEvent.changeText(screen.getByLabelText('Enter Watchlist Title'), 'Ideas');
    },
    { watchlistId: 9 },
  ],
  [
    'Create Portfolio',
    async () => {
      answers['portfolio/list/'] = ['offline'];
      await open((handle) => handle.showPortfolio(STOCK));
      await press('Select a Portfolio');
      await press('Create New Portfolio');
      await pass(600);
      await fireEvent.changeText(screen.getByLabelText('Enter Portfolio Title'), 'New');
    },
    { portfolioId: 2, portfolioName: 'New' },
  ],
])('%s: a late answer does not fill the lists of the next user', async (button, fill, body) => {
  await fill();
  // Replaced once the request has arrived, so it may be called only after the button was pressed.
  let answer = () => {};
  // Set up after the form is filled, so it catches the request of the button and not one of the
  // loads before it.
  jest.mocked(sendHttp).mockImplementationOnce(async () => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    const reply = { head: { status: 0 }, body };
    return { status: 200, header: () => null, text: async () => '', json: async () => reply };
  });
  await press(button);
  // The user changes while the request is on its way.
  await act(async () => store.dispatch(doUserLogin('next')));
  const lists = () => [store.getState().watchlist, store.getState().portfolio];
  // Taken after the sign-in, so that what the sign-in itself does to the lists is not mistaken for
  // the late answer.
  const before = lists();
  await act(async () => answer());
  await pass(0);
  expect(lists()).toEqual(before);
  // The result is dropped, but the sheet must still stop waiting for it.
  expect(screen.queryByLabelText('Loading')).toBeNull();
});

test('a new watchlist is created once, also when the stock fails to enter it at first', async () => {
  answers = {
    'watchlist/display/with-count/': [{ body: { watchlists: [], activeInWatchlist: [] } }],
    'watchlist/add/': [{ body: { watchlistId: 9 } }],
    'watchlist/push/': [{ status: 1, text: 'Busy' }, {}],
  };
  await open((handle) => handle.showWatchlist(STOCK));
  await press('+ New Watchlist');
  await pass(1200);
  await fireEvent.changeText(screen.getByLabelText('Enter Watchlist Title'), 'Ideas');
  await press('Create & Add Stock to Watchlist');
  expect(screen.getByText('Busy')).toBeOnTheScreen();

  // Emptied so that only the second press is seen. It must push to watchlist 9, which exists by
  // now, and not create another.
  sent = [];
  answers['watchlist/display/with-count/'] = [
    { body: { watchlists: [[9, 'Ideas', 1]], activeInWatchlist: [9] } },
  ];
  await press('Create & Add Stock to Watchlist');
  expect(paths()).toEqual(['watchlist/push/']);
  // The entry has no count yet. The 1 in the label further down comes from the list that the
  // server sends.
  expect(store.getState().watchlist.watchlist).toEqual([[9, 'Ideas']]);

  await pass(1200);
  expect(screen.getByText('Added to watchlist')).toBeOnTheScreen();
  expect(screen.getByLabelText('Remove from Ideas, 1 stocks')).toBeOnTheScreen();
});

describe('buying', () => {
  const fill = async (quantity: string, price: string) => {
    await fireEvent.changeText(screen.getByLabelText('Quantity'), quantity);
    await fireEvent.changeText(screen.getByLabelText('Price'), price);
  };

  test('records one purchase in a portfolio made on the way', async () => {
    // The first purchase goes offline and the second succeeds, so the test can tell a retry from a
    // repeated purchase.
    answers = {
      'portfolio/list/': [{ body: { portfolioList: [[1, 'Old']] } }],
      'portfolio/add/': [{ body: { portfolioId: 2, portfolioName: 'New' } }],
      'portfolio/addHolding/': ['offline', { body: { msg: 'Bought' } }],
    };
    await open((handle) => handle.showPortfolio(STOCK));
    await press('Select a Portfolio');
    await press('Create New Portfolio');
    await pass(600);
    await fireEvent.changeText(screen.getByLabelText('Enter Portfolio Title'), 'New');
    // From here on the list cannot be loaded, so the new portfolio can be offered only because its
    // own answer was kept.
    answers['portfolio/list/'] = ['offline'];
    await press('Create Portfolio');
    await pass(600);
    expect(screen.getByText('Portfolio added')).toBeOnTheScreen();

    await press('Select a Portfolio');
    await press('New');
    // Done takes the date that the picker offers, which is the faked today.
    await press('Transaction Date');
    await press('Done');
    // Both fields are wrong, and it is the quantity that is reported.
    await fill('0', 'x');
    await press('Add to Portfolio');
    expect(screen.getByText('Enter valid quantity')).toBeOnTheScreen();
    // Here the price '12,5' is refused, whereas '1,250' below is accepted and sent as 1250, its
    // comma dropped as a thousands separator.
    await fill('1.5', '12,5');
    await press('Add to Portfolio');
    expect(screen.getByText('Price must be a number')).toBeOnTheScreen();

    await fill('1.5', '1,250');
    await press('Add to Portfolio');
    // The press before this went offline. Of the two after it, the first buys, and the second must
    // send nothing.
    sent = [];
    await press('Add to Portfolio');
    await press('Add to Portfolio');
    // Quantity and price are sent as text, a part of a share is allowed, and the day is not padded
    // to two digits.
    expect(sent).toEqual([
      {
        path: 'portfolio/addHolding/',
        body: {
          portfolioId: 2,
          stock_id: 7,
          transactionDate: '2026-03-5',
          qty: '1.5',
          price: '1250',
          notes: '',
        },
      },
    ]);
    expect(screen.getByText('Added to portfolio')).toBeOnTheScreen();
  });
});

test('a portfolio that comes late is listed, and opens nothing for whoever has gone on', async () => {
  answers = {
    'portfolio/list/': [{ body: { portfolioList: [] } }],
    'portfolio/add/': [{ body: { portfolioId: 2, portfolioName: 'New' }, ms: 900 }],
  };
  await open((handle) => handle.showPortfolio(STOCK));
  await press('Select a Portfolio');
  await press('Create New Portfolio');
  await pass(600);
  await fireEvent.changeText(screen.getByLabelText('Enter Portfolio Title'), 'New');
  await fireEvent.changeText(screen.getByLabelText('Enter Portfolio Description'), 'Long term');
  await press('Auto adjust bonus split');
  await press('Create Portfolio');
  await fireEvent.press(screen.getByHintText('Close the bottom sheet'));
  // These 700 ms end before the answer, which takes 900. It arrives during the next wait, when the
  // sheet has been closed, and must not bring back the portfolio form.
  await pass(700);
  await pass(2000);
  expect(screen.queryByLabelText('Select a Portfolio')).toBeNull();
  // The server answered with the id and the name only. The description and the false come from the
  // form, where the press has switched the automatic adjustment off.
  expect(store.getState().portfolio.portfolio).toEqual([[2, 'New', 'Long term', false]]);
});

describe('a purchase that is still on its way', () => {
  /** Without an outcome the reply is lost. */
  let answerPurchase: (isDone?: boolean) => void;

  const fill = async () => {
    await press('Select a Portfolio');
    await press('Old');
    await press('Transaction Date');
    await press('Done');
    await fireEvent.changeText(screen.getByLabelText('Quantity'), '1');
    await fireEvent.changeText(screen.getByLabelText('Price'), '50');
  };

  beforeEach(async () => {
    answers['portfolio/list/'] = [{ body: { portfolioList: [[1, 'Old']] } }];
    await open((handle) => handle.showPortfolio(STOCK));
    await fill();
    // Settled by the test through answerPurchase, so each test chooses when the purchase is
    // answered, and how.
    const waiting = new Promise<boolean | undefined>((resolve) => {
      answerPurchase = resolve;
    });
    jest.mocked(sendHttp).mockImplementationOnce(async () => {
      // True means recorded and false means refused with status 1. Undefined throws, as a broken
      // connection would, and leaves the outcome open.
      const isDone = await waiting;
      if (isDone === undefined) throw new Error('offline');
      const status = isDone ? 0 : 1;
      const reply = { head: { status }, body: { msg: 'Bought' } };
      return { status: 200, header: () => null, text: async () => '', json: async () => reply };
    });
    await press('Add to Portfolio');
  });

  test('is not sent again from the same sheet opened anew', async () => {
    await fireEvent.press(screen.getByHintText('Close the bottom sheet'));
    await open((handle) => handle.showPortfolio(STOCK));
    await fill();
    await press('Add to Portfolio');
    const purchases = () => paths().filter((path) => path === 'portfolio/addHolding/');
    // The first one has gone another way than this list.
    expect(purchases()).toHaveLength(0);
    // The counter is shared with the other tests, so only the difference can be checked.
    const before = trades.count;
    await act(async () => answerPurchase(true));
    await pass(1200);
    expect(trades.count).toBe(before + 1);
    // The form was filled a second time while the first purchase was on its way. That one's
    // success must not empty it.
    expect(screen.getByLabelText('Quantity').props.value).toBe('1');
    await press('Add to Portfolio');
    // With the first purchase answered, the same button sends again, and this request goes to the
    // usual server.
    expect(purchases()).toHaveLength(1);
  });

  // The columns are the outcome given to answerPurchase, the message on the screen and the number
  // of onPurchase calls. A lost reply calls it as well, because the purchase may have been
  // recorded.
  test.each([
    [true, 'Added to portfolio', 1],
    [false, 'STEEL was not added to the portfolio', 0],
    // The holdings tell.
    [undefined, 'STEEL may not have been added to the portfolio', 1],
  ])('tells on the screen whether it was recorded (%p)', async (isDone, text, reloads) => {
    // The mock is shared by the whole file, so calls from earlier tests must not count.
    onPurchase.mockClear();
    // The sheet of another stock takes its place.
    await open((handle) => handle.showPortfolio({ stock_id: 8, NSEcode: 'TEA', country: 'IN' }));
    expect(screen.getByText('Add TEA to:')).toBeOnTheScreen();
    expect(screen.getByLabelText('Quantity').props.value).toBe('');
    await act(async () => answerPurchase(isDone));
    await pass(0);
    expect(screen.getByText(text)).toBeOnTheScreen();
    expect(onPurchase).toHaveBeenCalledTimes(reloads);
    expect(screen.queryByText('Bought')).toBeNull();
    // The success of one stock's purchase must not close the sheet of the other, even some time
    // later.
    await pass(1200);
    expect(screen.getByText('Add TEA to:')).toBeOnTheScreen();
  });
});

test('portfolios that were deleted elsewhere are not offered', async () => {
  await act(async () => {
    // Puts a list into the store as if it had been loaded before. The server's empty list has to
    // replace it rather than add to it.
    store.dispatch({ type: 'LOAD_PORTFOLIO', payload: [[1, 'Deleted']] });
  });
  answers['portfolio/list/'] = [{ body: { portfolioList: [] } }];
  await open((handle) => handle.showPortfolio(STOCK));
  await press('Select a Portfolio');
  expect(screen.getByLabelText('Create New Portfolio')).toBeOnTheScreen();
  expect(screen.queryByLabelText('Deleted')).toBeNull();
});

test('where no request is wanted, the portfolios are asked for until they are known', async () => {
  await screen.rerender(
    <Provider store={store}>
      <StockSheets ref={sheets} reloadPortfolio={false} />
    </Provider>,
  );
  const old = { body: { portfolioList: [[1, 'Old']] } };
  // Two failures come before the list, so a single failed request must not be taken for a user
  // without portfolios.
  answers['portfolio/list/'] = ['offline', 'offline', old];
  await open((handle) => handle.showPortfolio(STOCK));
  await press('Select a Portfolio');
  await press('Try Again');
  expect(screen.getByLabelText('Old')).toBeOnTheScreen();
  expect(screen.queryByLabelText('Try Again')).toBeNull();
  await open((handle) => handle.showPortfolio({ ...STOCK, stock_id: 8 }));
  // Two requests failed and the third succeeded. The sheet of another stock finds the list known
  // and adds none.
  expect(paths()).toEqual(Array(3).fill('portfolio/list/'));
});

describe('alerts', () => {
  const isOn = (label: string) =>
    screen.getByLabelText(label).props.accessibilityState?.checked as boolean;
  const DAY_5 = 'Price Variations Day: +/-5%';
  const DAY_10 = 'Price Variations Day: +/-10%';

  test('a refused change takes its mark back to what the server has', async () => {
    // An alert's threshold may come as one number or as a list, as with Day and Week here, and
    // both must set their marks. The three answers for adding are a success, a refusal and a lost
    // connection, in that order.
    answers = {
      'stock/alert/active/': [{ body: { price: { Day: 5 }, volume: { Week: [4] }, sma: [50] } }],
      'stock/alert/add/': [{}, { status: 1 }, 'offline'],
    };
    await open((handle) => handle.showAlerts(STOCK));
    expect([DAY_5, 'Volume Week: 4x', 'SMA Crossover SMA 50'].map(isOn)).toEqual([
      true,
      true,
      true,
    ]);

    sent = [];
    await press(DAY_10);
    expect(sent).toEqual([
      {
        path: 'stock/alert/add/',
        body: { stock_id: 7, alertType: 'price', alertPeriod: 'Day', threshold: '10' },
      },
    ]);
    // A period of the price alert holds one threshold: 10 takes the place of 5 with one request,
    // and no deletion is sent.
    expect([isOn(DAY_5), isOn(DAY_10)]).toEqual([false, true]);

    await press(DAY_5);
    // The refusal puts the mark back on 10, the last threshold that the server took, and not on
    // none.
    expect([isOn(DAY_5), isOn(DAY_10)]).toEqual([false, true]);
    expect(screen.getByText('Please try again')).toBeOnTheScreen();

    await press('SMA Crossover SMA 30');
    // The lost connection takes back the new mark alone; the average of 50 days keeps its own.
    expect(isOn('SMA Crossover SMA 30')).toBe(false);
    expect(isOn('SMA Crossover SMA 50')).toBe(true);
  });

  test('what was removed elsewhere goes, and what the server has not answered yet stays', async () => {
    answers['stock/alert/active/'] = [
      { body: { price: { Day: 5 }, sma: [30, 50] } },
      { body: { price: { Day: 10 }, sma: [50] } },
    ];
    await open((handle) => handle.showAlerts(STOCK));
    const sendNow = jest.mocked(sendHttp).getMockImplementation();
    // This request is never answered, so its change stays open even after the test has ended.
    jest.mocked(sendHttp).mockImplementationOnce(() => new Promise(() => {}));
    await press('SMA Crossover SMA 100');
    jest.mocked(sendHttp).mockImplementation(sendNow as typeof sendHttp);
    await open((handle) => handle.showAlerts(STOCK));
    const shown = [DAY_5, DAY_10, ...[30, 50, 100].map((days) => `SMA Crossover SMA ${days}`)];
    // The server has dropped 5 and the average of 30 days, has 10 instead and still has 50. The
    // 100 is not in its list, but stays on because its change is unanswered.
    expect(shown.map(isOn)).toEqual([false, true, false, true, true]);
  });

  /** Keeps the next request on its way until the returned function is called. */
  const holdNext = () => {
    // The server in use at this moment. A held request reaches it only when let go, and so enters
    // sent that late.
    const sendNow = jest.mocked(sendHttp).getMockImplementation() as typeof sendHttp;
    let letGo = () => {};
    jest.mocked(sendHttp).mockImplementationOnce(async (...request) => {
      await new Promise<void>((done) => {
        letGo = done;
      });
      return sendNow(...request);
    });
    // Wrapped in a function because letGo is still the empty one here, and is replaced only when
    // the request arrives.
    return () => letGo();
  };

  test('taps on one row reach the server in their order, and show at once', async () => {
    answers['stock/alert/active/'] = [{ body: {} }];
    await open((handle) => handle.showAlerts(STOCK));
    sent = [];
    const answerTap = holdNext();
    await press(DAY_5);
    await press(DAY_10);
    await press(DAY_10);
    // The taps set 5, replace it by 10 and then remove 10. Both marks are off at once, while the
    // first request is still held.
    expect([DAY_5, DAY_10].map(isOn)).toEqual([false, false]);
    answerTap();
    await pass(0);
    // The later taps have waited for the first. Replacing 5 needs no deletion of its own, so the
    // only deletion is that of 10.
    expect(sent.map(({ path, body }) => [path, body.threshold])).toEqual([
      ['stock/alert/add/', '5'],
      ['stock/alert/add/', '10'],
      ['stock/alert/delete/', '10'],
    ]);
  });

  test('a change answered under another stock does not outlast what the server says', async () => {
    answers['stock/alert/active/'] = [{ body: {} }];
    await open((handle) => handle.showAlerts(STOCK));
    const answerTap = holdNext();
    // Not one whose change another test has left unanswered: it would wait for that.
    await press('SMA Crossover SMA 200');
    await open((handle) => handle.showAlerts({ stock_id: 8 }));
    // The change succeeds while the sheet shows stock 8, so stock 7 hears of it only when it is
    // opened again.
    answerTap();
    await pass(0);
    // Removed elsewhere meanwhile.
    await open((handle) => handle.showAlerts(STOCK));
    // The change has been answered, so it no longer outweighs the server's list, which is empty.
    expect(isOn('SMA Crossover SMA 200')).toBe(false);
  });

  test('alerts that could not be loaded are not shown as off', async () => {
    answers = {
      'stock/alert/active/': ['offline', { body: { sma: [30] } }],
      'stock/alert/getStockPriceAlert/7/': ['offline', { status: '0', body: { currentPrice: 9 } }],
    };
    await open((handle) => handle.showAlerts(STOCK));
    // Neither marks nor switches may be drawn, since one that is off would claim that the server
    // has no such alert.
    expect(screen.queryByRole('checkbox')).toBeNull();
    expect(screen.queryByRole('switch')).toBeNull();
    const retries = screen.getAllByRole('button', { name: 'Try Again' });
    // One for each of the two loads, which fail and are repeated apart from each other.
    expect(retries).toHaveLength(2);
    for (const retry of retries) await fireEvent.press(retry);
    await pass(0);
    expect(isOn('SMA Crossover SMA 30')).toBe(true);
    expect(screen.getByText('Last price: 9')).toBeOnTheScreen();
  });

  test('an answer that comes late does not replace the price that is being typed', async () => {
    const prices = (currentPrice: number) => ({ status: '0', body: { currentPrice } });
    // The second opening brings another last price while the typed one is still unsaved.
    answers['stock/alert/getStockPriceAlert/7/'] = [prices(100), prices(200)];
    await open((handle) => handle.showAlerts(STOCK));
    const above = () => screen.getByLabelText('Price Rises Above: price');
    await fireEvent.changeText(above(), '130');
    await open((handle) => handle.showAlerts(STOCK));
    expect(screen.getByText('Last price: 200')).toBeOnTheScreen();
    expect(above().props.value).toBe('130');
    // The field that was not touched follows the new price: 5% below 200 is 190.00.
    expect(screen.getByLabelText('Price Falls Below: price').props.value).toBe('190.00');
  });

  test('a target price is reckoned from figures that come as text, too', async () => {
    const prices = {
      currentPrice: '1,200.5',
      risesAboveprice: '1,400',
      abovePriceToggleActive: true,
    };
    answers['stock/alert/getStockPriceAlert/7/'] = [{ status: '0', body: prices }];
    await open((handle) => handle.showAlerts(STOCK));
    await fireEvent(screen.getByLabelText('Raise the price: Price Rises Above'), 'pressIn');
    // The saved target '1,400' is read as 1400, and one step adds 1.
    expect(screen.getByLabelText('Price Rises Above: price').props.value).toBe('1401.00');
    // No lower target is saved, so it is 5% below 1200.5, which makes 1140.475 and is shown
    // rounded to 1140.50.
    expect(screen.getByLabelText('Price Falls Below: price').props.value).toBe('1140.50');
  });

  test('a target price that is switched off is none any more', async () => {
    const saved = { fallsBelowprice: 90, belowPriceToggleActive: true };
    const prices = { currentPrice: 100, day_low: 98, ...saved };
    answers['stock/alert/getStockPriceAlert/7/'] = [{ status: '0', body: prices }];
    await open((handle) => handle.showAlerts(STOCK));
    // Turns the switch of a row off, lets the reply arrive and returns the price that its field
    // shows then.
    const switchOff = async (row: string) => {
      await fireEvent(screen.getByLabelText(row), 'valueChange', false);
      await pass(0);
      return screen.getByLabelText(`${row}: price`).props.value;
    };
    // The saved 90 is gone, and the field falls back to 5% below the price of 100.
    expect(await switchOff('Price Falls Below')).toBe('95.00');
    // The request still names the old target of 90, although the field has already left it.
    expect(sent.at(-1)?.body).toEqual({ fallsBelow: '90', action: 'resetmin', stockpk: 7 });

    const below = screen.getByLabelText('Price Falls Below: price');
    await fireEvent.changeText(below, '97');
    await fireEvent(screen.getByLabelText('Raise the price: Price Falls Below'), 'pressIn');
    expect(below.props.value).toBe('98.00');

    // Nor is one that was typed, and never saved.
    await fireEvent.changeText(screen.getByLabelText('Price Rises Above: price'), '130');
    // The typed 130 goes as well, and 20% above 100 takes its place.
    expect(await switchOff('Price Rises Above')).toBe('120.00');
  });

  test('a fund has target prices only, a share that it holds all alerts', async () => {
    const fund = { stock_id: 9, name: 'Bluechip' };
    await screen.rerender(
      <Provider store={store}>
        <StockSheets ref={sheets} currStock={fund} pageType="MF" />
      </Provider>,
    );
    // A copy with the same id, so the fund cannot be recognised as currStock by being the same
    // object.
    await open((handle) => handle.showAlerts({ ...fund }));
    expect(screen.getByText('Price Rises Above')).toBeOnTheScreen();
    expect(screen.queryByLabelText('SMA Crossover SMA 30')).toBeNull();
    // This one is not currStock, so the pageType of the fund's page must not decide which alerts
    // it has.
    await open((handle) => handle.showAlerts(STOCK));
    expect(isOn('SMA Crossover SMA 30')).toBe(false);
  });

  test('stocks known by `pk` alone keep their alerts apart', async () => {
    // The first stock has an alert and the second has none. If both were kept under a missing
    // stock_id, the mark of the first would show on the second.
    answers['stock/alert/active/'] = [{ body: { sma: [30] } }, { body: {} }];
    await open((handle) => handle.showAlerts({ pk: 1 }));
    expect(isOn('SMA Crossover SMA 30')).toBe(true);
    await open((handle) => handle.showAlerts({ pk: 2 }));
    expect(isOn('SMA Crossover SMA 30')).toBe(false);
    const asked = sent.filter(({ path }) => path === 'stock/alert/active/');
    // Without a stock_id, the pk is sent in its place.
    expect(asked.map(({ body }) => body.stock_id)).toEqual([1, 2]);
  });

  test('a target price that is saved late is not shown as that of another stock', async () => {
    answers = {
      'stock/alert/getStockPriceAlert/7/': [{ status: '0', body: { currentPrice: 100 } }],
      'stock/alert/getStockPriceAlert/8/': [{ status: '0', body: { currentPrice: 900 } }],
    };
    await open((handle) => handle.showAlerts(STOCK));
    await fireEvent.changeText(screen.getByLabelText('Price Rises Above: price'), '130');
    const sendNow = jest.mocked(sendHttp).getMockImplementation() as typeof sendHttp;
    let answerSave = () => {};
    jest.mocked(sendHttp).mockImplementationOnce(async (...request) => {
      await new Promise<void>((done) => {
        answerSave = done;
      });
      return sendNow(...request);
    });
    // The first Save belongs to the upper price and the second to the lower one.
    await fireEvent.press(screen.getAllByLabelText('Save')[0]);
    await open((handle) => handle.showAlerts({ stock_id: 8 }));
    // Nor does that one wait for it.
    await fireEvent.changeText(screen.getByLabelText('Price Falls Below: price'), '800');
    await fireEvent.press(screen.getAllByLabelText('Save')[1]);
    await pass(0);
    // The held save has not entered sent yet, so the last request is that of stock 8, sent without
    // waiting for stock 7.
    expect(sent.at(-1)?.body).toMatchObject({ stockpk: 8, fallsBelow: '800' });
    answerSave();
    await pass(0);
    expect(screen.getByText('Last price: 900')).toBeOnTheScreen();
    // The default of 20% above 900. Neither the 130 typed for stock 7 nor its late answer may
    // appear here.
    expect(screen.getByLabelText('Price Rises Above: price').props.value).toBe('1080.00');
  });

  test('a target price keeps to its limits, and a refused one is switched off', async () => {
    const prices = { currentPrice: 100, day_high: 104, day_low: 98, abovePercentage: 20 };
    answers = {
      'stock/alert/getStockPriceAlert/7/': [{ status: '0', body: prices }],
      'stock/alert/setStockPriceAlert/': [{ status: 1, text: 'Too many alerts' }],
    };
    await open((handle) => handle.showAlerts(STOCK));
    const above = screen.getByLabelText('Price Rises Above: price');
    const below = screen.getByLabelText('Price Falls Below: price');
    // Without saved targets the fields start at 20% above the price of 100 and 5% below it.
    expect([above.props.value, below.props.value]).toEqual(['120.00', '95.00']);

    const raise = screen.getByLabelText('Raise the price: Price Rises Above');
    // Steps repeat while the button is held: 1200 ms lead from 120 to 123. The 1200 ms after
    // letting go must add nothing.
    await fireEvent(raise, 'pressIn');
    await pass(600);
    await pass(600);
    await fireEvent(raise, 'pressOut');
    await pass(1200);
    expect(above.props.value).toBe('123.00');

    const saveAbove = () => fireEvent.press(screen.getAllByLabelText('Save')[0]);
    sent = [];
    // Without the comma and the letter this is 103.5: above the last price of 100, but under the
    // day's high of 104, and it is refused.
    await fireEvent.changeText(above, '1,0a3.5');
    await saveAbove();
    expect(screen.getByText('Alert price cannot be less than last price')).toBeOnTheScreen();
    // Two points make no number, so the format is reported and not a limit.
    await fireEvent.changeText(above, '1.2.3');
    await saveAbove();
    expect(screen.getByText('Enter valid price')).toBeOnTheScreen();
    // Both prices were stopped before a request was made.
    expect(sent).toEqual([]);

    await fireEvent.changeText(above, '130');
    await saveAbove();
    await pass(0);
    // 130 keeps to the limits and reaches the server, whose own refusal is then shown in its
    // words.
    expect(sent[0].body).toEqual({ risesAbove: '130', stockpk: 7 });
    expect(screen.getByText('Too many alerts')).toBeOnTheScreen();
    // Android's switch has a name of its own for it.
    const { value, on = value } = screen.getByLabelText('Price Rises Above').props;
    // No target was saved, so the switch must not stay on.
    expect(on).toBe(false);
  });
});
