/*
 * Builds option objects for the chart engine from plain data and the theme. BasicConfig switches
 * the extras off, and the classes that extend it replace whole sections after `super()`.
 * Formatters and event handlers are script text wrapped by `pageFunction`, since they run in the
 * chart page: they can't reach variables of this module, only values written into the text, fields
 * carried by the points, and page helpers such as `twoLines` and `escapeHtml`. That is why points
 * bring their own tooltip sizes and colours.
 */
import { escapeHtml } from '@/core/escape';
import { colorList, fontsize, hp, newColors, typographyStyles, wp } from '@/core/theme';
import { type ChartOptions, type ChartSection, figure, pageFunction } from './chartOptions';
import { type BarTemplate, responsiveFontSize } from './templates';

/** A point with its own tooltip styling, so that one formatter serves every chart that uses it. */
export interface StyledChartPoint extends ChartSection {
  /**
   * Null stands for a value that is not known, which is different from 0.
   */
  y: number | null;
  name?: string;
  /** Of the bar or slice; the series' colour where it is missing. */
  color?: string;
  valueColor?: string;
  valueSize?: number;
  labelColor?: string;
  labelSize?: number;
  /**
   * Shown in place of the category by a formatter made with `labelAndValue('tooltipLabel')`.
   */
  tooltipLabel?: string;
  tooltipName?: string;
  /**
   * The real value where `y` was raised for drawing; the pie's tooltip writes null as "-".
   */
  tooltipY?: number | null;
}

export interface HeatmapItem {
  name?: string | null;
  /**
   * Its sign chooses the group of the tile; null counts as 0 and so falls among the gainers.
   */
  param_value?: number | null;
  disp_value?: string | null;
  /** The server's own HTML for the tile. */
  formatted_html?: string;
  /**
   * A number here marks the entry as a group, which `heatmapPoint` passes through without a parent
   * or label texts. Ordinary tiles must leave it out.
   */
  sortIndex?: number;
}

const mutedText = (isDarkMode: boolean): string =>
  isDarkMode ? newColors.GREYSCALE_60 : newColors.GREYSCALE_80;

/**
 * These field names are the ones that the tooltip formatters read from a point, so the result is
 * spread straight into it.
 */
const tooltipLook = (isDarkMode: boolean) => ({
  valueSize: fontsize[13],
  labelSize: fontsize[10],
  labelColor: mutedText(isDarkMode),
});

/** The box that every tooltip of a card is drawn in. */
const cardTooltip = (formatter?: string): ChartSection => ({
  useHTML: true,
  backgroundColor: newColors.GREYSCALE_0,
  borderRadius: wp(4.27),
  padding: 0,
  shadow: { color: 'rgba(70, 70, 70, 0.2)', width: 6, offsetX: 1, offsetY: 2 },
  ...(formatter && { formatter: pageFunction(formatter) }),
});

/** On a dark card the shadow does not show: a border takes its place. */
const darkBorder = (isDarkMode: boolean): ChartSection => ({
  borderWidth: isDarkMode ? 1.5 : 0,
  borderColor: newColors.GREYSCALE_10,
});

/** Sizes and label colour come from the point's `custom` record. */
const keyAndValue = (labelColor: string) => `function () {
  var point = this.point || this;
  var custom = point.options.custom || {};
  return twoLines(escapeHtml(point.name || point.category), escapeHtml(point.y), {
    labelSize: custom.labelSize || 11,
    labelColor: custom.labelColor || '${labelColor}',
    valueSize: custom.valueSize || 13,
    valueColor: point.color
  }, '8px');
}`;

/** The label comes from the first of the named fields that the point has; then its category. */
const labelAndValue = (field?: string) => `function () {
  var point = this.point || this;
  return twoLines(escapeHtml(${field ? `point.${field} || ` : ''}point.category), escapeHtml(point.y), {
    labelSize: point.labelSize || 11,
    labelColor: point.labelColor,
    valueSize: point.valueSize || 13,
    valueColor: point.valueColor
  });
}`;

/**
 * A function rather than a constant, so that each config owns its frame and a change to one chart
 * does not reach another.
 */
