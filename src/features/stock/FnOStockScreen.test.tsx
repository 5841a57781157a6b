/*
 * Checks which page the futures and options tab opens, for links with and without a series and
 * after a pill is pressed. The web view is replaced by a mock that only records the address it was
 * given.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import type { StockRouteParams } from '@/core/types';
import type { SVWebviewProps } from '@/ui/host/web/SVWebview';
import FnOStockScreen from './FnOStockScreen';
import type { StockTabProps } from './types';

/**
 * Jest lets a lifted mock factory use an outer variable only if its name begins with `mock`.
 */
const mockPage = jest.fn();
jest.mock('@/ui/host', () => ({
  TabWebView: ({ url }: SVWebviewProps) => {
    mockPage(url);
    return null;
  },
}));

const PAGES = 'mapp/webview/futures-options/';
/**
 * The slash in the code shows that a part of the address is escaped: A/B must arrive as A%2FB.
 */
const SERIES = { seriesDate: '26-nov', stockId: 7, stockCode: 'A/B', stockName: 'Asha & Rao' };

const tab: Partial<StockTabProps> = {
  isSelected: true,
  webviewUrls: { futures_url: 'its futures' },
};

const open = (params?: StockRouteParams) => (
  <Provider store={store}>
    <FnOStockScreen {...(tab as StockTabProps)} route={{ params }} />
  </Provider>
);

test.each<[StockRouteParams | undefined, string, string]>([
  [undefined, 'Futures', 'its futures'],
  [{ activepill: 'futures', stockId: 7 }, 'Futures', 'its futures'],
  // Named for another tab of the page.
  [{ activepill: 'sast' }, 'Futures', 'its futures'],
  [{ activepill: 'futures', ...SERIES }, 'Futures', `${PAGES}derivative/26-nov/7/`],
  [{ activepill: 'options', ...SERIES }, 'Options', `${PAGES}options/26-nov/7/A%2FB/Asha & Rao/`],
  [
    { activepill: 'builtup', builtupStr: '../x', ...SERIES },
    'Builtup',
    `${PAGES}derivative/..%2Fx/26-nov/7/`,
  ],
])('%j opens %s', async (params, pill, page) => {
  await render(open(params));
  expect(screen.getByRole('tab', { selected: true }).props.accessibilityLabel).toBe(pill);
  // Only the end is compared, as the front depends on the server in use.
  expect(mockPage.mock.lastCall?.[0].endsWith(page)).toBe(true);
});

// Futures is selected already, yet pressing it leaves the link's series for the stock's own page.
// Options has no page of its own in `tab`, so it shows the empty view. The rerender passes a new
// params object, which ends the press.
test('a pressed pill shows the page of the stock, until another link is followed', async () => {
  await render(open({ activepill: 'futures', ...SERIES }));
  await fireEvent.press(screen.getByRole('tab', { name: 'Futures' }));
  expect(mockPage).toHaveBeenLastCalledWith('its futures');
  await fireEvent.press(screen.getByRole('tab', { name: 'Options' }));
  expect(screen.getByText('No Data Available')).toBeOnTheScreen();
  await screen.rerender(open({ activepill: 'builtup', builtupStr: 'long', ...SERIES }));
  expect(mockPage.mock.lastCall?.[0]).toMatch(/long\/26-nov\/7\/$/);
});
