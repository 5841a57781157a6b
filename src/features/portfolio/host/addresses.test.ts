/*
 * Pins how portfolio ids pass from the page's address into the PDF's, how link values are escaped,
 * and how a holdings filter becomes spreadsheet fields.
 */
import { exportFields, reportPageUrl, reportPdfUrl } from './addresses';

const ROOT = 'https://server.example/';

// The ids come out as strings because they are cut from text: `12%2C13` is decoded first and then
// split. An empty value and a missing one both ask for all.
test.each([
  ['?portfolioIds=12%2C13&theme=dark#theme-dark', '["12","13"]'],
  ['?theme=dark&portfolioIds=12,13#top', '["12","13"]'],
  ['?portfolioIds=&a=1', '["all"]'],
  ['', '["all"]'],
])('the document holds what the page shows: %s', (query, portfolios) => {
  const url = new URL(reportPdfUrl(ROOT, `${ROOT}report/${query}`));
  expect(url.pathname).toBe('/portfolio/download-pdf-report/');
  expect(url.searchParams.get('portfolio_pks')).toBe(portfolios);
});

test('a link cannot put more into the page’s address than its values', () => {
  expect(reportPageUrl()).toMatch(/portfolio-report-loader\/$/);
  const url = new URL(reportPageUrl({ portfolioIds: [1, 2], name: 'a&token=b#c' }));
  expect([...url.searchParams]).toEqual([
    ['portfolioIds', '1,2'],
    ['name', 'a&token=b#c'],
  ]);
});

// The key keeps its own type, so 12 gives `[12]` and '12' gives `["12"]`.
test.each([
  [[12, 'Long term'], '[12]', '[]'],
  [['12', 'Long term'], '["12"]', '[]'],
  [['all', 'All Accounts'], '[]', '["All Accounts"]'],
  [['Stocks', 'All Stocks'], '[]', '["All Stocks"]'],
] as const)('a spreadsheet of %s', (filter, portfolioIds, instrumentList) => {
  expect(exportFields([...filter])).toEqual({ portfolioIds, instrumentList });
});
