import type { DrawerContentComponentProps } from '@react-navigation/drawer';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { doLogoutApi } from '@/core/services/user';
import { store } from '@/core/store';
import {
  doGuestLogin,
  doUserLogin,
  setCountryCode,
  updateFirebaseSettings,
} from '@/core/store/actions';
import type { CountryRecord } from '@/core/types';
import { DrawerMenu } from './DrawerMenu';
import { DrawerMenuList } from './DrawerMenuList';

jest.mock('@/core/services/user', () => ({ doLogoutApi: jest.fn() }));

let mockStatus: 'open' | 'closed';
// The phone's own part of the drawer is missing here.
jest.mock('@react-navigation/drawer', () => ({ getDrawerStatusFromState: () => mockStatus }));

const navigation = {
  getState: () => ({
    routes: [{ state: { key: 'stack', routes: [{ name: 'Home' }, { name: 'Reports' }] } }],
  }),
  dispatch: jest.fn(),
  navigate: jest.fn(),
  closeDrawer: jest.fn(),
};

const show = () =>
  render(
    <Provider store={store}>
      <DrawerMenuList navigation={navigation as never} />
    </Provider>,
  );

const tap = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

beforeEach(() => {
  jest.clearAllMocks();
  mockStatus = 'open';
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost/' } }));
});

test('signs out only once the server has agreed', async () => {
  store.dispatch(doUserLogin('token'));
  await show();
  await tap('Settings');
  await tap('Logout');
  const answer = jest.mocked(doLogoutApi).mock.calls[0][3] as (reply: unknown) => void;
  await act(async () => answer(null));
  expect(screen.getByText('Please try again')).toBeTruthy();
  expect(store.getState().user.isLoggedIn).toBe(true);

  // The menu can be closed meanwhile, and somebody else sign in.
  store.dispatch(doUserLogin('another'));
  await act(async () => answer({ head: { status: 0 } }));
  expect(store.getState().user.isLoggedIn).toBe(true);

  store.dispatch(doUserLogin('token'));
  await act(async () => answer({ head: { status: 0 } }));
  expect(store.getState().user).toMatchObject({ isLoggedIn: false, isGuestUser: false });
  expect(navigation.closeDrawer).toHaveBeenCalled();
});

test('offers a guest nothing that needs an account', async () => {
  store.dispatch(doGuestLogin());
  await show();
  expect(screen.queryByRole('button', { name: 'Rate us' })).toBeNull();
  expect(screen.queryByRole('button', { name: 'Developer Options' })).toBeNull();
  await tap('Settings');
  expect(screen.queryByRole('button', { name: 'Logout' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Change Password' })).toBeTruthy();
});

test('a second touch on a row meets a menu on its way out, and mails no second code', async () => {
  navigation.closeDrawer.mockImplementationOnce(() => {
    mockStatus = 'closed';
  });
  await show();
  await tap('Settings');
  await tap('Change Password');
  await tap('Change Password');
  expect(navigation.navigate).toHaveBeenCalledTimes(1);
});

test('leads back home, puts an open route in place of the visible screen, pushes others', async () => {
  await show();
  for (const [row, type] of [
    ['Home', 'POP_TO'],
    ['Research Reports', 'REPLACE'],
  ]) {
    await tap(row);
    expect(navigation.dispatch).toHaveBeenLastCalledWith(
      expect.objectContaining({ type, target: 'stack' }),
    );
  }
  await tap('Ziruzav');
  await tap('Sectors');
  expect(navigation.navigate).toHaveBeenCalledWith('App', {
    screen: 'Market',
    params: { namespace: 'sectors' },
  });
  expect(screen.queryByText('Sectors')).toBeNull();
});

test('follows a switch of country that does not start the app anew', async () => {
  store.dispatch(
    updateFirebaseSettings({
      countryList: [{ code: 'IND' }, { code: 'USA' }] as CountryRecord[],
      countryWiseScreenMap: { IND: { IPO: true }, USA: { IPO: false } },
    }),
  );
  store.dispatch(setCountryCode('IND'));
  await render(
    <Provider store={store}>
      <DrawerMenu {...({ navigation } as unknown as DrawerContentComponentProps)} />
    </Provider>,
  );
  expect(screen.getByRole('button', { name: 'IPO' })).toBeOnTheScreen();
  await act(async () => store.dispatch(setCountryCode('USA')));
  expect(screen.queryByRole('button', { name: 'IPO' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Home' })).toBeOnTheScreen();
});
