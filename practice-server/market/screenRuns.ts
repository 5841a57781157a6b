// What came into a screener and what left it, day by day.

import { type Instrument, listed } from './market.ts';
import type { CountryRow } from './names.ts';
import { randomFrom } from './random.ts';
import { run, type Screen } from './screens.ts';

export interface ScreenRun {
  sessionsAgo: number;
  entries: Instrument[];
  exits: Instrument[];
  active: Instrument[];
}

const RUNS = 15;
/** So many of a screener's companies may be new on one day. */
const MOST_NEW = 12;

const known = new Map<string, ScreenRun[]>();

/** Newest first. The first run holds who passes today, and each run is the one before it with its changes. */
export const runsOf = (screen: Screen, country: CountryRow): ScreenRun[] => {
  const key = `${screen.id} ${country.code}`;
  const found = known.get(key);
  if (found) return found;
  const all = listed(country);
  let active = run(screen, all);
  const runs = Array.from({ length: RUNS }, (_, sessionsAgo) => {
    const random = randomFrom(`run ${key} ${sessionsAgo}`);
    const some = (list: Instrument[], most: number) => {
      const share = (random() ** 2 * most) / (list.length || 1);
      return list.filter(() => random() < share);
    };
    const entries = some(active, Math.min(MOST_NEW, active.length * 0.7));
    const exits = some(
      all.filter((one) => !active.includes(one)),
      MOST_NEW / 2,
    );
    const now = { sessionsAgo, entries, exits, active };
    active = [...active.filter((one) => !entries.includes(one)), ...exits];
    return now;
  });
  known.set(key, runs);
  return runs;
};
