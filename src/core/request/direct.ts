import { type HttpResponse, sendHttp } from '@/platform/http';
import { getFetcherReqOptions, getFetchOptions } from './buildRequest';
import { ANSWER_WITHIN_MS } from './fetcher';
import { clearLateCookie } from './lateCookie';
import { readReply } from './reply';
import type {
  ExtraOptions,
  RequestFields,
  RequestMethod,
  RequestOptions,
  ResponseEnvelope,
  Token,
} from './types';

/**
 * Sends a request to the right country without the standard handling of its reply: no test server,
 * no cookie to keep, nothing shown to the user. Rejects when no proper reply comes in time.
 */
export async function sendDirect<Body>(
  url: string,
  method: RequestMethod,
  fields: RequestFields | null,
  appToken: Token,
  userToken: Token,
  extra?: ExtraOptions,
): Promise<{ reply: ResponseEnvelope<Body>; response: HttpResponse }> {
  let prepared: Partial<RequestOptions> = {};
  getFetchOptions(appToken, userToken, (options) => {
    prepared = { ...options, method };
  });
  const limit = new AbortController();
  const request = getFetcherReqOptions(
    url,
    method,
    prepared,
    fields,
    appToken,
    userToken,
    false,
    limit.signal,
    extra,
  );
  const clearLate = clearLateCookie(userToken);
  const timer = setTimeout(() => limit.abort(), ANSWER_WITHIN_MS);
  try {
    const response = await sendHttp(request.url, request.options);
    const reading = readReply<Body>(response);
    clearLate(response, reading);
    return { reply: await reading, response };
  } finally {
    clearTimeout(timer);
  }
}
