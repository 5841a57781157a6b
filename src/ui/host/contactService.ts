import { APP_VERSION_NAME, POST_METHOD } from '@/core/constants';
import { CONTACT_URL, SAVE_USER_RATING_URL } from '@/core/request/endpoints';
import { service } from '@/core/request/service';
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

interface ContactMessage extends DeviceDetails {
  Name: string;
  Email: string;
  phone?: string;
  Message: string;
  Version: string;
}

/** The number that a phone text reads as, which drops leading zeros; "" when it is none. */
function phoneNumber(phone: string): number | '' {
  return /^\s*[+-]?\d+\s*$/.test(phone) ? Number(phone) : '';
}

export const setContactUsForm = service<
  [message: ContactMessage],
  unknown,
  [isSent: boolean, message: string | undefined]
>({
  path: CONTACT_URL,
  method: POST_METHOD,
  fields: ({ phone, ...message }) => ({
    Subject: 'App Feedback',
    ...message,
    ...(phone ? { Phone: phoneNumber(phone) } : undefined),
  }),
  result: ({ head }) => [true, head.statusDescription],
  failure: () => [false, 'Please try again'],
});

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