const chartFrame = (): ChartSection => ({
  styledMode: false,
  pinchType: null,
  animation: false,
  backgroundColor: newColors.GREYSCALE_0,
});

/**
 * Starts with navigator, legend, credits, scrollbar and exporting off. A subclass that assigns a
 * section drops this default as a whole, which is why each new `chart` spreads `chartFrame()`
 * again.
 */
export class BasicConfig implements ChartOptions {
  [section: string]: unknown;
  chart: ChartSection = chartFrame();
  navigator: ChartSection = { enabled: false };
  legend: ChartSection = { enabled: false };
  credits: ChartSection = { enabled: false };
  scrollbar: ChartSection = { enabled: false };
  exporting: ChartSection = { enabled: false };
  title: ChartSection = { text: '' };
  tooltip: ChartSection = {};
  plotOptions: Record<string, ChartSection> = {};
  series: ChartSection[] = [];
}

interface ThemedInput {
  isDarkMode: boolean;
}

/** The frame of an estimate chart: the caller adds categories, series and a tooltip formatter. */
export class PriceEstimateChartConfig extends BasicConfig {
  xAxis: ChartSection;
  yAxis: ChartSection;

  constructor({ isDarkMode }: ThemedInput) {
    super();
    // One object serves both axes: changing a label option in place on one axis changes the other
    // as well.
    const labels = { style: { ...typographyStyles.semiBold[10], color: mutedText(isDarkMode) } };
    this.chart = { ...chartFrame(), title: '', marginTop: hp(0.99) };
    // Shared, so one tooltip covers the points of every series at a category. It has no formatter
    // yet; the one that the caller adds receives the points together.
    this.tooltip = {
      ...cardTooltip(),
      borderWidth: 0,
      shared: true,
      crosshairs: { color: newColors.ACCENT_BLUE_0, zIndex: -1 },
    };
    this.xAxis = { lineColor: newColors.ACCENT_BLUE_10, labels, categories: [] };
    this.yAxis = { title: { text: '' }, gridLineColor: newColors.ACCENT_BLUE_10, labels };
  }
}

/** The frame of the recommendation columns: the caller adds categories and the series. */
export class RecommendationsChartConfig extends BasicConfig {
  xAxis: ChartSection[];
  yAxis: ChartSection = { visible: false };

  constructor({ isDarkMode }: ThemedInput) {
    super();
    this.chart = { ...chartFrame(), title: '', type: 'column' };
    // Two label rows over the same columns. `linkedTo: 0` ties the second axis to the scale of the
    // first, so its categories must follow the same order as those of the first.
    this.xAxis = [
      {
        categories: [],
        lineColor: 'transparent',
        crosshair: { color: newColors.ACCENT_BLUE_02 },
        labels: { useHTML: true, style: { ...typographyStyles.semiBold[12] } },
      },
      {
        categories: [],
        lineColor: 'transparent',
        margin: 0,
        linkedTo: 0,
        labels: {
          // In large text names take two lines: cut, "Strong Buy" and "Strong Sell" would be the same.
          // The engine breaks lines only where it may not turn the names; an angle of 0 counts as one.
          autoRotation: false,
          padding: 0,
          style: { fontSize: fontsize[11], color: mutedText(isDarkMode), lineClamp: 2 },
        },
      },
    ];
    // With both paddings at 0 a single series fills the full width of each category.
    this.plotOptions = {
      column: { pointPadding: 0, borderWidth: 0, groupPadding: 0, shadow: false },
    };
    // `keyAndValue` reads label and value sizes from the point's `custom` record and falls back to
    // 11 and 13, so points without that record still get a readable tooltip.
    this.tooltip = { ...cardTooltip(keyAndValue(mutedText(isDarkMode))), borderWidth: 0 };
  }
}

const HEATMAP_NAME_LENGTH = 15;

/**
 * Turns an item into a tile. A change of 1.2 with "1.2%" goes to the gainers as "+1.2%"; -0.5 with
 * "-0.5%" goes to the losers unchanged. A change of 0 or null lands among the gainers without a
 * plus sign. A name of 20 characters keeps its first 15 and gets "...", while `tooltipText` holds
 * the full one.
 */
