import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { pass, replies, serve } from '@/core/testServer';
import type { StockTabProps } from '../types';
import StockMyMetricsScreen from './StockMyMetricsScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));
jest.mock('@/platform/dragList', () => ({ useDragScroll: () => ({ current: null }) }));

const METRICS = 'stock/getStockMetricParameterListV2/';
const NOTE = 'stock/getNotes/';
const TRY_AGAIN = 'Try Again';
const list_params = { pe: { title: 'Price to Earnings', value: 12 } };

beforeEach(() => serve());

// What is taken for "none" here is what the next save leaves the user with.
it.each<[string, string, unknown, string]>([
  ['no metrics yet', METRICS, { list_params: null, list_name: 'Mine' }, 'Add metrics'],
  ['metrics', METRICS, { list_params, complete_param_list: ['pe'] }, 'Price to Earnings'],
  ['metrics without their order', METRICS, { list_params }, TRY_AGAIN],
  ['metrics in no order', METRICS, { list_params, complete_param_list: [] }, TRY_AGAIN],
  [
    'the usual metrics, for who has none of his own',
    METRICS,
    { list_params, complete_param_list: [], show_create_msg: true },
    'Price to Earnings',
  ],
  ['an empty list reply', METRICS, {}, TRY_AGAIN],
  ['no list reply', METRICS, null, TRY_AGAIN],
  ['no note yet', NOTE, { note: null }, 'ADD'],
  ['a note', NOTE, { note: 'Debt falls' }, 'EDIT'],
  ['an empty note reply', NOTE, {}, TRY_AGAIN],
])('%s', async (_name, path, body, shown) => {
  replies[path] = { body };
  const view = path === NOTE ? 'MY_NOTES_SCREEN' : 'MY_METRICS_SCREEN';
  const tab = {
    stockId: 7,
    isSelected: true,
    userState: store.getState().user,
    navigation: { addListener: () => () => {} },
    route: { params: { subTabName: view } },
  };
  const hold = (held: { loadData: () => void } | null) => held?.loadData();
  await render(
    <Provider store={store}>
      <StockMyMetricsScreen {...(tab as unknown as StockTabProps)} ref={hold} />
    </Provider>,
  );
  await pass();
  expect(screen.getByText(shown)).toBeOnTheScreen();
});
