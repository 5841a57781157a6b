import { eventNameOf, urlNameConstants } from './eventNames';

const HOST = 'https://api.example.com/mapp/v1/';

test('every known path has a readable name', () => {
  expect(urlNameConstants['mutual-fund/getMFEoD/']).toBe('Mutual Fund Get Mf Eo D');
  expect(urlNameConstants['portfolio/sellFIFO/details/']).toBe('Portfolio Sell Fifo Details');
  expect(urlNameConstants['getSuperStarIndexV2/']).toBe('Get Super Star Index V2');
});

test.each([
  ['auth/login/', 'auth_login'],
  ['stock/overview-v4/?stock_id=42', 'stock_overview_v4'],
  ['USA/stock/overview-v4/', 'stock_overview_v4'],
  ['dashboard-v2/', 'dashboard'],
  ['market/sector-industry-index/dashboard/v2/', 'dashboard'],
  ['superstar-search/?term=a', 'search'],
  ['screeners/list/tags-v2/', 'screeners_list_tags'],
  ['portfolio/sellFIFO/details/', 'portfolio_sell_fifo_details'],
  ['portfolio/sellFIFO/', 'portfolio_sell_fifo'],
  ['watchlist/tabledata/global/', 'watchlist_tabledata'],
  ['equity/holding-owner-lookup/7/8/', 'mapp_v1_equity_holding_owner_lookup_7_8_'],
])('a request to %s counts as %s', (path, event) => {
  expect(eventNameOf(HOST + path)).toBe(event);
});
