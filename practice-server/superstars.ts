// Prominent investors: lists, portfolios, holding histories and alerts.
import { ownOf } from './lists.ts';
import { monthName, quarterEnds } from './market/calendar.ts';
import {
  type Holder,
  type Holding,
  holders,
  type Investor,
  investor,
  investorsIn,
  QUARTERS,
  shares,
  stakesOf,
  value,
  worthOf,
} from './market/holders.ts';
import { type Instrument, instrument, listed } from './market/market.ts';
import type { CountryRow } from './market/names.ts';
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

const LIST: Column[] = columns(
  'superstarId|superstarId|hidden',
  'name|Superstar name',
  'netWorth|net worth|number',
  'companies|Companies Held|number',
);

interface Investments {
  one: Investor;
  stakes: Holding[];
  worth: number;
}

/** Who holds something in a country, the richest first, as the app marks the list until its user sorts it. */
const investments = (country: CountryRow): Investments[] =>
  investorsIn(country)
    .map((one) => {
      const stakes = stakesOf(one, country).filter((stake) => stake.percent[0]);
      return { one, stakes, worth: worthOf(stakes) };
    })
    .filter(({ worth }) => worth)
    .sort((a, b) => b.worth - a.worth);

const listRow = ({ one, stakes, worth }: Investments) => ({
  superstarId: one.id,
  name: one.name,
  netWorth: worth,
  companies: stakes.length,
});

const SEGMENTS = {
  individual: 'individualData',
  institutional: 'institutionalData',
  fii: 'fiiData',
};

const bySector = (stakes: readonly Holding[]): [string, number][] => {
  const total = worthOf(stakes);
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
  const all = investments(call.country);
  const rows = (some: readonly Investments[]) => table(LIST, some.map(listRow)).tableData;
  if (segment === 'all') {
    const groups = Object.entries(SEGMENTS).map(([name, key]) => [
      key,
      rows(all.filter(({ one }) => one.segment === name)),
    ]);
    return ok({
      tableHeaders: LIST,
      tableData: {
        ...Object.fromEntries(groups),
        popularData: rows(all.filter(({ one }) => one.popular)),
      },
    });
  }
  const some = all.filter(({ one }) => one.segment === segment);
  const stakes = some.flatMap((each) => each.stakes);
  const growth = some.map(({ one, worth }): [number, string] => {
    const before = worthOf(stakesOf(one, call.country), 1);
    return [before ? round(((worth - before) / before) * 100) : 0, one.name];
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
    searchData: best(investments(call.country), ({ one }) => match(term, one.name)).map(
      ({ one }) => ({
        label: one.name,
        owner_id: one.id,
        superstarId: one.id,
        categoryName: one.segment,
        id: one.id,
      }),
    ),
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

/** Whoever bears the name: families, funds and trusts are asked for from the pages of stocks. */
const heldBy = (name: string, country: CountryRow): Holder[] =>
  listed(country).flatMap((stock) => holders(stock).filter((holder) => match(name, holder.name)));

/** Abroad, an owner who is in no list of investors comes with his number on the stock's page alone. */
const ownerOf = (id: string, country: CountryRow): Holder | undefined =>
  listed(country)
    .flatMap(holders)
    .find((holder) => String(holder.id) === id);

const portfolio = (call: Call): Answer => {
  const { country } = call;
  const ownerId = text(call, 'owner_id');
  const one = investor(text(call, 'superstarId') || ownerId) ?? ownerOf(ownerId, country);
  const name = one?.name ?? text(call, 'searchString');
  const quarters = quarterEnds(QUARTERS).map(quarterValue);
  const quarter = Math.max(0, quarters.indexOf(text(call, 'QuarterString')));
  const stakes = heldBy(name, country);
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
  const worthAt = (at: number) => round(worthOf(stakes, at) / country.sizeUnit);
  return ok({
    ...stockTable(
      HOLDINGS,
      shown,
      (stake) => stake.stock,
      (stake) => ({
        'Holders Name': stake.name,
        'Holding Value (Rs.)': value(stake, quarter),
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
          `${worthAt(at).toLocaleString(country.locale)} ${country.sizeLabel}`,
        ])
        .reverse(),
    ],
    sectorChart: [['Sector', 'Holding'], ...bySector(held)],
    dateList: quarterList().reverse(),
    quarterString: quarters[quarter],
    totalStockHeld: held.length,
    totalNetWorth: worthOf(stakes, quarter),
    resultTruncated: false,
    superstarData: { name },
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

/** Alerts on investors are e-mails like the others. */
const FREQUENCIES = ['hourly', 'daily', 'weekly'];
const alertKey = (frequency: string): string => `ss_${frequency}_alert`;
const activeAlert = (call: Call): string | undefined =>
  FREQUENCIES.find((frequency) => ownOf(call).emailAlerts.has(alertKey(frequency)));

export const superstarRoutes: Routes = {
  'getSuperStarIndexV2/': list,
  'superstar-search/': search,
  'superStarPortfolio/': portfolio,
  'holding-lookup/': lookup,
  // Asked of the web site, with the application's headers all the same.
  '/equity/holding-owner-lookup/': lookupAbroad,
  'equity/holding-owner-lookup/': lookupAbroad,
  'superstar/alert/get-active/': personal((call) => ok({ activeAlert: activeAlert(call) ?? '' })),
  'superstar/alert/add-remove/': personal((call) => {
    const alert = text(call, 'alert');
    const { emailAlerts } = ownOf(call);
    const isRemoval = activeAlert(call) === alert;
    for (const frequency of FREQUENCIES) emailAlerts.delete(alertKey(frequency));
    if (!isRemoval) emailAlerts.add(alertKey(alert));
    return ok({}, { statusDescription: isRemoval ? 'Alert removed' : 'Alert added' });
  }),
};
