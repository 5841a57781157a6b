import { METHOD_POST_HOSTNAME } from '@/core/constants';
import { sendHttp } from '@/platform/http';
import * as service from './stockService';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

const BASE = `${METHOD_POST_HOSTNAME}/mapp/v1/`;
const ACCESS = [BASE, 'app', 'user'] as const;

type Callback = (...result: unknown[]) => void;

/** What a service hands its callbacks, and the address and fields that it asked with. */
async function ask(reply: object | Error, call: (callback: Callback) => void) {
  const http = jest.mocked(sendHttp).mockReset();
  if (reply instanceof Error) http.mockRejectedValueOnce(reply);
  else {
    http.mockResolvedValueOnce({
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status: 0 }, ...reply }),
    });
  }
  const callback = jest.fn();
  call(callback);
  await new Promise(setImmediate);
  const [url = '', options] = http.mock.lastCall ?? [];
  const { searchParams, pathname } = new URL(url);
  return {
    path: pathname.replace('/mapp/v1/', ''),
    fields: options?.body ? JSON.parse(options.body) : Object.fromEntries(searchParams),
    answers: callback.mock.calls,
  };
}

const refusal = { head: { status: 1, statusDescription: 'No' }, body: {} };

describe('search', () => {
  const body = {
    searchData: [{ stock_id: 1 }],
    mfHeaders: [{ unique_name: 'stock_id' }, { unique_name: 'completename' }],
    mfData: [[7, 'A fund'], null],
  };
  const fund = { stock_id: 7, completename: 'A fund' };

  test.each([
    ['', 'search-all/', 'stock', [{ stock_id: 1 }]],
    ['mf', 'search/', 'mf', [fund]],
    ['all', 'search-all/', 'all', [{ stock_id: 1 }, fund]],
  ] as const)('of type "%s"', async (type, path, searchType, results) => {
    const found = await ask({ body }, (done) =>
      service.searchStockByTerm(...ACCESS, 'ab', type, done, true),
    );
    expect(found.path).toBe(path);
    expect(found.fields).toEqual({ searchType, term: 'ab', all_country_results: true });
    expect(found.answers).toEqual([[results]]);
  });
});

test.each([
  [{ type: 'News' }, 'newsfeed/stock/'],
  [{ type: 'News', authorId: 4 }, 'newsfeed/finuser/'],
  [{ type: 'Reports', authorId: 4 }, 'newsfeed/broker/'],
  [{ type: 'Announcements' }, 'newsfeed/corporate/announcements/'],
])('news of %o come from %s', async (kind, path) => {
  const request = { baseURL: BASE, appToken: 'app', token: 'user', pageNumber: 2, pageCount: 20 };
  const index = { pageType: 'index', stockCode: 'N50', stockId: 9 };
  const reply = {
    head: { status: 0, isNextPage: true, thisPageNumber: 2 },
    body: { newsList: [], qsTime: 5 },
  };
  const found = await ask(reply, (done) =>
    service.getStockNews({ ...request, ...index, ...kind }, done),
  );
  expect(found.path).toBe(path);
  expect(found.fields).toMatchObject({ stockGroupType: 'index', stockGroupId: 'N50' });
  expect(Number(found.fields.qsTime)).toBeGreaterThan(1e12);
  expect(found.answers).toEqual([[{ news: [], qsTime: 5, isNextPage: true, pageNumber: 2 }]]);
});

test('an id from a link cannot lead to another path', async () => {
  const { path } = await ask(refusal, (done) =>
    service.getStockTechnical(...ACCESS, '../../auth?x', undefined, done),
  );
  expect(path).toBe('stock/technical-analysis-v2/..%2F..%2Fauth%3Fx/24/');
});

test.each([0, '0'])('metrics arrive with status %p', async (status) => {
  const reply = { head: { status }, body: { max_add_param_limit: 0, list: [] } };
  const { answers } = await ask(reply, (done) =>
    service.getMetricsParamData(...ACCESS, 5, 'MY_METRICS_TAB', done),
  );
  expect(answers).toEqual([[reply.body, null]]);
});

describe('a failure', () => {
  test.each<[string, (callback: Callback) => void, unknown[][]]>([
    ['deals', (done) => service.getStockDeals(...ACCESS, 1, 'sast', done), [[{}]]],
    ['history', (done) => service.getStockShareHoldingHistory(...ACCESS, 1, done), [[{}]]],
    ['search', (done) => service.searchStockByTermV2(...ACCESS, 'abc', 'all', done), [[[]]]],
    ['events', (done) => service.getCorporateActions(...ACCESS, 1, done), [['No']]],
    ['shareholding', (done) => service.getStockShareHolding(...ACCESS, 1, '', done), [[-1]]],
    ['metrics', (done) => service.getMetricsParamData(...ACCESS, 1, 'MY_NOTES_SCREEN', done), []],
  ])('of %s', async (_, call, answers) => {
    expect((await ask(refusal, call)).answers).toEqual(answers);
  });

  test('is what a reply without its table is, too', async () => {
    const reports = (done: Callback) => service.getStockReports(...ACCESS, 7, 0, 10, done);
    expect((await ask({ body: { stockData: [] } }, reports)).answers).toEqual([[{}]]);
    expect((await ask(new Error('offline'), reports)).answers).toEqual([[{}]]);
  });
});

test('nothing is asked without a base URL', () => {
  jest.mocked(sendHttp).mockReset();
  const callback = jest.fn();
  service.getStockChartData(null, 'app', 'user', 1, callback);
  service.searchStockByTerm('', 'app', 'user', 'ab', 'stock', callback);
  expect(sendHttp).not.toHaveBeenCalled();
  expect(callback).not.toHaveBeenCalled();
});
