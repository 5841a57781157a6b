import { connection } from '@/core/connection';
import { type Ask, Loader } from '@/core/load';
import { store } from '@/core/store';
import { doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import { followTrades, trades } from './trades';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

let asked: Ask<void, string>[];
let list: Loader<void, string>;
let end: () => void;

const newest = () => asked[asked.length - 1];
/** Long enough for whoever follows. */
const settle = () => new Promise((done) => setTimeout(done));

const connect = async (isConnected: boolean) => {
  connection.set(isConnected);
  await settle();
};

/** Sends a trade. What it returns loses the answer. */
const begin = (onFailure?: () => void) => {
  let lose = () => {};
  jest.mocked(sendHttp).mockImplementationOnce(
    () =>
      new Promise((_, reject) => {
        lose = () => reject(new Error('lost'));
      }),
  );
  trades.send({ path: 'sell/', onFailure });
  return async () => {
    lose();
    await settle();
  };
};

/** A trade, and the reload of the screen that made it. */
const trade = () => begin(list.refresh)();

beforeEach(() => {
  connection.set(true);
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'https://api.example.com/' } }));
  store.dispatch(doUserLogin('asha'));
  asked = [];
  list = new Loader({
    request: (ask) => void asked.push(ask),
    changes: () => trades.count,
    dropsOld: true,
  });
  end = followTrades(list, list.refresh);
  list.load();
  newest().answer('40 shares');
});

afterEach(() => {
  end();
  list.drop();
});

it.each<[string, () => Promise<void>]>([
  [
    'while there is no connection',
    async () => {
      await connect(false);
      await trade();
    },
  ],
  [
    'before the loss of the connection is known',
    async () => {
      await trade();
      newest().fail('failed');
      await connect(false);
    },
  ],
  [
    'and again by a pull, while the line is dying',
    async () => {
      await trade();
      await connect(false);
      list.refresh();
    },
  ],
  [
    'only after the connection has come back',
    async () => {
      const lose = begin();
      await connect(false);
      list.refresh();
      await connect(true);
      expect(asked).toHaveLength(1);
      await lose();
    },
  ],
])('brings what a trade has changed that ended %s', async (_name, lose) => {
  await lose();
  await connect(true);
  newest().answer('30 shares');
  expect(list.value).toBe('30 shares');
  const count = asked.length;
  await connect(false);
  await connect(true);
  expect(asked).toHaveLength(count);
});

it('asks once after a trade, and for nothing that was dropped without one', async () => {
  await trade();
  expect(asked).toHaveLength(2);
  newest().answer('30 shares');
  await connect(false);
  list.refresh();
  await connect(true);
  expect(asked).toHaveLength(2);
});

it('shows nothing of what was held before a trade, unless there is no connection', async () => {
  await trade();
  newest().fail('Not now');
  expect(list.getState()).toMatchObject({ value: undefined, failure: { message: 'Not now' } });
  list.retry();
  newest().answer('30 shares');
  // It is as true as before.
  list.refresh();
  newest().fail('Not now');
  expect(list.value).toBe('30 shares');

  await connect(false);
  await trade();
  expect(list.value).toBe('30 shares');
});

it('asks again for what was asked for while a trade was out', async () => {
  const lose = begin();
  list.refresh();
  newest().answer('40 shares');
  await lose();
  expect(asked).toHaveLength(3);
});

it.each([
  ['leaves alone what is shown after a refusal: a search or a filter would end', 1, 1],
  ['looks again after an error of the server, which may have come after the booking', 500, 2],
])('%s', async (_name, status, times) => {
  const json = async () => ({ head: { status } });
  jest
    .mocked(sendHttp)
    .mockResolvedValueOnce({ status: 200, header: () => null, text: async () => '', json });
  trades.send({ path: 'sell/' });
  await settle();
  expect(trades.isRunning()).toBe(false);
  expect(asked).toHaveLength(times);
});
