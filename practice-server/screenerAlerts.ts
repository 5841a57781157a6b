// The alerts that a user has set on screeners, and what they have found on each day.
import { ownOf } from './lists.ts';
import { longDate, sessions } from './market/calendar.ts';
import { type Instrument, instrument } from './market/market.ts';
import { runsOf } from './market/screenRuns.ts';
import type { Screen } from './market/screens.ts';
import { type Answer, type Call, columns, ok, personal, type Routes, refuse } from './route.ts';
import { closingTime, IDENTITY, identity, table } from './rows.ts';
import { ALERT_HEADERS, alertChoices, alertRow, findScreen } from './screeners.ts';

/**
 * Screeners whose id divides by 3 get an empty address. describe in screeners.ts follows the same
 * rule, so both must change together for a screener to look alike in either reply.
 */
const iconOf = (screen: Screen, origin: string): string =>
  screen.id % 3 ? `${origin}/pictures/badge/${screen.tag}.png` : '';

const active = (call: Call): Answer => {
  // Alerts are kept under the id of their screener. An id that no longer leads to one is dropped
  // here, so the refusal below also comes when only such alerts are left.
  const screens = [...ownOf(call).screenerAlerts.keys()].flatMap(
    (id) => findScreen(call, id) ?? [],
  );
  if (!screens.length) return refuse(1, 'No Active Alerts');
  // The icon's header is added last, and so is its cell on each row, since cells are matched to
  // headers by position alone.
  return ok({
    alertHeaders: [...ALERT_HEADERS, ...columns('iconURL|Icon|hidden')],
    alertData: screens.map((screen) => [...alertRow(call, screen), iconOf(screen, call.origin)]),
    ...alertChoices(call),
  });
};

const RUNS = columns('runTime|Time', 'flagMessage|Note', 'Entries', 'Exits', 'Active');

const keysOf = (list: readonly Instrument[]): number[] => list.map((one) => one.id);

const history = (call: Call): Answer => {
  const screen = findScreen(call, call.fields.screenPk);
  if (!screen) return refuse(1, 'No such screener');
  const { country } = call;
  // The closing time is taken from the first stock still in the screener; a run that holds none
  // shows its date only. The note appears just when nothing entered and nothing left.
  const runs = runsOf(screen, country).map(({ sessionsAgo, entries, exits, active: all }) => {
    const close = all[0] ? `, ${closingTime(all[0])}` : '';
    return {
      runTime: `${longDate(sessions(country)[sessionsAgo] as string)}${close}`,
      flagMessage: entries.length + exits.length ? null : 'No change since the run before',
      Entries: keysOf(entries),
      Exits: keysOf(exits),
      Active: keysOf(all),
    };
  });
  const { tableHeaders: alertHeaders, tableData: alertData } = table(RUNS, runs);
  return ok({ alertHeaders, alertData });
};

const MOST_STOCKS = 50;

/** Some facts on the stocks that are asked for. */
const parameters = (call: Call): Answer => {
  const keys = Array.isArray(call.fields.stockPkList) ? call.fields.stockPkList : [];
  // Counted on the keys as sent, before any lookup: of 60 keys the first 50 are tried, and unknown
  // ones among them leave fewer rows without later keys moving up. Anything but a list counts as
  // no keys.
  const isCurtailed = keys.length > MOST_STOCKS;
  return ok({
    ...table(
      IDENTITY,
      keys.slice(0, MOST_STOCKS).flatMap((key) => {
        const one = instrument(key);
        return one ? [identity(one)] : [];
      }),
    ),
    isCurtailed,
    curtailMsg: isCurtailed ? `Showing the first ${MOST_STOCKS} stocks` : '',
  });
};

export const screenerAlertRoutes: Routes = {
  'screeners/alert/user-active-alerts/': personal(active),
  'screeners/alert/get-alert-history/': personal(history),
  'getCustomParameters/': parameters,
};
