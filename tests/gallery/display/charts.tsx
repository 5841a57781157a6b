/*
 * Feeds the app's chart configurations with fixed numbers and draws them through the chart
 * components. The helper functions return a new or copied configuration per call, because the
 * series and axes are filled in afterwards; most samples then pass it to Card. One sample takes
 * another path: it turns a configuration into a drawing, then into an HTML page, and shows that
 * page in a frame. Colours that depend on the theme come from useIsDark, which is read while a
 * sample renders.
 */
import { createElement } from 'react';
import { View } from 'react-native';
import { fontsize, hp, newColors, wp } from '@/core/theme';
import { chartPageHtml } from '@/platform/chartPageHtml';
import {
  addPortfolioSummaryBarChartConfig,
  BAR_CHART_CONFIG,
  BarChartWithIndicator,
  CHART_OPTIONS,
  ChartCard,
  ChartThumbnail,
  ColoredBar,
  ColumnChartConfig,
  CompareFactor,
  copyChartOptions,
  Divider,
  GainersLosersChartConfig,
  HeatmapChartConfig,
  HoldingColumnChartConfig,
  InsightComponent,
  LINE_CHART_CONFIG,
  LineChartThumbnailConfig,
  PieChartConfig,
  PriceEstimateChartConfig,
  pageFunction,
  RecommendationsChartConfig,
  SparklineChart,
  STOCK_OVERVIEW_CHART_CONFIG,
  StackBarChartConfig,
  StockChart,
  SVChartView,
} from '@/ui/display';
import { toDrawing } from '@/ui/display/charts/chartOptions';
import { PAGE_SCRIPT } from '@/ui/display/charts/pageScript';
import { useIsDark } from '@/ui/widgets/useIsDark';
import { LONG } from './cards';

const DAY = 86_400_000;
/**
 * One point per day from 1 January 2024 in UTC, as [milliseconds, price]. Two sine waves make the
 * curve repeatable, and dividing by 10 after rounding leaves one decimal. Day 0 gives 1000 / 10 =
 * 100; since the waves add at most 390 either way, prices stay between 61 and 139.
 */
const prices = Array.from({ length: 900 }, (_, day) => [
  Date.UTC(2024, 0, 1) + day * DAY,
  Math.round(1000 + 300 * Math.sin(day / 60) + 90 * Math.sin(day / 7)) / 10,
]);

/**
 * The sign of the change picks the colour, and zero counts as a gain: −2.1 is red, 0 is green. The
 * area comes from value alone, which runs from 1 to 40, so there are tiles with little room for a
 * label.
 */
const heatmap = [
  ['Banking and Finance', 40, 1.24],
  ['IT', 30, -2.1],
  ['Pharmaceuticals & Biotechnology', 18, 0],
  [LONG, 9, 0.4],
  ['Oil & Gas', 16, -0.3],
  ['Cement', 6, 3.3],
  ['Media', 1, -4.2],
].map(([name, value, change]) => ({
  name: String(name),
  value,
  param_value: Number(change),
  disp_value: `${change}%`,
  color: Number(change) < 0 ? '#fc5a5a' : '#00a25b',
}));

/**
 * Selects a range by its zero-based position. The sample passes 3 and names "3M" as the starting
 * pill, which is entry 3 of its timeline, so the two must change together.
 */
