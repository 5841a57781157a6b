/*
 * Maps the beta entries to tiles for AnalysisCards and puts the server's sentences below them, but
 * only when there is at least one entry. The tiles get no extra data, so none of them can be
 * pressed.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { toNumber, writeFixed } from '@/core/format/numbers';
import { wp } from '@/core/theme';
import type { CountryScreenConfig } from '@/core/types';
import { wordColors } from '../colorWords';
import type { BetaEntry, TechnicalInsight } from '../stockMappers';
import { AnalysisCards, type AnalysisItem } from './AnalysisCards';
import { InsightCards } from './InsightCards';
import { technicalInfos } from './technicalInfos';

interface BetaAnalysisProps {
  data?: readonly BetaEntry[];
  insights?: readonly TechnicalInsight[];
  countryConfig?: CountryScreenConfig;
}

/**
 * A beta that doesn't read as a number becomes undefined, which makes AnalysisCards leave the tile
 * out instead of printing NaN. The colour word is turned into a text colour here.
 */
const toTile = ({ label = '', color, data }: BetaEntry): AnalysisItem => {
  const beta = toNumber(data);
  return {
    label,
    color: wordColors('beta', color).text,
    data: Number.isNaN(beta) ? undefined : writeFixed(beta),
  };
};

/** How much the stock moves when the market does. */
export const BetaAnalysis = memo(({ data = [], insights, countryConfig }: BetaAnalysisProps) => (
  <View>
    <AnalysisCards
      analysisData={{ title: 'Beta Analysis', data: data.map(toTile) }}
      extreDescText={countryConfig?.STOCK_BETA_ANALYSIS || 'vs Nifty50'}
      addInfo={technicalInfos.beta}
    />
    {data.length > 0 && (
      <View style={{ marginHorizontal: wp(3) }}>
        <InsightCards insights={insights} />
      </View>
    )}
  </View>
));
