/*
 * Shows the day's standout cards in a snapping carousel, split into pages by halvesOf and laid out
 * by CardRows. A card's value is either a plain figure or an object holding rows and a screen
 * path, and listOf turns both into an object that can be read without further checks. linkOf uses
 * it to find the target of "Show all", and Figure uses it for the rows of a gainerLoser card;
 * other cards show one figure with its unit.
 */
import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { WEBVIEW_SERVER_URL } from '@/core/constants';
import { colors, getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { handleUrl } from '@/core/utils';
import { MoreLink, SnapFlatList, useIsDark } from '@/ui/widgets';
import { CardRows, halvesOf, homeStyles, pageDots, withUnit } from './parts';
import type { HomeDashboard, StandoutCard, StandoutList } from './types';

/**
 * Fixed, whereas the insights derive their columns from the page: a page of three cards is still
 * laid out with six columns.
 */
const CARDS_IN_ROW = 6;
/**
 * Low because a page is wp(188.53) wide, so only about half of it fits on the screen at a time.
 */
const PAGE_IN_VIEW = { itemVisiblePercentThreshold: 20, minimumViewTime: 25 };

interface Props {
  dashboard: HomeDashboard;
  navigation: RouteOpener;
}

/** The day's extremes. */
const DBTodaysStandout = memo(({ dashboard, navigation }: Props) => (
  <SnapFlatList
    label="Today’s standout"
    labelStyle={homeStyles().title}
    labelContainerStyle={homeStyles().carouselTitle}
    containerStyle={homeStyles().carousel}
    data={halvesOf(dashboard.todayStandout ?? [])}
    renderItem={({ item: page }) => (
      <CardRows
        items={page}
        columns={CARDS_IN_ROW}
        renderItem={(card) => <Standout card={card} navigation={navigation} />}
      />
    )}
    itemWidth={wp(188.53)}
    screenEdgeGap={wp(2.5)}
    viewabilityConfig={PAGE_IN_VIEW}
    {...pageDots()}
  />
));

export default DBTodaysStandout;

/**
 * The second check is needed because typeof null is also 'object'. Null, undefined, numbers and
 * strings all give an empty object, so the optional reads that follow yield undefined instead of
 * throwing.
 */
const listOf = ({ value }: StandoutCard): StandoutList =>
  typeof value === 'object' && value ? value : {};

/** Where the card leads; a list of stocks names its screen by path only. */
export function linkOf(card: StandoutCard): string | undefined {
  // Undefined for a card with a plain figure, which then depends on its own url.
  const path = listOf(card).screen?.url;
  // The card's own url wins over the path. The path is appended as it stands, with no slash added
  // between the two. The closing || turns an empty string into undefined, so callers have a single
  // value for "no link".
  return card.url || (path && WEBVIEW_SERVER_URL + path) || undefined;
}

function Standout({ card, navigation }: { card: StandoutCard; navigation: RouteOpener }) {
  const isDark = useIsDark();
  // Anything other than exactly 'positive' takes the negative colours, a missing color included.
  const isPositive = card.color === 'positive';
  const textColor = isPositive ? newColors.ACCENT_GREEN : newColors.ACCENT_RED_60;
  const lightBackground = isPositive ? colors.lightSage : colors.veryLightPink;
  // In the dark theme both directions share one background, so only the top border and the
  // figures, which use textColor, tell them apart.
  const backgroundColor = isDark ? newColors.GEMDARK2 : lightBackground;
  return (
    <View style={[styles().card, { backgroundColor, borderTopColor: textColor }]}>
      <Image source={{ uri: card.iconUrl || undefined }} style={styles().icon} />
      <Text style={styles().heading}>{card.heading}</Text>
      {!!card.title && <Text style={styles().title}>{card.title}</Text>}
      <View style={styles().figure}>
        <Figure card={card} textColor={textColor} />
      </View>
      <MoreLink
        label="Show all"
        accessibilityLabel={`Show all: ${card.heading ?? ''}`}
        style={styles().more}
        onPress={() => handleUrl(linkOf(card), navigation)}
      />
    </View>
  );
}

/**
 * The form is chosen by renderType, not by the shape of the value. A gainerLoser card without rows
 * therefore renders nothing, rather than falling back to a single figure.
 */
function Figure({ card, textColor }: { card: StandoutCard; textColor: string }) {
  const { value, unit, renderType } = card;
  if (renderType === 'gainerLoser') {
    // The index serves as the key because names may be missing or repeated; the rows hold no state
    // that a changed order could mix up.
    return listOf(card).screenData?.map((row, index) => (
      <View key={index} style={styles().line}>
        <Text style={styles().name} numberOfLines={1}>
          {row.name}
        </Text>
        <Text style={[styles().rowValue, { color: textColor }]}>{row.value}</Text>
      </View>
    ));
  }
  // An object under any other renderType is replaced by null, so it never ends up as a child of
  // Text, where React would throw.
  return (
    <Text style={[styles().value, { color: textColor }]}>
      {withUnit(typeof value === 'object' ? null : value, unit)}
    </Text>
  );
}

const styles = themed(() => {
  // Shared by the card and its picture, which must agree: the card is pushed down by half of this
  // size and the picture pulled up by the same half, so it straddles the card's top border. At 70,
  // the margins are 35 and -35, and the radius of 35 makes it a circle.
  const icon = wp(18.35);
  // The card widens with the user's text size up to a limit: a growth of 1 gives wp(61.2), while
  // 1.5 would give wp(91.8) and is held at wp(90).
  return StyleSheet.create({
    card: {
      width: Math.min(wp(61.2) * getTextGrowth(), wp(90)),
      marginTop: icon / 2,
      marginRight: wp(3.2),
      marginBottom: hp(1),
      paddingHorizontal: wp(4.27),
      paddingBottom: hp(1.6),
      borderTopWidth: 2,
      borderRadius: wp(3.2),
    },
    icon: {
      alignSelf: 'center',
      width: icon,
      height: icon,
      marginTop: -icon / 2,
      borderWidth: 1,
      borderRadius: icon / 2,
      borderColor: colors.paleGrey,
      backgroundColor: colors.textWhite,
    },
    heading: {
      ...typographyStyles.regular[12],
      marginTop: hp(1),
      color: newColors.SOLVANTRA_DARK,
      textAlign: 'center',
    },
    title: {
      ...typographyStyles.medium[14],
      marginTop: hp(0.5),
      color: newColors.NIGHT_BLUE,
      textAlign: 'center',
    },
    figure: { flexGrow: 1, justifyContent: 'center', marginVertical: hp(1.2) },
    value: { ...typographyStyles.medium[16], textAlign: 'center' },
    line: { flexDirection: 'row', justifyContent: 'space-between', marginVertical: 2 },
    name: { ...typographyStyles.regular[12], color: colors.blackTwo, flexShrink: 1 },
    rowValue: { ...typographyStyles.regular[12], marginLeft: wp(2) },
    more: { alignSelf: 'center' },
  });
});
