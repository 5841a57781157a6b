/*
 * Drives `Loader` and `ListLoader` by hand on fake timers: a list's request lands in `asked` and
 * stays open until a test calls its `answer` or `fail`, so replies can come late or out of order.
 * In between, the tests change what loaders react to, such as the connection, the user, the
 * country or the app state. `shown` then gives the state as a screen draws it, and the spies of
 * `host` tell what reached the user. Store and connection are shared, so `beforeEach` sets them
 * anew before it loads 'gainers', the first entry in `asked`.
 */
import { connection } from '@/core/connection';
import { setGlobalCountryConfig } from '@/core/country';
import { store } from '@/core/store';
import {
  doGuestLogin,
  doUserLogin,
  doUserLogout,
  setActiveStockCountry,
  setCountryCode,
  updateFirebaseSettings,
} from '@/core/store/actions';
import type { subscribeAppState } from '@/platform/appState';
import { sendHttp } from '@/platform/http';
import { type AskPage, ListLoader, Loader, OnceOnly, type Page, pageAfter, renewAll } from '.';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

let tellAppState: Parameters<typeof subscribeAppState>[0];

jest.mock('@/platform/appState', () => ({
  subscribeAppState: (listener: typeof tellAppState) => {
    tellAppState = listener;
  },
}));

type List = Page<string, { title?: string }>;
type Asked = AskPage<string, List, number>;

const host = { showToast: jest.fn(), showLogin: jest.fn() };
let asked: Asked[];
let list: ListLoader<string, string, { title?: string }>;

const page = (rows: string[], next?: number): List => ({ rows, next });
const newest = () => asked[asked.length - 1];
/** The parts of the state that a screen draws. */
const shown = () => {
  const { question, value, running, failure } = list.getState();
  return { question, rows: value?.rows, running, failure: failure?.why };
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  connection.set(true);
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'https://api.example.com/' } }));
  store.dispatch(setCountryCode('IND'));
  // `isCountrySettled` compares this configuration with the store, so it has to follow the country
  // set above.
  setGlobalCountryConfig();
  store.dispatch(doUserLogin('asha'));
  asked = [];
  list = new ListLoader({
    request: (ask) => void asked.push(ask),
    host: () => host,
    subject: 'stockAlerts',
  });
  list.load('gainers');
});

afterEach(() => {
  list.drop();
  jest.useRealTimers();
});

const failed = { rows: undefined, running: undefined };

it('asks about a stock where its page says, though another page is on top', () => {
  jest.mocked(sendHttp).mockReturnValue(new Promise(() => {}));
  store.dispatch(setActiveStockCountry('GBR'));
  for (const useStockCountry of [true, false]) {
    const price = new Loader<void, unknown>({
      request: ({ server }) => server({ path: 'price/', extra: { useStockCountry } }, () => 0),
      host: () => ({ stockCountry: 'USA' }),
    });
    price.load();
    price.drop();
  }
  const countries = jest
    .mocked(sendHttp)
    .mock.calls.map(([, options]) => options?.headers?.countryCode);
  // 'USA' comes from the host and wins over the 'GBR' of the store; without `useStockCountry` the
  // header names no country.
  expect(countries).toEqual(['USA', undefined]);
  store.dispatch(setActiveStockCountry(null));
});

it('shows the answer to the newest question only, whenever the others come', () => {
  list.load('losers');
  list.load('losers');
  // One for 'gainers' and one for 'losers': the same question, loaded again while it is on its
  // way, sends nothing.
  expect(asked).toHaveLength(2);
  const [gainers, losers] = asked;
  expect(gainers.signal.aborted).toBe(true);
  losers.answer(page(['KAVE']));
  // The signal is aborted, yet this request still answers, and the loader has to ignore it; so too
  // a failure that follows the answer.
  gainers.answer(page(['SOLV']));
  losers.fail('late');
  expect(shown()).toEqual({ question: 'losers', rows: ['KAVE'], running: undefined });
  expect(host.showToast).not.toHaveBeenCalled();
});

