import { setCrashUser, setFirebaseAnalyticsEvent } from '@/core/analytics';
import {
  APP_VERSION,
  APP_VERSION_NAME,
  GET_METHOD,
  POST_METHOD,
  SERVER_CACHE_CONSTANTS,
} from '@/core/constants';
import { whileSameAsker } from '@/core/load/asker';
import {
  type FetchErrorHandler,
  type RequestFields,
  type ResponseEnvelope,
  sendDirect,
  statusOf,
  type Token,
} from '@/core/request';
import {
  APPLE_LOGIN_API_URL,
  BASIC_INFO_API_URL,
  DASHBOARD_COMBINED_V2_USER_STUFFS_URL,
  EMAIL_LOGIN_API_URL,
  EMAIL_SIGN_UP_API_URL,
  FACEBOOK_LOGIN_API_URL,
  GOOGLE_LOGIN_API_URL,
  LOGOUT_API_URL,
  RESEND_VERIFICATION_OTP,
  SEND_OTP_LOGIN,
  USER_DASHBOARD_API_URL,
  USER_INFO_API_URL,
  VALIDATE_OTP_LOGIN,
  VALIDATE_OTP_SIGNUP,
} from '@/core/request/endpoints';
import { type BaseURL, callService, listOf, service } from '@/core/request/service';
import type {
  ActiveWatchlistMap,
  Id,
  PortfolioEntry,
  PortfolioPnL,
  ServerCacheData,
  UserDashboard,
  UserInfo,
  WatchlistEntry,
} from '@/core/types';
import { clearCookies } from '@/platform/cookies';
import { device, os } from '@/platform/device';
import { signInWithApple, signInWithFacebook, signInWithGoogle } from '@/platform/signIn';

/** Body of a sign-in or of the check of a one-time code. */
export interface SignInBody {
  /** The user token of every later request. */
  key?: string;
  message?: string;
  /** What the server says about a one-time code. */
  otp_response?: string;
}

type OnToken = (userToken: string | undefined) => void;
type OnSignInFailure = (reason: unknown) => void;

const nothing = () => {};

// Signing in, up and out

let newest: unknown;

/**
 * For the answer to a sign-in. The user may have gone back meanwhile and signed in as somebody else,
 * whom an earlier answer must not replace: it counts as refused. Two that name the same `who` don't.
 */
function ifNewest<Answer extends unknown[]>(
  accept: (...answer: Answer) => void,
  refuse: () => void,
  who: unknown = Symbol(),
): (...answer: Answer) => void {
  newest = who;
  return (...answer) => {
    if (who === newest) {
      accept(...answer);
      return;
    }
    // Phones have kept the cookie of whom it would have let in.
    void clearCookies();
    refuse();
  };
}

export function doLoginApi(
  baseURL: BaseURL,
  appToken: Token,
  email: string,
  password: string,
  callback: (body: SignInBody | null) => void = nothing,
): void {
  callService<SignInBody>({
    baseURL,
    appToken,
    path: EMAIL_LOGIN_API_URL,
    method: POST_METHOD,
    fields: { email, password },
    event: 'url',
    onSuccess: ifNewest(
      ({ body }) => callback(body),
      () => callback(null),
    ),
    onFailure: () => callback(null),
  });
}

/** Gives the tokens of a provider for the user token. */
function exchangeTokens(
  baseURL: BaseURL,
  appToken: Token,
  path: string,
  fields: RequestFields,
  onSuccess: OnToken,
  onFailure: OnSignInFailure,
): void {
  callService<SignInBody>({
    baseURL,
    appToken,
    path,
    method: POST_METHOD,
    fields,
    event: 'url',
    onSuccess: ifNewest(
      ({ body }) => onSuccess(body.key),
      () => onFailure(null),
    ),
    onFailure: () => onFailure(null),
  });
}

const accessTokenLogin =
  (path: string) =>
  (
    baseURL: BaseURL,
    appToken: Token,
    accessToken: string,
    onSuccess: OnToken,
    onFailure: OnSignInFailure,
  ): void =>
    exchangeTokens(baseURL, appToken, path, { access_token: accessToken }, onSuccess, onFailure);

