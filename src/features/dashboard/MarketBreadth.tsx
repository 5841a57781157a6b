import { memo } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { toNumber } from '@/core/format/numbers';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { LinkChevron, SnapFlatList, useIsDark } from '@/ui/widgets';
import { homeStyles, pageDots } from './parts';
import type { HomeDashboard, MarketBreadthItem } from './types';

/** Both bars together, in points. */
const BARS = 200;

export function barsOf({ advance, decline }: MarketBreadthItem): [number, number] {
  const up = toNumber(advance) || 0;
  const down = toNumber(decline) || 0;
  const total = up + down;
  return total > 0 ? [Math.ceil((up / total) * BARS), Math.floor((down / total) * BARS)] : [0, 0];
}

interface Props {
  dashboard: HomeDashboard;
  navigation: RouteOpener;
}

/** How many stocks of each group rose and fell. */
const MarketBreadth = memo(({ dashboard, navigation }: Props) => (
  <SnapFlatList
    label="Market breadth"
    labelStyle={homeStyles().title}
    labelContainerStyle={homeStyles().carouselTitle}
    containerStyle={homeStyles().carousel}
    data={dashboard.marketBreadth}
    renderItem={({ item }) => <Group group={item} navigation={navigation} />}
    itemWidth={styles().group.width}
    gapBetweenItems={wp(3.2)}
    screenEdgeGap={wp(2.5)}
    {...pageDots()}
  />
));

export default MarketBreadth;

function Group({ group, navigation }: { group: MarketBreadthItem; navigation: RouteOpener }) {
  const isDark = useIsDark();
  const [up, down] = barsOf(group);
  const { title, icon, advance, decline } = group;
  return (
    <Pressable
      style={({ pressed }) => [homeStyles().box, styles().group, pressed && homeStyles().pressed]}
      accessibilityRole="button"
      accessibilityLabel={`${title ?? ''}: ${advance ?? '-'} up, ${decline ?? '-'} down`}
      onPress={() => navigation.navigate?.('Market')}
    >
      <Image source={{ uri: icon || undefined }} style={styles().icon} />
      <View style={styles().texts}>
        <View style={styles().line}>
          <Text style={styles().title} numberOfLines={2}>
            {title}
          </Text>
          <LinkChevron />
        </View>
        <View style={styles().bars}>
          {up > 0 && down > 0 && (
            <>
              <View style={[styles().bar, styles().up, isDark && styles().darkUp, { width: up }]} />
              <View
                style={[styles().bar, styles().down, isDark && styles().darkDown, { width: down }]}
              />
            </>
          )}
        </View>
        <View style={[styles().line, styles().counts]}>
          <Text style={[styles().count, { color: newColors.ACCENT_GREEN }]}>{advance}</Text>
          <Text style={[styles().count, { color: newColors.PASTEL_RED }]}>{decline}</Text>
        </View>
      </View>
    </Pressable>
  );
}

const styles = themed(() => {
  const icon = wp(11.25);
  const space = wp(2.67);
  const bar = hp(0.8);
  return StyleSheet.create({
    group: {
      flexDirection: 'row',
      alignItems: 'center',
      width: icon + BARS + 3 * space + 2,
      padding: space,
    },
    icon: { width: icon, height: icon, marginRight: space, resizeMode: 'contain' },
    texts: { width: BARS },
    line: { flexDirection: 'row', alignItems: 'center' },
    title: { ...typographyStyles.medium[13], color: colors.blackTwo, flexShrink: 1 },
    bars: { flexDirection: 'row', height: bar, marginVertical: hp(0.8) },
    bar: { height: bar },
    up: {
      borderTopLeftRadius: bar,
      borderBottomLeftRadius: bar,
      backgroundColor: newColors.ACCENT_GREEN_40,
    },
    down: {
      borderTopRightRadius: bar,
      borderBottomRightRadius: bar,
      backgroundColor: newColors.ACCENT_RED_40,
    },
    darkUp: { backgroundColor: newColors.ACCENT_GREEN },
    darkDown: { backgroundColor: newColors.ACCENT_RED },
    counts: { justifyContent: 'space-between' },
    count: typographyStyles.medium[12],
  });
});
