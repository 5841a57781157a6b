/*
 * Shows a row of tabs, the stories of the selected one in a carousel, and a link to that tab's
 * full list. The only state is the label last pressed; the selected tab, the story list and the
 * link's target are derived from it on each render. Both story lists arrive together in the
 * dashboard document, so changing tabs makes no request here. A story opens its page in the
 * WebView screen, while the line above its title leads to the subject that getSubjectRoute finds.
 */
import { memo, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { getFormattedDateDdMmmYyyy } from '@/core/format';
import { filterTabs } from '@/core/mapping';
import { getSubjectRoute } from '@/core/storySubject';
import { dashboardLatestUpdates, type LatestUpdatesPill, TRENDING } from '@/core/tabTables';
import { getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { LinearGradient } from '@/platform/gradient';
import { Tappable } from '@/platform/tappable';
import { MoreLink, SnapFlatList } from '@/ui/widgets';
import { homeStyles, pageDots } from './parts';
import type { HomeDashboard, LatestUpdateItem } from './types';

/**
 * An upper limit only: a list of four is shown whole, and a missing list becomes an empty one
 * before the slice.
 */
const SHOWN = 6;
/**
 * A story is wp(80) wide, narrower than the screen, so nearly all of it can be asked to be
 * visible, unlike the wide pages of the insights.
 */
const PAGE_IN_VIEW = { itemVisiblePercentThreshold: 95, minimumViewTime: 75 };

interface Props extends CountryConfigProps {
  data: HomeDashboard;
  navigation: RouteOpener;
}

/** The latest stories, by the house's writers or from elsewhere. */
const DBLatestUpdates = memo(({ data, navigation, countryConfig }: Props) => {
  // May come out empty for a country. Then nothing is selected, no tab is drawn and the "View all"
  // link is left out, as it has no target.
  const pills = filterTabs(dashboardLatestUpdates, countryConfig);
  // Undefined until the first press. The label is kept rather than the tab object, so the choice
  // does not depend on filterTabs returning the same objects each time.
  const [chosen, setChosen] = useState<string>();
  // The first tab stands in both before any press and when the chosen label is no longer among the
  // filtered tabs.
  const selected = pills.find(({ label }) => label === chosen) ?? pills[0];
  // Only the TRENDING label leads to trendingNews; any other label, or no tab at all, gets
  // newsBySolvantra. A further tab in the table would therefore need its own case here to show
  // different stories.
  const stories = selected?.label === TRENDING ? data.trendingNews : data.newsBySolvantra;
  return (
    <View>
      <SnapFlatList
        // Other stories begin at the first one.
        key={selected?.label}
        label="Latest by Solvantra"
        labelStyle={homeStyles().title}
        labelContainerStyle={homeStyles().carouselTitle}
        containerStyle={homeStyles().carousel}
        extraComponent={<Pills pills={pills} selected={selected} onPress={setChosen} />}
        data={(stories ?? []).slice(0, SHOWN)}
        renderItem={({ item, index }) => (
          <Story story={item} isEven={index % 2 === 0} navigation={navigation} />
        )}
        itemWidth={wp(80)}
        screenEdgeGap={wp(2.5)}
        viewabilityConfig={PAGE_IN_VIEW}
        {...pageDots()}
      />
      {selected && (
        <MoreLink
          label="View all"
          accessibilityLabel="View all news"
          style={styles().more}
          onPress={() => navigation.navigate?.(selected.action, selected.extras)}
        />
      )}
    </View>
  );
});

export default createCountryConfig(DBLatestUpdates);

/**
 * The parent owns the selection: this row receives it and reports a press by label only.
 */
interface PillsProps {
  pills: readonly LatestUpdatesPill[];
  selected: LatestUpdatesPill | undefined;
  onPress: (label: string) => void;
}

/**
 * The label is the React key, the identity of a tab and the value handed back, so labels must be
 * unique within the table.
 */
function Pills({ pills, selected, onPress }: PillsProps) {
  return (
    <View style={styles().pills} accessibilityRole="tablist">
      {pills.map(({ label }) => {
        // Compared by label, as the parent does when it looks up the chosen tab, so that both
        // agree on which one is selected.
        const isSelected = label === selected?.label;
        return (
          <Tappable
            key={label}
            style={[styles().pill, isSelected && styles().selectedPill]}
            hitSlop={{ top: 8, bottom: 8 }}
            accessibilityRole="tab"
            accessibilityLabel={label}
            aria-selected={isSelected}
            onPress={() => onPress(label)}
          >
            <Text style={[styles().pillText, isSelected && styles().selectedText]}>{label}</Text>
          </Tappable>
        );
      })}
    </View>
  );
}

/**
 * isEven comes from the position in the carousel and matters only for a story without a picture,
 * where neighbours then get different gradients.
 */
interface StoryProps {
  story: LatestUpdateItem;
  isEven: boolean;
  navigation: RouteOpener;
}

/**
 * The subject is pressable inside a pressable row. The innermost one takes the touch, so pressing
 * the subject opens the subject and not the story; the title and the rest of the row both run
 * openStory.
 */
function Story({ story, isEven, navigation }: StoryProps) {
  const { title, url, stockName, pubDate } = story;
  // With || an empty thumbnail address also falls through to the full image, which ?? would not
  // do. If both are empty, the gradient fills the same space.
  const picture = story.thumbnailUrl || story.imageUrl;
  // Empty parts are removed before joining, so no bullet is left dangling: the name ABC with an
  // empty date gives just "ABC".
  const subject = [stockName, getFormattedDateDdMmmYyyy(pubDate)].filter(Boolean).join(' • ');
  const openSubject = () => {
    // The story carries its id as stockId, so it is copied under the name stock_id for the lookup
    // while all other fields pass through unchanged.
    const route = getSubjectRoute({ ...story, stock_id: story.stockId });
    // The route is spread into navigate as its arguments. A story without one leaves the press
    // without effect.
    if (route) navigation.navigate?.(...route);
  };
  const openStory = () => {
    // Guards the WebView screen from being opened with no address to load.
    if (url) navigation.navigate?.('WebView', { url });
  };
  return (
    // A screen reader finds both links inside of it.
    <Pressable
      accessible={false}
      style={({ pressed }) => [styles().story, pressed && homeStyles().pressed]}
      onPress={openStory}
    >
      {picture ? (
        <Image source={{ uri: picture }} resizeMethod="resize" style={styles().picture} />
      ) : (
        <LinearGradient
          colors={isEven ? ORANGE : BLUE}
          locations={[0, 0.5, 1]}
          style={styles().picture}
        />
      )}
      <View style={styles().texts}>
        <Tappable
          hitSlop={8}
          accessibilityRole="link"
          accessibilityLabel={subject}
          onPress={openSubject}
        >
          <Text style={styles().subject} numberOfLines={Math.ceil(getTextGrowth())}>
            {subject}
          </Text>
        </Tappable>
        <Text style={styles().title} numberOfLines={3} accessibilityRole="link" onPress={openStory}>
          {title}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * Both palettes need exactly three colours, one for each of the gradient's locations 0, 0.5 and 1.
 * The hue stays the same and only the opacity falls, from 0.4 to 0.1.
 */
const ORANGE = [
  'rgba(242, 153, 74, 0.4)',
  'rgba(242, 153, 74, 0.2)',
  'rgba(242, 153, 74, 0.1)',
] as const;
const BLUE = [
  'rgba(0, 108, 255, 0.4)',
  'rgba(0, 108, 255, 0.2)',
  'rgba(0, 108, 255, 0.1)',
] as const;

/**
 * Each pill has a transparent border as wide as the selected one's, so selecting a tab changes
 * colours only and does not shift its neighbours.
 */
const styles = themed(() =>
  StyleSheet.create({
    pills: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      marginHorizontal: wp(2.5),
      marginBottom: hp(1.5),
    },
    pill: {
      paddingHorizontal: wp(3.2),
      paddingVertical: 5,
      borderWidth: 1,
      borderRadius: 100,
      borderColor: 'transparent',
    },
    selectedPill: { borderColor: newColors.ACCENT_BLUE },
    pillText: { ...typographyStyles.medium[12], color: newColors.SOLVANTRA_DARK },
    selectedText: { color: newColors.ACCENT_BLUE },
    story: {
      flexDirection: 'row',
      alignItems: 'center',
      width: wp(80),
      minHeight: hp(12.5),
      paddingRight: wp(4.27),
    },
    picture: { width: wp(22), height: hp(11), borderRadius: 8 },
    texts: { flex: 1, marginLeft: wp(3.2) },
    subject: { ...typographyStyles.medium[10], color: newColors.ACCENT_BLUE },
    title: { ...typographyStyles.regular[12], marginTop: hp(0.7), color: newColors.SOLVANTRA_DARK },
    more: { alignSelf: 'flex-end', marginRight: wp(2.5), marginTop: hp(0.5) },
  }),
);
