import { memo, useRef } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { getJQXBackgroundColor, roundNumber } from '@/core/format';
import { store } from '@/core/store';
import { doUserLogout } from '@/core/store/actions';
import { getTextGrowth, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import { wordColors } from '../colorWords';
import { LinkedPageSheet, type PageSheetHandle } from '../LinkedPageSheet';
import { lowerCase, type OverviewStock } from './overviewData';

export interface StockExpensiveRocketViewProps {
  stock: OverviewStock;
  /** Guests see the momentum score only. */
  isLoggedIn: boolean;
  navigation?: RouteOpener;
}

const HELP_PAGE = 'mapp/v1/jqx-help-webview/';

/** The three scores of a stock, and the phrase that they come to. */
export const StockExpensiveRocketView = memo((props: StockExpensiveRocketViewProps) => {
  const { stock, isLoggedIn, navigation } = props;
  const { JQX_classification_text: phrase, JQX_classification_color: phraseColor } = stock;
  const styles = themedStyles();
  const help = useRef<PageSheetHandle>(null);
  const showHelp = () => help.current?.openSheet();
  const hasMomentumOnly = ['etf', 'index'].includes(lowerCase(stock.page_type));
  const momentum = (
    <ScoreCard
      label="Momentum"
      score={stock.m_value}
      insight={stock.m_insight}
      color={stock.m_color}
      isShown
      isAlone={hasMomentumOnly}
      onPress={showHelp}
    />
  );
  return (
    <View style={styles.panel}>
      {Boolean(phrase) && (
        <View style={styles.classification}>
          {[stock.d_color, stock.v_color, stock.m_color].map((color, index) => (
            <View key={index} style={getJQXBackgroundColor(color)} />
          ))}
          <Text style={[styles.phrase, { color: wordColors('score', phraseColor).text }]}>
            {phrase}
          </Text>
        </View>
      )}
      <View style={styles.cards}>
        {!hasMomentumOnly && (
          <View style={styles.pair}>
            <View
              style={isLoggedIn ? styles.pairCards : [styles.pairCards, styles.veiled]}
              aria-hidden={!isLoggedIn}
            >
              <ScoreCard
                label="Durability"
                score={stock.d_value}
                insight={stock.d_insight}
                color={stock.d_color}
                isShown={isLoggedIn}
                onPress={showHelp}
              />
              <ScoreCard
                label="Valuation"
                score={stock.v_value}
                insight={stock.v_insight}
                color={stock.v_color}
                isShown={isLoggedIn}
                onPress={showHelp}
              />
            </View>
            {!isLoggedIn && <SignInVeil />}
          </View>
        )}
        {momentum}
      </View>
      <LinkedPageSheet ref={help} url={getServerWebviewUrl() + HELP_PAGE} navigation={navigation} />
    </View>
  );
});

interface ScoreCardProps {
  label: string;
  score?: number | null;
  insight?: string;
  color?: string;
  isShown: boolean;
  isAlone?: boolean;
  onPress: () => void;
}

function ScoreCard(props: ScoreCardProps) {
  const { label, score, insight, color, isShown, isAlone } = props;
  const styles = themedStyles();
  const { text, edge, fill } = wordColors('score', color);
  const value = roundNumber(score) ?? '-';
  return (
    <Tappable
      style={[
        styles.card,
        isAlone ? styles.aloneCard : styles.sharedCard,
        { backgroundColor: fill, borderTopColor: edge },
      ]}
      accessibilityRole="button"
      accessibilityLabel={isShown ? `${label}: ${value} of 100. ${insight ?? ''}` : label}
      disabled={!isShown}
      onPress={props.onPress}
    >
      <View style={styles.scoreLine}>
        {isShown ? (
          <Text style={styles.outOf}>
            <Text style={[styles.score, { color: text }]}>{value}</Text>/100
          </Text>
        ) : (
          <Text style={styles.outOf}>-</Text>
        )}
        <Image source={icons.infoSingle} style={styles.info} />
      </View>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.insight}>{insight}</Text>
    </Tappable>
  );
}

/** Covers the two scores that a guest does not see, but for the coloured edge of their cards. */
function SignInVeil() {
  const styles = themedStyles();
  return (
    <Tappable
      style={styles.veil}
      accessibilityRole="button"
      accessibilityLabel="Sign in to see the durability and valuation scores"
      onPress={() => store.dispatch(doUserLogout())}
    >
      <Image source={icons.chartBubble} style={styles.bubble} />
      <View style={styles.promptTexts}>
        <Text style={styles.promptTitle}>{'Durability & Valuation Scores'}</Text>
        <Text style={styles.promptText}>
          Free <Text style={styles.signIn}>SIGN IN</Text> to see details
        </Text>
      </View>
    </Tappable>
  );
}

const themedStyles = themed(() => {
  const cardWidth = Math.min(wp(28) * getTextGrowth(), wp(45));
  return StyleSheet.create({
    panel: {
      backgroundColor: newColors.GREYSCALE_0,
      paddingHorizontal: wp(3),
      paddingBottom: hp(1.97),
      borderBottomLeftRadius: wp(4.27),
      borderBottomRightRadius: wp(4.27),
      boxShadow: '0px 3px 4px rgba(0, 0, 0, 0.08)',
    },
    classification: { flexDirection: 'row', alignItems: 'center', marginBottom: hp(1) },
    phrase: { ...typographyStyles.medium[13], flex: 1, marginLeft: wp(1.07) },
    // The third card goes under the others where larger text needs the room.
    cards: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignContent: 'stretch',
      gap: wp(2.13),
      minHeight: wp(25),
    },
    pair: { flexGrow: 2, flexBasis: 2 * cardWidth + wp(2.13) },
    pairCards: { flexDirection: 'row', flexGrow: 1, gap: wp(2.13) },
    veiled: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
    card: { borderTopWidth: 3, borderRadius: wp(1.07), padding: wp(2.13) },
    sharedCard: { flexGrow: 1, flexBasis: cardWidth },
    aloneCard: { minWidth: wp(30) },
    scoreLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    score: typographyStyles.semiBold[20],
    outOf: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    info: { width: wp(3.73), height: wp(3.73), resizeMode: 'contain' },
    label: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100, marginTop: hp(0.25) },
    insight: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80, marginTop: 2 },
    veil: {
      flexGrow: 1,
      flexDirection: 'row',
      marginTop: 3,
      alignItems: 'center',
      padding: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    bubble: { width: wp(10.67), height: wp(10.67), resizeMode: 'contain' },
    promptTexts: { flex: 1, marginLeft: wp(1.6) },
    promptTitle: {
      ...typographyStyles.semiBold[12],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
    },
    promptText: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
      marginTop: 2,
    },
    signIn: { ...typographyStyles.semiBold[12], color: newColors.ACCENT_BLUE },
  });
});
