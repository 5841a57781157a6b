/*
 * Sends changes against prepared replies and counts what the sender hears, what the user is told
 * and which requests go out in which order. `pass` lets time run, so a reply with `ms: 1000`
 * leaves a gap in which the user, the country or the stock page can change. The cases in the block
 * go through `sendChange`; the last two use `Changes` and a `Loader` directly.
 */
import { addNoticePlace } from '@/core/notice';
import { store } from '@/core/store';
import { doUserLogin, setActiveStockCountry, setCountryCode } from '@/core/store/actions';
import { asked, pass, replies, serve } from '@/core/testServer';
import { sendHttp } from '@/platform/http';
import { applyChange, Changes, Loader, sendChange } from '.';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const told = jest.fn();
const onDone = jest.fn();
const onFailure = jest.fn();
const paths = () => asked.map(({ path }) => path);
let removePlace: () => void;

beforeEach(() => {
  serve();
  jest.clearAllMocks();
  store.dispatch(setCountryCode('IND'));
  removePlace = addNoticePlace(told);
});

afterEach(() => removePlace());

describe('a change', () => {
  const CHANGE = { path: 'change/', onDone, onFailure };
  const signIn = () => store.dispatch(doUserLogin('ravi'));
  const switchCountry = () => store.dispatch(setCountryCode('USA'));

  it.each<[string, object, () => void, object]>([
    ['done', {}, () => {}, { onDone: 1, onFailure: 0, told: [] }],
    ['done for another country', {}, switchCountry, { onDone: 0, onFailure: 0, told: [] }],
    ['refused', { status: 1, text: 'No' }, () => {}, { onDone: 0, onFailure: 1, told: ['No'] }],
    [
      'refused in words of the app only',
      { status: 500 },
      () => {},
      { onDone: 0, onFailure: 1, told: ['Server error - Please try again'] },
    ],
    [
      'refused after a switch of country',
      { status: 1, text: 'No' },
      switchCountry,
      { onDone: 0, onFailure: 0, told: ['No'] },
    ],
    [
      'refused to somebody who has gone',
      { status: 1, text: 'No' },
      signIn,
      { onDone: 0, onFailure: 0, told: [] },
    ],
  ])('%s', async (_name, reply, happen, outcome) => {
    replies['change/'] = reply;
    sendChange(CHANGE);
    // A change with none before it goes out inside `sendChange`, so this falls between request and
    // answer. A new country silences the callbacks but not the notice, which depends on the user's
    // token alone; a new user silences both.
    happen();
    await pass();
    expect({
      onDone: onDone.mock.calls.length,
      onFailure: onFailure.mock.calls.length,
      told: told.mock.calls.map(([text]) => text),
    }).toEqual(outcome);
  });

  it('waits for the answer to the one before, if both change the same', async () => {
    replies['on/'] = { ms: 1000 };
    sendChange({ path: 'on/', target: 'alert' });
    sendChange({ path: 'off/', target: 'alert' });
    sendChange({ path: 'other/', target: 'another alert' });
    await pass(900);
    // `off/` shares the target of `on/`, which is unanswered at 900 ms and answered by 1100;
    // `other/` has a line of its own.
    expect(paths()).toEqual(['on/', 'other/']);
    await pass(200);
    expect(paths()).toEqual(['on/', 'other/', 'off/']);
  });

  it('does not overtake an earlier one to the same address', async () => {
    replies['note/'] = { ms: 1000 };
    sendChange({ path: 'note/', fields: { text: 'First' } });
    sendChange({ path: 'note/', fields: { text: 'First and second' } });
    await pass(900);
    expect(paths()).toEqual(['note/']);
    await pass(200);
    expect(paths()).toEqual(['note/', 'note/']);
  });

  it('goes where the page of its stock says, though another page is on top by its turn', async () => {
    replies['metrics/'] = { ms: 1000 };
    const change = { path: 'metrics/', extra: { useStockCountry: true }, stockCountry: 'USA' };
    sendChange(change);
    // Has the path and so the line of the first: it goes out after about 1000 ms, when the page on
    // top is already one of 'GBR'.
    sendChange(change);
    store.dispatch(setActiveStockCountry('GBR'));
    await pass(1100);
    store.dispatch(setActiveStockCountry(null));
    const sent = jest.mocked(sendHttp).mock.calls;
    expect(sent.map(([, options]) => options?.headers?.countryCode)).toEqual(['USA', 'USA']);
  });

  it('is not made on behalf of somebody else, when its turn has come', async () => {
    const onEnd = jest.fn();
    replies['on/'] = { ms: 1000 };
    sendChange({ path: 'on/', target: 'alert' });
    sendChange({ path: 'off/', target: 'alert', onEnd });
    signIn();
    // The key of a line holds the user's token, so this doesn't queue behind `on/` although the
    // target is the same.
    sendChange({ path: 'his/', target: 'alert' });
    await pass(500);
    expect(paths()).toEqual(['on/', 'his/']);
    await pass(600);
    // `off/` got its turn at about 1000 ms, found another user and ended without a request; its
    // `onEnd` still hears false.
    expect(paths()).toEqual(['on/', 'his/']);
    expect(onEnd).toHaveBeenCalledWith(false);
  });
});

it('moves a text that is being read to what lies below, when its sheet closes', async () => {
  const sheet = jest.fn();
  const closeSheet = addNoticePlace(sheet);
  sendChange({ path: 'change/', explain: () => 'No' });
  await pass();
  expect(sheet).toHaveBeenCalledTimes(1);
  expect(told).not.toHaveBeenCalled();
  closeSheet();
  expect(told).toHaveBeenCalledWith('No', expect.any(Number));
});

it('sends one change at a time, and none after the last', async () => {
  const changes = new Changes(() => {});
  const send = () => changes.send({ path: 'change/', isLast: true });
  // The second is turned away while the first runs, not queued.
  expect([send(), send()]).toEqual([true, false]);
  await pass();
  // Refused.
  replies['change/'] = {};
  expect(send()).toBe(true);
  await pass();
  expect(changes.isRunning).toBe(false);
  // `isLast` counts from a success: the refusal before it left the way open.
  expect(send()).toBe(false);
});

test('a change outlives an answer that was on its way before it', () => {
  const answers: ((value: string) => void)[] = [];
  const loader = new Loader<void, string>({ request: ({ answer }) => answers.push(answer) });
  loader.load();
  answers[0]('off');
  loader.refresh();
  // Shows 'on' at once and asks a third time, so `answers[1]`, asked for before the change, no
  // longer counts.
  applyChange(loader, () => 'on');
  answers[1]('off');
  expect(loader.value).toBe('on');
  answers[2]('on, as the server says');
  expect(loader.value).toBe('on, as the server says');
  loader.drop();
});
