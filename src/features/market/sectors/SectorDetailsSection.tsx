/*
 * Turns one overview record into a card: a tinted score box, a wrapping set of labelled figures, a
 * bar of risen against fallen members, and a text about the group. The counts go through one
 * helper, so the ratio and the bar work from the same numbers. What the record lacks is left out
 * or shown as a dash, so a sparse record still draws. The margins and gaps are shared between the
 * styles and the sum that fits long figures into their column.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { numberWithCommas, roundNumber } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, ServerRecord } from '@/core/types';
import { fontScale } from '@/platform/screen';
import { getColumns, sizeThatFits } from '@/ui/display';

/** A sector, industry or index as a whole; the ratios go by names of their own for each kind. */
export interface MarketOverview extends ServerRecord {
  id?: Id;
  get_full_name?: string;
  get_insight?: { color?: string; insight?: string };
  /**
   * Read before abs_score, which steps in when this one is null or undefined.
   */
  score_mcap_w?: number;
  abs_score?: number;
  advance?: number;
  decline?: number;
  heading?: string;
  description?: string;
}

/**
 * Gives the colour of text and border first, then the fill behind them. Words of mood and names of
 * colours share the same cases. The match is exact, so "Green" with a capital, a new word or no
 * word at all ends in grey.
 */
function getInsightColor(word: string | undefined): [accent: string, background: string] {
  switch (word) {
    case 'positive':
    case 'green':
      return [newColors.ACCENT_GREEN, newColors.ACCENT_GREEN_0];
    case 'negative':
    case 'red':
      return [newColors.ACCENT_RED, newColors.ACCENT_RED_0];
    case 'neutral':
    case 'yellow':
    case 'orange':
      return [newColors.SQUASH_1, newColors.ACCENT_YELLOW_0];
    default:
      return [newColors.GREYSCALE_100, newColors.GREYSCALE_100_2];
  }
}

/** Counted members, for the server may send a count as text. */
const countsOf = ({ advance = 0, decline = 0 }: MarketOverview) => [advance, decline].map(toNumber);

/**
 * Gives the quotient to two decimals, so 9 risen and 12 fallen make "0.75". With none fallen there
 * is nothing to divide by, and the two counts are shown instead: 5 and 0 make "5/0".
 */
export function advanceDeclineRatio(data: MarketOverview): string {
  // The defaults in countsOf stand in for undefined alone, so a record with only 7 fallen gives 0
  // and 7, and a ratio of "0".
  const [advance, decline] = countsOf(data);
  // A sum of 0 and a sum of NaN are both falsy, so this one test covers a group without counts and
  // counts that are no numbers.
  if (!(advance + decline)) return '-';
  return decline ? String(roundNumber(advance / decline, 2)) : `${advance}/${decline}`;
}

/**
 * The value may be a number or finished text; a falsy one means that the figure is not shown.
 */
type Figure = [label: string, value: unknown];

/**
 * Lists the figures in the order in which they are drawn, and drops the empty ones at the end.
 */
function figuresOf(data: MarketOverview): Figure[] {
  // The same ratio has a name for sectors and one for industries: "pe" is looked up as
  // pe_ttm_mcapw_sec, then as pe_ttm_mcapw_ind.
  const ratio = (name: string) => data[`${name}_ttm_mcapw_sec`] ?? data[`${name}_ttm_mcapw_ind`];
  // Below, both are tested before they are formatted. Otherwise a missing growth would become text
  // with a percent sign, which is truthy and would pass the filter.
  const { avg_revenue_growth: growth, avg_mcap_q: size } = data;
  const figures: Figure[] = [
    ['# Companies', data.companies_count],
    ['Avg. Revenue Qtrly YoY Growth', growth && `${roundNumber(growth)}%`],
    ['Avg. Market Cap', size && numberWithCommas(size)],
    ['Price to book ratio', ratio('pbv')],
    ['Price to earning ratio', ratio('pe')],
    ['Price to earning growth ratio', ratio('peg')],
    ...['PE', 'PB', 'DIV', 'EPS'].map(
      (name): Figure => [name, data[name] && roundNumber(data[name])],
    ),
  ];
  // Takes out undefined, null, empty text, NaN and the number 0. The text "0" is truthy and stays.
  return figures.filter(([, value]) => value);
}

/**
 * These three are shares of the screen's width for wp. They serve both the styles and HALF, so a
 * change here keeps the card and the fitting of its text in step.
 */
const MARGIN = 3;
const PADDING = 4.27;
const GAP = 2.13;
/** What a figure has where larger text has moved the score above them all. */
const HALF = 50 - MARGIN - PADDING;

interface SectorDetailsSectionProps {
  data: MarketOverview;
  /** "Sector", "Industry" or "Index", which has no score. */
  sectorType: string;
}

