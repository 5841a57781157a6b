import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doGuestLogin, setCountryCode, updateFirebaseSettings } from '@/core/store/actions';
import type { CountryRecord } from '@/core/types';
import SuperstarPage from './SuperstarScreen';

jest.mock('./portfolio/SuperstarPortfolioScreen', () => () => null);
jest.mock('./SuperstarDeals', () => ({
  BulkDealScreen: () => null,
  InsiderTradesScreen: () => null,
}));

const TYPED = { superstarId: -1, superstarString: 'Asha', superstarName: 'Asha' };
const DEALS = 'Bulk & Block Deals';
const INSIDER = 'Insider Trades & SAST';

const navigation = { addListener: () => () => {} };

test.each([
  ['IND', TYPED, ['Portfolio', DEALS, INSIDER]],
  ['USA', TYPED, [INSIDER]],
  ['USA', { ...TYPED, ownerId: 7 }, ['Portfolio', INSIDER]],
  ['USA', { superstarId: '7' }, ['Portfolio', INSIDER]],
  ['GBR', TYPED, ['Portfolio']],
])('in %s the page of %j has the tabs %j', async (country, params, tabs) => {
  const countryList = ['IND', 'USA', 'GBR'].map((code) => ({ code }) as CountryRecord);
  const abroad = { SUPERSTAR_BULK_AND_BLOCK_DEALS: false };
  const countryWiseScreenMap = {
    IND: {},
    USA: abroad,
    GBR: { ...abroad, SUPERSTAR_INSIDER_TRADES_AND_SAST: false },
  };
  store.dispatch(updateFirebaseSettings({ countryList, countryWiseScreenMap }));
  store.dispatch(setCountryCode(country));
  store.dispatch(doGuestLogin());
  await render(
    <Provider store={store}>
      <SuperstarPage
        navigation={navigation as unknown as ComponentProps<typeof SuperstarPage>['navigation']}
        route={{ params }}
      />
    </Provider>,
  );
  expect(screen.getAllByRole('tab').map((tab) => tab.props.accessibilityLabel)).toEqual(tabs);
  expect(screen.getByRole('tab', { selected: true }).props.accessibilityLabel).toBe(tabs[0]);
});
