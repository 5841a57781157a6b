import { fireEvent, render, screen } from '@testing-library/react-native';
import { store } from '@/core/store';
import { setCountryCode, updateFirebaseSettings } from '@/core/store/actions';
import { switchCountry } from '@/core/switchCountry';
import type { CountryRecord } from '@/core/types';
import { HeaderCountryList } from './HeaderCountryList';

jest.mock('@/core/switchCountry', () => ({ switchCountry: jest.fn() }));

test('offers the countries as soon as the settings name some', async () => {
  // What a missing setting is stored as.
  store.dispatch(updateFirebaseSettings({ countryList: {} as CountryRecord[] }));
  await render(<HeaderCountryList />);
  expect(screen.queryAllByRole('radio')).toHaveLength(0);

  const countryList = [
    { code: 'IND', name: 'India' },
    { code: 'USA', name: 'United States' },
  ] as CountryRecord[];
  store.dispatch(setCountryCode('IND'));
  store.dispatch(updateFirebaseSettings({ countryList }));
  expect(await screen.findByRole('radio', { checked: true })).toHaveProp(
    'accessibilityLabel',
    'India',
  );
  await fireEvent.press(screen.getByLabelText('United States'));
  expect(switchCountry).toHaveBeenCalledWith('USA', undefined);
});
