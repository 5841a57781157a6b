/*
 * Draws rows of any kind as a table, with columns that say how to get their text from a row.
 * Titles and cells take their share of the width from the same function, which keeps them in line.
 * The width needed is estimated from the columns and the text size; a table that exceeds the limit
 * goes into a sideways scroll.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Shown } from '@/core/format';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SVScrollView } from '@/ui/widgets';

export interface TableColumn<Row> {
  /**
   * Also the React key of the column, so no two columns of a table may share a title.
   */
  title: string;
  text: (row: Row) => Shown;
  /** Its part of the width beside the other columns; 1 unless given. */
  width?: number;
  /** Left unless given. */
  align?: 'left' | 'center' | 'right';
}

interface ColumnTableProps<Row> {
  columns: readonly TableColumn<Row>[];
  rows: readonly Row[];
  /** Every second row on a shaded background. */
  isStriped?: boolean;
}

/** A plain table: titles over rows, with a line between two rows. */
export function ColumnTable<Row>({ columns, rows, isStriped }: ColumnTableProps<Row>) {
  const styles = themedStyles();
  // Shares are relative: beside a column of 1, a column of 2 gets twice the room.
  const cell = ({ align = 'left', width = 1 }: TableColumn<Row>) => ({
    flex: width,
    textAlign: align,
  });
  const table = (
    <>
      <View style={[styles.row, isStriped && styles.shaded]}>
        {columns.map((column) => (
          <Text key={column.title} style={[styles.title, cell(column)]}>
            {column.title}
          </Text>
        ))}
      </View>
      {rows.map((row, index) => (
        <View
          key={index}
          style={[
            styles.row,
            index > 0 && styles.line,
            isStriped && index % 2 === 1 && styles.shaded,
          ]}
        >
          {columns.map((column) => (
            <Text key={column.title} style={[styles.text, cell(column)]}>
              {column.text(row)}
            </Text>
          ))}
        </View>
      ))}
    </>
  );
  // Shares of 2, 1 and 1 add up to 4; with a text size of 12 that makes 4 * 12 * 4.8 = 230.4. The
  // scrolled table is given this width outright, since a horizontal scroll has no width of its own
  // for the flex shares to divide.
  const width = columns.reduce((sum, column) => sum + (column.width ?? 1), 0) * fontsize[12] * 4.8;
  if (width <= wp(85)) return <View>{table}</View>;
  // With large text it is wider than its card, and moves sideways.
  return (
    <SVScrollView horizontal showsHorizontalScrollIndicator={false}>
      <View style={{ width }}>{table}</View>
    </SVScrollView>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      columnGap: wp(2.13),
      paddingHorizontal: wp(2.13),
      paddingVertical: hp(1.23),
    },
    line: { borderTopWidth: 1, borderTopColor: newColors.GREYSCALE_10 },
    shaded: { backgroundColor: newColors.GREYSCALE_20 },
    title: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    text: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100 },
  }),
);
