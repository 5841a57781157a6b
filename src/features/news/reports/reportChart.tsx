import { memo, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { escapeHtml } from '@/core/escape';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BAR_CHART_CONFIG, CHART_OPTIONS, copyChartOptions, SVChartView } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import type { ChartRows } from './reportServices';

/** A column for each stock, with its number of reports above it. The first row holds headings. */
export function getBarChartConfigs(rows: ChartRows, isDarkMode: boolean) {
  const config = copyChartOptions(BAR_CHART_CONFIG);
  const stocks = rows.slice(1);
  const [bottom, top] = config.xAxis;
  const [series] = config.series;
  const color = isDarkMode ? newColors.GREYSCALE_60 : newColors.GREYSCALE_80;
  const lineColor = newColors.GREYSCALE_10;

  bottom.categories = stocks.map(([name]) => escapeHtml(name));
  bottom.lineColor = lineColor;
  bottom.labels = { style: { fontSize: fontsize[10], color } };
  top.categories = stocks.map(([, count]) => escapeHtml(count));
  top.lineColor = lineColor;
  top.labels = {
    style: { fontSize: fontsize[11], fontWeight: '700', color: newColors.GREYSCALE_100 },
  };
  series.data = stocks.map(([, count]) => Number(count));
  series.color = newColors.ACCENT_BLUE;
  Object.assign(config.plotOptions.series, { pointWidth: wp(3.2), borderRadius: wp(2.13) });
  Object.assign(config.yAxis, {
    // Whole reports, and only as many lines as there is room for their numbers.
    allowDecimals: false,
    tickPixelInterval: 2 * fontsize[11],
    gridLineColor: lineColor,
    labels: { style: { fontSize: fontsize[11], color } },
  });
  if (isDarkMode) {
    config.chart.backgroundColor = newColors.GREYSCALE_0;
    config.plotOptions.column.borderWidth = 0;
  }
  return config;
}

interface Props {
  title: string;
  rows: ChartRows;
}

/** Each reply brings the charts again, mostly the same; only other rows draw one anew. */
export const ReportChart = memo(
  ({ title, rows }: Props) => {
    const isDark = useIsDark();
    const config = useMemo(() => getBarChartConfigs(rows, isDark), [rows, isDark]);
    return (
      <View style={styles().card}>
        <Text style={styles().title}>{title}</Text>
        <SVChartView style={styles().chart} config={config} options={CHART_OPTIONS} />
        <View style={styles().legend}>
          <View style={styles().square} />
          <Text style={styles().label}>No. of Reports</Text>
        </View>
      </View>
    );
  },
  (before, after) =>
    before.title === after.title && JSON.stringify(before.rows) === JSON.stringify(after.rows),
);

const styles = themed(() =>
  StyleSheet.create({
    card: {
      width: wp(88),
      alignItems: 'center',
      paddingVertical: wp(3.2),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    title: {
      ...typographyStyles.medium[14],
      alignSelf: 'flex-start',
      marginHorizontal: wp(3),
      marginBottom: hp(1),
      color: newColors.GREYSCALE_100,
    },
    chart: { width: wp(82), height: hp(28) },
    legend: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-end',
      marginTop: hp(0.7),
      marginRight: wp(3),
    },
    square: {
      width: wp(2.13),
      height: wp(2.13),
      marginRight: wp(1.6),
      backgroundColor: newColors.ACCENT_BLUE,
    },
    label: {
      ...typographyStyles.medium[10],
      color: newColors.GREYSCALE_80,
      textTransform: 'uppercase',
    },
  }),
);
