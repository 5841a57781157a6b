import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import { getSubjectRoute } from '@/core/storySubject';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { StockInfo } from '@/features/news';
import { ImageButton, SnapFlatList } from '@/ui/widgets';
import type { OlderNewsItem } from './types';

const PAGE_IN_VIEW = { itemVisiblePercentThreshold: 95, minimumViewTime: 75 };

interface Props {
  stocks: readonly OlderNewsItem[];
  navigation: RouteOpener;
}

/** The latest stories, side by side. */
export function DashboardNewsList({ stocks, navigation }: Props) {
  return (
    <SnapFlatList
      label="LATEST UPDATES"
      labelStyle={styles().label}
      labelContainerStyle={styles().labelRow}
      containerStyle={styles().carousel}
      itemWidth={wp(85)}
      gapBetweenItems={wp(3.2)}
      screenEdgeGap={wp(3)}
      viewabilityConfig={PAGE_IN_VIEW}
      data={stocks}
      renderItem={({ item }) => <Story story={item} navigation={navigation} />}
    />
  );
}

const isKnown = (name: string, value: unknown): boolean => APIDataFormatter(name, value) !== ' - ';

function Story({ story, navigation }: { story: OlderNewsItem; navigation: RouteOpener }) {
  const { title, url, pubDate, stockName, currentPrice, dayChangeP } = story;
  const hasPrice = isKnown('currentPrice', currentPrice) || isKnown('day_changeP', dayChangeP);
  const openStory = () => {
    if (url) navigation.navigate?.('WebView', { url });
  };
  const openSubject = () => {
    const route = getSubjectRoute({ ...story, stock_id: story.stockId });
    if (route) navigation.navigate?.(...route);
  };
  return (
    <View style={styles().card}>
      <Pressable accessibilityRole="link" onPress={openStory}>
        <Text style={styles().date}>{APIDataFormatter('pubDate', pubDate)}</Text>
        <Text style={styles().title} numberOfLines={2}>
          {title}
        </Text>
      </Pressable>
      <View style={styles().foot}>
        <Pressable style={styles().subject} accessibilityRole="link" onPress={openSubject}>
          {hasPrice ? (
            <StockInfo data={story} />
          ) : (
            <View style={styles().author}>
              <Image source={icons.userIcon} style={styles().icon} />
              <Text style={styles().name} numberOfLines={1}>
                {stockName}
              </Text>
            </View>
          )}
        </Pressable>
        <ImageButton
          source={icons.rightSmallChevron}
          accessibilityLabel="Open article"
          onPress={openStory}
        />
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    carousel: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', marginTop: hp(2) },
    labelRow: { marginHorizontal: wp(3) },
    label: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_80, letterSpacing: 0.83 },
    card: {
      width: wp(85),
      padding: wp(4.27),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    date: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    title: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, marginTop: 4 },
    foot: { flexDirection: 'row', alignItems: 'center', marginTop: 'auto', paddingTop: hp(1.5) },
    subject: { flex: 1, marginRight: wp(2.13) },
    author: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      maxWidth: '100%',
      paddingHorizontal: wp(2.13),
      paddingVertical: 4,
      borderRadius: 100,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    icon: { width: wp(4.27), height: wp(4.27), marginRight: 4, resizeMode: 'contain' },
    name: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE, flexShrink: 1 },
  }),
);