export const doGoogleLoginApi = accessTokenLogin(GOOGLE_LOGIN_API_URL);
export const doFacebookLoginApi = accessTokenLogin(FACEBOOK_LOGIN_API_URL);

export function doAppleLoginApi(
  baseURL: BaseURL,
  appToken: Token,
  authorizationCode: string,
  identityToken: string,
  onSuccess: OnToken,
  onFailure: OnSignInFailure,
): void {
  const fields = { access_token: authorizationCode, id_token: identityToken };
  exchangeTokens(baseURL, appToken, APPLE_LOGIN_API_URL, fields, onSuccess, onFailure);
}

/** Asks the provider for tokens. Turning back, or getting none, is a failure with an empty text. */
async function askProvider<Tokens>(
  ask: () => Promise<Tokens | null>,
  onTokens: (tokens: Tokens) => void,
  onFailure: OnSignInFailure,
): Promise<void> {
  let tokens: Tokens | null;
  try {
    tokens = await ask();
  } catch (error) {
    onFailure(error);
    return;
  }
  if (tokens) onTokens(tokens);
  else onFailure('');
}

export function doGoogleSignIn(
  baseURL: BaseURL,
  appToken: Token,
  webClientId: string | null | undefined,
  onSuccess: OnToken,
  onFailure: OnSignInFailure,
): void {
  void askProvider(
    () => signInWithGoogle(webClientId ?? null),
    ({ accessToken }) => doGoogleLoginApi(baseURL, appToken, accessToken, onSuccess, onFailure),
    onFailure,
  );
}

export function doFacebookLogin(
  baseURL: BaseURL,
  appToken: Token,
  onSuccess: OnToken,
  onFailure: OnSignInFailure,
): void {
  void askProvider(
    signInWithFacebook,
    ({ accessToken }) => {
      if (accessToken) doFacebookLoginApi(baseURL, appToken, accessToken, onSuccess, onFailure);
      else onSuccess(undefined);
    },
    onFailure,
  );
}

export function doAppleLogin(
  baseURL: BaseURL,
  appToken: Token,
  onSuccess: OnToken,
  onFailure: OnSignInFailure,
): void {
  void askProvider(
    signInWithApple,
    ({ authorizationCode, identityToken, isAuthorized }) => {
      if (!isAuthorized) return onFailure('failed');
      doAppleLoginApi(baseURL, appToken, authorizationCode, identityToken, onSuccess, onFailure);
    },
    (reason) => onFailure(reason instanceof Error ? reason.message : reason),
  );
}

/** On success the server has sent a one-time code to the address. */
export function doEmailSignUp(
  baseURL: BaseURL,
  appToken: Token,
  email: string,
  password: string,
  confirmation: string,
  callback: (accepted: boolean, message?: string) => void = nothing,
): void {
  callService<SignInBody>({
    baseURL,
    appToken,
    path: EMAIL_SIGN_UP_API_URL,
    method: POST_METHOD,
    fields: { email, password1: password, password2: confirmation },
    event: 'url',
    onSuccess: ({ body }) => callback(true, body.message),
    // The description is the JSON text of messages by field, or a plain sentence.
    onFailure: (message) => callback(false, message),
  });
}

export function doResendVerificationOtp(
  baseURL: BaseURL,
  appToken: Token,
  email: string,
  callback: (sent: boolean, message?: string) => void = nothing,
): void {
  callService<SignInBody>({
    baseURL,
    appToken,
    path: RESEND_VERIFICATION_OTP,
    method: POST_METHOD,
    fields: { email },
    event: 'url',
    onSuccess: ({ body }) => callback(true, body.otp_response),
    onFailure: (message) => callback(false, message),
  });
}

