// The events calendar.
import { daysBefore } from './market/calendar.ts';
import { dayLabel, eventsIn } from './market/events.ts';
import { type Answer, type Call, ok, type Routes, text } from './route.ts';
import { scoreCells } from './rows.ts';
import { stocksOfPath } from './universes.ts';

const RANGES: Record<string, [from: number, to: number]> = {
  today: [0, 0],
  yesterday: [-1, -1],
  'this-week': [0, 7],
  'next-month': [0, 30],
  'this-year': [0, 365],
};

const MOST = 60;

/** Day-month-year, as this one service takes it. */
const day = (value: string): string => value.split('-').reverse().join('-');

const calendar = (call: Call): Answer => {
  const today = new Date().toISOString().slice(0, 10);
  const range = RANGES[text(call, 'range_type')];
  const [from, to] = range
    ? range.map((days) => daysBefore(today, -days))
    : [day(text(call, 'start_date')), day(text(call, 'end_date')) || '9999'];
  const universe = text(call, 'stock_group');
  const stocks = universe ? stocksOfPath(call, universe) : undefined;
  const found = eventsIn(call.country).filter(
    (event) =>
      event.day >= (from ?? '') &&
      event.day <= (to ?? '') &&
      (!stocks || stocks.includes(event.stock)),
  );
  return ok({
    eventsData: Object.fromEntries(
      found.slice(0, MOST).map((event, place) => {
        const { d_color: dColor, v_color: vColor, m_color: mColor } = scoreCells(event.stock);
        const record = {
          stock_id: event.stock.id,
          stock_name: event.stock.name,
          eventType: event.kind,
          eventSubType: event.kind,
          uiDate: event.day,
          uiDateLabel: dayLabel(event.kind),
          purpose: event.purpose,
          remarks: event.remarks,
          dColor,
          vColor,
          mColor,
        };
        return [`event-${place}`, [record]];
      }),
    ),
    curtailMsg:
      found.length > MOST
        ? `These are the first ${MOST} events. Choose a shorter period to see all of it.`
        : '',
  });
};

export const eventRoutes: Routes = { 'events/calendar-v2/': calendar };