it.each<[string, () => void, object]>([
  [
    'a failed first load offers a way on',
    () => newest().fail('No access'),
    { ...failed, question: 'gainers', failure: 'refused' },
  ],
  [
    'a failed refresh keeps the rows',
    () => {
      newest().answer(page(['SOLV']));
      list.refresh();
      newest().fail('No access');
    },
    { question: 'gainers', rows: ['SOLV'], running: undefined, failure: 'refused' },
  ],
  [
    'a failed question leaves no rows of another under its name',
    () => {
      newest().answer(page(['SOLV']));
      // `load` leaves 'gainers' for good, so a failure shows no rows. A `turn` that fails goes
      // back to the question before.
      list.load('losers');
      newest().fail('No access');
    },
    { ...failed, question: 'losers', failure: 'refused' },
  ],
  [
    'nor do a pull and another order while that question is on its way',
    () => {
      newest().answer(page(['SOLV']));
      list.load('losers');
      list.refresh();
      expect(shown().running).toBe('load');
      expect(list.isValueOfOther).toBe(true);
      // This turn has nothing to go back to, as the load had already left 'gainers'.
      list.turn('losers by name');
      newest().fail('No access');
    },
    { ...failed, question: 'losers by name', failure: 'refused' },
  ],
  [
    'a failed turn gives the mark back, also after a pull',
    () => {
      newest().answer(page(['SOLV']));
      list.turn('by name');
      list.refresh();
      expect(shown().question).toBe('by name');
      newest().fail('No access');
    },
    { question: 'gainers', rows: ['SOLV'], running: undefined, failure: 'refused' },
  ],
  [
    'nothing is asked offline',
    () => {
      newest().answer(page(['SOLV']));
      connection.set(false);
      list.turn('by name');
      expect(host.showToast.mock.calls).toEqual([['No Internet Connection']]);
      // The turn is refused aloud, which is checked above; the pull after it has to stay silent,
      // as its failure is on screen.
      host.showToast.mockClear();
      list.refresh();
      expect(asked).toHaveLength(1);
    },
    { question: 'gainers', rows: ['SOLV'], running: undefined, failure: 'offline' },
  ],
])('%s', (_name, run, state) => {
  run();
  expect(shown()).toEqual(state);
  // Said once: where the screen shows the failure itself, no message covers it.
  const isOnScreen = shown().rows === undefined || shown().failure === 'offline';
  expect(host.showToast.mock.calls).toEqual(isOnScreen ? [] : [['No access']]);
});

it('says a request without any reply once, in its own words', () => {
  newest().answer(page(['SOLV']));
  list.refresh();
  // The words come through the handler and the failure itself brings none, so these are kept and
  // said. The text 'failed' marks a request without a reply and is put into other words for the
  // user.
  newest().handler.showToast?.('Server error - Please try again');
  newest().fail('');
  list.refresh();
  newest().fail('failed');
  expect(host.showToast.mock.calls).toEqual([
    ['Server error - Please try again'],
    ['Network request failed'],
  ]);
});

it('loads by itself when the connection is back, if there is nothing on screen', () => {
  connection.set(false);
  list.retry();
  expect(shown()).toEqual({ ...failed, question: 'gainers', failure: 'offline' });
  connection.set(true);
  expect(shown().running).toBe('load');
  // The phone may tell of it a moment early.
  newest().fail('failed');
  newest().answer(page(['SOLV']));
  connection.set(false);
  connection.set(true);
  // The first load, the one at the return of the connection and the one that followed its failure
  // at once. With rows on screen, the last loss and return add none.
  expect(asked).toHaveLength(3);
});

// The number is how many requests come on top of the first. The second row has 2, the load that
// fails and its repeat, so 3 in all.
it.each<[string, () => void, number]>([
  ['a load that had no connection', () => list.load('gainers'), 1],
  [
    'a load that has failed before the loss was told',
    () => {
      connection.set(true);
      list.load('gainers');
      newest().fail('failed');
      connection.set(false);
    },
    2,
  ],
  ['no pull over fresh rows', () => list.refresh(), 0],
  ['no order whose mark went back', () => list.turn('by name'), 0],
])('repeats once and silently over what is there: %s', (_name, ask, count) => {
  newest().answer(page(['SOLV']));
  connection.set(false);
  ask();
  connection.set(true);
  expect(shown()).toMatchObject({ question: 'gainers', rows: ['SOLV'] });
  expect(shown().running).not.toBe('load');
  newest().answer(page(['MERU']));
  for (const isConnected of [false, true]) connection.set(isConnected);
  expect(asked).toHaveLength(1 + count);
});

