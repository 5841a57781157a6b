import { StyleSheet, Text, View } from 'react-native';
import type { Shown } from '@/core/format';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SVScrollView } from '@/ui/widgets';

export interface TableColumn<Row> {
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
}

/** A plain table: titles over rows, with a line between two rows. */
export function ColumnTable<Row>({ columns, rows }: ColumnTableProps<Row>) {
  const styles = themedStyles();
  const cell = ({ align = 'left', width = 1 }: TableColumn<Row>) => ({
    flex: width,
    textAlign: align,
  });
  const width = columns.reduce((sum, column) => sum + (column.width ?? 1), 0);
  return (
    <SVScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.fill}
    >
      {/* With large text it is wider than its card, and moves sideways. */}
      <View style={[styles.fill, { minWidth: width * fontsize[12] * 5.2 }]}>
        <View style={styles.row}>
          {columns.map((column) => (
            <Text key={column.title} style={[styles.title, cell(column)]}>
              {column.title}
            </Text>
          ))}
        </View>
        {rows.map((row, index) => (
          <View key={index} style={[styles.row, index > 0 && styles.line]}>
            {columns.map((column) => (
              <Text key={column.title} style={[styles.text, cell(column)]}>
                {column.text(row)}
              </Text>
            ))}
          </View>
        ))}
      </View>
    </SVScrollView>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    fill: { flexGrow: 1 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      columnGap: wp(2.13),
      paddingVertical: hp(1.23),
    },
    line: { borderTopWidth: 1, borderTopColor: newColors.GREYSCALE_10 },
    title: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    text: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100 },
  }),
);
