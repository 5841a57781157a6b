/*
 * Runs chart options through the steps a real chart page takes and checks what reaches the engine.
 * `toDrawing` turns a config into script text, the text is evaluated, and a page opened from
 * `PAGE_SCRIPT` draws it on a stub engine that hands back the merged options. Tooltip and label
 * functions of the builders take the same route, since they are mere text until the page revives
 * them. Templates, plain builder output and the sparkline path are checked directly. Every draw
 * opens a new page, so no page state passes from one test to the next.
 */
import { escapeHtml } from '@/core/escape';
import { newColors } from '@/core/theme';
import {
  GainersLosersChartConfig,
  HeatmapChartConfig,
  HoldingColumnChartConfig,
  PieChartConfig,
  StackBarChartConfig,
} from './builders';
import { type ChartSection, copyChartOptions, pageFunction, toDrawing } from './chartOptions';
import { PAGE_SCRIPT } from './pageScript';
import { sparklinePath } from './SparklineChart';
import { BAR_CHART_CONFIG, CHART_OPTIONS, STOCK_OVERVIEW_CHART_CONFIG } from './templates';

type PageConfig = Record<string, never>;

/** Draws as the chart page does, with an engine that only keeps what it is given. */
function drawInPage(config: object, startScript = ''): { drawn: PageConfig; posted: string[] } {
  const posted: string[] = [];
  let drawn = {} as PageConfig;
  // `draw` calls what `addEvent` returns once drawing ends, so the stub must return a function.
  // The `init` handler itself is not run here, which leaves `chart` null for page functions.
  // `merge` is shallow: a `tooltip` in the config replaces the whole default `tooltip`.
  const engine = {
    setOptions: () => undefined,
    addEvent: () => () => undefined,
    merge: (below: object, above: object) => ({ ...below, ...above }),
    chart: (_box: unknown, options: PageConfig) => {
      drawn = options;
    },
  };
  // `PAGE_SCRIPT` is the text of one function expression; the brackets and `return` turn it into a
  // callable function.
  const open = new Function(`return (${PAGE_SCRIPT})`)();
  const page = open(engine, {}, (text: string) => posted.push(text), startScript);
  // The page reads the drawing as script.
  const look = { dark: false, fontFamily: 'serif' };
  // The `false` for `stock` makes the page call `chart`. With `true` it would look for
  // `stockChart`, which the stub lacks, and `draw` would catch the error and leave `drawn` empty.
  page.draw(new Function(`return ${toDrawing(config, CHART_OPTIONS, false, look)}`)());
  return { drawn, posted };
}

/**
 * Array indexes are written as keys too, as in `series.0.data.0`. A missing step gives undefined
 * instead of throwing.
 */
const at = (value: unknown, where: string): unknown =>
  where.split('.').reduce((part, key) => (part as ChartSection)?.[key], value);

/** Calls a function of a drawn chart on the point or axis value that it is about. */
const call = (config: object, where: string, context: object) =>
  (at(drawInPage(config).drawn, where) as () => unknown).call(context);

