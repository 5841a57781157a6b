// What the cards of the home screen share.
import { Fragment, type ReactElement } from 'react';
import { Image, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import {
  activityIndicatorStyles,
  colors,
  hp,
  icons,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import { Tappable } from '@/platform/tappable';

/** A figure with its unit as the server sends both; a unit never stands alone. */
export const withUnit = (
  value: string | number | null | undefined,
  unit: string | null | undefined,
  symbol = '',
): string => ((value ?? '') === '' ? '-' : `${symbol}${value}${unit ?? ''}`);

/** A carousel's two pages; the first is the fuller one. */
export function halvesOf<Item>(items: readonly Item[]): [Item[], Item[]] {
  const middle = Math.ceil(items.length / 2);
  return [items.slice(0, middle), items.slice(middle)];
}

interface CardRowsProps<Item> {
  items: readonly Item[];
  /** Items in a full row. */
  columns: number;
  renderItem: (item: Item) => ReactElement;
}

export function CardRows<Item>({ items, columns, renderItem }: CardRowsProps<Item>) {
  const rows = Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    items.slice(row * columns, (row + 1) * columns),
  );
  return (
    <View>
      {rows.map((row, at) => (
        <View key={at} style={homeStyles().row}>
          {row.map((item, index) => (
            <Fragment key={index}>{renderItem(item)}</Fragment>
          ))}
        </View>
      ))}
    </View>
  );
}

export function LinkChevron() {
  return <Image source={icons.rightVSmallChevron} style={homeStyles().chevron} />;
}

interface MoreLinkProps {
  label: string;
  /** For a label that says too little on its own. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

export function MoreLink({ label, accessibilityLabel = label, style, onPress }: MoreLinkProps) {
  return (
    <Tappable
      style={({ pressed }) => [homeStyles().link, pressed && homeStyles().pressed, style]}
      hitSlop={12}
      accessibilityRole="link"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <Text style={homeStyles().linkLabel}>{label}</Text>
      <LinkChevron />
    </Tappable>
  );
}

/** The page dots of the home carousels. */
export const pageDots = () => ({
  activeIndicatorStyle: activityIndicatorStyles.activeIndicator,
  inactiveIndicatorStyle: activityIndicatorStyles.inactiveIndicator,
  pageIndicatorContainerStyle: homeStyles().dots,
});

export const homeStyles = themed(() =>
  StyleSheet.create({
    section: { marginTop: hp(3.2) },
    /** A carousel fills its place unless told that the page around it scrolls. */
    carousel: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', marginTop: hp(3.2) },
    carouselTitle: { marginHorizontal: wp(2.5) },
    title: { ...typographyStyles.medium[16], color: newColors.NIGHT_BLUE },
    box: {
      borderWidth: 1,
      borderColor: colors.greyBorder,
      borderRadius: wp(3.2),
      backgroundColor: newColors.GEMDARK2,
    },
    pressed: { opacity: 0.6 },
    row: { flexDirection: 'row' },
    dots: { gap: 4 },
    link: { flexDirection: 'row', alignItems: 'center' },
    linkLabel: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    chevron: {
      width: wp(2.67),
      height: wp(2.67),
      marginLeft: wp(1.07),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);
