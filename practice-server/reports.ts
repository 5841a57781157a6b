// Broker reports: on a stock, by kind, by broker.
import { sessions } from './market/calendar.ts';
import { type Report, reportsOn } from './market/facts.ts';
import { HOME, type Instrument, instrument, listed } from './market/market.ts';
import { type CountryRow, SECTORS } from './market/names.ts';
import { OFFERS } from './market/offers.ts';
import { pick, randomFrom, round } from './market/random.ts';
import { type Answer, type Call, columns, number, ok, page, type Routes, text } from './route.ts';
import { IDENTITY, single, stockTable, table } from './rows.ts';
import { aboutStock, brokerSummary, headline } from './stock.ts';

/**
 * Each entry reads "unique_name|label|type|unit", and a type left out becomes 'string'. The table
 * code looks cells up by unique_name, so a name changed here but not in reportTable or noteTable
 * turns that cell into null.
 */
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
      // For isMet below: with a price of 100 then and a target of 120, 125 today gives 20 * 5,
      // which is met, and 110 gives 20 * -10, which is not. A product of zero counts as met.
      const { stock, target, priceThen } = report;
      // Measured from today's price, not from the price when the report came out: a target of 230
      // on a price of 200 gives 15. An upside of exactly 0 takes the 'negative' colour and counts
      // with the downgrades.
      const upside = round(((target - stock.price) / stock.price) * 100, 1);
      // From below by a rise, from above by a fall.
      const isMet = (target - priceThen) * (stock.price - target) >= 0;
      // The broker's own earlier view is not kept; every third report brings a change.
      const changed = report.id % 3 === 0;
      // A changed report sets exactly one of the two price flags, but a changed 'Hold' sets
      // neither of the reco flags.
      return {
        brokerName: report.broker,
        recoDate: sessions(stock.country)[report.sessionsAgo],
        recoType: report.call,
        recoPrice: priceThen,
        currentPrice: stock.price,
        targetPrice: target,
        upsidePercent: upside,
        upsideText: isMet ? 'Target met' : '',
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

/**
 * The newest reports come first. The sort is stable, so reports of the same session stay in the
 * order of the listed stocks, and it works on the new array that flatMap makes.
 */
const allReports = (country: CountryRow): Report[] =>
  listed(country)
    .flatMap(reportsOn)
    .sort((a, b) => a.sessionsAgo - b.sessionsAgo);

/** What brokers write about anything but a share: it has neither prices nor a target. */
interface Note {
  name: string;
  page_type: string;
  call: string;
  title: string;
  text: string;
  document: Record<string, string>;
}

/**
 * Notes have no Instrument behind them, so this calls table directly and leaves the cells it does
 * not know, such as prices and codes, to become null. Brokers are dealt out in turn and start over
 * at the end of their list; rows 0, 1 and 2 take the sessions at 1, 3 and 5.
 */
const noteTable = (notes: readonly Note[], country: CountryRow) =>
  table(
    [...IDENTITY, ...COLUMNS],
    notes.map(({ name, page_type, call, title, text: description, document }, i) => ({
      get_full_name: name,
      page_type,
      brokerName: country.brokers[i % country.brokers.length],
      recoDate: sessions(country)[1 + i * 2],
      recoType: call,
      reportTitle: title,
      reportDescription: description,
      ...document,
    })),
  );

/**
 * Companies already listed are left out. The call is picked from a text holding the company's
 * name, not its position, so reordering OFFERS does not change that text. Only a web page is set,
 * which leaves pdfURL null.
 */
const offerNotes = (origin: string): Note[] =>
  OFFERS.filter(({ stage }) => stage !== 'Listed').map(({ company_name, ipo_id, low, high }) => ({
    name: company_name,
    page_type: 'IPO',
    call: pick(randomFrom(`note on ${company_name}`), ['Subscribe', 'Avoid']),
    title: `${company_name} comes to the exchange`,
    text: `Shares are offered at ₹${low} to ₹${high}.`,
    document: { externalHTMLURL: `${origin}/mapp/webview/ipo-detail-loader/${ipo_id}/` },
  }));

/**
 * The PDF address carries the position in SECTORS, so reordering that table changes which file a
 * sector points to.
 */
const sectorNotes = (origin: string): Note[] =>
  Object.entries(SECTORS).map(([name, industries], i) => ({
    name,
    page_type: 'Sector',
    call: pick(randomFrom(`note on ${name}`), ['Positive', 'Neutral', 'Cautious']),
    title: `${name}: what the quarter tells`,
    text: `A look at ${industries.join(', ').toLowerCase()}.`,
    document: { pdfURL: `${origin}/files/sector-${i}.pdf` },
  }));

/**
 * Cuts the list first and hands only that page's rows to tableOf, so cells are built for no more
 * rows than are sent.
 */
const paged = <Item>(
  call: Call,
  list: readonly Item[],
  tableOf: (rows: Item[]) => object,
  charts: Record<string, unknown> = {},
): Answer => {
  const pageNumber = number(call, 'pageNumber');
  // Pages count from 0 here, while page() counts from 1 unless told otherwise. With 45 items, page
  // 2 of 20 starts at 40, holds 5 rows and has none after it. The minimum of 1 matters because a
  // size of 0 would give empty pages that still announce more.
  const { rows, more } = page(list, pageNumber, Math.max(1, number(call, 'perPageCount', 20)), 0);
  return ok({
    ...tableOf(rows),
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
  // The headline goes out as stockHeaders and stockData, so it does not overwrite the tableHeaders
  // and tableData of the reports.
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

/**
 * Keys are lower case because byKind lowers rtype before the lookup. The "every third id" test
 * repeats the one in reportTable, so the two must change together.
 */
const KINDS: Record<string, (report: Report) => boolean> = {
  buy: (report) => report.call === 'Buy',
  sell: (report) => report.call === 'Sell',
  hold: (report) => report.call === 'Hold',
  upside: (report) => upsideOf(report) > 0,
  upgrades: (report) => report.id % 3 === 0 && report.target > report.stock.price,
  downgrades: (report) => report.id % 3 === 0 && report.target <= report.stock.price,
};

/**
 * Stocks named A, B, A give the heading row, then A with 2 and B with 1. Equal counts keep the
 * order of first appearance, and an empty list leaves just the heading row.
 */
const most = (reports: readonly Report[]): (string | number)[][] => {
  const counts = new Map<string, number>();
  for (const { stock } of reports) counts.set(stock.name, (counts.get(stock.name) ?? 0) + 1);
  const rows = [...counts].sort((a, b) => b[1] - a[1]).slice(0, 5);
  return [['Stock', 'Reports'], ...rows];
};

/**
 * A fraction without rounding, for filtering and sorting: 230 on a price of 200 is about 0.15,
 * where the table shows 15.
 */
const upsideOf = ({ target, stock }: Report): number => target / stock.price - 1;

const byKind = (call: Call): Answer => {
  const { country, origin } = call;
  // The charts are counted over all the country's reports before the kind is looked at, so they
  // stay the same whichever kind is asked for.
  const all = allReports(country);
  const charts = {
    chartData: {
      mostBuys: most(all.filter((report) => report.call === 'Buy')),
      mostSells: most(all.filter((report) => report.call === 'Sell')),
      mostReports: most(all),
    },
  };
  const kind = text(call, 'rtype').toLowerCase();
  // These two kinds are notes, not reports, so they leave before KINDS is consulted. Any country
  // but HOME gets an empty table, still with its charts.
  if (kind === 'ipo' || kind === 'sector updates') {
    const notes = kind === 'ipo' ? offerNotes(origin) : sectorNotes(origin);
    return paged(
      call,
      country === HOME ? notes : [],
      (rows: Note[]) => noteTable(rows, country),
      charts,
    );
  }
  const test = KINDS[kind];
  // Without an rtype there is no test, and every report is shown.
  const list = test ? all.filter(test) : all;
  // Sorting in place is fine here, because 'upside' has a test and list is therefore a fresh array
  // from filter. Other kinds keep the newest first.
  if (kind === 'upside') list.sort((a, b) => upsideOf(b) - upsideOf(a));
  return paged(call, list, (rows) => reportTable(rows, origin), charts);
};

export const reportRoutes: Routes = {
  'research-reports/by-stock/': aboutStock(onStock),
  'research-reports/by-type/': byKind,
  'research-reports/by-broker/': (call) => {
    // The whole name must match, apart from case and outer spaces; a part of a broker's name finds
    // nothing.
    const broker = text(call, 'brokerName').toLowerCase();
    return paged(
      call,
      allReports(call.country).filter((report) => report.broker.toLowerCase() === broker),
      (rows) => reportTable(rows, call.origin),
    );
  },
  'research-reports/broker-list/': ({ country }) => ok({ brokerListData: country.brokers }),
};

/**
 * A report's id is its stock's id with one more digit: 1234 leads to stock 123, whose reports are
 * then searched for the full id. An unknown stock or digit gives undefined.
 */
export const reportById = (id: number): Report | undefined => {
  const stock = instrument(Math.floor(id / 10));
  return stock && reportsOn(stock).find((report) => report.id === id);
};
