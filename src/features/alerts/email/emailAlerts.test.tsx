import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { addNoticePlace } from '@/core/notice';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin } from '@/core/store/actions';
import { asked, pass, replies, serve } from '@/core/testServer';
import { AlertSectionCard } from './AlertSectionCard';
import { useEmailAlerts } from './useEmailAlerts';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const READ = 'get-email-alerts/';
const SET_DAILY = 'set-email-alerts/set/ca_daily_alert/';
const CLEAR_BOTH = 'set-email-alerts/clear/ca_alert_both/';

const showToast = jest.fn();
const showLogin = jest.fn();
const tellFailure = jest.fn();
addNoticePlace(tellFailure);

function Settings() {
  const { loader, settings, setClearAlerts } = useEmailAlerts({
    host: () => null,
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

const daily = () => screen.getByLabelText('News, daily');
const remove = () => screen.getByLabelText('News, Remove Alert');

const paths = () => asked.map(({ path }) => path);

const open = async () => {
  await render(
    <Provider store={store}>
      <Settings />
    </Provider>,
  );
  await pass();
  asked.length = 0;
};

beforeEach(() => {
  serve();
  jest.clearAllMocks();
  replies[READ] = { body: { alertStatus: { ca_hourly_alert: false, ca_daily_alert: false } } };
});
afterEach(() => pass());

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
  expect(paths()).toEqual([SET_DAILY]);
  expect(showToast).toHaveBeenCalledWith('Alert has been set');
  expect(screen.getByLabelText('News, hourly')).toBeChecked();

  replies[CLEAR_BOTH] = { body: { alertStatus: { ca_hourly_alert: false } } };
  await fireEvent.press(remove());
  await pass();
  expect(paths()).toEqual([SET_DAILY, CLEAR_BOTH]);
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
  expect(tellFailure.mock.calls.map(([text]) => text)).toEqual(told ? [told] : []);
  expect(showToast).not.toHaveBeenCalled();
  await fireEvent.press(daily());
  await pass();
  expect(paths()).toEqual([SET_DAILY, SET_DAILY]);
});

test('a change whose answer is lost shows as the server has it', async () => {
  await open();
  replies[SET_DAILY] = () => {
    throw new Error('The line is closed');
  };
  replies[READ] = { body: { alertStatus: { ca_daily_alert: true } } };
  await fireEvent.press(daily());
  await pass();
  expect(daily()).toBeChecked();
});

test('a guest signs in instead, and gets settings of his own', async () => {
  store.dispatch(doGuestLogin());
  await open();
  await fireEvent.press(daily());
  expect(showLogin).toHaveBeenCalledTimes(1);
  expect(paths()).toEqual([]);
  replies[READ] = { body: { alertStatus: { ca_daily_alert: true } } };
  await act(async () => void store.dispatch(doUserLogin('token')));
  await pass();
  expect(paths()).toEqual([READ]);
  expect(daily()).toBeChecked();
});
