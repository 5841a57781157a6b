import { Image, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { MONTHS_SHORT } from '@/core/constants';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord } from '@/core/types';

export interface HistoryColumn {
  title: string;
  text: (row: ServerRecord) => string;
  /** The share of the width; 1 unless given. */
  flex?: number;
  align?: TextStyle['textAlign'];
}

interface HistoryTableProps {
  heading: string;
  columns: readonly HistoryColumn[];
  rows: readonly ServerRecord[] | null | undefined;
  /** Every second row on a shaded background. */
  isStriped?: boolean;
}

/** "05 Mar, 2024" for a date of the server's, which is a day in no time zone. */
export function shortDate(value: unknown): string {
  const [, year, month, day] = /^(\d{4})-(\d{1,2})-(\d{1,2})/.exec(String(value ?? '')) ?? [];
  const name = MONTHS_SHORT[Number(month) - 1];
  return name ? `${day.padStart(2, '0')} ${name}, ${year}` : '-';
}

/** What was sent, "-" when there is nothing. */
export const asSent = (value: unknown): string => String(value ?? '') || '-';

/** What a company has done so far, row by row in the server's order. Nothing without rows. */
export function HistoryTable({ heading, columns, rows, isStriped }: HistoryTableProps) {
  if (!Array.isArray(rows) || rows.length === 0) return null;
  const draw = (texts: string[], style: TextStyle) =>
    columns.map(({ title, flex = 1, align }, at) => (
      <Text key={title} style={[style, styles().cell, { flex, textAlign: align }]}>
        {texts[at]}
      </Text>
    ));
  return (
    <View>
      <View style={styles().heading}>
        <Image source={icons.historyDual} style={styles().icon} />
        <Text style={styles().headingText} accessibilityRole="header">
          {heading}
        </Text>
      </View>
      <View style={styles().table}>
        <View style={[styles().row, isStriped && styles().shaded]}>
          {draw(
            columns.map(({ title }) => title),
            styles().title,
          )}
        </View>
        {rows.map((row, at) => (
          <View
            key={at}
            style={[styles().row, styles().line, isStriped && at % 2 === 1 && styles().shaded]}
          >
            {draw(
              columns.map(({ text }) => text(row)),
              styles().text,
            )}
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    heading: { flexDirection: 'row', alignItems: 'center', padding: wp(4.27) },
    icon: {
      width: wp(4.8),
      height: wp(4.8),
      marginRight: wp(2.13),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    headingText: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100, flex: 1 },
    table: { backgroundColor: newColors.GREYSCALE_0 },
    row: { flexDirection: 'row', paddingHorizontal: wp(2.13), paddingVertical: wp(2.67) },
    line: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: newColors.GREYSCALE_50_15 },
    shaded: { backgroundColor: newColors.GREYSCALE_20 },
    cell: { paddingHorizontal: wp(1.07) },
    title: { ...typographyStyles.medium[11], color: newColors.GREYSCALE_80 },
    text: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100 },
  }),
);
