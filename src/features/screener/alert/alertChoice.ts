import { DISABLE } from '../screenerService';
import type { AlertGroup, ScreenerAlertRecord } from '../types';
import type { SelectEntry } from './SelectField';

/** What the alert of a screener may be set to. */
export interface AlertOffer {
  allowed?: readonly string[];
  criteria?: readonly string[];
  stockGroups?: Record<string, AlertGroup[]>;
  stockGroupOrderList?: readonly string[];
  /** The screener runs on one universe only. */
  isWatchlistScreen?: boolean;
}

export interface AlertChoice {
  interval?: SelectEntry;
  group?: SelectEntry;
  criteria?: SelectEntry;
}

export interface AlertForm {
  entries: Record<keyof AlertChoice, SelectEntry[]>;
  /** What is sent unless the user picks something else. */
  start: AlertChoice;
  isGroupFixed: boolean;
}

const NO_FORM: AlertForm = {
  entries: { interval: [], group: [], criteria: [] },
  start: {},
  isGroupFixed: false,
};

/** Where a screener has no alert yet. */
const START = {
  interval: { id: 'daily', name: 'Daily' },
  group: { id: 'all', name: 'All Stocks' },
  criteria: { id: 'Entry & Exit', name: 'Entry & Exit' },
};

const toTitle = (word: string): string => word.charAt(0).toUpperCase() + word.slice(1);

/** The entry itself if it is on offer, else the first one that is. */
const offered = (entries: readonly SelectEntry[], wanted: SelectEntry, first = 0) =>
  entries.find(({ id }) => id.toLowerCase() === wanted.id.toLowerCase()) ??
  entries[first] ??
  wanted;

/** The lists of the form and what stands in its fields, for the alert of one screener. */
export function makeAlertForm(alert: ScreenerAlertRecord, offer: AlertOffer): AlertForm {
  // Without a screener there is nothing that an alert could be set on.
  if (!alert.screenId) return NO_FORM;
  const { currentFreq, alertCriteria, groupSelectorList } = alert;
  const [current] = groupSelectorList ?? [];
  const isGroupFixed = current?.[2] ?? offer.isWatchlistScreen ?? false;
  const toEntry = ([id, name]: AlertGroup): SelectEntry => ({ id, name });

  const interval = [
    { id: DISABLE, name: 'Disable Alert' },
    ...(offer.allowed ?? []).map((word) => ({ id: word, name: toTitle(word) })),
  ];
  const criteria = (offer.criteria ?? []).map((word) => ({ id: word, name: word }));
  const group =
    isGroupFixed && current
      ? [toEntry(current)]
      : (offer.stockGroupOrderList ?? []).flatMap((category) =>
          (offer.stockGroups?.[category] ?? []).map(toEntry),
        );
  return {
    entries: { interval, group, criteria },
    start: {
      interval: currentFreq
        ? { id: currentFreq, name: toTitle(currentFreq) }
        : offered(interval, START.interval, 1),
      group: current ? toEntry(current) : START.group,
      criteria: alertCriteria
        ? { id: alertCriteria, name: alertCriteria }
        : offered(criteria, START.criteria),
    },
    isGroupFixed,
  };
}
