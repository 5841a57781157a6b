// Broker reports: on a stock, by kind, by broker.
import { sessions } from './market/calendar.ts';
import { type Report, reportsOn } from './market/facts.ts';
import { type Instrument, instrument, listed } from './market/market.ts';
import { BROKERS, type CountryRow } from './market/names.ts';
import { round } from './market/random.ts';
import { type Answer, type Call, columns, number, ok, page, type Routes, text } from './route.ts';
import { single, stockTable } from './rows.ts';
import { aboutStock, brokerSummary, headline } from './stock.ts';

const COLUMNS = columns(
  'brokerName|Broker',
  'recoDate|Date|date',
  'recoType|Recommendation',
  'recoPrice|Reco Price|number',
  'currentPrice|Current Price|number',
  'targetPrice|Target Price|number',
  'upsidePercent|Upside|number|%',
  'upsideText|Upside text|hidden',
  'upsideColor|Upside colour|hidden',
  'changeSinceReco|Change since reco|number|%',
  'recoUpgrade|Reco upgrade|hidden',
  'recoDowngrade|Reco downgrade|hidden',
  'priceUpgrade|Target upgrade|hidden',
  'priceDowngrade|Target downgrade|hidden',
  'pdfURL|PDF|hidden',
  'externalHTMLURL|Page|hidden',
  'reportTitle|Title',
  'reportDescription|Description',
);

const reportTable = (reports: readonly Report[], origin: string) =>
  stockTable(
    COLUMNS,
    reports,
    (report) => report.stock,
    (report) => {
      const { stock, target, priceThen } = report;
      const upside = round(((target - stock.price) / stock.price) * 100, 1);
      // The broker's own earlier view is not kept; every third report brings a change.
      const changed = report.id % 3 === 0;
      return {
        brokerName: report.broker,
        recoDate: sessions(stock.country)[report.sessionsAgo],
        recoType: report.call,
        recoPrice: priceThen,
        currentPrice: stock.price,
        targetPrice: target,
        upsidePercent: upside,
        upsideText: upside <= 0 ? 'Target met' : '',
        upsideColor: upside > 0 ? 'positive' : 'negative',
        changeSinceReco: round(((stock.price - priceThen) / priceThen) * 100),
        recoUpgrade: changed && report.call === 'Buy',
        recoDowngrade: changed && report.call === 'Sell',
        priceUpgrade: changed && upside > 0,
        priceDowngrade: changed && upside <= 0,
        pdfURL: `${origin}/files/report-${report.id}.pdf`,
        externalHTMLURL: `${origin}/mapp/webview/report/${report.id}/`,
        reportTitle: report.title,
        reportDescription: `${report.broker} rates ${stock.name} "${report.call}" with a target of ${stock.country.symbol}${target}.`,
      };
    },
  );

const allReports = (country: CountryRow): Report[] =>
  listed(country)
    .flatMap(reportsOn)
    .sort((a, b) => a.sessionsAgo - b.sessionsAgo);

const paged = (
  call: Call,
  list: readonly Report[],
  charts: Record<string, unknown> = {},
): Answer => {
  const pageNumber = number(call, 'pageNumber');
  const { rows, more } = page(list, pageNumber, Math.max(1, number(call, 'perPageCount', 20)), 0);
  return ok({
    ...reportTable(rows, call.origin),
    ...charts,
    pageNumber,
    isNextPage: more,
  });
};

const onStock = (one: Instrument, call: Call): Answer => {
  const pageNumber = number(call, 'pageNumber');
  const { rows, more } = page(
    reportsOn(one),
    pageNumber,
    Math.max(1, number(call, 'perPageCount', 20)),
    0,
  );
  return ok({
    ...reportTable(rows, call.origin),
    ...single(headline(one)),
    insights: [],
    // This one service names the page to ask for next, not the page it sends.
    pageNumber: pageNumber + 1,
    isNextPage: more,
    brokerSummaryData: brokerSummary(one),
  });
};

const KINDS: Record<string, (report: Report) => boolean> = {
  buy: (report) => report.call === 'Buy',
  sell: (report) => report.call === 'Sell',
  hold: (report) => report.call === 'Hold',
  upgrades: (report) => report.id % 3 === 0 && report.target > report.stock.price,
  downgrades: (report) => report.id % 3 === 0 && report.target <= report.stock.price,
};

const most = (reports: readonly Report[]): (string | number)[][] => {
  const counts = new Map<string, number>();
  for (const { stock } of reports) counts.set(stock.name, (counts.get(stock.name) ?? 0) + 1);
  const rows = [...counts].sort((a, b) => b[1] - a[1]).slice(0, 5);
  return [['Stock', 'Reports'], ...rows];
};

const byKind = (call: Call): Answer => {
  const all = allReports(call.country);
  const test = KINDS[text(call, 'rtype').toLowerCase()];
  return paged(call, test ? all.filter(test) : all, {
    chartData: {
      mostBuys: most(all.filter((report) => report.call === 'Buy')),
      mostSells: most(all.filter((report) => report.call === 'Sell')),
      mostReports: most(all),
    },
  });
};

export const reportRoutes: Routes = {
  'research-reports/by-stock/': aboutStock(onStock),
  'research-reports/by-type/': byKind,
  'research-reports/by-broker/': (call) => {
    const broker = text(call, 'brokerName').toLowerCase();
    return paged(
      call,
      allReports(call.country).filter((report) => report.broker.toLowerCase() === broker),
    );
  },
  'research-reports/broker-list/': () => ok({ brokerListData: BROKERS }),
};

export const reportById = (id: number): Report | undefined => {
  const stock = instrument(Math.floor(id / 10));
  return stock && reportsOn(stock).find((report) => report.id === id);
};