it('renews what has failed, and shows the failure until there is an answer', () => {
  const failure = { ...failed, question: 'gainers', failure: 'refused' };
  newest().fail('No access');
  renewAll('stockAlerts');
  // `running` stays undefined although a request is on its way: a renewal behind a failure shows
  // no sign of itself.
  expect(shown()).toEqual(failure);
  newest().handler.showLogin?.();
  newest().fail('No access');
  expect(shown()).toEqual(failure);
  expect(host.showLogin).not.toHaveBeenCalled();

  connection.set(false);
  renewAll('stockAlerts');
  connection.set(true);
  expect(asked).toHaveLength(3);
  // "Try Again" doesn't wait for it.
  list.retry();
  expect(shown().running).toBe('load');
  newest().fail('No access');
  renewAll('stockAlerts');
  newest().answer(page(['SOLV'], 2));
  expect(shown()).toEqual({ question: 'gainers', rows: ['SOLV'], running: undefined });
  list.more();
  expect(newest().next).toBe(2);
});

// A boolean sets the connection; anything else fails the newest request with that text.
it.each<[string, (boolean | string | undefined)[]]>([
  ['that fails before it is back', [false, 'failed', true]],
  ['that fails after', [false, true, 'failed']],
  ['whose service tells no reason', [false, undefined, true]],
])('asks again for what a lost connection has cost: a request %s', (_, steps) => {
  for (const step of steps) {
    if (typeof step === 'boolean') connection.set(step);
    else newest().fail(step);
  }
  // The order of failure and return makes no difference: one repeat follows, at the return or, if
  // the request was still open then, at its failure.
  expect(asked).toHaveLength(2);
  expect(shown()).toEqual({ ...failed, question: 'gainers', failure: 'unanswered' });
  newest().answer(page(['SOLV']));
  expect(shown().rows).toEqual(['SOLV']);
});

it('asks for each next page once, and joins none of an earlier list', () => {
  newest().answer(page(['SOLV'], 2));
  list.more();
  list.more();
  expect(asked).toHaveLength(2);
  expect(newest().next).toBe(2);
  const late = newest();
  list.refresh();
  // Page 2 of the old list would join 'KAVE' to rows that the refresh is about to replace, so it
  // is ignored.
  late.answer(page(['KAVE'], 3));
  expect(shown().rows).toEqual(['SOLV']);
  newest().answer(page(['AGNI'], 2));
  list.more();
  newest().fail('No access');
  expect(shown()).toMatchObject({ rows: ['AGNI'], running: undefined, failure: 'refused' });
  list.more();
  expect(newest().next).toBe(2);
  newest().answer(page(['MERU']));
  expect(shown().rows).toEqual(['AGNI', 'MERU']);
  expect(list.hasMore).toBe(false);
});

// `own` is the number of the page just read, so one is added, and it beats the number asked for:
// '0' gives 1, not 4. `next` is taken as it is. Without either, the count goes on from the page
// asked for, 3 to 4. Numbers may come as text.
it.each([
  [3, { own: '0' }, 1],
  [3, { own: 7 }, 8],
  [3, { next: '4' }, 4],
  [3, { own: null }, 4],
  [3, undefined, 4],
])('after page %s, of which the reply says %j, comes page %s', (page, named, next) => {
  expect(pageAfter(page, named)).toBe(next);
});

it('keeps each row once, with its newest figures, where rows move between pages', () => {
  list.drop();
  list = new ListLoader({
    request: (ask) => void asked.push(ask),
    // The first word is the identity, the number a figure: 'KAVE 8' and 'KAVE 7' are one row,
    // which keeps its place and takes the newer figure.
    idOf: (row) => row.split(' ')[0],
  });
  list.load('gainers');
  newest().answer(page(['SOLV 9', 'KAVE 8'], 1));
  list.more();
  newest().answer(page(['KAVE 7', 'AGNI 6'], 2));
  expect(shown().rows).toEqual(['SOLV 9', 'KAVE 7', 'AGNI 6']);

  // A page that brings nothing new is not where the user's scrolling ends.
  list.more();
  newest().answer(page(['AGNI 5'], 3));
  // 'AGNI 5' only updates a row, so page 3 is asked for without another `more`.
  expect(newest().next).toBe(3);
  newest().answer(page(['MERU 4'], 4));
  expect(shown().rows).toEqual(['SOLV 9', 'KAVE 7', 'AGNI 5', 'MERU 4']);

  list.renew();
  newest().answer(page(['KAVE 9', 'SOLV 8'], 1));
  newest().answer(page(['SOLV 7', 'AGNI 6'], 2));
  newest().answer(page(['MERU 5', 'TARA 4'], 3));
  // The three pages bring the list to 2, 3 and then 5 different rows. With 4 on screen before, the
  // third is the one that is enough.
  expect(shown().rows).toEqual(['KAVE 9', 'SOLV 7', 'AGNI 6', 'MERU 5', 'TARA 4']);
  // A server that repeats itself is not asked for ever.
  list.renew();
  // Each reply names a further page but brings no new row after the first. Once the list has given
  // up, the answers left in the loop go to a finished request and change nothing.
  for (let next = 1; next < 9; next += 1) newest().answer(page(['KAVE 9', 'SOLV 8'], next));
  expect(shown()).toMatchObject({ rows: ['KAVE 9', 'SOLV 8'], running: undefined });
});

