import { setDeepLinkingObj } from './constants';
import { getCountryList } from './country';
import type { RouteOpener, RouteParams, ServerRecord } from './types';

/** What a route's callback receives: these fields, and one for each placeholder and query field. */
export interface LinkMatch extends ServerRecord {
  scheme: string;
  /** The link as it came. */
  url: string;
  /** The part of the path that the route's pattern matched. */
  path: string;
  /** Missing after a match letter for letter, like the next field. */
  countryCode?: string;
  /** All placeholders and query fields once more, in one record. */
  queryParams?: ServerRecord;
}

interface Route {
  expression: string;
  callback: (match: LinkMatch) => void;
}

interface Placeholder {
  text: string;
  name: string;
  capture: string;
}

const QUERY = 'queryParam';
const DARK_THEME_MARK = '#theme-dark';
const PLACEHOLDER = /::[^/^&#?]+/g;

/** Of several kinds in one placeholder the last one here counts. */
const KINDS: [mark: string, capture: string][] = [
  ['(:int)', '([\\d^&/]*)'],
  ['(:str)', '([a-zA-Z]*[^&/])'],
  ['(:splChar)', '(.*[^&/\\n\\r\\u2028\\u2029])'],
];
const PLAIN_CAPTURE = KINDS[2][1];
const END_OF_VALUE = '(?=[&/]|$)';

function readPlaceholder(text: string): Placeholder {
  const kind = KINDS.findLast(([mark]) => text.includes(mark));
  const name = text.slice(2).replace(kind?.[0] ?? '', '');
  return { text, name, capture: (kind?.[1] ?? PLAIN_CAPTURE) + END_OF_VALUE };
}

/** How many values a piece of pattern captures: its opening brackets, but for escaped ones. */
const capturesIn = (pattern: string): number =>
  (pattern.match(/\\.|\[(?:\\.|[^\]\\])*\]|\((?!\?)/g) ?? []).filter((token) => token === '(')
    .length;

/** The pattern of an expression, and which of its captures belongs to which placeholder. */
function compile(expression: string, placeholders: Placeholder[]): [RegExp, number[]] {
  let pattern = '';
  let rest = expression;
  const positions = placeholders.map(({ text, capture }) => {
    const at = rest.indexOf(text);
    pattern += rest.slice(0, at);
    rest = rest.slice(at + text.length);
    const position = capturesIn(pattern) + 1;
    pattern += capture;
    return position;
  });
  pattern += rest;
  if (pattern.includes('/?')) pattern = `/?${pattern.replace(/^\//, '')}`;
  return [new RegExp(pattern), positions];
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    // A percent sign that was meant as one.
    return text;
  }
}

/** Splits at each "&" that stands between fields; one with a space beside it belongs to a value. */
function splitQuery(query: string): string[] {
  const pieces: string[] = [];
  for (const piece of query.split('&')) {
    const previous = pieces.at(-1);
    if (previous !== undefined && (/\s$/.test(previous) || /^\s/.test(piece))) {
      pieces[pieces.length - 1] = `${previous}&${piece}`;
    } else {
      pieces.push(piece);
    }
  }
  return pieces;
}

function readQuery(query: string): Map<string, string | string[]> {
  const fields = new Map<string, string | string[]>();
  for (const piece of splitQuery(query)) {
    const [name, text] = piece.split('=');
    if (text === undefined) continue;
    const value = decoded(text);
    const before = fields.get(name);
    fields.set(name, before === undefined ? value : [before, value].flat());
  }
  return fields;
}

function readValue(capture: string): string {
  const value = capture.replaceAll('%20', ' ');
  return value.indexOf('=', 1) > 0 ? value.replace('?', '').replace('&', '').split('=')[1] : value;
}

