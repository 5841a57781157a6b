/*
 * Drives the alert sheet as a user would, by accessibility labels, and checks which requests go
 * out and what the fields show afterwards. `replies` holds the answer for a path and `asked` the
 * requests made, so a test sets the first before it taps and reads the second at the end. The
 * store, the sheet's ref and `onChange` are shared by the tests, and `beforeEach` sets up the
 * server and the mock's calls anew.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { asked, pass, replies, serve } from '@/core/testServer';
import type { ScreenerAlertRecord } from '../types';
import { ScreenerAlerts, type ScreenerAlertsHandle } from './ScreenerAlerts';

// Jest lifts this call above the imports, so the modules loaded there already get the mocked
// `sendHttp`.
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const MODIFY = 'screeners/alert/modify/';
const onChange = jest.fn();
const sheet = createRef<ScreenerAlertsHandle>();

/**
 * Rerendering with another record keeps the mounted component and its state. The tests that change
 * the screener depend on that.
 */
const draw = (alertData: ScreenerAlertRecord) => (
  <Provider store={store}>
    <ScreenerAlerts
      ref={sheet}
      name="Low debt"
      alertData={alertData}
      allowed={['daily', 'weekly']}
      criteria={['Entry', 'Entry & Exit']}
      stockGroups={{ Market: [['all', 'All Stocks']], Indices: [['index/a/indus50/', 'Indus 50']] }}
      stockGroupOrderList={['Market', 'Indices']}
      onChange={onChange}
    />
  </Provider>
);

/**
 * The handle is filled by the first render, so opening has to come after it.
 */
const open = async (alertData: ScreenerAlertRecord) => {
  const view = await render(draw(alertData));
  await act(async () => sheet.current?.RBSheet.open());
  await pass();
  return view;
};

const tap = async (label: string) => {
  await fireEvent.press(screen.getByLabelText(label));
  await pass();
};

/**
 * Gives interval, universe and type in this order. It reads the accessibility value because the
 * visible text falls back to the label when nothing is chosen.
 */
const shown = () =>
  ['Interval', 'Stock Universe', 'Alert Type'].map(
    (label) => screen.getByLabelText(label).props.accessibilityValue.text,
  );

// `clearAllMocks` forgets the calls but keeps implementations. The default reply pairs headers
// with values by position: `[7, 'daily']` is read as `{ screenId: 7, currentFreq: 'daily' }`.
beforeEach(() => {
  serve();
  jest.clearAllMocks();
  replies[MODIFY] = ({ screenerId, frequency }) => ({
    text: 'Alert saved',
    body: {
      alertHeaders: [{ unique_name: 'screenId' }, { unique_name: 'currentFreq' }],
      alertData: [screenerId, frequency],
    },
  });
});
// Outlasts the toast and the delayed close, so that no timer of one test fires in the next.
afterEach(() => pass(3000));

const set: ScreenerAlertRecord = {
  screenId: 7,
  currentFreq: 'weekly',
  alertCriteria: 'Entry',
  groupSelectorList: [['index/a/indus50/', 'Indus 50']],
};

// A row holds the title, the alert, the labels to tap, the fields expected on display and the
// fields expected in the request. The id `index/a/indus50/` is sent as type `index` and name
// `indus50`.
test.each([
  [
    'the start values where there is no alert',
    { screenId: 7, currentFreq: '' },
    [],
    ['Daily', 'All Stocks', 'Entry & Exit'],
    { frequency: 'daily', criteria: 'Entry & Exit', groupType: 'all', groupName: 'all' },
  ],
  [
    'the alert that is set',
    set,
    [],
    ['Weekly', 'Indus 50', 'Entry'],
    { frequency: 'weekly', criteria: 'Entry', groupType: 'index', groupName: 'indus50' },
  ],
  [
    'what was picked',
    set,
    ['Interval', 'Daily'],
    ['Daily', 'Indus 50', 'Entry'],
    { frequency: 'daily', criteria: 'Entry', groupType: 'index', groupName: 'indus50' },
  ],
])('shows and sends %s', async (_, alertData, taps, fields, sent) => {
  await open(alertData);
  for (const label of taps) await tap(label);
  expect(shown()).toEqual(fields);
  // The second press follows without `pass` in between, and the single entry in `asked` shows that
  // it sent nothing.
  await fireEvent.press(screen.getByLabelText('Submit'));
  await fireEvent.press(screen.getByLabelText('Submit'));
  await pass();
  expect(asked).toEqual([{ path: MODIFY, fields: { screenerId: 7, ...sent } }]);
  expect(onChange).toHaveBeenCalledWith({ screenId: 7, currentFreq: sent.frequency });
  screen.getByText('Alert saved');
});

