// The alerts that the server defines, as it sends them, and what a change makes of them.
import { readFigure, toNumber } from '@/core/format/numbers';
import { readFigures } from '@/core/mapping';
import type { Id, StockGroupOption } from '@/core/types';
import type { AlphaAlertGroup } from './universes';

export interface AlphaAlertButton {
  pk: Id;
  title?: string;
}

export interface AlphaAlertBox {
  id: Id;
  title?: string;
  /** The highest frequency value that the box offers. */
  frequency?: number;
  /** The lowest one, in spite of its name. */
  max_frequency?: number;
  /** In rows that mean nothing; sometimes in none. */
  level2_objs?: (AlphaAlertButton | AlphaAlertButton[])[];
}

export interface AlphaAlertCategory {
  module_heading: string;
  module_slug: string;
  mapp_imgsrc?: string;
  description?: string;
  level1_objs?: AlphaAlertBox[];
}

interface BoxCounts {
  /** Alerts that are on. */
  count?: number;
  /** The chosen frequency. */
  defFreq?: number;
  minFreq?: number;
  screen_pks?: Id[];
}

export type FrequencyChoice = [value: number, label: string];

export interface AlphaAlertSettings {
  CATEGORY_SCREENERS?: AlphaAlertCategory[];
  FREQUENCY_CHOICES?: FrequencyChoice[];
  activeAlerts?: Id[];
  alertCountDict?: {
    category?: Record<string, number | undefined>;
    level1objs?: Record<string, BoxCounts | undefined>;
  };
  active_groups?: AlphaAlertGroup[];
  default_active_groups?: StockGroupOption[];
  MAX_STOCK_GROUP_LIST?: number;
}

export const buttonsOf = (box: AlphaAlertBox): AlphaAlertButton[] =>
  (box.level2_objs ?? []).flat().filter(Boolean);

export function countsOf(settings: AlphaAlertSettings, box: AlphaAlertBox): BoxCounts | undefined {
  const counts = settings.alertCountDict?.level1objs?.[box.id];
  return counts && readFigures(counts, 'count', 'defFreq', 'minFreq');
}

/** The frequencies that a box offers, and whether each is in force. */
export function frequenciesOf(settings: AlphaAlertSettings, box: AlphaAlertBox) {
  const { defFreq, minFreq } = countsOf(settings, box) ?? {};
  // A box may leave either bound open.
  const least = toNumber(box.max_frequency);
  const most = toNumber(box.frequency);
  return (settings.FREQUENCY_CHOICES ?? [])
    .map(([value, label]): FrequencyChoice => [toNumber(value), label])
    .filter(([value]) => !(value < least || value > most))
    .map(([value, label]) => ({
      value,
      label,
      isActive:
        value === defFreq ||
        (value === minFreq && defFreq !== undefined && defFreq >= (minFreq as number)),
    }));
}

/** The alerts of a box that are on. */
export function activeKeysOf(settings: AlphaAlertSettings, box: AlphaAlertBox): Id[] {
  const keys = countsOf(settings, box)?.screen_pks ?? buttonsOf(box).map(({ pk }) => pk);
  return keys.filter((pk) => settings.activeAlerts?.includes(pk));
}

/** How many alerts of a box are on, by the server's own count where it sends one. */
export const countIn = (settings: AlphaAlertSettings, box: AlphaAlertBox): number =>
  countsOf(settings, box)?.count ?? activeKeysOf(settings, box).length;

export const countInCategory = (
  settings: AlphaAlertSettings,
  { module_slug, level1_objs = [] }: AlphaAlertCategory,
): number =>
  readFigure(settings.alertCountDict?.category?.[module_slug]) ??
  level1_objs.reduce((sum, box) => sum + countIn(settings, box), 0);

function withCounts(
  settings: AlphaAlertSettings,
  box: AlphaAlertBox,
  change: (counts: BoxCounts) => BoxCounts,
): AlphaAlertSettings {
  const { alertCountDict } = settings;
  const level1objs = {
    ...alertCountDict?.level1objs,
    [box.id]: change(countsOf(settings, box) ?? {}),
  };
  return { ...settings, alertCountDict: { ...alertCountDict, level1objs } };
}

export const withFrequency = (
  settings: AlphaAlertSettings,
  box: AlphaAlertBox,
  defFreq: number | undefined,
): AlphaAlertSettings => withCounts(settings, box, (counts) => ({ ...counts, defFreq }));

/** After an alert was turned on or off. */
export function withAlert(
  settings: AlphaAlertSettings,
  category: AlphaAlertCategory,
  box: AlphaAlertBox,
  pk: Id,
  isOn: boolean,
): AlphaAlertSettings {
  const activeAlerts = settings.activeAlerts ?? [];
  if (activeAlerts.includes(pk) === isOn) return settings;
  const add = (count: number) => Math.max(count + (isOn ? 1 : -1), 0);
  const { alertCountDict = {}, ...changed } = withCounts(settings, box, (counts) => ({
    ...counts,
    count: add(countIn(settings, box)),
  }));
  const { module_slug: slug } = category;
  return {
    ...changed,
    activeAlerts: isOn ? [...activeAlerts, pk] : activeAlerts.filter((one) => one !== pk),
    alertCountDict: {
      ...alertCountDict,
      category: { ...alertCountDict.category, [slug]: add(countInCategory(settings, category)) },
    },
  };
}
