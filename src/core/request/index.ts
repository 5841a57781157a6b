export {
  getFetcherReqOptions,
  getFetchOptions,
  objectToQueryString,
  replaceDomainWithTestURL,
} from './buildRequest';
export { sendDirect } from './direct';
export { fetcher, statusOf } from './fetcher';
export { clearLateCookie } from './lateCookie';
export type {
  BuiltRequest,
  ExtraOptions,
  FailureCallback,
  FetchErrorHandler,
  RequestFields,
  RequestOptions,
  ResponseEnvelope,
  Token,
} from './types';