const heatmapPoint = (item: HeatmapItem): HeatmapItem & ChartSection => {
  // Groups leave here without `tooltipText`, and `writeOnTiles` relies on that: it labels only
  // points that have the field.
  if (typeof item.sortIndex === 'number') return { ...item };
  const name = item.name ?? '';
  const shown = item.disp_value ?? '';
  const change = item.param_value ?? 0;
  return {
    ...item,
    parent: change < 0 ? 'ngtv-container' : 'pstv-container',
    tooltipText: name,
    name: name.length > HEATMAP_NAME_LENGTH ? `${name.slice(0, HEATMAP_NAME_LENGTH)}...` : name,
    disp_value: shown && change > 0 ? `+${shown}` : shown,
  };
};

/**
 * Writes the names onto the tiles. The engine's own labels are measured one after the other, which
 * takes ten times as long as all of the drawing; here the page lays them out once. A label that is
 * higher or wider than its tile goes: half a figure would be a wrong one.
 */
const writeOnTiles = `function () {
  var chart = this;
  if (chart.tileLabels) chart.tileLabels.remove();
  var layer = document.createElement('div');
  // Safari draws whatever is positioned or clipped in here over the hint, so neither is used.
  layer.style.cssText = 'display:grid;place-items:start;pointer-events:none;text-align:center';
  layer.innerHTML = chart.series[0].points.map(function (point) {
    var tile = point.shapeArgs;
    var isTile = tile && point.tooltipText !== undefined;
    if (!isTile || tile.width < 30 || tile.height < 24) return '';
    return '<div style="grid-area:1/1;display:flex;flex-direction:column;justify-content:center;' +
      'margin:' + (chart.plotTop + tile.y) + 'px 0 0 ' + (chart.plotLeft + tile.x) + 'px;' +
      'width:' + tile.width + 'px;height:' + tile.height + 'px;color:' + chart.renderer.getContrast(point.color) + '">' +
      (point.formatted_html ||
        '<span class="tile-name" style="align-self:center;width:min-content;font-weight:600;line-height:1.15;font-size:13px">' + escapeHtml(point.name) + '</span>' +
        '<span style="font-size:10.5px">' + escapeHtml(point.disp_value) + '</span>') + '</div>';
  }).join('');
  chart.tileLabels = layer;
  if (chart.tooltip.outside) {
    layer.style.cssText += ';position:absolute;top:0;left:0';
    chart.container.appendChild(layer);
  } else {
    // A hint that is part of the drawing has to lie over the names: they become part of it, too.
    chart.tileLabels = chart.renderer.createElement('foreignObject')
      .attr({ width: chart.chartWidth, height: chart.chartHeight, zIndex: 7 })
      .css({ pointerEvents: 'none' }).add().element;
    chart.tileLabels.appendChild(layer);
  }
  var names = [].slice.call(layer.querySelectorAll('.tile-name'));
  // As large as the longest word allows.
  names.map(function (name) {
    return Math.max(8, Math.min(13, 13 * (name.parentNode.clientWidth - 6) / name.offsetWidth));
  }).forEach(function (size, at) {
    names[at].style.fontSize = size + 'px';
    names[at].style.width = 'auto';
  });
  [].filter.call(layer.children, function (label) {
    return label.scrollHeight > label.clientHeight || label.scrollWidth > label.clientWidth;
  }).forEach(function (label) { label.remove(); });
}`;

