/*
 * Drives the one-time code entry on fake timers and checks its countdown, its resend link, its
 * emptied boxes and its hidden cursor. Each test starts with one code sent, and a rerender with a
 * higher count plays the part of a further code. The small helpers look at the screen at the
 * moment of the call, so they are called afresh after each step.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AuthOtp } from './AuthOtp';

const resend = jest.fn();
const entry = (codesSent: number) => (
  <AuthOtp
    trialsCounter={codesSent}
    submitButtonText="Verify"
    otpSubmitCallback={jest.fn()}
    reSendOtp={resend}
  />
);
/**
 * The async act lets the state set by the interval reach the screen before the next check.
 */
const pass = (seconds: number) =>
  act(async () => void (await jest.advanceTimersByTimeAsync(seconds * 1000)));
/**
 * The text has the sentence and the clock as its children, so the last five characters of the
 * joined text are the clock. Undefined when no countdown is drawn.
 */
const waitLeft = () =>
  screen
    .queryByText(/Didn't get OTP/)
    ?.props.children.join('')
    .slice(-5);
const link = () => screen.queryByText('Resend email OTP');

beforeEach(() => jest.useFakeTimers());

test('each further code takes longer to get, and there are four in all', async () => {
  await render(entry(1));
  expect(waitLeft()).toBe('00:30');
  await pass(29);
  expect(waitLeft()).toBe('00:01');
  expect(link()).toBeNull();
  await pass(1);
  expect(waitLeft()).toBeUndefined();
  await fireEvent.press(link()!);
  expect(resend).toHaveBeenCalledTimes(1);

  await screen.rerender(entry(2));
  expect(waitLeft()).toBe('01:30');
  // 90 - 31 leaves 59, which also takes the clock across the minute.
  await pass(31);
  expect(waitLeft()).toBe('00:59');
  await pass(59);
  expect(link()).toBeOnTheScreen();

  await screen.rerender(entry(3));
  expect(waitLeft()).toBe('03:00');
  await pass(180);
  expect(link()).toBeOnTheScreen();

  // The list of waits has no fourth entry, so neither countdown nor link is drawn, however long
  // one waits.
  await screen.rerender(entry(4));
  await pass(600);
  expect(waitLeft()).toBeUndefined();
  expect(link()).toBeNull();
});

test('the wait goes on while the user reads the mail in another app', async () => {
  await render(entry(1));
  // Moves the clock without running a tick. With the second that follows, 26 of the 30 are gone,
  // which leaves 4.
  jest.setSystemTime(Date.now() + 25_000);
  await pass(1);
  expect(waitLeft()).toBe('00:04');
});

test('a new code starts with empty boxes', async () => {
  await render(entry(1));
  const field = screen.getByLabelText('One-time code');
  await fireEvent.changeText(field, '123456');
  expect(screen.getByText('6')).toBeOnTheScreen();
  await screen.rerender(entry(2));
  expect(field.props.value).toBe('');
});

test('a touch on a box leaves the unseen cursor behind the last digit', async () => {
  await render(entry(1));
  const field = screen.getByLabelText('One-time code');
  const place = (start: number, end: number) =>
    fireEvent(field, 'selectionChange', { nativeEvent: { selection: { start, end } } });
  await fireEvent.changeText(field, '123456');
  // A bare cursor at 0 is put back behind the sixth digit.
  await place(0, 0);
  expect(field.props.selection).toEqual({ start: 6, end: 6 });

  // What is selected stays so, and a field that is told nothing can't fall behind quick fingers.
  await place(0, 6);
  expect(field.props.selection).toBeUndefined();
  await place(2, 2);
  await fireEvent.changeText(field, '12345');
  expect(field.props.selection).toBeUndefined();
});
