// Which alert e-mails a user gets, and the daily spreadsheets that come with two of them.
import { ownOf } from './lists.ts';
import { longDate, sessions } from './market/calendar.ts';
import { deals } from './market/deals.ts';
import type { CountryRow } from './market/names.ts';
import { type Answer, type Call, ok, personal, type Routes, refuse } from './route.ts';

const KEYS = [
  'ss_hourly_alert',
  'ss_daily_alert',
  'ss_weekly_alert',
  'daily_deals_alert',
  'rr_hourly_alert',
  'rr_daily_alert',
  'research_reports_alert',
  'ec_hourly_alert',
  'ec_daily_alert',
  'upcoming_events_alert',
  'ca_hourly_alert',
  'ca_daily_alert',
];

/** Clears two alerts at once; it cannot be set. */
const BOTH: Record<string, string[]> = {
  ec_alert_both: ['ec_hourly_alert', 'ec_daily_alert'],
  ca_alert_both: ['ca_hourly_alert', 'ca_daily_alert'],
};

const DESCRIPTIONS = {
  rapid_results: 'The results of your companies, minutes after they have been filed.',
  research_reports: 'What brokers have published about your companies during the day.',
  conference_earnings_calls: 'Transcripts and recordings of calls with the management.',
  events: 'Board meetings, results and dividends of the days to come.',
  corporate_announcements: 'Everything that your companies tell the exchange.',
};

const SHEETS = 5;

/** The last days on which anything was traded in bulk, each with its spreadsheet. */
const sheetsOf = (country: CountryRow, origin: string, kind: string) =>
  [...new Set(deals(country).bulk.map((deal) => deal.sessionsAgo))].slice(0, SHEETS).map((day) => ({
    deal_date: longDate(sessions(country)[day] as string),
    deal_url: `${origin}/files/${kind}-${day}.xlsx`,
  }));

const statusOf = (call: Call) =>
  Object.fromEntries(KEYS.map((key) => [key, !!call.account && ownOf(call).emailAlerts.has(key)]));

/** Guests may look at it, too: all alerts are off then. */
const read = (call: Call): Answer => {
  const { country, origin } = call;
  const letter = (name: string) => `${origin}/mapp/webview/alert-email/${name}/`;
  const superstarData = sheetsOf(country, origin, 'superstars');
  const dealsData = sheetsOf(country, origin, 'deals');
  return ok({
    alertStatus: statusOf(call),
    superstarData,
    dealsData,
    urlsObj: {
      superstar_sample_excel: superstarData.at(-1)?.deal_url,
      daily_deals_sample_excel: dealsData.at(-1)?.deal_url,
      rapid_results: letter('rapid_results'),
      research_reports: `${origin}/research-reports/`,
      conference_earnings_calls: letter('conference_earnings_calls'),
      events: letter('events'),
      corporate_announcements: letter('corporate_announcements'),
    },
    description_dict: DESCRIPTIONS,
  });
};

const turn =
  (on: boolean) =>
  (call: Call): Answer => {
    const key = call.rest[0] ?? '';
    const keys = KEYS.includes(key) ? [key] : on ? undefined : BOTH[key];
    if (!keys) return refuse(1, 'There is no such alert');
    const { emailAlerts } = ownOf(call);
    for (const one of keys) {
      if (on) emailAlerts.add(one);
      else emailAlerts.delete(one);
    }
    const statusDescription = on ? 'Alert has been set' : 'Alert has been removed';
    return ok({ alertStatus: statusOf(call) }, { statusDescription });
  };

export const emailAlertRoutes: Routes = {
  'get-email-alerts/': read,
  'set-email-alerts/set/': personal(turn(true)),
  'set-email-alerts/clear/': personal(turn(false)),
};
