// What the cards of the home screen share.
import { Fragment, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  activityIndicatorStyles,
  colors,
  hp,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';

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
  }),
);
