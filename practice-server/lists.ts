// Watchlists and portfolios. They live in memory, per account; portfolios also per country.
import { type Account, belongings } from './accounts.ts';
import {
  type Belongings,
  type Lot,
  newPortfolio,
  newWatchlist,
  nextId,
  type Portfolio,
  type Sale,
  type Watchlist,
  worth,
} from './belongings.ts';
import { portfolioEntries, watchedIds, watchlistEntries } from './home.ts';
import { moment, sessions } from './market/calendar.ts';
import { scoresOf } from './market/facts.ts';
import { historyOf, type Instrument, instrument, quote } from './market/market.ts';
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
import { flagsById, priceCells, stockTable } from './rows.ts';

export const ownOf = (call: Call): Belongings => belongings(call.account as Account, call.country);

const own = (answer: (mine: Belongings, call: Call) => Answer): Route =>
  personal((call) => answer(ownOf(call), call));

const done = (statusDescription: string, body: unknown = {}): Answer =>
  ok(body, { statusDescription });

const byId = <T extends { id: number }>(list: readonly T[], id: unknown): T | undefined =>
  list.find((one) => String(one.id) === String(id));

const remove = <T>(list: T[], item: T): void => {
  const place = list.indexOf(item);
  if (place >= 0) list.splice(place, 1);
};

// Watchlists

const trends = (list: Watchlist) => {
  const changes = list.stocks.flatMap((id) => {
    const one = instrument(id);
    return one ? [quote(one).changeP] : [];
  });
  return {
    gainersCount: changes.filter((change) => change > 0).length,
    losersCount: changes.filter((change) => change < 0).length,
  };
};

const allWatchlists = (mine: Belongings, call: Call): Answer => {
  const stock = number(call, 'stock_id', -1);
  return ok({
    watchlists: watchlistEntries(call),
    activeInWatchlist: mine.watchlists
      .filter((one) => one.stocks.includes(stock))
      .map((one) => one.id),
    watchlistsV2: mine.watchlists.map((one) => ({
      watchlistId: one.id,
      watchlistName: one.name,
      watchlistDesc: one.description,
      watchlistCount: one.stocks.length,
      ...trends(one),
    })),
  });
};

const addWatchlist = (mine: Belongings, call: Call): Answer => {
  const name = text(call, 'watchlistTitle');
  if (!name) return refuse(1, 'Please enter a title');
  if (mine.watchlists.some((one) => one.name.toLowerCase() === name.toLowerCase())) {
    return refuse(1, 'A watchlist with this name already exists');
  }
  const list = newWatchlist(name, text(call, 'watchlistDesc'));
  mine.watchlists.push(list);
  return done('Watchlist created', { watchlistId: list.id });
};

/** Does something with the watchlist that the request names. */
const withWatchlist = (change: (list: Watchlist, mine: Belongings, call: Call) => Answer): Route =>
  own((mine, call) => {
    const list = byId(mine.watchlists, call.fields.watchlistId);
    return list ? change(list, mine, call) : refuse(1, 'No such watchlist');
  });

const push = (list: Watchlist, _mine: Belongings, call: Call): Answer => {
  const one = instrument(call.fields.stock_id);
  if (!one) return refuse(1, 'No such stock');
  if (list.stocks.includes(one.id)) return refuse(1, `${one.name} is already in ${list.name}`);
  list.stocks.push(one.id);
  return done(`Added to ${list.name}`);
};

const pop = (list: Watchlist, _mine: Belongings, call: Call): Answer => {
  const stock = number(call, 'stock_id', -1);
  if (!list.stocks.includes(stock)) return refuse(1, `This stock is not in ${list.name}`);
  remove(list.stocks, stock);
  return done(`Removed from ${list.name}`);
};

/** The filters that the remote settings offer over a list of stocks. */
export const filtered = (stocks: Instrument[], filter: number): Instrument[] => {
  const size = (one: Instrument) => (one.price * one.shares) / one.country.sizeUnit;
  const tests: Record<number, (one: Instrument) => boolean> = {
    11: (one) => size(one) >= 100_000,
    12: (one) => size(one) >= 20_000 && size(one) < 100_000,
    13: (one) => size(one) < 20_000,
    21: (one) => scoresOf(one).dColor === 'positive',
    22: (one) => scoresOf(one).vColor === 'positive',
    23: (one) => scoresOf(one).mColor === 'positive',
    31: (one) => quote(one).changeP > 0,
    32: (one) => quote(one).changeP < 0,
  };
  const test = tests[filter];
  return test ? stocks.filter(test) : stocks;
};