test('a screener takes over nothing that was picked for another', async () => {
  const view = await open(set);
  await tap('Alert Type');
  await tap('Entry & Exit');
  await view.rerender(draw({ screenId: 8 }));
  expect(shown()).toEqual(['Daily', 'All Stocks', 'Entry & Exit']);
  await view.rerender(draw({ ...set, screenId: 9 }));
  expect(shown()).toEqual(['Weekly', 'Indus 50', 'Entry']);
});

test('removes an alert by its button; sends nothing incomplete and nothing for no screener', async () => {
  const view = await open(set);
  // The marked entry loses its mark.
  await tap('Interval');
  await tap('Weekly');
  await tap('Submit');
  screen.getByText('Please select all inputs');
  await view.rerender(draw({}));
  await tap('Submit');
  expect(asked).toEqual([]);

  // The interval is still unmarked, because the picks for this alert are kept. Removal puts in its
  // own interval and so passes the check for missing inputs.
  await view.rerender(draw(set));
  await tap('Remove Alert');
  expect(asked[0].fields.frequency).toBe('');
  // Plays the parent, which merges what `onChange` brought into the record.
  await view.rerender(draw({ ...set, ...onChange.mock.lastCall?.[0] }));
  expect(screen.queryByLabelText('Remove Alert')).toBeNull();
  expect(shown()[0]).toBe('Disable Alert');

  // Set anew elsewhere, it is on here, too.
  await view.rerender(draw(set));
  expect(shown()[0]).toBe('Weekly');
  expect(screen.getByLabelText('Remove Alert')).toBeTruthy();
});

test('a refusal keeps the alert and says why', async () => {
  replies[MODIFY] = { status: 1, text: 'Too many alerts' };
  await open(set);
  await tap('Submit');
  screen.getByText('Too many alerts');
  await tap('Remove Alert');
  // The refused save doesn't block the removal that follows, so both requests went out.
  expect(asked).toHaveLength(2);
  expect(onChange).not.toHaveBeenCalled();
  expect(shown()[0]).toBe('Weekly');
  expect(screen.getByLabelText('Remove Alert')).toBeTruthy();
});

test('an alert that is saved late holds up no other screener, nor closes its sheet', async () => {
  const answer = replies[MODIFY] as (fields: object) => object;
  // Screener 7 is answered long after the sheet has moved on to 8.
  replies[MODIFY] = (fields) => ({ ...answer(fields), ms: fields.screenerId === 7 ? 5000 : 10 });
  const view = await open(set);
  await tap('Submit');
  screen.getByLabelText('Loading');
  await view.rerender(draw({ ...set, screenId: 8 }));
  await act(async () => sheet.current?.RBSheet.open());
  expect(screen.queryByLabelText('Loading')).toBeNull();
  await tap('Interval');
  await tap('Daily');
  await pass(7000);
  expect(onChange).toHaveBeenCalledWith({ screenId: 7, currentFreq: 'weekly' });
  // The late answer for 7 neither replaced the pick made for 8 nor closed the sheet, so Submit can
  // still be pressed.
  expect(shown()[0]).toBe('Daily');
  await tap('Submit');
  expect(asked.map(({ fields }) => fields.screenerId)).toEqual([7, 8]);
});
