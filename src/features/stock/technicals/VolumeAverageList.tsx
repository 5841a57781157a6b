import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord } from '@/core/types';
import { SnapFlatList } from '@/ui/widgets';
import { ColumnTable, type TableColumn } from '../ColumnTable';
import { Card, SectionHeading } from '../Section';
import type { TechnicalInsight } from '../stockMappers';
import { InsightCards } from './InsightCards';
import { IN_VIEW } from './useCardInView';

interface VolumeRecord {
  label?: string;
  /** One row for each period. */
  data: readonly ServerRecord[];
}

interface VolumeAverageCardProps {
  data: VolumeRecord;
  width: number;
  isIndian: boolean;
  insights?: readonly TechnicalInsight[];
}

const column = (
  title: string,
  field: string,
  look?: Partial<TableColumn<ServerRecord>>,
): TableColumn<ServerRecord> => ({
  title,
  text: (row) => APIDataFormatter(field, row[field]),
  align: 'right',
  ...look,
});

/** In India a stock is traded on two exchanges, whose volumes are added up. */
const columnsOf = (isIndian: boolean) => [
  column('Period', 'period', { align: 'left' }),
  column(isIndian ? 'BSE + NSE Avg.' : 'Avg. Volume', 'cvol', { width: 1.2 }),
  column('Delivery %', 'delivery_avg'),
  column('Delivery Volume', 'delivery_vol'),
];

function VolumeAverageCard({ data, width, isIndian, insights }: VolumeAverageCardProps) {
  const styles = themedStyles();
  return (
    <Card style={[styles.card, { width }]}>
      {data.label && <Text style={styles.label}>{data.label}</Text>}
      <ColumnTable columns={columnsOf(isIndian)} rows={data.data} />
      <InsightCards insights={insights} />
    </Card>
  );
}

interface VolumeAverageListProps {
  data: readonly VolumeRecord[];
  isIndian: boolean;
  insights?: readonly TechnicalInsight[];
}

/** How much of the stock was traded, and how much of that changed hands for good. */
export const VolumeAverageList = memo(({ data, ...card }: VolumeAverageListProps) => {
  const styles = themedStyles();
  // A card alone is as wide as the other blocks.
  const width = data.length > 1 ? wp(89.6) : wp(94);
  return (
    <SnapFlatList
      data={data}
      itemWidth={wp(88)}
      gapBetweenItems={wp(3)}
      screenEdgeGap={wp(3)}
      LabelComponent={<SectionHeading isSemiBold title="Volume Analysis" />}
      labelContainerStyle={styles.heading}
      containerStyle={styles.list}
      viewabilityConfig={IN_VIEW}
      renderItem={({ item }) => <VolumeAverageCard data={item} width={width} {...card} />}
    />
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    list: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
    heading: { marginHorizontal: wp(3), marginBottom: 0 },
    card: { marginVertical: 4, padding: wp(2.13) },
    label: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
    },
  }),
);