/** Tiles in a group of gainers and one of losers. */
export class HeatmapChartConfig extends BasicConfig {
  /**
   * Without items the series still holds its two groups and no tiles.
   */
  constructor(items?: readonly HeatmapItem[]) {
    super();
    // The render event fires after the first drawing and after each redraw, so the labels follow
    // the tiles to new positions. `writeOnTiles` removes its previous layer first; otherwise the
    // names would pile up.
    this.chart = {
      ...chartFrame(),
      type: 'treemap',
      events: { render: pageFunction(writeOnTiles) },
    };
    // The engine's labels stay off here and on the group level, because `writeOnTiles` puts its
    // own over the tiles; switching them on would show names twice.
    this.plotOptions = {
      treemap: {
        animation: false,
        colorAxis: false,
        layoutAlgorithm: 'squarified',
        borderRadius: wp(2.13),
        borderWidth: wp(1.07),
        borderColor: newColors.GREYSCALE_0,
        states: { hover: { borderColor: 'transparent' } },
        dataLabels: { enabled: false },
      },
    };
    // The ids of the two groups must match the `parent` values that `heatmapPoint` hands out. The
    // groups pass through the same function and are told apart by `sortIndex`.
    this.series = [
      {
        type: 'treemap',
        animation: false,
        levels: [
          { level: 1, dataLabels: { enabled: false }, borderWidth: 0, levelIsConstant: false },
        ],
        data: [
          ...(items ?? []),
          { id: 'pstv-container', name: 'positive', sortIndex: 0 },
          { id: 'ngtv-container', name: 'negative', sortIndex: 1 },
        ].map(heatmapPoint),
      },
    ];
    // `outside` also steers `writeOnTiles`: with it the names are a plain layer over the drawing,
    // without it they become part of the drawing. The cut to seven characters keeps the "#rrggbb"
    // part of a colour and drops an alpha part behind it.
    this.tooltip = {
      ...cardTooltip(`function () {
        var point = this.point || this;
        return twoLines(escapeHtml(point.tooltipText), escapeHtml(point.disp_value), {
          valueColor: String(point.color).slice(0, 7)
        }, undefined, 0);
      }`),
      borderWidth: 1,
      style: { color: newColors.GREYSCALE_80, fontSize: fontsize[11] },
      outside: true,
      followPointer: true,
    };
  }
}

/** A data text broken at its blanks, for a label that is drawn from HTML. */
const brokenAtBlanks = (text: unknown): string => escapeHtml(text).replace(/ /g, '<br />');

/** Horizontal bars that share out 100 %. */
export class StackBarChartConfig extends BasicConfig {
  xAxis: ChartSection;
  yAxis: ChartSection;

  constructor({
    categories,
    series,
  }: {
    categories?: readonly string[];
    series?: readonly object[];
  }) {
    super();
    // After loading, labels too wide for their bar are hidden, with 8 pixels of overhang allowed.
    // On a bar 30 pixels long a label of 36 stays, as it is within 38, and one of 40 goes.
    this.chart = {
      ...chartFrame(),
      title: '',
      type: 'bar',
      events: {
        load: pageFunction(`function () {
          this.series.forEach(function (series) {
            series.points.forEach(function (point) {
              var label = point.dataLabel;
              // The bars lie on their side: their length is the height of the upright shape.
              if (label && point.shapeArgs && label.getBBox().width > point.shapeArgs.height + 8) label.hide();
            });
          });
        }`),
      },
    };
    // Percent stacking scales each category to the full length: values of 30 and 10 take 75 % and
    // 25 % of the bar. The tooltip prints `point.y`, which is still the 30 or the 10.
    this.plotOptions = {
      series: {
        pointPadding: 0.01,
        stacking: 'percent',
        borderWidth: 0,
        shadow: false,
        animation: false,
        dataLabels: {
          enabled: true,
          useHTML: true,
          style: {
            ...typographyStyles.semiBold[10],
            lineHeight: '1.33',
            letterSpacing: '0.62px',
            textAlign: 'center',
          },
        },
      },
    };
    // Replaces the disabled legend of BasicConfig as a whole, so `enabled: false` no longer
    // applies.
    this.legend = {
      align: 'left',
      useHTML: true,
      symbolHeight: wp(3.2),
      symbolWidth: wp(3.2),
      symbolRadius: 0,
      margin: hp(2.22),
      itemDistance: wp(3.2),
      symbolPadding: wp(2.13),
      itemMarginTop: hp(2.46),
      itemStyle: { color: newColors.GREYSCALE_100, fontWeight: 'normal' },
      itemHiddenStyle: { color: newColors.GREYSCALE_80 },
    };
    this.tooltip = {
      ...cardTooltip(`function () {
        var point = this.point || this;
        return twoLines(escapeHtml(point.series.name), escapeHtml(point.y), {
          valueColor: String(point.color).slice(0, 7)
        });
      }`),
      borderWidth: 1,
      style: { color: newColors.GREYSCALE_80, fontSize: fontsize[11] },
      outside: true,
      followPointer: true,
    };
    // Each word of a category gets its own line: "Large Cap" becomes "Large<br />Cap". Escaping
    // comes before the breaks are put in; the other way round the breaks themselves would be
    // escaped and show as text.
    this.xAxis = {
      lineColor: newColors.GREYSCALE_100,
      labels: { style: { fontSize: fontsize[10], color: newColors.GREYSCALE_80 } },
      categories: (categories ?? []).map(brokenAtBlanks),
    };
    // The axis is hidden but still sets the direction: reversed, it starts at the right edge.
    this.yAxis = {
      title: { text: '' },
      reversed: true,
      gridLineColor: newColors.ACCENT_BLUE_10,
      labels: { style: { ...typographyStyles.semiBold[10], color: newColors.GREYSCALE_80 } },
      visible: false,
    };
    // Copies the list but not its entries: the series objects remain those of the caller.
    this.series = [...(series ?? [])] as ChartSection[];
  }
}

