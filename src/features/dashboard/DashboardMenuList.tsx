/*
 * Shows the menu entries that the country's config allows, each leading to its own screen. The
 * number of entries decides the layout: fewer than eight form a plain grid, while eight or more go
 * through pagesOf into a two-page carousel. The same renderItem and the same computed width serve
 * both layouts.
 */
import { memo } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { filterTabs } from '@/core/mapping';
import { type DashboardMenuItem, dashboardMenu } from '@/core/tabTables';
import {
  colors,
  getPictureFactor,
  getTextGrowth,
  hp,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { SnapFlatList } from '@/ui/widgets';
import { CardRows, pageDots } from './parts';

/**
 * Exactly eight is a case of its own: it uses the carousel, but each entry is wp(25) wide, so two
 * pages of two columns fill the width together and the page indicator is hidden.
 */
const LEAST_FOR_PAGES = 8;
const PAGE_IN_VIEW = { itemVisiblePercentThreshold: 90, minimumViewTime: 5 };

/** Two pages of two rows each, so the first has an even number of entries. */
export function pagesOf<Item>(items: readonly Item[]): [Item[], Item[]] {
  // For ten entries half is 5 and split is 4, giving pages of 4 and 6; nine give 4 and 5, and
  // eight give 4 and 4. Rounding down to an even number means that only the second page can end in
  // an unfinished row, and that it is never the shorter one.
  const half = Math.ceil(items.length / 2);
  const split = half - (half % 2);
  return [items.slice(0, split), items.slice(split)];
}

interface Props extends CountryConfigProps {
  navigation: RouteOpener;
}

/** The way to every area of the app. */
const DashboardMenuList = memo(({ countryConfig, navigation }: Props) => {
  const items = filterTabs(dashboardMenu, countryConfig);
  // Counted after filtering, so the layout can differ between countries.
  const count = items.length;
  // Pages may be wider than the screen, so larger text gets the room for its names there.
  const width = count > LEAST_FOR_PAGES ? wp(22) * getTextGrowth() : wp(100 / Math.ceil(count / 2));
  const renderItem = (item: DashboardMenuItem) => (
    <MenuItem item={item} width={width} navigation={navigation} />
  );
  // Seven entries give four columns, each a quarter of the width.
  if (count < LEAST_FOR_PAGES) {
    return <CardRows items={items} columns={Math.ceil(count / 2)} renderItem={renderItem} />;
  }
  // pageIndicatorContainerStyle has to stay after the pageDots spread, since the later of two
  // equal props wins in JSX.
  return (
    <View>
      <SnapFlatList
        data={pagesOf(items)}
        renderItem={({ item: page }) => (
          <CardRows items={page} columns={Math.ceil(page.length / 2)} renderItem={renderItem} />
        )}
        itemWidth={wp(81.07)}
        viewabilityConfig={PAGE_IN_VIEW}
        showIndicatorAtBottom
        hidePageIndicator={count === LEAST_FOR_PAGES}
        {...pageDots()}
        pageIndicatorContainerStyle={styles().dots}
      />
    </View>
  );
});

export default createCountryConfig(DashboardMenuList);

interface MenuItemProps {
  item: DashboardMenuItem;
  width: number;
  navigation: RouteOpener;
}

/**
 * The width is a minimum for the entry but a maximum for its name, which is cut to one line. A
 * long name thus cannot widen its column and put the rows out of line.
 */
function MenuItem({ item, width, navigation }: MenuItemProps) {
  // Read while rendering and applied inline to width and height alike, so the picture's box keeps
  // its proportions.
  const scale = getPictureFactor();
  return (
    <Pressable
      style={({ pressed }) => [styles().item, { minWidth: width }, pressed && styles().pressed]}
      accessibilityRole="button"
      accessibilityLabel={item.name}
      onPress={() => navigation.navigate?.(item.action, item.extras)}
    >
      <View>
        <Image
          source={item.icon}
          style={[styles().icon, { width: wp(10) * scale, height: hp(5) * scale }]}
        />
        {item.isNewFeature && (
          <View style={styles().badge}>
            <Text style={styles().badgeText}>New</Text>
          </View>
        )}
      </View>
      <Text style={[styles().name, { maxWidth: width }]} numberOfLines={1}>
        {item.name}
      </Text>
    </Pressable>
  );
}

/**
 * The badge is positioned absolutely over the icon's upper right, so a new feature's entry takes
 * no more room than the others.
 */
const styles = themed(() =>
  StyleSheet.create({
    item: { alignItems: 'center', justifyContent: 'flex-end', marginTop: hp(2.5) },
    pressed: { opacity: 0.6 },
    icon: { resizeMode: 'contain' },
    badge: {
      position: 'absolute',
      zIndex: 1,
      top: -hp(0.8),
      left: '70%',
      paddingHorizontal: 4,
      borderWidth: 1,
      borderRadius: 10,
      borderColor: newColors.ACCENT_BLUE,
      backgroundColor: newColors.GREYSCALE_0,
    },
    badgeText: { ...typographyStyles.medium[8], color: newColors.ACCENT_BLUE },
    name: { ...typographyStyles.regular[13], marginTop: 4, color: colors.black },
    dots: { gap: 4, marginTop: 16 },
  }),
);
