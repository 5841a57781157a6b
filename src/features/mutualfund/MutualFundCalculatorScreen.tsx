/*
 * Shows what a monthly or single payment into the fund would be worth today. The screen requests
 * the price history by the fund's `pk`; once it is there, the calculator holds the plan, the
 * amount and the number of months, and each change of these draws the result anew from the whole
 * history. The result is a sentence and three bars on one common scale. Amount and months come
 * from sliders whose limits keep the months within what the history covers.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getBackgroundColor, getTextColor, numberWithCommas } from '@/core/format';
import { useLoadState } from '@/core/load';
import {
  basicRegular,
  getFontSizesWithScale,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import { fontScale } from '@/platform/screen';
import { Slider } from '@/platform/slider';
import { EmptyView, LoadFrame, type SwitchOption, ToggleSwitch } from '@/ui/widgets';
import { FundScroll } from './FundScroll';
import { rounded } from './figures';
import { useFundData } from './fundData';
import type { FundTabProps } from './fundTypes';
import { MFCommonStyle } from './parts';
import { calculatePlan, type FundNavHistory, getInvestmentPeriod } from './sipCalculation';

/** What a payment of one's own choice would have become in this fund. */
export function MutualFundCalculatorScreen(tab: FundTabProps) {
  const { history } = tab.loaders;
  // `||` turns a `pk` of 0 or an empty string into undefined too, so a single check tells whether
  // there is a fund.
  const pk = tab.data.mfDetailsData?.pk || undefined;
  const state = useLoadState(history);
  useFundData(history, pk);
  // Stands after the hooks, because React needs the same hooks in the same order at each render,
  // also when the `pk` arrives later. Without a fund no request is made, so there would be no
  // reply to wait for.
  if (pk === undefined) return <EmptyView message="No data available" />;
  return (
    <LoadFrame state={state} onRetry={history.retry}>
      <FundScroll tab={tab}>
        {state.value && <Calculator key={pk} sipData={state.value} />}
      </FundScroll>
    </LoadFrame>
  );
}

type Plan = 'SIP' | 'OneTime';

const PLANS: readonly SwitchOption<Plan>[] = [
  { name: 'SIP', value: 'SIP' },
  { name: 'LUMPSUM', value: 'OneTime' },
];

/**
 * Spread into the slider as they are, so these names must stay those of its props. From 500 to
 * 100,000 in steps of 500 makes 200 possible amounts.
 */
const AMOUNTS = { minimum: 500, maximum: 100_000, step: 500 };
/**
 * Lower end of the months slider. A history no longer than this leaves nothing to choose from and
 * gets the message instead; with 3 months the slider runs from 2 to 3.
 */
const LEAST_MONTHS = 2;
const USUAL_MONTHS = 12;

/**
 * The screen keys this by `pk`, so another fund starts with a fresh plan, amount and period
 * instead of a number of months that its own history may not reach.
 */
function Calculator({ sipData }: { sipData: FundNavHistory }) {
  // Worked out again only for a new history, not at each move of a slider.
  const longest = useMemo(() => getInvestmentPeriod(sipData), [sipData]);
  const [plan, setPlan] = useState<Plan>('SIP');
  const [amount, setAmount] = useState(AMOUNTS.minimum);
  // The usual year, or the whole history if that is shorter: 40 months start at 12, 6 months start
  // at 6.
  const [months, setMonths] = useState(Math.min(USUAL_MONTHS, longest));
  // Must follow the hooks above, as a longer history may arrive for the same fund.
  if (longest <= LEAST_MONTHS) {
    return <Text style={styles().insufficient}>Fund has insufficient NAV history</Text>;
  }
  const track = { filledColor: newColors.ACCENT_BLUE, emptyColor: '#ebebf0' };
  const amountLabel = plan === 'SIP' ? 'Monthly Investment Amount' : 'Lumpsum amount invested';
  return (
    <View style={styles().calculator}>
      <ToggleSwitch
        data={PLANS}
        active={plan}
        activeColor={newColors.ACCENT_BLUE}
        containerStyles={styles().plans}
        onSwitchPress={({ value }) => setPlan(value)}
      />
      <Text style={styles().label}>
        {amountLabel} <Text style={styles().chosen}>{amount}</Text>
      </Text>
      <Slider
        {...AMOUNTS}
        {...track}
        label={amountLabel}
        initialValue={amount}
        onChange={setAmount}
      />
      <Text style={styles().label}>
        Investment Period (months) <Text style={styles().chosen}>{months}</Text>
      </Text>
      <Slider
        {...track}
        label="Investment Period (months)"
        initialValue={months}
        minimum={LEAST_MONTHS}
        maximum={longest}
        step={1}
        onChange={setMonths}
      />
      <Result history={sipData} plan={plan} amount={amount} months={months} />
    </View>
  );
}

interface ResultProps {
  history: FundNavHistory;
  plan: Plan;
  amount: number;
  months: number;
}

