import { dateStringFromObj, getFormattedDate, readDecimal, withoutCommas } from '@/core/format';
import { readFigure } from '@/core/format/numbers';
import type { Id } from '@/core/types';

/** Id, name, and how much of the stock it holds: nothing is known of that before a sale asks. */
export type PortfolioChoice = readonly [id: Id, name: string, available?: number];

export interface TradeValues {
  /** The name of what is bought. */
  stock: string;
  portfolio?: PortfolioChoice;
  buyDate?: Date;
  sellDate?: Date;
  // As typed
  quantity: string;
  buyPrice: string;
  sellPrice: string;
}

/** A figure of a reply as a user would type it. */
export const figureText = (figure: unknown): string => String(readFigure(figure) ?? '');

export type TradeField = keyof TradeValues;

interface FieldRule {
  field: TradeField;
  label: string;
  /** Said where the form is sent without it. */
  missing: string;
  /** Said where the user has emptied it, if that reads otherwise. */
  emptied?: string;
}

export interface TradeFormRules {
  /** In the order in which faults are told. */
  rules: readonly FieldRule[];
  /** The fields as they stand on the sheet. */
  lines: readonly (readonly TradeField[])[];
  /** The server gets the figures as typed, but for their commas; otherwise they are sent as numbers. */
  asTyped?: boolean;
  /** No more can be sold than there is. */
  hasLimit?: boolean;
  /**
   * It corrects what is there, so it begins complete: its message is about the latest change.
   * Otherwise the message is about the first field that is still missing.
   */
  isCorrection?: boolean;
  /** Dates show as the server is told them. */
  showsServerDates?: boolean;
}

const PORTFOLIO_MISSING = 'Please select a portfolio.';

const SELL_FIELDS = {
  portfolio: { field: 'portfolio', label: 'Sell from', missing: PORTFOLIO_MISSING },
  date: { field: 'sellDate', label: 'Sell Date', missing: 'Please select sell date.' },
  quantity: {
    field: 'quantity',
    label: 'Quantity',
    missing: 'Please enter sell quantity.',
    emptied: 'Please enter quantity.',
  },
  price: { field: 'sellPrice', label: 'Sell Price', missing: 'Please enter sell price.' },
} as const;

const BUY_DATE = {
  field: 'buyDate',
  label: 'Buy Date',
  missing: 'Please select buy date.',
} as const;

const BUY_PRICE = {
  field: 'buyPrice',
  label: 'Buy Price',
  missing: 'Please enter buy price.',
} as const;

export const ADD_HOLDING: TradeFormRules = {
  asTyped: true,
  showsServerDates: true,
  rules: [
    { field: 'stock', label: 'Enter Stock Name', missing: 'Please select any stock.', emptied: '' },
    { field: 'portfolio', label: 'Select a Portfolio', missing: PORTFOLIO_MISSING },
    { field: 'buyDate', label: 'Transaction Date', missing: 'Please select transaction date.' },
    { field: 'quantity', label: 'Quantity', missing: 'Please enter transaction quantity.' },
    { field: 'buyPrice', label: 'Price', missing: 'Please enter transaction price.' },
  ],
  lines: [['stock'], ['portfolio'], ['buyDate'], ['quantity', 'buyPrice']],
};

/** The server takes the shares from the oldest purchases. */
export const SELL_OLDEST_FIRST: TradeFormRules = {
  hasLimit: true,
  rules: [SELL_FIELDS.portfolio, SELL_FIELDS.date, SELL_FIELDS.quantity, SELL_FIELDS.price],
  lines: [['portfolio'], ['sellDate'], ['quantity'], ['sellPrice']],
};

export const SELL_ENTRY: TradeFormRules = {
  hasLimit: true,
  rules: [
    SELL_FIELDS.portfolio,
    SELL_FIELDS.date,
    BUY_DATE,
    SELL_FIELDS.quantity,
    SELL_FIELDS.price,
    BUY_PRICE,
  ],
  lines: [['portfolio'], ['sellDate'], ['buyDate'], ['quantity'], ['sellPrice'], ['buyPrice']],
};

export const EDIT_ENTRY: TradeFormRules = {
  isCorrection: true,
  rules: [
    { field: 'portfolio', label: 'Portfolio', missing: PORTFOLIO_MISSING },
    BUY_DATE,
    { field: 'quantity', label: 'Quantity', missing: 'Please enter quantity.' },
    BUY_PRICE,
  ],
  lines: [['portfolio'], ['buyDate'], ['quantity'], ['buyPrice']],
};

