import { StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, StockCardValues } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { gotoStockDetails, renderJQX } from '@/ui/display';
import { ImageButton, useIsWatched } from '@/ui/widgets';

interface StockListItemProps {
  data: StockCardValues;
  navigation: RouteOpener;
  showWatchlist: (stock: StockCardValues) => void;
}

/** A stock with its price, the day's change and the way into a watchlist. */
export function StockListItem({ data, navigation, showWatchlist }: StockListItemProps) {
  const { full_name, currentPrice, day_change, day_changeP } = data;
  const code = data.NSEcode || data.BSEcode;
  const isWatched = useIsWatched(data.stock_id);
  const open = () =>
    gotoStockDetails(navigation, false, {
      stockId: data.stock_id,
      stockName: full_name,
      pageType: data.page_type,
      stockCode: code,
    });
  const change = toNumber(day_changeP);
  // Some screeners are about volumes, and have no change of the price.
  const second = Number.isNaN(toNumber(day_change))
    ? APIDataFormatter('vol_day_times_vol_week_str', data.vol_day_times_vol_week_str)
    : APIDataFormatter('day_change', day_change);
  return (
    <View style={styles().row}>
      <Tappable
        style={({ pressed }) => [styles().name, pressed && styles().pressed]}
        accessibilityRole="link"
        accessibilityLabel={full_name}
        onPress={open}
      >
        <Text style={styles().code} numberOfLines={1} ellipsizeMode="tail">
          {code}
        </Text>
        <Text style={styles().fullName} numberOfLines={1} ellipsizeMode="tail">
          {full_name}
        </Text>
      </Tappable>
      <View style={styles().price}>
        <Text style={styles().priceText}>{APIDataFormatter('currentPrice', currentPrice)}</Text>
        {renderJQX(data)}
      </View>
      <View
        style={[
          styles().change,
          change > 0 && styles().gain,
          Number.isNaN(change) && styles().unknown,
        ]}
      >
        <Text style={styles().changeText}>{APIDataFormatter('day_changeP', day_changeP)}</Text>
        <Text style={styles().changeText}>{second}</Text>
      </View>
      <ImageButton
        source={isWatched ? icons.checkMarkBlue : icons.add}
        mainContainer={styles().watchlist}
        accessibilityLabel={isWatched ? `${full_name} is watched` : `Watch ${full_name}`}
        onPress={() => showWatchlist(data)}
      />
    </View>
  );
}

/** What the columns of the rows hold. */
export const StockListHeader = () => (
  <View style={[styles().row, styles().header]}>
    <Text style={[styles().name, styles().label]}>Stock</Text>
    <Text style={[styles().price, styles().label, styles().centered]}>Last Price</Text>
    <Text style={[styles().changeColumn, styles().label, styles().centered]}>Change</Text>
    <View style={styles().watchlistColumn} />
  </View>
);

const styles = themed(() => {
  // Large text widens them.
  const changeColumn = { minWidth: wp(20), paddingHorizontal: 4 } as const;
  const icon = wp(6.4);
  return StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: hp(1.2),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_10,
      backgroundColor: newColors.GREYSCALE_0,
    },
    header: { backgroundColor: 'transparent' },
    label: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80 },
    centered: { textAlign: 'center' },
    name: { flex: 1, marginRight: wp(2.13) },
    pressed: { opacity: 0.6 },
    code: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80 },
    fullName: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE, marginTop: 2 },
    price: { minWidth: wp(20), alignItems: 'center', paddingHorizontal: 4 },
    priceText: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      marginBottom: 4,
    },
    changeColumn,
    change: {
      ...changeColumn,
      alignItems: 'center',
      paddingVertical: 5,
      borderRadius: 4,
      // White needs a deep ground, in the dark theme too.
      backgroundColor: '#eb3b00',
    },
    gain: { backgroundColor: '#00a25b' },
    /** Red would tell a loss. */
    unknown: { backgroundColor: '#667085' },
    changeText: { ...typographyStyles.medium[11], color: '#ffffff' },
    watchlist: { marginLeft: wp(3.2) },
    watchlistColumn: { width: icon, marginLeft: wp(3.2) },
  });
});