it('gives up on a server that goes on naming next pages without rows', () => {
  newest().answer(page([], 1));
  // Runs as long as the list asks for the page just named. The replies stay empty, so it is the
  // list that has to stop, here after the first request and four more.
  for (let next = 2; newest().next === next - 1; next += 1) newest().answer(page([], next));
  expect(asked).toHaveLength(5);
  expect(shown()).toEqual({ question: 'gainers', rows: [], running: undefined });
  expect(list.hasMore).toBe(false);
});

// `settle` is the second half of a change of country: until the configuration follows the store,
// `isCountrySettled` is false. A change of user needs no such step.
it.each<[string, () => void, () => void]>([
  ['user', () => store.dispatch(doUserLogin('ravi')), () => {}],
  ['country', () => store.dispatch(setCountryCode('USA')), setGlobalCountryConfig],
])('takes everything away with the %s, and asks anew', (_name, change, settle) => {
  newest().answer(page(['SOLV'], 2));
  list.more();
  const late = newest();
  change();
  late.answer(page(['KAVE']));
  expect(shown()).toEqual({ question: 'gainers', rows: undefined, running: 'load' });
  settle();
  // The host loads its tabs again after a sign-in; that is the same question.
  list.load('gainers');
  jest.advanceTimersByTime(1000);
  // The first page, the second and one from the start: the change and the `load` of the same
  // question together cost a single request.
  expect(asked).toHaveLength(3);
  expect(newest().next).toBeUndefined();
  newest().answer(page(['AGNI']));
  expect(shown().rows).toEqual(['AGNI']);
});

it('has nothing to ask anew once it was cleared, as a search is whose text is gone', () => {
  newest().answer(page(['SOLV']));
  list.clear();
  store.dispatch(doUserLogin('ravi'));
  jest.advanceTimersByTime(1000);
  expect(asked).toHaveLength(1);
  expect(shown()).toEqual(failed);
});

it('asks nothing for nobody: not after a sign-out, not for a screen that is gone', () => {
  newest().answer(page(['SOLV']));
  store.dispatch(doUserLogout());
  // The answer to a change may still come.
  renewAll('stockAlerts');
  jest.advanceTimersByTime(1000);
  // The question stays but nothing is running, since nobody is signed in to ask for; after a
  // change of user it was 'load'.
  expect(shown()).toEqual({ ...failed, question: 'gainers' });
  list.drop();
  // The screen's own change may still be answered, too.
  list.refresh();
  store.dispatch(doGuestLogin());
  jest.advanceTimersByTime(1000);
  expect(asked).toHaveLength(1);
  list.load('gainers');
  expect(asked).toHaveLength(2);
});

it('lets one press through, the next one only after a failure', () => {
  const once = new OnceOnly();
  expect([once.take(), once.take()]).toEqual([true, false]);
  once.release();
  expect(once.take()).toBe(true);
});

it('follows what is changed elsewhere without a mark, as far as the user had come', () => {
  // The answer on its way may be from before the change.
  renewAll('stockAlerts');
  expect(asked).toHaveLength(2);
  newest().answer(page(['SOLV'], 2));
  list.more();
  newest().answer(page(['KAVE', 'AGNI'], 3));

  renewAll('emailAlerts');
  expect(asked).toHaveLength(3);
  renewAll('stockAlerts');
  newest().answer(page(['MERU'], 2));
  // One row has come where three were shown, so the new list is held back until 'KAVE' and 'AGNI'
  // make it as long.
  expect(shown().rows).toEqual(['SOLV', 'KAVE', 'AGNI']);
  newest().answer(page(['KAVE', 'AGNI'], 3));
  expect(shown()).toMatchObject({ rows: ['MERU', 'KAVE', 'AGNI'], running: undefined });

  renewAll('stockAlerts');
  newest().fail('No access');
  expect(shown()).toMatchObject({ rows: ['MERU', 'KAVE', 'AGNI'], running: undefined });
  expect(host.showToast).not.toHaveBeenCalled();
});