function priceChart(selected: number) {
  const config = new STOCK_OVERVIEW_CHART_CONFIG();
  config.rangeSelector.selected = selected;
  config.navigator = { enabled: false };
  // Both series reuse the same points; the columns sit on the second y axis so that they do not
  // share a scale with the price. A null threshold lets the area fill down to the bottom of the
  // plot instead of to zero.
  config.series = [
    { name: 'VOL', type: 'column', yAxis: 1, color: newColors.GREYSCALE_10, data: prices },
    {
      name: 'LTP',
      type: 'area',
      data: prices,
      color: newColors.ACCENT_GREEN,
      fillColor: {
        linearGradient: { x1: 0, y1: 0, x2: 0, y2: 1 },
        stops: [
          [0, 'rgba(0,162,91,0.5)'],
          [1, 'rgba(255,255,255,0.0001)'],
        ],
      },
      threshold: null,
    },
  ];
  // Null leaves the lower limit to be worked out from the data, which here never comes near zero.
  config.yAxis[0].min = null;
  // The functions are passed as source text. They use names such as chart, formatDate and
  // FONT_SIZES that this module does not define, so those must exist where the text runs, and a
  // misspelt name escapes the type checker.
  config.tooltip = {
    useHTML: true,
    positioner: pageFunction('function () { return { x: chart.plotLeft, y: chart.plotTop }; }'),
    formatter: pageFunction(
      `function () {
        return '<b style="color:' + COLOR_PALETTE.GREYSCALE_100 + ';font-size:' + FONT_SIZES[12] + 'px">' +
          formatDate('%e %b %Y', this.x) + ' ' + formatNumber(this.y, 1) + '</b>';
      }`,
    ),
  };
  return config;
}

function estimates(isDarkMode: boolean) {
  const config = new PriceEstimateChartConfig({ isDarkMode });
  config.xAxis.categories = ["MAR '23", "MAR '24", "MAR '25", "MAR '26"];
  // Values match the four categories by position, and null leaves a gap. The first line ends at
  // MAR '24, where the estimate begins, so both have a point there. On the x axis the zone covers
  // positions below 1, which gives the start of the band a different colour from the rest.
  config.series = [
    { name: 'Current EPS', type: 'line', color: newColors.ACCENT_BLUE, data: [12, 18, null, null] },
    {
      name: 'Estimate',
      type: 'line',
      dashStyle: 'LongDash',
      color: newColors.ACCENT_PINK,
      data: [null, 17, 21, 26],
    },
    {
      name: 'Range',
      type: 'arearange',
      color: newColors.ACCENT_BLUE_0,
      enableMouseTracking: false,
      marker: { enabled: false },
      data: [
        [10, 14],
        [14, 20],
        [16, 25],
        [19, 33],
      ],
      zoneAxis: 'x',
      zones: [{ value: 1, color: newColors.ACCENT_BLUE_10 }],
    },
  ];
  return config;
}

function recommendations(isDarkMode: boolean) {
  const config = new RecommendationsChartConfig({ isDarkMode });
  const levels = [
    { name: 'Sell', y: 2, color: newColors.ACCENT_RED_35 },
    { name: 'Hold', y: 5, color: newColors.ACCENT_YELLOW_60 },
    { name: 'Strong Buy', y: 9, color: newColors.ACCENT_GREEN },
  ];
  // The first axis uses objects as categories because its label needs both number and colour; the
  // formatter below reads them as this.value.x and this.value.color. Renaming a key here means
  // changing that text too.
  config.xAxis[0].categories = levels.map(({ y, color }) => ({ x: y, color }));
  // Spreading the present labels first keeps their other settings; only the formatter is replaced.
  config.xAxis[0].labels = {
    ...(config.xAxis[0].labels as object),
    formatter: pageFunction(
      `function () { return '<span style="color:' + this.value.color + '">' + this.value.x + '</span>'; }`,
    ),
  };
  config.xAxis[1].categories = levels.map(({ name }) => name);
  config.series = [
    {
      name: 'Recommendations',
      data: levels.map((level) => ({ ...level, custom: { valueSize: fontsize[13] } })),
    },
  ];
  return config;
}

function portfolioBars(isDarkMode: boolean) {
  // The writes below reach into nested axes and series, so they need a copy. Made on
  // BAR_CHART_CONFIG itself, they would leak into whatever else uses it.
  const config = copyChartOptions(BAR_CHART_CONFIG);
  // The return value is dropped: the call is relied on to change config in place.
  addPortfolioSummaryBarChartConfig(config, isDarkMode);
  const names = ['ALPHA', 'BETA', 'GAMMA'];
  config.xAxis[0].categories = names;
  config.xAxis[1].categories = ['12.5', '-4', '0'];
  config.series[0].color = newColors.ACCENT_BLUE;
  // Names and values pair by index, so −4 belongs to BETA. The second axis repeats the same
  // numbers as texts and must keep this order.
  config.series[0].data = [12.5, -4, 0].map((y, index) => ({
    y,
    name: names[index],
    valueColor: newColors.ACCENT_BLUE,
  }));
  return config;
}