export const EDIT_SALE: TradeFormRules = {
  asTyped: true,
  isCorrection: true,
  rules: [
    BUY_DATE,
    { ...BUY_PRICE, emptied: 'Plaese enter buy price.' },
    SELL_FIELDS.date,
    {
      field: 'quantity',
      label: 'Sell Shares',
      missing: 'Please enter sell share.',
      emptied: 'Plaese enter sell shares.',
    },
    { ...SELL_FIELDS.price, emptied: 'Plaese enter sell price.' },
  ],
  lines: [['buyDate', 'buyPrice'], ['sellDate', 'sellPrice'], ['quantity']],
};

export interface TradeEntries {
  values: TradeValues;
  /** What was last said about each field. It counts as long as the field has a fault. */
  messages: Partial<Record<TradeField, string>>;
  latest: string;
}

type Fault = 'missing' | 'unreadable' | 'excess';

const FIGURES: readonly TradeField[] = ['quantity', 'buyPrice', 'sellPrice'];

/** The server reads no commas. */
export const toSubmit = ({ asTyped }: TradeFormRules, values: TradeValues): TradeValues =>
  asTyped
    ? {
        ...values,
        quantity: withoutCommas(values.quantity),
        buyPrice: withoutCommas(values.buyPrice),
        sellPrice: withoutCommas(values.sellPrice),
      }
    : values;

export function findFault(
  { hasLimit }: TradeFormRules,
  field: TradeField,
  values: TradeValues,
): Fault | undefined {
  const value = values[field];
  if (!value) return 'missing';
  if (!FIGURES.includes(field)) return undefined;
  const figure = readDecimal(value as string);
  if (Number.isNaN(figure)) return 'unreadable';
  const available = values.portfolio?.[2];
  const isExcess = available === undefined || figure > available;
  return hasLimit && field === 'quantity' && isExcess ? 'excess' : undefined;
}

const ruleOf = ({ rules }: TradeFormRules, field: TradeField) =>
  rules.find((rule) => rule.field === field) as FieldRule;

const firstFaulty = (form: TradeFormRules, values: TradeValues) =>
  form.rules.find(({ field }) => findFault(form, field, values));

export const isComplete = (form: TradeFormRules, values: TradeValues): boolean =>
  !firstFaulty(form, values);

export const dateText = (form: TradeFormRules, date?: Date): string => {
  if (!date) return 'Select Date';
  return form.showsServerDates ? dateStringFromObj(date) : (getFormattedDate(date) ?? '');
};

export const labelOf = (form: TradeFormRules, field: TradeField): string =>
  ruleOf(form, field).label;

/** The entries after the user has changed one of them. */
export function enter<Field extends TradeField>(
  form: TradeFormRules,
  entries: TradeEntries,
  field: Field,
  value: TradeValues[Field],
): TradeEntries {
  const values = { ...entries.values, [field]: value };
  const { missing, emptied = missing } = ruleOf(form, field);
  const isExcess = findFault(form, field, values) === 'excess';
  const latest = isExcess ? 'The quantity is exceeding than available.' : value ? '' : emptied;
  return { values, latest, messages: { ...entries.messages, [field]: latest } };
}

/** The entries with the complaint that keeps the form from being sent; none if nothing does. */
export function complain(form: TradeFormRules, entries: TradeEntries): TradeEntries | undefined {
  const rule = firstFaulty(form, entries.values);
  if (!rule) return undefined;
  const latest = {
    missing: rule.missing,
    unreadable: `${rule.label} must be a number`,
    excess: 'exceeding than available.',
  }[findFault(form, rule.field, entries.values) ?? 'missing'];
  return { ...entries, latest, messages: { ...entries.messages, [rule.field]: latest } };
}

/** The message about a field, as long as there is something wrong with it. */
export const messageOn = (
  form: TradeFormRules,
  { values, messages }: TradeEntries,
  field: TradeField,
): string => (findFault(form, field, values) && messages[field]) || '';

/** The one line of complaint under the form. */
export function errorLine(form: TradeFormRules, entries: TradeEntries): string {
  if (form.isCorrection) return entries.latest;
  const rule = firstFaulty(form, entries.values);
  return rule ? messageOn(form, entries, rule.field) : '';
}
