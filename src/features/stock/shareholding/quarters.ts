/** A period on offer: its label with the key that the server is sent, or a text that is both. */
export type QuarterOption = readonly [label: string, value: string] | string;

export const getQuarterLabel = (option: QuarterOption): string =>
  typeof option === 'string' ? option : option[0] || option[1];

export const getQuarterValue = (option: QuarterOption): string =>
  typeof option === 'string' ? option : option[1];

/** A selection may name a period by its key, by its label or by the option itself. */
export function isSelectedQuarter(
  option: QuarterOption,
  selected: QuarterOption | null | undefined,
): boolean {
  if (!selected) return false;
  if (typeof option === 'string') return option === selected;
  if (typeof selected === 'string') return option[1] === selected || option[0] === selected;
  return option[1] === selected[1];
}

/** The newest period, and the selected one or else the one before the newest. */
export function getOfferedQuarters(
  dates: readonly QuarterOption[],
  selected: string | null | undefined,
): QuarterOption[] {
  const [first, second] = dates;
  if (!first) return [];
  const isAmongFirst =
    !selected || [first, second].some((option) => option && getQuarterValue(option) === selected);
  const other = isAmongFirst
    ? second
    : dates.find((option) => getQuarterValue(option) === selected);
  return other ? [first, other] : [first];
}
