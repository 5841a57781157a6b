/*
 * Gives the text of a server field from a table that maps field names to forms. The table is
 * filled by the `add` calls as the module loads, and `APIDataFormatter` only looks a name up in
 * it. Most forms are wrapped in `figure` or `text`, which answer for missing values before the
 * form inside runs.
 */
import {
  formatDateForNews,
  formatHistoryDate,
  formatTradeDate,
  getFormattedDateDdMmmCommaYyyy,
  getFormattedDateDdMmmYyyy,
} from './dates';
import {
  formatNumberToCurrency,
  formatVolume,
  leadingNumber,
  numberWithCommas,
  PRICE_FORMATTING,
  priceFormatter,
  priceWithCommas,
  roundNumber,
  type Shown,
  toNumber,
  unchanged,
} from './numbers';

const MISSING = ' - ';

type Form = (value: unknown) => Shown;

/** For figures: whatever is no number counts as missing. */
const figure =
  (form: (value: unknown, number: number) => Shown): Form =>
  (value) => {
    // The form gets both: the value as it came, to be written out, and the number, to be compared
    // or rounded.
    const number = toNumber(value);
    return Number.isNaN(number) ? MISSING : form(value, number);
  };

/**
 * Goes by truthiness, so 0 counts as missing here, while `figure` lets it through.
 */
const text =
  (form: Form): Form =>
  (value) =>
    value ? form(value) : MISSING;

const percent = (digits: number) => figure((_, number) => `${roundNumber(number, digits)}%`);

/** Shares may come with a word such as "Pledged" in place of the figure; it stays. */
const share: Form = (value) => {
  // Compared one by one because 0 is a real share and must read "0%".
  if (value === null || value === undefined || value === '') return MISSING;
  const number = toNumber(value);
  return Number.isNaN(number) ? unchanged(value) : `${roundNumber(number, 2)}%`;
};

/** "2.345 times" and the like: the figure rounded, and the word after it. */
function figureAndWord(value: unknown): Shown {
  // Words after the second are dropped: "2.345 times more" becomes "2.3 times".
  const [first, second] = String(value).trim().split(/\s+/);
  const number = leadingNumber(first);
  if (Number.isNaN(number)) return unchanged(value);
  return second ? `${roundNumber(number)} ${second}` : String(roundNumber(number));
}

/**
 * A Map finds nothing for a name such as "constructor", which a plain object would inherit.
 */
const FORMS = new Map<string, Form>();

function add(form: Form, ...names: string[]): void {
  for (const name of names) FORMS.set(name, form);
}

// The flag keeps all decimals in India: 1234.567 reads "1,234.567".
add(
  figure((value) => numberWithCommas(value, true)),
  'broker_avg_target',
);
add(
  figure((value) => priceFormatter(value, PRICE_FORMATTING.WithCommas)),
  'average_price',
  'currentPrice',
  'current_p',
  'high',
  'low',
  'price',
  'recoPrice',
  'targetPrice',
);
add(figure(priceWithCommas), 'dayChange', 'EMA', 'SMA');
add(
  figure((value) => numberWithCommas(value)),
  'holding_after',
  'holding_change',
  'quantity',
  'Total no. shares held',
  'transaction_value',
);
add(
  text(unchanged),
  'actor',
  'actor_category_text',
  'brokerName',
  'client_name',
  'Companies Held',
  'description',
  'get_action_display',
  'get_deal_type_display',
  'get_full_name',
  "Holder's name",
  'Percent Holding',
  'period',
  'postType',
  'recoType',
  'reportDescription',
  'reportTitle',
  'security_type_text',
  'sstr',
  'source',
  'transaction_type_text',
);
add(text(figureAndWord), 'vol_day_times_vol_week_str');
add(figure(formatVolume), 'vol_day', 'cvol', 'delivery_vol');
// A loss is handed back as it came, so -2.5 stays a number.
add(
  figure((value, number) => (number >= 0 ? `+${value}` : unchanged(value))),
  'day_change',
  'priceChange',
);
add(
  figure((_, number) => {
    // The sign is chosen after rounding, so 0.04 reads "0%" without a plus.
    const rounded = roundNumber(number);
    return `${rounded > 0 ? '+' : ''}${rounded}%`;
  }),
  'dayChangeP',
  'day_changeP',
  'priceChangeP',
);
add(share, 'holdingP_change', 'holding_percent', 'Holding Percent', 'traded_percent');
add(
  figure((value, number) => `${number >= 0 ? '+' : ''}${priceWithCommas(value)}`),
  'change',
);
add(percent(1), 'delivery_avg', 'upsidePercent');
add(percent(2), 'changeSinceReco');
// Here the sign goes by the unrounded number: 0.04 reads " +0%".
add(
  figure((_, number) => `${number > 0 ? ' +' : ''}${roundNumber(number)}%`),
  'changePercent',
);
add(
  figure((value) => `${value}%`),
  'shares_pledged_percentage',
);
// Rounded, without a symbol, with a space before the unit: 123456789 is "1,234.57 L" in India.
add(
  figure((value) => formatNumberToCurrency(value, true, false, true, false, true)),
  'net worth',
  'Holding Value (Rs.)',
);
add(text(formatHistoryDate), 'board_meet_date', 'exdate', 'record_date');
add(text(formatTradeDate), 'date', 'report_date');
add(text(formatDateForNews), 'pubDate');
add(text(getFormattedDateDdMmmYyyy), 'pubDateNewsReport', 'addedDate');
add(text(getFormattedDateDdMmmCommaYyyy), 'recoDate');
// Not wrapped in `text`, so null stays null instead of becoming a dash.
add((value) => (value ? formatDateForNews(value) : unchanged(value)), 'triggered');

/** The text of a server field by the field's name; a name without a form leaves its value alone. */
export function APIDataFormatter(name: string, value: unknown): Shown {
  const form = FORMS.get(name);
  return form ? form(value) : unchanged(value);
}
