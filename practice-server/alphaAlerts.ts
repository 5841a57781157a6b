// Alerts that the server defines, and what they have found.
import { ownOf } from './lists.ts';
import { longDate, sessions } from './market/calendar.ts';
import type { Instrument } from './market/market.ts';
import { runsOf } from './market/screenRuns.ts';
import { screenById } from './market/screens.ts';
import { type Answer, type Call, ok, personal, type Routes, refuse, text } from './route.ts';
import { ALL_STOCKS, stocksOf, systemUniverses, userUniverses } from './universes.ts';

const HOURLY = 1;
const DAILY = 24;
const WEEKLY = 168;

interface Box {
  id: string;
  title: string;
  /** The shortest interval it offers; the longest is a week. */
  from: number;
  /** From screener to button. */
  buttons: Record<number, string>;
}

interface Category {
  heading: string;
  slug: string;
  about: string;
  boxes: Box[];
}

const CATEGORIES: readonly Category[] = [
  {
    heading: 'Price and Volume',
    slug: 'price-volume',
    about: 'Large moves, and prices at the edge of their year.',
    boxes: [
      {
        id: 'moves',
        title: 'Moves of the day',
        from: HOURLY,
        buttons: { 1: 'Gainers', 2: 'Losers', 3: 'Volume shocks' },
      },
      {
        id: 'range',
        title: '52 week range',
        from: DAILY,
        buttons: { 4: 'Near the high', 5: 'Near the low' },
      },
    ],
  },
  {
    heading: 'Fundamentals',
    slug: 'fundamentals',
    about: 'What changes in the books of your companies.',
    boxes: [
      {
        id: 'strengths',
        title: 'Strengths',
        from: DAILY,
        buttons: { 101: 'High return', 102: 'Low debt', 103: 'Rising profit', 104: 'Good margin' },
      },
      {
        id: 'weaknesses',
        title: 'Weaknesses',
        from: DAILY,
        buttons: { 111: 'Low return', 112: 'High debt', 113: 'Falling profit', 114: 'No dividend' },
      },
    ],
  },
  {
    heading: 'Valuation and Forecasts',
    slug: 'valuation',
    about: 'Cheap and dear shares, and what brokers make of them.',
    boxes: [
      {
        id: 'price',
        title: 'Price and earnings',
        from: DAILY,
        buttons: { 121: 'Low PE', 131: 'High PE' },
      },
      {
        id: 'brokers',
        title: 'Brokers expect',
        from: HOURLY,
        buttons: { 122: 'A higher price', 133: 'A lower price' },
      },
    ],
  },
];

const keysOf = (box: Box): number[] => Object.keys(box.buttons).map(Number);
const MAX_UNIVERSES = 5;

/** Here the whole market goes by a name, too. */
const WHOLE_MARKET = { ...ALL_STOCKS, groupType: 'all', groupName: 'all' };

const stockGroups = (call: Call): Answer => {
  const catalogue = [...systemUniverses(call.country), ...userUniverses(call)].map(
    ([label, list]) =>
      [label, list.map((one) => (one === ALL_STOCKS ? WHOLE_MARKET : one))] as const,
  );
  return ok({
    stock_group_options: Object.fromEntries(catalogue),
    stock_group_order: catalogue.map(([label]) => label),
  });
};

const settings = (call: Call): Answer => {
  const mine = call.account && ownOf(call);
  const alerts = mine?.alphaAlerts ?? new Map<number, number>();
  const activeIn = (box: Box) => keysOf(box).filter((pk) => alerts.has(pk));
  const count = (boxes: Box[]) => boxes.reduce((sum, box) => sum + activeIn(box).length, 0);
  const boxes = CATEGORIES.flatMap((category) => category.boxes);
  return ok({
    CATEGORY_SCREENERS: CATEGORIES.map((category) => ({
      module_heading: category.heading,
      module_slug: category.slug,
      mapp_imgsrc: `${call.origin}/pictures/badge/${category.slug}.png`,
      description: category.about,
      level1_objs: category.boxes.map((box) => ({
        id: box.id,
        title: box.title,
        // The two bounds, the longer interval first.
        frequency: WEEKLY,
        max_frequency: box.from,
        level2_objs: [keysOf(box).map((pk) => ({ pk, title: box.buttons[pk] }))],
      })),
    })),
    FREQUENCY_CHOICES: [
      [HOURLY, 'hourly'],
      [DAILY, 'daily'],
      [WEEKLY, 'weekly'],
    ],
    activeAlerts: [...alerts.keys()],
    alertCountDict: {
      category: Object.fromEntries(CATEGORIES.map((one) => [one.slug, count(one.boxes)])),
      level1objs: Object.fromEntries(
        boxes.map((box) => {
          const active = activeIn(box);
          return [
            box.id,
            {
              count: active.length,
              defFreq: alerts.get(active[0] ?? -1) ?? DAILY,
              // The rarest look that a box offers.
              minFreq: WEEKLY,
              screen_pks: keysOf(box),
            },
          ];
        }),
      ),
    },
    active_groups: mine?.alphaGroups ?? [],
    default_active_groups: [WHOLE_MARKET],
    MAX_STOCK_GROUP_LIST: MAX_UNIVERSES,
  });
};

