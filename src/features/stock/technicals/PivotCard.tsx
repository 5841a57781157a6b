/*
 * Shows the current price beside the pivot point, and below them two columns of three price levels
 * each. The rows come from fixed titles and ranks and not from the data, so the table keeps its
 * six rows even when levels are missing. Title and rank together form the key under which a level
 * is looked up. The server's sentences close the card.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { wordColors } from '../colorWords';
import { Card } from '../Section';
import type { PivotLevel, StockTechnicalData, TechnicalInsight } from '../stockMappers';
import { AnalysisBlock } from './AnalysisBlock';
import { InsightCards } from './InsightCards';
import { technicalInfos } from './technicalInfos';

interface PivotCardProps {
  /**
   * Holds the pivot point under pivot_point and the levels under keys such as R1 and S3.
   */
  data: StockTechnicalData['pivotData'];
  insights?: readonly TechnicalInsight[];
  currentPrice?: number;
}

/**
 * The first letter of each title is part of the lookup key, so rewording or translating a title
 * here also changes which levels are found.
 */
const columns = ['RESISTANCE', 'SUPPORT'];
const ranks = [1, 2, 3];

/**
 * Accepts a missing level, for which wordColors is asked without a colour word.
 */
const colorOf = (level: PivotLevel | null | undefined) => ({
  color: wordColors('insight', level?.color).text,
});

/** The prices at which a trend may pause or turn. */
export const PivotCard = memo(({ data, insights, currentPrice }: PivotCardProps) => {
  const styles = themedStyles();
  // Without a pivot point both large figures are left out, the current price too, and only their
  // captions remain. With one, a price that is missing or 0 shows as a dash.
  const pivot = data.pivot_point;
  return (
    <AnalysisBlock title="Pivot Level" infoList={technicalInfos.pivot}>
      <Card style={styles.card}>
        <View style={styles.figures}>
          <View>
            {pivot && <Text style={styles.figure}>{currentPrice || '-'}</Text>}
            <Text style={styles.caption}>Current Price</Text>
          </View>
          <View style={styles.right}>
            {pivot && <Text style={[styles.figure, colorOf(pivot)]}>{pivot.value || '-'}</Text>}
            <Text style={styles.caption}>PIVOT</Text>
          </View>
        </View>
        <View style={styles.columns}>
          {columns.map((title) => (
            <View key={title} style={styles.column}>
              <Text style={styles.title}>{title}</Text>
              {ranks.map((rank) => {
                // "RESISTANCE" with rank 2 gives "R2", "SUPPORT" with rank 1 gives "S1".
                const key = `${title[0]}${rank}`;
                // May be undefined. The row then shows the key as its name and a dash as its
                // value; a value of 0 shows as a dash as well.
                const level = data[key];
                return (
                  <View key={key} style={[styles.level, rank > 1 && styles.line]}>
                    <Text style={styles.name}>{level?.name || key}</Text>
                    <Text style={[styles.value, colorOf(level)]}>{level?.value || '-'}</Text>
                  </View>
                );
              })}
            </View>
          ))}
        </View>
        <InsightCards insights={insights} />
      </Card>
    </AnalysisBlock>
  );
});

/**
 * The automatic left margin keeps the pivot at the right edge even when long figures wrap it onto
 * a line of its own. Wrapping in a level does the same service for a long name and value in a
 * narrow column.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    card: { padding: wp(4.27) },
    figures: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: wp(4.27),
    },
    right: { alignItems: 'flex-end', marginLeft: 'auto' },
    figure: { ...typographyStyles.semiBold[28], color: newColors.GREYSCALE_100 },
    caption: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    columns: { flexDirection: 'row', columnGap: wp(6.4), marginTop: hp(1.97) },
    column: { flex: 1 },
    title: {
      ...typographyStyles.medium[11],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      marginBottom: hp(0.5),
    },
    level: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: wp(1.07),
      paddingVertical: hp(1.23),
    },
    line: { borderTopWidth: 1, borderTopColor: newColors.GREYSCALE_10 },
    name: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    value: typographyStyles.medium[12],
  }),
);
