import type { ServerRecord } from '@/core/types';
import type { HttpResponse } from '@/platform/http';
import { textOf } from '@/platform/refusal';
import type { ResponseEnvelope } from './types';

const isFilled = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** A column without a description keeps its place above the cells, and is not drawn. */
const COLUMN_LISTS = /headers?$/i;
const LOST_COLUMN = { type: 'hidden' };

/** No record, or a row without cells. */
const isEmpty = (one: unknown): boolean => one === null || (Array.isArray(one) && one.length === 0);

/** The list without the empty records or rows among the others. */
function filledOf(list: unknown[], name: string): unknown[] {
  const isOfRecords = list.every((one) => one === null || isFilled(one)) && !list.every(isEmpty);
  if (!isOfRecords || !list.some(isEmpty)) return list;
  return COLUMN_LISTS.test(name)
    ? list.map((column) => column ?? LOST_COLUMN)
    : list.filter((record) => !isEmpty(record));
}

/** Nothing, or a list of nothing but an empty record, which must not read as "none". */
const isMissing = (value: unknown): boolean =>
  value === null || (Array.isArray(value) && value.length === 1 && isEmpty(value[0]));

function tidy(record: ServerRecord): void {
  for (const [name, value] of Object.entries(record)) {
    if (isMissing(value)) record[name] = undefined;
    else if (Array.isArray(value)) {
      const list = filledOf(value, name);
      record[name] = list;
      for (const one of list) if (isFilled(one) && !Array.isArray(one)) tidy(one as ServerRecord);
    } else if (isFilled(value)) tidy(value as ServerRecord);
  }
}

/** What some bodies say to the user. */
const SAID = ['msg', 'message', 'otp_response'];

/**
 * The server sends null for what it does not know. Here such a field counts as missing, and an
 * empty record leaves its list, so that no screen meets either. The cells of a row stay as they are.
 * What it says to the user is a text or missing.
 */
export async function readReply<Body>(response: HttpResponse): Promise<ResponseEnvelope<Body>> {
  const reply = (await response.json()) as ResponseEnvelope<Body>;
  if (isFilled(reply)) tidy(reply as unknown as ServerRecord);
  if (isFilled(reply?.head)) reply.head.statusDescription = textOf(reply.head.statusDescription);
  if (isFilled(reply?.body)) {
    const body = reply.body as ServerRecord;
    for (const name of SAID) if (name in body) body[name] = textOf(body[name]);
  }
  return reply;
}
