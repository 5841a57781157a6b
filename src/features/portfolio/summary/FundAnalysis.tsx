/*
 * Builds the summary page for a user's funds from the server's answer: how the money is spread
 * over ratings, and what gained and lost most by period. `FundAnalysis` only describes the
 * sections and leaves loading and scrolling to `SummaryPage`. The spread arrives as an object
 * keyed by rating, which `toAllocations` turns into ordered rows before the chart options are made
 * from them.
 */
import { useMemo } from 'react';
import { countryCurrencyConfig } from '@/core/country';
import { icons } from '@/core/theme';
import { useIsDark } from '@/ui/widgets';
import { AllocationCard } from './AllocationCard';
import { type GainersLosers, toPeriodCards } from './analyser';
import { PeriodCarousel, SingleCard } from './Carousel';
import { type FundAllocation, getFundAllocationChart } from './chartOptions';
import type { AnalysisProps } from './StockAnalysis';
import { type Section, SectionTitle, SummaryPage } from './SummaryPage';

/** As the server names the figures about a user's funds. */
export interface FundAnalysisBody {
  /**
   * The rating is the key and is not repeated in the value, hence the `Omit`.
   */
  ratingSpread?: Record<string, Omit<FundAllocation, 'rating'>> | null;
  gainersLosers?: GainersLosers;
}

/**
 * Kept out of the sort below, because `Number('unrated')` is NaN and comparing with it gives no
 * usable order.
 */
const UNRATED = 'unrated';

/** From the best rating down when there are funds of a single star, else upwards; the unrated last. */
export function toAllocations(spread: FundAnalysisBody['ratingSpread']): FundAllocation[] {
  const rows = Object.entries(spread ?? {}).map(([rating, value]) => ({ ...value, rating }));
  const rated = rows
    .filter(({ rating }) => rating !== UNRATED)
    .sort((a, b) => Number(a.rating) - Number(b.rating));
  // After the upward sort a '1' can only stand first. Ratings 3, 1 and 5 are sorted to 1, 3, 5 and
  // turned into 5, 3, 1, whereas 5 and 2 stay as 2, 5.
  if (rated[0]?.rating === '1') rated.reverse();
  return [...rated, ...rows.filter(({ rating }) => rating === UNRATED)];
}

export function FundAnalysis(props: AnalysisProps<FundAnalysisBody>) {
  const { priceFormat, addHolding } = props;
  const gotoFunds = () => props.gotoHoldings('MUTUAL FUNDS');

  const getSections = ({ ratingSpread, gainersLosers }: FundAnalysisBody): Section[] => {
    // Without a spread the page has no sections at all, so the gainers and losers are left out as
    // well, even if they were sent.
    if (Object.keys(ratingSpread ?? {}).length === 0) return [];
    return [
      {
        key: 'MF Allocation',
        draw: () => (
          <SingleCard
            title={
              <SectionTitle
                icon={icons.stockAllocationLine}
                title="MF Allocation"
                note={`(In ${countryCurrencyConfig.symbol})`}
              />
            }
          >
            <FundAllocations
              spread={ratingSpread}
              priceFormat={priceFormat}
              onAdd={addHolding}
              onHoldings={gotoFunds}
            />
          </SingleCard>
        ),
      },
      {
        key: 'Top Gainers And Losers',
        draw: () => (
          <PeriodCarousel
            icon={icons.sortByDual}
            title="Top Gainers And Losers"
            cards={toPeriodCards(gainersLosers)}
            onViewAll={gotoFunds}
          />
        ),
      },
    ];
  };

  return <SummaryPage loader={props.loader} getSections={getSections} onScroll={props.onScroll} />;
}

interface FundAllocationsProps {
  spread: FundAnalysisBody['ratingSpread'];
  priceFormat: string;
  onAdd: () => void;
  onHoldings: () => void;
}

/**
 * A component of its own because it uses hooks, which have no place in a plain function such as
 * `draw`.
 */
function FundAllocations({ spread, priceFormat, ...actions }: FundAllocationsProps) {
  const isDark = useIsDark();
  // The rows are remembered because the options below depend on them by identity; a new array on
  // each render would rebuild the chart's options every time.
  const rows = useMemo(() => toAllocations(spread), [spread]);
  const config = useMemo(
    () => getFundAllocationChart(rows, priceFormat, isDark),
    [rows, priceFormat, isDark],
  );
  return <AllocationCard rows={rows} config={config} {...actions} holdingsText="All MF Holdings" />;
}
