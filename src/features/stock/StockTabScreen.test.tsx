/*
 * Renders the real stock page with the real store and checks which tabs it offers, when the
 * overview asks for data and which country is active. HTTP, the pager and the tab contents are
 * replaced by mocks. Requests stay open until a test calls `answerFno`, which lets it look at the
 * page before and after the derivatives are known; what is still open is refused afterwards. The
 * store is shared by all tests, so the country and the settings are set again before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';
import { METHOD_POST_HOSTNAME } from '@/core/constants';
import { store } from '@/core/store';
import { setActiveStockCountry, updateFirebaseSettings } from '@/core/store/actions';
import type { StockRouteParams } from '@/core/types';
import { sendHttp } from '@/platform/http';
import type { ScreenHost } from '@/ui/host';
import StockPage from './StockTabScreen';

// Only `sendHttp` is replaced; the module's other exports stay real.
jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));
jest.mock('@/platform/pager');
// The Proxy answers whatever tab is looked up with a component that draws nothing, so new tabs
// need no change here.
jest.mock('./stockTabScreens', () => ({
  stockTabScreens: new Proxy({}, { get: () => () => null }),
}));
/**
 * Jest lifts `jest.mock` calls above the other code and lets their factories use outside variables
 * only if the names begin with "mock".
 */
const mockGetData = jest.fn();
let mockGetProps: () => Record<string, () => void> & { baseRef: ScreenHost };
jest.mock('./overview/StockOverviewTab', () => {
  const { Component } = jest.requireActual('react');
  // A class, so that the page can reach `getData` through a ref. The mock never calls it itself,
  // so each recorded call comes from the page.
  class Overview extends Component {
    getData = () => mockGetData(this.props.stockId);
    /**
     * Each render leaves a way to the current props, through which tests use the callbacks and
     * `baseRef` the page hands down.
     */
    render = () => {
      mockGetProps = () => this.props;
      return null;
    };
  }
  return { __esModule: true, default: Overview };
});

/** Answers the question which stocks have derivatives. */
let answerFno: (stocks: object) => Promise<void>;
/** Ends the requests that a test leaves open, with their clocks. */
let refuseRest: (() => void)[] = [];
let focus: () => void;

const navigation = {
  navigate: jest.fn(),
  goBack: jest.fn(),
  // Keeps the listener registered last, whatever its event, so that a test can play a return to
  // the page by calling `focus`.
  addListener: (_event: string, listener: () => void) => {
    focus = listener;
    return () => {};
  },
};
type Navigation = ComponentProps<typeof StockPage>['navigation'];

const open = (params: StockRouteParams) =>
  render(
    <Provider store={store}>
      <StockPage navigation={navigation as unknown as Navigation} route={{ params }} />
    </Provider>,
  );
/**
 * The query form gives an empty list when no tab is drawn, where the get form would throw.
 */
const tabs = () => screen.queryAllByRole('tab').map((tab) => tab.props.accessibilityLabel);
const selected = () => screen.getByRole('tab', { selected: true }).props.accessibilityLabel;

beforeEach(() => {
  mockGetData.mockClear();
  store.dispatch(setActiveStockCountry(null));
  const common = { currency: '', symbol: '', locale: 'en', siteurl: '', iconUrl: '' };
  store.dispatch(
    updateFirebaseSettings({
      version: { baseUrl: `${METHOD_POST_HOSTNAME}/mapp/v1/` },
      countryList: [
        { ...common, code: 'IND', name: 'India', countryShortCode: 'IN' },
        { ...common, code: 'USA', name: 'United States', countryShortCode: 'US' },
      ],
      countryWiseScreenMap: { IND: { FUTURES_AND_OPTIONS: true }, USA: { PEERS: false } },
    }),
  );
  jest.mocked(sendHttp).mockImplementation(
    (url) =>
      new Promise((resolve, refuse) => {
        // Refusing a promise that has already been answered does nothing, so all requests can be
        // collected here without sorting.
        refuseRest.push(() => refuse(new Error('The test is over')));
        if (!url.includes('server-cache-values')) return;
        // Wrapped in `act` so that the page has taken in the answer before the test looks again.
        answerFno = (stocks) =>
          act(async () => {
            const body = { cachedServerData: { data: { fnoSupportedStocks: stocks } } };
            const json = async () => ({ head: { status: 0 }, body });
            resolve({ status: 200, header: () => null, text: async () => '', json });
          });
      }),
  );
});

