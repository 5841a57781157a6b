import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, icons, newColors, themed, wp } from '@/core/theme';
import { Card, FootButton } from '../Section';
import type { MomentumItemData } from '../stockMappers';
import { MomentumItem } from '../technicals/MomentumItem';
import { useMomentumInfo } from '../technicals/useMomentumInfo';
import { Carousel } from './Carousel';

interface MomentumCarouselProps {
  title: string;
  pages: readonly MomentumItemData[][];
  /** Whether the cards lead on to all values. */
  hasMore: boolean;
  onMore?: () => void;
}

/** Pages of measured values, each of which a tap explains. */
export const MomentumCarousel = memo((props: MomentumCarouselProps) => {
  const { title, pages, hasMore, onMore } = props;
  const styles = themedStyles();
  const [showPopup, infoSheet] = useMomentumInfo();
  return (
    <>
      <Carousel
        title={title}
        rightIcon={icons.stockAllocationLine}
        data={pages}
        itemWidth={wp(89)}
        gapBetweenItems={wp(3)}
        containerStyles={styles.section}
        renderItem={({ item: entries }) => (
          <Card style={styles.card}>
            <View style={styles.entries}>
              {entries.map((entry, index) => (
                <View key={index} style={index > 0 && styles.next}>
                  <MomentumItem data={entry} onSelect={showPopup} />
                </View>
              ))}
            </View>
            {hasMore && <FootButton label="View All " onPress={onMore} isDisabled={!onMore} />}
          </Card>
        )}
      />
      {infoSheet}
    </>
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    section: { marginTop: hp(3.94) },
    card: { width: wp(89), marginVertical: 4 },
    entries: { flex: 1, paddingHorizontal: wp(4.27), paddingVertical: hp(0.74) },
    next: { borderTopWidth: 1, borderTopColor: newColors.GREYSCALE_10 },
  }),
);
