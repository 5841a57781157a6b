import {
  addMetric,
  groupMetrics,
  type MetricParam,
  markWords,
  NO_EDITS,
  parseCatalogue,
  removeMetric,
  reorderMetrics,
  searchMetrics,
  workingList,
} from './metricList';

const catalogue = parseCatalogue(
  JSON.stringify([
    { value: 'pe', label: 'PE Ratio', category: 'Valuation' },
    { value: 'roe', label: 'Return on Equity' },
    { value: 'beta', label: 'Beta (1Y)', category: 'Risk' },
    { value: 'pb', label: 'Price to Book Ratio', category: 'Valuation' },
    { value: 'tax', label: 'Tax Rate' },
  ]),
);
const metric = (key: string) => catalogue.get(key) as MetricParam;
const keysAfter = (edits = NO_EDITS, saved = ['pe', 'gone', 'roe']) => [
  ...workingList(saved, catalogue, edits).keys(),
];

test('the working list follows additions, removals and drags', () => {
  expect(keysAfter()).toEqual(['pe', 'roe']);
  let edits = addMetric(addMetric(NO_EDITS, metric('beta')), metric('pb'));
  expect(keysAfter(edits)).toEqual(['pb', 'beta', 'pe', 'roe']);
  edits = removeMetric(edits, 'pe');
  expect(keysAfter(edits)).toEqual(['pb', 'beta', 'roe']);
  const [pb, beta, roe] = workingList(['pe', 'roe'], catalogue, edits).values();
  edits = reorderMetrics(edits, [roe, pb, beta], 0);
  expect(keysAfter(edits)).toEqual(['roe', 'pb', 'beta']);
  expect([...edits.dragged]).toEqual(['roe']);
  // Another list was saved meanwhile.
  expect(keysAfter(edits, ['pe'])).toEqual(['pb', 'beta']);
  expect(keysAfter(removeMetric(edits, 'pb'), ['tax', 'roe', 'pb'])).toEqual([
    'roe',
    'beta',
    'tax',
  ]);
  // What was removed comes back on top.
  expect(keysAfter(addMetric(edits, metric('pe')))).toEqual(['pe', 'roe', 'pb', 'beta']);
});

test('the catalogue is grouped by category, the rest last', () => {
  const groups = groupMetrics(catalogue);
  expect(groups.map(({ title, data }) => [title, data.length])).toEqual([
    ['Risk', 1],
    ['Valuation', 2],
    ['Others', 2],
  ]);
  const found = (query: string) =>
    searchMetrics(groups, query).flatMap(({ data }) => data.map(({ value }) => value));
  expect(found('ratio p')).toEqual(['pe', 'pb']);
  expect(found('(1y')).toEqual(['beta']);
  expect(found('.*')).toEqual([]);
  expect(found('  ')).toHaveLength(5);
});

test.each([
  ['PE Ratio', 'rat pe', ['[PE]', ' ', '[Rat]', 'io']],
  ['Beta (1Y)', '(1', ['Beta ', '[(1]', 'Y)']],
  ['Beta', ' ', ['Beta']],
])('in %s the typed "%s" is marked', (name, query, pieces) => {
  expect(markWords(name, query).map((it) => (it.isTyped ? `[${it.text}]` : it.text))).toEqual(
    pieces,
  );
});
