import { colors, fontsize, newColors, wp } from '@/core/theme';
import { MUTUAL_FUND_CHART_CONFIG, pageFunction } from '@/ui/display';
import { type FundNavHistory, navPoints } from '../sipCalculation';

interface Range {
  label: string;
  days?: number;
  years?: number;
}

/** In the order of the chart's range buttons and of a fund's `periods`. */
const ranges: readonly Range[] = [
  { label: '1M', days: 31 },
  { label: '3M', days: 92 },
  { label: '6M', days: 185 },
  { label: '1Y', days: 365 },
  { label: '3Y', years: 3 },
  { label: '5Y', years: 5 },
  { label: 'MAX' },
];
const ONE_YEAR = 3;

export const rangeLabels: readonly string[] = ranges.map(({ label }) => label);
export const FIVE_YEARS = 5;

/** Returns over less than a year are not told per year. */
export const isYearly = (range: number): boolean => range >= ONE_YEAR;

/** The end of trading on the first day, whose own price no longer counts. */
function startOf({ days = 0, years = 0 }: Range, now: number): number {
  if (!days && !years) return Number.NEGATIVE_INFINITY;
  const from = new Date(now);
  from.setDate(from.getDate() - days);
  from.setFullYear(from.getFullYear() - years);
  return from.setHours(15, 31, 0, 0);
}

type Point = [time: number, nav: number | null];

/** The prices of a range, oldest first. */
export function pointsIn(
  history: FundNavHistory | undefined,
  range: number,
  now = Date.now(),
): Point[] {
  const start = startOf(ranges[range], now);
  return navPoints(history)
    .filter(({ time }) => time >= start)
    .map(({ time, nav }) => [time, Number.isNaN(nav) ? null : nav]);
}

/** One line over the chart: the day at the left, the price at the right. */
const describePoint = pageFunction(`function () {
  var nav = (this.points ? this.points[0] : this).y;
  return '<p style="display:flex;flex-flow:row wrap;align-items:center;width:95vw;max-width:' +
    (chart.plotWidth - 16) + 'px;justify-content:space-between;margin:0;font-weight:600;font-size:' +
    FONT_SIZES[12] + 'px;color:' + COLOR_PALETTE.GREYSCALE_100 + '"><span>' +
    formatDate('%e %b %Y', this.x) +
    '</span><span><span style="font-weight:400;filter:initial;color:' + COLOR_PALETTE.GREYSCALE_80 +
    '">&nbsp;Nav: </span>' + formatNumber(nav, 2) + '</span></p>';
}`);

const atTopLeft = pageFunction('function () { return { x: chart.plotLeft, y: chart.plotTop }; }');

/** The price as an area. An invisible copy as columns makes each day easy to touch. */
export function getNavChartConfig(points: Point[], range: number): MUTUAL_FUND_CHART_CONFIG {
  const config = new MUTUAL_FUND_CHART_CONFIG();
  const labelStyle = { fontSize: fontsize[10], color: newColors.GREYSCALE_80 };
  config.rangeSelector.selected = range;
  // Else the hidden buttons keep their room.
  config.rangeSelector.floating = true;
  config.navigator = { enabled: false };
  config.chart = {
    ...config.chart,
    style: { fontSize: fontsize[12], fontFamily: 'sans-serif', color: newColors.GREYSCALE_100 },
  };
  config.yAxis = [
    {
      ...config.yAxis[0],
      min: null,
      gridLineColor: newColors.ACCENT_BLUE_10,
      opposite: false,
      labels: { align: 'right', style: labelStyle },
    },
    { startOnTick: false, endOnTick: false, tickPositions: [] },
  ];
  config.xAxis = {
    crosshair: { width: 2, color: colors.steelGrey, dashStyle: 'shortdot', snap: false },
    lineColor: newColors.ACCENT_BLUE_10,
    labels: { style: { ...labelStyle, textOverflow: 'none' } },
    tickPixelInterval: wp(18),
  };
  config.tooltip = {
    useHTML: true,
    borderWidth: 0,
    borderRadius: 0,
    shadow: false,
    backgroundColor: 'transparent',
    style: { color: newColors.GREYSCALE_100 },
    followTouchMove: true,
    followPointer: true,
    positioner: atTopLeft,
    formatter: describePoint,
  };
  config.plotOptions = {
    series: {
      marker: { fillColor: '#FFFFFF', lineWidth: 0, lineColor: newColors.ACCENT_BLUE },
    },
  };
  config.series = [
    {
      id: 'VOL',
      name: 'VOL',
      type: 'column',
      yAxis: 1,
      data: points,
      dataGrouping: { enabled: false },
      color: 'transparent',
      gridLineWidth: 0,
      allowPointSelect: true,
      // Else a touched day stands there as a grey bar.
      states: { select: { color: 'transparent', borderColor: 'transparent' } },
    },
    {
      id: 'LTP',
      name: 'LTP',
      type: 'area',
      data: points,
      dataGrouping: { enabled: false },
      color: newColors.ACCENT_GREEN,
      fillColor: {
        linearGradient: { x1: 0, y1: 0, x2: 0, y2: 1 },
        stops: [
          [0, 'rgba(0,162,91,0.5)'],
          [1, 'rgba(255,255,255,0.0001)'],
        ],
      },
      threshold: null,
      states: { hover: { enabled: true, halo: { size: 0 } } },
      marker: {
        lineWidth: 1,
        lineColor: newColors.ACCENT_GREEN,
        fillColor: '#FFFFFF',
        symbol: 'circle',
        radius: 4,
      },
    },
  ];
  return config;
}