/**
 * Rounds to whole rupees before the commas go in: 1234.6 is written as 1235 with its separators.
 */
const rupees = (amount: number): string => `₹${numberWithCommas(Math.round(amount))}`;

function Result({ history, plan, amount, months }: ResultProps) {
  const isMonthly = plan === 'SIP';
  const result = calculatePlan(history, amount, isMonthly, months);
  const { invested_value: value, total_amount_invested: invested } = result;
  // Zero, undefined and NaN all count as no result. Past this point neither figure is zero, which
  // the division for the bars relies on.
  if (!value || !invested) {
    return (
      <Text style={styles().nothing}>
        No data available for {months} months. Try changing the Investment Period.
      </Text>
    );
  }
  // Monthly payments have each been invested for a different time, so they get a yearly rate; a
  // single payment gets its plain gain or loss.
  const outcome = isMonthly
    ? `Annualized returns ${rounded(result.xirr, '%')}`
    : `Absolute return ${rounded(result.absReturn, '%')}`;
  // Negative after a loss. Paying 6000 and having 9000 gives bars of about 67, 33 and 100 percent,
  // and the returns, set to the right, begin where the payments end. Having 4500 instead gives
  // 100, 25 and 75.
  const returns = value - invested;
  // After a loss the payments are the longest bar.
  const share = (part: number) => (Math.abs(part) / Math.max(value, invested)) * 100;
  return (
    <View>
      <Text style={styles().sentence}>
        {rupees(amount)} invested {isMonthly ? 'every month' : 'once'} in this fund for{' '}
        <Text style={styles().months}>{months}</Text> months would now be{' '}
        <Text style={[styles().outcome, returns < 0 && MFCommonStyle().lossValue]}>
          {rupees(value)} ({outcome})
        </Text>
      </Text>
      <Bar label="INVESTED" share={share(invested)} amount={invested} color="#80b4ff" />
      <Bar
        label="RETURNS"
        share={share(returns)}
        amount={returns}
        color={returns < 0 ? newColors.ACCENT_RED : '#00a25b'}
        isRight
      />
      <Bar label="TOTAL" share={share(value)} amount={value} color="#006aff" />
    </View>
  );
}

interface BarProps {
  label: string;
  /** Percent of the longest bar. */
  share: number;
  /**
   * Signed and not yet rounded. `share` has lost the sign, so a loss shows here and in the colour.
   */
  amount: number;
  color: string;
  isRight?: boolean;
}

/** At least as wide as its amount. */
function Bar({ label, share, amount, color, isRight }: BarProps) {
  // The share is a minimum width, not a width: a bar with a share of 0 still has room for its
  // number. That works because the bar aligns itself to one side instead of stretching across the
  // area.
  return (
    <View style={styles().barRow}>
      <Text style={styles().barLabel}>{label}</Text>
      <View style={styles().barArea}>
        <View
          style={[
            styles().bar,
            isRight && styles().atRight,
            { backgroundColor: color, minWidth: `${share}%` },
          ]}
        >
          <Text style={styles().barAmount}>{Math.round(amount)}</Text>
        </View>
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    insufficient: {
      ...typographyStyles.bold[14],
      color: newColors.GREYSCALE_100,
      margin: wp(8),
      textAlign: 'center',
      textTransform: 'uppercase',
    },
    calculator: { padding: wp(4), backgroundColor: newColors.GREYSCALE_0 },
    plans: { marginHorizontal: 0 },
    label: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      marginTop: wp(6),
      marginBottom: wp(1.6),
    },
    chosen: { ...typographyStyles.bold[14] },
    nothing: {
      ...typographyStyles.regular[14],
      color: getTextColor('negative'),
      backgroundColor: getBackgroundColor('negative'),
      marginTop: wp(6),
      padding: wp(4),
      borderRadius: wp(1.07),
      overflow: 'hidden',
    },
    sentence: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      marginVertical: wp(6),
    },
    months: { ...typographyStyles.medium[14] },
    outcome: { ...typographyStyles.medium[14], color: newColors.ACCENT_GREEN },
    barRow: { flexDirection: 'row', alignItems: 'center', marginBottom: wp(3.2) },
    barLabel: {
      ...basicRegular,
      fontSize: getFontSizesWithScale()[8],
      color: newColors.GREYSCALE_80,
      width: '20%',
      // Room for the longest word where the phone enlarges text.
      minWidth: getFontSizesWithScale()[8] * fontScale() * 5.2,
      paddingRight: wp(1),
    },
    barArea: { flex: 1 },
    bar: { alignSelf: 'flex-start', paddingHorizontal: wp(1.6), paddingVertical: wp(1.07) },
    atRight: { alignSelf: 'flex-end', alignItems: 'flex-end' },
    barAmount: { ...typographyStyles.medium[10], color: '#ffffff' },
  }),
);
