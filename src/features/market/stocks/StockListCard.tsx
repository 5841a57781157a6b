/*
 * Draws the cards that a market row is made of: the stocks found in a group, a group without a
 * match, and the institutions' flows. A stock card has two forms, chosen once per card and handed
 * down to its stocks: the usual one shows figures and a link to the full listing, while the
 * guest's invitation shows an add button that asks for a login. A press on a stock opens its
 * details in both forms.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { countryCurrencyConfig } from '@/core/country';
import { APIDataFormatter, getFormattedDateMmDdYyyy, getPriceChangeObj } from '@/core/format';
import {
  colors,
  globalStyles,
  hp,
  icons,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import type { FiiDiiCard, MarketCard, RouteOpener, StockCardValues } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { gotoStockDetails, renderJQX } from '@/ui/display';
import { ImageButton, MoreLink, ProgressBar } from '@/ui/widgets';

export interface MarketCardActions {
  navigation: RouteOpener;
  isGuest: boolean;
  showLogin: () => void;
}

/**
 * Both the width of each card and the item width that the carousel in StockList is given, so the
 * two stay equal. Worked out once, when the module loads.
 */
export const CARD_WIDTH = wp(88.53);
/**
 * A card with five stocks shows the first three; one with two shows both.
 */
const SHOWN_STOCKS = 3;

/**
 * An empty full name counts as missing and gives way to the card name; with neither, the title is
 * an empty string rather than undefined.
 */
const titleOf = ({ fullName, cardName }: MarketCard): string => fullName || cardName || '';

/** The first stocks that a screener finds in one stock group. */
export function StockListCard({ card, ...actions }: MarketCardActions & { card: MarketCard }) {
  const title = titleOf(card);
  const { pk, title: screener } = card.screen;
  // Both conditions are needed: a signed-in user's own groups keep the figures and the listing
  // link. The cards that withInvitations makes carry the group type 'user' and a name such as
  // 'Watchlist', so a guest reads 'Add Trending Stocks to your Watchlist'.
  const isInvitation = actions.isGuest && card.groupType === 'user';
  // The group name narrows down what is asked for; NoMatchCard opens the same route with the
  // screener alone. Nothing happens if the opener has no navigate method.
  const openList = () =>
    actions.navigation.navigate?.('MarketListing', { pk, screener, grpName: card.groupName });
  return (
    <View style={styles().card}>
      <View style={styles().header}>
        <Text style={styles().title} accessibilityRole="header">
          {isInvitation ? `Add Trending Stocks to your ${title}` : title}
        </Text>
        {!isInvitation && (
          <MoreLink
            label="View all "
            accessibilityLabel={`View all ${screener} in ${title}`}
            onPress={openList}
          />
        )}
      </View>
      {card.stocks.slice(0, SHOWN_STOCKS).map((stock, at) => (
        <StockCardItem key={at} stock={stock} isInvitation={isInvitation} {...actions} />
      ))}
    </View>
  );
}

interface StockCardItemProps extends MarketCardActions {
  stock: StockCardValues;
  /**
   * Decided by the card, so the stocks of one card all take the same form.
   */
  isInvitation: boolean;
}

function StockCardItem({ stock, isInvitation, navigation, showLogin }: StockCardItemProps) {
  // The NSE code wins and the BSE code stands in when it is missing or empty. The same code is
  // shown and passed on to the details.
  const code = stock.NSEcode || stock.BSEcode;
  // The volume figure takes the place of the price whenever the stock has that key, even if its
  // value is empty, because the choice below tests for the key and not for the value.
  const { day_changeP, vol_day_times_vol_week_str: volume, currentPrice } = stock;
  const change = getPriceChangeObj(day_changeP, true);
  // Colours only the edge of an invitation. A missing or empty change counts as 0, and text that
  // is no number becomes NaN, which is not below 0, so both keep the green edge; '-1.2' turns it
  // red.
  const hasFallen = Number(day_changeP || 0) < 0;
  const open = () =>
    gotoStockDetails(navigation, false, {
      stockId: stock.stock_id,
      stockName: stock.full_name,
      pageType: stock.page_type,
      stockCode: code,
    });
  // The order of the styles matters: the fallen edge overrides only the colour, while the width
  // and the padding come from the edge before it.
  return (
    <View
      style={[
        styles().stock,
        isInvitation && styles().edge,
        isInvitation && hasFallen && styles().fallenEdge,
      ]}
    >
      <Tappable
        style={({ pressed }) => [styles().name, pressed && styles().pressed]}
        accessibilityRole="link"
        accessibilityLabel={stock.full_name}
        onPress={open}
      >
        <View style={styles().codeLine}>
          {renderJQX(stock)}
          <Text style={styles().code} numberOfLines={1} ellipsizeMode="tail">
            {code}
          </Text>
        </View>
        <Text style={styles().fullName} numberOfLines={1} ellipsizeMode="tail">
          {stock.full_name}
        </Text>
      </Tappable>
      {isInvitation ? (
        <ImageButton source={icons.add} accessibilityLabel="Add" onPress={showLogin} />
      ) : (
        <View style={styles().figures}>
          <Text style={styles().price}>
            {'vol_day_times_vol_week_str' in stock
              ? APIDataFormatter('vol_day_times_vol_week_str', volume)
              : APIDataFormatter('currentPrice', currentPrice)}
          </Text>
          <View style={styles().changeLine}>
            <Image source={change.icon} style={styles().triangle} />
            <Text style={[styles().change, { color: change.color }]}>
              {` ${APIDataFormatter('day_changeP', day_changeP)}`}
            </Text>
          </View>
        </View>
      )}
    </View>
  );
}