/** A group's score, its figures, how many of it rose and fell, and what it is. */
export const SectorDetailsSection = memo(({ data, sectorType }: SectorDetailsSectionProps) => {
  // An index has no score box, so its figures have the whole width and may stand three in a line.
  const isIndex = sectorType === 'Index';
  const { heading, description, get_insight: insight } = data;
  const [advance, decline] = countsOf(data);
  // Tells a count of zero from no count, which countsOf makes equal. The last ?? turns null into
  // undefined, so one comparison covers both. NaN fails the >= test, as it fails any comparison.
  // Thus 0 and 0 count and are shown, while an empty record gets dashes and a grey bar.
  const isCounted =
    (data.advance ?? data.decline ?? undefined) !== undefined && advance + decline >= 0;
  // The green part of the bar in percent: 30 risen and 10 fallen give 75. A sum of 0 or NaN gives
  // 0, which keeps NaN out of the width.
  const risen = advance + decline ? (advance / (advance + decline)) * 100 : 0;
  return (
    <View style={styles().card}>
      <View style={styles().top}>
        {!isIndex && <Score data={data} label={`${sectorType} Score`} insight={insight} />}
        <View style={styles().figures}>
          {figuresOf(data).map(([label, value]) => {
            // The value is of unknown type, and the fitting below needs the very text that is
            // drawn.
            const text = String(value);
            // The room given is half of the card's inside less the gap: 50 - 3 - 4.27 - 2.13 =
            // 40.6 hundredths of the screen's width.
            const fontSize = sizeThatFits(text, fontsize[14], wp(HALF - GAP));
            return (
              <View key={label} style={[styles().figure, isIndex && styles().third]}>
                <Text style={[styles().value, { fontSize }]}>{text}</Text>
                <Text style={styles().label}>{label}</Text>
              </View>
            );
          })}
        </View>
      </View>
      <View style={styles().ratio}>
        <View style={styles().ratioText}>
          <Text style={styles().value}>{advanceDeclineRatio(data)}</Text>
          <Text style={styles().label}>Advance/Decline Ratio</Text>
        </View>
        <View style={styles().barArea}>
          <View style={[styles().bar, !isCounted && styles().unknown]}>
            <View style={[styles().risen, { width: `${risen}%` }]} />
          </View>
          <View style={styles().counts}>
            <Text style={styles().advance}>{isCounted ? advance : '-'}</Text>
            <Text style={styles().decline}>{isCounted ? decline : '-'}</Text>
          </View>
        </View>
      </View>
      {!!(heading || description) && (
        <View style={styles().about}>
          {!!heading && (
            <Text style={styles().heading} accessibilityRole="header">
              {heading}
            </Text>
          )}
          {!!description && <Text style={styles().description}>{description}</Text>}
        </View>
      )}
    </View>
  );
});

interface ScoreProps {
  data: MarketOverview;
  label: string;
  insight: MarketOverview['get_insight'];
}

/**
 * One accent colours the border, the points, the label and the insight. It hangs on the insight's
 * colour, so a group without an insight still gets its box, in grey.
 */
function Score({ data, label, insight }: ScoreProps) {
  const [color, backgroundColor] = getInsightColor(insight?.color);
  // With ?? a score of 0 stays a score; || would pass it over for abs_score. What toNumber makes
  // NaN is shown as a dash.
  const score = data.score_mcap_w ?? data.abs_score;
  return (
    <View style={[styles().score, { borderColor: color, backgroundColor }]}>
      <Text style={[styles().points, { color }]}>
        {Number.isNaN(toNumber(score)) ? '-' : roundNumber(score)}
        <Text style={styles().outOf}>/100</Text>
      </Text>
      <Text style={[styles().scoreLabel, { color }]}>{label}</Text>
      {!!insight?.insight && <Text style={[styles().insight, { color }]}>{insight.insight}</Text>}
    </View>
  );
}

/**
 * The score and the figures ask for widths of 10 and 16 times the small font size, scaled with the
 * user's text, and share what is left 1 to 2. When both and the gap no longer fit in a line, the
 * row wraps. The bar is red by its own background with the green part laid over it, so what is not
 * green reads as fallen; its hidden overflow keeps the green inside the round corners.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      marginHorizontal: wp(MARGIN),
      marginTop: hp(1.97),
      padding: wp(PADDING),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    // With large text the figures go below the score.
    top: { flexDirection: 'row', flexWrap: 'wrap', gap: wp(3.2) },
    score: {
      flexGrow: 1,
      flexBasis: 10 * fontsize[10] * fontScale(),
      maxWidth: '100%',
      padding: wp(2.67),
      borderWidth: 1,
      borderRadius: wp(2.13),
      alignItems: 'center',
      justifyContent: 'center',
    },
    points: { ...typographyStyles.medium[20], textAlign: 'center' },
    outOf: typographyStyles.regular[12],
    scoreLabel: { ...typographyStyles.medium[12], textAlign: 'center' },
    insight: { ...typographyStyles.regular[10], textAlign: 'center', marginTop: hp(0.5) },
    figures: {
      flexGrow: 2,
      flexBasis: 16 * fontsize[10] * fontScale(),
      maxWidth: '100%',
      flexDirection: 'row',
      flexWrap: 'wrap',
    },
    figure: { width: '50%', paddingRight: wp(GAP), marginBottom: hp(1.48) },
    third: { width: getColumns().length === 3 ? '33.33%' : '50%' },
    value: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    label: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    ratio: { flexDirection: 'row', alignItems: 'center', marginTop: hp(0.99) },
    // As wide as its label, which grows with the text.
    ratioText: { flexShrink: 0, maxWidth: '60%', paddingRight: wp(2.13) },
    barArea: { flex: 1 },
    bar: {
      height: 8,
      borderRadius: 4,
      overflow: 'hidden',
      backgroundColor: newColors.ACCENT_RED,
    },
    /** Red would say that all have fallen. */
    unknown: { backgroundColor: newColors.GREYSCALE_10 },
    risen: { height: '100%', backgroundColor: newColors.ACCENT_GREEN },
    counts: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 2 },
    advance: { ...typographyStyles.medium[11], color: newColors.ACCENT_GREEN },
    decline: { ...typographyStyles.medium[11], color: newColors.ACCENT_RED },
    about: {
      marginTop: hp(1.48),
      paddingTop: hp(1.48),
      borderTopWidth: 1,
      borderTopColor: newColors.GREYSCALE_10,
    },
    heading: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    description: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: 4 },
  }),
);
