import type { StockGroupOption } from '@/core/types';
import type { StockGroupCatalog, WantedUniverse } from '../types';

/** What is chosen, and what the first category offers: every universe chosen since the start. */
export interface UniverseChoice {
  chosen: readonly StockGroupOption[];
  active: readonly StockGroupOption[];
}

export interface ChoiceRules {
  /** Most universes that may be chosen; with 1 a new one takes the old one's place. */
  limit: number;
  /** Whether the last one may go. */
  isOptional: boolean;
}

const isSame = (a: StockGroupOption, b: StockGroupOption): boolean => String(a.id) === String(b.id);

export const isAmong = (list: readonly StockGroupOption[], option: StockGroupOption): boolean =>
  list.some((one) => isSame(one, option));

export const withOption = (
  list: readonly StockGroupOption[],
  option: StockGroupOption,
): readonly StockGroupOption[] => (isAmong(list, option) ? list : [...list, option]);

/** The choice after a tap, or why the tap is not taken. */
export function chooseUniverse(
  { chosen, active }: UniverseChoice,
  option: StockGroupOption,
  { limit, isOptional }: ChoiceRules,
): UniverseChoice | string {
  if (isAmong(chosen, option)) {
    const rest = chosen.filter((one) => !isSame(one, option));
    if (rest.length === 0 && !isOptional) return 'Atleast 1 stock universe is required';
    return { chosen: rest, active };
  }
  if (limit === 1) return { chosen: [option], active: [option] };
  if (chosen.length >= limit) return `Maximum ${limit} allowed. Please remove from Active Groups`;
  return { chosen: [...chosen, option], active: withOption(active, option) };
}

/** The address that type, name and slug make up; without some of them its beginning. */
export const addressOf = (...parts: (string | undefined)[]): string =>
  parts.flatMap((part) => (part ? `${part}/` : [])).join('');

/** The app and the server don't always agree on capitals. */
const pathOf = ({ groupUrl = '' }: StockGroupOption): string => String(groupUrl).toLowerCase();

const onlyOne = (found: readonly StockGroupOption[]): StockGroupOption | undefined =>
  found.every(({ groupUrl }) => groupUrl === found[0].groupUrl) ? found[0] : undefined;

/**
 * The universe that another screen or a link means. A watchlist may be called like an index: a name
 * counts only among universes of the kind that the address tells, and only if it leaves no choice.
 */
export function findUniverse(
  { stockGroupOptions, stockGroupOrder }: StockGroupCatalog,
  wanted: WantedUniverse,
): StockGroupOption | undefined {
  const names = [wanted.name, wanted.displayname];
  const told = wanted.value ?? addressOf(wanted.ctype, wanted.groupname, wanted.slugname);
  const address = told.toLowerCase();
  const all = stockGroupOrder.flatMap((category) => stockGroupOptions[category] ?? []);
  // As far as "user/portfolio", where a number follows.
  const [kind = ''] = address.match(/^[^/]*(\/[a-z]+)?/) ?? [];
  const named = all.filter(
    (one) => one.name && names.includes(one.name) && pathOf(one).startsWith(kind),
  );
  return (
    all.find((one) => one.groupUrl && pathOf(one) === address) ??
    onlyOne(named.filter((one) => pathOf(one).startsWith(address))) ??
    onlyOne(named)
  );
}
