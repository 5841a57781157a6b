import {
  FlatList,
  Image,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { getPriceChangeObj, priceWithCommas } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { colors, getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, RouteOpener } from '@/core/types';
import { gotoStockDetails } from './stockName';

/** An index as the server quotes it. */
export interface IndexQuote {
  get_full_name?: string;
  /** The level. */
  currentPrice?: number | null;
  dayChange?: number | null;
  dayChangeP?: number | null;
  /** Shown as sent. */
  lastUpdatedWithtz?: string;
  isCfd?: boolean;
  stock_id?: Id;
  pageType?: Id;
  NSEcode?: string;
  BSEcode?: string;
}

interface DashboardIndicesCardProps {
  dashboard?: readonly IndexQuote[] | null;
  navigation?: RouteOpener | null;
  cardStyle?: StyleProp<ViewStyle>;
}

/** The headline indices, side by side. */
export default function DashboardIndicesCard({
  dashboard,
  navigation,
  cardStyle,
}: DashboardIndicesCardProps) {
  return (
    <FlatList
      horizontal
      style={styles().strip}
      showsHorizontalScrollIndicator={false}
      data={dashboard ?? undefined}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item }) => (
        <IndexCard quote={item} navigation={navigation} cardStyle={cardStyle} />
      )}
    />
  );
}

interface IndexCardProps extends Pick<DashboardIndicesCardProps, 'navigation' | 'cardStyle'> {
  quote: IndexQuote;
}

function IndexCard({ quote, navigation, cardStyle }: IndexCardProps) {
  const { get_full_name, currentPrice, dayChangeP, isCfd } = quote;
  const { color, icon } = getPriceChangeObj(dayChangeP, true);
  const stockCode = quote.NSEcode || quote.BSEcode;
  return (
    <Pressable
      accessibilityRole="button"
      style={[styles().card, cardStyle]}
      onPress={() =>
        gotoStockDetails(navigation, false, {
          stockId: quote.stock_id,
          stockName: get_full_name || stockCode,
          pageType: quote.pageType,
          stockCode,
        })
      }
    >
      <View style={styles().nameBox}>
        <Text style={styles().name}>
          {get_full_name ?? ''}
          {isCfd === true && ' - CFD'}
        </Text>
      </View>
      <View style={styles().line}>
        <Text style={styles().level}>{currentPrice ? priceWithCommas(currentPrice) : ''}</Text>
        <Image source={icon} style={styles().triangle} />
        <Text style={[styles().change, { color }]}>
          {Number.isNaN(toNumber(dayChangeP)) ? '' : ` ${dayChangeP}%`}
        </Text>
      </View>
      <Text style={styles().time}>{quote.lastUpdatedWithtz}</Text>
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    // As high as its cards, also where the screen leaves it more.
    strip: { flexGrow: 0 },
    card: {
      // A name and a level need more room in larger text; the strip scrolls.
      width: Math.min(wp(43) * getTextGrowth(), wp(85)),
      marginHorizontal: wp(1.67),
      paddingHorizontal: wp(2),
      paddingVertical: hp(2),
      borderWidth: 1,
      borderColor: colors.greyBorder,
      borderRadius: wp(4.46),
      backgroundColor: newColors.GEMDARK2,
      justifyContent: 'space-between',
    },
    nameBox: { minHeight: hp(4) },
    name: { ...typographyStyles.regular[12], color: newColors.NIGHT_BLUE },
    line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
    level: { ...typographyStyles.medium[13], color: colors.blackTwo, marginRight: wp(1) },
    triangle: { width: wp(2.2), height: wp(2.2), resizeMode: 'contain' },
    change: typographyStyles.medium[11],
    time: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_100_3 },
  }),
);