/** The bare line of a sparkline. */
export class LineChartThumbnailConfig extends BasicConfig {
  xAxis: ChartSection = {
    visible: false,
    categories: [],
    labels: { style: { fontSize: responsiveFontSize(1.4) } },
  };
  yAxis: ChartSection = { title: false, visible: false };

  constructor({ data, color }: { data?: readonly (number | null)[]; color?: string }) {
    super();
    // The spacing runs top, right, bottom, left: 2 pixels below the line and 10 to its left.
    this.chart = { ...chartFrame(), type: 'line', spacing: [0, 0, 2, 10] };
    this.tooltip = { enabled: false };
    // Markers, labels and mouse tracking are off, so neither a single point nor a touch adds
    // anything to the line.
    this.plotOptions = {
      series: {
        marker: { enabled: false },
        showInLegend: false,
        dataLabels: { enabled: false },
        enableMouseTracking: false,
        animation: false,
      },
    };
    // Values pass through `figure`, and null entries keep their place in the list, so later points
    // do not move to the left.
    this.series = [
      {
        allowPointSelect: false,
        lineWidth: 1,
        dataLabels: { enabled: false },
        data: (data ?? []).map(figure),
        color,
      },
    ];
  }
}

interface NamedValue {
  name?: string;
  value?: number | null;
}

/** Horizontal bars, green to the right and pink to the left, with the names inside. */
export class GainersLosersChartConfig extends BasicConfig {
  xAxis: ChartSection = { visible: false };
  yAxis: ChartSection;

