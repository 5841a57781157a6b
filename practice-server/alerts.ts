// Alerts on single stocks, those that have fired, and the market's insights.
import type { StockAlert } from './belongings.ts';
import { insights } from './home.ts';
import { ownOf } from './lists.ts';
import { longDate, sessions } from './market/calendar.ts';
import { moodOfChange, movingAverage, reportsOn } from './market/facts.ts';
import { changeP, historyOf, type Instrument, instrument, quote } from './market/market.ts';
import { round } from './market/random.ts';
import {
  type Answer,
  type Call,
  columns,
  number,
  ok,
  page,
  personal,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { closingTime, stockTable } from './rows.ts';

const sameAlert = (a: StockAlert, b: StockAlert): boolean =>
  a.stock === b.stock && a.type === b.type && a.period === b.period;

const named = (call: Call): StockAlert | null => {
  const one = instrument(call.fields.stock_id);
  const type = text(call, 'alertType');
  if (!one || !['price', 'volume', 'sma', 'research_report'].includes(type)) return null;
  return {
    stock: one.id,
    type,
    period: text(call, 'alertPeriod'),
    threshold: text(call, 'threshold'),
  };
};

const change =
  (adds: boolean) =>
  (call: Call): Answer => {
    const alert = named(call);
    if (!alert) return refuse(1, 'This alert is not known');
    const mine = ownOf(call);
    // A stock has one alert for each kind and period; a new one takes the old one's place.
    mine.alerts = mine.alerts.filter((one) => !sameAlert(one, alert));
    if (adds) mine.alerts.push(alert);
    return ok({}, { statusDescription: adds ? 'Alert added' : 'Alert removed' });
  };

const active = (call: Call): Answer => {
  const stock = number(call, 'stock_id', -1);
  const mine = ownOf(call).alerts.filter((alert) => alert.stock === stock);
  const ofType = (type: string) => mine.filter((alert) => alert.type === type);
  const body: Record<string, unknown> = {};
  if (ofType('price').length) {
    body.price = Object.fromEntries(
      ofType('price').map((one) => [one.period, Number(one.threshold)]),
    );
  }
  if (ofType('volume').length) {
    // "3x" comes in, the bare number goes out.
    body.volume = Object.fromEntries(
      ofType('volume').map((one) => [one.period, [Number.parseInt(one.threshold, 10)]]),
    );
  }
  if (ofType('sma').length) body.sma = ofType('sma').map((one) => Number(one.period));
  if (ofType('research_report').length) body.research_report = true;
  return ok(body);
};

const readTarget = (call: Call): Answer => {
  const one = instrument(call.rest[0]);
  if (!one) return refuse(1, 'No such stock');
  const target = ownOf(call).targets.get(one.id);
  const now = quote(one);
  return ok({
    risesAboveprice: target?.rises ?? null,
    abovePriceToggleActive: target?.rises !== undefined,
    abovePercentage: 20,
    fallsBelowprice: target?.falls ?? null,
    belowPriceToggleActive: target?.falls !== undefined,
    belowPercentage: 5,
    day_low: now.low,
    day_high: now.high,
    currentPrice: now.price,
  });
};

const saveTarget = (call: Call): Answer => {
  const one = instrument(call.fields.stockpk);
  if (!one) return refuse(1, 'No such stock');
  const { targets } = ownOf(call);
  const target = targets.get(one.id) ?? {};
  const action = text(call, 'action');
  const rises = 'risesAbove' in call.fields;
  const price = number(call, rises ? 'risesAbove' : 'fallsBelow', Number.NaN);
  if (action === 'resetmax') delete target.rises;
  else if (action === 'resetmin') delete target.falls;
  else if (!(price > 0)) return refuse(1, 'Please enter a valid price');
  else if (rises) {
    if (price <= one.price) return refuse(1, 'The price must be above the current price');
    target.rises = price;
  } else {
    if (price >= one.price) return refuse(1, 'The price must be below the current price');
    target.falls = price;
  }
  if (target.rises === undefined && target.falls === undefined) targets.delete(one.id);
  else targets.set(one.id, target);
  return ok({}, { statusDescription: action ? 'Alert removed' : 'Price alert saved' });
};

const TRIGGERED = columns(
  'alertType|Type',
  'alertPeriod|Period',
  'threshold|Threshold',
  'triggered|Triggered',
  'insights|Insights',
  'dayTypeValue|Day|number',
  'periodCloseValue|Period|number',
  'periodChangeValue|Change',
  'metadata|More|hidden',
);

const PERIODS = { Day: 'day', Week: 'week', Month: 'month' } as const;

const priceFired = (one: Instrument, alert: StockAlert) => {
  const month = changeP(one, PERIODS[alert.period as keyof typeof PERIODS] ?? 'month') ?? 0;
  return {
    dayTypeValue: one.price,
    periodCloseValue: round(one.price / (1 + month / 100)),
    periodChangeValue: `${month} %`,
    insights: `The price changed by ${month}% within a ${alert.period.toLowerCase()}.`,
  };
};

const averageFired = (one: Instrument, alert: StockAlert) => {
  const average = movingAverage(one, Number(alert.period) || 50) ?? one.price;
  const word = one.price >= average ? 'ABOVE' : 'BELOW';
  return {
    dayTypeValue: one.price,
    periodCloseValue: average,
    periodChangeValue: word,
    threshold: word.toLowerCase(),
    insights: `The price crossed ${word.toLowerCase()} its average of ${alert.period} days.`,
  };
};

const volumeFired = (one: Instrument) => {
  const { volume } = historyOf(one);
  const past = volume.subarray(0, 21);
  const usual = past.reduce((sum, value) => sum + value, 0) / past.length;
  const times = round((volume[0] ?? 0) / usual);
  return {
    dayTypeValue: volume[0],
    periodCloseValue: Math.round(usual),
    periodChangeValue: String(times),
    insights: `${times} times the usual number of shares changed hands.`,
  };
};

const reportFired = (one: Instrument, origin: string) => {
  const [report] = reportsOn(one);
  if (!report) return { insights: '' };
  return {
    insights: report.title,
    metadata: {
      reco_type: report.call,
      target_price: report.target,
      page_url: `${origin}/mapp/webview/report/${report.id}/`,
      pdf_url: `${origin}/files/report-${report.id}.pdf`,
      priceUpgrade: report.target > one.price,
      priceDowngrade: report.target < one.price,
    },
  };
};

const fired = (call: Call): Answer => {
  const type = text(call, 'alertType');
  const mine = ownOf(call).alerts.filter(
    (alert) => type === 'Latest Triggered' || alert.type === type,
  );
  const pageNumber = number(call, 'pageNumber');
  const perPage = Math.max(1, number(call, 'perPageCount', 20));
  const { rows, more } = page(mine, pageNumber, perPage, 0);
  const tableOfAlerts = stockTable(
    TRIGGERED,
    rows.filter((alert) => instrument(alert.stock)),
    (alert) => instrument(alert.stock) as Instrument,
    (alert) => {
      const one = instrument(alert.stock) as Instrument;
      const details = {
        price: () => priceFired(one, alert),
        sma: () => averageFired(one, alert),
        volume: () => volumeFired(one),
        research_report: () => reportFired(one, call.origin),
      }[alert.type];
      return {
        alertType: alert.type,
        alertPeriod: alert.period,
        threshold: alert.threshold,
        triggered: longDate(sessions(one.country)[0] as string),
        ...details?.(),
      };
    },
  );
  return ok({ ...tableOfAlerts, isNextPage: more, pageNumber, perPageCount: perPage });
};

const notifications = ({ country, origin }: Call): Answer =>
  ok({
    notificationsList: insights(country, origin).map(({ stock, label, screenRedirectUrl }) => ({
      stockName: stock.name,
      timeStamp: closingTime(stock),
      notification: `${stock.name} ${quote(stock).changeP >= 0 ? 'rose' : 'fell'} by ${Math.abs(quote(stock).changeP)}%. ${label}.`,
      label: 'Price',
      nColor: moodOfChange(quote(stock).changeP),
      screenRedirectUrl,
    })),
  });

export const alertRoutes: Routes = {
  'stock/alert/add/': personal(change(true)),
  'stock/alert/delete/': personal(change(false)),
  'stock/alert/active/': personal(active),
  'stock/alert/getStockPriceAlert/': { answer: readTarget, personal: true, textStatus: true },
  'stock/alert/setStockPriceAlert/': { answer: saveTarget, personal: true, textStatus: true },
  'alert/my-alerts/v2/': personal(fired),
  'notifications/my-notifications/': notifications,
};
