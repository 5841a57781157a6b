import { useRef } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { getTextColor } from '@/core/format';
import { type IconKey, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { Figures, type SheetHandle, type SwitchOption, ToggleSwitch } from '@/ui/widgets';
import { ChoiceSheet } from '../ChoiceSheet';
import { changeWord, ratingWord, shown } from '../figures';
import type { FundChecklist, FundDetails, FundNavigation, SchemeInfo } from '../fundTypes';
import { MFCommonStyle } from '../parts';
import { arrowOf } from './MFChart';

interface MFDetailProps {
  mfDetailsData: FundDetails;
  mfChecklistData: FundChecklist;
  schemeInfo: SchemeInfo;
  /** The fund that is being asked for, else the one shown. */
  asked?: Id;
  /** Another plan is on its way, and its mark is there already. */
  isOfOther: boolean;
  getMfTabData: (pk?: Id) => void;
  openMoreFromAmc: () => void;
  navigation: FundNavigation;
}

const PLANS: readonly SwitchOption<string>[] = [
  { name: 'Regular', value: 'Regular' },
  { name: 'Direct', value: 'Direct' },
  { name: 'Others', value: 'Others', showDropdownIcon: true },
];

const RISKS: Record<string, IconKey | undefined> = {
  'Very High Risk': 'veryHighRisk',
  'High Risk': 'highRisk',
  'Moderately High risk': 'highRisk',
  'Moderate Risk': 'mediumRiskHigh',
  'Low to Moderate Risk': 'mediumRiskLow',
  'Moderately Low risk': 'veryLowRisk',
  'Low Risk': 'veryLowRisk',
};

const isSame = (a: Id | undefined, b: Id | undefined): boolean =>
  a !== undefined && String(a) === String(b);

/** What the fund is, costs and is rated, and the ways to its other plans. */
export function MFDetail(props: MFDetailProps) {
  const { mfDetailsData: fund, schemeInfo, asked, getMfTabData, navigation } = props;
  const { pk, togglePlanpk, plans = [], category } = fund;
  const sheet = useRef<SheetHandle>(null);
  const styles = themedStyles();

  // The mark is that of the plan that comes; if it does not come, that of the one shown.
  const isTurning = !isSame(asked, pk) && isSame(asked, togglePlanpk);
  const active = Boolean(fund.isDirect) !== isTurning ? 'Direct' : 'Regular';

  const choosePlan = ({ value }: SwitchOption<string>) => {
    if (value === 'Others') sheet.current?.open();
    else if (value !== active) getMfTabData(isTurning ? pk : togglePlanpk);
  };

  return (
    <View style={styles.card}>
      <ToggleSwitch
        data={PLANS}
        active={active}
        activeColor={newColors.ACCENT_BLUE}
        containerStyles={styles.plans}
        onSwitchPress={choosePlan}
      />
      <Figures areOfOther={props.isOfOther}>
        <View style={styles.line}>
          <Tappable
            hitSlop={10}
            accessibilityRole="link"
            accessibilityHint="Lists the funds of this category"
            onPress={() => navigation.push?.('MutualFundScreener', { subcategory: category })}
          >
            <Text style={styles.small}>{shown(category)} | </Text>
          </Tappable>
          <Tappable
            hitSlop={10}
            accessibilityRole="link"
            accessibilityHint="Lists the other funds of this house"
            onPress={props.openMoreFromAmc}
          >
            <Text style={styles.small}>{shown(fund.amcname)}</Text>
          </Tappable>
          <Text style={styles.small}> | {shown(fund.updated)}</Text>
        </View>
        <Text style={styles.name}>{shown(fund.full_legal_name)}</Text>
        <View style={styles.columns}>
          <Price fund={fund} />
          <Rating stars={fund.morning_star} />
          <Risk text={fund.risk_str} />
        </View>
        <View style={styles.columns}>
          <ChecklistScore checklist={props.mfChecklistData} />
          <Fact label="AUM" value={shown(schemeInfo.aum)} />
          <Fact label="Expense Ratio" value={shown(schemeInfo.netExpenseRatio)} isRight />
        </View>
      </Figures>
      <ChoiceSheet
        ref={sheet}
        title="Funds:"
        height="60%"
        choices={plans.map((plan) => ({ key: plan.pk, label: plan.name ?? '-' }))}
        chosen={pk}
        onChoose={getMfTabData}
      />
    </View>
  );
}

function Price({ fund }: { fund: FundDetails }) {
  const styles = themedStyles();
  const word = changeWord(fund.day_changeP);
  const color = getTextColor(word);
  return (
    <View style={styles.column}>
      <Text style={styles.large}>{shown(fund.currentPrice)}</Text>
      <View style={MFCommonStyle().rowView}>
        <Image source={arrowOf(word)} style={[styles.arrow, { tintColor: color }]} />
        <Text style={[styles.change, { color }]} numberOfLines={2}>
          {change(fund.day_change)} ({change(fund.day_changeP)}%)
        </Text>
      </View>
    </View>
  );
}

/** A day without any change is known to have none. */
const change = (value: FundDetails['day_change']) => (value === 0 ? '0' : shown(value));

function Rating({ stars }: { stars: FundDetails['morning_star'] }) {
  const styles = themedStyles();
  return (
    <View style={[styles.column, styles.middle]}>
      <View style={MFCommonStyle().rowView}>
        <Text style={styles.large}>{shown(stars)}</Text>
        {Boolean(stars) && (
          <Image
            source={icons.star}
            style={[styles.star, { tintColor: getTextColor(ratingWord(stars)) }]}
          />
        )}
      </View>
      <Text style={styles.small}>Morningstar</Text>
    </View>
  );
}

function Risk({ text }: { text?: string }) {
  const styles = themedStyles();
  const picture = RISKS[text ?? ''];
  return (
    <View style={[styles.column, styles.right]}>
      {picture && <Image source={icons[picture]} style={styles.risk} />}
      <Text style={[styles.small, styles.rightText]}>{shown(text)}</Text>
    </View>
  );
}

function ChecklistScore({ checklist: { posnum, insightcolor } }: { checklist: FundChecklist }) {
  const styles = themedStyles();
  return (
    <View style={styles.column}>
      <Text style={[styles.value, Boolean(posnum) && { color: getTextColor(insightcolor) }]}>
        {shown(posnum)}
        {Boolean(posnum) && <Text style={styles.small}>/100</Text>}
      </Text>
      <Text style={styles.small}>Checklist Score</Text>
    </View>
  );
}

interface FactProps {
  label: string;
  value: string;
  isRight?: boolean;
}

function Fact({ label, value, isRight }: FactProps) {
  const styles = themedStyles();
  return (
    <View style={[styles.column, isRight ? styles.right : styles.middle]}>
      <Text style={[styles.value, isRight && styles.rightText]}>{value}</Text>
      <Text style={styles.small}>{label}</Text>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    card: { paddingHorizontal: wp(4), backgroundColor: newColors.GREYSCALE_0 },
    plans: { marginHorizontal: 0, marginVertical: wp(3.2) },
    line: { flexDirection: 'row', flexWrap: 'wrap' },
    small: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    name: {
      ...typographyStyles.medium[16],
      color: newColors.GREYSCALE_100,
      marginTop: wp(1.6),
    },
    // Large text takes a second row.
    columns: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      marginTop: wp(4),
      columnGap: wp(4),
      rowGap: wp(2),
    },
    column: { minWidth: '27%', justifyContent: 'flex-end' },
    middle: { alignItems: 'center' },
    right: { alignItems: 'flex-end' },
    rightText: { textAlign: 'right' },
    large: { ...typographyStyles.medium[24], color: newColors.GREYSCALE_100 },
    value: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
    arrow: { width: wp(3.2), height: wp(3.2), marginRight: wp(1.07), resizeMode: 'contain' },
    change: { ...typographyStyles.medium[12], flexShrink: 1 },
    star: { width: wp(4.27), height: wp(4.27), marginLeft: wp(1.07), resizeMode: 'contain' },
    risk: { width: wp(16), height: wp(8), resizeMode: 'contain' },
  }),
);
