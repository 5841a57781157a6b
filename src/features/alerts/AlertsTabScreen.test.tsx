import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { asked, pass, replies, serve } from '@/core/testServer';
import AlertsTabScreen from './AlertsTabScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));
jest.mock('@/platform/pager');

const ALERTS = 'screeners/alert/user-active-alerts/';

let leave: () => void;
const navigation = {
  isFocused: () => true,
  addListener: (event: string, listener: () => void) => {
    if (event === 'blur') leave = listener;
    return () => {};
  },
};

const open = async (namespace: string) => {
  await render(
    <Provider store={store}>
      <AlertsTabScreen navigation={navigation as never} route={{ params: { namespace } }} />
    </Provider>,
  );
  await pass(1000);
};
const choose = async (name: string) => {
  await fireEvent.press(screen.getByRole('tab', { name }));
  await pass();
};
const loads = () => asked.filter(({ path }) => path === ALERTS).length;

beforeEach(() => {
  serve();
  replies[ALERTS] = {
    body: { alertHeaders: [{ unique_name: 'screenTitle' }], alertData: [['Top Gainers']] },
  };
});
afterEach(() => pass());

test('loads a tab once, and again when it is chosen after the user was elsewhere', async () => {
  await open('screener');
  await choose('Stock');
  await choose('Screener');
  expect(loads()).toBe(1);
  await act(async () => leave());
  expect(loads()).toBe(1);
  await choose('Stock');
  await choose('Screener');
  expect(loads()).toBe(2);
});

test.each([
  ['no alerts', 'There are No Active Alerts', /^You haven’t set up any/, null],
  ['a failure', 'The market is closed', /^The market is closed/, 'Try Again'],
])('tells %s from the other', async (_, text, shown, button) => {
  replies[ALERTS] = { status: 1, text };
  await open('screener');
  expect(screen.getByText(shown)).toBeOnTheScreen();
  expect(screen.queryAllByLabelText('Try Again')).toHaveLength(button ? 1 : 0);
});

test('opens the alerts that have fired when a link names them', async () => {
  await open('triggered-alert');
  expect(screen.getByRole('tab', { name: 'TRIGGERED' })).toBeSelected();
  expect(asked.map(({ path }) => path)).toEqual(['alpha-alerts/get-triggered/']);
});
