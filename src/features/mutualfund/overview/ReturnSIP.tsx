import { useMemo, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { getTextColor } from '@/core/format';
import {
  basicMedium,
  basicRegular,
  getFontSizesWithScale,
  icons,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { sizeThatFits } from '@/ui/display';
import { DarkThemeTintIcon, type SwitchOption, ToggleSwitch } from '@/ui/widgets';
import { rounded, shown, signWord } from '../figures';
import { HeaderTitle, MFCommonStyle } from '../parts';
import { calculatePlan, type FundNavHistory } from '../sipCalculation';

const AMOUNT = 1000;

const YEARS = [1, 2, 3, 5];

/** Of the columns, in hundredths of the screen. */
const WIDTHS = { period: 14, invested: 22, value: 24, gain: 21 };

type Mode = 'SIP' | 'LUMPSUM';

const MODES: readonly SwitchOption<Mode>[] = [
  { name: 'SIP', value: 'SIP' },
  { name: 'LUMPSUM', value: 'LUMPSUM' },
];

/** What a fixed amount, paid every month or once, would be worth today. */
export function ReturnSIP({ history }: { history: FundNavHistory }) {
  const [mode, setMode] = useState<Mode>('SIP');
  const isMonthly = mode === 'SIP';
  const rows = useMemo(
    () =>
      YEARS.map((years) => {
        const result = calculatePlan(history, AMOUNT, isMonthly, years * 12);
        const { total_amount_invested, invested_value, xirr, absReturn } = result;
        const gain = isMonthly ? xirr : absReturn;
        return {
          label: `${years} Year`,
          invested: shown(total_amount_invested),
          value: rounded(invested_value),
          gain: rounded(gain, '%'),
          // No rate was found: neither a gain nor a loss.
          color: getTextColor(signWord(gain === '' ? 0 : gain)),
        };
      }),
    [history, isMonthly],
  );
  return (
    <View>
      <HeaderTitle title="Returns Estimator" position="2" />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
        <ToggleSwitch
          data={MODES}
          active={mode}
          activeColor={newColors.ACCENT_BLUE}
          containerStyles={styles().modes}
          onSwitchPress={({ value }) => setMode(value)}
        />
        <Text style={styles().intro}>
          {isMonthly ? '₹1,000 invested every month for' : '₹1,000 invested once will now be'}
        </Text>
        <View style={styles().row}>
          <Cell column="period" look="head" text="Period" />
          <Cell column="invested" look="head" text="Investments" />
          <Cell column="value" look="head" text={'Today’s\n Value'} />
          <Cell column="gain" look="head" text={isMonthly ? 'XIRR' : 'Abs.\n Returns'} />
        </View>
        {rows.map(({ label, invested, value, gain, color }) => (
          <View key={label} style={styles().row}>
            <Cell column="period" look="plain" text={label} />
            <Cell column="invested" look="plain" text={invested} />
            <Cell column="value" look="figure" text={value} />
            <Cell column="gain" look="figure" text={gain} color={color} />
          </View>
        ))}
      </View>
    </View>
  );
}

interface CellProps {
  column: keyof typeof WIDTHS;
  look: 'head' | 'plain' | 'figure';
  text: string;
  color?: string;
}

function Cell({ column, look, text, color }: CellProps) {
  const style = styles()[look];
  const width = wp(WIDTHS[column]);
  const fontSize = sizeThatFits(text, style.fontSize, width);
  return <Text style={[style, { width, fontSize }, color && { color }]}>{text}</Text>;
}

/** Leads to the calculator with an amount and a period of one's own. */
export function CalculateView({ onPressCalculatorNow }: { onPressCalculatorNow: () => void }) {
  return (
    <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().calculate]}>
      <Image source={icons.calculator} style={styles().calculator} />
      <View style={styles().texts}>
        <Text style={styles().title}>Calculate Potential Returns</Text>
        <Tappable
          style={styles().link}
          hitSlop={12}
          accessibilityRole="link"
          accessibilityLabel="Calculate Now"
          onPress={onPressCalculatorNow}
        >
          <Text style={styles().linkText}>Calculate Now</Text>
          <DarkThemeTintIcon
            source={icons.rightSmallChevron}
            iconTintColor={newColors.WHITE}
            style={MFCommonStyle().advanceListChevron}
          />
        </Tappable>
      </View>
    </View>
  );
}

const styles = themed(() => {
  // Four columns of figures have no room for the largest text.
  const size = getFontSizesWithScale();
  return StyleSheet.create({
    card: { padding: wp(4) },
    modes: { marginHorizontal: 0 },
    intro: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      marginTop: wp(4),
    },
    row: { flexDirection: 'row', alignItems: 'center', marginTop: wp(3.2), gap: wp(1) },
    head: { ...basicRegular, fontSize: size[12], color: newColors.GREYSCALE_80 },
    plain: { ...basicRegular, fontSize: size[12], color: newColors.GREYSCALE_100 },
    figure: { ...basicMedium, fontSize: size[14], color: newColors.GREYSCALE_100 },
    calculate: { flexDirection: 'row', alignItems: 'center', marginTop: wp(4), padding: wp(4) },
    calculator: { width: 33, height: 50, resizeMode: 'contain' },
    texts: { flex: 1, marginLeft: wp(4) },
    title: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
    link: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      marginTop: wp(1.6),
      gap: wp(1.07),
    },
    linkText: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
  });
});
