import { Fragment, memo, type ReactNode } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { Shown } from '@/core/format';
import { fontsize, getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { TableCell } from '@/core/types';
import { sizeThatFits } from '../sizeThatFits';

export type ColumnAlign = 'left' | 'center' | 'right';

export interface GridTableProps {
  data: readonly TableCell[];
  /** Space between the lines and none after the last, for a grid with something below it. */
  addBottomGap?: boolean;
  formatStockItemValue?: (cell: TableCell) => Shown;
  formatStockLabelValue?: (label: string) => string | undefined;
  getValueStyle?: (cell: TableCell) => StyleProp<TextStyle>;
  /** Gives what replaces the value's text, or nothing. */
  renderCustomValueComponent?: (
    cell: TableCell,
    containerStyle: StyleProp<ViewStyle>,
    textStyle: StyleProp<TextStyle>,
  ) => ReactNode;
  /** Gives what replaces value and label of a range cell. */
  renderCustomItemComponent?: (
    cell: TableCell,
    containerStyle: StyleProp<ViewStyle>,
    align: ColumnAlign,
  ) => ReactNode;
  children?: ReactNode;
}

const LONGEST_NORMAL_VALUE = 9;
const CARD_WIDTH = 92;

/** Three figures to a line; fewer where larger text, from this growth on, would not fit. */
export function getColumns(tooLarge = 1.2): readonly ColumnAlign[] {
  const growth = getTextGrowth();
  if (growth < tooLarge) return ['left', 'center', 'right'];
  return growth < 1.7 ? ['left', 'right'] : ['left'];
}

const isRange = ({ unique_name, type }: TableCell): boolean =>
  unique_name === 'getpriceAnalysisMobileJson' || type === 'highlow_params';

const NO_BREAK_SPACE = '\u00a0';

/** Text of a raw value; a record has none. A percentage stays together with its sign. */
const asText = (value: unknown): string =>
  value === null || value === undefined || typeof value === 'object'
    ? ''
    : String(value).replaceAll(' %', `${NO_BREAK_SPACE}%`);

/** Values above their labels, in lines. */
export const GridTable = memo((props: GridTableProps) => {
  const { data, addBottomGap, children } = props;
  const columns = getColumns();
  const room = wp(CARD_WIDTH / columns.length - 4.27);
  const lastLine = data.length - (data.length % columns.length || columns.length);

  const renderCell = (cell: TableCell, index: number) => {
    const align = columns[index % columns.length];
    const container = [
      styles().cell,
      widths[columns.length - 1],
      !addBottomGap && styles().gap,
      addBottomGap && index < lastLine && styles().wideGap,
      styles()[align],
    ];
    if (isRange(cell)) {
      const range = props.renderCustomItemComponent?.(cell, container, align);
      return <Fragment key={index}>{range ?? <View style={container} />}</Fragment>;
    }

    const alignment = alignments[align];
    const label = cell.name && (props.formatStockLabelValue?.(cell.name) || cell.name);
    const text = asText(props.formatStockItemValue?.(cell)) || asText(cell.value);
    const isLong = text.length > LONGEST_NORMAL_VALUE;
    const size = fontsize[isLong ? 12 : 14];
    const fontSize = sizeThatFits(text, size, room);
    const custom = props.renderCustomValueComponent?.(cell, container, [
      styles().value,
      alignment,
      { fontSize: sizeThatFits(text, fontsize[14], room) },
    ]);
    if (custom) {
      return (
        <View key={index} style={container}>
          {custom}
          <Text style={[styles().label, alignment]}>{label}</Text>
        </View>
      );
    }
    // One text, not a view with two: a list builds hundreds of cells while it scrolls.
    return (
      <Text key={index} style={[styles().label, alignment, container, styles().text]}>
        <Text
          style={[
            styles().value,
            props.getValueStyle?.(cell),
            isLong && styles().longValue,
            fontSize < size && { fontSize },
          ]}
        >
          {text}
        </Text>
        {'\n'}
        {label}
      </Text>
    );
  };

  return (
    <View style={styles().grid}>
      {data.map(renderCell)}
      {children}
    </View>
  );
});

// What all cells share lies in sheets: a browser works out a style made for one cell each time anew.
const alignments = StyleSheet.create({
  left: { textAlign: 'left' },
  center: { textAlign: 'center' },
  right: { textAlign: 'right' },
});
const { whole, half, third } = StyleSheet.create({
  whole: { width: '100%' },
  half: { width: '50%' },
  third: { width: `${100 / 3}%` },
});
const widths = [whole, half, third];

const styles = themed(() =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap' },
    cell: { justifyContent: 'center' },
    text: { alignSelf: 'center' },
    gap: { marginBottom: wp(5.3) },
    wideGap: { marginBottom: hp(3.94) },
    left: { paddingLeft: wp(4.27) },
    center: { paddingHorizontal: wp(2.13) },
    right: { paddingRight: wp(4.27) },
    value: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      letterSpacing: 0.63,
    },
    longValue: { ...typographyStyles.medium[12], letterSpacing: 0 },
    label: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
  }),
);
