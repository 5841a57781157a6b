import { hp } from '@/core/theme';
import type { TechnicalInsight } from '../stockMappers';
import { InsightTextCard } from './InsightTextCard';

/** The server's sentences about one block of the tab; it may send none. */
export function InsightCards({ insights }: { insights?: readonly TechnicalInsight[] }) {
  if (!Array.isArray(insights)) return null;
  return insights
    .filter(Boolean)
    .map(({ longtext, color }: TechnicalInsight, index) => (
      <InsightTextCard
        key={index}
        text={longtext}
        color={typeof color === 'string' ? color.trim() : undefined}
        style={{ marginTop: hp(1) }}
      />
    ));
}
