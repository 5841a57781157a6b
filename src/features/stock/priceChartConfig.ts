import { colors, fontsize, getTextGrowth, newColors, wp } from '@/core/theme';
import { pageFunction, STOCK_OVERVIEW_CHART_CONFIG } from '@/ui/display';
import type { PriceRow, StockPriceChartData } from './stockMappers';

interface Timeline {
  label: string;
  /** 0 stands for all days. */
  days: number;
  /** The timeline's change in percent in `stockPriceChangePData`. */
  changeKey: string;
}

/** In the order of the chart's range buttons. */
const timelines: readonly Timeline[] = [
  { label: '1D', days: 1, changeKey: 'day_changeP' },
  { label: '1W', days: 7, changeKey: 'week_changeP' },
  { label: '1M', days: 30, changeKey: 'month_changeP' },
  { label: '3M', days: 90, changeKey: 'qtr_changeP' },
  { label: '6M', days: 180, changeKey: 'halfyr_changeP' },
  { label: '1Y', days: 365, changeKey: 'year_changeP' },
  { label: 'MAX', days: 0, changeKey: 'max_changeP' },
];
const THREE_MONTHS = 3;
const ONE_WEEK = 1;

export const chartTimeline: readonly string[] = timelines.map(({ label }) => label);

/** A server that names no timeline of the table gets three months. */
export function getSelectedTimelineIndex(defaultTimeline: string | undefined): number {
  const index = chartTimeline.indexOf(defaultTimeline ?? '');
  return index < 0 ? THREE_MONTHS : index;
}

/** Prices within the day exist for the shortest timelines only. */
export const isWithinDays = (timeline: number): boolean => timeline <= ONE_WEEK;

/** A day's row carries the time at which trading ended: that of the first day still counts. */
function windowStart(days: number, now: number): number {
  if (!days) return Number.NEGATIVE_INFINITY;
  const from = new Date(now);
  from.setDate(from.getDate() - days);
  return Date.UTC(from.getUTCFullYear(), from.getUTCMonth(), from.getUTCDate(), 10);
}

/** A date without a time of day is that day wherever the user is, not midnight in London. */
const timeOf = (date: string): number =>
  new Date(/^\d{4}-\d\d-\d\d$/.test(date) ? `${date}T00:00` : date).getTime();

export interface HighLow {
  /** 0 when there is none. */
  high: number;
  low: number;
}

/** The highest and the lowest price of a timeline, from rows by day. */
export function getHighLowValue(
  rows: readonly PriceRow[],
  timeline: number,
  now = Date.now(),
): HighLow {
  const { days } = timelines[timeline];
  const start = windowStart(days, now);
  let shown = rows.filter(({ date }) => timeOf(date) >= start);
  // Where trading ends later in the day than in India, the day before would count too.
  if (days === 1) shown = shown.slice(0, 1);
  // Without the newest day's low, the lowest price is not known.
  const found: HighLow = { high: 0, low: shown[0]?.low_price ?? 0 };
  for (const { high_price, low_price } of shown) {
    if (high_price && high_price > found.high) found.high = high_price;
    if (low_price && low_price < found.low) found.low = low_price;
  }
  return found;
}

const DAY = 86_400_000;

type Point = [time: number, value: number | null];

export interface PricePoints {
  prices: Point[];
  volumes: Point[];
}

/** The rows as the chart takes them: oldest first. */
export function toPoints(rows: readonly PriceRow[]): PricePoints {
  const points: PricePoints = { prices: [], volumes: [] };
  for (let at = rows.length - 1; at >= 0; at -= 1) {
    const { date, last_price, volume } = rows[at];
    // No date would be read as the first day of 1970.
    const time = timeOf(date ?? '');
    if (Number.isNaN(time)) continue;
    // A price of 0 is none: the stock was not traded.
    points.prices.push([time, last_price || null]);
    points.volumes.push([time, volume ?? null]);
  }
  return points;
}

function changeColors(change: number | null | undefined, isDarkMode: boolean) {
  if (!change) {
    const line = isDarkMode ? newColors.GREYSCALE_60 : colors.greyish;
    return { line, fill: 'rgba(179,179,179,0.8)' };
  }
  return change > 0
    ? { line: newColors.ACCENT_GREEN, fill: 'rgba(0,162,91,0.5)' }
    : { line: newColors.ACCENT_RED_60, fill: 'rgba(252,90,90,0.5)' };
}

// What runs in the chart page

/** What the chart page posts about a point. */
export interface PointDetails {
  datestr?: string;
  ltp?: number | null;
  volume?: string;
}

/** `tell` posts the point at an index, which every series has at the same place. */
const POINTS = `function tell(index) {
  var price = chart.get('LTP');
  var volume = chart.get('VOL').getColumn('y')[index];
  post({
    datestr: formatDate('%e %b %Y, %I:%M %p', price.getColumn('x')[index]),
    ltp: price.getColumn('y')[index],
    volume: volume === null ? ''
      : volume > 1000 ? formatNumber(volume / 1000, 0) + 'K' : formatNumber(volume, 0)
  });
}
function tellNewest() {
  var count = chart.get('LTP').getColumn('x').length;
  if (count) tell(count - 1);
}
function markNewest(isMarked) {
  clearTimeout(page.marking);
  page.marking = setTimeout(function () {
    var points = chart.get('LTP').points || [];
    var newest = points[points.length - 1];
    if (newest) newest.update({ marker: isMarked
      ? { enabled: true, lineWidth: 2, fillColor: '#FFFFFF', symbol: 'circle', radius: 5 }
      : { enabled: false } });
  }, 100);
}`;

