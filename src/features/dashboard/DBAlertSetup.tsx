/*
 * Draws the dashboard band that invites the user to set alerts. Its pills are worked out once,
 * when the module loads: the first few alert kinds, then one that counts the rest. Pressing a pill
 * opens the 'Alerts' route on that pill's tab, while the button opens the same route without
 * parameters. Nothing is loaded, and the only input besides navigation is whether the theme is
 * dark.
 */
import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { useIsDark } from '@/ui/widgets';
import { homeStyles } from './parts';

/**
 * The name is what the user reads, and also the React key and accessibility label, so it must be
 * unique among the pills. The tab and namespace travel as route parameters and can differ from it,
 * as 'Stocks' does from 'Stock'; don't derive one from the other.
 */
interface AlertKind {
  name: string;
  tab: string;
  namespace: string;
}

/**
 * Order matters: the first SHOWN entries become pills of their own and the others are only
 * counted, so moving an entry can change what the dashboard offers.
 */
const ALERT_KINDS: readonly AlertKind[] = [
  { name: 'Alpha Alerts', tab: 'Alphaalerts', namespace: 'alpha-alerts' },
  { name: 'Superstar & Deals', tab: 'Superstar & Deals', namespace: 'superstar' },
  { name: 'Email Alerts', tab: 'Email Alerts', namespace: 'email' },
  { name: 'Price Target Alert', tab: 'Price Target Alert', namespace: 'price-target-alert' },
  { name: 'Screeners', tab: 'Screener', namespace: 'screener' },
  { name: 'Stocks', tab: 'Stock', namespace: 'stock' },
];

/**
 * Has to stay below the number of kinds, or the last pill would read '+0 more'.
 */
const SHOWN = 3;
/**
 * With six kinds and three shown this makes four pills, the last reading '+3 more'. That one's
 * target is written out here and does not follow from the kinds left over, so reordering the list
 * leaves it on 'Screener'.
 */
const pills: readonly AlertKind[] = [
  ...ALERT_KINDS.slice(0, SHOWN),
  { name: `+${ALERT_KINDS.length - SHOWN} more`, tab: 'Screener', namespace: 'screener' },
];

/** Invites to be told of what happens. */
const DBAlertSetup = memo(({ navigation }: { navigation: RouteOpener }) => {
  // The dark flag comes from a hook because memo compares only the navigation prop.
  const isDark = useIsDark();
  // Later styles win, so in the dark thinBand halves the border widths that band sets.
  return (
    <View style={[homeStyles().section, styles().band, isDark && styles().thinBand]}>
      <View style={styles().texts}>
        <Text style={homeStyles().title} accessibilityRole="header">
          Set alerts now
        </Text>
        <Text style={styles().subheading}>Receive alerts of every move</Text>
        <View style={styles().pills}>
          {pills.map(({ name, tab, namespace }) => (
            <Tappable
              key={name}
              style={({ pressed }) => [styles().pill, pressed && homeStyles().pressed]}
              hitSlop={{ top: 7, bottom: 7, left: 4, right: 4 }}
              accessibilityRole="button"
              accessibilityLabel={name}
              onPress={() => navigation.navigate?.('Alerts', { tab, namespace })}
            >
              <Text
                style={[styles().pillText, { color: isDark ? colors.textWhite : colors.blackTwo }]}
              >
                {name}
              </Text>
            </Tappable>
          ))}
        </View>
        <Tappable
          style={({ pressed }) => [styles().button, pressed && homeStyles().pressed]}
          hitSlop={8}
          accessibilityRole="button"
          accessibilityLabel="Setup now"
          onPress={() => navigation.navigate?.('Alerts')}
        >
          <Text style={styles().buttonText}>Setup now</Text>
        </Tappable>
      </View>
      <Image source={icons.alertSetupIcon} style={styles().picture} />
    </View>
  );
});

export default DBAlertSetup;

/**
 * The gaps between the pills and their hitSlop belong together: a rowGap of 14 is twice the
 * vertical 7 and a columnGap of 8 twice the horizontal 4, so the touch areas of neighbours meet
 * without overlapping. Change both at once.
 */
const styles = themed(() =>
  StyleSheet.create({
    band: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(2.5),
      paddingVertical: hp(2),
      borderTopWidth: 1,
      borderBottomWidth: 1,
      borderColor: newColors.GREYSCALE_100_2,
    },
    thinBand: { borderTopWidth: 0.5, borderBottomWidth: 0.5 },
    texts: { flex: 1 },
    subheading: { ...typographyStyles.regular[12], marginTop: 4, color: newColors.SOLVANTRA_DARK },
    pills: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      columnGap: 8,
      rowGap: 14,
      marginVertical: hp(1.6),
    },
    pill: {
      paddingHorizontal: wp(2.67),
      paddingVertical: 8,
      borderRadius: 100,
      backgroundColor: newColors.PALE_GREY_2,
    },
    pillText: typographyStyles.medium[11],
    button: {
      alignSelf: 'flex-start',
      alignItems: 'center',
      minWidth: wp(26.12),
      maxWidth: wp(35),
      paddingHorizontal: wp(2.67),
      paddingVertical: 8,
      borderWidth: 1,
      borderRadius: wp(1.6),
      borderColor: newColors.ACCENT_BLUE,
    },
    buttonText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    picture: { width: wp(20.5), height: hp(10.5), marginLeft: wp(2), resizeMode: 'contain' },
  }),
);
