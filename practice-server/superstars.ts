// Prominent investors: lists, portfolios, holding histories and alerts.
import { ownOf } from './lists.ts';
import { monthName, quarterEnds } from './market/calendar.ts';
import {
  type Holder,
  holders,
  type Investor,
  investor,
  investors,
  netWorth,
  QUARTERS,
  type Stake,
  shares,
  stakesOf,
  value,
} from './market/holders.ts';
import { type Instrument, instrument } from './market/market.ts';
import { round } from './market/random.ts';
import {
  type Answer,
  type Call,
  type Column,
  columns,
  ok,
  personal,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { stockTable, table } from './rows.ts';
import { best, match } from './search.ts';

const RUPEES_PER_CRORE = 1e7;

const companies = (one: Investor): Stake[] => stakesOf(one).filter((stake) => stake.percent[0]);

const LIST: Column[] = columns(
  'superstarId|superstarId|hidden',
  'name|Superstar name',
  'netWorth|net worth|number',
  'companies|Companies Held|number',
);

const listRow = (one: Investor) => ({
  superstarId: one.id,
  name: one.name,
  netWorth: Math.round(netWorth(one) * RUPEES_PER_CRORE),
  companies: companies(one).length,
});

const SEGMENTS = {
  individual: 'individualData',
  institutional: 'institutionalData',
  fii: 'fiiData',
};

const bySector = (stakes: readonly Stake[]): [string, number][] => {
  const total = stakes.reduce((sum, stake) => sum + value(stake), 0);
  const sums = new Map<string, number>();
  for (const stake of stakes) {
    sums.set(stake.stock.sector, (sums.get(stake.stock.sector) ?? 0) + value(stake));
  }
  return [...sums]
    .map(([sector, sum]): [string, number] => [sector, total ? round((sum / total) * 100) : 0])
    .sort((a, b) => b[1] - a[1]);
};

const list = (call: Call): Answer => {
  const segment = text(call, 'segment') || 'all';
  // The richest first, as the app marks the list until its user sorts it.
  const rows = (some: readonly Investor[]) =>
    table(LIST, [...some].sort((a, b) => netWorth(b) - netWorth(a)).map(listRow)).tableData;
  if (segment === 'all') {
    const groups = Object.entries(SEGMENTS).map(([name, key]) => [
      key,
      rows(investors.filter((one) => one.segment === name)),
    ]);
    return ok({
      tableHeaders: LIST,
      tableData: {
        ...Object.fromEntries(groups),
        popularData: rows(investors.filter((one) => one.popular)),
      },
    });
  }
  const some = investors.filter((one) => one.segment === segment);
  const stakes = some.flatMap(companies);
  const growth = some.map((one): [number, string] => {
    const before = netWorth(one, 1);
    return [before ? round(((netWorth(one) - before) / before) * 100) : 0, one.name];
  });
  const byGain = [...stakes]
    .map((stake) => ({ stake, gain: round((stake.percent[0] ?? 0) - (stake.percent[1] ?? 0)) }))
    .sort((a, b) => b.gain - a.gain);
  return ok({
    tableHeaders: LIST,
    tableData: rows(some),
    barChartData: [
      ['curValue', 'nsecode', 'fullName'],
      ...byGain
        .slice(0, 6)
        .map(({ stake, gain }) => [gain, stake.stock.nse || stake.stock.bse, stake.stock.name]),
    ],
    gainerLosersData: [['value%', 'fullname'], ...growth.sort((a, b) => b[0] - a[0])],
    sectorChartData: [['sector', 'curValue%'], ...bySector(stakes).slice(0, 8)],
  });
};

const search = (call: Call): Answer => {
  const term = text(call, 'term');
  return ok({
    searchData: best(investors, (one) => match(term, one.name)).map((one) => ({
      label: one.name,
      owner_id: one.id,
      superstarId: one.id,
      categoryName: one.segment,
      id: one.id,
    })),
  });
};

const quarterValue = (end: string): string => end.replaceAll('-', '');
const quarterList = () => quarterEnds(QUARTERS).map((end) => [monthName(end), quarterValue(end)]);

const HOLDINGS = columns(
  'Holders Name|Holders Name',
  'Holding Value (Rs.)|Holding Value (Rs.)|number',
  'Quantity Held|Quantity Held|number',
  'Holding Percent|Holding Percent|number|%',
  'Current Price (Rs.)|Current Price (Rs.)|number',
  'Change from Previous Qtr|Change from Previous Qtr|number',
  'superstarId|Holding|hidden',
);

const changeText = (now: number, before: number): number | string => {
  if (now && !before) return 'NEW';
  if (!now && before) return 'Below 1% First Time';
  return round(now - before);
};

const portfolio = (call: Call): Answer => {
  const wanted = text(call, 'searchString');
  const one =
    investor(text(call, 'superstarId') || text(call, 'owner_id')) ??
    best(investors, (each) => (wanted ? match(wanted, each.name) : 0))[0];
  const quarters = quarterEnds(QUARTERS).map(quarterValue);
  const quarter = Math.max(0, quarters.indexOf(text(call, 'QuarterString')));
  const stakes = one ? stakesOf(one) : [];
  const held = stakes.filter((stake) => stake.percent[quarter]);
  // A stake that has just dropped out of the reports is still worth a row.
  const shown = stakes.filter((stake) => stake.percent[quarter] || stake.percent[quarter + 1]);
  const moves = held
    .map((stake): [string, number] => [
      stake.stock.name,
      round((stake.percent[quarter] ?? 0) - (stake.percent[quarter + 1] ?? 0)),
    ])
    .sort((a, b) => b[1] - a[1]);
  const header = ['Stock', 'Change'];
  const worthAt = (at: number) => (one ? netWorth(one, at) : 0);
  return ok({
    ...stockTable(
      HOLDINGS,
      shown,
      (stake) => stake.stock,
      (stake) => ({
        'Holders Name': stake.investor.name,
        'Holding Value (Rs.)': Math.round(value(stake, quarter) * RUPEES_PER_CRORE),
        'Quantity Held': shares(stake, quarter),
        'Holding Percent': stake.percent[quarter],
        'Current Price (Rs.)': stake.stock.price,
        'Change from Previous Qtr': changeText(
          stake.percent[quarter] ?? 0,
          stake.percent[quarter + 1] ?? 0,
        ),
        // As the history of a holding asks for it.
        superstarId: `${stake.stock.id}-${stake.id}`,
      }),
    ),
    chartData: {
      increase: [header, ...moves.filter((move) => move[1] > 0).slice(0, 5)],
      decrease: [
        header,
        ...moves
          .filter((move) => move[1] < 0)
          .slice(-5)
          .reverse(),
      ],
    },
    netWorthData: [
      ['Quarter', 'Net worth', 'Label'],
      ...quarterEnds(QUARTERS)
        .map((end, at) => [
          monthName(end),
          worthAt(at),
          `${worthAt(at).toLocaleString('en-IN')} Cr`,
        ])
        .reverse(),
    ],
    sectorChart: [['Sector', 'Holding'], ...bySector(held)],
    dateList: quarterList().reverse(),
    quarterString: quarters[quarter],
    totalStockHeld: held.length,
    totalNetWorth: Math.round(worthAt(quarter) * RUPEES_PER_CRORE),
    resultTruncated: false,
    superstarData: { name: one?.name ?? wanted },
  });
};

const HISTORY = columns(
  'Quarter|Quarter',
  'Month Year|Month Year',
  "Holder's name|Holder's name",
  'Total no. shares held|Total no. shares held|number',
  'Pledged percent|Pledged percent|number|%',
  'Pledged shares|Pledged shares|number',
  'Locked percent|Locked percent|number|%',
  'Locked shares|Locked shares|number',
  'Percent Holding|Percent Holding|number|%',
);

/** Quarter by quarter, what a holder had of a company. */
export const holdingHistory = (
  stock: Instrument,
  name: string,
  percent: readonly number[],
  pledgedPercent = 0,
) =>
  table(
    HISTORY,
    quarterEnds(QUARTERS).flatMap((end, quarter) => {
      const held = percent[quarter] ?? 0;
      const count = Math.round((held / 100) * stock.shares);
      if (!held) return [];
      return [
        {
          Quarter: quarterValue(end),
          'Month Year': monthName(end),
          "Holder's name": name,
          'Total no. shares held': count,
          'Pledged percent': pledgedPercent,
          'Pledged shares': Math.round((count * pledgedPercent) / 100),
          'Locked percent': 0,
          'Locked shares': 0,
          'Percent Holding': held,
        },
      ];
    }),
  );

const holderOf = (stock: Instrument, id: string): Holder | undefined =>
  holders(stock).find((one) => String(one.id) === id || String(one.investor?.id) === id);

const lookup = (call: Call): Answer => {
  const stock = instrument(call.fields.stock_id);
  const holder = stock && holderOf(stock, text(call, 'superstarId'));
  if (!stock) return refuse(1, 'No such stock');
  return ok(holdingHistory(stock, holder?.name ?? '', holder?.percent ?? []));
};

/** The form for other countries: stock and owner stand in the path. */
const lookupAbroad = (call: Call): Answer => {
  const stock = instrument(call.rest[0]);
  const holder = stock && holderOf(stock, call.rest[1] ?? '');
  if (!stock || !holder) return refuse(1, 'No holdings found');
  return ok({
    holdings: quarterEnds(QUARTERS).map((end, quarter) => ({
      holding_date: monthName(end),
      name: holder.name,
      qty: Math.round(((holder.percent[quarter] ?? 0) / 100) * stock.shares),
      percent_holding: holder.percent[quarter] ?? 0,
    })),
  });
};

export const superstarRoutes: Routes = {
  'getSuperStarIndexV2/': list,
  'superstar-search/': search,
  'superStarPortfolio/': portfolio,
  'holding-lookup/': lookup,
  // Asked of the web site, with the application's headers all the same.
  '/equity/holding-owner-lookup/': lookupAbroad,
  'equity/holding-owner-lookup/': lookupAbroad,
  'superstar/alert/get-active/': personal((call) =>
    ok({ activeAlert: ownOf(call).investorAlerts.get('active') ?? '' }),
  ),
  'superstar/alert/add-remove/': personal((call) => {
    const alert = text(call, 'alert');
    const { investorAlerts } = ownOf(call);
    const same = investorAlerts.get('active') === alert;
    investorAlerts.set('active', same ? '' : alert);
    return ok({}, { statusDescription: same ? 'Alert removed' : 'Alert added' });
  }),
};
