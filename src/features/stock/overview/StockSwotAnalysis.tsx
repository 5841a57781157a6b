/*
 * Draws the SWOT categories as a grid of two columns, each cell with its number of points and the
 * first letter of its label. The categories are worked out once from the data and the theme, and
 * the same list feeds both the grid and the details sheet. A press on a cell or on the foot link
 * opens that sheet through its ref, with the label of the category to show first.
 */
import { memo, useMemo, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { FaqUrls, RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import type { ScreenHost } from '@/ui/host/types';
import { useIsDark } from '@/ui/widgets';
import { Section } from '../Section';
import type { Swot } from './overviewData';
import { SwotInfoModal, type SwotInfoModalHandle } from './SwotInfoModal';
import { getSwotCategories, type SwotCategory } from './swotCategories';

interface StockSwotAnalysisProps {
  swot: Swot;
  faqurls?: FaqUrls;
  baseRef?: ScreenHost | null;
  navigation?: RouteOpener;
}

/** How much speaks for and against the stock, and on a sheet what that is. */
export const StockSwotAnalysis = memo((props: StockSwotAnalysisProps) => {
  const { swot, faqurls, baseRef, navigation } = props;
  const styles = themedStyles();
  const isDarkMode = useIsDark();
  // The theme is a dependency as well as the data, because the categories carry their colours with
  // them.
  const categories = useMemo(() => getSwotCategories(swot, isDarkMode), [swot, isDarkMode]);
  const details = useRef<SwotInfoModalHandle>(null);
  // The foot link starts with the first category, so the list must not be empty.
  return (
    <Section
      title="SWOT Analysis"
      faqUrl={faqurls?.StockSwotAnalysis}
      baseRef={baseRef}
      footLabel="View Details "
      onFootPress={() => details.current?.open(categories[0].label)}
    >
      <View style={styles.grid}>
        {categories.map((category, index) => (
          <SwotCell
            key={category.label}
            category={category}
            index={index}
            onPress={() => details.current?.open(category.label)}
          />
        ))}
      </View>
      <SwotInfoModal ref={details} categories={categories} navigation={navigation} />
    </Section>
  );
});

interface SwotCellProps {
  /**
   * Absent `points` leave the cell blank and disabled, yet it keeps its place so that the others
   * do not move up. An empty list still counts as present: it shows 0 and can be pressed.
   */
  category: SwotCategory;
  index: number;
  onPress: () => void;
}

/** The four letters meet in the middle of the card. */
function SwotCell({ category, index, onPress }: SwotCellProps) {
  const { label, color, points } = category;
  const styles = themedStyles();
  // The grid fills row by row: 0 and 1 are the upper left and right cells, 2 and 3 the lower ones.
  const isLeft = index % 2 === 0;
  const isTop = index < 2;
  // Rounds the one corner of the badge that points away from the middle: index 0 gives
  // `borderTopLeftRadius`, index 3 `borderBottomRightRadius`.
  const corner = {
    [`border${isTop ? 'Top' : 'Bottom'}${isLeft ? 'Left' : 'Right'}Radius`]: wp(2.13),
  };
  return (
    <Tappable
      style={[
        styles.cell,
        isLeft ? styles.leftCell : styles.rightCell,
        isTop ? styles.topCell : styles.bottomCell,
      ]}
      accessibilityRole="button"
      accessibilityLabel={points && `${label}: ${points.length}`}
      disabled={!points}
      onPress={onPress}
    >
      {points && (
        <>
          <View style={styles.countPlace}>
            <Text style={styles.count}>{points.length}</Text>
          </View>
          <View style={[styles.badge, corner, { backgroundColor: color }]}>
            <Text style={styles.letter}>{label.charAt(0)}</Text>
          </View>
        </>
      )}
    </Tappable>
  );
}

/**
 * Badges reach the middle through the flex settings: the right cells reverse the row, the upper
 * cells align to the bottom and the lower ones to the top. The right border of the left cells and
 * the bottom border of the upper cells together form the cross between them.
 */
const themedStyles = themed(() => {
  const line = { borderColor: newColors.ACCENT_BLUE_10 };
  return StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: hp(1) },
    cell: { width: '50%', height: hp(5.91) },
    leftCell: { flexDirection: 'row', borderRightWidth: 1 },
    rightCell: { flexDirection: 'row-reverse' },
    topCell: { ...line, alignItems: 'flex-end', borderBottomWidth: 1 },
    bottomCell: { ...line, alignItems: 'flex-start' },
    countPlace: { flex: 1, alignSelf: 'center', alignItems: 'center' },
    count: { ...typographyStyles.semiBold[20], color: newColors.GREYSCALE_100 },
    badge: { width: wp(9.6), height: wp(9.6), alignItems: 'center', justifyContent: 'center' },
    letter: { ...typographyStyles.semiBold[16], color: '#ffffff' },
  });
});