const watchlistTable = (list: Watchlist, _mine: Belongings, call: Call): Answer => {
  const stocks = filtered(
    list.stocks.flatMap((id) => instrument(id) ?? []),
    number(call, 'filterListId'),
  );
  const extra = columns(
    'currentPrice|Current Price|number',
    'day_changeP|Day Change %|number|%',
    'day_change|Day Change|number',
    'change_since_added|Change% Since Added|number|%',
    'month_changeP|Month Change %|number|%',
    'year_changeP|Year Change %|number|%',
    'vol_day|Day Volume|number',
    'addedPrice|Added Price|number',
    'addedDate|Added on|date',
    'daysSinceAdded|Days since added',
  );
  // The lists don't keep when a stock came in; a month ago is as good a day as any.
  const added = (one: Instrument) => Math.min(21, one.age - 1);
  return ok({
    ...stockTable(
      extra,
      stocks,
      (one) => one,
      (one) => {
        const then = historyOf(one).close[added(one)] ?? one.price;
        return {
          ...priceCells(one),
          addedPrice: then,
          addedDate: sessions(one.country)[added(one)],
          daysSinceAdded: '1 month',
          change_since_added: round(((one.price - then) / then) * 100),
        };
      },
    ),
    stocksMetaData: flagsById(stocks, call.origin),
    cardColumnOrder: [
      'get_full_name',
      'currentPrice',
      'day_changeP',
      'change_since_added',
      'month_changeP',
      'year_changeP',
      'vol_day',
    ],
  });
};

// Portfolios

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

const holdingsOf = (portfolios: readonly Portfolio[]): Holding[] => {
  const holdings = new Map<number, Holding>();
  for (const lot of portfolios.flatMap((one) => one.lots)) {
    const stock = instrument(lot.stock);
    if (!stock) continue;
    const holding = holdings.get(stock.id) ?? { stock, lots: [] };
    holding.lots.push(lot);
    holdings.set(stock.id, holding);
  }
  return [...holdings.values()];
};

const HOLDING_COLUMNS = columns(
  'shortname|Short Name|hidden',
  'default_exchange|Exchange|hidden',
  'lastprice_date|Price date|hidden',
  'qty|Qty|number',
  'lastprice|Last Price|number',
  'current_value|Current Value|number',
  'total_invested|Total Invested|number',
  'unrealized_gain|Unrealized Gain|number',
  'unrealized_gainP|Unrealized Gain %|number|%',
  'day_change|Day P&L|number',
  'day_changeP|Day P&L %|number|%',
);