const showNewest = pageFunction(`function () {
  ${POINTS}
  if (this.options.id !== 'LTP') return;
  tellNewest();
  markNewest(true);
}`);

const showTouched = pageFunction(`function () {
  ${POINTS}
  tell(this.index);
  if (!page.touched) markNewest(false);
  page.touched = true;
}`);

const start = pageFunction(`function () {
  ${POINTS}
  var box = this.container;
  if (this.yAxis[0].min < 0) this.yAxis[0].setExtremes(0);
  function leave(event) {
    // A browser lets the mouse follow a tap, and that would touch the point once more.
    if (event.cancelable) event.preventDefault();
    if (!page.touched || (event.touches && event.touches.length)) return;
    page.touched = false;
    chart.pointer.reset(false, 0);
    tellNewest();
    markNewest(true);
  }
  ['touchend', 'touchcancel', 'mouseleave'].forEach(function (name) {
    box.addEventListener(name, leave, { passive: false });
  });
}`);

/** The price as an area over the volume as columns, coloured by the change over the timeline. */
export function getStockChartConfig(
  { prices, volumes }: PricePoints,
  timeline: number,
  changes: StockPriceChartData['stockPriceChangePData'] | undefined,
  isDarkMode: boolean,
): STOCK_OVERVIEW_CHART_CONFIG {
  const config = new STOCK_OVERVIEW_CHART_CONFIG();
  const { line, fill } = changeColors(changes?.[timelines[timeline].changeKey], isDarkMode);
  const labelStyle = {
    fontSize: fontsize[10],
    color: isDarkMode ? newColors.GREYSCALE_60 : newColors.GREYSCALE_80,
  };
  const crosshair = {
    width: 2,
    color: colors.steelGrey,
    dashStyle: 'shortdot',
    snap: false,
    // In front of the columns.
    zIndex: 4,
  };

  config.rangeSelector.selected = timeline;
  // Else the hidden buttons keep their room.
  config.rangeSelector.floating = true;
  config.navigator = { enabled: false };
  config.chart = {
    ...config.chart,
    style: { fontSize: fontsize[12], fontFamily: 'sans-serif', color: newColors.GREYSCALE_100 },
    events: { load: start },
  };
  config.yAxis = [
    {
      ...config.yAxis[0],
      min: null,
      gridLineColor: newColors.ACCENT_BLUE_10,
      opposite: false,
      labels: { align: 'right', style: labelStyle },
      crosshair,
    },
    { startOnTick: false, endOnTick: false, tickPositions: [] },
  ];
  config.xAxis = {
    crosshair,
    lineColor: newColors.ACCENT_BLUE_10,
    tickColor: newColors.ACCENT_BLUE_10,
    // A date that lacks room is left out, not cut.
    labels: { style: { ...labelStyle, textOverflow: 'none' } },
    ...(!isWithinDays(timeline) && {
      tickPixelInterval: wp(18) * getTextGrowth(),
      // Else a stock's first day is labelled with its milliseconds.
      minTickInterval: DAY,
    }),
  };
  // The values of a touched point stand above the chart.
  config.tooltip = {
    followTouchMove: true,
    formatter: pageFunction('function () { return false; }'),
  };
  config.plotOptions = {
    ...config.plotOptions,
    series: {
      animation: false,
      marker: { fillColor: newColors.WHITE, lineWidth: 0, lineColor: newColors.ACCENT_BLUE },
      events: { afterAnimate: showNewest },
      point: { events: { mouseOver: showTouched } },
    },
  };
  config.series = [
    {
      id: 'VOL',
      name: 'VOL',
      type: 'column',
      yAxis: 1,
      data: volumes,
      dataGrouping: { enabled: false },
      color: newColors.GREYSCALE_10,
      gridLineWidth: 0,
      allowPointSelect: true,
    },
    {
      id: 'LTP',
      name: 'LTP',
      type: 'area',
      data: prices,
      dataGrouping: { enabled: false },
      // Else a stock that is traded every other day has no line at all.
      connectNulls: true,
      tooltip: { valueDecimals: 1 },
      color: line,
      fillColor: {
        linearGradient: { x1: 0, y1: 0, x2: 0, y2: 1 },
        stops: [
          [0, fill],
          [1, 'rgba(255,255,255,0.0001)'],
        ],
      },
      threshold: null,
      states: { hover: { enabled: true, halo: { size: 0 } } },
      marker: {
        lineWidth: 1,
        lineColor: line,
        fillColor: newColors.WHITE,
        symbol: 'circle',
        radius: 4,
      },
    },
  ];
  return config;
}