function labelledLine() {
  // LINE_CHART_CONFIG also serves the thumbnails further down, so this sample fills a copy.
  const config = copyChartOptions(LINE_CHART_CONFIG);
  config.xAxis.categories = ['Q1', 'Q2', 'Q3'];
  config.series[0].data = [
    { y: 3, label: '3 Cr' },
    { y: 0, label: '0' },
    { y: -2, label: '-2 Cr' },
  ];
  return config;
}

const chart = { height: hp(30), width: wp(93) };

/** The page that a phone's web view gets, in a frame. */
function PhonePage({ isDark }: { isDark: boolean }) {
  const drawing = toDrawing(estimates(isDark), CHART_OPTIONS, false, {
    dark: isDark,
    fontFamily: 'sans-serif',
  });
  const html = chartPageHtml({
    parts: ['more'],
    script: PAGE_SCRIPT,
    drawing,
    background: newColors.GREYSCALE_0,
  });
  // A phone's web view supplies this object, but a frame in a browser does not. Without the stub,
  // a page script that posts a message would fail on an undefined object.
  const bridge = 'window.ReactNativeWebView = { postMessage: function () {} };';
  // The stub goes in directly after the opening head tag so that it exists before later scripts
  // run. Passing a function to replace inserts the text literally, with no special meaning for
  // dollar signs. An iframe is a browser element, so this sample works on the web alone.
  return createElement('iframe', {
    title: 'Chart page',
    srcDoc: html.replace('<head>', () => `<head><script>${bridge}</script>`),
    style: { ...chart, border: 0 },
  });
}

/**
 * Any property besides config is collected into chartMoreOptions: writing heatmap and treemap on a
 * Card passes { heatmap: true, treemap: true }.
 */
const Card = ({ config, ...more }: { config: object; [name: string]: unknown }) => (
  <ChartCard chartStyle={chart} chartConfig={config} chartMoreOptions={more} />
);

/**
 * Several entries call the hook useIsDark, so they must run during a component's render and call
 * it the same number of times on each render.
 */
