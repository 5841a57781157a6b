// The data downloader: what can be put into a spreadsheet, and the spreadsheet itself.
import { sheet } from './files.ts';
import type { Instrument } from './market/market.ts';
import { type FigureName, figureOf, run } from './market/screens.ts';
import { type Answer, type Call, ok, type Route, type Routes, refuse } from './route.ts';
import { findScreen } from './screeners.ts';
import {
  type Catalogue,
  MY_STOCKS,
  stocksOfPath,
  systemUniverses,
  userUniverses,
} from './universes.ts';

interface Group {
  label: string;
  list: { name: string; value: string }[];
}

const LISTS: Record<string, [name: string, figures: FigureName[]]> = {
  price: [
    'Price and Volume',
    ['currentPrice', 'day_changeP', 'month_changeP', 'year_changeP', 'vol_day'],
  ],
  valuation: ['Valuation', ['market_cap', 'pe', 'pb', 'dividend_yield']],
  results: ['Results', ['roe', 'margin', 'growth', 'debt_to_equity']],
  technicals: ['Technicals', ['rsi', 'above_sma50', 'above_sma200', 'from_high', 'from_low']],
  mine: ['My Metrics', ['pe', 'roe', 'debt_to_equity', 'rsi']],
};

const PREBUILT = ['price', 'valuation', 'results', 'technicals'];
const THIS_SCREEN = 'Parameters in this Screener';

const parameterLists = (names: readonly string[]): Group['list'] =>
  names.map((name) => ({ name: LISTS[name]?.[0] ?? name, value: `parameters/${name}/` }));

/** `order` names the groups beside it. */
const groupSet = (groups: Record<string, Group>) => ({ order: Object.keys(groups), ...groups });

const asGroups = (catalogue: Catalogue): Record<string, Group> =>
  Object.fromEntries(
    catalogue.map(([label, universes]) => [
      label.toUpperCase(),
      { label, list: universes.map(({ name, groupUrl }) => ({ name, value: groupUrl })) },
    ]),
  );

const choices = (call: Call): Answer =>
  ok({
    stock_group_option: groupSet(
      asGroups([
        ...(call.account ? ([['Mine', [MY_STOCKS]]] satisfies Catalogue) : []),
        ...userUniverses(call),
        ...systemUniverses(call.country),
      ]),
    ),
    parameter_option: groupSet({
      ...(findScreen(call, call.fields.screenId) && {
        PARAMERTER_THIS_SCREEN: {
          label: THIS_SCREEN,
          list: [{ name: THIS_SCREEN, value: 'parameters/screener/' }],
        },
      }),
      GET_PREBUILT_METRICS: { label: 'Prebuilt Parameters', list: parameterLists(PREBUILT) },
      ...(call.account && {
        MY_PARAMETERS: { label: 'Your Parameters', list: parameterLists(['mine']) },
      }),
    }),
  });

/** The app encodes the query once more than a browser would. */
const paths = (value: unknown): string[] =>
  (Array.isArray(value) ? value : [value])
    .filter((one): one is string => typeof one === 'string' && one !== '')
    .map(decodeURIComponent);

const download = (call: Call): Answer => {
  const universes = paths(call.fields.stock_group);
  if (!universes.length) return refuse(1, 'Select at least 1 stock universe');
  const screen = findScreen(call, call.fields.screenId);
  const figures = paths(call.fields.param_group).flatMap((path) => {
    const name = path.split('/')[1] ?? '';
    return name === 'screener' && screen ? [screen.by] : (LISTS[name]?.[1] ?? []);
  });
  const names = [...new Set<FigureName>(['currentPrice', ...figures])];
  const all: Instrument[] = [...new Set(universes.flatMap((path) => stocksOfPath(call, path)))];
  return sheet('Stocks', [
    ['Stock', 'Code', 'Industry', ...names.map((name) => figureOf(name).label)],
    ...(screen ? run(screen, all) : all).map((one) => [
      one.name,
      one.nse || one.bse,
      one.industry,
      ...names.map((name) => figureOf(name).of(one)),
    ]),
  ]);
};

const KINDS = ['', 'screener/', 'portfolio/', 'watchlist/'];
const personal = (answer: Route['answer']): Route => ({ answer, personal: true, textStatus: true });

export const downloaderRoutes: Routes = Object.fromEntries(
  KINDS.flatMap((kind) => [
    [`get-data-downloader-options/${kind}`, { answer: choices, textStatus: true }],
    [`data-downloader/excel/${kind}`, personal(download)],
  ]),
);
