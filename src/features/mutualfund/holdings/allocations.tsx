import { StyleSheet, Text, View } from 'react-native';
import { toNumber, writeFixed } from '@/core/format/numbers';
import { colorList, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { AllocationRow, FundHoldingsData } from '../fundTypes';
import { HeaderTitle, MFCommonStyle } from '../parts';

interface Allocation {
  key: 'holdingBySector' | 'holdingByMarketCap' | 'holdingByAssets' | 'holdingByCreditQuality';
  title: string;
  kind: string;
  digits?: number;
}

const ALLOCATIONS: readonly Allocation[] = [
  { key: 'holdingBySector', title: 'Sector Allocation', kind: 'Sector' },
  { key: 'holdingByMarketCap', title: 'Market Cap breakup', kind: 'Market cap' },
  { key: 'holdingByAssets', title: 'Asset wise breakup', kind: 'Asset class', digits: 2 },
  { key: 'holdingByCreditQuality', title: 'Credit Rating Quality', kind: 'Credit rating' },
];

/** How the fund's money is spread, seen from four sides. */
export const Allocations = ({ data }: { data: FundHoldingsData }) =>
  ALLOCATIONS.map(({ key, ...allocation }) => {
    const rows = data[key];
    return rows && <AllocationCard key={key} {...allocation} rows={rows} />;
  });

interface AllocationCardProps extends Omit<Allocation, 'key'> {
  rows: readonly AllocationRow[];
}

function AllocationCard({ title, kind, digits, rows }: AllocationCardProps) {
  const textOf = ({ value }: AllocationRow): string => {
    const share = toNumber(value);
    if (Number.isNaN(share)) return '-';
    return `${digits === undefined ? share : writeFixed(share, digits)}%`;
  };
  return (
    <View>
      <HeaderTitle title={title} showNumber={false} />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
        <View style={styles().row}>
          <Text style={[MFCommonStyle().txtRegularDarkGrey, styles().half]}>{kind}</Text>
          <Text style={[MFCommonStyle().txtRegularDarkGrey, styles().half]}>Allocation</Text>
        </View>
        {rows.map((row, at) => (
          <View key={at} style={styles().row}>
            <Text style={[styles().name, styles().half]}>{row.name}</Text>
            <View style={styles().half}>
              <Text style={styles().share}>{textOf(row)}</Text>
              <View
                style={[
                  MFCommonStyle().horizontalLine,
                  {
                    width: `${Math.min(Math.max(toNumber(row.value) || 0, 0), 100)}%`,
                    backgroundColor: colorList[at % colorList.length],
                  },
                ]}
              />
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { paddingHorizontal: wp(4), paddingBottom: wp(4) },
    row: { flexDirection: 'row', alignItems: 'center', marginTop: wp(3.2), gap: wp(4) },
    half: { flex: 1 },
    name: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    share: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      marginBottom: wp(1.07),
    },
  }),
);
