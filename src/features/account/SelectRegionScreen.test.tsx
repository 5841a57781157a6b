/*
 * Renders the region screen on the real store, picks a country and checks that the shared currency
 * configuration has changed by then, without waiting for the move to the next screen.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { countryCurrencyConfig } from '@/core/country';
import { store } from '@/core/store';
import { updateFirebaseSettings } from '@/core/store/actions';
import type { CountryRecord } from '@/core/types';
import SelectRegionScreen from './SelectRegionScreen';

test('what a waiting link opens writes amounts for the country that was just picked', async () => {
  // The cast allows a record with just the fields this test needs.
  const countryList = [{ code: 'USA', name: 'United States', currency: 'USD' }] as CountryRecord[];
  store.dispatch(updateFirebaseSettings({ countryList }));
  await render(
    <Provider store={store}>
      <SelectRegionScreen navigation={{ replace: jest.fn() } as never} route={{} as never} />
    </Provider>,
  );
  // No timers are advanced afterwards, so the expectation below holds only if the press itself
  // updates the configuration.
  await fireEvent.press(screen.getByRole('button', { name: 'United States' }));
  expect(countryCurrencyConfig).toMatchObject({ countryCode: 'USA', currency: 'USD' });
});
