/*
 * Builds the option objects for the pie, line and bar charts from the table rows of a portfolio,
 * which are read by position. The line and bar configs start from copies of shared options, take
 * at most five rows and add theme colours. Formatters are handed over as source text for the
 * chart's page, so they see nothing of this module: what they print has to travel in the points or
 * categories.
 */
import { countryCurrencyConfig, writeNumber } from '@/core/country';
import { writeFixed } from '@/core/format/numbers';
import { fontsize, newColors } from '@/core/theme';
import type { TableRow } from '@/core/types';
import {
  addPortfolioSummaryBarChartConfig,
  BAR_CHART_CONFIG,
  type ChartSection,
  copyChartOptions,
  LINE_CHART_CONFIG,
  PieChartConfig,
  pageFunction,
} from '@/ui/display';

const SHOWN = 5;

const muted = (isDarkMode: boolean) =>
  isDarkMode ? newColors.GREYSCALE_60 : newColors.GREYSCALE_80;

export const getPieChartConfig = (sectors: readonly TableRow[], isDarkMode: boolean): object =>
  new PieChartConfig({
    data: sectors.map(([Type, Holding]) => ({
      Type: String(Type ?? ''),
      Holding: Holding as number,
    })),
    isDarkMode,
    showDataLabels: true,
  });

/** "Dec 2023" as "Dec '23". */
function shortPeriod(text: unknown): string {
  // A missing text is read as empty, so the label never shows the word 'undefined'.
  const [month, year = ''] = String(text ?? '').split(' ');
  return `${month} '${year.slice(-2)}`;
}

/** The net worth of the last periods. */
export function getLineChartConfigs(netWorth: readonly TableRow[], isDarkMode: boolean): object {
  const color = muted(isDarkMode);
  const grid = { lineColor: newColors.GREYSCALE_10, gridLineColor: newColors.GREYSCALE_10 };
  // The last five rows: of eight, the fourth to the eighth; of three, all three.
  const rows = netWorth.slice(-SHOWN);
  // A copy, because the sections are changed for this chart and the shared constant must stay as
  // it is for others.
  const config = copyChartOptions(LINE_CHART_CONFIG) as Record<string, ChartSection>;
  // The tooltip of the columns beside it.
  const columns = copyChartOptions(BAR_CHART_CONFIG);
  // Changes the object passed in and is called for that effect alone; only its tooltip is taken
  // over below. The points therefore carry the same extra colour and size fields as those of the
  // bar chart.
  addPortfolioSummaryBarChartConfig(columns, isDarkMode);
  return {
    ...config,
    chart: { ...config.chart, backgroundColor: newColors.GREYSCALE_0 },
    xAxis: {
      ...grid,
      categories: rows.map(([period]) => shortPeriod(period)),
      labels: { rotation: 0, align: 'center', style: { fontSize: fontsize[10], color } },
    },
    yAxis: { ...grid, title: false, labels: { style: { fontSize: fontsize[11], color } } },
    tooltip: columns.tooltip,
    series: [
      {
        lineWidth: 1.25,
        color: newColors.ACCENT_BLUE,
        dataLabels: [
          {
            formatter: pageFunction('function () { return escapeHtml(this.point.label); }'),
            style: { fontSize: fontsize[11], color: newColors.GREYSCALE_100, textOutline: 'none' },
          },
        ],
        data: rows.map(([, worth, label]) => ({
          y: worth,
          label,
          valueColor: newColors.GREYSCALE_100,
          valueSize: fontsize[12],
          labelColor: color,
          labelSize: fontsize[11],
        })),
      },
    ],
  };
}

function changeText(value: unknown): string {
  // A change may be a word, which is shown as it stands; null or undefined becomes a dash.
  if (typeof value !== 'number') return String(value ?? '-');
  return countryCurrencyConfig.countryCode === 'IND'
    ? writeNumber(value, 'en-IN', 2, 2)
    : writeFixed(value);
}

/** The holdings that have grown or shrunk most. */
export function getBarChartConfigs(
  kind: 'increase' | 'decrease',
  changes: readonly TableRow[],
  isDarkMode: boolean,
): object {
  const color = kind === 'increase' ? newColors.ACCENT_GREEN : newColors.ACCENT_RED;
  // Takes the first five as they come, without sorting, so the caller's rows must already have the
  // largest changes in front.
  const shown = changes.slice(0, SHOWN);
  const config = copyChartOptions(BAR_CHART_CONFIG);
  addPortfolioSummaryBarChartConfig(config, isDarkMode);
  // The bar options have two horizontal axes: the first gets the names of the stocks, the second
  // the changes as text. Both are filled from the same five rows, so name, change and bar line up
  // by index.
  const [bottom, top] = config.xAxis;
  Object.assign(bottom, { categories: shown.map(([name]) => name) });
  // Each category is an object, not a string, so that the formatter can read both text and colour
  // from this.value. The colour follows the sign of the value, with 0 counted as green, while the
  // bars take the colour of the kind.
  Object.assign(top, {
    categories: shown.map(([, value]) => ({
      x: changeText(value),
      color:
        typeof value === 'number' && value >= 0 ? newColors.ACCENT_GREEN : newColors.ACCENT_RED,
    })),
    labels: {
      ...(top.labels as object),
      useHTML: true,
      formatter: pageFunction(`function () {
        return '<span style="color:' + escapeHtml(this.value.color) + '">' + escapeHtml(this.value.x) + '%</span>';
      }`),
    },
  });
  // Assigned into the existing series, so that the settings it has from the shared options remain,
  // apart from color and data.
  Object.assign(config.series[0], {
    color,
    data: shown.map(([, value]) => ({
      // The chart takes no text, such as that of a change that nobody knows.
      y: typeof value === 'number' ? value : null,
      color,
      valueColor: color,
      valueSize: fontsize[13],
      labelColor: muted(isDarkMode),
      labelSize: fontsize[10],
    })),
  });
  return config;
}