afterEach(() => {
  for (const refuse of refuseRest) refuse();
  refuseRest = [];
});

test('the overview loads without waiting for what is known of derivatives', async () => {
  await open({ stockId: 7, stockName: 'Abc' });
  // One call with one argument, made while the derivatives question is still open.
  expect(mockGetData.mock.calls).toEqual([[7]]);
  expect(tabs()).not.toContain('F&O');
  await answerFno({ 7: { futures_url: 'x' } });
  expect(tabs().slice(0, 2)).toEqual(['Overview', 'F&O']);
  expect(selected()).toBe('Overview');
  // The new tab beside the overview must not make it load a second time.
  expect(mockGetData).toHaveBeenCalledTimes(1);
});

test('a link to a later tab opens that tab, and a new link the next stock', async () => {
  await open({ stockId: 7, namespace: 'technicals' });
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  await answerFno({ 7: {} });
  expect(screen.queryByLabelText('Loading')).toBeNull();
  expect(selected()).toBe('Technicals');
  // The overview asks for nothing while the link leads to another tab.
  expect(mockGetData).not.toHaveBeenCalled();

  await screen.rerender(
    <Provider store={store}>
      <StockPage
        navigation={navigation as unknown as Navigation}
        route={{ params: { stockId: 8 } }}
      />
    </Provider>,
  );
  // The same mounted page now has stock 8 and no `namespace`, so it goes to the overview and asks
  // once, for the new stock.
  expect(mockGetData.mock.calls).toEqual([[8]]);
});

test('a stock without a country is one of the user, whatever was open before', async () => {
  // A country left over from another stock, without which the null below would prove nothing.
  store.dispatch(setActiveStockCountry('USA'));
  await open({ stockId: 7 });
  expect(store.getState().app.activeStockCountry).toBeNull();
});

test('each return to a stock brings its own country back, until it is closed', async () => {
  const askedIn: unknown[] = [];
  // Notes the active country at the moment of asking, which proves that it is set before the
  // overview loads and not just after.
  mockGetData.mockImplementationOnce(() => askedIn.push(store.getState().app.activeStockCountry));
  await open({ stockId: 7, countryCode: 'US' });
  // The route brings the short code "US"; the country list of the settings turns it into "USA".
  expect(askedIn).toEqual(['USA']);
  expect(mockGetProps().baseRef.stockCountry).toBe('USA');
  // The settings switch PEERS off for USA, so the tabs follow the stock's country too.
  expect(tabs()).not.toContain('Peers');
  // Plays another screen resetting the country, then the user coming back to this one.
  await act(async () => {
    store.dispatch(setActiveStockCountry(null));
    focus();
  });
  expect(store.getState().app.activeStockCountry).toBe('USA');
  await screen.unmount();
  expect(store.getState().app.activeStockCountry).toBeNull();
});

test('the overview leads to those tabs only that the page has', async () => {
  await open({ stockId: 7, pageType: 'Index' });
  const { openTechnical, openAbout } = mockGetProps();
  // An index has no such tab, so the overview gets no callback for it instead of one that does
  // nothing.
  expect(openAbout).toBeUndefined();
  await act(async () => openTechnical());
  expect(selected()).toBe('Technicals');
});

test('a guest who wants to watch a stock is asked to sign in', async () => {
  store.dispatch({ type: 'GUEST_USER' });
  await open({ stockId: 7, stockName: 'Abc' });
  await fireEvent.press(screen.getByLabelText('Action list'));
  // `findByText` waits, since the row appears only after the press has been handled.
  await fireEvent.press(await screen.findByText('Add/Remove to/from Watchlist'));
  expect(await screen.findByText('Log in or Sign up to Continue:')).toBeTruthy();
});