describe('the chart page', () => {
  it('runs page functions with the shared helpers and the globals of the start script', () => {
    const { drawn, posted } = drawInPage(
      {
        tooltip: {
          formatter: pageFunction(
            'function () { post({ seen: this.y }); return COLOR.A + escapeHtml("<b>"); }',
          ),
        },
      },
      'var COLOR = {"A":"#123"}; true;',
    );
    // `COLOR` is found because the start script runs in the same function scope that later
    // evaluates the page functions.
    expect((at(drawn, 'tooltip.formatter') as () => string).call({ y: 5 })).toBe('#123&lt;b&gt;');
    expect(posted).toEqual(['{"seen":5}']);
  });

  it('never takes data for code, and no text in it ends the script', () => {
    const name = '</script><script>alert(1)</script>\u2028';
    // Has the `source` member of a `PageFunction` but not its class. `plain` tests with
    // `instanceof`, so this must arrive as an ordinary object.
    const data = { name, source: 'function () { throw 1; }' };
    const text = toDrawing({ series: [{ data: [data] }] }, {}, false, {
      dark: false,
      fontFamily: 'serif',
    });
    expect(text).not.toMatch(/[<\u2028]/);
    expect(at(drawInPage({ series: [{ data: [data] }] }).drawn, 'series.0.data.0')).toEqual(data);
  });

  it('draws figures that came as text, and a gap where text is none', () => {
    // Only heights are converted: the name '2024' and the first entry of the pair stay text, while
    // '3' becomes 3, and '-' and '' become null.
    const data = ['7', { y: '1.5', name: '2024' }, ['2024', '3'], [5, '-'], { y: 2, high: '' }];
    expect(at(drawInPage({ series: [{ data }] }).drawn, 'series.0.data')).toEqual([
      7,
      { y: 1.5, name: '2024' },
      ['2024', 3],
      [5, null],
      { y: 2, high: null },
    ]);
  });

  it('escapes as the app does', () => {
    const text = `<a href="x">R&D's</a>`;
    const config = { f: pageFunction(`function () { return escapeHtml(this.text); }`) };
    expect(call(config, 'f', { text })).toBe(escapeHtml(text));
  });

  it('leaves out a label whose function fails', () => {
    // `revive` logs the caught error, so the console is silenced to keep the expected failure out
    // of the test output.
    const log = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    expect(call({ f: pageFunction('function () { return this.a.b; }') }, 'f', {})).toBeUndefined();
    log.mockRestore();
  });
});

describe('templates', () => {
  it('start empty again after a copy was filled', () => {
    copyChartOptions(BAR_CHART_CONFIG).series[0].data.push(1);
    expect(copyChartOptions(BAR_CHART_CONFIG).series[0].data).toEqual([]);
    // Class templates need no copying, because their field initialisers build new objects for each
    // instance.
    const config = new STOCK_OVERVIEW_CHART_CONFIG();
    config.yAxis[0].min = null;
    expect(new STOCK_OVERVIEW_CHART_CONFIG().yAxis[0].min).toBe(0);
    expect(new STOCK_OVERVIEW_CHART_CONFIG().series).toBeUndefined();
  });
});

