// Portfolios: what a user has bought and sold. They live in memory, per account and country.
import {
  type Belongings,
  type Lot,
  newPortfolio,
  nextId,
  type Portfolio,
  type Sale,
  worth,
} from './belongings.ts';
import { portfolioEntries } from './home.ts';
import { byId, done, filterCells, filterColumns, filtered, own, remove } from './lists.ts';
import { moment, sessions } from './market/calendar.ts';
import { type Instrument, instrument, quote } from './market/market.ts';
import { round } from './market/random.ts';
import {
  type Answer,
  type Call,
  columns,
  number,
  ok,
  page,
  personal,
  type Route,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { flagsById, stockTable } from './rows.ts';

const DATE = /^\d{4}-\d{1,2}-\d{1,2}/;

/** The app sends days without a leading zero. */
const day = (value: string): string => {
  const [year = '', month = '', date = ''] = value.slice(0, 10).split('-');
  return `${year}-${month.padStart(2, '0')}-${date.slice(0, 2).padStart(2, '0')}`;
};

const withPortfolio = (change: (one: Portfolio, mine: Belongings, call: Call) => Answer): Route =>
  own((mine, call) => {
    const portfolio = byId(mine.portfolios, call.fields.portfolioId);
    return portfolio ? change(portfolio, mine, call) : refuse(1, 'No such portfolio');
  });

const addPortfolio = (mine: Belongings, call: Call): Answer => {
  const name = text(call, 'name');
  if (!name) return refuse(1, 'Please enter a name');
  if (mine.portfolios.some((one) => one.name.toLowerCase() === name.toLowerCase())) {
    return refuse(1, 'A portfolio with this name already exists');
  }
  const portfolio = newPortfolio(
    name,
    text(call, 'description'),
    call.fields.autoAdjustBonus !== false,
  );
  mine.portfolios.push(portfolio);
  return done('Portfolio created', { portfolioId: portfolio.id, portfolioName: portfolio.name });
};

const editPortfolio = (portfolio: Portfolio, _mine: Belongings, call: Call): Answer => {
  portfolio.name = text(call, 'name') || portfolio.name;
  portfolio.description = text(call, 'description');
  portfolio.autoAdjust = call.fields.autoAdjustBonus !== false;
  return done('Portfolio updated');
};

/** Reads quantity, price and date of a purchase; a text tells what is wrong with them. */
const purchase = (call: Call): { qty: number; price: number; date: string } | string => {
  const qty = number(call, 'qty');
  const price = number(call, 'price');
  const date = text(call, 'transactionDate');
  if (!(qty > 0)) return 'Please enter a valid quantity';
  if (!(price > 0)) return 'Please enter a valid price';
  if (!DATE.test(date)) return 'Please enter a valid date';
  return { qty, price, date: day(date) };
};

const addHolding = (portfolio: Portfolio, _mine: Belongings, call: Call): Answer => {
  const one = instrument(call.fields.stock_id);
  if (!one) return refuse(1, 'No such stock');
  if (one.country !== call.country) return refuse(3, `This stock is listed in ${one.country.name}`);
  const bought = purchase(call);
  if (typeof bought === 'string') return refuse(1, bought);
  portfolio.lots.push({ id: nextId(), stock: one.id, ...bought, notes: text(call, 'notes') });
  const msg = `${one.name} added to ${portfolio.name}`;
  return done(msg, { msg });
};

interface Holding {
  stock: Instrument;
  lots: Lot[];
}

const holdingsOf = (lots: readonly Lot[]): Holding[] => {
  const holdings = new Map<number, Holding>();
  for (const lot of lots) {
    const stock = instrument(lot.stock);
    if (!stock) continue;
    const holding = holdings.get(stock.id) ?? { stock, lots: [] };
    holding.lots.push(lot);
    holdings.set(stock.id, holding);
  }
  return [...holdings.values()];
};

const ABOUT_HOLDING = columns(
  'shortname|Short Name|hidden',
  'default_exchange|Exchange|hidden',
  'lastprice_date|Price date|hidden',
);

const HOLDING_COLUMNS = columns(
  'qty|Qty|number',
  'lastprice|Last Price|number',
  'current_value|Current Value|number',
  'total_invested|Total Investment|number',
  'unrealized_gain|Unrealized P&L|number',
  'unrealized_gainP|Unrealized P&L(%)|number|%',
  'day_change|Day P&L|number',
  'day_changeP|Day P&L%|number|%',
);

const holdingCells = (stock: Instrument, lots: Lot[]) => {
  const value = worth(lots);
  return {
    shortname: stock.nse || stock.bse || stock.name,
    default_exchange: stock.nse ? stock.country.exchange : stock.bse && 'BSE',
    lastprice_date: moment(
      stock.country,
      sessions(stock.country)[0] as string,
      stock.country.closes,
    ),
    qty: lots.reduce((sum, lot) => sum + lot.qty, 0),
    lastprice: stock.price,
    current_value: value.val,
    total_invested: value.orgValue,
    unrealized_gain: value.unrealizedGain,
    unrealized_gainP: value.unrealizedGainP,
    day_change: value.oneDayGain,
    day_changeP: value.oneDayGainP,
  };
};

/** The portfolios that a request is about: those it names, or all. */
const chosen = (mine: Belongings, call: Call): Portfolio[] => {
  const ids = call.fields.portfolioIds;
  return Array.isArray(ids) && ids.length
    ? mine.portfolios.filter((one) => ids.map(String).includes(String(one.id)))
    : mine.portfolios;
};

/** Stocks, funds or both. */
const isWanted = (call: Call) => {
  const kinds = [call.fields.portfolioType ?? ''].flat().map((kind) => String(kind).toLowerCase());
  return ({ stock }: { stock: number }): boolean => {
    const kind = instrument(stock)?.kind === 'Mutual Funds' ? 'mf' : 'stocks';
    return kinds.includes('') || kinds.includes(kind);
  };
};

const holdings = (mine: Belongings, call: Call): Answer => {
  const all = holdingsOf(
    chosen(mine, call)
      .flatMap((one) => one.lots)
      .filter(isWanted(call)),
  );
  const filter = number(call, 'filterListId');
  const shown = filterColumns(filter);
  const kept = filtered(
    all.map((one) => one.stock),
    filter,
  );
  const list = all.filter((one) => kept.includes(one.stock));
  // A filter chooses among the rows; the totals are those of all holdings.
  const total = worth(all.flatMap((one) => one.lots));
  const changes = all.map((one) => quote(one.stock).changeP);
  return ok({
    ...stockTable(
      shown ?? HOLDING_COLUMNS,
      list,
      (one) => one.stock,
      (one) => ({ ...filterCells(one.stock), ...holdingCells(one.stock, one.lots) }),
      [...ABOUT_HOLDING, ...(shown ? columns('qty|Qty|hidden') : [])],
    ),
    stocksMetaData: flagsById(
      list.map((one) => one.stock),
      call.origin,
    ),
    isFilterData: shown !== undefined,
    gainData: {
      totalCurrentValue: total.val,
      totalInvestedAmt: total.orgValue,
      totalUnrealizedGain: total.unrealizedGain,
      totalUnrealizedGainP: total.unrealizedGainP,
      totalDayGain: total.oneDayGain,
      totalDayGainP: total.oneDayGainP,
      gainers: changes.filter((change) => change > 0).length,
      losers: changes.filter((change) => change < 0).length,
    },
  });
};

const entries = (mine: Belongings, call: Call): Answer => {
  const stock = instrument(call.fields.stock_id);
  if (!stock) return refuse(1, 'No such stock');
  const rows = mine.portfolios.flatMap((portfolio) =>
    portfolio.lots.filter((lot) => lot.stock === stock.id).map((lot) => ({ portfolio, lot })),
  );
  const about = columns(
    'holding_id|Holding id|hidden',
    'portfolio_id|Portfolio id|hidden',
    'portfolio_name|Portfolio|hidden',
    'openprice|Open Price|hidden',
  );
  const extra = columns(
    'open_date|Open Date|date',
    ...[
      'qty|Qty',
      'lastprice|Last Price',
      'current_value|Current Value',
      'total_invested|Total Invested',
    ].map((column) => `${column}|number`),
    'unrealized_gain|Unrealized Gain|number',
    'unrealized_gainP|Unrealized Gain %|number|%',
  );
  const { tableHeaders, tableData } = stockTable(
    extra,
    rows,
    () => stock,
    ({ portfolio, lot }) => ({
      ...holdingCells(stock, [lot]),
      holding_id: lot.id,
      portfolio_id: portfolio.id,
      portfolio_name: portfolio.name,
      open_date: lot.date,
      openprice: lot.price,
    }),
    about,
  );
  const total = worth(rows.map((row) => row.lot));
  return ok({
    tableHeaders,
    // Spelt with a small letter by this one service.
    tabledata: tableData,
    gainData: {
      DG: { gain: total.oneDayGain, changeP: total.oneDayGainP },
      URG: { gain: total.unrealizedGain, changeP: total.unrealizedGainP },
    },
    currentPrice: stock.price,
  });
};

const quantity = (lots: readonly Lot[], stock: number): number =>
  lots.filter((lot) => lot.stock === stock).reduce((sum, lot) => sum + lot.qty, 0);

const saleForm = (mine: Belongings, call: Call): Answer => {
  const stock = number(call, 'stock_id', -1);
  return ok({
    sellFIFOData: mine.portfolios
      .map((one) => [one.id, one.name, quantity(one.lots, stock)])
      .filter((row) => row[2]),
  });
};

/** Sells from a lot; what is left of it stays. */
const sell = (
  portfolio: Portfolio,
  lot: Lot,
  qty: number,
  soldAt: number,
  soldOn: string,
): void => {
  portfolio.sales.push({ ...lot, id: nextId(), qty, soldAt, soldOn });
  lot.qty = round(lot.qty - qty, 4);
  if (lot.qty <= 0) remove(portfolio.lots, lot);
};

const sellOldestFirst = (portfolio: Portfolio, _mine: Belongings, call: Call): Answer => {
  const stock = number(call, 'stock_id', -1);
  const price = number(call, 'sellPrice');
  let left = number(call, 'qty');
  if (!(left > 0) || !(price > 0)) return refuse(1, 'Please enter quantity and price');
  if (left > quantity(portfolio.lots, stock)) return refuse(1, 'You do not hold that many');
  const lots = portfolio.lots.filter((lot) => lot.stock === stock);
  for (const lot of lots.sort((a, b) => a.date.localeCompare(b.date))) {
    if (left <= 0) break;
    const part = Math.min(lot.qty, left);
    left = round(left - part, 4);
    sell(portfolio, lot, part, price, day(text(call, 'closeDate')));
  }
  return done('Holding sold');
};

const withLot = (
  change: (lot: Lot, portfolio: Portfolio, mine: Belongings, call: Call) => Answer,
): Route =>
  own((mine, call) => {
    for (const portfolio of mine.portfolios) {
      const lot = byId(portfolio.lots, call.fields.holdingId);
      if (lot) return change(lot, portfolio, mine, call);
    }
    return refuse(1, 'No such holding');
  });

const sellLot = (lot: Lot, portfolio: Portfolio, _mine: Belongings, call: Call): Answer => {
  const qty = number(call, 'qty');
  const price = number(call, 'sellPrice');
  if (!(qty > 0) || !(price > 0)) return refuse(1, 'Please enter quantity and price');
  if (qty > lot.qty) return refuse(1, 'You do not hold that many');
  sell(portfolio, lot, qty, price, day(text(call, 'closeDate')));
  return done('Holding sold');
};

const editLot = (lot: Lot, portfolio: Portfolio, mine: Belongings, call: Call): Answer => {
  const bought = purchase(call);
  if (typeof bought === 'string') return refuse(1, bought);
  const target = byId(mine.portfolios, call.fields.portfolioId);
  if (!target) return refuse(1, 'No such portfolio');
  Object.assign(lot, bought);
  remove(portfolio.lots, lot);
  target.lots.push(lot);
  return done('Holding updated');
};

const ABOUT_SALE = columns(
  'id|Transaction|hidden',
  'portfolio_id|Portfolio id|hidden',
  'portfolio|Portfolio|hidden',
);

const SALE_COLUMNS = columns(
  'qty|Quantity|number',
  'open_date|Buy Date|date',
  'close_date|Sell Date|date',
  'cagr|CAGR|number',
  'openprice|Buy Price|number',
  'closeprice|Sell Price|number',
  'total_invested|Total Invested|number',
  'realized_gain|Realized Gain|number',
  'realized_gainP|Realized Gain %|number|%',
  'sold_value|Sold Value|number',
);

const profit = (sale: Sale): number => round((sale.soldAt - sale.price) * sale.qty);

/** Yearly growth; none for shares held less than a year. */
const cagr = ({ date, soldOn, price, soldAt }: Sale): number | null => {
  const years = (Date.parse(soldOn) - Date.parse(date)) / (365.25 * 86_400_000);
  return years >= 1 ? round(((soldAt / price) ** (1 / years) - 1) * 100) : null;
};

const transactions = (mine: Belongings, call: Call): Answer => {
  const [from, to] = [text(call, 'startDate'), text(call, 'endDate')];
  const stock = text(call, 'stock_id');
  const list = chosen(mine, call)
    .flatMap((portfolio) => portfolio.sales.map((sale) => ({ portfolio, sale })))
    .filter(
      ({ sale }) =>
        isWanted(call)(sale) &&
        (!from || sale.soldOn >= day(from)) &&
        (!to || sale.soldOn <= day(to)) &&
        (!stock || String(sale.stock) === stock),
    )
    .sort((a, b) => b.sale.soldOn.localeCompare(a.sale.soldOn));
  const pageNumber = number(call, 'pageNumber');
  const { rows, more } = page(list, pageNumber, 20, 0);
  const spent = list.reduce((sum, { sale }) => sum + sale.price * sale.qty, 0);
  const earned = list.reduce((sum, { sale }) => sum + profit(sale), 0);
  return ok(
    {
      ...stockTable(
        SALE_COLUMNS,
        rows.filter(({ sale }) => instrument(sale.stock)),
        ({ sale }) => instrument(sale.stock) as Instrument,
        ({ portfolio, sale }) => ({
          id: sale.id,
          portfolio_id: portfolio.id,
          portfolio: portfolio.name,
          qty: sale.qty,
          open_date: sale.date,
          close_date: sale.soldOn,
          cagr: cagr(sale),
          openprice: sale.price,
          closeprice: sale.soldAt,
          total_invested: round(sale.price * sale.qty),
          realized_gain: profit(sale),
          realized_gainP: round(((sale.soldAt - sale.price) / sale.price) * 100),
          sold_value: round(sale.soldAt * sale.qty),
        }),
        ABOUT_SALE,
      ),
      totalTraded: round(list.reduce((sum, { sale }) => sum + sale.soldAt * sale.qty, 0)),
      netProfitAbs: round(earned),
      netProfitPercent: spent ? round((earned / spent) * 100) : 0,
    },
    { isNextPage: more, thisPageNumber: pageNumber },
  );
};

const withSale = (
  change: (sale: Sale, portfolio: Portfolio, mine: Belongings, call: Call) => Answer,
): Route =>
  own((mine, call) => {
    for (const portfolio of mine.portfolios) {
      const sale = byId(portfolio.sales, call.fields.transactionId);
      if (sale) return change(sale, portfolio, mine, call);
    }
    return refuse(1, 'No such transaction');
  });

const editSale = (sale: Sale, portfolio: Portfolio, mine: Belongings, call: Call): Answer => {
  const target = byId(mine.portfolios, call.fields.portfolioId);
  if (!target) return refuse(1, 'No such portfolio');
  const [qty, price, soldAt] = ['qty', 'buyPrice', 'sellPrice'].map((name) => number(call, name));
  const [date, soldOn] = [text(call, 'openDate'), text(call, 'closeDate')];
  if (!(qty > 0) || !(price > 0) || !(soldAt > 0)) return refuse(1, 'Please enter valid figures');
  if (!DATE.test(date) || !DATE.test(soldOn)) return refuse(1, 'Please enter valid dates');
  Object.assign(sale, { qty, price, soldAt, date: day(date), soldOn: day(soldOn) });
  remove(portfolio.sales, sale);
  target.sales.push(sale);
  const msg = 'Transaction updated';
  return done(msg, {
    msg,
    transData: {
      buyDate: sale.date,
      sellDate: sale.soldOn,
      buyPrice: sale.price,
      sellPrice: sale.soldAt,
      qty: sale.qty,
    },
  });
};

const undoSale = (sale: Sale, portfolio: Portfolio): Answer => {
  remove(portfolio.sales, sale);
  const { soldAt: _at, soldOn: _on, ...lot } = sale;
  portfolio.lots.push({ ...lot, id: nextId() });
  return done('Sale undone');
};

export const portfolioRoutes: Routes = {
  'portfolio/list/': personal((call) => ok({ portfolioList: portfolioEntries(call) })),
  'portfolio/add/': own(addPortfolio),
  'portfolio/edit/': withPortfolio(editPortfolio),
  'portfolio/delete/': withPortfolio((portfolio, mine) => {
    remove(mine.portfolios, portfolio);
    return done('Portfolio deleted');
  }),
  'portfolio/addHolding/': withPortfolio(addHolding),
  'portfolio/holdings/v2/': own(holdings),
  'portfolio/holdings/list/': own(entries),
  'portfolio/sellFIFO/details/': own(saleForm),
  'portfolio/sellFIFO/': withPortfolio(sellOldestFirst),
  'portfolio/sellHolding/': withLot(sellLot),
  'portfolio/editHolding/': withLot(editLot),
  'portfolio/holding/delete/': withLot((lot, portfolio) => {
    remove(portfolio.lots, lot);
    return done('Holding deleted');
  }),
  'portfolio/transactions/': own(transactions),
  'portfolio/editTransaction/': withSale(editSale),
  'portfolio/transaction/delete/': withSale(undoSale),
};
