import { useEffect, useRef, useState } from 'react';
import { store } from '@/core/store';
import { updateFirebaseSettings } from '@/core/store/actions';
import type { StockGroupOption } from '@/core/types';
import {
  ScreenerAlerts,
  type ScreenerAlertsHandle,
  type ScreenerAlertsProps,
  ScreenerStockGroupAndFilter,
  type StockGroupAndFilterProps,
} from '@/features/screener';

const universes = (kind: string, ...names: string[]): StockGroupOption[] =>
  names.map((name) => ({ id: name, name, groupUrl: `${kind}/${name}/${name}/` }));

const stockGroupOptions = {
  Watchlists: universes('user', 'All Watchlist Stocks', 'Core holdings', 'To study'),
  Indices: universes('index', 'Indus 50', 'Mumbai 200', 'Indus 500', 'Indus Bank', 'Indus IT'),
  Sectors: universes('sector', 'Banking and Finance', 'Software and Services', 'Oil and Gas'),
};

const filters = [
  {
    id: 'market_cap',
    name: 'Market Cap',
    options: [
      { id: 11, label: 'Large Cap' },
      { id: 12, label: 'Mid Cap' },
    ],
  },
  { id: 'price', name: 'Price', options: [{ id: 31, label: 'Gainers Today' }] },
];

function Sheet(props: Partial<StockGroupAndFilterProps>) {
  const [isVisible, setVisible] = useState(true);
  const [filter, setFilter] = useState({ id: 0, label: '' });
  useEffect(() => {
    store.dispatch(updateFirebaseSettings({ tableTopFilterMapping: { IND: filters } }));
  }, []);
  return (
    <ScreenerStockGroupAndFilter
      stockGroupOptions={stockGroupOptions}
      stockGroupOrder={Object.keys(stockGroupOptions)}
      currentFilter={filter.label}
      currentFilterId={filter.id}
      setFilter={(id, label) => setFilter({ id, label })}
      {...props}
      isVisible={isVisible}
      toggle={() => setVisible(!isVisible)}
    />
  );
}

function Alerts(props: Partial<ScreenerAlertsProps>) {
  const sheet = useRef<ScreenerAlertsHandle>(null);
  useEffect(() => sheet.current?.RBSheet.open(), []);
  return (
    <ScreenerAlerts
      ref={sheet}
      name="High return on equity for the last year"
      allowed={['daily', 'weekly']}
      criteria={['Entry & Exit', 'Entry', 'Exit']}
      stockGroups={{ Market: [['all', 'All Stocks']], Indices: [['index/a/b/', 'Indus 50']] }}
      stockGroupOrderList={['Market', 'Indices']}
      {...props}
    />
  );
}

export default {
  'Universes and filters': () => (
    <Sheet
      isStockGroupSelected
      defaultActiveGroups={[
        ...stockGroupOptions.Indices.slice(0, 2),
        { id: 'long', name: 'Companies with a long name in an index with a long name' },
      ]}
    />
  ),
  'Universe fixed': () => <Sheet disableStockGroup />,
  'Filters alone': () => <Sheet hideStockGroup currentFilter="Mid Cap" />,
  'One universe': () => <Sheet hideOptionPill title="Parameter List" optionLimit={1} />,
  'No alert yet': () => <Alerts alertData={{ screenId: 1 }} />,
  'Alert set': () => (
    <Alerts
      alertData={{
        screenId: 1,
        currentFreq: 'weekly',
        alertCriteria: 'Exit',
        groupSelectorList: [['index/a/b/', 'Indus 50']],
      }}
    />
  ),
  'Alert on a fixed universe': () => (
    <Alerts alertData={{ screenId: 1, groupSelectorList: [['index/a/b/', 'Indus 50', true]] }} />
  ),
};
