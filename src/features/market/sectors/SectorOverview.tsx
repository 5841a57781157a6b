/*
 * Draws one block in short: a heading that is a link, the period, a heatmap, and a carousel of its
 * first cards. The heading and the link at the end both call showAll, so the full list is reached
 * from either. It keeps no state; the rows come in the order of the block's table and are neither
 * sorted nor filtered here.
 */
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { CountryScreenConfig, RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { LinkChevron, MoreLink, SnapFlatList } from '@/ui/widgets';
import { SectorStocksHeatmapChart } from './charts';
import { Header } from './Header';
import { SectorCard, sectorKey } from './SectorCard';
import type { SectorDashboardBlock } from './types';

/**
 * A shorter table is shown whole, since slice stops at its end.
 */
const SHOWN_ROWS = 10;

interface SectorOverviewProps {
  block: SectorDashboardBlock;
  /** The period that the figures are about. */
  period: string;
  navigation: RouteOpener;
  countryConfig: CountryScreenConfig;
  showAll: () => void;
}

/** One block of the dashboard: how its members moved, and the first of them. */
export function SectorOverview(props: SectorOverviewProps) {
  const { block, navigation, countryConfig, showAll } = props;
  // The setting has to be true itself: when it is missing or holds another value, the cards open
  // on "overview".
  const openTab = countryConfig.STOCK_INDEX_CONSTITUENTS === true ? 'constituents' : 'overview';
  return (
    <View style={styles().section}>
      <Tappable
        style={({ pressed }) => [styles().heading, pressed && styles().pressed]}
        hitSlop={10}
        accessibilityRole="link"
        accessibilityLabel={block.sectorName}
        onPress={showAll}
      >
        <Header heading={block.sectorName} />
        <LinkChevron />
      </Tappable>
      <Text style={styles().period}>{props.period}</Text>
      <SectorStocksHeatmapChart chartData={block.chart} />
      <SnapFlatList
        hideListLabel
        hidePageIndicator
        containerStyle={styles().carousel}
        data={block.table.slice(0, SHOWN_ROWS)}
        keyExtractor={sectorKey}
        initialNumToRender={3}
        itemWidth={CARD_WIDTH}
        gapBetweenItems={wp(4.27)}
        screenEdgeGap={wp(3)}
        renderItem={({ item }) => (
          <View style={styles().card}>
            <SectorCard stock={item} expandable={false} navigation={navigation} openTab={openTab} />
          </View>
        )}
      />
      <MoreLink
        label="View all "
        accessibilityLabel={`View all ${block.sectorName}`}
        style={styles().more}
        onPress={showAll}
      />
    </View>
  );
}

/**
 * Used both for the carousel's itemWidth and for the drawn card, which have to agree. It stands
 * below the component, which is fine as it is read on drawing, after the module has run.
 */
const CARD_WIDTH = wp(81.07);

/**
 * The heading is aligned to the start, so the link is as wide as its text and chevron and not the
 * whole line. The carousel neither grows nor shrinks, which leaves it the height of its cards.
 */
const styles = themed(() =>
  StyleSheet.create({
    section: { marginTop: hp(2.46) },
    heading: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      marginLeft: wp(3),
    },
    pressed: { opacity: 0.6 },
    period: {
      ...typographyStyles.regular[11],
      color: newColors.GREYSCALE_80,
      textAlign: 'right',
      marginHorizontal: wp(3),
      marginBottom: hp(0.5),
    },
    carousel: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', marginTop: hp(1.48) },
    /** Room for the shadow, which the carousel would cut off. */
    card: { width: CARD_WIDTH, paddingVertical: 3 },
    more: { alignSelf: 'flex-end', marginRight: wp(3), marginTop: hp(1.48) },
  }),
);
