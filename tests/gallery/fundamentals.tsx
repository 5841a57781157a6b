/*
 * Shows the fundamentals screen with invented accounts, without a server. On import the module
 * signs in a guest and replaces the page's fetch; the screen's request is then answered from
 * replies by the stock id in its address. Two ids give two samples, one with quarterly figures and
 * one without.
 */
import { StyleSheet, View } from 'react-native';
import { store } from '@/core/store';
import { doGuestLogin, updateFirebaseSettings } from '@/core/store/actions';
import type { FundamentalBody } from '@/features/stock/fundamentals/fundamentalData';
import StockFundamentalScreen from '@/features/stock/fundamentals/StockFundamentalScreen';
import type { StockTabProps } from '@/features/stock/types';
import type { GallerySection } from './Gallery';

store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost/' } }));
store.dispatch(doGuestLogin());

const years = [2026, 2025, 2024, 2023, 2022, 2021];
/**
 * Runs from newest to oldest: Sep 2026, Mar 2026, Sep 2025 and so on, twelve in all.
 */
const quarters = years.flatMap((year) => [`Sep ${year}`, `Mar ${year}`]);

/**
 * The position in the list drives the figures, and position 0 is the newest period. With size
 * 1000, revenue is 950, then 902.5, while profit starts at 200 and is about −83 at position 2. The
 * newest period has null for other.
 */
const dump = (periods: string[], size: number) =>
  Object.fromEntries(
    periods.map((period, at) => [
      period,
      {
        revenue: size * 0.95 ** at,
        sales: size * 0.9 * 0.95 ** at,
        other: at === 0 ? null : size * 0.1,
        profit: size * 0.2 * Math.cos(at),
        ratio: 1.5 + 0.2 * Math.sin(at),
      },
    ]),
  );

const line = (paramUniqueName: string, ...childrenUniqueNames: string[]) => ({
  paramUniqueName,
  childrenUniqueNames,
});

/**
 * The names given to line must match keys in both dump and parameterMetadata. Annual figures exist
 * in consolidated form alone.
 */
const body: FundamentalBody = {
  resultsMetadata: {
    results: {
      quarterly: [line('revenue', 'sales', 'other'), line('profit')],
      annual: [line('revenue', 'sales', 'other'), line('profit')],
    },
    financials: { cashFlow: [line('profit')] },
    ratios: { liquidity: [line('ratio')] },
  },
  quarterlyDataDump: { consolidated: dump(quarters, 1000), standalone: dump(quarters, 800) },
  annualDataDump: {
    consolidated: dump(
      years.map((year) => `Mar ${year}`),
      4000,
    ),
  },
  quarterlyOrder: quarters,
  annualOrder: years.map((year) => `Mar ${year}`),
  parameterInsights: {
    consolidated: { revenue: { longtext: 'Revenue has risen.', color: 'positive' } },
  },
  parameterMetadata: {
    revenue: { sstr: 'Revenue' },
    sales: { sstr: 'Sales' },
    other: { sstr: 'Other Income' },
    profit: { sstr: 'Net Profit' },
    ratio: { sstr: 'Current Ratio', detail: 'Current assets for each unit of current debt.' },
  },
  preferConsolidated: true,
};

/**
 * The spread is shallow, so both replies share all but the quarterly figures.
 */
const replies: Record<string, FundamentalBody> = {
  1: body,
  2: { ...body, quarterlyDataDump: null },
};

// The view asks a server, and here is none.
const { fetch } = window;
// Stays in place for the whole page. Requests without a stock id go on to the original fetch,
// saved beforehand so that the call does not loop.
window.fetch = async (input, init) => {
  // Captures one digit, so sample ids must stay between 0 and 9 and need an entry in replies.
  const [, id] = /stock_id=(\d)/.exec(String(input)) ?? [];
  return id ? Response.json({ head: { status: 0 }, body: replies[id] }) : fetch(input, init);
};

/** No screen of the app shows it yet. */
function Fundamentals({ stockId }: { stockId: number }) {
  // The cast below accepts this partial set, so a newly required property will not be reported
  // here.
  const props: Partial<StockTabProps> = {
    stockId,
    isSelected: true,
    stockCountryCode: 'IND',
    countryConfig: {},
  };
  return (
    <View style={styles.box}>
      <StockFundamentalScreen {...(props as StockTabProps)} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { flex: 1, minHeight: 700 } });

const fundamentals: GallerySection = {
  Fundamentals: () => <Fundamentals stockId={1} />,
  'By year alone': () => <Fundamentals stockId={2} />,
};

export default fundamentals;