it('tries a failed renewal again, but not for ever', () => {
  newest().answer(page(['SOLV']));
  renewAll('stockAlerts');
  newest().fail('No access');
  jest.advanceTimersByTime(5000);
  newest().answer(page(['MERU']));
  expect(shown().rows).toEqual(['MERU']);

  renewAll('stockAlerts');
  const count = asked.length;
  for (let again = 0; again < 9; again++) {
    newest().fail('No access');
    jest.advanceTimersByTime(5000);
  }
  // Nine rounds bring three more tries; after the last of them `newest()` is a finished request,
  // whose failure starts nothing.
  expect(asked.length - count).toBe(3);
});

it('brings the next page after a renewal, and ends what is on its way when the connection is lost', () => {
  newest().answer(page(['SOLV'], 2));
  renewAll('stockAlerts');
  list.more();
  // The next page waits: its number would belong to the list that is being renewed.
  expect(asked).toHaveLength(2);
  renewAll('stockAlerts');
  expect(shown().running).toBe('more');
  newest().answer(page(['MERU'], 2));
  // The wish for more has outlived two renewals: the new first page is in, and the page after it
  // is asked for without a second call.
  expect(newest().next).toBe(2);

  connection.set(false);
  renewAll('stockAlerts');
  newest().fail('failed');
  expect(shown()).toMatchObject({ rows: ['MERU'], running: undefined });
  const count = asked.length;
  connection.set(true);
  // What could not be asked then is asked now, once.
  connection.set(false);
  connection.set(true);
  // One request for both returns, since the first was still open at the second loss.
  expect(asked).toHaveLength(count + 1);
  newest().handler.showLogin?.();
  expect(host.showLogin).not.toHaveBeenCalled();
});

describe('back in the app after a night', () => {
  const HOUR = 3_600_000;
  let prices: Loader<string, string>;

  const sleep = (ms: number) => {
    for (const state of ['inactive', 'background'] as const) tellAppState(state);
    jest.setSystemTime(Date.now() + ms);
    for (const state of ['inactive', 'active'] as const) tellAppState(state);
  };
  const price = () => [prices.value, prices.getState().running];

  beforeEach(() => {
    newest().answer(page(['SOLV']));
    // The requests look `asked` up when they are made, so the list and the prices both write to
    // this new array.
    asked = [];
    prices = new Loader({
      request: (ask) => void asked.push(ask as never),
      host: () => host,
      isOfToday: true,
    });
    prices.load('SOLV');
    newest().answer('yesterday' as never);
  });

  afterEach(() => prices.drop());

  it('asks for the figures of the day, and for nothing else', () => {
    sleep(HOUR / 12);
    expect(asked).toHaveLength(1);
    sleep(8 * HOUR);
    // Five minutes away ask for nothing, eight hours ask once: the list, which isn't marked
    // `isOfToday`, stays out of it.
    expect(asked).toHaveLength(2);
    expect(price()).toEqual(['yesterday', 'renew']);
    newest().answer('today' as never);
    tellAppState('active');
    expect(asked).toHaveLength(2);

    // A phone may sleep before it tells of the background.
    tellAppState('inactive');
    jest.setSystemTime(Date.now() + 8 * HOUR);
    for (const state of ['background', 'active'] as const) tellAppState(state);
    // The absence counts from 'inactive'; from 'background' it would be no time at all, as the
    // clock had already moved.
    expect(asked).toHaveLength(3);
    newest().answer('today' as never);

    // Nor has it a connection at once.
    connection.set(false);
    sleep(8 * HOUR);
    connection.set(true);
    newest().answer('tomorrow' as never);
    expect(price()).toEqual(['tomorrow', undefined]);
  });

  it('tells once if they do not come, opens nothing, and asks until they do', () => {
    sleep(8 * HOUR);
    // Goes far beyond the three further tries of an ordinary renewal: within each minute another
    // request comes, but the words are said once.
    for (let again = 0; again < 9; again += 1) {
      newest().handler.showLogin?.();
      newest().fail('No access');
      jest.advanceTimersByTime(60_000);
    }
    expect(price()).toEqual(['yesterday', 'renew']);
    expect(host.showToast.mock.calls).toEqual([['These figures may be old. No access']]);
    expect(host.showLogin).not.toHaveBeenCalled();

    // Nor does the user's own try end that.
    prices.load('SOLV');
    newest().fail('No access');
    jest.advanceTimersByTime(60_000);
    newest().answer('today' as never);
    expect(price()).toEqual(['today', undefined]);
  });
});
