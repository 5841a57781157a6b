import { memo } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type NewsCardType, NewsCardTypes } from '@/core/constants';
import { icons, themed, wp } from '@/core/theme';
import { ImageButton } from '@/ui/widgets';
import type { NewsItem, OpenLink } from '../types';
import { CARD_EDGE } from './edge';
import { StockInfo } from './StockInfo';

export interface NewsStockAndLinkUrlProps {
  data: NewsItem;
  showStock?: boolean;
  cardTypeName: NewsCardType;
  handleStockInfoPress: () => void;
  handleLinkPress: OpenLink;
  containerStyles?: StyleProp<ViewStyle>;
}

/** The foot of a card: whom the story is about, and what there is to watch and read. */
export const NewsStockAndLinkUrl = memo((props: NewsStockAndLinkUrlProps) => {
  const { data, showStock, cardTypeName, handleStockInfoPress, handleLinkPress } = props;
  const { title, url, videoUrl, pdfUrl, aiSummaryUrl } = data;
  const hasPage = cardTypeName === NewsCardTypes.EXTERNAL_NEWS && !!url;
  return (
    <View style={[styles().row, props.containerStyles]}>
      <View style={styles().stock}>
        {showStock && !!data.stockName && (
          <Pressable
            style={({ pressed }) => pressed && styles().pressed}
            accessibilityRole="link"
            onPress={handleStockInfoPress}
          >
            <StockInfo data={data} />
          </Pressable>
        )}
      </View>
      {(!!videoUrl || !!pdfUrl || hasPage) && (
        <View style={styles().links}>
          {!!videoUrl && (
            <ImageButton
              source={icons.playVideo}
              accessibilityLabel="Play video"
              onPress={() => handleLinkPress(title, videoUrl)}
            />
          )}
          {!!pdfUrl && (
            <ImageButton
              source={icons.viewPDF}
              accessibilityLabel="Open document"
              onPress={() => handleLinkPress(title, pdfUrl, true)}
            />
          )}
          {hasPage && (
            <ImageButton
              source={icons.externalLink}
              accessibilityLabel="Open article"
              onPress={() => handleLinkPress(title, url)}
            />
          )}
          {data.isEarningsAiGenerated && !!aiSummaryUrl && (
            <ImageButton
              source={icons.aiIcon}
              menuItem={styles().larger}
              accessibilityLabel="Open summary"
              onPress={() => handleLinkPress(title, aiSummaryUrl)}
            />
          )}
        </View>
      )}
    </View>
  );
});

const styles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: CARD_EDGE,
      paddingBottom: wp(3.2),
    },
    stock: { flex: 1 },
    pressed: { opacity: 0.5 },
    // Each icon reaches half of the way to the next one.
    links: { flexDirection: 'row', alignItems: 'center', gap: 24, marginLeft: wp(4.27) },
    larger: { width: wp(7.47), height: wp(7.47) },
  }),
);
