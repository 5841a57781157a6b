import { APP_VERSION_NAME, POST_METHOD } from '@/core/constants';
import type { Token } from '@/core/request';
import { CONTACT_URL, SAVE_USER_RATING_URL } from '@/core/request/endpoints';
import { type BaseURL, service } from '@/core/request/service';
import type { ServerRecord } from '@/core/types';

/** The values with which the server fills the contact form. */
export const getContactUsForm = service<
  [],
  { form?: ServerRecord } | undefined,
  [form: ServerRecord]
>({
  path: CONTACT_URL,
  result: ({ body }) => [body?.form ?? {}],
  failure: () => [{}],
});

export interface DeviceDetails {
  deviceId?: string;
  deviceModel?: string;
  deviceBrand?: string;
  deviceName?: string;
  systemVersion?: string;
  apiLevel?: number;
  ipAddress?: string;
}

type ContactCallback = (isSent: boolean, message: string | undefined) => void;

const sendContact = service<[fields: object], unknown, Parameters<ContactCallback>>({
  path: CONTACT_URL,
  method: POST_METHOD,
  fields: (fields) => fields,
  result: ({ head }) => [true, head.statusDescription],
  failure: () => [false, 'Please try again'],
});

/** The number that a phone text reads as, which drops leading zeros; "" when it is none. */
function phoneNumber(phone: string): number | '' {
  return /^\s*[+-]?\d+\s*$/.test(phone) ? Number(phone) : '';
}

export function setContactUsForm(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  Name: string,
  Email: string,
  phone: string | null | undefined,
  Message: string,
  Version: string,
  callback: ContactCallback,
  deviceId?: string,
  deviceModel?: string,
  deviceBrand?: string,
  deviceName?: string,
  systemVersion?: string,
  apiLevel?: number,
  ipAddress?: string,
): void {
  const device: DeviceDetails = {
    deviceId,
    deviceModel,
    deviceBrand,
    deviceName,
    systemVersion,
    apiLevel,
    ipAddress,
  };
  const fields = {
    Name,
    Email,
    Subject: 'App Feedback',
    Message,
    Version,
    ...(phone ? { Phone: phoneNumber(phone) } : undefined),
    ...device,
  };
  sendContact(baseURL, appToken, userToken, fields, callback);
}

export const saveUserRating = service<[rating: number], unknown, [isSaved: boolean]>({
  path: SAVE_USER_RATING_URL,
  method: POST_METHOD,
  fields: (rating) => ({
    version: APP_VERSION_NAME,
    rating,
    rating_status: rating > 2 ? 'Complete' : '',
  }),
  event: 'none',
  result: () => [true],
  failure: () => [false],
});