  constructor({ data, isDarkMode }: ThemedInput & { data?: readonly NamedValue[] }) {
    super();
    // Inverting the chart lays the columns on their side. A bar's length is therefore the `height`
    // of its shape, which the label formatter relies on.
    this.chart = { ...chartFrame(), type: 'column', inverted: true };
    // The thickness ends up at `wp(6.4)`, as the maximum caps the larger `pointWidth`. Labels
    // reckon 6.5 pixels for a character: on a bar of 65 pixels a name of 20 characters has room
    // for 10 and is cut to 7 plus "...". With room for 4 or fewer, as on 26 pixels, the label is
    // left out.
    this.plotOptions = {
      column: { borderWidth: 0, stacking: 'normal' },
      series: {
        pointWidth: wp(10),
        maxPointWidth: wp(6.4),
        borderRadius: 6,
        animation: false,
        dataLabels: {
          enabled: true,
          inside: true,
          crop: true,
          overflow: 'none',
          useHTML: true,
          color: newColors.GREYSCALE_0,
          style: { ...typographyStyles.regular[8], color: newColors.GREYSCALE_0 },
          formatter: pageFunction(`function () {
            var point = this.point || this;
            var name = String(point.name || '');
            var length = point.shapeArgs ? point.shapeArgs.height : 0;
            if (name.length * 6.5 <= length) return escapeHtml(name);
            var room = Math.floor(length / 6.5);
            return room <= 4 ? null : escapeHtml(name.slice(0, room - 3)) + '...';
          }`),
        },
      },
    };
    // Losses are plotted below zero, but the scale shows amounts without a sign: -5 reads as 5.
    // The line at 0 separates the two sides.
    this.yAxis = {
      title: false,
      labels: {
        style: { fontSize: fontsize[10], color: mutedText(isDarkMode) },
        formatter: pageFunction('function () { return Math.abs(this.value); }'),
      },
      plotLines: [{ value: 0, color: newColors.GREYSCALE_60, width: 1.5, zIndex: 5 }],
      gridLineColor: newColors.GREYSCALE_10,
    };
    // The point itself is passed as the style record, which works because its fields are named
    // `labelSize`, `labelColor`, `valueSize` and `valueColor`. The value keeps its sign here,
    // unlike on the scale.
    this.tooltip = {
      ...cardTooltip(`function () {
        var point = this.point || this;
        return twoLines(escapeHtml(point.name).replace(/ /g, '<br />'), escapeHtml(point.y), point, '10px');
      }`),
      ...darkBorder(isDarkMode),
      outside: true,
    };
    this.series = [
      {
        stack: 'holding',
        data: (data ?? []).map(({ name, value }): StyledChartPoint => {
          // An unknown value stays null in `y` and so draws no bar; only for the choice of colour
          // and alignment does it count as 0, which is a gain.
          const y = figure(value);
          const gain = (y ?? 0) >= 0;
          const color = gain ? newColors.ACCENT_GREEN : newColors.ACCENT_BARBIE_PINK;
          return {
            y,
            name,
            color,
            valueColor: color,
            ...tooltipLook(isDarkMode),
            dataLabels: {
              align: gain ? 'right' : 'left',
              style: { textOverflow: 'ellipsis' },
            },
          };
        }),
      },
    ];
  }
}

interface PieItem {
  Type?: string;
  Holding?: number | null;
}

/** Slices below this many percent are drawn as wide as this, so that they can be seen and touched. */
const THINNEST_SLICE = 2;
/**
 * Counted after sorting, so the labels go to the largest slices whatever order the data came in.
 */
const LABELLED_SLICES = 5;

/** A donut whose five largest slices carry a label. */
export class PieChartConfig extends BasicConfig {
  constructor({
    data,
    colors = colorList,
    isDarkMode,
    showDataLabels = false,
  }: ThemedInput & {
    data?: readonly PieItem[];
    /**
     * Given out by rank, the largest slice first. A slice beyond the end of the list has no colour
     * of its own here and gets the engine's.
     */
    colors?: readonly string[];
    showDataLabels?: boolean;
  }) {
    super();
    this.chart = { ...chartFrame(), type: 'pie' };
    // The label's search skips the first character, so the position found is one less than in the
    // full name and the cut also drops the blank before the word. "Banks and Loans" matches at 5
    // and becomes "Banks...". An empty name gives null and with it no label.
    this.plotOptions = {
      series: {
        showInLegend: false,
        animation: false,
        dataLabels: {
          useHTML: true,
          padding: 2,
          distance: 12,
          style: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100 },
          // A long name is cut before its "and" or "&".
          formatter: pageFunction(`function () {
            var name = String((this.point || this).name || '');
            if (!name) return null;
            var second = name.slice(1).search(/&|and/);
            var kept = second < 0 ? name.slice(0, 15) : name.slice(0, second);
            return escapeHtml(kept).replace(/ /g, '<br />') + '...';
          }`),
        },
      },
    };
    // The positioner pins the tooltip to the upper left corner, at 6 pixels from both edges,
    // instead of letting it follow the slice.
    this.tooltip = {
      ...cardTooltip(`function () {
        var point = this.point || this;
        var share = point.tooltipY === null ? '-' : escapeHtml(point.tooltipY);
        return twoLines(escapeHtml(point.tooltipName), share, {
          labelSize: point.labelSize,
          labelColor: point.labelColor,
          valueSize: point.valueSize,
          valueColor: point.color
        }, '10px');
      }`),
      ...darkBorder(isDarkMode),
      shared: true,
      valueSuffix: '%',
      positioner: pageFunction('function () { return { x: 6, y: 6 }; }'),
      distance: 0,
      ...(showDataLabels && { outside: true }),
    };
    // Sorts the new array made by `map`, so the caller's data keeps its order. Unknown shares
    // count as 0 for sorting and go to the end, yet stay null for the tooltip.
    const sorted = (data ?? [])
      .map(({ Type, Holding }) => ({ Type, share: figure(Holding) }))
      .sort((a, b) => (b.share ?? 0) - (a.share ?? 0));
    // Holdings of 50, 1 and null are drawn as 50, 2 and 2, while the tooltip says 50, 1 and "-".
    // From the sixth slice on the name is empty, which suppresses the label; `tooltipName` still
    // carries it.
    this.series = [
      {
        name: 'holdings',
        innerSize: '60%',
        data: sorted.map(
          ({ Type, share }, index): StyledChartPoint => ({
            y: Math.max(share ?? 0, THINNEST_SLICE),
            tooltipY: share,
            tooltipName: Type,
            name: index < LABELLED_SLICES ? Type : '',
            color: colors[index],
            ...tooltipLook(isDarkMode),
            labelSize: fontsize[11],
            dataLabels: { enabled: showDataLabels },
          }),
        ),
      },
    ];
  }
}

