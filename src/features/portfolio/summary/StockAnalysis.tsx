import { memo, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { countryCurrencyConfig } from '@/core/country';
import type { Loader } from '@/core/load';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { CountryScreenConfig } from '@/core/types';
import { BarChartWithIndicator, CompareFactor } from '@/ui/display';
import { type ScrollEvent, useIsDark } from '@/ui/widgets';
import { AllocationCard } from './AllocationCard';
import { CARD_WIDTH, Insights } from './AnalysisCard';
import {
  type AllocationStock,
  type AnalysisPeriod,
  type GainersLosers,
  type PortfolioStatistic,
  toPeriodCards,
} from './analyser';
import { CardCarousel, PeriodCarousel, SingleCard } from './Carousel';
import { getAllocationChart, getNiftyColor, getStatisticChart } from './chartOptions';
import { type Section, SectionTitle, SummaryPage } from './SummaryPage';

/** As the server names the figures about a user's stocks. */
export interface StockAnalysisBody {
  maxValueStocks?: AllocationStock[] | null;
  gainersLosers?: GainersLosers;
  valuation?: AnalysisPeriod;
  growth?: AnalysisPeriod;
  statistics?: Record<string, PortfolioStatistic | null> | null;
}

const FIRST = [
  'profitGrowth',
  'priceToEarnings',
  'priceToBook',
  'dividendYield',
  'priceToEarningsGrowth',
];

/** The best-known measures come first. Others follow only when there are more than these five. */
export function orderStatistics(
  statistics: Record<string, PortfolioStatistic | null> | null | undefined,
): PortfolioStatistic[] {
  const all = statistics ?? {};
  const names = Object.keys(all);
  const others = names.length > FIRST.length ? names.filter((name) => !FIRST.includes(name)) : [];
  return [...FIRST, ...others].flatMap((name) => all[name] ?? []);
}

/** What the pills of the summary lead to. */
export interface SummaryActions {
  addHolding: () => void;
  gotoHoldings: (kind: 'STOCKS' | 'MUTUAL FUNDS') => void;
}

export interface AnalysisProps<Body> extends SummaryActions {
  loader: Loader<void, Body>;
  countryConfig: CountryScreenConfig;
  priceFormat: string;
  onScroll?: (event: ScrollEvent) => void;
}

export function StockAnalysis(props: AnalysisProps<StockAnalysisBody>) {
  const { countryConfig, priceFormat, addHolding } = props;
  const { BENCHMARK_INDEX, PORTFOLIO_SUMM_STATISTICS } = countryConfig;
  const isDark = useIsDark();
  const gotoStocks = () => props.gotoHoldings('STOCKS');

  const getSections = (body: StockAnalysisBody): Section[] => {
    const stocks = body.maxValueStocks ?? [];
    if (stocks.length === 0) return [];
    const sections: Section[] = [
      {
        key: 'STOCK ALLOCATION',
        draw: () => (
          <SingleCard
            title={
              <SectionTitle
                icon={icons.stockAllocationLine}
                title="STOCK ALLOCATION"
                note={`(IN ${countryCurrencyConfig.symbol})`}
              />
            }
          >
            <StockAllocation
              stocks={stocks}
              priceFormat={priceFormat}
              onAdd={addHolding}
              onHoldings={gotoStocks}
            />
          </SingleCard>
        ),
      },
      {
        key: 'TOP GAINERS AND LOSERS',
        draw: () => (
          <PeriodCarousel
            icon={icons.sortByDual}
            title="TOP GAINERS AND LOSERS"
            cards={toPeriodCards(body.gainersLosers)}
            benchmarkIndex={BENCHMARK_INDEX}
            onViewAll={gotoStocks}
          />
        ),
      },
      {
        key: 'TOP EARNINGS AND VALUATIONS',
        draw: () => (
          <PeriodCarousel
            icon={icons.sortByDual}
            title="TOP EARNINGS AND VALUATIONS"
            cards={[
              { periodName: 'valuation', data: body.valuation ?? {} },
              { periodName: 'growth', data: body.growth ?? {} },
            ]}
            benchmarkIndex={BENCHMARK_INDEX}
            onViewAll={gotoStocks}
          />
        ),
      },
    ];
    if (PORTFOLIO_SUMM_STATISTICS ?? true) {
      sections.push({
        key: 'STOCK STATISTICS',
        draw: () => (
          <CardCarousel
            icon={icons.stockStatsDual}
            title="STOCK STATISTICS"
            cards={orderStatistics(body.statistics)}
            extraData={isDark}
            renderItem={(statistic) => (
              <StatisticCard statistic={statistic} countryConfig={countryConfig} />
            )}
          />
        ),
      });
    }
    return sections;
  };

  return <SummaryPage loader={props.loader} getSections={getSections} onScroll={props.onScroll} />;
}

interface StockAllocationProps {
  stocks: readonly AllocationStock[];
  priceFormat: string;
  onAdd: () => void;
  onHoldings: () => void;
}

function StockAllocation({ stocks, priceFormat, ...actions }: StockAllocationProps) {
  const isDark = useIsDark();
  const config = useMemo(
    () => getAllocationChart(stocks, priceFormat, isDark),
    [stocks, priceFormat, isDark],
  );
  return (
    <AllocationCard rows={stocks} config={config} {...actions} holdingsText="All Stock Holdings" />
  );
}

/** The chart stands in `config`; it is drawn whatever the figures. */
const ALWAYS = [{}];

interface StatisticCardProps {
  statistic: PortfolioStatistic;
  countryConfig: CountryScreenConfig;
}

const StatisticCard = memo(({ statistic, countryConfig }: StatisticCardProps) => {
  const isDark = useIsDark();
  const config = useMemo(
    () => getStatisticChart(statistic, countryConfig, isDark),
    [statistic, countryConfig, isDark],
  );
  const { title, insights } = statistic;
  const { BENCHMARK_INDEX } = countryConfig;
  return (
    <View style={styles().card}>
      <BarChartWithIndicator
        ChartLabel={title ?? ''}
        ChartLabelTextStyle={styles().asWritten}
        ChartData={ALWAYS}
        config={config}
        ChartMainView={styles().chart}
      />
      <View style={styles().legend}>
        <CompareFactor name="Portfolio" color={newColors.ACCENT_PINK} />
        {!!BENCHMARK_INDEX && (
          <CompareFactor name={BENCHMARK_INDEX} color={getNiftyColor(isDark)} />
        )}
      </View>
      {Array.isArray(insights) && (
        <View style={styles().insights}>
          <Text style={styles().heading}>Insights</Text>
          <Insights insights={insights} />
        </View>
      )}
    </View>
  );
});

const styles = themed(() =>
  StyleSheet.create({
    card: {
      width: CARD_WIDTH,
      overflow: 'hidden',
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    chart: { width: CARD_WIDTH, height: hp(40) },
    asWritten: { textTransform: 'none' },
    legend: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'flex-end',
      columnGap: wp(4.27),
      padding: wp(3.2),
    },
    insights: { padding: wp(3.2) },
    heading: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
  }),
);
