/*
 * Walks the notification screen through one story against canned server replies: a list with one
 * kind not offered by email, a switch turned on, then a guest asked to sign in.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doGuestLogin } from '@/core/store/actions';
import { pass, replies, serve } from '@/core/testServer';
import NotificationSettingScreen from './NotificationSettingScreen';

// Jest hoists this call above the imports, so the screen and the store load with the mocked
// sendHttp.
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const SETTINGS = 'notification/detail/';
const kind = (name: string, email: boolean | null) => ({ id: name, name, config: { email } });

test('the kinds that a channel offers can be switched, and a guest can sign in', async () => {
  serve();
  // null hides 'Deals' under email while false keeps 'Weekly letter' as switched off, so getByRole
  // finds exactly one switch.
  replies[SETTINGS] = { body: { configList: [kind('Deals', null), kind('Weekly letter', false)] } };
  await render(
    <Provider store={store}>
      <NotificationSettingScreen navigation={{}} />
    </Provider>,
  );
  await fireEvent.press(screen.getByRole('tab', { name: 'email' }));
  await pass();
  expect(screen.getByRole('switch')).toHaveAccessibleName('Weekly letter');

  // The server may take a change without telling the list.
  const list = [kind('Weekly letter', true)];
  // A request with fieldConfigs is the change and gets an empty body. That forces the screen to
  // load the list again, and this second answer has the switch on.
  replies[SETTINGS] = ({ fieldConfigs }) => ({ body: fieldConfigs ? {} : { configList: list } });
  await fireEvent.press(screen.getByRole('switch'));
  await pass();
  expect(screen.getByRole('switch')).toBeChecked();

  await act(async () => void store.dispatch(doGuestLogin()));
  await fireEvent.press(screen.getByText('Login/Sign Up'));
  expect(screen.getByText('Log in or Sign up to Continue:')).toBeOnTheScreen();
});
