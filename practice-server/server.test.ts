import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { after, before, beforeEach, test } from 'node:test';
import { constants, inflateRawSync } from 'node:zlib';
import { DEMO } from './accounts.ts';
import { everything, HOME, type Instrument, listed } from './market/market.ts';
import { practiceServer } from './server.ts';
import { APP_TOKEN } from './settings.ts';

const server = practiceServer();
let root = '';

before(async () => {
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  root = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
after(() => server.close());

const APP = {
  SolvantraAppToken: APP_TOKEN,
  deviceid: '0123456789abcdef',
  requestCode: 'SVm201android',
};

// biome-ignore lint/suspicious/noExplicitAny: replies of every shape are read here
type Reply = { head: { status: number | string; statusDescription: string }; body: any };

const send = (path: string, fields?: unknown, headers: Record<string, string> = APP) =>
  fetch(`${root}${path}`, {
    headers,
    ...(fields === undefined ? {} : { method: 'POST', body: JSON.stringify(fields) }),
  });

const ask = async (path: string, fields?: unknown, headers?: Record<string, string>) =>
  (await (await send(`/mapp/v1/${path}`, fields, headers)).json()) as Reply;

const signIn = async (email = DEMO.email) => {
  const { body } = await ask('auth/login/', { ...DEMO, email });
  return { ...APP, KEY: body.key as string };
};

const control = (rule: Record<string, unknown>) => send('/__practice', rule);
beforeEach(() => send('/__practice/reset', {}));

/** Rows of a table reply as records. */
const records = ({ tableHeaders, tableData }: Reply['body']): Record<string, unknown>[] =>
  tableData.map((row: unknown[]) =>
    Object.fromEntries(row.map((cell, i) => [tableHeaders[i].unique_name, cell])),
  );

/** How many rows a spreadsheet has. */
const rowsOf = (file: Buffer): number => {
  const entry = file.indexOf('xl/worksheets/sheet1.xml');
  const sheet = inflateRawSync(file.subarray(entry + 24), { finishFlush: constants.Z_SYNC_FLUSH });
  return sheet.toString().split('<row>').length - 1;
};

const field = (headers: { unique_name: string }[], row: unknown[], name: string) =>
  row[headers.findIndex((header) => header.unique_name === name)];

const in_ = (one: Instrument) =>
  one.country === HOME ? '' : `/${one.country.site ?? one.country.code}`;

test('a stock has one price, whoever is asked', async () => {
  const me = await signIn();
  const lists = await ask('watchlist/display/with-count/', {}, me);
  const watched = records(
    (await ask('watchlist/tabledata/global/', { watchlistId: lists.body.watchlists[0][0] }, me))
      .body,
  );
  const held = records((await ask('portfolio/holdings/v2/', { portfolioType: '' }, me)).body);
  assert.ok(watched.length > 2 && held.length > 2);
  const { tableData: members } = (await ask('index-constituents/INDUS500/')).body;
  const listed = records(
    (await ask('screener/', { screenpk: 3, groupName: 'NIFTY500', perPageCount: 99 })).body,
  );
  for (const row of watched) {
    const id = row.stock_id;
    const { body } = await ask(`stock/overview-v4/?stock_id=${id}`);
    const price = field(body.stockHeaders, body.stockData, 'current_p');
    const chart = (await ask(`stock/ohlc/?stock_id=${id}`)).body;
    const found = (await ask('search-all/', { term: row.get_full_name, searchType: 'stock' })).body;
    const news = (await ask(`newsfeed/stock/?stock_id=${id}&pageNumber=1`)).body;
    const target = (await ask(`stock/alert/getStockPriceAlert/${id}/`, undefined, me)).body;
    assert.deepEqual(
      [
        row.currentPrice,
        field(chart.eodHeaders, chart.eodDataLastWeek[0], 'last_price'),
        field(chart.liveHeaders, chart.liveData[0], 'last_price'),
        found.searchData[0].currentPrice,
        news.newsList[0].currentPrice,
        target.currentPrice,
        held.find((holding) => holding.stock_id === id)?.lastprice ?? price,
        members.find((one: { stock_id: unknown }) => one.stock_id === id)?.currentPrice,
        listed.find((one) => one.stock_id === id)?.currentPrice,
      ],
      Array(9).fill(price),
    );
    const goal = body.forcasterData?.TARGET_PRICE.ANNUAL[0].AVG;
    assert.equal(body.brokerSummaryData.broker_avg_target, goal);
  }
});

test('sums agree: the portfolio on the home screen, its holdings, the owners of a company', async () => {
  const me = await signIn();
  const home = (await ask('dashboard/combined-user-stuffs-v2/', {}, me)).body.portfolioPnL;
  const { body } = await ask('portfolio/holdings/v2/', {}, me);
  const total = records(body).reduce((sum, row) => sum + Number(row.current_value), 0);
  assert.ok(Math.abs(total - home.val) < 0.1);
  assert.equal(body.gainData.totalCurrentValue, home.val);
  const filtered = (await ask('portfolio/holdings/v2/', { filterListId: 12 }, me)).body;
  assert.ok(filtered.tableData.length < body.tableData.length);
  assert.deepEqual(filtered.gainData, body.gainData);
  assert.equal(home.unrealizedGain, Math.round((home.val - home.orgValue) * 100) / 100);
  for (const one of listed(HOME)) {
    const { summaryData } = (await ask(`stock/share-holding-page-v2/?stock_id=${one.id}`)).body;
    const owned = summaryData
      .slice(1)
      .reduce((sum: number, row: [string, number]) => sum + row[1], 0);
    assert.ok(Math.abs(owned - 100) < 0.05, `${one.name}: ${owned}`);
  }
});

test('abroad, an investor holds local companies, and their owners’ pages say the same', async () => {
  const usa = (path: string) => ask(path, undefined, { ...APP, countryCode: 'USA' });
  const { body } = await usa('getSuperStarIndexV2/?segment=fii');
  for (const { superstarId, name, netWorth, companies } of records(body)) {
    const page = (await usa(`superStarPortfolio/?superstarId=${superstarId}`)).body;
    const held = records(page);
    assert.deepEqual([page.totalNetWorth, page.totalStockHeld], [netWorth, companies]);
    for (const row of held) {
      assert.equal(row.country, 'US');
      const owners = (await usa(`stock/ownership/?stockCode=${row.NSEcode}`)).body.shTableData;
      const he = owners.FundCompanyData.find((one: { name: unknown }) => one.name === name);
      assert.equal(he.holdP, row['Holding Percent']);
    }
  }
  const [{ nse, id }] = everything.filter((each) => each.country.code === 'USA' && each.nse);
  const { shTableData } = (await usa(`stock/ownership/?stockCode=${nse}`)).body;
  const owners = Object.values(shTableData).flat() as Record<string, unknown>[];
  assert.ok(owners.length > 2);
  for (const { owner_id, holdP } of owners) {
    const held = records((await usa(`superStarPortfolio/?owner_id=${owner_id}`)).body);
    assert.equal(held.find((row) => row.stock_id === id)?.['Holding Percent'], holdP);
  }
});

test('news of watched stocks come from their own country, wherever the user is', async () => {
  const me = await signIn();
  const read = async (countryCode: string) => {
    const headers = { ...me, countryCode };
    const { body } = await ask('watchlist-newsfeed/?pageNumber=1', undefined, headers);
    return body.newsList.map((story: { title: string }) => story.title);
  };
  const atHome = await read('IND');
  assert.ok(atHome.length);
  assert.deepEqual(await read('USA'), atHome);
});

test('every page of every stock answers, and no figure is a calculation gone wrong', async () => {
  const me = await signIn();
  const ofStock = [
    'overview-v4',
    'ohlc',
    'share-holding-page-v2',
    'corporate-actions',
    'bulk-block-deals-stock',
  ];
  for (const one of everything) {
    const paths = ofStock.map((path) => `stock/${path}/?stock_id=${one.id}`);
    const candles = one.age ? [24, 15, 31] : [];
    paths.push(...candles.map((size) => `stock/technical-analysis-v2/${one.id}/${size}/`));
    // Shares and owners belong to companies.
    const wanted =
      one.kind === 'Equity' ? paths : paths.filter((path) => !/share-holding|corporate/.test(path));
    for (const path of wanted) {
      const reply = (await (
        await send(`${in_(one)}/mapp/v1/${path}`, undefined, me)
      ).json()) as Reply;
      assert.equal(reply.head.status, 0, `${one.name}: ${path}: ${reply.head.statusDescription}`);
    }
  }
});

test('prices stay within the day, the day within the year', async () => {
  for (const one of everything.filter((each) => each.age > 400)) {
    const path = `${in_(one)}/mapp/v1/stock/overview-v4/?stock_id=${one.id}`;
    const { datav2 } = ((await (await send(path)).json()) as Reply).body;
    assert.ok(
      datav2.yearLow <= datav2.dayLow &&
        datav2.dayLow <= one.price &&
        one.price <= datav2.dayHigh &&
        datav2.dayHigh <= datav2.yearHigh,
      `${one.name}: ${JSON.stringify(datav2)}`,
    );
  }
});

test('refuses what the real server refuses', async () => {
  const { SolvantraAppToken: _none, ...stranger } = APP;
  const me = await signIn();
  const cases: [string, number, Record<string, string>, unknown?][] = [
    ['dashboard-v2/', 400, stranger],
    ['dashboard-v2/', 403, { ...APP, SolvantraAppToken: 'another' }],
    ['dashboard-v2/', 0, APP],
    ['userinfo/', 100, APP],
    ['userinfo/', 100, { ...APP, KEY: `${me.KEY}0` }],
    ['userinfo/', 0, me],
    ['stock/overview-v4/?stock_id=0', 1, APP],
    ['portfolio/addHolding/', 1, me, { portfolioId: 1 }],
  ];
  for (const [path, status, headers, fields] of cases) {
    assert.equal((await ask(path, fields, headers)).head.status, status, `${path} ${status}`);
  }
  await ask('auth/logout/', {}, me);
  assert.equal((await ask('userinfo/', undefined, me)).head.status, 100);
});

test('signs in by password, code and provider, and up with a code', async () => {
  const wrong = await ask('auth/login/', { ...DEMO, password: 'practice-2' });
  assert.ok(!wrong.body.key && wrong.body.message.includes('non_field_errors'));
  // A code lets in once, and a wrong one does not use it up.
  await ask('login-generate-otp/', { email: DEMO.email });
  for (const [otp, status] of [
    ['000000', 1],
    ['123456', 0],
    ['123456', 1],
  ]) {
    const { head, body } = await ask('login-validate-otp/', { email: DEMO.email, otp });
    assert.deepEqual([head.status, 'key' in body], [status, status === 0]);
  }
  assert.ok((await ask('auth/google/', { access_token: 'practice-google' })).body.key);

  const email = 'new.reader@solvantra.example';
  const form = { email, password1: 'secret-1', password2: 'secret-1' };
  const taken = await ask('auth/otp/registration/', { ...form, email: DEMO.email });
  assert.ok(JSON.parse(taken.head.statusDescription).email);
  assert.equal((await ask('auth/otp/registration/', form)).head.status, 0);
  const { key } = (await ask('signup-validate-otp/', { email, otp: '123456' })).body;
  const { userInfo } = (await ask('userinfo/', undefined, { ...APP, KEY: key })).body;
  assert.equal(userInfo.fullName, 'New Reader');
  assert.ok((await ask('auth/login/', { email, password: 'secret-1' })).body.key);
});

test('keeps what a user does, and forgets it when told to', async () => {
  const me = await signIn();
  const created = (await ask('watchlist/add/', { watchlistTitle: 'Mine', watchlistDesc: '' }, me))
    .body;
  const entry = { watchlistId: created.watchlistId, stock_id: 1008 };
  assert.equal((await ask('watchlist/push/', entry, me)).head.status, 0);
  const holding = async () =>
    (await ask('watchlist/display/with-count/', { stock_id: 1008 }, me)).body;
  assert.ok((await holding()).activeInWatchlist.includes(created.watchlistId));

  const { portfolioId } = (await ask('portfolio/add/', { name: 'Test' }, me)).body;
  const buy = {
    portfolioId,
    stock_id: 1008,
    transactionDate: '2024-03-5',
    qty: '10',
    price: '100.5',
    notes: '',
  };
  assert.ok((await ask('portfolio/addHolding/', buy, me)).body.msg);
  const sale = { portfolioId, stock_id: 1008, qty: 4, sellPrice: 120, closeDate: '2024-04-09' };
  assert.equal((await ask('portfolio/sellFIFO/', sale, me)).head.status, 0);
  assert.equal((await ask('portfolio/sellFIFO/', { ...sale, qty: 7 }, me)).head.status, 1);
  const form = (await ask('portfolio/sellFIFO/details/', { stock_id: 1008 }, me)).body.sellFIFOData;
  assert.deepEqual(form.find((row: unknown[]) => row[0] === portfolioId)[2], 6);

  const alert = { stock_id: 1008, alertType: 'volume', alertPeriod: 'Month', threshold: '4x' };
  await ask('stock/alert/add/', alert, me);
  const active = async () => (await ask('stock/alert/active/', { stock_id: 1008 }, me)).body.volume;
  assert.deepEqual((await active()).Month, [4]);

  await send('/__practice/reset', {});
  assert.ok(!(await holding()).activeInWatchlist.includes(created.watchlistId));
  assert.equal((await active())?.Month, undefined);
});

test('runs a screener over any universe, sorted, filtered and paged as asked', async () => {
  const me = await signIn();
  const run = async (
    fields: object,
  ): Promise<{ rows: Record<string, unknown>[]; sortBy: string; order: string }> => {
    const { head, body } = await ask('screener/user/', { screenpk: 102, ...fields }, me);
    assert.equal(head.status, '0');
    return { ...body, rows: records(body) };
  };
  const all = await run({ perPageCount: 100 });
  assert.deepEqual([all.sortBy, all.order], ['debt_to_equity', 'ASC']);
  const byPrice = await run({ perPageCount: 100, sortBy: 'currentPrice', order: 'DESC' });
  const prices = byPrice.rows.map((row) => Number(row.currentPrice));
  assert.deepEqual(
    prices,
    [...prices].sort((a, b) => b - a),
  );
  assert.equal(byPrice.rows.length, all.rows.length);
  const pages = [await run({ pageNumber: 0 }), await run({ pageNumber: 1 })];
  assert.deepEqual(
    pages.flatMap((page) => page.rows).map((row) => row.stock_id),
    all.rows.slice(0, 40).map((row) => row.stock_id),
  );
  const losers = await run({ perPageCount: 100, filterListId: 32 });
  assert.ok(losers.rows.length > 0 && losers.rows.every((row) => Number(row.day_changeP) < 0));

  // Every universe on offer is known, however the app names it.
  const groups = (await ask('screeners/system-stock-groups/')).body.systemStockGroupOptions;
  const own = (await ask('screeners/user-sg-and-metrics/', undefined, me)).body;
  const offered = (await ask('get-data-downloader-options/', undefined, me)).body;
  const [{ name: label, value: groupUrl }] = offered.stock_group_option.MINE.list;
  const myStocks = { name: label, groupType: 'user', groupName: 'all', groupUrl };
  assert.equal(label, 'My Stocks');
  const universes = [
    myStocks,
    ...Object.values({ ...groups, ...own.userStockGroupOptions }).flat(),
  ] as (typeof myStocks)[];
  for (const { name, groupType, groupName, groupUrl } of universes) {
    const found = await run({ perPageCount: 100, groupType, groupName });
    assert.ok(name === 'All' || found.rows.length < all.rows.length, name);
    const query = `screenId=102&stock_group=${encodeURIComponent(encodeURIComponent(groupUrl))}`;
    const file = await send(`/mapp/v1/data-downloader/excel/screener/?${query}`, undefined, me);
    assert.equal(rowsOf(Buffer.from(await file.arrayBuffer())), found.rows.length + 1, name);
  }
});

test('keeps bookmarks, alerts and screeners of the user', async () => {
  const me = await signIn();
  const alert = { screenerId: 101, frequency: 'weekly', criteria: 'Exit' };
  const group = { groupType: 'index', groupName: 'indus50' };
  assert.equal((await ask('screeners/alert/modify/', { ...alert, ...group }, me)).head.status, '0');
  const active = async () => {
    const { body } = await ask('screeners/alert/get-active/', { screenerId: 101 }, me);
    return records({ tableHeaders: body.alertHeaders, tableData: [body.alertData] })[0];
  };
  assert.deepEqual((await active())?.groupSelectorList, [['index/NIFTY50/indus50/', 'Indus 50']]);
  await ask('screeners/alert/modify/', { ...alert, frequency: '', ...group }, me);
  assert.equal((await active())?.currentFreq, '');

  const kept = async (path: string) =>
    (await ask(`screeners/list/${path}`, {}, me)).body.data as Record<string, unknown>[];
  const [first, ...others] = await kept('bookmark/');
  await ask('screeners/bookmark/delete/', { bookmarkId: first?.bookmarkId }, me);
  assert.deepEqual(await kept('bookmark/'), others);
  const [mine, ...rest] = await kept('myscreeners/');
  await ask(`api/screener-v2/delete/${mine?.screenId}/`, {}, me);
  assert.deepEqual(await kept('myscreeners/'), rest);
});

test('answers with the data of the country in the path', async () => {
  const name = async (prefix: string) =>
    ((await (await send(`${prefix}/mapp/v1/dashboard-v2/`)).json()) as Reply).body
      .niftySensexData[0].get_full_name;
  assert.equal(await name(''), 'Indus 50');
  assert.equal(await name('/USA'), 'Liberty 10');
  assert.equal(await name('/site-uk'), 'Albion 8');
  const american = everything.find((one) => one.country.code === 'USA') as Instrument;
  assert.equal((await ask(`stock/overview-v4/?stock_id=${american.id}`)).head.status, 3);
});

test('misbehaves as told, as often as told', async () => {
  const path = 'dashboard-v2/';
  await control({ path, status: 500 });
  assert.equal((await ask(path)).head.status, 500);
  assert.equal((await ask(path)).head.status, 0);

  await control({ path, httpStatus: 502, times: 2 });
  for (const expected of [502, 502, 200]) {
    assert.equal((await send(`/mapp/v1/${path}`)).status, expected);
  }
  await control({ path, rubbish: true });
  await assert.rejects(ask(path), SyntaxError);
  await control({ path, drop: true });
  await assert.rejects(ask(path), TypeError);
  await control({ path, patch: { marketBreadth: [] } });
  const patched = (await ask(path)).body;
  assert.ok(patched.marketBreadth.length === 0 && patched.niftySensexData.length > 0);

  await control({ path, delayMs: 150 });
  const begin = Date.now();
  await ask(path);
  assert.ok(Date.now() - begin >= 145);
  // A rule that names no path would hit everything.
  const refused = (await (await control({ status: 1 })).json()) as Reply;
  assert.equal(refused.head.status, 400);
  assert.equal((await ask(path)).head.status, 0);
});

test('tells a browser on this computer, and nobody else, that it may read', async () => {
  const allowed = async (origin: string) =>
    (await send('/mapp/v1/dashboard-v2/', undefined, { ...APP, origin })).headers.get(
      'access-control-allow-origin',
    );
  assert.equal(await allowed('http://localhost:8081'), 'http://localhost:8081');
  assert.equal(await allowed('http://localhost.example.com'), null);
});

test('pages escape what comes from outside', async () => {
  const email = '"><script>alert(1)</script>';
  const page = await (
    await send(`/mapp/webview/accounts/password/reset/?email=${encodeURIComponent(email)}`)
  ).text();
  assert.ok(page.includes('&lt;script&gt;alert(1)') && !page.includes('<script>alert(1)'));
});

test('a fund has one price, one return and one score, whoever is asked', async () => {
  const { body: home } = await ask('mutual-fund/home-screen/');
  for (const best of records(home).slice(0, 3)) {
    const { body: fund } = await ask(`mutual-fund/overview/?pk=${best.pk}`);
    const { pk, category, currentPrice, togglePlanpk } = fund.mfDetailsData;
    const { body: history } = await ask(`mutual-fund/getMFEoD/${pk}/`);
    const { body: similar } = await ask(
      `mutual-fund/similar-fund/?category=${encodeURIComponent(category)}&plan=Direct`,
    );
    const row = records(similar).find(({ fund }) => (fund as { pk: number }).pk === pk);
    const { body: other } = await ask(`mutual-fund/overview/?pk=${togglePlanpk}`);
    assert.equal(other.mfDetailsData.togglePlanpk, pk);
    assert.deepEqual(
      [history.values[0], row?.currentPrice, row?.changep_3yr_cagr, row?.scoreChecklist],
      [currentPrice, currentPrice, best.changep_3yr_cagr, best.scoreChecklist],
    );
    assert.equal(fund.mfDetailsData.periods_dict['3 years'].abs, best.changep_3yr_cagr);
    assert.equal(fund.mfChecklistData.posnum, (best.scoreChecklist as { score: number }).score);
    const held = (await ask(`mutual-fund/holdings/?pk=${pk}`)).body.holdingByAssets;
    const total = held.reduce((sum: number, part: { value: number }) => sum + part.value, 0);
    assert.ok(Math.abs(total - 100) < 0.3, `${total}`);
  }
});

test('each kind of broker report is a list of its own, with a document behind every row', async () => {
  const types = ['new', 'buy', 'sell', 'ipo', 'sector updates', 'upside', 'upgrades', 'downgrades'];
  const seen = new Set<string>();
  for (const rtype of types) {
    const { body } = await ask(`research-reports/by-type/?${new URLSearchParams({ rtype })}`);
    const [first] = records(body);
    assert.ok(first, rtype);
    seen.add(`${first.get_full_name} ${first.brokerName}`);
    const document = new URL(String(first.pdfURL ?? first.externalHTMLURL)).pathname;
    assert.equal((await send(document)).status, 200, document);
  }
  assert.ok(seen.size > 4);
});

test('alerts are kept, and each run of a screener follows from the one before it', async () => {
  const me = await signIn();
  await ask('set-email-alerts/set/ec_hourly_alert/', {}, me);
  await ask('set-email-alerts/set/ec_daily_alert/', {}, me);
  const { alertStatus } = (await ask('set-email-alerts/clear/ec_alert_both/', {}, me)).body;
  assert.deepEqual(
    [alertStatus.ec_hourly_alert, alertStatus.ec_daily_alert, alertStatus.ss_daily_alert],
    [false, false, true],
  );

  const alerts = (await ask('screeners/alert/user-active-alerts/', {}, me)).body;
  const screenPk = field(alerts.alertHeaders, alerts.alertData[0], 'screenId');
  const { alertHeaders, alertData } = (
    await ask('screeners/alert/get-alert-history/', { screenPk }, me)
  ).body;
  const runs = records({ tableHeaders: alertHeaders, tableData: alertData }) as Record<
    'Entries' | 'Exits' | 'Active',
    number[]
  >[];
  runs.slice(0, -1).forEach((run, i) => {
    const before = runs[i + 1]?.Active ?? [];
    const after = [...before.filter((key) => !run.Exits.includes(key)), ...run.Entries];
    assert.deepEqual(new Set(run.Active), new Set(after));
  });
});

test('what a newcomer owns has a past from his first purchase on', async () => {
  const me = await signIn('popup@solvantra.example');
  const { portfolioId } = (await ask('portfolio/add/', { name: 'First steps' }, me)).body;
  const buy = async (transactionDate: string) => {
    const fields = { portfolioId, stock_id: 1008, transactionDate, qty: 10, price: 100 };
    await ask('portfolio/addHolding/', fields, me);
    return (await ask('portfolio/analyser/v2/', {}, me)).body.navData;
  };
  const daysAgo = (days: number) =>
    new Date(Date.now() - days * 86_400_000).toISOString().slice(0, 10);
  assert.deepEqual(await buy(daysAgo(0)), { navStatus: 1, chart_data: [] });
  const { chart_data: days } = await buy(daysAgo(100));
  assert.ok(days[1][0] <= daysAgo(100) && days[1][0] > daysAgo(120));
  assert.ok(days.at(-1)[0] > daysAgo(20));
});

test('a target price is listed until it is removed, and fires when the price has reached it', async () => {
  const me = await signIn();
  const list = async (name: string) =>
    (await send(`/mapp/webview/price-target-alert-loader/${name}/`, undefined, me)).text();
  const [stock] = (await ask('search-v2/', { term: 'Annarasa', searchType: 'all' }, me)).body
    .searchData;
  const target = { stockpk: stock.stock_id, risesAbove: String(stock.currentPrice * 2) };
  await ask('stock/alert/setStockPriceAlert/', target, me);
  assert.match(await list('manage'), /Annarasa/);
  assert.doesNotMatch(await list('triggered'), /Annarasa/);
  await ask('stock/alert/setStockPriceAlert/', { ...target, action: 'resetmax' }, me);
  assert.doesNotMatch(await list('manage'), /Annarasa/);
});

test('a fund can be watched, held and given a price target like a share', async () => {
  const me = await signIn();
  const [best] = records((await ask('mutual-fund/home-screen/')).body);
  const stock_id = best?.pk;
  const { currentPrice } = (await ask(`mutual-fund/overview/?pk=${stock_id}`)).body.mfDetailsData;
  const search = { term: best?.displayname, searchType: 'all' };
  const [found] = (await ask('search-v2/', search, me)).body.searchData;
  assert.deepEqual([found?.stock_id, found?.currentPrice], [stock_id, currentPrice]);
  const { watchlists } = (await ask('watchlist/display/with-count/', {}, me)).body;
  const watchlistId = watchlists[0][0];
  assert.equal((await ask('watchlist/push/', { watchlistId, stock_id }, me)).head.status, 0);
  const watched = records((await ask('watchlist/tabledata/global/', { watchlistId }, me)).body);
  const row = watched.find((one) => one.stock_id === stock_id);
  assert.deepEqual([row?.currentPrice, row?.page_type], [currentPrice, 'Mutual Funds']);
  assert.deepEqual([row?.addedPrice, row?.daysSinceAdded], [currentPrice, 'Today']);
  const target = await ask(`stock/alert/getStockPriceAlert/${stock_id}/`, undefined, me);
  assert.equal(target.body.currentPrice, currentPrice);
  // It has no page among the shares.
  assert.equal((await ask(`stock/overview-v4/?stock_id=${stock_id}`)).head.status, 1);
});
