// The chart of one reported figure. Only the gallery shows it.

import { colors, newColors, typographyStyles, wp } from '@/core/theme';
import {
  type ChartOptions,
  type ChartSection,
  copyChartOptions,
  FUNDAMENTAL_CHART_CONFIG,
  pageFunction,
} from '@/ui/display';
import type { FundamentalRow } from './fundamentalData';

/** The period on screen stands out from the others. */
export function getBarColor(value: number | null, isCurrent: boolean): string {
  const isPositive = (value ?? 0) > 0;
  if (isCurrent) return isPositive ? colors.primary_color : colors.red;
  return isPositive ? `${colors.primary_color}30` : colors.blush;
}

const MESSAGE = 'category is ';

/** The period whose bar was touched. */
export function readTouchedPeriod(message: string): string {
  const text: unknown = JSON.parse(message);
  return typeof text === 'string' ? text.split(' ').slice(-2).join(' ') : '';
}

/** The last periods of one line, the oldest on the left. A touched bar tells its period. */
export function getFundamentalChart(
  { bars }: FundamentalRow,
  current: string,
  isDarkMode: boolean,
): ChartOptions {
  const config = copyChartOptions(FUNDAMENTAL_CHART_CONFIG);
  const points = [...bars].reverse();
  const lineColor = newColors.GREYSCALE_10;
  const textColor = isDarkMode ? newColors.GREYSCALE_60 : colors.black;
  const [first, ...others] = config.series as ChartSection[];
  const [bottom] = config.xAxis;
  return {
    ...config,
    chart: { ...config.chart, backgroundColor: newColors.GREYSCALE_0 },
    xAxis: [
      {
        ...bottom,
        lineColor,
        categories: points.map(({ period }) => period),
        labels: { ...(bottom.labels as ChartSection), style: { color: textColor } },
      },
      {
        linkedTo: 0,
        opposite: true,
        lineColor,
        categories: points.map(({ value }) => value ?? '-'),
        labels: { style: { ...typographyStyles.medium[12], color: textColor } },
      },
    ],
    yAxis: { ...config.yAxis, gridLineColor: lineColor, labels: { style: { color: textColor } } },
    plotOptions: {
      series: {
        ...config.plotOptions.series,
        pointWidth: wp(8),
        borderRadius: 0,
        point: {
          events: {
            click: pageFunction(`function () { post('${MESSAGE}' + this.category); }`),
          },
        },
      },
      column: { ...config.plotOptions.column, borderWidth: 0 },
    },
    series: [
      {
        ...first,
        data: points.map(({ period, value }) => ({
          y: value,
          color: getBarColor(value, period === current),
        })),
      },
      ...others,
    ],
  };
}
