import { dateFormatMMYY } from '@/core/format';
import { fontsize, newColors } from '@/core/theme';
import { type ChartSection, figure, PriceEstimateChartConfig, pageFunction } from '@/ui/display';
import type { ForcasterPeriod } from './types';

/**
 * Names and values of the touched year, one under another. In the newest reported year the solid and
 * the dashed line meet: the average is told once.
 */
const TOOLTIP = `function () {
  var lines = [];
  var points = this.points || [this];
  points.forEach(function (point, at) {
    var series = point.series;
    var before = points[at - 1];
    if (series.name === 'Future Avg. Estimate' && before && before.series.name === 'Avg. Estimate') return;
    var look = series.options.custom || {};
    var own = point.point || point;
    function add(label, value) {
      lines.push({
        text: escapeHtml(label), size: look.labelSize || 11, color: look.labelColor,
        top: lines.length ? 12 : 0, bottom: 4
      });
      lines.push({ text: escapeHtml(value), size: look.valueSize || 13, color: look.valueColor || point.color });
    }
    add(series.name, point.y);
    if (own.high) add('High', own.high);
    if (own.low) add('Low', own.low);
  });
  return tooltipBlock(lines, '8px', 8);
}`;

/** Reported values, the analysts' average and the band between their lowest and highest estimate. */
export function getEstimateChartConfig(
  rows: readonly ForcasterPeriod[] | null | undefined,
  isDarkMode: boolean,
): PriceEstimateChartConfig {
  const periods = rows ?? [];
  const current = periods.findLastIndex(({ is_past, is_current }) => is_past && is_current);
  const line = (
    name: string,
    color: string,
    data: unknown[],
    dashStyle?: string,
  ): ChartSection => ({
    name,
    type: 'line',
    data,
    color,
    dashStyle,
    lineWidth: 1,
    marker: { symbol: 'circle' },
    zIndex: 2,
    states: { hover: { enabled: false }, select: { enabled: false } },
    custom: {
      valueColor: color,
      valueSize: fontsize[13],
      labelColor: isDarkMode ? newColors.GREYSCALE_60 : newColors.GREYSCALE_80,
      labelSize: fontsize[10],
    },
  });

  const config = new PriceEstimateChartConfig({ isDarkMode });
  config.xAxis.categories = periods.map(({ qtr_end_date }) => dateFormatMMYY(qtr_end_date) ?? '');
  config.tooltip.formatter = pageFunction(TOOLTIP);
  if (isDarkMode) config.tooltip.borderWidth = 1.5;
  // A touched year leaves the lines of the others as they are.
  config.plotOptions = { series: { animation: false, states: { inactive: { enabled: false } } } };
  config.series = [
    line(
      'Current EPS',
      newColors.ACCENT_BLUE,
      periods.map(({ is_past, ACTUAL }) => ({ y: is_past ? (ACTUAL ?? null) : null })),
    ),
    line(
      'Avg. Estimate',
      newColors.ACCENT_PINK,
      periods.map(({ is_past, AVG }) => ({ y: is_past ? (AVG ?? null) : null })),
    ),
    line(
      'Future Avg. Estimate',
      newColors.ACCENT_PINK,
      periods.map(({ is_past, is_current, AVG, HIGH, LOW }) => {
        const isReportedNow = is_past && is_current;
        return {
          y: is_past && is_current === false ? null : (AVG ?? null),
          high: isReportedNow ? null : HIGH,
          low: isReportedNow ? null : LOW,
        };
      }),
      'LongDash',
    ),
    {
      name: 'Range',
      type: 'arearange',
      data: periods.map(({ LOW, HIGH }) => [figure(LOW), figure(HIGH)]),
      color: newColors.ACCENT_BLUE_0,
      marker: { enabled: false },
      zIndex: 1,
      enableMouseTracking: false,
      zoneAxis: 'x',
      // Without a newest reported year the zone has no end.
      zones: [{ value: current < 0 ? undefined : current, color: newColors.ACCENT_BLUE_10 }],
    },
  ];
  return config;
}
