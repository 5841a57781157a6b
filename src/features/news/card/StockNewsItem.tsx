import { memo, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { NewsDescriptionTypes, NewsTitleTypes } from '@/core/constants';
import { APIDataFormatter } from '@/core/format';
import { pathOfAddress } from '@/core/ownHost';
import type { RootState } from '@/core/store';
import { getSubjectRoute } from '@/core/storySubject';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { useStoreValue } from '@/ui/widgets';
import type { NewsItem, OpenLink } from '../types';
import { cardLayoutConfig, getCardType } from './cardLayouts';
import { CARD_EDGE, CARD_MARGIN } from './edge';
import { NewsCoverMedia } from './NewsCoverMedia';
import { NewsHeader } from './NewsHeader';
import { NewsStockAndLinkUrl } from './NewsStockAndLinkUrl';
import { RelatedNews, ShowRelatedNewsWrapper } from './RelatedNews';

export interface StockNewsItemProps {
  data: NewsItem;
  navigation: RouteOpener;
  /** For lists about more than one stock. */
  showStock?: boolean;
  /** The house's own list shows the header otherwise. */
  screenType?: string;
}

const postTypesOf = ({ app }: RootState) => app.firebase.newsPostTypeNumberDict;

/** One story of any feed; the remote settings decide which kind of card it gets. */
export const StockNewsItem = memo((props: StockNewsItemProps) => {
  const { data, navigation, showStock, screenType } = props;
  const { title, description, insight, url, videoUrl, related } = data;
  const cardType = getCardType(data.postTypeNumber, useStoreValue(postTypesOf));
  const layout = cardLayoutConfig[cardType];
  // After a refresh another story may stand in this place, and it starts folded.
  const [unfolded, setUnfolded] = useState<NewsItem>();
  const showRelated = unfolded === data;
  const relatedNews = Array.isArray(related) ? related : [];
  const picture = data.thumbnailUrl || data.imageUrl;

  const openLink: OpenLink = (name, link, isDocument = false) => {
    if (!link) return;
    const screen = isDocument || pathOfAddress(link).includes('.pdf') ? 'PdfViewer' : 'WebView';
    navigation.navigate?.(screen, { title: name, url: link, closable: true });
  };

  const openSubject = () => {
    const route = getSubjectRoute(data);
    if (route) navigation.push?.(...route);
  };

  const drawBody = () => {
    if (layout.description === NewsDescriptionTypes.INSIGHT) {
      if (!insight?.title) return null;
      return (
        <Text style={styles().insight} numberOfLines={2}>
          {insight.title}
        </Text>
      );
    }
    if (!description) return null;
    return (
      <Pressable accessibilityRole="link" onPress={() => openLink(title, url)}>
        <Text style={styles().description} numberOfLines={2}>
          {description}
        </Text>
      </Pressable>
    );
  };

  return (
    <View style={styles().card}>
      <NewsHeader type={layout.header} data={data} screenType={screenType} />
      {layout.mediaCover && !!picture && (
        <NewsCoverMedia
          imageUrl={picture}
          showVideoIcon={!!videoUrl}
          handleVideIconPress={() => openLink(title, videoUrl)}
        />
      )}
      <Pressable
        style={styles().titleArea}
        accessibilityRole="link"
        onPress={() => openLink(title, url)}
      >
        <Text
          style={styles().title}
          numberOfLines={layout.title === NewsTitleTypes.ONE_LINE_TITLE ? 1 : 2}
        >
          {title}
        </Text>
      </Pressable>
      <ShowRelatedNewsWrapper
        numOfRelatedNews={relatedNews.length}
        isShowingRelated={showRelated}
        toggleIsShowingRelated={() => setUnfolded(showRelated ? undefined : data)}
      >
        {drawBody()}
      </ShowRelatedNewsWrapper>
      {layout.reportTag && <ReportTag {...data} />}
      <NewsStockAndLinkUrl
        data={data}
        showStock={showStock}
        cardTypeName={cardType}
        handleStockInfoPress={openSubject}
        handleLinkPress={openLink}
        containerStyles={styles().foot}
      />
      {showRelated && <RelatedNews data={relatedNews} handleRelatedNewsPress={openLink} />}
    </View>
  );
});

/** What a broker expects of the stock. */
function ReportTag({ targetPrice, upsideP }: Pick<NewsItem, 'targetPrice' | 'upsideP'>) {
  const parts = [
    targetPrice && `Target: ${targetPrice}`,
    upsideP && `Upside: ${APIDataFormatter('upsidePercent', upsideP)}`,
  ].filter(Boolean);
  if (parts.length === 0) return null;
  return <Text style={styles().reportTag}>{parts.join(' | ')}</Text>;
}

const styles = themed(() => {
  const title = typographyStyles.medium[14];
  return StyleSheet.create({
    card: {
      marginHorizontal: CARD_MARGIN,
      marginTop: CARD_MARGIN,
      borderRadius: wp(2.13),
      overflow: 'hidden',
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.12)',
    },
    titleArea: { paddingHorizontal: CARD_EDGE, paddingVertical: hp(1) },
    title: {
      ...title,
      lineHeight: Math.round((title.fontSize ?? 0) * 1.4),
      color: newColors.GREYSCALE_100,
    },
    description: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_60 },
    insight: {
      ...typographyStyles.regular[12],
      alignSelf: 'flex-start',
      paddingHorizontal: wp(2.13),
      paddingVertical: 5,
      borderRadius: wp(1.07),
      overflow: 'hidden',
      color: newColors.GREYSCALE_100,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    reportTag: {
      ...typographyStyles.medium[11],
      alignSelf: 'flex-start',
      marginTop: hp(1),
      marginHorizontal: CARD_EDGE,
      paddingHorizontal: wp(2.13),
      paddingVertical: 4,
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
      borderRadius: wp(1.07),
      color: newColors.ACCENT_BLUE,
    },
    foot: { marginTop: hp(1.2) },
  });
});
