import type { Account } from './accounts.ts';
import type { CountryRow } from './market/names.ts';

/** One request as an answer sees it: hosts, country and headers are already dealt with. */
export interface Call {
  method: string;
  /** The path segments after those of the route's own path. */
  rest: string[];
  /** The query of a GET, the JSON body of any other request. */
  fields: Record<string, unknown>;
  country: CountryRow;
  /** Where the country's pages and pictures are found, without a closing "/". */
  origin: string;
  /** The signed-in user; always there on personal routes. */
  account: Account | null;
  dark: boolean;
  /** The token that came with the request. */
  key: string;
}

export interface Envelope {
  head: {
    status: number | string;
    statusDescription: string;
    webviewUrl: string | null;
    isNextPage: boolean;
    thisPageNumber: number;
    pageNumber?: number;
    perPageCount?: number;
  };
  body: unknown;
  headers?: Record<string, string>;
}

export interface File {
  type: string;
  content: string | Buffer;
  headers?: Record<string, string>;
  httpStatus?: number;
}

export type Answer = Envelope | File;

export interface Route {
  answer: (call: Call) => Answer;
  /** Refuse anyone who is not signed in. */
  personal?: boolean;
  /** These services write their status as text. */
  textStatus?: boolean;
  /** A page or file that anybody may open, without the application's headers. */
  open?: boolean;
}

/** Paths after "mapp/v1/", or from the root when they begin with "/". */
export type Routes = Record<string, Route | Route['answer']>;

export const ok = (body: unknown = {}, head: Partial<Envelope['head']> = {}): Envelope => ({
  head: {
    status: 0,
    statusDescription: 'Success',
    webviewUrl: null,
    isNextPage: false,
    thisPageNumber: 1,
    ...head,
  },
  body,
});

export const refuse = (status: number, statusDescription: string, body: unknown = {}): Envelope =>
  ok(body, { status, statusDescription });

export const isEnvelope = (answer: Answer): answer is Envelope => 'head' in answer;

export const personal = (answer: Route['answer']): Route => ({ answer, personal: true });

export const open = (answer: Route['answer']): Route => ({ answer, open: true });

/** A field as text, whatever it was sent as. */
export const text = (call: Call, name: string): string => {
  const value = call.fields[name];
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
};

/** A field as a number; the fallback when it is missing or is none. */
export const number = (call: Call, name: string, fallback = 0): number => {
  const value = text(call, name);
  return value !== '' && Number.isFinite(Number(value)) ? Number(value) : fallback;
};

export interface Column {
  unique_name: string;
  name: string;
  type?: string;
  unit?: string;
  [more: string]: unknown;
}

/** Columns written as "unique_name|label|type|unit". */
export const columns = (...rows: string[]): Column[] =>
  rows.map((row) => {
    const [unique_name = '', name = '', type = 'string', unit = ''] = row.split('|');
    return { unique_name, name: name || unique_name, type, unit };
  });

/** One page of a list, counted from `first`. */
export const page = <T>(
  list: readonly T[],
  pageNumber: number,
  perPage: number,
  first = 1,
): { rows: T[]; more: boolean } => {
  const start = Math.max(0, pageNumber - first) * perPage;
  return { rows: list.slice(start, start + perPage), more: start + perPage < list.length };
};
