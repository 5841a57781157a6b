/*
 * Turns table values into cells and columns into headers. The grid picks a function from
 * `TableCellRenderers` by the column's type or unit, or asks `getRendererType` when these do not
 * settle it, and calls it with one `CellInput`. Plain values go through `textCell`, which pairs a
 * wording and a colour with `drawText`, where the text is fitted to the cell. Stock and fund cells
 * expect a record instead and offer two presses: one opens the page, the other hands the record to
 * `setSelectedStock`. Headers share the sorting rule `isSortable` with the table that handles the
 * tap.
 */
import type { ReactNode } from 'react';
import {
  Image,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { countryCurrencyConfig, writeNumber } from '@/core/country';
import {
  formatColumnNumber,
  getBackgroundColor,
  getFormattedDateMmmDdYy,
  getTextColor,
  isValuePriceRelated,
  numberWithCommas,
  PRICE_FORMATTING,
  priceFormatter,
  roundNumber,
  wholePrice,
} from '@/core/format';
import { leadingNumber, toNumber } from '@/core/format/numbers';
import {
  basicMedium,
  basicRegular,
  getFontSizesWithScale,
  hp,
  icons,
  newColors,
  RFPercentage,
  themed,
  wp,
} from '@/core/theme';
import type { RouteOpener, SelectedStock, StockFlag, TableCell, TableColumn } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { gotoStockDetails, renderJQX, StockFlags } from '../cards/stockName';
import { sizeThatFits } from '../sizeThatFits';

export interface CellInput {
  value: unknown;
  /** Of the row in the fixed column, of the column elsewhere. */
  index: number;
  headerInfo?: TableColumn;
  navigation?: RouteOpener | null;
  /** "MF" in tables of funds. */
  pageType?: string;
  /** Remembers the stock and opens its actions; the fixed column has it. */
  setSelectedStock?: (stock: SelectedStock) => void;
  /** The cell's width. */
  style: ViewStyle;
}

/**
 * Zero and `false` count as values, so they are written out unless a renderer decides otherwise.
 */
const isMissing = (value: unknown): boolean =>
  value === undefined || value === null || value === '' || Number.isNaN(value);

/** Text of anything that a cell may hold; a record where a text belongs counts as missing. */
const asText = (value: unknown, missing = '-'): string =>
  isMissing(value) || typeof value === 'object' ? missing : String(value);

/** The number at the start of the value, without its decimals. */
const wholeNumber = (value: unknown): number => Math.trunc(leadingNumber(value));

/** The colour of a change: none for a missing value. */
export function getChangePColor(value: unknown): string | undefined {
  if (value === undefined || value === null) return undefined;
  const number = toNumber(value);
  // Zero fails both comparisons and so does NaN, so text that is no number gets the same neutral
  // colour as no change.
  if (number < 0) return newColors.ACCENT_RED;
  return number > 0 ? newColors.ACCENT_GREEN : newColors.SQUASH_1;
}

/**
 * Sets the side and the sort icon of a header; cells carry their own alignment. The entries are in
 * lower case because the header lowers its type before the lookup.
 */
const NUMERIC_TYPES = new Set([
  'number',
  '%',
  'price',
  'quantity',
  'cagr',
  'priceunit',
  'priceformatter',
  'checklistimg',
  'rs',
  'abs',
  'checklistscore',
  'rating',
]);

type Align = 'left' | 'center' | 'right';

const drawText = (style: ViewStyle, align: Align, text: string, color?: string) => {
  // The cell's width less the padding on both sides: 130 with a padding of 8 leaves 114. A width
  // that is absent or no number gives NaN, which fails the test below and leaves the font size as
  // styled. The fitted size comes last in the list so that it overrides the others, and it can
  // only shrink the text.
  const room = Number(style.width) - 2 * wp(2);
  return (
    <Text
      style={[
        styles().data,
        styles()[align],
        style,
        color !== undefined && { color },
        room > 0 && { fontSize: sizeThatFits(text, styles().data.fontSize, room) },
      ]}
      numberOfLines={3}
    >
      {text}
    </Text>
  );
};

/** A cell that is one text: its side, its wording, and its colour where that differs. */
const textCell =
  (
    align: Align,
    write: (value: unknown) => string,
    colorOf?: (value: unknown) => string | undefined,
  ) =>
  ({ value, style }: CellInput) =>
    drawText(style, align, write(value), colorOf?.(value));

/**
 * The sign is added only where the text lacks it, so 12 and "12%" both come out as "12%".
 */
const percentText = (value: unknown): string => {
  const text = value === false ? '-' : asText(value);
  return text.endsWith('%') ? text : `${text}%`;
};

const PercentageRenderer = textCell('right', percentText, getChangePColor);

/**
 * A column may have the type "number" and the unit "%"; the type wins the lookup, so the unit is
 * checked here. The fixed column passes no `headerInfo` and takes the second way.
 */
const NumberRenderer = (cell: CellInput) =>
  cell.headerInfo?.unit === '%'
    ? PercentageRenderer(cell)
    : drawText(cell.style, 'right', asText(formatColumnNumber(cell.headerInfo, cell.value)));

/**
 * A missing value leaves the cell blank instead of showing a dash.
 */
const BooleanRenderer = textCell('center', (value) => asText(value, ''));

/**
 * A dash from the server is passed on as it is and never reaches the date formatter. A date that
 * formats to nothing leaves the cell blank.
 */
const DateRenderer = textCell('center', (value) =>
  value === '-' ? '-' : asText(getFormattedDateMmmDdYy(value), ''),
);

const PriceRenderer = textCell(
  'right',
  (value) => {
    // Takes the number at the start, so text after it does no harm. Without one the cell shows a
    // bare dash, with no currency symbol before it.
    const price = leadingNumber(value);
    return Number.isNaN(price) ? '-' : `${countryCurrencyConfig.symbol}${wholePrice(price)}`;
  },
  getChangePColor,
);

const QuantityRenderer = textCell('left', (value) => {
  // Decimals are cut, not rounded: 12.9 becomes 12.
  const quantity = wholeNumber(value);
  return Number.isNaN(quantity) ? '-' : String(numberWithCommas(quantity));
});

const CAGRRenderer = textCell(
  'right',
  (value) => {
    // Reading only the leading number also drops a percent sign that came with the value, so the
    // one added below stays single.
    const rate = leadingNumber(value);
    return Number.isNaN(rate) ? '-' : `${numberWithCommas(roundNumber(rate))}%`;
  },
  getChangePColor,
);

/**
 * Wider than the usual test for a missing value: 0 and `false` turn into a dash here too.
 */
const DefaultRenderer = textCell('center', (value) => asText(value || '-'));

const PriceUnitRenderer = textCell('left', (value) => {
  // Only text with a point is rounded. "1500" stays as it came, and so do words without a point.
  const text = asText(value, '');
  return text.includes('.') ? String(roundNumber(text)) : text;
});

/**
 * Text that is no number is shown unchanged and without a currency symbol.
 */
const PriceFormatterRenderer = textCell('left', (value) =>
  Number.isNaN(toNumber(value))
    ? asText(value)
    : `${countryCurrencyConfig.symbol}${priceFormatter(value, PRICE_FORMATTING.WithLabelAndINR)}`,
);

interface Score {
  /**
   * `null` and absent differ for `ChecklistScoreRenderer`: `null` brings the label "NA", absent
   * leaves the label to `sstr`.
   */
  score?: unknown;
  sstr?: unknown;
  color?: string;
  hidden?: boolean;
}

/**
 * Anything but an object becomes an empty record, so the renderers can read fields without checks.
 */
const scoreOf = (value: unknown): Score =>
  typeof value === 'object' && value !== null ? value : {};

const CheckListImgRenderer = textCell(
  'right',
  (value) => asText(scoreOf(value).score),
  (value) => {
    // The colour belongs to the score; the dash for a missing one keeps the default text colour.
    const { score, color } = scoreOf(value);
    return isMissing(score) ? undefined : getTextColor(color);
  },
);

function ChecklistScoreRenderer({ value, style }: CellInput) {
  // Shows a label beside the whole score: a score of 62.7 with the `sstr` "good" gives "good" and
  // 62. Only `hidden` set to exactly `true` takes the label away, and the number stays even then.
  const { score, sstr, color, hidden } = scoreOf(value);
  const number = wholeNumber(score);
  const label = score === null ? 'NA' : asText(sstr, '');
  return (
    <View style={[styles().score, style]}>
      {hidden !== true && label !== '' && (
        <Text
          style={[styles().scoreText, { backgroundColor: getBackgroundColor(color) }]}
          numberOfLines={2}
        >
          {label}
        </Text>
      )}
      <Text style={[styles().scoreText, styles().scoreNumber]}>
        {Number.isNaN(number) ? '-' : number}
      </Text>
    </View>
  );
}

/**
 * The words are keys for `getTextColor`. Up to 2 is negative and what lies between that and 5 is
 * neutral, so 4.5 is neutral.
 */
function ratingWord(value: unknown): string {
  if (value === 5) return 'positive';
  return Number(value) <= 2 ? 'negative' : 'neutral';
}

function RatingStarRenderer({ value, style }: CellInput) {
  // A rating of zero is treated as none and gets a dash without a star.
  if (isMissing(value) || toNumber(value) === 0) {
    return <Text style={[styles().data, styles().center, style]}>-</Text>;
  }
  const color = getTextColor(ratingWord(value));
  return (
    <View style={[styles().rating, style]}>
      <Text style={[styles().data, { color, paddingRight: 0 }]}>{asText(value)}</Text>
      <Image source={icons.star} style={[styles().star, { tintColor: color }]} />
    </View>
  );
}

/**
 * The largest limit has to come first, since `find` takes the first that the amount reaches.
 */
const AMOUNT_UNITS: [from: number, unit: string][] = [
  [1e7, 'Cr'],
  [1e5, 'L'],
];

const RsRenderer = textCell('right', (value) => {
  const amount = toNumber(value);
  if (Number.isNaN(amount)) return '-';
  // The size is compared without its sign, and the division below brings the sign back. 25000000
  // is divided to 2.5 and takes "Cr", 250000 to 2.5 with "L"; amounts under 100000 are divided by
  // 1 and get no unit.
  const [from, unit] = AMOUNT_UNITS.find(([least]) => Math.abs(amount) >= least) ?? [1, ''];
  return `${writeNumber(amount / from, undefined, 0, 2)}${unit}`;
});

/** The name, which opens a page, and the icon that opens the row's actions. */
function NameLine({
  name,
  lines,
  nameStyle,
  open,
  choose,
  children,
}: {
  name?: string;
  lines: number;
  nameStyle?: StyleProp<TextStyle>;
  open: () => void;
  /**
   * Without it no icon is drawn, as in cells outside the fixed column.
   */
  choose?: () => void;
  /** Under the name, and pressed with it. */
  children?: ReactNode;
}) {
  // The two presses are siblings, not nested, so a tap on the icon does not open the page as well.
  // The name's area takes 85% of the width to leave the icon its room.
  return (
    <View style={styles().nameLine}>
      <Tappable
        accessibilityRole="link"
        accessibilityLabel={name}
        hitSlop={{ top: 10 }}
        style={styles().nameArea}
        onPress={open}
      >
        <Text style={[styles().name, nameStyle]} numberOfLines={lines}>
          {name}
        </Text>
        {children}
      </Tappable>
      {choose && (
        <Tappable
          accessibilityRole="button"
          accessibilityLabel={`Actions for ${name ?? ''}`}
          hitSlop={10}
          onPress={choose}
        >
          <Image source={icons.more} style={styles().more} />
        </Tappable>
      )}
    </View>
  );
}

type NamedStock = SelectedStock & { insightData?: StockFlag[] };

/**
 * A cell without a record still draws, with an empty name, instead of failing on the first field.
 */
const recordOf = (value: unknown): NamedStock =>
  typeof value === 'object' && value !== null ? (value as NamedStock) : {};

/**
 * The record is spread last, so a field of its own replaces the one derived above it under the
 * same name, even when its value is undefined.
 */
function openStock(stock: NamedStock, { navigation }: CellInput, isFund: boolean): void {
  gotoStockDetails(navigation, isFund, {
    stockId: stock.stock_id,
    stockName: stock.full_name || stock.get_full_name || stock.name,
    pageType: stock.page_type,
    stockCode: stock.NSEcode || stock.BSEcode,
    ...stock,
  });
}

function StockNameColRenderer(cell: CellInput) {
  const stock = recordOf(cell.value);
  // Passed on as a closure over this row's record, and only when given, since its presence is what
  // makes `NameLine` draw the icon.
  const { setSelectedStock } = cell;
  return (
    <View style={[styles().stock, cell.style]}>
      <NameLine
        name={stock.full_name || stock.get_full_name}
        lines={1}
        open={() => openStock(stock, cell, false)}
        choose={setSelectedStock && (() => setSelectedStock(stock))}
      >
        <View style={styles().codeLine}>
          <Text style={styles().code}>{stock.NSEcode || stock.BSEcode || stock.ISIN}</Text>
          {renderJQX(stock, styles().dots)}
        </View>
      </NameLine>
      <StockFlags
        flags={stock.insightData}
        flagStyle={styles().flag}
        otherColor={newColors.SQUASH_1}
        navigation={cell.navigation}
        style={styles().flags}
      />
    </View>
  );
}

function FundRenderer(cell: CellInput) {
  const fund = recordOf(cell.value);
  // The page type decides which kind of page opens: only "MF" opens the record as a fund, whatever
  // the column's type.
  const { setSelectedStock, pageType } = cell;
  return (
    <View style={[cell.style, styles().fund]}>
      <NameLine
        name={fund.name}
        // As many as a row holds: the end tells the plan, and the plans differ in price.
        lines={4}
        nameStyle={styles().fundName}
        open={() => openStock(fund, cell, pageType === 'MF')}
        choose={setSelectedStock && (() => setSelectedStock(fund))}
      />
    </View>
  );
}

/** Draws a cell by the type or unit that the server gives its column. */
export const TableCellRenderers: Record<string, ((cell: CellInput) => ReactNode) | undefined> = {
  stocknamecol: StockNameColRenderer,
  '%': PercentageRenderer,
  number: NumberRenderer,
  abs: NumberRenderer,
  boolean: BooleanRenderer,
  date: DateRenderer,
  price: PriceRenderer,
  quantity: QuantityRenderer,
  cagr: CAGRRenderer,
  default: DefaultRenderer,
  string: DefaultRenderer,
  priceunit: PriceUnitRenderer,
  priceformatter: PriceFormatterRenderer,
  checklistimg: CheckListImgRenderer,
  checklistscore: ChecklistScoreRenderer,
  fund: FundRenderer,
  rating: RatingStarRenderer,
  rs: RsRenderer,
};

/**
 * Compared with `unique_name` exactly, capitals included, unlike types, which are lowered first.
 */
const DATE_COLUMNS = new Set([
  'lasteodrun',
  'addedDate',
  'next_result_date',
  'qtr_end_date',
  'open_date',
  'close_date',
]);

/** The renderer of a column whose type alone does not settle it. */
export function getRendererType(column: TableCell): string {
  // The order matters: the unit beats the name, and a numeric `value` on the column itself beats
  // the names below it, so a "qty" column with such a value is a "number" and not a "quantity".
  // Each result must be a key of `TableCellRenderers`; otherwise `rendererOf` falls back to the
  // default.
  const { unit, unique_name = '' } = column;
  if (unit === '%' || unit === 'boolean') return unit;
  if (unique_name === 'openprice' || unique_name === 'closeprice') return 'price';
  if (unique_name === 'cagr') return 'cagr';
  if (typeof column.value === 'number') return 'number';
  if (DATE_COLUMNS.has(unique_name)) return 'date';
  if (unique_name === 'qty') return 'quantity';
  return isValuePriceRelated(column) ? 'default' : 'priceunit';
}

/** Whether a tap on the column's header may sort, apart from the table's own say. */
export const isSortable = ({ sortable, sorting }: TableColumn): boolean =>
  (sortable === undefined && sorting === undefined) || Boolean(sortable || sorting);

export interface HeaderInput {
  value: TableColumn;
  index: number;
  onClickHeader?: (column: TableColumn, index: number) => void;
  selectedHeader?: string;
  isSort?: string;
  isSortAscending?: boolean;
  columnType?: string;
  style: StyleProp<ViewStyle>;
}

/**
 * A column that is not selected gets the neutral icon, whatever the direction; the selected one
 * shows its direction in a numeric or an alphabetic form.
 */
function sortingIcon(selected: boolean, numeric: boolean, ascending?: boolean) {
  if (!selected) return icons.sortingIcon;
  if (numeric) return ascending ? icons.ascendingSortNumber : icons.descendingSortNumber;
  return ascending ? icons.ascendingSortAlphabet : icons.descendingSortAlphabet;
}

export function TableHeaderRenderer(header: HeaderInput) {
  const { value: column, index, selectedHeader, isSort, onClickHeader, style } = header;
  const type = asText(header.columnType, '').toLowerCase();
  const numeric = NUMERIC_TYPES.has(type);
  const label = column.sstr || column.name;
  // The selection may come from the caller's `isSort` or from a tap, which stores `unique_name`,
  // so both names are compared. The check for an empty selection keeps a column without
  // `order_by_field` from matching when nothing is selected.
  const selected =
    Boolean(selectedHeader) &&
    (selectedHeader === column.order_by_field || selectedHeader === column.unique_name);
  // The table's `isSort` is the main switch: without it each header is plain text, disabled and
  // without an icon.
  const sorts = Boolean(isSort) && isSortable(column);
  // Picks the styles for both the text and the box around it. A column without a type ends up in
  // the centre, while the literal type "default" goes left.
  const side = numeric
    ? 'right'
    : type === 'default' || type === 'stocknamecol'
      ? 'left'
      : 'center';
  return (
    <Pressable
      accessibilityRole={sorts ? 'button' : 'text'}
      accessibilityLabel={asText(label, '')}
      aria-selected={selected}
      disabled={!sorts}
      style={[styles().header, styles()[`${side}Header`], style]}
      onPress={() => onClickHeader?.(column, index)}
    >
      <Text
        style={[styles().headerText, styles()[side], selected && styles().selectedHeader]}
        numberOfLines={3}
      >
        {asText(label, '')}
      </Text>
      {sorts && (
        <Image
          source={sortingIcon(selected, numeric, header.isSortAscending)}
          style={[styles().sortIcon, selected && styles().selectedIcon]}
        />
      )}
    </Pressable>
  );
}

const styles = themed(() => {
  // Tables keep one scale, whatever room the screen leaves.
  const size = getFontSizesWithScale(1.2);
  // `left`, `center` and `right`, and the same words with `Header` added, are looked up by
  // computed names, so renaming one means changing `Align` and `side` too.
  return StyleSheet.create({
    data: {
      ...basicMedium,
      fontSize: size[11],
      color: newColors.GREYSCALE_100,
      // On both sides: a right-aligned figure must not run into the left-aligned one beside it.
      paddingHorizontal: wp(2),
    },
    left: { textAlign: 'left' },
    center: { textAlign: 'center' },
    right: { textAlign: 'right' },
    score: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      paddingHorizontal: wp(2),
    },
    scoreText: {
      ...basicRegular,
      fontSize: size[10],
      color: newColors.GREYSCALE_100,
      padding: wp(2),
      textTransform: 'uppercase',
      flexShrink: 1,
    },
    scoreNumber: { backgroundColor: newColors.GREYSCALE_10, flexShrink: 0 },
    rating: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
    star: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1), resizeMode: 'contain' },
    stock: { paddingHorizontal: wp(1.5) },
    fund: { paddingLeft: wp(2), paddingRight: wp(1.5) },
    fundName: { fontSize: size[10], lineHeight: size[10] * 1.15 },
    nameLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    nameArea: { width: '85%' },
    name: { ...basicMedium, fontSize: size[11], color: newColors.ACCENT_BLUE },
    more: {
      width: wp(4.27),
      height: wp(4.27),
      resizeMode: 'contain',
      tintColor: newColors.GREYSCALE_80,
    },
    codeLine: { flexDirection: 'row', alignItems: 'center', marginTop: hp(0.25) },
    code: {
      ...basicRegular,
      fontSize: RFPercentage(1.4),
      color: newColors.GREYSCALE_80,
      marginRight: wp(1.5),
    },
    dots: { marginTop: hp(0.25) },
    flags: { flexGrow: 0, marginTop: hp(0.25) },
    flag: {
      ...basicRegular,
      fontSize: size[8],
      lineHeight: 14,
      letterSpacing: 0.0075,
      backgroundColor: newColors.GREYSCALE_40,
      borderRadius: 5,
      overflow: 'hidden',
      paddingHorizontal: wp(0.5),
      paddingVertical: hp(0.3),
      marginRight: hp(0.5),
    },
    header: { height: '100%', flexDirection: 'row', alignItems: 'center' },
    leftHeader: { justifyContent: 'flex-start', paddingLeft: wp(1.5) },
    centerHeader: { justifyContent: 'center', paddingLeft: wp(2) },
    rightHeader: { justifyContent: 'flex-end', paddingHorizontal: wp(2) },
    headerText: {
      ...basicMedium,
      fontSize: size[10],
      color: newColors.GREYSCALE_1,
      paddingVertical: hp(0.6),
      flexShrink: 1,
    },
    selectedHeader: { color: newColors.ACCENT_BLUE },
    sortIcon: {
      width: wp(5.7),
      height: hp(3.2),
      resizeMode: 'contain',
      tintColor: newColors.GREYSCALE_80,
    },
    selectedIcon: { tintColor: newColors.ACCENT_BLUE },
  });
});