export const Charts = {
  'Price chart with pills': () => (
    <StockChart
      chartConfig={priceChart(3)}
      chartTimeline={['1D', '1W', '1M', '3M', '6M', '1Y', 'MAX']}
      initialSelectedTimeline="3M"
    />
  ),
  'Estimate chart': () => <Card config={estimates(useIsDark())} more />,
  'Chart page of a phone': () => <PhonePage isDark={useIsDark()} />,
  'Recommendation columns': () => <Card config={recommendations(useIsDark())} more />,
  'Heat map': () => <Card config={new HeatmapChartConfig(heatmap)} heatmap treemap />,
  'Stacked bars': () => (
    <SVChartView
      style={{ height: hp(40) }}
      options={CHART_OPTIONS}
      config={
        new StackBarChartConfig({
          categories: ['Large Cap', 'Small & Micro Cap', 'One < Two'],
          series: [
            { name: 'Gainers', color: '#00a25bff', data: [12, 1, 0] },
            { name: 'Losers', color: '#fc5a5aff', data: [4, 60, null] },
          ],
        })
      }
    />
  ),
  'Gainers and losers': () => (
    <Card
      config={
        new GainersLosersChartConfig({
          isDarkMode: useIsDark(),
          data: [
            { name: 'Alpha Industries', value: 12.4 },
            { name: LONG, value: 7 },
            { name: 'Nil', value: 0 },
            { name: 'Missing' },
            { name: 'Gamma & Sons', value: -9.1 },
          ],
        })
      }
    />
  ),
  // The holdings add up to 95.5, not 100, and the last entry has none. The slice of 0.5 tests a
  // label with almost no room.
  Donut: () => (
    <Card
      config={
        new PieChartConfig({
          isDarkMode: useIsDark(),
          showDataLabels: true,
          data: [
            { Type: 'Banking and Finance', Holding: 41 },
            { Type: 'Oil & Gas', Holding: 22 },
            { Type: LONG, Holding: 17 },
            { Type: 'Software', Holding: 9 },
            { Type: 'Cement', Holding: 6 },
            { Type: 'Media', Holding: 0.5 },
            { Type: 'Missing' },
          ],
        })
      }
    />
  ),
  // Covers a positive, a negative, a zero and an absent value; FY23 alone brings its own tooltip
  // text.
  Columns: () => (
    <Card
      config={
        new ColumnChartConfig({
          isDarkMode: useIsDark(),
          data: [
            { name: 'FY22', value: 4 },
            { name: 'FY23', value: -2, tooltipLabel: 'Year to March 2023' },
            { name: 'FY24', value: 0 },
            { name: 'FY25' },
          ],
        })
      }
    />
  ),
  'Holding columns': () => (
    <Card
      config={
        new HoldingColumnChartConfig({
          isDarkMode: useIsDark(),
          series1: [51.2, 50.9, null, 49],
          categories: ["Mar '24", "Jun '24", "Sep '24", "Dec '24"],
        })
      }
    />
  ),
  'Holding columns, pledged': () => (
    <Card
      config={
        new HoldingColumnChartConfig({
          isDarkMode: useIsDark(),
          series1: [51.2, 50.9, 50],
          series2: [5, 0, 1.5],
          categories: ["Mar '24", "Jun '24", "Sep '24"],
        })
      }
    />
  ),
  'Portfolio bars': () => (
    <BarChartWithIndicator
      ChartData={[{}]}
      ChartLabel="top 3 holdings"
      config={portfolioBars(useIsDark())}
    />
  ),
  'Labelled line': () => <Card config={labelledLine()} />,
  'No data at all': () => (
    <View>
      <Card config={new PieChartConfig({ isDarkMode: useIsDark() })} />
      <Card config={new ColumnChartConfig({ isDarkMode: useIsDark() })} />
      <Card config={new HeatmapChartConfig()} heatmap treemap />
    </View>
  ),
  'Sparklines, and the engine beside them': () => (
    <View>
      {[
        [100, 101, 103, 102, 105],
        [1000, 1300, 900, 1250, 1180],
        [-3, 4, 1],
        [3, null, 5, 4],
        [7, 7],
        [],
      ].map((data, index) => {
        // One object feeds both drawings, so a difference between neighbours comes from the
        // drawing and not the data. The lists include a gap, an empty list and a flat pair: 7 and
        // 7 span a range of zero, which a scale must not divide by.
        const line = { data, color: newColors.ACCENT_GREEN };
        return (
          <View key={index} style={{ flexDirection: 'row', width: wp(70) }}>
            <SparklineChart chartData={line} />
            <ChartThumbnail
              config={new LineChartThumbnailConfig(line)}
              option={LINE_CHART_CONFIG}
            />
          </View>
        );
      })}
      <SparklineChart />
    </View>
  ),
  'Small widgets': () => (
    <View style={{ gap: 8 }}>
      <View style={{ backgroundColor: newColors.ACCENT_NAVY_BLUE, padding: 8, gap: 8 }}>
        <ColoredBar Gainers={3} Losers={1} />
        <ColoredBar Gainers={0} Losers={0} />
        <ColoredBar Gainers={0} Losers={2} />
      </View>
      <InsightComponent insightType="Positive" insightText="Revenue grew for six quarters" />
      <InsightComponent insightType="negative" insightText={LONG} />
      <InsightComponent insightText="" />
      <CompareFactor color={newColors.ACCENT_BLUE} name="Promoters" />
      <CompareFactor name="My portfolio" />
      <Divider />
      <BarChartWithIndicator EnableLoader LoadingProgress LoaderColor={newColors.ACCENT_BLUE} />
    </View>
  ),
};
