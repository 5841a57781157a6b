import { Image, StyleSheet, Text, View } from 'react-native';
import { getTextColor } from '@/core/format';
import { type Loader, useLoadState } from '@/core/load';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, RouteOpener, StockCardRow, TableCell } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { LoadingView, RetryLine, SnapFlatList } from '@/ui/widgets';
import { toCardRows } from '../cardRows';
import { ChecklistScore } from '../checklist/score';
import { changeWord, rounded, shown } from '../figures';
import type { HoldingsTable } from '../fundTypes';
import { FundName, MFCommonStyle, RatingChip } from '../parts';

interface ListProps {
  loader: Loader<void, HoldingsTable>;
  navigation: RouteOpener;
}

/** The funds that earned most, one card each. */
export function MutualFundHighestReturnList({ loader, navigation }: ListProps) {
  const { value, running, failure } = useLoadState(loader);
  const funds = value ? toCardRows(value) : [];
  const hidden = value?.stockHeaders?.map(({ unique_name }) => unique_name) ?? [];
  return (
    <View style={styles().list}>
      <SnapFlatList
        label={'Highest Return MFs ⚡\uFE0F'}
        labelContainerStyle={styles().label}
        itemWidth={wp(85)}
        gapBetweenItems={wp(3.2)}
        screenEdgeGap={wp(3)}
        viewabilityConfig={WHOLE_CARD}
        data={funds}
        renderItem={({ item }) => <FundCard fund={item} hidden={hidden} navigation={navigation} />}
      />
      {running && (
        <View style={styles().loading}>
          <LoadingView />
        </View>
      )}
      {failure && !value && (
        <RetryLine message={failure.message || 'Please try again'} onRetry={loader.retry} />
      )}
    </View>
  );
}

const WHOLE_CARD = { itemVisiblePercentThreshold: 95, minimumViewTime: 75 };

interface FundCardProps {
  fund: StockCardRow;
  /** Columns that say which fund it is. */
  hidden: readonly (string | undefined)[];
  navigation: RouteOpener;
}

interface HomeFund {
  displayname?: string;
  pk?: Id;
  MR_RatingOverall?: number | null;
  get_analysis_insight?: { category?: string } | null;
}

function FundCard({ fund, hidden, navigation }: FundCardProps) {
  const { displayname, pk, MR_RatingOverall, get_analysis_insight } = fund.obj as HomeFund;
  const subcategory = get_analysis_insight?.category;
  const details = fund.array.filter(({ unique_name }) => !hidden.includes(unique_name));
  return (
    <View style={[MFCommonStyle().cardView, styles().card]}>
      <Tappable
        style={styles().header}
        hitSlop={8}
        accessibilityRole="link"
        onPress={() => navigation.push?.('MutualFund', { pk })}
      >
        <View style={styles().name}>
          <FundName name={displayname} />
        </View>
        <RatingChip stars={MR_RatingOverall} />
      </Tappable>
      <View style={styles().details}>
        {details.map((cell) => (
          <Detail key={cell.unique_name} cell={cell} />
        ))}
      </View>
      {subcategory && (
        <Tappable
          style={styles().explore}
          hitSlop={8}
          accessibilityRole="link"
          accessibilityLabel={`Explore ${subcategory} MFs`}
          onPress={() => navigation.navigate?.('MutualFundScreener', { subcategory })}
        >
          <Text style={styles().exploreText}>Explore {subcategory} MFs</Text>
          <Image source={icons.rightSmallChevron} style={MFCommonStyle().advanceListChevron} />
        </Tappable>
      )}
    </View>
  );
}

function Detail({ cell: { unique_name, name, type, value } }: { cell: TableCell }) {
  const isScore = unique_name === 'scoreChecklist';
  const isPercent = type === '%';
  return (
    <View style={styles().detail}>
      {isScore ? (
        <ChecklistScore value={value} otherColor={newColors.GREYSCALE_80} />
      ) : (
        <Text style={[styles().value, isPercent && { color: getTextColor(changeWord(value)) }]}>
          {isPercent ? rounded(value, '%') : shown(value)}
        </Text>
      )}
      <Text style={styles().caption}>{name || (isScore ? 'Checklist Score' : '')}</Text>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    list: { marginBottom: wp(4) },
    label: { marginHorizontal: wp(4) },
    loading: { minHeight: wp(30) },
    card: { width: wp(85), marginVertical: wp(1.6), padding: wp(4), borderRadius: wp(2.13) },
    header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    name: { maxWidth: wp(49.8) },
    // Large text takes a second row.
    details: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      marginVertical: wp(4),
      gap: wp(2),
    },
    detail: { maxWidth: '100%' },
    value: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    caption: {
      ...typographyStyles.regular[10],
      color: newColors.GREYSCALE_80,
      marginTop: wp(1.07),
    },
    explore: { flexDirection: 'row', alignItems: 'center', gap: wp(1.07) },
    exploreText: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
    },
  }),
);