export const doLogoutApi = service<[], unknown, [reply: ResponseEnvelope | null]>({
  path: LOGOUT_API_URL,
  method: POST_METHOD,
  event: 'url',
  result: (reply) => [reply],
  // Status 100: he is signed out already, and the answer that said so was lost.
  failure: (_message, status, reply) => [(status === 100 && reply) || null],
});

// Requests sent without the request layer's standard answers

type CodeOutcome = { reply: ResponseEnvelope<SignInBody>; accepted: boolean } | { error: string };

/** A request about a one-time code. The callback comes once, also when there is no connection. */
function sendCodeRequest(
  baseURL: BaseURL,
  appToken: Token,
  path: string,
  fields: RequestFields,
  callback: (outcome: CodeOutcome) => void,
): void {
  if (!baseURL) return;
  sendDirect<SignInBody>(baseURL + path, POST_METHOD, fields, appToken, null)
    .then(({ reply }): CodeOutcome => ({ reply, accepted: statusOf(reply) === 0 }))
    .catch(
      (error: unknown): CodeOutcome => ({
        // The user reads this text. What a parser says of an error page would tell him nothing.
        error:
          error instanceof Error && error.name !== 'SyntaxError'
            ? error.message
            : 'Network request failed',
      }),
    )
    .then(callback);
}

export function sendOTPLogin(
  baseURL: BaseURL,
  appToken: Token,
  email: string,
  callback: (sent: boolean, message?: string) => void = nothing,
): void {
  sendCodeRequest(baseURL, appToken, SEND_OTP_LOGIN, { email }, (outcome) => {
    if ('error' in outcome) callback(false, outcome.error);
    else callback(outcome.accepted, outcome.reply.body?.otp_response);
  });
}

type CodeCallback = (body: SignInBody | false, message?: string) => void;

export function validateOTPLogin(
  baseURL: BaseURL,
  appToken: Token,
  email: string,
  code: string | number,
  callback: CodeCallback = nothing,
): void {
  const fields = { email, otp: String(code) };
  // Of a code and its correction the server may have taken the first.
  const accept = ifNewest(callback, () => callback(false), email);
  sendCodeRequest(baseURL, appToken, VALIDATE_OTP_LOGIN, fields, (outcome) => {
    if ('error' in outcome) callback(false, outcome.error);
    else if (outcome.accepted) accept(outcome.reply.body);
    else callback(false, outcome.reply.head.statusDescription || 'Please try again');
  });
}

/** A refusal comes as a body without `key`, whose `otp_response` is the message. */
export function doSignUpOtpVerification(
  baseURL: BaseURL,
  appToken: Token,
  email: string,
  code: string | number,
  callback: CodeCallback = nothing,
): void {
  const fields = { email, otp: String(code) };
  const accept = ifNewest(callback, () => callback(false));
  sendCodeRequest(baseURL, appToken, VALIDATE_OTP_SIGNUP, fields, (outcome) => {
    if ('error' in outcome) callback(false, outcome.error);
    else accept(outcome.reply.body ?? {});
  });
}

interface ServerCacheBody {
  cachedServerData: ServerCacheData;
}

/** Values that the server lets the app keep until `expires`. */
export function getServerCacheData(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  callback: (cache: ServerCacheData, status: number | null | undefined) => void = nothing,
): void {
  if (!baseURL) return;
  const url = baseURL + SERVER_CACHE_CONSTANTS.ENDPOINT;
  setFirebaseAnalyticsEvent(url);
  sendDirect<ServerCacheBody>(url, GET_METHOD, null, appToken, userToken, { useStockCountry: true })
    .then(({ reply, response }): [ServerCacheData, number | undefined] => {
      const status = statusOf(reply);
      if (status !== 0) return [{}, status];
      const expires = Date.parse(response.header('expires') ?? '');
      const cache = reply.body.cachedServerData;
      return [{ ...cache, expires: Number.isNaN(expires) ? null : expires }, status];
    })
    .catch((): [ServerCacheData, null] => [{}, null])
    .then(([cache, status]) => callback(cache, status));
}

// The user, the phone and the user's lists

