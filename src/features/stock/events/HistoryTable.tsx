import { Image, StyleSheet, Text, View } from 'react-native';
import { MONTHS_SHORT } from '@/core/constants';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord } from '@/core/types';
import { ColumnTable, type TableColumn } from '../ColumnTable';

export type HistoryColumn = TableColumn<ServerRecord>;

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
  const filled = Array.isArray(rows) ? rows.filter(Boolean) : [];
  if (filled.length === 0) return null;
  return (
    <View>
      <View style={styles().heading}>
        <Image source={icons.historyDual} style={styles().icon} />
        <Text style={styles().headingText} accessibilityRole="header">
          {heading}
        </Text>
      </View>
      <View style={{ backgroundColor: newColors.GREYSCALE_0 }}>
        <ColumnTable columns={columns} rows={filled} isStriped={isStriped} />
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
  }),
);