/** Blue columns over their names. */
export class ColumnChartConfig extends BasicConfig {
  xAxis: ChartSection;
  yAxis: ChartSection;

  constructor({
    data,
    isDarkMode,
  }: ThemedInput & { data?: readonly (NamedValue & { tooltipLabel?: string })[] }) {
    super();
    const items = data ?? [];
    const color = mutedText(isDarkMode);
    this.chart = { ...chartFrame(), type: 'column' };
    this.yAxis = {
      title: false,
      labels: { style: { fontSize: fontsize[11], color } },
      gridLineColor: newColors.GREYSCALE_10,
    };
    // Categories are listed in the order of the data, so each column finds its name by position. A
    // missing name becomes an empty text to keep the later ones in place.
    this.xAxis = {
      lineColor: newColors.GREYSCALE_10,
      labels: {
        rotation: 0,
        padding: wp(2.67),
        align: 'center',
        style: { fontSize: fontsize[10], color },
      },
      categories: items.map(({ name }) => name ?? ''),
    };
    this.plotOptions = {
      series: { pointWidth: wp(10), maxPointWidth: wp(6.4), animation: false },
      column: { stacking: 'normal', borderWidth: 0 },
    };
    // The tooltip shows `tooltipLabel` where an item has one and the category under the column
    // otherwise.
    this.series = [
      {
        color: newColors.ACCENT_BLUE,
        data: items.map(
          ({ name, value, tooltipLabel }): StyledChartPoint => ({
            y: figure(value),
            name,
            valueColor: newColors.ACCENT_BLUE,
            tooltipLabel,
            ...tooltipLook(isDarkMode),
          }),
        ),
      },
    ];
    this.tooltip = { ...cardTooltip(labelAndValue('tooltipLabel')), ...darkBorder(isDarkMode) };
  }
}

type Values = readonly (number | null | undefined)[];

/** One or two holders' columns with their values on top. */
export class HoldingColumnChartConfig implements ChartOptions {
  [section: string]: unknown;
  chart: ChartSection = { ...chartFrame(), type: 'column' };
  title: ChartSection = { text: '' };
  credits: ChartSection = { enabled: false };
  exporting: ChartSection = { enabled: false };
  tooltip: ChartSection;
  plotOptions: Record<string, ChartSection>;
  xAxis: ChartSection[];
  yAxis: ChartSection = {
    title: false,
    gridLineColor: newColors.GREYSCALE_10,
    labels: { enabled: true, style: { color: newColors.GREYSCALE_60 } },
  };
  series: ChartSection[];

