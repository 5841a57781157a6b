/*
 * Draws a table whose first column stands still while the others scroll sideways. The data is
 * split into a heading row and body rows, and each body row is then drawn in two halves: its label
 * in the fixed part and its values in the scrolling part. The halves are laid out apart from each
 * other, so it is the fixed height in their shared row style that keeps a label level with its
 * values.
 */
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';

/**
 * A boolean is drawn as a mark, a string or number as text.
 */
type Cell = string | number | boolean;

interface ComparisonTableProps {
  /** The first row heads the columns, the first cell of the others is their label. */
  data: readonly (readonly Cell[])[];
}

/**
 * The images carry a Yes or No label because a screen reader could not tell one mark from the
 * other.
 */
const renderValue = (value: Cell) =>
  typeof value === 'boolean' ? (
    <Image
      source={value ? icons.checkmarkSmall : icons.cancelSmall}
      style={styles().mark}
      accessibilityLabel={value ? 'Yes' : 'No'}
    />
  ) : (
    <Text style={[styles().text, styles().centred]}>{value}</Text>
  );

/** Labels that stay in place beside columns that scroll sideways. */
export function ComparisonTable({ data }: ComparisonTableProps) {
  // Checked at run time in spite of the type: taking the first row of an empty or missing table
  // apart would throw.
  if (!Array.isArray(data) || data.length === 0) return null;
  // With [['Plan', 'A', 'B'], ['Alerts', true, 5]] the heading is 'Plan', the columns are 'A' and
  // 'B', and the one row left has the label 'Alerts' and the values true and 5.
  const [[heading, ...columns], ...rows] = data as ComparisonTableProps['data'];
  return (
    <View style={styles().table}>
      <View style={styles().labels}>
        <View style={[styles().row, styles().label]}>
          <Text style={styles().heading}>{heading}</Text>
        </View>
        {rows.map(([label], index) => (
          <View key={index} style={[styles().row, styles().label]}>
            <Text style={styles().text}>{label}</Text>
          </View>
        ))}
      </View>
      <ScrollView horizontal bounces={false} showsHorizontalScrollIndicator={false}>
        <View>
          <View style={styles().row}>
            {columns.map((column, index) => (
              <View key={index} style={styles().value}>
                <Text style={[styles().heading, styles().centred]}>{column}</Text>
              </View>
            ))}
          </View>
          {rows.map(([, ...values], index) => (
            <View key={index} style={styles().row}>
              {values.map((value, place) => (
                <View key={place} style={styles().value}>
                  {renderValue(value)}
                </View>
              ))}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * The flexShrink of the text style lets a long label wrap within its row instead of running past
 * the edge of the column.
 */
const styles = themed(() =>
  StyleSheet.create({
    table: { flexDirection: 'row' },
    labels: {
      width: wp(40),
      zIndex: 1,
      borderRightWidth: 1,
      borderRightColor: newColors.GREYSCALE_50_15,
      backgroundColor: newColors.GREYSCALE_0,
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      // Three lines of a label fit at every text size.
      height: Math.max(hp(8), fontsize[13] * 4),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    label: { paddingLeft: wp(4.27), paddingRight: wp(2) },
    value: { width: wp(30), alignItems: 'center', paddingHorizontal: wp(1) },
    heading: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    text: { ...typographyStyles.regular[13], flexShrink: 1, color: newColors.GREYSCALE_100 },
    centred: { textAlign: 'center' },
    mark: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
  }),
);
