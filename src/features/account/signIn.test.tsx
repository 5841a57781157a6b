import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { asked, pass, replies, serve } from '@/core/testServer';
import EnterOTPComp from './EnterOTPComp';
import LoginScreen from './LoginScreen';
import SignUpScreen from './SignUpScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const EMAIL = 'asha@example.com';
const CODE = { 'One-time code': '123456' };
const VERIFY = 'Verify email OTP';

function draw(form: unknown) {
  const Form = form as ComponentType<object>;
  return render(
    <Provider store={store}>
      <Form {...{ navigation: {}, route: { params: { email: EMAIL } } }} />
    </Provider>,
  );
}

test.each([
  ['corrected', ['123465', '123456'], false],
  ['spoilt', ['123456', '123465'], true],
])('a code that was %s on the way lets its owner in', async (_, codes, isTold) => {
  serve();
  await draw(EnterOTPComp);
  replies['login-validate-otp/'] = ({ otp }) =>
    String(otp) === '123456'
      ? { body: { key: 'asha' }, ms: 900 }
      : { status: 1, text: 'Invalid OTP', ms: 600 };
  for (const code of codes) {
    await fireEvent.changeText(screen.getByLabelText('One-time code'), code);
    await fireEvent.press(screen.getByRole('button', { name: VERIFY }));
  }
  await pass(700);
  // Only of the code that is on screen.
  expect(screen.queryAllByText('Invalid OTP')).toHaveLength(isTold ? 1 : 0);
  await pass();
  expect(store.getState().user.token).toBe('asha');
});

type Step = [entries: Record<string, string>, button: string, path: string];

test.each<[string, unknown, Step[]]>([
  [
    'a password',
    LoginScreen,
    [[{ 'Email ID': EMAIL, Password: 'secret' }, 'LogIn', 'auth/login/']],
  ],
  ['a mailed code', EnterOTPComp, [[CODE, VERIFY, 'login-validate-otp/']]],
  [
    'a new account',
    SignUpScreen,
    [
      [
        { 'Email ID': EMAIL, 'New Password': 'secret', 'Confirm Password': 'secret' },
        'Sign Up',
        'auth/otp/registration/',
      ],
      [CODE, VERIFY, 'signup-validate-otp/'],
    ],
  ],
])('%s is sent once by two touches, and again after a lost connection', async (_, form, steps) => {
  serve();
  await draw(form);
  for (const [entries, name, path] of steps) {
    for (const [label, text] of Object.entries(entries)) {
      await fireEvent.changeText(screen.getByLabelText(label), text);
    }
    const lose = () => {
      throw new Error('Network request failed');
    };
    for (const [times, reply] of [lose, { body: { key: 'asha' } }].entries()) {
      replies[path] = reply;
      const { onClick } = screen.getByRole('button', { name }).props;
      // Both arrive before a redraw.
      await act(async () => {
        for (const _ of [1, 2]) onClick({});
      });
      await pass();
      expect(asked.filter((request) => request.path === path)).toHaveLength(times + 1);
    }
  }
  expect(store.getState().user.token).toBe('asha');
});
