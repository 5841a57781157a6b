import { isValidEmail } from '@/core/utils';

/** A rule of a form: whether the fields break it, and what the user then reads. */
export type FormRule<Fields> = readonly [isBroken: (fields: Fields) => boolean, message: string];

/** The message of the first broken rule; nothing when the form is in order. */
export const findMistake = <Fields>(
  fields: Fields,
  rules: readonly FormRule<Fields>[],
): string | undefined => rules.find(([isBroken]) => isBroken(fields))?.[1];

const LEAST_PASSWORD_LENGTH = 6;
// The server minds the length alone, whatever the text says.
const SHORT_PASSWORD = 'Password must be at least 6 alphanumeric';

export const EMAIL_RULES: readonly FormRule<{ email: string }>[] = [
  [({ email }) => !email, 'Please enter email'],
  [({ email }) => !isValidEmail(email), 'Please enter valid email'],
];

export const LOGIN_RULES: readonly FormRule<{ email: string; password: string }>[] = [
  ...EMAIL_RULES,
  [({ password }) => !password, 'Please enter password'],
  [({ password }) => password.length < LEAST_PASSWORD_LENGTH, SHORT_PASSWORD],
];

export const SIGN_UP_RULES: readonly FormRule<{
  email: string;
  password: string;
  passwordConfirm: string;
}>[] = [
  ...LOGIN_RULES,
  [({ passwordConfirm }) => !passwordConfirm, 'Please re-enter password'],
  [({ passwordConfirm }) => passwordConfirm.length < LEAST_PASSWORD_LENGTH, SHORT_PASSWORD],
  [({ password, passwordConfirm }) => password !== passwordConfirm, 'Password not matching'],
];

/** The fields as the server names them. */
export type ContactForm = Record<'Name' | 'Email' | 'Contact Number' | 'Message', string>;

export const CONTACT_RULES: readonly FormRule<ContactForm>[] = [
  [({ Name }) => !Name, 'Please enter name'],
  [({ Message }) => !Message, 'Please enter message'],
  [({ Email }) => !isValidEmail(Email), 'Please enter valid email'],
  [
    ({ 'Contact Number': phone }) => phone !== '' && !/^\d{10}$/.test(phone),
    'Please enter valid contact number',
  ],
];

/** Neither an address nor a password holds a blank; one that is typed or pasted is dropped. */
export const withoutBlanks = (text: string): string => text.replace(/\s/g, '');
