import { scriptValue } from '@/core/escape';
import { toNumber } from '@/core/format/numbers';

/** A function that runs inside the chart page: script text from the start. */
export class PageFunction {
  readonly source: string;

  constructor(source: string) {
    this.source = source;
  }
}

/**
 * A function member of an option object, as script text: `pageFunction('function () { return
 * escapeHtml(this.name); }')`. What it sees besides its own context stands in `pageScript.ts`.
 */
export const pageFunction = (source: string): PageFunction => new PageFunction(source);

/** One section of an option object; keys and values as the chart engine names them. */
export type ChartSection = Record<string, unknown>;

export interface ChartOptions {
  chart?: ChartSection;
  title?: ChartSection;
  tooltip?: ChartSection;
  legend?: ChartSection;
  rangeSelector?: ChartSection;
  plotOptions?: Record<string, ChartSection>;
  xAxis?: ChartSection | ChartSection[];
  yAxis?: ChartSection | ChartSection[];
  series?: ChartSection[];
  [section: string]: unknown;
}

/** A deep copy of a template for the caller to change and to add its functions to. */
export const copyChartOptions = <Template>(template: Template): Template =>
  JSON.parse(JSON.stringify(template));

/** A value to draw, which the server may send as text; without one the chart leaves a gap. */
export function figure(value: unknown): number | null {
  const number = toNumber(value);
  return Number.isNaN(number) ? null : number;
}

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

const HEIGHTS = new Set(['y', 'high', 'low', 'value']);

/** Text in place of one height keeps the engine from drawing the whole chart. */
function withFigures(point: unknown): unknown {
  if (typeof point === 'string') return figure(point);
  // The first of a pair may be a name.
  if (Array.isArray(point))
    return point.map((part, at) => (at > 0 && typeof part === 'string' ? figure(part) : part));
  if (!isObject(point)) return point;
  return Object.fromEntries(
    Object.entries(point).map(([key, part]) => [
      key,
      HEIGHTS.has(key) && typeof part === 'string' ? figure(part) : part,
    ]),
  );
}

type Path = (string | number)[];

export interface ChartDrawing {
  config: unknown;
  /** The functions of `config`, which JSON text cannot hold, and where they belong. */
  functions: [Path, string][];
  /** Engine-wide settings. */
  engine: ChartSection;
  /** Lies under `config`. */
  defaults: ChartSection;
  stock: boolean;
}

/** The plain part of a value: functions go to the list, theme text styles become page styles. */
function plain(value: unknown, path: Path, functions: ChartDrawing['functions']): unknown {
  if (value instanceof PageFunction) {
    functions.push([path, value.source]);
    return null;
  }
  if (Array.isArray(value)) {
    return value.some(isObject)
      ? value.map((item, index) => plain(item, [...path, index], functions))
      : value;
  }
  if (!isObject(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => {
      if (key === 'fontSize' && typeof item === 'number') return [key, `${item}px`];
      if (key === 'fontFamily' && typeof item === 'string') return [key, withFallback(item)];
      return [key, plain(item, [...path, key], functions)];
    }),
  );
}

/** The app's own font family is unknown to a phone's chart page. */
const withFallback = (family: string): string =>
  family.includes(',') ? family : `${family}, sans-serif`;

/** The engine's own labels on a line cannot be read on a dark card. */
const LINE_LABEL = { color: 'var(--highcharts-neutral-color-100)', textOutline: 'none' };

interface Look {
  dark: boolean;
  fontFamily: string;
}

/** The script value that the chart page draws from. */
export function toDrawing(
  config: object,
  options: ChartOptions,
  stock: boolean,
  { dark, fontFamily }: Look,
): string {
  const functions: ChartDrawing['functions'] = [];
  const { global, lang, ...others } = options;
  const series = (config as ChartOptions).series?.map((one) =>
    Array.isArray(one.data) ? { ...one, data: one.data.map(withFigures) } : one,
  );
  const drawing: ChartDrawing = {
    config: plain({ ...config, ...(series && { series }) }, [], functions),
    functions,
    engine: { lang, time: global },
    defaults: {
      accessibility: { enabled: false },
      palette: { colorScheme: dark ? 'dark' : 'light' },
      plotOptions: { line: { dataLabels: { style: LINE_LABEL } } },
      ...others,
      chart: {
        backgroundColor: 'transparent',
        style: { fontFamily: withFallback(fontFamily) },
        // The wheel and two fingers move the screen that the chart stands on.
        zooming: { mouseWheel: { enabled: false }, pinchType: '' },
        ...others.chart,
      },
    },
    stock,
  };
  return scriptValue(drawing);
}