const rowsOf = (value: unknown): Record<string, unknown>[] =>
  Array.isArray(value) ? value.filter((row) => row && typeof row === 'object') : [];

const groupsIn = (call: Call) =>
  rowsOf(call.fields.stock_group_list).map(({ ctype, groupname }) => ({
    ctype: String(ctype),
    groupname: String(groupname),
  }));

const change = (call: Call): Answer => {
  const mine = ownOf(call);
  const action = text(call, 'action');
  const rows = rowsOf(call.fields.postdata);
  const known = CATEGORIES.flatMap((category) => category.boxes.flatMap(keysOf));
  if (!rows.length || rows.some((row) => !known.includes(Number(row.screen_pk)))) {
    return refuse(1, 'There is no such alert');
  }
  for (const { screen_pk, frequency } of rows) {
    if (action === 'delete') mine.alphaAlerts.delete(Number(screen_pk));
    else mine.alphaAlerts.set(Number(screen_pk), Number(frequency));
  }
  mine.alphaGroups = groupsIn(call);
  return ok({}, { statusDescription: action === 'delete' ? 'Alert removed' : 'Alert updated' });
};

const saveGroups = (call: Call): Answer => {
  const groups = groupsIn(call);
  if (!groups.length || groups.length > MAX_UNIVERSES) {
    return refuse(2, `Please choose 1 to ${MAX_UNIVERSES} stock universes`);
  }
  ownOf(call).alphaGroups = groups;
  return ok(
    { active_groups: JSON.stringify(groups) },
    { statusDescription: 'Stock universes saved' },
  );
};

const DAYS = 3;

const triggered = (call: Call): Answer => {
  const { country } = call;
  const mine = call.account && ownOf(call);
  const screens = [...(mine?.alphaAlerts.keys() ?? [])].flatMap((pk) => screenById(pk) ?? []);
  const watched = new Set(
    mine?.alphaGroups.flatMap((group) => stocksOf(call, group.ctype, group.groupname)),
  );
  const stocks = new Map<number, Instrument>();
  const keys = (list: Instrument[]) => {
    for (const one of list) stocks.set(one.id, one);
    return list.map((one) => one.id);
  };
  const days = Array.from({ length: DAYS }, (_, day) => {
    const alerts = screens.flatMap((screen) => {
      const run = runsOf(screen, country)[day];
      const [entries = [], exits = []] = [run?.entries, run?.exits].map((list) =>
        list?.filter((one) => watched.has(one)),
      );
      const both = { entrypks: keys(entries), exitpks: keys(exits) };
      const found = (alertTitle: string, alertCriteria: string) => ({
        alertTitle,
        alertCriteria,
        ...both,
      });
      return [
        ...(entries.length ? [found(screen.title, 'entry')] : []),
        ...(exits.length ? [found(`No longer: ${screen.title}`, 'exit')] : []),
      ];
    });
    return [longDate(sessions(country)[day] as string), alerts] as const;
  }).filter(([, alerts]) => alerts.length > 0);
  return ok({
    lastChangeSeenList: days.map(([label]) => label),
    alertsTriggered: Object.fromEntries(days),
    triggeredAlertStocks: Object.fromEntries(
      [...stocks.values()].map((one) => [
        one.id,
        {
          fullname: one.name,
          stock_id: one.id,
          pagetype: one.kind,
          stockcode: one.nse || one.bse,
        },
      ]),
    ),
  });
};

export const alphaAlertRoutes: Routes = {
  'alpha-alerts/get-modify-alert/': (call) => {
    if (call.method === 'GET') return settings(call);
    return call.account ? change(call) : refuse(100, 'Please sign in');
  },
  'alpha-alerts/get-triggered/': triggered,
  'get-alphaalerts-stock-groups/': stockGroups,
  'save-alphaalerts-stock-groups/': personal(saveGroups),
};
