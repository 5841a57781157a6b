// How a fired alert is put into words and figures.
import { isSmallPrice, leadingNumber, roundNumber, toNumber } from '@/core/format/numbers';
import type { StockAlertRow } from '@/core/services/alerts';
import { colors } from '@/core/theme';

/**
 * The color is left out for plain figures, which leaves the choice to whoever draws them.
 */
export interface AlertValue {
  value: string;
  label: string;
  color?: string;
}

/**
 * The labels stand in the order of the cells that valuesOf returns: three for most kinds, two for
 * research_report. Each color is a function, so the theme is read when kindOf runs and not when
 * the module loads.
 */
const KINDS: Record<string, { name: string; color: () => string; labels: string[] } | undefined> = {
  price: {
    name: 'Price',
    color: () => colors.cerulean,
    labels: ['Day Price', 'Month Close', 'Change %'],
  },
  sma: {
    name: 'SMA',
    color: () => colors.blueViolet,
    labels: ['Day Price', 'SMA 50', 'Crossover'],
  },
  volume: {
    name: 'Volume',
    color: () => colors.barbiePink,
    labels: ['Day Volume', 'Month Average Volume', 'Times'],
  },
  research_report: {
    name: 'Report',
    color: () => colors.vibrantPurple,
    labels: ['Recommendation', 'Target Price'],
  },
};

/** Empty cells of a table are null. */
const typeOf = ({ alertType }: StockAlertRow): string => String(alertType ?? '');

/**
 * A kind that KINDS does not know keeps its raw alertType as name and gets the primary colour.
 */
export function kindOf(alert: StockAlertRow): { name: string; color: string } {
  const alertType = typeOf(alert);
  const kind = KINDS[alertType];
  return { name: kind?.name ?? alertType, color: kind?.color() ?? colors.primary_color };
}

/**
 * 0 is not missing: figure shows it as '0', not as a dash.
 */
const isMissing = (value: unknown): boolean =>
  value === undefined || value === null || value === '';

/** With one decimal at most, a small price with two. What is no number stays as it is. */
function figure(value: unknown, isPrice = false): string {
  if (isMissing(value)) return '-';
  const number = toNumber(value);
  // As prices, 1234.56 becomes 1234.6 and the small 5.25 stays 5.25. Text such as 'soon' comes
  // back unchanged.
  return String(
    Number.isNaN(number) ? value : roundNumber(number, isPrice && isSmallPrice(number) ? 2 : 1),
  );
}

const capitalized = (text: string): string =>
  text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

/**
 * Raises the first letter of each word and leaves the other letters and the separators alone,
 * unlike capitalized, which lowers the rest: 'ABOVE' becomes 'Above' there.
 */
const inWords = (text: string): string =>
  text.replace(/(^|[\s_])\S/g, (start) => start.toUpperCase());

/** A direction, a change in percent or a multiple. Whatever lies between 1 and -1 counts as flat. */
function changeOf(received: unknown): Omit<AlertValue, 'label'> {
  const text = String(received ?? '').trim();
  const direction = text.toLowerCase();
  if (direction === 'above') return { value: 'Above', color: colors.mediumGreen };
  if (direction === 'below') return { value: 'Below', color: colors.red };
  // Cuts the number off its percent sign, with or without a space between: both '12.35%' and
  // '12.35 %' give '12.35'.
  const [first] = text.replace('%', ' ').split(' ');
  const number = leadingNumber(first);
  // Judged on the unrounded number, so '0.96 %' reads as 1 % but stays grey. Text without a number
  // fails both comparisons and is grey as well.
  const color = number >= 1 ? colors.mediumGreen : number <= -1 ? colors.red : colors.steelGrey;
  // Without a percent sign the whole received value is formatted, not just its first word, so text
  // of several words survives. The non-breaking space keeps the figure and its sign on one line.
  return { value: text.includes('%') ? `${figure(first)}\u00a0%` : figure(received), color };
}

/**
 * Matches the exact spelling: 'buy' in lower case is grey.
 */
const recommendationColor = (word: string | undefined): string => {
  if (word === 'Buy' || word === 'Purchase') return colors.mediumGreen;
  if (word === 'Hold') return colors.yellow;
  return word === 'Sell' ? colors.red : colors.steelGrey;
};

/** What made the alert fire, from left to right. */
export function valuesOf(alert: StockAlertRow): AlertValue[] {
  const alertType = typeOf(alert);
  const { metadata, dayTypeValue, periodCloseValue, periodChangeValue } = alert;
  const labels = KINDS[alertType]?.labels ?? ['Day Price', '', ''];
  // Reports carry their content in metadata and return early with two cells; the day, close and
  // change values play no part.
  if (alertType === 'research_report') {
    const { reco_type, target_price } = metadata ?? {};
    // A target price given as text is shown as it is, a number is rounded as a price, and 0 or
    // nothing ends as a dash.
    return [
      { value: reco_type || '-', label: labels[0], color: recommendationColor(reco_type) },
      {
        value:
          (typeof target_price === 'string' && target_price) || figure(target_price || '', true),
        label: labels[1],
      },
    ];
  }
  // Volumes get one decimal at most, however small they are.
  const isPrice = alertType !== 'volume';
  return [
    { value: figure(dayTypeValue, isPrice), label: labels[0] },
    { value: figure(periodCloseValue, isPrice), label: labels[1] },
    { ...changeOf(periodChangeValue), label: labels[2] },
  ];
}

/** What the alert waits for. */
export function conditionOf(alert: StockAlertRow): string {
  const alertType = typeOf(alert);
  const period = String(alert.alertPeriod ?? '');
  const threshold = String(alert.threshold ?? '');
  const parts =
    alertType === 'sma'
      ? [alertType.toUpperCase(), period.toUpperCase(), capitalized(threshold)]
      : [
          inWords(alertType),
          inWords(period),
          alertType === 'price' && threshold ? ` ${threshold}\u00a0%` : threshold,
        ];
  // Without a kind the first part is dropped, so null with 'Day' and 5 gives 'Day  |  5'. An empty
  // period or threshold keeps its place between the separators.
  return parts.slice(alertType ? 0 : 1).join('  |  ');
}
