import { readDay } from '@/core/format';
import { leadingNumber } from '@/core/format/numbers';
import { fontsize, newColors, wp } from '@/core/theme';
import {
  type ChartSection,
  copyChartOptions,
  hiddenRanges,
  LINE_CHART_CONFIG,
  pageFunction,
  type RangeButton,
} from '@/ui/display';
import type { NavAnalysisData } from './analyser';

const ranges: RangeButton[] = [
  ['month', 1, '1m'],
  ['month', 3, '3m'],
  ['month', 6, '6m'],
  ['year', 1, '1y'],
  ['year', 5, '5y'],
];

export const chartTimeline: readonly string[] = ranges.map(([, , text]) => text.toUpperCase());
export const ONE_YEAR = 3;

type Point = [time: number, value: number];

/** The number between a mark and the next bracket: 104.25 of "NAV: 104.25 (0.4%)". */
function figureAfter(mark: string, cell: unknown): number {
  const text = String(cell ?? '');
  const at = text.indexOf(mark);
  return at < 0 ? Number.NaN : leadingNumber(text.slice(at + mark.length));
}

/** What the portfolio and the market's index were worth by day. */
export function toNavPoints({ navStatus, chart_data }: NavAnalysisData): {
  portfolio: Point[];
  benchmark: Point[];
} {
  const points = { portfolio: [] as Point[], benchmark: [] as Point[] };
  if (Number(navStatus) !== 0 || !Array.isArray(chart_data)) return points;
  for (const row of chart_data.slice(1)) {
    const time = readDay(row?.[0])?.getTime();
    const nav = figureAfter('NAV:', row?.[2]);
    const level = figureAfter(':', row?.[4]);
    if (time === undefined || Number.isNaN(nav) || Number.isNaN(level)) continue;
    points.portfolio.push([time, nav]);
    points.benchmark.push([time, level]);
  }
  return points;
}

/** The day at the left, both values with their changes at the right. */
const describeDay = pageFunction(`function () {
  var colors = COLOR_PALETTE;
  function line(name, point) {
    return '<div><span style="font-weight:400;color:' + colors.GREYSCALE_80 + '">' + escapeHtml(name) +
      ': </span>' + formatNumber(point.y, 1) + ' (' + formatNumber(point.change, 1) + ') %</div>';
  }
  var points = this.points || [this];
  return '<div style="display:flex;justify-content:space-between;width:95vw;max-width:' +
    (chart.plotWidth - 16) + 'px;font-weight:600;font-size:' + FONT_SIZES[12] + 'px;color:' +
    colors.GREYSCALE_100 + '"><span>' + formatDate('%e %b %Y', this.x) + '</span><div>' +
    points.map(function (one) {
      var point = one.point || one;
      return line(point.series.options.label, point);
    }).join('') + '</div></div>';
}`);

const PLACE = pageFunction('function () { return { x: 25, y: chart.plotTop }; }');

/** The portfolio and the market's index, both as the change since the first day in view. */
export function getNavChart(data: NavAnalysisData, range: number, benchmarkIndex?: string) {
  const config = copyChartOptions(LINE_CHART_CONFIG) as Record<string, ChartSection>;
  const { portfolio, benchmark } = toNavPoints(data);
  const labels = { style: { fontSize: fontsize[10], color: newColors.GREYSCALE_80 } };
  const hidden = { enabled: false };
  return {
    ...config,
    chart: {
      ...config.chart,
      backgroundColor: newColors.GREYSCALE_0,
      style: { fontSize: fontsize[12], fontFamily: 'sans-serif', color: newColors.GREYSCALE_100 },
    },
    rangeSelector: {
      ...hiddenRanges(ranges),
      // Else the hidden buttons keep their room.
      floating: true,
      selected: range,
    },
    xAxis: {
      visible: true,
      labels,
      tickPixelInterval: wp(16),
      lineColor: newColors.ACCENT_BLUE_10,
    },
    yAxis: {
      // The tooltip's figures stand above the lines.
      maxPadding: 0.3,
      title: false,
      opposite: false,
      labels: { ...labels, format: '{value}%' },
      tickPixelInterval: wp(10),
      gridLineColor: newColors.ACCENT_BLUE_10,
    },
    plotOptions: {
      series: {
        showInLegend: false,
        animation: false,
        dataLabels: hidden,
        compare: 'percent',
        compareStart: true,
        compareBase: 0,
      },
    },
    scrollbar: hidden,
    navigator: hidden,
    tooltip: {
      shared: true,
      useHTML: true,
      formatter: describeDay,
      positioner: PLACE,
      borderWidth: 0,
      borderRadius: 0,
      shadow: false,
      backgroundColor: 'transparent',
    },
    series: [
      { label: 'Portfolio', data: portfolio, color: newColors.ACCENT_PINK },
      { label: benchmarkIndex || 'NIFTY', data: benchmark, color: newColors.GREYSCALE_100 },
    ],
  };
}