/** A screener that finds nothing in a stock group. */
export function NoMatchCard({ card, navigation }: MarketCardActions & { card: MarketCard }) {
  // The title names the stock group, while the message and the link name the screener that found
  // nothing in it.
  const { pk, title: screener } = card.screen;
  return (
    <View style={styles().card}>
      <View style={styles().header}>
        <Text style={styles().title} accessibilityRole="header">
          {titleOf(card)}
        </Text>
      </View>
      <View style={styles().noMatch}>
        <Image source={icons.searchError} style={styles().picture} />
        <Text style={styles().message}>{`No matches in ${screener ?? ''}`}</Text>
        <MoreLink
          label="View all"
          accessibilityLabel={`View all ${screener}`}
          onPress={() => navigation.navigate?.('MarketListing', { pk, screener })}
        />
      </View>
    </View>
  );
}

/** What foreign and domestic institutions bought on balance. */
export function FiiDiiCardItem({ card, navigation }: MarketCardActions & { card: FiiDiiCard }) {
  // The link uses push, which in React Navigation puts a new Market screen on the stack even when
  // one is already open, so that going back returns to this one.
  return (
    <View style={styles().card}>
      <View style={styles().header}>
        <Text style={styles().title}>{getFormattedDateMmDdYyyy(card.fii_date)}</Text>
        <MoreLink
          label="View all"
          accessibilityLabel={`View all ${card.cardTitle ?? ''}`}
          onPress={() => navigation.push?.('Market', { namespace: 'fii-dii' })}
        />
      </View>
      <Flow name="FII" value={card.fii_val} color={card.fii_color} width={card.fii_width} />
      <Flow name="DII" value={card.dii_val} color={card.dii_color} width={card.dii_width} />
    </View>
  );
}

interface FlowProps {
  name: string;
  /** Written as it is shown. */
  value?: number | string;
  /**
   * Tints the amount only when it is 'positive' or 'negative'; any other value leaves the text in
   * its usual colour. The progress bar gets it as it is.
   */
  color?: string;
  width?: number | string;
}

function Flow({ name, value, color, width }: FlowProps) {
  // Read from the shared configuration at each render, not from the props, so the currency does
  // not depend on what the card is given.
  const { symbol, countryCode } = countryCurrencyConfig;
  // Built even without a value, but then not shown: undefined, null and an empty string become
  // '-', while 0 is a real amount. With the symbol '₹' and the country 'IND', 1234.5 reads
  // '₹1234.5 Cr'.
  const amount = `${symbol}${value} ${countryCode === 'IND' ? 'Cr' : ''}`;
  const tint = color === 'positive' || color === 'negative' ? globalStyles[color] : undefined;
  return (
    <View style={styles().flow}>
      <View style={styles().flowLine}>
        <Text style={styles().flowName}>{name}</Text>
        <Text style={[styles().price, tint]}>{(value ?? '') === '' ? '-' : amount}</Text>
      </View>
      <ProgressBar value={width} colorClass={color} />
    </View>
  );
}

/**
 * The card, header and title styles serve all three kinds of card, and the price style serves both
 * the stock figures and the flow amounts, so a change to one of them shows in several places.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      width: CARD_WIDTH,
      flexGrow: 1,
      padding: wp(4.27),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    header: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
    title: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
      marginRight: wp(3.2),
    },
    stock: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: hp(1.97),
    },
    edge: { borderLeftWidth: 3, borderLeftColor: newColors.ACCENT_GREEN, paddingLeft: wp(2.13) },
    fallenEdge: { borderLeftColor: newColors.ACCENT_RED },
    name: { flex: 1, marginRight: wp(3.2) },
    pressed: { opacity: 0.6 },
    codeLine: { flexDirection: 'row', alignItems: 'center' },
    code: {
      ...typographyStyles.regular[11],
      color: newColors.GREYSCALE_80,
      flexShrink: 1,
      marginLeft: wp(1.07),
    },
    fullName: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE, marginTop: 2 },
    figures: { alignItems: 'flex-end' },
    price: { ...typographyStyles.medium[14], color: colors.blackTwo },
    changeLine: { flexDirection: 'row', alignItems: 'center', marginTop: 2 },
    triangle: { width: wp(2.2), height: wp(2.2), resizeMode: 'contain' },
    change: typographyStyles.medium[12],
    noMatch: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: hp(1) },
    picture: { width: wp(16), height: wp(16), resizeMode: 'contain' },
    message: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
    },
    flow: { marginTop: hp(2.46) },
    flowLine: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: hp(1) },
    flowName: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_80 },
  }),
);
