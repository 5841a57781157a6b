import { render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { updateFirebaseSettings } from '@/core/store/actions';
import type { CountryRecord } from '@/core/types';
import { StockForcaster } from './forecaster/StockForcaster';
import { StockChecklist } from './overview/StockChecklist';
import { PriceChangeCardList } from './technicals/PriceChangeCardList';

const draw = (section: ReactElement) => render(<Provider store={store}>{section}</Provider>);

test('a checklist without a result has not failed all checks', async () => {
  await draw(<StockChecklist data={{ total: 10, positivesNum: null }} />);
  expect(screen.getByText('-/10')).toBeOnTheScreen();
});

const target = (year: object) => ({
  TARGET_PRICE: {
    params_name: 'Target Price',
    ANNUAL: [{ is_past: true, LOW: 1, HIGH: 2, AVG: 1.5 }, year],
  },
});

test('a target price that nobody gives is not 0', async () => {
  const { rerender } = await draw(
    <StockForcaster data={target({ LOW: null })} currentPrice={90} />,
  );
  expect(screen.getByText('Target price not found')).toBeOnTheScreen();
  expect(screen.queryByText(/^0/)).toBeNull();

  const data = target({ LOW: 80, HIGH: 120, AVG: null });
  await rerender(
    <Provider store={store}>
      <StockForcaster data={data} currentPrice={90} />
    </Provider>,
  );
  expect(screen.getByText('120.00')).toBeOnTheScreen();
  expect(screen.queryByText(/^0/)).toBeNull();
});

test('the price stands in the currency that the stock is traded in, or not at all', async () => {
  const countryList = [{ code: 'USA', countryShortCode: 'US', symbol: '$' }] as CountryRecord[];
  store.dispatch(updateFirebaseSettings({ countryList }));
  const { unmount } = await draw(
    <PriceChangeCardList data={[]} country="USA" stock={{ currentPrice: 412.36, dayChange: -9 }} />,
  );
  expect(screen.getByText(/^\$412\.4 /)).toBeOnTheScreen();
  await unmount();
  await draw(<PriceChangeCardList data={[]} country="USA" stock={{}} />);
  expect(screen.queryByText(/[$₹]|^0/)).toBeNull();
});
