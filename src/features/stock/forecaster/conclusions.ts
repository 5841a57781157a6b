import { newColors, themed } from '@/core/theme';
import type { ForcasterRecommendation } from './types';

export interface Conclusion {
  label: string;
  iconColor: string;
  bgColor: string;
}

/** By the server's word, in capitals: how a result compares with the estimates, or what to do. */
const conclusions = themed(
  (): Record<string, Conclusion | undefined> & { POSITIVE: Conclusion } => {
    const c = newColors;
    const conclusion = (label: string, iconColor: string, bgColor: string) => ({
      label,
      iconColor,
      bgColor,
    });
    return {
      POSITIVE: conclusion('HIT', c.ACCENT_GREEN, c.ACCENT_GREEN_06),
      NEGATIVE: conclusion('MISS', c.ACCENT_RED_50, c.ACCENT_RED_06),
      NEUTRAL: conclusion('INLINE', c.ACCENT_BLUE, c.ACCENT_BLUE_10),
      'STRONG BUY': conclusion('STRONG BUY', c.ACCENT_GREEN, c.ACCENT_GREEN_06),
      BUY: conclusion('BUY', c.ACCENT_GREEN_60, c.ACCENT_GREEN_06),
      HOLD: conclusion('HOLD', c.ACCENT_YELLOW_60, c.ACCENT_YELLOW_06),
      SELL: conclusion('SELL', c.ACCENT_RED_35, c.ACCENT_RED_06),
      'STRONG SELL': conclusion('STRONG SELL', c.ACCENT_RED_50, c.ACCENT_RED_06),
    };
  },
);

export const getInsightConclusionAndColor = (key: string | undefined): Conclusion =>
  conclusions()[key ?? ''] ?? conclusions().POSITIVE;

/** What the analysts advise on the whole, in capitals. */
export const getConsensus = ({ RECO_TEXT, AVG_RECO_TEXT }: ForcasterRecommendation): string =>
  String(RECO_TEXT?.value || AVG_RECO_TEXT || '').toUpperCase();

const LEVELS = ['STRONG SELL', 'SELL', 'HOLD', 'BUY', 'STRONG BUY'];

/** Of one of the five levels of advice; other texts have no colour. */
export const getRecommendationColor = (consensus: string): string | undefined =>
  LEVELS.includes(consensus) ? conclusions()[consensus]?.iconColor : undefined;