  constructor({
    series1,
    series2 = [],
    categories,
    isDarkMode,
    barColour = newColors.ACCENT_BLUE,
  }: ThemedInput & {
    series1?: Values;
    series2?: Values;
    categories?: readonly string[];
    barColour?: string;
  }) {
    const first = (series1 ?? []).map(figure);
    const second = series2.map(figure);
    // An empty second list counts as no second holder: its series, its axis and the tighter
    // padding are left out together.
    const two = second.length > 0;
    // Writes the values along the upper edge by using them as categories of an axis linked to the
    // one with the names. A value of 12.5 reads "12.5%" and 0 reads "0%"; null becomes an empty
    // text, which the strict comparison in the formatter leaves blank without catching 0.
    const topAxis = (values: Values, color: string, lineColor: string): ChartSection => ({
      categories: values.map((value) => value ?? ''),
      linkedTo: 0,
      opposite: true,
      lineColor,
      labels: {
        formatter: pageFunction(
          "function () { return this.value === '' ? '' : this.value + '%'; }",
        ),
        style: { fontSize: fontsize[10], color },
      },
    });
    // With two holders the padding between points goes, so the two columns of a category stand
    // close together as a pair.
    this.plotOptions = {
      series: {
        maxPointWidth: wp(6.4),
        borderWidth: 0,
        borderRadius: 4,
        animation: false,
        ...(two && { pointPadding: 0 }),
      },
      column: { stacking: '' },
    };
    this.tooltip = {
      ...cardTooltip(keyAndValue('#ababab')),
      borderWidth: isDarkMode ? 1.5 : 0,
    };
    this.series = [
      { showInLegend: false, data: first, stack: 'holding', color: barColour },
      ...(two ? [{ showInLegend: false, data: second, color: newColors.ACCENT_RED }] : []),
    ];
    // The axis with the names must stay first, since `linkedTo: 0` in `topAxis` refers to it by
    // position. With two holders the second one's values follow and then the first one's, each row
    // in the colour of its columns.
    this.xAxis = [
      {
        categories: categories ?? [],
        lineColor: newColors.GREYSCALE_10,
        labels: {
          align: 'right',
          x: 15,
          style: { fontSize: responsiveFontSize(1.3), color: newColors.GREYSCALE_60 },
        },
      },
      two
        ? topAxis(second, newColors.ACCENT_RED, newColors.GREYSCALE_10)
        : topAxis(first, barColour, newColors.GREYSCALE_10),
      ...(two ? [topAxis(first, barColour, newColors.GREYSCALE_70)] : []),
    ];
  }
}

/** Gives a copy of `BAR_CHART_CONFIG` the look of the portfolio's cards. */
export function addPortfolioSummaryBarChartConfig(config: BarTemplate, isDarkMode: boolean): void {
  const color = mutedText(isDarkMode);
  // Expects two x axes in this order. Both names refer to the objects inside `config`, so
  // assigning to their fields changes the config itself.
  const [bottom, top] = config.xAxis;
  config.chart.backgroundColor = newColors.GREYSCALE_0;
  config.plotOptions.column.borderWidth = 0;
  bottom.lineColor = newColors.GREYSCALE_10;
  // Replaces the labels as a whole: label options that the template had set for this axis do not
  // carry over.
  bottom.labels = {
    rotation: 0,
    padding: wp(2.67),
    align: 'center',
    style: { fontSize: fontsize[10], color },
  };
  top.lineColor = newColors.GREYSCALE_10;
  top.labels = { style: { ...typographyStyles.semiBold[11], color: newColors.GREYSCALE_100 } };
  config.yAxis.gridLineColor = newColors.GREYSCALE_10;
  config.yAxis.labels = { style: { fontSize: fontsize[11], color } };
  // Without a field name `labelAndValue` uses the category as the label, so points need no label
  // text of their own; sizes fall back to 11 and 13 where a point has none.
  config.tooltip = { ...cardTooltip(labelAndValue()), ...darkBorder(isDarkMode), distance: 1 };
}
