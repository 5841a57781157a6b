// Signing in and up, the user's record, rating and contact.
import {
  type Account,
  belongings,
  endKey,
  findAccount,
  keyFor,
  loginCookie,
  openAccount,
} from './accounts.ts';
import { type Answer, type Call, ok, personal, type Routes, refuse, text } from './route.ts';

const CODE = '123456';
/** This account is greeted with a message box; the others are left in peace. */
const GREETED = 'popup@solvantra.example';
/** Passwords of people who have asked for an account and still owe the code. */
const waiting = new Map<string, string>();
/** Who has been mailed a code and not used it yet: each lets its owner in once. */
const mailed = new Set<string>();

const EMAIL = /^[^\s@]+@[^\s@]+\.[a-z]{2,}$/i;

const signedIn = (account: Account): Answer => {
  const key = keyFor(account);
  return { ...ok({ key }), headers: loginCookie(key) };
};

const byPassword = (call: Call): Answer => {
  const account = findAccount(text(call, 'email'));
  if (account?.password && account.password === text(call, 'password')) return signedIn(account);
  // The service answers a wrong password with success and a message in a form of its own.
  return ok({
    message: "{u'non_field_errors': [u'Unable to log in with provided credentials.']}",
  });
};

/** The stand-ins of the outside providers send "practice:" and an address; other tokens are refused. */
const byProvider =
  (provider: string) =>
  (call: Call): Answer => {
    const token = text(call, 'access_token');
    if (!token) return refuse(400, 'The token is missing');
    if (!/^practice\b/i.test(token)) return refuse(1, `${provider} does not know this token`);
    const named = token.split(':')[1]?.trim() ?? '';
    const email = EMAIL.test(named) ? named : `${provider.toLowerCase()}.reader@solvantra.example`;
    return signedIn(findAccount(email) ?? openAccount(email, ''));
  };

const signUp = (call: Call): Answer => {
  const email = text(call, 'email').toLowerCase();
  const password = text(call, 'password1');
  const errors: Record<string, string[]> = {};
  if (!EMAIL.test(email)) errors.email = ['Enter a valid email address.'];
  else if (findAccount(email))
    errors.email = ['A user is already registered with this e-mail address.'];
  if (password.length < 6) errors.password1 = ['This password is too short.'];
  else if (password !== text(call, 'password2'))
    errors.password2 = ["The two passwords didn't match."];
  if (Object.keys(errors).length) return refuse(1, JSON.stringify(errors));
  waiting.set(email, password);
  return ok({ message: `Verification code sent to ${email}` });
};

const signUpCode = (call: Call): Answer => {
  const email = text(call, 'email').toLowerCase();
  const password = waiting.get(email);
  if (password === undefined)
    return refuse(1, 'Please sign up again', { otp_response: 'Please sign up again' });
  if (text(call, 'otp') !== CODE) return refuse(1, 'Invalid OTP', { otp_response: 'Invalid OTP' });
  waiting.delete(email);
  return signedIn(openAccount(email, password));
};

const sendCode = (call: Call): Answer => {
  const email = text(call, 'email').toLowerCase();
  if (findAccount(email) || waiting.has(email)) {
    mailed.add(email);
    return ok({ otp_response: `OTP sent to ${email}` });
  }
  const message = 'There is no account with this email. Please sign up.';
  return refuse(1, message, { otp_response: message });
};

const signInCode = (call: Call): Answer => {
  const account = findAccount(text(call, 'email'));
  const isRight = text(call, 'otp') === CODE;
  if (!account || !isRight || !mailed.delete(account.email)) return refuse(1, 'Invalid OTP');
  return signedIn(account);
};

const userInfo = (call: Call): Answer => {
  const account = call.account as Account;
  return ok({
    userInfo: {
      UID: Buffer.from(account.email).toString('hex').slice(0, 16),
      email: account.email,
      fullName: account.fullName,
      profilePhoto: '',
      isSuperUser: account.email.startsWith('demo@'),
      showRating: true,
      userSessionExpired: false,
      popupList:
        account.email === GREETED
          ? [
              {
                image: `${call.origin}/pictures/badge/alerts.png`,
                title: 'Never miss a move',
                message: 'Set an alert on any stock and hear of it when the price gets there.',
                buttonText: 'SET AN ALERT',
                buttonLink: `${call.origin}/alerts/stock/`,
                reduxKey: 'alertsPopupClosedTime',
                hoursBetweenShow: 72,
              },
            ]
          : [],
    },
  });
};

const CHANNELS: readonly (readonly [string, string, string, boolean | null, boolean | null])[] = [
  ['stock_alerts', 'Stock alerts', 'Prices, volumes and averages you watch', true, true],
  ['screener_alerts', 'Screener alerts', 'Stocks that enter or leave a screener', true, true],
  ['alpha_alerts', 'Alpha alerts', 'What happens in your stocks', false, true],
  ['news', 'News', 'The stories of the day', null, true],
  ['weekly_letter', 'Weekly letter', 'A summary every Saturday', true, null],
];

const notificationSettings = (call: Call): Answer => {
  const { settings } = belongings(call.account as Account, call.country);
  const changes = Array.isArray(call.fields.fieldConfigs) ? call.fields.fieldConfigs : [];
  for (const change of changes) {
    if (change && typeof change === 'object') {
      settings.set(`${change.fieldName} ${change.configType}`, change.configValue === true);
    }
  }
  const now = (id: string, kind: string, usual: boolean | null) =>
    usual === null ? null : (settings.get(`${id} ${kind}`) ?? usual);
  return ok({
    configList: CHANNELS.map(([id, name, description, email, mobile]) => ({
      id,
      name,
      description,
      config: { email: now(id, 'email', email), mobile: now(id, 'mobile', mobile) },
    })),
  });
};

const contact = (call: Call): Answer => {
  if (call.method === 'GET') {
    const { account } = call;
    return ok({
      form: {
        Name: account?.fullName ?? '',
        Email: account?.email ?? '',
        'Contact Number': '',
        Message: '',
      },
    });
  }
  if (!text(call, 'Message')) return refuse(1, 'The message is empty');
  return ok({}, { statusDescription: 'Thank you. We will get back to you soon.' });
};

export const userRoutes: Routes = {
  'auth/login/': byPassword,
  'auth/google/': byProvider('Google'),
  'auth/facebook/': byProvider('Facebook'),
  'auth/apple/': byProvider('Apple'),
  'auth/otp/registration/': signUp,
  'signup-validate-otp/': signUpCode,
  'resend-verification-otp/': sendCode,
  'login-generate-otp/': sendCode,
  'login-validate-otp/': signInCode,
  'forgot-password/otp/': () => ok({}, { statusDescription: 'OTP sent' }),
  'auth/logout/': personal((call) => {
    endKey(call.key);
    return ok({}, { statusDescription: 'Signed out' });
  }),
  'auth/basicinfo/': () => ok(),
  'userinfo/': personal(userInfo),
  'notification/detail/': personal(notificationSettings),
  'save-user-rating/': (call) =>
    call.fields.rating ? ok({}, { statusDescription: 'Thank you' }) : refuse(1, 'No rating'),
  'contact/': contact,
};
