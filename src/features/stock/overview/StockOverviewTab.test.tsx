import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { connection } from '@/core/connection';
import { METHOD_GET_HOSTNAME } from '@/core/constants';
import { store } from '@/core/store';
import { doGuestLogin, updateFirebaseSettings } from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import type { StockOverviewTabProps } from '../types';
import StockOverviewTab from './StockOverviewTab';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

const http = jest.mocked(sendHttp);

/** Those of the price chart; without any it never comes. */
let charts: object[] = [];

/** Answers requests for the overview one after another. */
function answerWith(...replies: object[]) {
  http.mockReset().mockImplementation((url) => {
    const reply = (url.includes('overview') ? replies : charts).shift();
    if (!reply) return new Promise(() => {});
    return Promise.resolve({
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status: 0 }, ...reply }),
    });
  });
}

const body = (page_type: string, current_p: number) => ({
  body: {
    stockHeaders: ['page_type', 'get_full_name', 'current_p', 'm_value'].map((unique_name) => ({
      unique_name,
    })),
    stockData: [page_type, 'Annarasa Foods', current_p, 66.94],
    ce_available: true,
    forecasterurl: 'https://example.com/forecaster/',
  },
});
const refusal = { head: { status: 500, statusDescription: 'No' }, body: {} };

const props = {
  baseURL: `${METHOD_GET_HOSTNAME}/mapp/v1/`,
  userState: { isGuestUser: true, isLoggedIn: false },
  route: {},
  navigation: {},
  isSelected: true,
  stockId: 7,
  stockCountryCode: 'IND',
  countryConfig: {},
  baseRef: null,
  updateToolbarTitle: jest.fn(),
} as unknown as StockOverviewTabProps;

store.dispatch(updateFirebaseSettings({ version: { baseUrl: props.baseURL ?? '' } }));
store.dispatch(doGuestLogin());

const tab = createRef<StockOverviewTab>();
const page = () => (
  <Provider store={store}>
    <StockOverviewTab ref={tab} {...props} />
  </Provider>
);
const load = () =>
  act(async () => {
    tab.current?.getData();
    await new Promise(setImmediate);
  });

test('shows the price without waiting for the chart, and keeps it when a reload fails', async () => {
  answerWith(body('Equity', 2384.6), refusal);
  await render(page());
  expect(http).not.toHaveBeenCalled();
  await load();
  expect(screen.getByText('2,384.6')).toBeOnTheScreen();
  expect(screen.getAllByRole('tab').map((pill) => pill.props.accessibilityLabel)).toEqual([
    'Summary',
    'Forecaster',
  ]);
  await load();
  expect(screen.getByText('2,384.6')).toBeOnTheScreen();
});

test('a first load that fails can be tried again', async () => {
  answerWith(refusal, body('Index', 25168.4));
  await render(page());
  await load();
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  await act(() => new Promise<void>((done) => setImmediate(done)));
  expect(screen.getByText('25,168.4')).toBeOnTheScreen();
  // An index has the momentum score alone, which guests see too.
  expect(screen.getByText('66.9')).toBeOnTheScreen();
  expect(screen.queryByText('Durability')).toBeNull();
  expect(screen.queryAllByRole('tab')).toHaveLength(0);
});

test('a price chart that fails says so, and can be tried again', async () => {
  answerWith(body('Equity', 2384.6));
  charts = [refusal, { body: { eodHeaders: [], eodData: [], defaultTimeline: '1Y' } }];
  await render(page());
  await load();
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  await act(() => new Promise<void>((done) => setImmediate(done)));
  expect(screen.getByRole('button', { name: '1Y', selected: true })).toBeOnTheScreen();
});

test('a section that cannot be drawn does not take the price with it', async () => {
  const reply = body('ETF', 2384.6);
  const forcasterData = { EPS: { params_name: 'EPS', ANNUAL: [null] } };
  answerWith({ body: { ...reply.body, forcasterData } });
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await render(page());
  await load();
  expect(screen.getByText('2,384.6')).toBeOnTheScreen();
});

test('loads by itself once the device is online again', async () => {
  answerWith(body('Equity', 2384.6));
  connection.set(false);
  await render(page());
  await load();
  expect(http).not.toHaveBeenCalled();
  expect(screen.getByText('Wake up your connection!')).toBeOnTheScreen();
  await act(async () => connection.set(true));
  await act(() => new Promise<void>((done) => setImmediate(done)));
  expect(screen.getByText('2,384.6')).toBeOnTheScreen();
});
