/*
 * Draws a single deal of a stock as a card, either a trade by a client or a holding reported by an
 * insider or large holder. Both cards are memoised and share their parts: a pressable title that
 * leads to the investor's page, and a row of three labelled figures. Values reach the screen by
 * two paths, through the formatter that is told the field's name, or as plain text just as they
 * were sent.
 */
import { memo, type ReactNode } from 'react';
import { Image, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { APIDataFormatter, capitalizeWords } from '@/core/format';
import { icons, newColors, themed, transTypeStyles, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, ServerRecord } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { investorParams } from '../investorParams';

/**
 * Without navigation the card is still drawn, but pressing its title does nothing.
 */
interface DealCardProps {
  deal: ServerRecord;
  navigation?: RouteOpener;
}

/**
 * The formatter gets the name of the field along with its value. A result of null or undefined
 * becomes an empty text, so neither word ever shows on a card.
 */
const shown = (deal: ServerRecord, field: string): string =>
  String(APIDataFormatter(field, deal[field]) ?? '');

/**
 * Only null and undefined become empty; a 0 stays "0".
 */
const asReceived = (value: unknown): string => String(value ?? '');

function Figures({
  deal,
  fields,
  changeStyle,
}: {
  deal: ServerRecord;
  /**
   * The order is fixed, because the labels below are given by position: a price in first place
   * would stand above "Quantity".
   */
  fields: readonly [quantity: string, price: string, traded: string];
  changeStyle?: TextStyle | null;
}) {
  const [quantity, price, traded] = fields;
  // The change style goes to the column whose field is the traded one; the other two keep the
  // plain colour.
  const column = (label: string, field: string, align: TextStyle['textAlign']) => (
    <View>
      <Text style={[styles().figure, { textAlign: align }, field === traded && changeStyle]}>
        {shown(deal, field)}
      </Text>
      <Text style={[styles().label, { textAlign: align }]}>{label}</Text>
    </View>
  );
  return (
    <View style={styles().figures}>
      {column('Quantity', quantity, 'left')}
      {column('Average price', price, 'center')}
      {column('%Traded', traded, 'right')}
    </View>
  );
}

/**
 * The name takes one line and shrinks when space is short, so the children beside it, a chevron or
 * a date, keep their place.
 */
function Title({
  name,
  onPress,
  children,
}: {
  name: string;
  onPress: () => void;
  children: ReactNode;
}) {
  return (
    <Tappable style={styles().title} accessibilityRole="link" onPress={onPress}>
      <Text style={styles().name} numberOfLines={1}>
        {name}
      </Text>
      {children}
    </Tappable>
  );
}

/** A bulk or block deal; its client leads to the page of that investor. */
export const BulkDealCard = memo(({ deal, navigation }: DealCardProps) => {
  // Kept as sent for investorParams; the capitalised form is for display only.
  const name = asReceived(deal.client_name);
  // Only the exact text "Sell" is drawn in the loss colour; any other text takes the gain colour.
  const action = asReceived(deal.get_action_display);
  return (
    <View style={styles().card}>
      <Title
        name={capitalizeWords(name)}
        onPress={() => navigation?.push?.('SuperstarInfo', investorParams(name))}
      >
        <Image source={icons.rightVSmallChevron} style={styles().chevron} />
      </Title>
      <View style={styles().line}>
        <View style={styles().pair}>
          <Text style={styles().text}>{shown(deal, 'date')}</Text>
          <Text style={[styles().text, styles().exchange]}>{asReceived(deal.exchange)}</Text>
        </View>
        <View style={styles().pair}>
          <Text style={styles().text}>{asReceived(deal.get_deal_type_display)}</Text>
          <Text style={[styles().action, action === 'Sell' ? styles().loss : styles().gain]}>
            {action}
          </Text>
        </View>
      </View>
      <Figures deal={deal} fields={['quantity', 'price', 'traded_percent']} />
    </View>
  );
});

/** What an insider or a large holder has reported. */
export const FilingCard = memo(({ deal, navigation }: DealCardProps) => {
  // Shown and passed on unchanged, whereas BulkDealCard capitalises the name it shows.
  const name = asReceived(deal.actor);
  // Trimmed and in lower case, this text is also the key of its colour: " Pledge " would look up
  // "pledge". A type without an entry gets no colour of its own and takes that of the text around
  // it.
  const type = shown(deal, 'transaction_type_text');
  // "Insider Trading" is shortened to "Insider" when drawn; other kinds appear as sent.
  const kind = asReceived(deal.get_sast_type_display);
  // Decides only the colour of the last figure, whose text comes from holdingP_change. 1.5 gives
  // the gain colour and -0.4 the loss colour. 0 gives none, and neither does a missing value or a
  // text that is no number, since NaN fails both comparisons.
  const change = Number(deal.percent);
  return (
    <View style={styles().card}>
      <Title
        name={name}
        onPress={() =>
          navigation?.push?.('SuperstarInfo', {
            ...investorParams(name),
            namespace: 'insider-trades-sast',
            showOnlyPortfolio: true,
          })
        }
      >
        <Text style={styles().small}>{shown(deal, 'report_date')}</Text>
      </Title>
      <View style={styles().line}>
        <Text style={[styles().text, styles().grows]}>
          {`${shown(deal, 'security_type_text')} `}
          <Text style={{ color: transTypeStyles[type.trim().toLowerCase()] }}>{type}</Text>
        </Text>
        <Text style={styles().kind}>{kind === 'Insider Trading' ? 'Insider' : kind}</Text>
      </View>
      <View style={styles().line}>
        <Text style={[styles().small, styles().first]}>{shown(deal, 'actor_category_text')}</Text>
        <Text style={styles().small}>{asReceived(deal.mode) || '-'}</Text>
      </View>
      <Figures
        deal={deal}
        fields={['holding_after', 'average_price', 'holdingP_change']}
        changeStyle={change > 0 ? styles().gain : change < 0 ? styles().loss : null}
      />
    </View>
  );
});

/**
 * A function of the theme, so it is called at each drawing instead of being read once. "small"
 * pushes itself to the right with an automatic margin; "first" sets that margin to 0 and must come
 * after it in a style list to win.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      marginHorizontal: wp(3.2),
      marginTop: wp(2.67),
      padding: wp(4.27),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    title: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
    name: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE, flexShrink: 1 },
    chevron: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1.07), resizeMode: 'contain' },
    line: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: wp(1.07),
      marginTop: wp(1.6),
    },
    pair: { flexDirection: 'row', alignItems: 'center', gap: wp(2.13) },
    grows: { flexShrink: 1 },
    first: { flexShrink: 1, marginLeft: 0 },
    text: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    small: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80, marginLeft: 'auto' },
    exchange: { paddingHorizontal: 4, borderRadius: 2, backgroundColor: newColors.GREYSCALE_20 },
    action: {
      ...typographyStyles.medium[12],
      paddingHorizontal: 6,
      borderRadius: 2,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    kind: { ...typographyStyles.medium[12], color: newColors.ACCENT_PURPLE },
    gain: { color: newColors.ACCENT_GREEN },
    loss: { color: newColors.ACCENT_RED },
    // A figure that is cut off reads as another one: with large text they take a second line.
    figures: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      gap: wp(2.13),
      marginTop: wp(3.2),
    },
    figure: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    label: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80 },
  }),
);
