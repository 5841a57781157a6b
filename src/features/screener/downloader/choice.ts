import type { StockGroupOption } from '@/core/types';
import type { DefaultStockGroup, StockGroupSelection } from '../types';
import { findUniverse } from '../universe/choice';
import {
  type DataDownloaderOptions,
  type DataDownloaderParams,
  groupOf,
  type OptionGroupSet,
  toCatalog,
} from './options';

export type DropdownType = 'STOCK_GROUP' | 'PARAMETER_LIST';

/** What was chosen of a kind, by address: a watchlist and a portfolio may have one name. */
export type Chosen = Record<string, StockGroupOption>;
export type Choice = Record<DropdownType, Chosen>;

export const NOTHING: Choice = { STOCK_GROUP: {}, PARAMETER_LIST: {} };

export const setsOf = (
  options: DataDownloaderOptions,
): Record<DropdownType, OptionGroupSet | undefined> => ({
  STOCK_GROUP: options.stock_group_option,
  PARAMETER_LIST: options.parameter_option,
});

const only = (option: StockGroupOption | undefined): Chosen =>
  option ? { [option.value ?? '']: option } : {};

/** The universe itself, as the record of a screener that runs on nothing else names it. */
function toUniverse(group: DefaultStockGroup): StockGroupOption {
  const { ctype = '', groupname = '', slugname = '', displayname = '' } = group;
  const path = `${ctype}/${groupname}/${slugname}/`;
  return { id: path, name: displayname, value: path, groupUrl: path };
}

function findDefault(
  options: DataDownloaderOptions,
  { defaultStockGroup: group, noStockGroupOptions }: DataDownloaderParams,
): StockGroupOption | undefined {
  if (!group) return undefined;
  const { groupname, displayname, name, value } = group;
  if (noStockGroupOptions && groupname) return toUniverse(group);
  if (name && value) return { name, value, id: value, groupUrl: value };
  const listed = findUniverse(toCatalog(options.stock_group_option), group);
  // Where the user cannot choose, the server must know what is meant.
  return listed ?? (noStockGroupOptions && displayname ? toUniverse(group) : undefined);
}

/** The parameters of the screener itself, else the first list that the server has put together. */
export function findParameterList(
  { parameter_option: set }: DataDownloaderOptions,
  screenerId: unknown,
): StockGroupOption | undefined {
  const label = screenerId
    ? // Spelt so by the server.
      groupOf(set, 'PARAMERTER_THIS_SCREEN')?.list?.[0]?.name
    : groupOf(set, 'GET_PREBUILT_METRICS')?.label;
  return toCatalog(set).stockGroupOptions[label ?? '']?.[0];
}

/** What is chosen when the options have come. */
export const preselect = (
  options: DataDownloaderOptions,
  params: DataDownloaderParams,
): Choice => ({
  STOCK_GROUP: only(findDefault(options, params)),
  PARAMETER_LIST: only(findParameterList(options, params.screenerId)),
});

const entriesOf = (set: OptionGroupSet | undefined) =>
  new Map(
    Object.values(toCatalog(set).stockGroupOptions).flatMap((list) =>
      list.map(({ value = '', name }) => [value, name]),
    ),
  );

/**
 * The choice without what was offered before and isn't any more, such as a list that was deleted, and
 * with the newest names. What was never offered comes from the screen that has opened this one, and
 * stays.
 */
export function renewChoice(
  choice: Choice,
  before: DataDownloaderOptions,
  now: DataDownloaderOptions,
): Choice {
  const rest = (kind: DropdownType): Chosen => {
    const [known, left] = [before, now].map((options) => entriesOf(setsOf(options)[kind]));
    return Object.fromEntries(
      Object.entries(choice[kind])
        .filter(([address]) => left.has(address) || !known.has(address))
        .map(([address, entry]) => [address, { ...entry, name: left.get(address) ?? entry.name }]),
    );
  };
  return { STOCK_GROUP: rest('STOCK_GROUP'), PARAMETER_LIST: rest('PARAMETER_LIST') };
}

/** A tap adds an entry or takes it away; where there is room for one only, it replaces that. */
export function toggle(chosen: Chosen, selection: StockGroupSelection, limit: number): Chosen {
  const { name, value = '', option } = selection;
  if (value in chosen) {
    const { [value]: _, ...rest } = chosen;
    return rest;
  }
  return { ...(limit === 1 ? {} : chosen), [value]: { ...option, name, value } };
}