const holdingCells = (stock: Instrument, lots: Lot[]) => {
  const value = worth(lots);
  return {
    shortname: stock.nse || stock.bse,
    default_exchange: stock.nse ? stock.country.exchange : 'BSE',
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

/** The portfolios that a request is about: those it names, or all. Funds are not held here yet. */
const chosen = (mine: Belongings, call: Call): Portfolio[] => {
  if (call.fields.portfolioType === 'MF') return [];
  const ids = call.fields.portfolioIds;
  return Array.isArray(ids) && ids.length
    ? mine.portfolios.filter((one) => ids.map(String).includes(String(one.id)))
    : mine.portfolios;
};

const holdings = (mine: Belongings, call: Call): Answer => {
  const all = holdingsOf(chosen(mine, call));
  const kept = filtered(
    all.map((one) => one.stock),
    number(call, 'filterListId'),
  );
  const list = all.filter((one) => kept.includes(one.stock));
  const total = worth(list.flatMap((one) => one.lots));
  const changes = list.map((one) => quote(one.stock).changeP);
  return ok({
    ...stockTable(
      HOLDING_COLUMNS,
      list,
      (one) => one.stock,
      (one) => holdingCells(one.stock, one.lots),
    ),
    stocksMetaData: flagsById(
      list.map((one) => one.stock),
      call.origin,
    ),
    isFilterData: false,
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
  const extra = columns(
    'holding_id|Holding id|hidden',
    'portfolio_id|Portfolio id|hidden',
    'portfolio_name|Portfolio|hidden',
    'open_date|Open Date|date',
    'openprice|Open Price|number',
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

const withLot = (change: (lot: Lot, portfolio: Portfolio, call: Call) => Answer): Route =>
  own((mine, call) => {
    for (const portfolio of mine.portfolios) {
      const lot = byId(portfolio.lots, call.fields.holdingId);
      if (lot) return change(lot, portfolio, call);
    }
    return refuse(1, 'No such holding');
  });

const sellLot = (lot: Lot, portfolio: Portfolio, call: Call): Answer => {
  const qty = number(call, 'qty');
  const price = number(call, 'sellPrice');
  if (!(qty > 0) || !(price > 0)) return refuse(1, 'Please enter quantity and price');
  if (qty > lot.qty) return refuse(1, 'You do not hold that many');
  sell(portfolio, lot, qty, price, day(text(call, 'closeDate')));
  return done('Holding sold');
};

const editLot = (lot: Lot, _portfolio: Portfolio, call: Call): Answer => {
  const bought = purchase(call);
  if (typeof bought === 'string') return refuse(1, bought);
  Object.assign(lot, bought);
  return done('Holding updated');
};

const SALE_COLUMNS = columns(
  'id|Transaction|hidden',
  'portfolio_id|Portfolio id|hidden',
  'portfolio_name|Portfolio',
  'qty|Qty|number',
  'buyDate|Buy Date|date',
  'buyPrice|Buy Price|number',
  'sellDate|Sell Date|date',
  'sellPrice|Sell Price|number',
  'profit|Realized P&L|number',
  'profitP|Realized P&L %|number|%',
);

const profit = (sale: Sale): number => round((sale.soldAt - sale.price) * sale.qty);

const transactions = (mine: Belongings, call: Call): Answer => {
  const [from, to] = [text(call, 'startDate'), text(call, 'endDate')];
  const stock = text(call, 'stock_id');
  const list = chosen(mine, call)
    .flatMap((portfolio) => portfolio.sales.map((sale) => ({ portfolio, sale })))
    .filter(
      ({ sale }) =>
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
          portfolio_name: portfolio.name,
          qty: sale.qty,
          buyDate: sale.date,
          buyPrice: sale.price,
          sellDate: sale.soldOn,
          sellPrice: sale.soldAt,
          profit: profit(sale),
          profitP: round(((sale.soldAt - sale.price) / sale.price) * 100),
        }),
      ),
      totalTraded: round(list.reduce((sum, { sale }) => sum + sale.soldAt * sale.qty, 0)),
      netProfitAbs: round(earned),
      netProfitPercent: spent ? round((earned / spent) * 100) : 0,
    },
    { isNextPage: more, thisPageNumber: pageNumber },
  );
};

const withSale = (change: (sale: Sale, portfolio: Portfolio, call: Call) => Answer): Route =>
  own((mine, call) => {
    for (const portfolio of mine.portfolios) {
      const sale = byId(portfolio.sales, call.fields.transactionId);
      if (sale) return change(sale, portfolio, call);
    }
    return refuse(1, 'No such transaction');
  });

const editSale = (sale: Sale, _portfolio: Portfolio, call: Call): Answer => {
  sale.qty = number(call, 'qty', sale.qty);
  sale.price = number(call, 'buyPrice', sale.price);
  sale.soldAt = number(call, 'sellPrice', sale.soldAt);
  sale.date = day(text(call, 'openDate') || sale.date);
  sale.soldOn = day(text(call, 'closeDate') || sale.soldOn);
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

export const listRoutes: Routes = {
  'watchlist/display/with-count/': own(allWatchlists),
  'watchlist/fetchactive/': personal((call) => ok({ stock_id_List: watchedIds(call) })),
  'watchlist/add/': own(addWatchlist),
  'watchlist/push/': withWatchlist(push),
  'watchlist/pop/': withWatchlist(pop),
  'watchlist/edit/': withWatchlist((list, _mine, call) => {
    list.name = text(call, 'watchlistTitle') || list.name;
    list.description = text(call, 'watchlistDesc');
    return done('Watchlist updated');
  }),
  'watchlist/delete/': withWatchlist((list, mine) => {
    remove(mine.watchlists, list);
    return done('Watchlist deleted');
  }),
  'watchlist/tabledata/global/': withWatchlist(watchlistTable),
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
