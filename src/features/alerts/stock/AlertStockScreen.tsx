/*
 * Draws the menu of stock alert kinds as one tab of the alerts page. The fixed categories are
 * narrowed by the country's configuration, and each one left becomes a row that opens the
 * 'AlertsStock' route with its name as title and its alertType. The component keeps no state and
 * loads nothing itself.
 */
import { Fragment } from 'react';
import { Image, StyleSheet, Text } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { filterTabs } from '@/core/mapping';
import { colors, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { CountryFiltered } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { SVScrollView } from '@/ui/widgets';
import { Divider } from '../Divider';
import type { AlertsTabProps } from '../types';

/**
 * The name is the row's text, its React key, its accessibility label and the title of the next
 * screen, so two categories must not share one. The icon is limited to known names because it
 * indexes icons directly.
 */
interface AlertsCategory extends CountryFiltered {
  name: string;
  icon:
    | 'alertsTriggered'
    | 'alertsPrice'
    | 'alertsMovingAverage'
    | 'alertsVolume'
    | 'alertsReports';
  /** What the server calls it. */
  alertType: string;
}

/**
 * Each alertType must match a key of NOTHING_SET in AlertStockListScreen and, except for 'Latest
 * Triggered', a key of KINDS in alertValues. Change them together.
 */
export const ALERTS_CATEGORIES: readonly AlertsCategory[] = [
  {
    name: 'Latest Triggered',
    icon: 'alertsTriggered',
    alertType: 'Latest Triggered',
    countryKey: 'LATEST_TRIGGERED_ALERT',
  },
  { name: 'Price', icon: 'alertsPrice', alertType: 'price', countryKey: 'PRICE_ALERT' },
  {
    name: 'Moving Averages',
    icon: 'alertsMovingAverage',
    alertType: 'sma',
    countryKey: 'MOVING_AVERAGE_ALERT',
  },
  { name: 'Volume', icon: 'alertsVolume', alertType: 'volume', countryKey: 'VOLUME_ALERT' },
  {
    name: 'Research Reports',
    icon: 'alertsReports',
    alertType: 'research_report',
    countryKey: 'RESEARCH_REPORT_ALERT',
  },
];

/** The kinds of alert that a user sets on single stocks. */
export function AlertStockScreen(props: AlertsTabProps) {
  const { isSelected, toolbarStateHandler, countryConfig, navigation } = props;
  // Returning null unmounts the scroll view, so a tab that is selected again starts at the top. A
  // hook added to this component has to go above this line.
  if (!isSelected) return null;
  // Filtering comes before the index is taken, so the dividers fit the rows that are really shown.
  // If 'Latest Triggered' is filtered out, 'Price' gets index 0 and no divider above it, and four
  // rows have three dividers.
  const rows = filterTabs(ALERTS_CATEGORIES, countryConfig);
  return (
    <SVScrollView
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={toolbarStateHandler}
      contentContainerStyle={styles().content}
    >
      {rows.map(({ name, icon, alertType }, index) => (
        <Fragment key={name}>
          {index > 0 && <Divider />}
          <Tappable
            style={({ pressed }) => [styles().row, pressed && styles().pressed]}
            accessibilityRole="button"
            accessibilityLabel={name}
            onPress={() => navigation.navigate?.('AlertsStock', { title: name, alertType })}
          >
            <Image source={icons[icon]} style={styles().icon} />
            <Text style={styles().name}>{name}</Text>
            <Image source={icons.rightChevron} style={styles().chevron} />
          </Tappable>
        </Fragment>
      ))}
    </SVScrollView>
  );
}

/**
 * A factory, called as styles() during render, so it may stand below the component that uses it.
 */
const styles = themed(() =>
  StyleSheet.create({
    content: { paddingBottom: PADDING_BOTTOM_FOR_FLOATING_MENU },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(4.27),
      backgroundColor: colors.white,
    },
    pressed: { opacity: 0.6 },
    icon: { width: wp(8), height: wp(8), resizeMode: 'contain' },
    name: {
      ...typographyStyles.medium[15],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginHorizontal: wp(4.27),
    },
    chevron: { width: wp(4), height: wp(4), resizeMode: 'contain' },
  }),
);