function matchExpression(expression: string, path: string): ServerRecord | undefined {
  const prefixCountry = getCountryList().find(({ code }) => path.startsWith(`/${code}/`))?.code;
  const fullExpression = prefixCountry ? `/::countryCode${expression}` : expression;
  if (fullExpression === path) return { path };

  const placeholders = (fullExpression.match(PLACEHOLDER) ?? []).map(readPlaceholder);
  if (placeholders.length === 0) return undefined;
  const [pattern, positions] = compile(fullExpression, placeholders);
  const found = pattern.exec(path.replace('?&', '?'));
  // A first value that runs over a "/" shows that the link is longer than the pattern.
  if (!found || found[positions[0]]?.includes('/')) return undefined;

  const record = new Map<string, unknown>([['path', found[0]]]);
  const queryParams = new Map<string, unknown>();
  const add = (name: string, value: unknown) => {
    if (!record.has(name)) record.set(name, value);
    queryParams.set(name, value);
  };
  placeholders.forEach(({ name }, at) => {
    const capture = found[positions[at]] ?? '';
    if (name !== QUERY) {
      add(name, readValue(capture));
      return;
    }
    const query = capture.replace(/^\?/, '');
    if (!record.has(QUERY)) record.set(QUERY, query);
    for (const [field, value] of readQuery(query)) add(field, value);
  });
  if (!record.get('countryCode')) {
    record.set('countryCode', prefixCountry ?? 'IND');
    queryParams.set('countryCode', prefixCountry ?? 'IND');
  }
  return Object.fromEntries([...record, ['queryParams', Object.fromEntries(queryParams)]]);
}

/** An expression from the remote settings that is no pattern matches nothing. */
function tryExpression(expression: string, path: string): ServerRecord | undefined {
  try {
    return matchExpression(expression, path);
  } catch {
    return undefined;
  }
}

/** What the routes see of a link: its path and query, decoded; nothing when that cannot be done. */
function pathOf(url: string, scheme: string): string | undefined {
  const [path] = url.slice(scheme.length - 1).split(DARK_THEME_MARK);
  try {
    return decodeURIComponent(path.replaceAll('+', ' '));
  } catch {
    return undefined;
  }
}

/** For a screen that means one value of each field: a link may name a field twice, the first counts. */
export const firstValues = <Params extends object>(params: Params): Params =>
  Object.fromEntries(
    Object.entries(params).map(([name, value]) => [name, Array.isArray(value) ? value[0] : value]),
  ) as Params;

const schemes: string[] = [];
const routes: Route[] = [];
let navigation: RouteOpener | null | undefined;

/**
 * The one table of links: those that the system hands to the app, those of notifications, of web
 * pages and of cards. A route is a path with placeholders, such as /stock/::stockId(:int)/::name/,
 * and otherwise regular-expression text that may match anywhere in the path.
 */
export const DeepLinkRouter = {
  /** The beginnings of the links that the app owns, each ending in "/". */
  schemes,
  routes,

  addScheme(scheme: string): void {
    schemes.push(scheme);
  },

  resetSchemes(): void {
    schemes.length = 0;
  },

  addRoute(expression: string, callback: Route['callback']): void {
    routes.push({ expression, callback });
  },

  removeRoute(expression: string): void {
    const at = routes.findIndex((route) => route.expression === expression);
    if (at >= 0) routes.splice(at, 1);
  },

  resetRoutes(): void {
    routes.length = 0;
  },

  /** Hands the link to the first route that matches. False when none does. */
  evaluateUrl(url: string): boolean {
    let isTaken = false;
    for (const scheme of schemes) {
      const path = url.startsWith(scheme) ? pathOf(url, scheme) : undefined;
      if (path === undefined) continue;
      for (const { expression, callback } of routes) {
        const match = tryExpression(expression, path);
        if (match) {
          callback({ scheme, ...match, url } as LinkMatch);
          isTaken = true;
          break;
        }
      }
    }
    return isTaken;
  },

  /** The navigation through which links open their screens; the last one given counts. */
  setNavigationPushObj(opener: RouteOpener | null | undefined): void {
    navigation = opener;
  },

  /** Opens a screen on top of the others, or keeps it until there is a navigation. */
  navigationPushFn(screen: string, params?: RouteParams): void {
    if (navigation?.push) navigation.push(screen, params);
    else if (navigation?.navigate) navigation.navigate(screen, params);
    else setDeepLinkingObj({ screen, params });
  },
};
