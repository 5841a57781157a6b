/*
 * Shows the overall score on a tinted panel, then the single indicators on two cards that are
 * swiped sideways, with dots for the card in view. The heading's mark, the score and the indicator
 * rows all send their explanation through one function, which goes with one sheet element drawn at
 * the end.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, themed, wp } from '@/core/theme';
import { SnapFlatList } from '@/ui/widgets';
import { wordColors } from '../colorWords';
import { Card, SectionHeading } from '../Section';
import type { MomentumItemData } from '../stockMappers';
import { MomentumItem } from './MomentumItem';
import { PageDots } from './PageDots';
import { technicalInfos } from './technicalInfos';
import { useCardInView } from './useCardInView';
import { useMomentumInfo } from './useMomentumInfo';

export interface MomentumListProps {
  /** The stock's score; a record without fields when it has none. */
  momentum: MomentumItemData;
  /**
   * Order matters: the first four entries fill the first card.
   */
  technical: readonly MomentumItemData[];
}

const ON_FIRST_PAGE = 4;

/** The momentum score and the indicators behind it. */
export const MomentumList = memo(({ momentum, technical }: MomentumListProps) => {
  const styles = themedStyles();
  // The hook gives a function and an element. The element has to be rendered, as it is below, for
  // the explanations to have a place to appear.
  const [explain, infoSheet] = useMomentumInfo();
  // The tracking props go to the list and the position to the dots; the two belong together.
  const { position, tracking } = useCardInView();
  // Splits into exactly two pages, the second taking all that is left: nine entries give 4 and 5.
  // The memo keeps the same arrays when only the position changes.
  const pages = useMemo(
    () => [technical.slice(0, ON_FIRST_PAGE), technical.slice(ON_FIRST_PAGE)],
    [technical],
  );
  const explainSection = () => {
    // The section's own text is passed in the shape of an indicator, title as name and description
    // as lt, so that it can use the same function. It needs at least one entry in the list.
    const [{ title, description }] = technicalInfos.momentum;
    explain({ name: title, lt: description });
  };
  return (
    <View>
      <View style={styles.inset}>
        <SectionHeading isSemiBold title="Momentum Statistics" onInfoPress={explainSection} />
        {Object.keys(momentum).length > 0 && (
          <View
            style={[
              styles.main,
              momentum.color
                ? { backgroundColor: wordColors('headline', momentum.color).fill }
                : undefined,
            ]}
          >
            <MomentumItem data={momentum} onSelect={explain} mainItem />
          </View>
        )}
      </View>
      <SnapFlatList
        data={pages}
        itemWidth={wp(80)}
        gapBetweenItems={wp(3.2)}
        screenEdgeGap={wp(3)}
        hideListLabel
        containerStyle={styles.list}
        {...tracking}
        renderItem={({ item: entries }) => (
          <Card style={styles.page}>
            {entries.map((entry, index) => (
              <MomentumItem key={index} data={entry} onSelect={explain} />
            ))}
          </Card>
        )}
      />
      <PageDots count={pages.length} position={position} />
      {infoSheet}
    </View>
  );
});

/**
 * The page width equals the itemWidth given to the list; change both together or the cards stop
 * lining up with the snap points.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    inset: { marginHorizontal: wp(3) },
    main: { borderRadius: wp(2.13), padding: wp(4.27), marginBottom: hp(1.48) },
    list: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
    page: { width: wp(80), marginVertical: 4, paddingHorizontal: wp(4.27), paddingVertical: hp(1) },
  }),
);
