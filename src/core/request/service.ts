import { setFirebaseAnalyticsEvent } from '@/core/analytics';
import { GET_METHOD } from '@/core/constants';
import { fetcher } from './fetcher';
import type {
  ExtraOptions,
  FailureCallback,
  FetchErrorHandler,
  RequestFields,
  RequestMethod,
  ResponseEnvelope,
  Token,
} from './types';

/** The base URL of the remote settings; empty until these have been loaded once. */
export type BaseURL = string | null | undefined;

export interface ServiceRequest<Body> {
  baseURL: BaseURL;
  appToken: Token;
  userToken?: Token;
  path: string;
  /** GET unless given. */
  method?: RequestMethod;
  fields?: RequestFields;
  handler?: FetchErrorHandler | null;
  /** What the service's own event carries: the fields unless given; "none" logs no such event. */
  event?: 'fields' | 'url' | 'none';
  extra?: ExtraOptions;
  /** For a page about a stock: `useStockCountry` leads there, whatever page is on top by now. */
  stockCountry?: string;
  signal?: AbortSignal | null;
  onSuccess?: (reply: ResponseEnvelope<Body>) => void;
  onFailure?: FailureCallback;
}

/** One request of a service. Without a base URL there is no request and no callback. */
export function callService<Body>({
  baseURL,
  appToken,
  userToken,
  path,
  method = GET_METHOD,
  fields,
  handler,
  event = 'fields',
  extra,
  stockCountry,
  signal,
  onSuccess,
  onFailure,
}: ServiceRequest<Body>): void {
  if (!baseURL) return;
  const url = baseURL + path;
  if (event !== 'none') setFirebaseAnalyticsEvent(url, event === 'fields' ? fields : undefined);
  fetcher<Body>(
    url,
    method,
    fields,
    handler,
    appToken,
    userToken,
    onSuccess,
    onFailure,
    false,
    signal,
    extra?.useStockCountry && stockCountry ? { ...extra, country: stockCountry } : extra,
  );
}

/**
 * For lists that are kept on the device: what is none would break the screens at every start, so such
 * a reply counts as a failure.
 */
export function listOf<One>(list: One[] = []): One[] {
  if (!Array.isArray(list)) throw new Error('The reply has no list');
  return list;
}

export interface ServiceRow<Args extends unknown[], Body, Result extends unknown[]> {
  path: string | ((...args: Args) => string);
  method?: RequestMethod;
  fields?: (...args: Args) => RequestFields | undefined;
  event?: ServiceRequest<Body>['event'];
  extra?: ExtraOptions | ((...args: Args) => ExtraOptions | undefined);
  /** What the callback receives for status 0. A reply that this cannot read counts as a failure. */
  result: (reply: ResponseEnvelope<Body>, ...args: Args) => Result;
  /** What the callback receives otherwise. */
  failure: FailureResult<Result>;
}

type FailureResult<Result> = (...reason: Parameters<FailureCallback>) => Result;

/** Who asks, and what becomes of the request besides its result. */
export type ServiceCaller = Pick<
  ServiceRequest<unknown>,
  'baseURL' | 'appToken' | 'userToken' | 'stockCountry' | 'handler' | 'signal'
>;

/** What a request says of itself. */
export type RequestContent = Pick<
  ServiceRequest<unknown>,
  'path' | 'method' | 'fields' | 'event' | 'extra'
>;

/**
 * A service function. Its callback gets a failure as an empty value; `ask` keeps the two apart, for
 * a screen that must not take one for the other.
 */
export interface Service<Args extends unknown[], Result extends unknown[]> {
  (
    baseURL: BaseURL,
    appToken: Token,
    userToken: Token,
    ...args: [...Args, callback?: (...result: Result) => void]
  ): void;
  ask: (
    caller: ServiceCaller,
    args: Args,
    onResult: (...result: Result) => void,
    onFailure: FailureCallback,
  ) => void;
  /** For a change, which is sent otherwise. */
  request: (...args: Args) => RequestContent;
}

/**
 * A service function from its row: `Args` are its own arguments, `Body` is the reply's body and
 * `Result` is what its callback, the last argument, receives.
 */
export function service<Args extends unknown[], Body, Result extends unknown[]>(
  row: ServiceRow<Args, Body, Result>,
): Service<Args, Result> {
  const request = (...args: Args): RequestContent => ({
    path: typeof row.path === 'function' ? row.path(...args) : row.path,
    method: row.method,
    fields: row.fields?.(...args),
    event: row.event,
    extra: typeof row.extra === 'function' ? row.extra(...args) : row.extra,
  });
  const ask: Service<Args, Result>['ask'] = (caller, args, onResult, onFailure) =>
    callService<Body>({
      ...caller,
      ...request(...args),
      onSuccess: (reply) => onResult(...row.result(reply, ...args)),
      onFailure,
    });
  return Object.assign(
    (
      baseURL: BaseURL,
      appToken: Token,
      userToken: Token,
      ...rest: [...Args, callback?: (...result: Result) => void]
    ) => {
      const last = rest.at(-1);
      const callback =
        typeof last === 'function' ? (last as (...result: Result) => void) : undefined;
      const args = (callback ? rest.slice(0, -1) : rest) as unknown as Args;
      ask(
        { baseURL, appToken, userToken },
        args,
        (...result) => callback?.(...result),
        (...reason) => callback?.(...row.failure(...reason)),
      );
    },
    { ask, request },
  );
}
