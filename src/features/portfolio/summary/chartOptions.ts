import { countryCurrencyConfig } from '@/core/country';
import { formatNumberToCurrency, roundNumber } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { colors, fontsize, newColors, typographyStyles } from '@/core/theme';
import type { CountryScreenConfig } from '@/core/types';
import { getCountryConfigValues } from '@/core/utils';
import {
  addPortfolioSummaryBarChartConfig,
  BAR_CHART_CONFIG,
  copyChartOptions,
  pageFunction,
} from '@/ui/display';
import {
  type AllocationStock,
  type AnalysisBar,
  codeOf,
  type PortfolioStatistic,
} from './analyser';

/** The market's index among the holdings, whatever its name in the country. */
const BENCHMARK_CODE = 'NIFTY50';

export const getNiftyColor = (isDarkMode: boolean): string =>
  isDarkMode ? '#bebfc2' : newColors.GREYSCALE_100;

interface Column {
  name: unknown;
  value: unknown;
  /** Above the column. */
  top: unknown;
  color: string;
  more?: object;
}

interface Look {
  isDarkMode: boolean;
  /** Behind the figure above each column. */
  unit?: string;
  valueSize?: number;
  labelSize?: number;
}

const TOP_LABEL = pageFunction(`function () {
  return '<span style="color:' + escapeHtml(this.value.color) + '">' + escapeHtml(this.value.x) + '</span>';
}`);

/** Columns with their names below and their figures above. */
function columnChart(columns: readonly Column[], look: Look) {
  const { isDarkMode, unit = '', valueSize = fontsize[13], labelSize = fontsize[10] } = look;
  const config = copyChartOptions(BAR_CHART_CONFIG);
  addPortfolioSummaryBarChartConfig(config, isDarkMode);
  const [bottom, top] = config.xAxis;
  Object.assign(bottom, { categories: columns.map(({ name }) => name) });
  Object.assign(top, {
    categories: columns.map(({ top: x, color }) => ({ x: x == null ? '-' : `${x}${unit}`, color })),
    labels: { ...(top.labels as object), rotation: 0, useHTML: true, formatter: TOP_LABEL },
  });
  Object.assign(config.series[0], {
    color: colors.primary_color,
    data: columns.map(({ value, color, more }) => ({
      y: value,
      color,
      valueColor: color,
      valueSize,
      labelColor: isDarkMode ? newColors.GREYSCALE_60 : newColors.GREYSCALE_80,
      labelSize,
      ...more,
    })),
  });
  return config;
}

/** What gained and lost most over one period. */
export const getPeriodChart = (bars: readonly AnalysisBar[], isDarkMode: boolean): object =>
  columnChart(
    bars.map((bar) => {
      const name = codeOf(bar);
      const { changeP } = bar;
      const change = Number(changeP) >= 0 ? newColors.ACCENT_GREEN : newColors.ACCENT_RED;
      const color = name === BENCHMARK_CODE ? getNiftyColor(isDarkMode) : change;
      return { name, value: changeP, top: roundNumber(changeP), color };
    }),
    { isDarkMode, unit: '%' },
  );

/** One measure of the portfolio beside that of the market's index. */
export function getStatisticChart(
  { portfolio, nifty50 }: PortfolioStatistic,
  { BENCHMARK_INDEX, PORTFOLIO_CHART_LEGENDS = [] }: CountryScreenConfig,
  isDarkMode: boolean,
): object {
  const [own, benchmark] = PORTFOLIO_CHART_LEGENDS;
  const columns = [
    { name: own, value: portfolio, top: roundNumber(portfolio), color: newColors.ACCENT_PINK },
    {
      name: benchmark,
      value: nifty50,
      top: roundNumber(nifty50),
      color: getNiftyColor(isDarkMode),
    },
  ];
  return columnChart(columns.slice(0, BENCHMARK_INDEX ? 2 : 1), { isDarkMode });
}

/** The steps of an axis of amounts, in the format that the user chose for them. */
const AMOUNT_LABEL = pageFunction(`function () {
  var options = this.axis.options;
  var value = this.value;
  if (!value) return value;
  if (options.customFormatterValue !== 'default') {
    return options.customFormatterValue
      ? value / options.customFormatterValue + ' ' + escapeHtml(options.customFormatterLabel)
      : value + ' ';
  }
  var steps = options.activeCountryCode === 'IND'
    ? [[1e9, 1e7, 'Cr'], [1e7, 1e5, 'L'], [1e5, 1e3, 'K']]
    : [[1e9, 1e9, 'B'], [1e6, 1e6, 'M'], [1e3, 1e3, 'K']];
  for (var at = 0; at < steps.length; at += 1) {
    if (value >= steps[at][0]) return value / steps[at][1] + ' ' + steps[at][2];
  }
  return value + ' ';
}`);

