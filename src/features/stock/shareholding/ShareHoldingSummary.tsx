import { memo, useMemo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { toNumber } from '@/core/format/numbers';
import { fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { fontScale } from '@/platform/screen';
import { Tappable } from '@/platform/tappable';
import { BasicConfig, CHART_OPTIONS, pageFunction, SVChartView } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import { Card, FootButton } from '../Section';
import type { ShareholdingSummaryRow } from '../stockMappers';

export interface ShareHoldingSummaryProps {
  data: readonly ShareholdingSummaryRow[];
  /** Gets a row with `holdingId`, whose history can be asked for. */
  onHistoryIconPress?: (row: ShareholdingSummaryRow) => void;
  /** Without it the card has no button. */
  onCardActionPress?: () => void;
  disableCardAction?: boolean;
}

/** The colours of the holder categories, under each name that the server gives them. */
const categoryColors = themed((): Record<string, string | undefined> => {
  const { ACCENT_GREEN, ACCENT_ORANGE_1, ACCENT_PINK, ACCENT_BLUE, ACCENT_PURPLE } = newColors;
  return {
    Promoter: ACCENT_GREEN,
    Insider: ACCENT_GREEN,
    'Insider Data': ACCENT_GREEN,
    FII: ACCENT_ORANGE_1,
    Others: ACCENT_ORANGE_1,
    'Others Data': ACCENT_ORANGE_1,
    Public: ACCENT_PINK,
    Institutional: ACCENT_BLUE,
    'Other Institutions': ACCENT_BLUE,
    'Fund Company': ACCENT_BLUE,
    'Fund Company Data': ACCENT_BLUE,
    MF: ACCENT_PURPLE,
    'Mutual Funds': ACCENT_PURPLE,
    'Mutual Fund Data': ACCENT_PURPLE,
  };
});

export const getPieChartLegendColor = ({ Type }: ShareholdingSummaryRow): string | undefined =>
  categoryColors()[Type ?? ''];

function getSummaryChartConfig(rows: readonly ShareholdingSummaryRow[]): BasicConfig {
  const config = new BasicConfig();
  config.chart.type = 'pie';
  config.tooltip = {
    shared: true,
    valueSuffix: '%',
    valueDecimals: 2,
    positioner: pageFunction('function () { return { x: 10, y: 10 }; }'),
  };
  config.plotOptions = { series: { showInLegend: false, animation: false } };
  config.series = [
    {
      name: 'holdings',
      innerSize: '60%',
      data: rows.map((row) => ({
        y: row.Holding,
        name: row.Type,
        color: getPieChartLegendColor(row),
        dataLabels: { enabled: false },
      })),
    },
  ];
  return config;
}

function percentOf({ Holding }: ShareholdingSummaryRow): string {
  const share = toNumber(Holding);
  return Number.isNaN(share) ? ' - ' : `${share.toFixed(2)}%`;
}

/** Who holds a stock: a row for each category, beside a donut of the same split. */
export const ShareHoldingSummary = memo((props: ShareHoldingSummaryProps) => {
  const { data, onHistoryIconPress, onCardActionPress, disableCardAction } = props;
  const styles = themedStyles();
  const isDark = useIsDark();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the theme gives the colours
  const config = useMemo(() => getSummaryChartConfig(data), [data, isDark]);
  const hasChart = data.some(({ Holding }) => (Holding ?? 0) > 0);
  return (
    <Card>
      <View style={[styles.body, !hasChart && styles.bodyWithoutChart]}>
        <View style={styles.rows}>
          {data.map((row, index) => (
            <View key={row.Type ?? index} style={styles.row}>
              <View style={[styles.square, { backgroundColor: getPieChartLegendColor(row) }]} />
              <Text style={styles.type}>{row.Type}</Text>
              <Text style={styles.percent}>{percentOf(row)}</Text>
              {row.holdingId ? (
                <Tappable
                  hitSlop={{ top: 10, bottom: 10, left: 24, right: 10 }}
                  accessibilityRole="button"
                  accessibilityLabel={`Holding history of ${row.Type}`}
                  onPress={() => onHistoryIconPress?.(row)}
                >
                  <Image source={icons.historySmall} style={styles.history} />
                </Tappable>
              ) : (
                <View style={styles.history} />
              )}
            </View>
          ))}
        </View>
        {hasChart && <SVChartView style={styles.chart} config={config} options={CHART_OPTIONS} />}
      </View>
      {onCardActionPress && (
        <FootButton
          label="View All "
          onPress={onCardActionPress}
          isDisabled={Boolean(disableCardAction)}
        />
      )}
    </Card>
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    // With larger text the chart goes below the rows.
    body: { flexDirection: 'row', flexWrap: 'wrap', padding: wp(3.2) },
    bodyWithoutChart: { paddingHorizontal: wp(8) },
    rows: {
      flexGrow: 1.1,
      flexShrink: 1,
      flexBasis: fontsize[12] * fontScale() * 12.5,
      maxWidth: '100%',
      justifyContent: 'center',
    },
    row: { flexDirection: 'row', alignItems: 'center', minHeight: hp(4.4) },
    square: { width: wp(2.67), height: wp(2.67), borderRadius: 2, marginRight: wp(1.6) },
    type: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100, flex: 1 },
    percent: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_100,
      marginHorizontal: wp(1.07),
    },
    history: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
    chart: { flexGrow: 1, flexBasis: wp(30), minHeight: hp(20), overflow: 'hidden' },
  }),
);
