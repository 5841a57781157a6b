import type { StockGroupOption } from '@/core/types';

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

/** The name under which a universe is shown. */
export const labelOf = ({ name, displayname }: StockGroupOption): string =>
  name || displayname || '';
