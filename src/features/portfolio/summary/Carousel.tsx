/*
 * Lays out the cards of a summary section, either side by side in a snapping list or one alone
 * under its title. `CardCarousel` knows nothing of what a card shows and leaves that to
 * `renderItem`. `PeriodCarousel` builds on it for the analysis cards and holds the one flag that
 * opens their insights.
 */
import { type ReactElement, useState } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { wp } from '@/core/theme';
import { SnapFlatList } from '@/ui/widgets';
import { AnalysisBarChartAndInsights, CARD_WIDTH } from './AnalysisCard';
import type { AnalysisCardItem } from './analyser';
import { SectionTitle } from './SummaryPage';

/**
 * Used between cards, at the screen's edge and around a single card, so that a card standing alone
 * starts at the same inset.
 */
const GAP = wp(3);

interface CardCarouselProps<Item> {
  icon: ImageSourcePropType;
  title: string;
  cards: readonly Item[];
  renderItem: (item: Item) => ReactElement;
  /** What the cards show beside their data. */
  extraData?: unknown;
}

/** Cards side by side under a title, with a dot for each. */
export const CardCarousel = <Item,>(props: CardCarouselProps<Item>) => (
  <SnapFlatList
    data={props.cards}
    extraData={props.extraData}
    renderItem={({ item }) => props.renderItem(item as Item)}
    LabelComponent={<SectionTitle icon={props.icon} title={props.title} />}
    pageIndicatorContainerStyle={styles.dots}
    itemWidth={CARD_WIDTH}
    gapBetweenItems={GAP}
    screenEdgeGap={GAP}
    initialNumToRender={1}
  />
);

interface PeriodCarouselProps {
  icon: ImageSourcePropType;
  title: string;
  cards: readonly AnalysisCardItem[];
  benchmarkIndex?: string;
  onViewAll: () => void;
}

/** What moved most by period. The insights of all cards open together. */
export function PeriodCarousel({ benchmarkIndex, onViewAll, ...rest }: PeriodCarouselProps) {
  // One flag for the whole carousel rather than one in each card. It is also passed as
  // `extraData`, because `cards` stays the same when the flag flips and the list needs another
  // sign that its items have changed.
  const [showInsights, setShowInsights] = useState(false);
  return (
    <CardCarousel
      {...rest}
      extraData={showInsights}
      renderItem={(item) => (
        <AnalysisBarChartAndInsights
          ele={item}
          showInsights={showInsights}
          toggleInsightVisibility={() => setShowInsights((shown) => !shown)}
          handleViewAllGainerLoserAction={onViewAll}
          benchmarkIndex={benchmarkIndex}
        />
      )}
    />
  );
}

/** The card under a section's title that stands alone. */
export const SingleCard = ({
  title,
  children,
}: {
  title: ReactElement;
  children: ReactElement;
}) => (
  <View>
    <View style={styles.title}>{title}</View>
    <View style={styles.single}>{children}</View>
  </View>
);

/**
 * There are no colours here, so these styles are made once and read directly, without the call
 * that `themed` styles need.
 */
const styles = StyleSheet.create({
  dots: { paddingRight: wp(4.27) },
  title: { flexDirection: 'row', marginBottom: wp(3.2) },
  single: { paddingHorizontal: GAP },
});