describe('chart builders', () => {
  it('groups heat map tiles by sign, shortens names and keeps the whole one for the tooltip', () => {
    const config = new HeatmapChartConfig([
      { name: 'Sixteen letters!', param_value: 0, disp_value: '0%' },
      { name: 'Metals', param_value: 1.5, disp_value: '1.5%' },
      { name: 'IT <x>', param_value: -2, disp_value: '-2%' },
      { name: null, param_value: 1, disp_value: null },
    ]);
    // The 16-character name is cut to 15 before the dots. Zero counts as positive for grouping yet
    // gets no plus sign, unlike 1.5. The two containers follow the tiles, and matching an array
    // also checks its length.
    expect(config.series[0].data).toMatchObject([
      {
        name: 'Sixteen letters...',
        tooltipText: 'Sixteen letters!',
        parent: 'pstv-container',
        disp_value: '0%',
      },
      { name: 'Metals', parent: 'pstv-container', disp_value: '+1.5%' },
      { parent: 'ngtv-container', disp_value: '-2%' },
      { name: '', tooltipText: '', parent: 'pstv-container', disp_value: '' },
      { id: 'pstv-container' },
      { id: 'ngtv-container' },
    ]);
    // The eight-digit colour loses its alpha pair, `dd`, before it enters the HTML.
    const tooltip = call(config, 'tooltip.formatter', {
      tooltipText: 'IT <x>',
      color: '#aabbccdd',
    });
    expect(tooltip).toContain('IT &lt;x&gt;');
    expect(tooltip).toContain('color:#aabbcc"');
  });

  it('draws thin slices wide enough and tells their true share', () => {
    const data = [0.5, 40, 9, 8, 7, 6, undefined].map((Holding, index) => ({
      Type: `Sector ${index}`,
      Holding,
    }));
    const [series] = new PieChartConfig({ isDarkMode: false, data }).series;
    const points = series.data as ChartSection[];
    // Slices are sorted from large to small, and both 0.5 and the missing share are drawn as 2.
    // Sector 0 therefore moves from first to sixth place, with its real 0.5 kept in `tooltipY`.
    expect(points.map(({ y }) => y)).toEqual([40, 9, 8, 7, 6, 2, 2]);
    expect(points[5]).toMatchObject({ tooltipY: 0.5, name: '', tooltipName: 'Sector 0' });
  });

  it.each([
    ['', null],
    ['Metals', 'Metals...'],
    ['Power & Energy', 'Power...'],
    ['Oil and Gas', 'Oil...'],
    ['Brand Makers', 'B...'],
    ['R<d Software Services', 'R&lt;d<br />Software<br />Se...'],
  ])('labels the slice "%s"', (name, label) => {
    // The length is counted on the raw name and escaping comes afterwards: 'R<d Software Se' is 15
    // characters, and `&lt;` is neither counted nor cut in half.
    const config = new PieChartConfig({ isDarkMode: false });
    expect(call(config, 'plotOptions.series.dataLabels.formatter', { name })).toBe(label);
  });

  it.each([
    ['Nilgiri', 30, null],
    ['Tata', 30, 'Tata'],
    ['Nilgiri Tea', 60, 'Nilgir...'],
    ['A&B', 60, 'A&amp;B'],
  ])('fits the name %s into a bar of %d', (name, height, label) => {
    const config = new GainersLosersChartConfig({ isDarkMode: false });
    // The stub lays nothing out, so the bar's `shapeArgs` are given by hand. A height of 30 holds
    // four letters but not seven; at 60, eleven characters are cut to six and dots.
    const point = { name, shapeArgs: { height } };
    expect(call(config, 'plotOptions.series.dataLabels.formatter', point)).toBe(label);
  });

  it('counts no change as a gain, and a missing one as no bar', () => {
    // The server's figures may come as text.
    const data = JSON.parse('[{"value": 0}, {"name": "Missing"}, {"value": "-1.5"}]');
    const [series] = new GainersLosersChartConfig({ isDarkMode: true, data }).series;
    expect(series.data).toMatchObject([
      { y: 0, color: newColors.ACCENT_GREEN },
      { y: null },
      { y: -1.5, color: newColors.ACCENT_BARBIE_PINK },
    ]);
  });

  it('breaks the names of stacked bars into lines', () => {
    // The ampersand is escaped, but the breaks stay markup.
    const { xAxis } = new StackBarChartConfig({ categories: ['Small & Mid'] });
    expect(xAxis.categories).toEqual(['Small<br />&amp;<br />Mid']);
  });

  it('gives pledged shares an axis of their own', () => {
    const input = { isDarkMode: false, series1: [51, null], categories: ['Mar', 'Jun'] };
    expect(new HoldingColumnChartConfig(input).xAxis).toHaveLength(2);
    // With `series2` present its figures become the second axis and those of `series1` move to the
    // third. A null turns into an empty label, while 0 is still shown.
    const { xAxis, series } = new HoldingColumnChartConfig({ ...input, series2: [3, 0] });
    expect(xAxis.map(({ categories }) => categories)).toEqual([
      ['Mar', 'Jun'],
      [3, 0],
      [51, ''],
    ]);
    expect(series).toHaveLength(2);
  });
});

it('draws a sparkline with its gaps, and a flat one in the middle', () => {
  // Four values share a width of 100, so each sits in the middle of a 25-wide slot: 12.5, 37.5,
  // 62.5, 87.5. The lowest value, 1, lies at 87.5 and the highest, 3, at 12.5, which puts 2 at 50.
  // The null ends the line, and the next value starts again with `M`.
  expect(sparklinePath([1, null, '3', 2])).toBe('M12.50 87.50M62.50 12.50L87.50 50.00');
  expect(sparklinePath([7, 7])).toBe('M25.00 50.00L75.00 50.00');
  expect(sparklinePath([])).toBe('');
});
