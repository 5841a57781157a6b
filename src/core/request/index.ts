export {
  getFetcherReqOptions,
  getFetchOptions,
  objectToQueryString,
  replaceDomainWithTestURL,
} from './buildRequest';
export { fetcher, statusOf } from './fetcher';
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
