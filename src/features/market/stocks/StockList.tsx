/*
 * Draws one row of cards as a carousel, with a title and a trend arrow above it. The first card
 * decides the title, and each card then goes to one of three components: the one for institutions,
 * the one for stocks, or the one for no match when its stocks are empty. The navigation, the guest
 * flag and the login callback pass through unchanged to the card that is drawn.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { FiiDiiCard, MarketCard } from '@/core/types';
import { SnapFlatList } from '@/ui/widgets';
import { type CardRow, isFiiDii } from './cardRows';
import {
  CARD_WIDTH,
  FiiDiiCardItem,
  type MarketCardActions,
  NoMatchCard,
  StockListCard,
} from './StockListCard';

/**
 * Compared with the title in capitals, so an entry in small letters would not match. 'Top Losers'
 * gets the falling arrow; a title that is not listed gets the rising one.
 */
const FALLING = ['TOP LOSERS', 'NEAR 52 WEEK LOW', 'HIGH VOLUME, TOP LOSERS', 'NEW 52 WEEK LOW'];

interface StockListProps extends MarketCardActions {
  data: CardRow;
  countryCode: string;
}

/** One screener's cards side by side. */
export function StockList({ data, countryCode, ...actions }: StockListProps) {
  const [first] = data;
  // Outside India the institutions' cards drop out, and a row that held nothing else draws
  // nothing, not even its title.
  const cards = countryCode === 'IND' ? data : data.filter((card) => !isFiiDii(card));
  if (!first || cards.length === 0) return null;
  const title = isFiiDii(first) ? first.cardTitle : first.screen.title;
  const drawCard = ({ item }: { item: MarketCard | FiiDiiCard }) => {
    if (isFiiDii(item)) return <FiiDiiCardItem card={item} {...actions} />;
    const Card = item.stocks.length > 0 ? StockListCard : NoMatchCard;
    return <Card card={item} {...actions} />;
  };
  return (
    <SnapFlatList
      containerStyle={styles().row}
      LabelComponent={
        <View style={styles().title}>
          {!!title && (
            <Image
              source={FALLING.includes(title.toUpperCase()) ? icons.trendDown : icons.trendUp}
              style={styles().icon}
            />
          )}
          <Text style={styles().label} accessibilityRole="header">
            {title}
          </Text>
        </View>
      }
      labelContainerStyle={styles().titleRow}
      data={cards}
      renderItem={drawCard}
      itemWidth={CARD_WIDTH}
      gapBetweenItems={wp(3.2)}
      screenEdgeGap={wp(2.5)}
    />
  );
}

const styles = themed(() =>
  StyleSheet.create({
    /** A carousel fills its place unless told that the page around it scrolls. */
    row: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', marginTop: hp(2.96) },
    titleRow: { marginHorizontal: wp(2.5) },
    title: { flex: 1, flexDirection: 'row', alignItems: 'center', marginRight: wp(3.2) },
    icon: { width: wp(5.33), height: wp(5.33), marginRight: wp(2.13), resizeMode: 'contain' },
    label: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100, flexShrink: 1 },
  }),
);
