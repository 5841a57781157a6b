import { colors, RFPercentage, wp } from '@/core/theme';
import { getTextFactor } from '@/core/theme/sizes';
import type { ChartOptions, ChartSection } from './chartOptions';

// Keys and values are the chart engine's. Sizes and colours are read when a template is copied, so
// that they follow the theme.

/** A font size for a percentage of the screen, without the user's text size. */
export const responsiveFontSize = (percent: number): number =>
  RFPercentage(percent) / getTextFactor();

export const CHART_OPTIONS: ChartOptions = {
  global: { useUTC: false },
  lang: { decimalPoint: '.', thousandsSep: ',' },
};

interface AxisTemplate extends ChartSection {
  categories: unknown[];
}

interface SeriesTemplate extends ChartSection {
  data: unknown[];
}

/** What the callers of a category template fill in. */
interface CategoryTemplate extends ChartOptions {
  chart: ChartSection;
  yAxis: ChartSection;
  tooltip: ChartSection;
  plotOptions: Record<string, ChartSection>;
}

export interface BarTemplate extends CategoryTemplate {
  /** The bottom axis, and one on top that is linked to it. */
  xAxis: AxisTemplate[];
  series: SeriesTemplate[];
}

export interface LineTemplate extends CategoryTemplate {
  xAxis: AxisTemplate;
  series: ChartSection[];
}

const stackedColumns = (topAxis: AxisTemplate[], series: SeriesTemplate[]): BarTemplate => ({
  chart: { type: 'column', styledMode: false, pinchType: null, animation: false },
  title: { text: '' },
  yAxis: { title: false, labels: { enabled: true } },
  xAxis: [
    {
      categories: [],
      labels: {
        style: {
          get fontSize() {
            return responsiveFontSize(1.3);
          },
        },
      },
    },
    ...topAxis,
  ],
  plotOptions: {
    series: {
      get pointWidth() {
        return wp(10);
      },
      get maxPointWidth() {
        return wp(6.4);
      },
      get borderRadius() {
        return wp(3.2);
      },
      animation: false,
    },
    column: { stacking: 'normal' },
  },
  credits: { enabled: false },
  exporting: { enabled: false },
  series: [
    { showInLegend: false, data: [], stack: 'holding', color: 'rgba(50,100,50,0.1)' },
    ...series,
  ],
  tooltip: { pointFormat: '{point.y}' },
});

/** Stacked columns with a second category axis on top. Copy it (`copyChartOptions`), then fill it. */
export const BAR_CHART_CONFIG = stackedColumns(
  [{ categories: [], linkedTo: 0, opposite: true }],
  [],
);

export const FUNDAMENTAL_CHART_CONFIG = stackedColumns(
  [],
  [
    {
      dataLabels: [{ align: 'top', format: '({point})' }],
      showInLegend: false,
      data: [],
      color: '',
      stack: 'holding',
    },
    { showInLegend: false, data: [], stack: 'holding' },
  ],
);

/** A line whose points carry their own `label`. Copy it (`copyChartOptions`), then fill it. */
export const LINE_CHART_CONFIG: LineTemplate = {
  chart: { type: 'line', styledMode: false, pinchType: null, animation: false },
  title: { text: '' },
  yAxis: { title: false },
  xAxis: {
    categories: [],
    labels: {
      style: {
        get fontSize() {
          return responsiveFontSize(1.4);
        },
      },
    },
  },
  tooltip: { shared: true, crosshairs: true },
  plotOptions: {
    series: { showInLegend: false, dataLabels: { enabled: true }, animation: false },
  },
  credits: { enabled: false },
  exporting: { enabled: false },
  series: [
    { dataLabels: [{ format: '{point.label}' }] },
    {
      enableMouseTracking: true,
      data: [],
      get color() {
        return colors.primary_color;
      },
    },
  ],
};

export type RangeButton = [type: string, count: number, text: string];

/** The periods that `StockChart` offers by pills of its own. */
export const hiddenRanges = (ranges: RangeButton[]): ChartSection => ({
  buttons: ranges.map(([type, count, text]) => ({ type, count, text })),
  inputEnabled: false,
  buttonTheme: { visibility: 'hidden', style: { display: 'none' } },
  labelStyle: { visibility: 'hidden' },
});

const STOCK_RANGES: RangeButton[] = [
  ['day', 1, '1d'],
  ['week', 1, '1w'],
  ['month', 1, '1m'],
  ['month', 3, '3m'],
  ['month', 6, '6m'],
  ['year', 1, '1y'],
  ['max', 1, 'max'],
];

const FUND_RANGES: RangeButton[] = [
  ['month', 1, '1m'],
  ['month', 3, '3m'],
  ['month', 6, '6m'],
  ['year', 1, '1y'],
  ['year', 3, '3y'],
  ['year', 5, '5y'],
  ['max', 1, 'max'],
];

/** A price over time, with a range selector that the app's own pills stand in for. */
class TimeSeriesConfig implements ChartOptions {
  [section: string]: unknown;
  chart: ChartSection = {
    type: 'area',
    styledMode: false,
    pinchType: null,
    panning: false,
    backgroundColor: colors.white,
  };
  /** The price, and the volume below it. */
  yAxis: ChartSection[] = [
    {
      tickPixelInterval: wp(10),
      min: 0,
      labels: { align: 'left' },
      resize: { enabled: true },
    },
    { labels: { enabled: false, align: 'left' }, offset: 0 },
  ];
  xAxis?: ChartSection;
  series?: ChartSection[];
  rangeSelector: ChartSection;
  scrollbar: ChartSection = { enabled: false };
  credits: ChartSection = { enabled: false };
  exporting: ChartSection = { enabled: false };
  plotOptions: Record<string, ChartSection> = {
    series: { lineWidth: 2 },
    area: {
      marker: {
        enabled: false,
        symbol: 'circle',
        radius: 2,
        states: { hover: { enabled: true } },
      },
    },
  };
  tooltip: ChartSection = { followTouchMove: true };

  constructor(ranges: RangeButton[]) {
    this.rangeSelector = hiddenRanges(ranges);
  }
}

export class STOCK_OVERVIEW_CHART_CONFIG extends TimeSeriesConfig {
  constructor() {
    super(STOCK_RANGES);
    this.chart.animation = false;
    this.plotOptions.series.animation = false;
  }
}

export class MUTUAL_FUND_CHART_CONFIG extends TimeSeriesConfig {
  constructor() {
    super(FUND_RANGES);
  }
}
