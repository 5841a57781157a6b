import {
  type AlphaAlertBox,
  type AlphaAlertSettings,
  activeKeysOf,
  countInCategory,
  countsOf,
  frequenciesOf,
  withAlert,
} from './alphaAlerts';
import { firedAlerts, rowsOfChips } from './triggered';
import { getSelectedOptions, readSavedGroups, toStockGroupList } from './universes';

const BOX: AlphaAlertBox = {
  id: 'moves',
  frequency: 168,
  max_frequency: 24,
  level2_objs: [[{ pk: 1 }, { pk: 2 }], [{ pk: 3 }]],
};
const CATEGORY = { module_heading: 'Prices', module_slug: 'prices', level1_objs: [BOX] };
const withBox = (defFreq?: number, minFreq?: number): AlphaAlertSettings => ({
  FREQUENCY_CHOICES: [
    [1, 'hourly'],
    [24, 'daily'],
    [168, 'weekly'],
    [720, 'monthly'],
  ],
  activeAlerts: [3, 2],
  alertCountDict: { level1objs: { moves: { count: 2, defFreq, minFreq, screen_pks: [2, 3] } } },
});

const asText = (settings: AlphaAlertSettings): AlphaAlertSettings =>
  JSON.parse(JSON.stringify(settings).replace(/\b\d+\b/g, '"$&"'));

test.each<[string, AlphaAlertSettings, string[]]>([
  ['the chosen one', withBox(24, 168), ['daily']],
  ['a rarer choice beside the least one', withBox(168, 24), ['daily', 'weekly']],
  ['what the server writes as text', asText(withBox(168, 24)), ['daily', 'weekly']],
  ['none for a box without counts', { ...withBox(), alertCountDict: {} }, []],
])('marks %s among the frequencies within the bounds', (_, settings, active) => {
  const frequencies = frequenciesOf(settings, BOX);
  expect(frequencies.map(({ label }) => label)).toEqual(['daily', 'weekly']);
  expect(frequencies.filter((one) => one.isActive).map(({ label }) => label)).toEqual(active);
});

test.each<[unknown, unknown, string[]]>([
  [0, undefined, []],
  ['24', '', ['hourly', 'daily']],
])('offers the frequencies up to %j and from %j on', (frequency, max_frequency, offered) => {
  const box = { ...BOX, frequency, max_frequency } as AlphaAlertBox;
  expect(frequenciesOf(withBox(), box).map(({ label }) => label)).toEqual(offered);
});

test('counts alerts up and down, never below none, and knows those of a box without counts', () => {
  const on = withAlert({}, CATEGORY, BOX, 2, true);
  expect(on.activeAlerts).toEqual([2]);
  expect(on.alertCountDict?.category?.prices).toBe(1);
  expect(activeKeysOf(on, BOX)).toEqual([2]);
  // The server says that it is on, but counts nothing.
  const off = withAlert({ activeAlerts: [2] }, CATEGORY, BOX, 2, false);
  expect([countsOf(off, BOX)?.count, off.alertCountDict?.category?.prices]).toEqual([0, 0]);
  expect(activeKeysOf(withBox(24), BOX)).toEqual([2, 3]);
  expect(countInCategory({ activeAlerts: [3, 2] }, CATEGORY)).toBe(2);
});

test('finds saved universes in the order of the catalogue, and keeps those without a name', () => {
  const option = (groupType: string, groupName: string) => ({ groupType, groupName });
  const catalog = {
    stockGroupOrder: ['Mine', 'Indices', 'Gone'],
    stockGroupOptions: {
      Indices: [option('index', 'A'), option('index', 'B'), option('', '')],
      Mine: [option('user', 'following'), option('index', 'B')],
    },
  };
  const saved = [{ ctype: 'index', groupname: 'B' }, { ctype: 'user', groupname: 'following' }, {}];
  const chosen = getSelectedOptions(catalog, saved);
  expect(chosen).toEqual([option('user', 'following'), option('index', 'B')]);
  const all = { ctype: 'all', groupname: '', slugname: '', customsguserid: '' };
  expect(toStockGroupList([{ ctype: 'all' }, { groupType: 'all', groupName: '' }])).toEqual([
    all,
    all,
  ]);
});

test.each([
  ['[{"ctype":"all","groupname":"all"}]', [{ ctype: 'all', groupname: 'all' }]],
  ['[{"ctype', 'held'],
  ['null', 'held'],
  [undefined, 'held'],
])('reads the universes saved as %s', (text, expected) => {
  expect(readSavedGroups(text, 'held' as never)).toEqual(expected);
});

test('lists what has fired by day and by name, whatever parts are missing', () => {
  const stock = (fullname?: string) => ({ fullname, stock_id: fullname });
  const alerts = [
    { alertTitle: 'In', alertCriteria: 'entry', entrypks: [3, 1, 2, 9], exitpks: [1] },
    { alertTitle: 'Out', alertCriteria: 'exit' },
  ];
  const { days } = firedAlerts({
    lastChangeSeenList: ['Today', 'Yesterday'],
    alertsTriggered: { Today: alerts },
    triggeredAlertStocks: { 1: stock('Kave'), 2: stock(), 3: stock('Solv') },
  });
  expect(days.map(({ alerts: fired }) => fired.length)).toEqual([2, 0]);
  expect(days[0].alerts[0].stocks.map(({ fullname }) => fullname)).toEqual(['Kave', 'Solv']);
  expect(firedAlerts(undefined)).toEqual({ days: [] });
  expect([0, 3, 5, 6].map((count) => rowsOfChips(Array(count).fill(0))[0]?.length)).toEqual([
    undefined,
    1,
    2,
    5,
  ]);
});
