/*
 * Shows stock insights as a snapping carousel with a link to the full list under it. Entries with
 * neither a stock code nor a label are dropped before halvesOf divides the rest into pages, so
 * blanks take no place in the split. CardRows gets half the page's length, rounded up, as its
 * columns: five entries ask for three. Pressing an entry hands its address to handleUrl together
 * with the navigation object, while the link below goes straight to the Insights tab of Market.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { handleUrl } from '@/core/utils';
import { LinkChevron, MoreLink, SnapFlatList } from '@/ui/widgets';
import { CardRows, halvesOf, homeStyles, pageDots } from './parts';
import type { HomeDashboard, InsightItem } from './types';

/**
 * One object for all renders, because React Native's lists do not support changing this config on
 * the fly. The percentage is of the page, not of the screen: a page is wp(188.53) wide, so little
 * more than half of it can be visible at once and a high threshold would never be reached.
 */
const PAGE_IN_VIEW = { itemVisiblePercentThreshold: 10, minimumViewTime: 25 };

interface Props {
  data: HomeDashboard;
  navigation: RouteOpener;
}

/** What the server has just noticed about single stocks. */
const DBInsights = memo(({ data, navigation }: Props) => (
  <View>
    <SnapFlatList
      label="Recent insights"
      labelStyle={homeStyles().title}
      labelContainerStyle={homeStyles().carouselTitle}
      containerStyle={homeStyles().carousel}
      data={halvesOf(
        (data.recentInsights ?? []).filter(({ stockCode, label }) => stockCode || label),
      )}
      renderItem={({ item: page }) => (
        <CardRows
          items={page}
          columns={Math.ceil(page.length / 2)}
          renderItem={(insight) => <Insight insight={insight} navigation={navigation} />}
        />
      )}
      itemWidth={wp(188.53)}
      gapBetweenItems={wp(3.2)}
      screenEdgeGap={wp(2.5)}
      viewabilityConfig={PAGE_IN_VIEW}
      {...pageDots()}
    />
    <MoreLink
      label="View all"
      accessibilityLabel="View all insights"
      style={styles().more}
      onPress={() => navigation.navigate?.('Market', { tab: 'Insights', namespace: 'insights' })}
    />
  </View>
));

export default DBInsights;

/**
 * Either text may be missing, but the filter above lets no entry through without both. A missing
 * one becomes an empty string in the spoken label, and a missing label also removes its pill.
 * Without a redirect address the press stops at the && and handleUrl is not called.
 */
function Insight({ insight, navigation }: { insight: InsightItem; navigation: RouteOpener }) {
  const { stockCode, label, screenRedirectUrl } = insight;
  return (
    <Pressable
      style={({ pressed }) => [styles().insight, pressed && homeStyles().pressed]}
      accessibilityRole="link"
      accessibilityLabel={`${stockCode ?? ''}: ${label ?? ''}`}
      onPress={() => screenRedirectUrl && handleUrl(screenRedirectUrl, navigation)}
    >
      <Text style={styles().code}>{stockCode}</Text>
      <LinkChevron />
      {!!label && (
        <View style={styles().pill}>
          <Text style={styles().label}>{label}</Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * Declared below its users, which works because styles() runs only while rendering, when the
 * module has been evaluated.
 */
const styles = themed(() =>
  StyleSheet.create({
    insight: {
      flexDirection: 'row',
      alignItems: 'center',
      maxWidth: wp(95),
      minHeight: 40,
      marginRight: wp(2.13),
      marginBottom: hp(1.2),
      paddingLeft: wp(3.2),
      paddingRight: wp(1.6),
      paddingVertical: 3,
      borderWidth: 1,
      borderRadius: 24,
      borderColor: colors.greyBorder,
      backgroundColor: newColors.GEMDARK2,
    },
    code: { ...typographyStyles.medium[12], color: colors.blackTwo },
    pill: {
      flexShrink: 1,
      marginLeft: wp(2.13),
      paddingHorizontal: wp(2.67),
      paddingVertical: 5,
      borderRadius: 16,
      backgroundColor: newColors.EXTRA_DARK,
    },
    label: { ...typographyStyles.medium[10], color: newColors.FRENCH_BLUE },
    more: { alignSelf: 'flex-end', marginRight: wp(2.5), marginTop: hp(0.5) },
  }),
);
