import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import { AlertSectionCard } from './AlertSectionCard';
import { useEmailAlerts } from './useEmailAlerts';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const API = 'http://localhost:4700/v1/';
const READ = 'get-email-alerts/';
const SET_DAILY = 'set-email-alerts/set/ca_daily_alert/';
const CLEAR_BOTH = 'set-email-alerts/clear/ca_alert_both/';

const showToast = jest.fn();
const showLogin = jest.fn();
const hostToast = jest.fn();

/** The paths that were asked for, and what each of them answers from now on. */
let asked: string[];
const replies: Record<string, { status?: number; body?: unknown; text?: string; ms?: number }> = {};

function Settings() {
  const { loader, settings, setClearAlerts } = useEmailAlerts({
    host: () => ({ showToast: hostToast }),
    showToast,
    showLogin,
  });
  useEffect(() => loader.load(), [loader]);
  const { ca_hourly_alert, ca_daily_alert } = settings?.alertStatus ?? {};
  return (
    <AlertSectionCard
      title="News"
      desc=""
      setClearAlerts={setClearAlerts}
      buttonList={[
        { buttonText: 'hourly', uniqKey: 'ca_hourly_alert', alertStatus: ca_hourly_alert },
        { buttonText: 'daily', uniqKey: 'ca_daily_alert', alertStatus: ca_daily_alert },
        {
          isRemoveBtn: true,
          uniqKey: 'ca_alert_both',
          alertStatus: ca_hourly_alert || ca_daily_alert,
        },
      ]}
    />
  );
}

const pass = (ms = 50) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));
const daily = () => screen.getByLabelText('News, daily');
const remove = () => screen.getByLabelText('News, Remove Alert');

const open = async () => {
  await render(
    <Provider store={store}>
      <Settings />
    </Provider>,
  );
  await pass();
  asked = [];
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  asked = [];
  for (const path of Object.keys(replies)) delete replies[path];
  replies[READ] = { body: { alertStatus: { ca_hourly_alert: false, ca_daily_alert: false } } };
  jest.mocked(sendHttp).mockImplementation(async (url) => {
    const path = url.split('/v1/')[1];
    asked.push(path);
    const { status = 0, body, text: statusDescription, ms = 10 } = replies[path] ?? {};
    await new Promise((answer) => setTimeout(answer, ms));
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status, statusDescription }, body }),
    };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: API } }));
  store.dispatch(doUserLogin('token'));
});
afterEach(() => pass(500));

test('one press changes an alert once, and all buttons follow the answer', async () => {
  await open();
  expect(remove()).toBeDisabled();
  replies[SET_DAILY] = {
    body: { alertStatus: { ca_hourly_alert: true, ca_daily_alert: true } },
    text: 'Alert has been set',
  };
  await fireEvent.press(daily());
  await fireEvent.press(daily());
  await pass();
  expect(asked).toEqual([SET_DAILY]);
  expect(showToast).toHaveBeenCalledWith('Alert has been set');
  expect(screen.getByLabelText('News, hourly')).toBeChecked();

  replies[CLEAR_BOTH] = { body: { alertStatus: { ca_hourly_alert: false } } };
  await fireEvent.press(remove());
  await pass();
  expect(asked).toEqual([SET_DAILY, CLEAR_BOTH]);
  expect(daily()).not.toBeChecked();
});

test.each([
  ['a refusal', { status: 1, text: 'Too many alerts' }, 'Too many alerts'],
  ['a server error', { status: 500 }, 'Server error - Please try again'],
  ['an answer without settings', { text: 'Done' }, undefined],
])('%s changes nothing, and the next press works', async (_, reply, told) => {
  await open();
  replies[SET_DAILY] = reply;
  await fireEvent.press(daily());
  await pass();
  expect(daily()).not.toBeChecked();
  expect(hostToast.mock.calls).toEqual(told ? [[told]] : []);
  expect(showToast).not.toHaveBeenCalled();
  await fireEvent.press(daily());
  await pass();
  expect(asked).toEqual([SET_DAILY, SET_DAILY]);
});

test('a guest signs in instead, and gets settings of his own', async () => {
  store.dispatch(doGuestLogin());
  await open();
  await fireEvent.press(daily());
  expect(showLogin).toHaveBeenCalledTimes(1);
  expect(asked).toEqual([]);
  replies[READ] = { body: { alertStatus: { ca_daily_alert: true } } };
  await act(async () => void store.dispatch(doUserLogin('token')));
  await pass(200);
  expect(asked).toEqual([READ]);
  expect(daily()).toBeChecked();
});