/** What the formatter of the steps reads off its axis. */
function amountAxis(priceFormat: string) {
  const types = getCountryConfigValues()?.PRICE_FORMAT_TYPES ?? [];
  const chosen = types.find(({ key }) => key === priceFormat) ?? types[0];
  return {
    activeCountryCode: countryCurrencyConfig.countryCode,
    customFormatterValue: priceFormat === 'default' || !priceFormat ? 'default' : chosen?.value,
    customFormatterLabel: chosen?.key,
  };
}

function allocationChart(columns: readonly Column[], priceFormat: string, look: Look) {
  const config = columnChart(columns, look);
  const color = newColors.ACCENT_BLUE;
  Object.assign(config.series[0], {
    color,
    allowPointSelect: true,
    states: { select: { color, borderColor: null } },
  });
  // Amounts are wide: where they have no room side by side, they stand upright, and none is cut.
  const upright = { rotation: undefined, autoRotation: [-90], useHTML: false };
  Object.assign(config.xAxis[1].labels as object, upright);
  Object.assign(config.yAxis, amountAxis(priceFormat));
  Object.assign(config.yAxis.labels as object, { formatter: AMOUNT_LABEL });
  return config;
}

const shortAmount = (value: unknown) => formatNumberToCurrency(value, true, false, false, true);

/** How the money spreads over the largest holdings. */
export const getAllocationChart = (
  stocks: readonly AllocationStock[],
  priceFormat: string,
  isDarkMode: boolean,
): object =>
  allocationChart(
    stocks.map((stock) => ({
      name: codeOf(stock),
      value: stock.currentValue,
      top: shortAmount(stock.currentValue),
      color: newColors.ACCENT_BLUE,
    })),
    priceFormat,
    { isDarkMode },
  );

export interface FundAllocation {
  /** Stars, or "unrated". */
  rating: string;
  currentValue?: number;
  numMF?: number;
}

const STARS = pageFunction(`function () {
  var rating = escapeHtml(this.value);
  return this.value === 'unrated' ? rating : rating + '<span style="color:#f7941e">★</span>';
}`);

const FUND_COUNT = pageFunction(`function () {
  return this.point.mf > 0 ? escapeHtml(this.point.mf) + ' MFs' : '';
}`);

/** The part of the highest column that a count takes. */
const ROOM_FOR_COUNT = 0.25;

/** From the top of a low column the count would run into the stars below. */
const standOnFoot = () => ({ verticalAlign: 'bottom', style: { color: newColors.GREYSCALE_100 } });

/** How the money in funds spreads over their ratings. */
export function getFundAllocationChart(
  rows: readonly FundAllocation[],
  priceFormat: string,
  isDarkMode: boolean,
): object {
  const highest = Math.max(...rows.map(({ currentValue }) => toNumber(currentValue) || 0));
  const config = allocationChart(
    rows.map(({ rating, currentValue, numMF }) => ({
      name: rating,
      value: currentValue,
      top: shortAmount(currentValue),
      color: newColors.ACCENT_BLUE,
      more: {
        mf: numMF,
        ...((toNumber(currentValue) || 0) < highest * ROOM_FOR_COUNT && {
          dataLabels: standOnFoot(),
        }),
      },
    })),
    priceFormat,
    { isDarkMode, valueSize: fontsize[12], labelSize: fontsize[11] },
  );
  Object.assign(config.xAxis[0].labels as object, { useHTML: true, formatter: STARS });
  Object.assign(config.yAxis.labels as object, {
    style: { ...typographyStyles.semiBold[13], color: newColors.GREYSCALE_100 },
  });
  Object.assign(config.series[0], {
    dataLabels: [
      {
        enabled: true,
        inside: true,
        overflow: 'none',
        crop: false,
        align: 'center',
        verticalAlign: 'top',
        rotation: -90,
        formatter: FUND_COUNT,
        style: { color: '#000000', fontSize: '12px', fontWeight: '500', textOutline: 'none' },
      },
    ],
  });
  return config;
}