/** Tells the server about this phone and where its push messages go. */
export async function uploadUserInfo(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  pushToken: string | null | undefined,
): Promise<void> {
  if (!baseURL) return;
  try {
    const details = {
      FCMtoken: pushToken,
      OS: os,
      AppVersion: APP_VERSION,
      ZIvizaVersion: APP_VERSION_NAME,
      deviceModel: device.model(),
      deviceBrand: device.brand(),
      systemVersion: device.systemVersion(),
      deviceId: await device.uniqueId(),
      deviceName: await device.name(),
      apiLevel: await device.apiLevel(),
      ipAddress: await device.ipAddress(),
    };
    callService({
      baseURL,
      appToken,
      userToken,
      path: BASIC_INFO_API_URL,
      method: POST_METHOD,
      fields: details,
      event: 'none',
    });
  } catch {
    // The next sign-in or push token brings the record to the server.
  }
}

export function getUserDetails(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  callback: (user: UserInfo, status: number | null | undefined) => void = nothing,
  handler?: FetchErrorHandler | null,
): void {
  const tellCrashLog = whileSameAsker(setCrashUser, userToken);
  callService<{ userInfo?: UserInfo }>({
    baseURL,
    appToken,
    userToken,
    path: USER_INFO_API_URL,
    handler,
    event: 'url',
    onSuccess: ({ body }) => {
      const user = body?.userInfo;
      if (user?.UID) tellCrashLog(String(user.UID));
      callback(user ?? {}, 0);
    },
    onFailure: (_message, status, reply) => callback({}, reply ? status : null),
  });
}

/** The older dashboard's body. */
export function getUserDashboard(
  baseURL: BaseURL,
  appToken: Token,
  _userToken: Token,
  callback: (dashboard: UserDashboard) => void = nothing,
): void {
  callService<UserDashboard>({
    baseURL,
    appToken,
    path: USER_DASHBOARD_API_URL,
    method: POST_METHOD,
    event: 'url',
    onSuccess: ({ body }) => callback(body),
    onFailure: () => callback({}),
  });
}

/** The home screen's dashboard, as the whole reply. */
export function getUserDashboardV2(
  baseURL: BaseURL,
  appToken: Token,
  _userToken: Token,
  path: string,
  callback: (reply: Partial<ResponseEnvelope<UserDashboard>>) => void = nothing,
): void {
  callService<UserDashboard>({
    baseURL,
    appToken,
    path,
    event: 'url',
    onSuccess: (reply) => callback(reply),
    onFailure: () => callback({}),
  });
}

export interface CombinedUserStuff {
  portfolio: PortfolioEntry[];
  watchlist: WatchlistEntry[];
  activeWatchlist: ActiveWatchlistMap;
  /** Absent after a failure. */
  portfolioPnL?: PortfolioPnL;
}

interface CombinedUserStuffBody {
  portfolioList?: PortfolioEntry[];
  watchlists?: WatchlistEntry[];
  stock_id_List?: Id[];
  portfolioPnL?: PortfolioPnL | null;
}

/** Marks each stock as being in some watchlist; in which ones, a later request tells. */
export const toActiveWatchlist = (stockIds: Id[] | null | undefined): ActiveWatchlistMap =>
  Object.fromEntries((stockIds ?? []).map((id) => [id, []]));

/** The callback's second value is true after a failure, whose empty lists mean nothing. */
export const getDashboardCombinedUserStuffs = service<
  [],
  CombinedUserStuffBody,
  [stuff: CombinedUserStuff, failed?: boolean]
>({
  path: DASHBOARD_COMBINED_V2_USER_STUFFS_URL,
  method: POST_METHOD,
  event: 'url',
  result: ({ body }) => [
    {
      portfolio: listOf(body.portfolioList),
      watchlist: listOf(body.watchlists),
      activeWatchlist: toActiveWatchlist(body.stock_id_List),
      portfolioPnL: body.portfolioPnL ?? {},
    },
  ],
  failure: () => [{ portfolio: [], watchlist: [], activeWatchlist: {} }, true],
});
