// Bulk and block deals and insider trades: of a stock, of an investor, of the whole market.
import { sessions } from './market/calendar.ts';
import { type BulkDeal, deals, type InsiderTrade } from './market/deals.ts';
import { investor } from './market/holders.ts';
import { type Instrument, instrument } from './market/market.ts';
import { round } from './market/random.ts';
import { type Answer, type Call, columns, ok, type Routes, refuse, text } from './route.ts';
import { single, stockTable } from './rows.ts';
import { headline } from './stock.ts';

const BULK = columns(
  'date|Date|date',
  'client_name|Client Name',
  'exchange|Exchange',
  'get_deal_type_display|Deal Type',
  'get_action_display|Action',
  'quantity|Quantity|number',
  'price|Price|number',
  'traded_percent|% Traded|number|%',
);

const INSIDER = columns(
  'report_date|Date|date',
  'actor|Client Name',
  'actor_category_text|Category',
  'security_type_text|Security',
  'transaction_type_text|Action',
  'get_sast_type_display|Type',
  'mode|Mode',
  'holding_change|Quantity|number',
  'holdingP_change|% Traded|number|%',
  'holding_after|Holding after|number',
  'average_price|Price|number',
  'transaction_value|Value|number',
  'percent|Sign|hidden',
);

export const bulkTable = (list: readonly BulkDeal[]) =>
  stockTable(
    BULK,
    list,
    (deal) => deal.stock,
    (deal) => ({
      date: sessions(deal.stock.country)[deal.sessionsAgo],
      client_name: deal.client,
      exchange: deal.stock.nse ? deal.stock.country.exchange : 'BSE',
      get_deal_type_display: deal.kind,
      get_action_display: deal.action,
      quantity: deal.quantity,
      price: deal.price,
      traded_percent: deal.traded,
    }),
  );

export const insiderTable = (list: readonly InsiderTrade[]) =>
  stockTable(
    INSIDER,
    list,
    (trade) => trade.stock,
    (trade) => ({
      report_date: sessions(trade.stock.country)[trade.sessionsAgo],
      actor: trade.actor,
      actor_category_text: trade.category,
      security_type_text: 'Equity Shares',
      transaction_type_text: trade.action,
      get_sast_type_display: trade.substantial ? 'SAST' : 'Insider Trading',
      mode: trade.mode,
      holding_change: Math.abs(trade.change),
      holdingP_change: trade.changeP,
      holding_after: trade.after,
      average_price: trade.price,
      transaction_value: round(
        (Math.abs(trade.change) * trade.price) / trade.stock.country.sizeUnit,
      ),
      percent: trade.changeP,
    }),
  );

/** Without a stock the answer is about the whole market. */
const ofStock = (call: Call): Instrument | null | undefined => {
  const id = text(call, 'stock_id');
  return id ? instrument(id) : null;
};

const balance = (one: Instrument, list: readonly InsiderTrade[]): string[] => {
  if (!list.length) return [];
  const net = list.reduce((sum, trade) => sum + trade.change, 0);
  return [
    `Insiders ${net >= 0 ? 'bought' : 'sold'} ${Math.abs(net).toLocaleString(one.country.locale)} shares of ${one.name} on balance.`,
  ];
};

const bulk = (call: Call): Answer => {
  const one = ofStock(call);
  if (one === undefined) return refuse(1, 'No such stock');
  const list = deals(one?.country ?? call.country).bulk.filter(
    (deal) => !one || deal.stock === one,
  );
  return ok({
    ...(one ? single(headline(one)) : {}),
    ...bulkTable(list.slice(0, 60)),
    insight: [],
  });
};

const insider = (call: Call): Answer => {
  const one = ofStock(call);
  if (one === undefined) return refuse(1, 'No such stock');
  const list = deals(one?.country ?? call.country).insider.filter(
    (trade) => !one || trade.stock === one,
  );
  return ok({
    ...(one ? single(headline(one)) : {}),
    ...insiderTable(list.slice(0, 60)),
    insight: one ? balance(one, list) : [],
  });
};

/** An investor is named by id or by a text that must occur in the name. */
const dealer = (call: Call): { name: string; isHim: (name: string) => boolean } => {
  const known = investor(text(call, 'superstarId'));
  const wanted = known?.name ?? text(call, 'searchString');
  return {
    name: wanted,
    isHim: (name) => !!wanted && name.toLowerCase().includes(wanted.toLowerCase()),
  };
};

export const dealRoutes: Routes = {
  'stock/bulk-block-deals-stock/': bulk,
  'stock/insider-trading-sast-stock/v2/': insider,
  'superstar/bulk-block-deals/': (call) => {
    const { name, isHim } = dealer(call);
    const list = deals(call.country).bulk.filter((deal) => isHim(deal.client));
    return ok({ ...bulkTable(list), superstarData: { name } });
  },
  'superstar/insider-trading-sast/': (call) => {
    const { name, isHim } = dealer(call);
    const list = deals(call.country).insider.filter((trade) => isHim(trade.actor));
    return ok({ ...insiderTable(list), superstarData: { name } });
  },
};
