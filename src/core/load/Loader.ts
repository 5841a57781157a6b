import { connection } from '@/core/connection';
import { callService, type RequestContent, type Service } from '@/core/request/service';
import type { FetchErrorHandler, ResponseEnvelope, Token } from '@/core/request/types';
import { mapSession } from '@/core/session';
import { store } from '@/core/store';
import { type AppStateStatus, subscribeAppState } from '@/platform/appState';
import { type Asker, currentAsker, isCountrySettled, isSameAsker } from './asker';

/**
 * What is under way: a load covers the screen, a refresh and a next page have marks of their own,
 * and a renewal has none.
 */
export type Running = 'load' | 'refresh' | 'more' | 'renew';

/** What a user sets in one place and sees in several. */
export type Subject =
  | 'stockAlerts'
  | 'screenerAlerts'
  | 'emailAlerts'
  | 'alphaAlerts'
  | 'notifications'
  | 'screenerBookmarks'
  | 'portfolioNames'
  | 'watchlists';

export interface LoadFailure {
  during: Running;
  /** "unanswered": no reply came, or the service doesn't tell. */
  why: 'offline' | 'unanswered' | 'refused';
  /** One sentence for the user. */
  message: string;
}

export interface LoadState<Question, Value> {
  /** What the marks of a screen follow: what is being asked, else what the value answers. */
  question: Question | undefined;
  value: Value | undefined;
  running: Running | undefined;
  /** How the last try ended, if it failed. Without a value this is what the screen shows. */
  failure: LoadFailure | undefined;
}

/** What a service function needs to know of who asks. */
export interface AskingSession {
  baseURL: string;
  appToken: Token;
  userToken: Token;
  isGuestUser: boolean;
  countryCode: string;
  /** That of the screen's stock, if it is about one. */
  stockCountry?: string;
}

/** The screen that asks, as far as a loader needs to know it. */
export interface LoadHost extends FetchErrorHandler {
  stockCountry?: string;
}

export interface Ask<Question, Value> {
  question: Question;
  session: AskingSession;
  /** Ended when the answer is no longer wanted. */
  signal: AbortSignal;
  /** For services that take one. Its messages are told by the loader: once, and in the right place. */
  handler: FetchErrorHandler;
  answer: (value: Value) => void;
  /** The text is the server's own; "failed" and none stand for a request without any reply. */
  fail: (message?: string | null) => void;
  /** One request as who asks; a reply that `read` cannot read counts as a failure. */
  server: <Body>(request: RequestContent, read: (reply: ResponseEnvelope<Body>) => Value) => void;
  /** The same through a service function. */
  service: <Args extends unknown[], Result extends unknown[]>(
    service: Service<Args, Result>,
    args: Args,
    read: (...result: Result) => Value,
  ) => void;
}

export interface LoaderOptions<Question, Value, Asked = Ask<Question, Value>> {
  /** Asks the server. It ends with `answer` or `fail`, at once or later. */
  request: (ask: Asked) => void;
  /**
   * Answers refusals: opens the login sheet, tells what went wrong with something on screen. It also
   * knows in which country a stock's page asks.
   */
  host?: () => LoadHost | null | undefined;
  /** What is known before the first answer, such as that of the last visit. */
  initial?: () => Value | undefined;
  onChange?: () => void;
  /** Puts an answer in the user's order. `shown` is there if it answers the same question. */
  arrange?: (answer: Value, running: Running, shown: Value | undefined) => Value;
  /** What an accepted answer changes elsewhere. */
  onAnswer?: (value: Value) => void;
  /** A renewal has failed for good: what is there stays as it was before the change. */
  onGiveUp?: () => void;
  /** A change of this, wherever it is made, is asked for without a mark on screen. */
  subject?: Subject;
  /** Counts what changes the value on the server, for a screen that asks `isOld`. */
  changes?: () => number;
  /** After such a change a failure leaves nothing of what was there before: it would be wrong. */
  dropsOld?: boolean;
  /** What it shows passes for today's: it is asked for anew when the user comes back to the app. */
  isOfToday?: boolean;
}

const NO_REPLY = 'failed';
export const NETWORK_FAILED = 'Network request failed';
const TRY_AGAIN = 'Please try again';
const OFFLINE = 'No Internet Connection';
const MAY_BE_OLD = 'These figures may be old.';

/** A sentence for the user in place of what a request says of its failure. */
export const failureText = (message?: string | null): string =>
  message === NO_REPLY ? NETWORK_FAILED : message || TRY_AGAIN;

const isSameQuestion = (a: unknown, b: unknown): boolean =>
  Object.is(a, b) || JSON.stringify(a) === JSON.stringify(b);

interface Outcome<Value> {
  answer: (value: Value) => void;
  fail: (failure: Omit<LoadFailure, 'during'>) => void;
  /** Nobody has asked for it, so a refusal opens no login sheet either. */
  isSilent?: boolean;
}

interface Live {
  options: { subject?: Subject };
  follow: (isBack?: boolean) => void;
  renew: () => void;
  wake: () => void;
}

const live = new Set<Live>();

/** To be called once the server has changed it, or may have. `except` knows of it already. */
export function renewAll(subject: Subject, except?: object): void {
  for (const loader of [...live]) {
    if (loader.options.subject === subject && loader !== except) loader.renew();
  }
}

const followAll = (isBack?: boolean) => {
  for (const loader of [...live]) loader.follow(isBack);
};

/** Who was away for so long may have left on another day. */
const AWAY_MS = 10 * 60_000;
let leftAt = Number.POSITIVE_INFINITY;

function followApp(state: AppStateStatus): void {
  if (state !== 'active') {
    // An iPhone may sleep before it tells of the background, and do so on the way back.
    leftAt = Math.min(leftAt, Date.now());
    return;
  }
  const wasAway = Date.now() - leftAt > AWAY_MS;
  leftAt = Number.POSITIVE_INFINITY;
  if (!wasAway) return;
  for (const loader of [...live]) loader.wake();
}

let isFollowing = false;

/** Loaders follow the store, the connection and the app's state together, from the first load on. */
function startFollowing(): void {
  if (isFollowing) return;
  isFollowing = true;
  store.subscribe(() => followAll());
  connection.subscribe(followAll);
  subscribeAppState(followApp);
}

/**
 * What a screen asks the server for, and how that stands. An answer counts only for the question,
 * the user and the country it was asked for; a failure keeps what is there and is told once. When
 * the user or the country changes, what was loaded goes and is asked for anew.
 *
 * `load` asks a question of its own: if it fails, an earlier answer does not stand in its place.
 * `turn` asks for the same thing otherwise, such as in another order: if it fails, all stays as it was.
 */
export class Loader<Question, Value, Asked extends Ask<Question, Value> = Ask<Question, Value>> {
  protected state: LoadState<Question, Value>;
  private answered: Question | undefined;
  /** What is being loaded is another question than the value answers, and not just put otherwise. */
  private isOther = false;
  private asker: Asker | undefined;
  private aborter: AbortController | undefined;
  private waiting: ReturnType<typeof setTimeout> | undefined;
  /** Something may have changed while there was no connection. */
  private mustRenew = false;
  /** It was asked for in vain: there is nothing, or what is there may be that of the last visit. */
  private isOverdue = false;
  /** The connection came back under a request, which may yet fail for its loss. */
  private wasCut = false;
  private isDropped = false;
  private renewalsFailed = 0;
  /** How many changes the newest request takes in, and how many the value does. */
  private changesAsked: number | undefined;
  private changesKnown: number | undefined;
  private readonly listeners = new Set<() => void>();

  constructor(readonly options: LoaderOptions<Question, Value, Asked>) {
    this.state = {
      question: undefined,
      value: options.initial?.(),
      running: undefined,
      failure: undefined,
    };
  }

  getState = (): LoadState<Question, Value> => this.state;

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  get value(): Value | undefined {
    return this.state.value;
  }

  get question(): Question | undefined {
    return this.state.question;
  }

  /** The marks of a screen tell the new question already: what is there is not shown under them. */
  get isValueOfOther(): boolean {
    const { value, running, question } = this.state;
    return running === 'load' && value !== undefined && !isSameQuestion(question, this.answered);
  }

  /** Something has changed that neither the value nor an answer on its way knows of. */
  get isOld(): boolean {
    return this.changesAsked !== undefined && this.changesAsked !== this.options.changes?.();
  }

  /** Asks under a cover. The question that is under way already is not asked twice. */
  load = (question: Question): void => {
    const { running } = this.state;
    this.isDropped = false;
    if (running === 'load' && isSameQuestion(question, this.state.question)) return;
    this.ask('load', question, !isSameQuestion(question, this.answered));
  };

  turn = (question: Question): void => {
    const isOther = this.state.running === 'load' && this.isOther;
    this.ask('load', question, isOther && !isSameQuestion(question, this.answered));
  };

  /** Asks the present question again, beside what is on screen. A load under way stays one. */
  refresh = (): void => {
    const { question, value, running } = this.state;
    if (running === 'load') this.renew();
    else this.ask(value === undefined ? 'load' : 'refresh', question as Question, false);
  };

  /** For a change that the value does not know of, nor perhaps an answer on its way. */
  renew = (): void => {
    const { question, value, running, failure } = this.state;
    if (running === 'load') {
      // After a change of user or country the load is still to come.
      if (this.aborter) this.ask('load', question as Question, this.isOther);
    } else if (value !== undefined || failure) {
      this.ask(running === 'refresh' ? 'refresh' : 'renew', question as Question, false);
    }
  };

  /** "Try Again". */
  retry = (): void => this.ask('load', this.state.question as Question, false);

  /** Changes what was loaded, after the user has changed it on the server. */
  patch = (change: (value: Value) => Value): void => {
    if (this.state.value !== undefined) this.set({ value: change(this.state.value) });
  };

  /** Forgets everything, for a screen that now shows another thing. */
  clear = (): void => {
    this.outdate();
    this.asker = undefined;
    this.answered = undefined;
    this.set({ question: undefined, value: undefined, running: undefined, failure: undefined });
  };

  /**
   * The screen is gone: no answer is wanted any more. A change may be answered later, and ask for what
   * it has changed: only `load` begins anew.
   */
  drop = (): void => {
    this.isDropped = true;
    this.outdate();
    live.delete(this);
    this.state = { ...this.state, running: undefined };
  };

  /** Called at each change of the store and the connection. `isBack`: there is one again. */
  follow(isBack = false): void {
    const { value, failure, running } = this.state;
    const now = currentAsker();
    if (this.asker && !isSameAsker(this.asker, now)) {
      this.outdate();
      this.asker = now;
      this.answered = undefined;
      this.set({ value: this.options.initial?.(), running: 'load', failure: undefined });
      this.reloadSoon();
    } else if (value === undefined && !running && failure?.why === 'offline' && this.canAsk) {
      this.retry();
    } else if ((this.mustRenew || (isBack && this.isOverdue)) && this.canAsk) this.renew();
    // Also what was asked just now: a phone may tell of a connection a moment early.
    if (isBack) this.wasCut = this.aborter !== undefined;
  }

  /** The user is back in the app after a while. */
  wake(): void {
    if (!this.options.isOfToday) return;
    this.renewalsFailed = 0;
    this.isOverdue = true;
    this.renew();
  }

  /**
   * Nobody sees that a renewal has failed: what is on screen would stay old, or empty, for good. Figures
   * that pass for today's are asked for until they come, since a word about them is soon forgotten.
   */
  protected renewAgain = ({ message }: Omit<LoadFailure, 'during'>): void => {
    this.set({ running: undefined });
    const { host, isOfToday, onGiveUp } = this.options;
    const failed = this.renewalsFailed;
    const isHopeless = failed >= RENEWALS;
    const misleads = isOfToday && this.state.value !== undefined;
    const goesOn = !isHopeless || misleads;
    this.renewalsFailed = goesOn ? failed + 1 : 0;
    if (goesOn) this.renewIn(isHopeless ? RENEW_LATER_MS : RENEW_AGAIN_MS);
    // Told once.
    if (failed !== RENEWALS) return;
    this.isOverdue = true;
    onGiveUp?.();
    if (misleads) host?.()?.showToast?.(`${MAY_BE_OLD} ${message}`);
  };

  private renewIn(ms: number): void {
    clearTimeout(this.waiting);
    this.waiting = setTimeout(this.renew, ms);
  }

  /** After everybody has heard of the change: a sign-out takes the screen away, too. */
  private reloadSoon(): void {
    this.waiting = setTimeout(() => {
      const { user } = store.getState();
      if (!isCountrySettled()) this.reloadSoon();
      else if (user.isLoggedIn || user.isGuestUser) this.retry();
      else this.set({ running: undefined });
    }, SETTLE_MS);
  }

  protected get canAsk(): boolean {
    return connection.isConnected && !!mapSession(store.getState()).baseURL;
  }

  private outdate(): void {
    clearTimeout(this.waiting);
    const { aborter } = this;
    this.aborter = undefined;
    this.changesAsked = this.changesKnown;
    aborter?.abort();
  }

  protected set(change: Partial<LoadState<Question, Value>>): void {
    this.state = { ...this.state, ...change };
    for (const listener of [...this.listeners]) listener();
    this.options.onChange?.();
  }

  /** `isOther`: the present value answers another question, and must not stand under this one. */
  private ask(running: Running, question: Question, isOther: boolean): void {
    // Whoever still follows it has it on screen.
    if (this.isDropped && this.listeners.size === 0) return;
    const isRenewal = running === 'renew';
    // What is on its way without a connection still ends by itself.
    if (isRenewal && !this.canAsk) {
      this.mustRenew = true;
      return;
    }
    this.outdate();
    startFollowing();
    live.add(this);
    this.asker = currentAsker();
    if (!this.canAsk) {
      // A mark that goes back under the user's finger needs a reason.
      const { answered } = this;
      const goesBack = answered !== undefined && !isSameQuestion(question, answered);
      const message = goesBack ? OFFLINE : '';
      this.fail({ during: running, why: 'offline', message }, question, isOther);
      return;
    }
    this.mustRenew = false;
    this.wasCut = false;
    this.isOther = isOther;
    this.changesAsked = this.options.changes?.();
    const isMoreWanted = isRenewal && this.state.running === 'more';
    // A failure on screen stays, with its way on, until there is an answer.
    if (!isRenewal || this.state.value !== undefined) {
      this.set({ question, running: isMoreWanted ? 'more' : running, failure: undefined });
    }
    this.send(question, {
      isSilent: isRenewal,
      answer: (value) => this.accept(running, question, value),
      fail: (failure) => {
        if (isRenewal) this.renewAgain(failure);
        else this.fail({ ...failure, during: running }, question, isOther);
      },
    });
  }

  protected accept(running: Running, question: Question, answer: Value): void {
    const shown = isSameQuestion(question, this.answered) ? this.state.value : undefined;
    const value = this.options.arrange?.(answer, running, shown) ?? answer;
    this.answered = question;
    this.renewalsFailed = 0;
    this.isOverdue = false;
    this.changesKnown = this.changesAsked;
    this.set({ value, running: undefined, failure: undefined });
    this.arrived(value);
  }

  /** For what follows from an answer. */
  protected arrived(value: Value): void {
    this.options.onAnswer?.(value);
  }

  protected fail(failure: LoadFailure, question: Question, isOther: boolean): void {
    // Without a connection nothing else is to be had, and the app says so.
    const isWrong = this.options.dropsOld && this.isOld && this.canAsk;
    const keeps = this.state.value !== undefined && !isOther && !isWrong;
    if (!keeps) this.answered = undefined;
    // Of a mark that has gone back nothing is left to ask for, and a refusal is an answer.
    const isOpen = keeps ? isSameQuestion(question, this.answered) : failure.why === 'unanswered';
    this.isOverdue = (failure.during === 'load' && isOpen) || (keeps && this.isOverdue);
    this.set({
      question: keeps ? this.answered : question,
      value: keeps ? this.state.value : undefined,
      running: undefined,
      failure,
    });
    // Without a value the screen itself tells it.
    if (keeps && failure.message) this.options.host?.()?.showToast?.(failure.message);
    if (!this.isOverdue) return;
    if (this.wasCut && this.canAsk) this.renew();
    // The user's own try has ended those that go on by themselves.
    else if (keeps && this.options.isOfToday && !this.aborter) this.renewIn(RENEW_LATER_MS);
  }

  /** One request, of which only the first answer counts, and none after a newer question. */
  protected send(
    question: Question,
    { answer, fail, isSilent }: Outcome<Value>,
    more: Partial<Asked> = {},
  ): void {
    const aborter = new AbortController();
    this.aborter = aborter;
    const take = (): boolean => {
      if (this.aborter !== aborter) return false;
      this.aborter = undefined;
      return true;
    };
    const screen = this.options.host?.();
    const host = isSilent ? undefined : screen;
    let said = '';
    const handler: FetchErrorHandler = {
      ...host,
      showLogin: () => host?.showLogin?.(),
      showCountrySwitchDropdown: () => host?.showCountrySwitchDropdown?.(),
      showBottomSheetWebview: (page) => host?.showBottomSheetWebview?.(page),
      showToast: (message) => {
        said = message;
      },
    };
    const { baseURL, appToken, userState, countryCode } = mapSession(store.getState());
    const session: AskingSession = {
      baseURL: baseURL ?? '',
      appToken,
      userToken: userState.token,
      isGuestUser: userState.isGuestUser,
      countryCode,
      stockCountry: screen?.stockCountry,
    };
    const asked: Ask<Question, Value> = {
      question,
      session,
      signal: aborter.signal,
      handler,
      answer: (value) => {
        if (take()) answer(value);
      },
      fail: (message) => {
        if (!take()) return;
        this.changesAsked = this.changesKnown;
        const why = (message ?? NO_REPLY) === NO_REPLY ? 'unanswered' : 'refused';
        fail({ why, message: said || failureText(message) });
      },
      server: <Body>(request: RequestContent, read: (reply: ResponseEnvelope<Body>) => Value) =>
        callService<Body>({
          event: 'none',
          ...session,
          ...request,
          signal: aborter.signal,
          handler,
          onSuccess: (reply) => asked.answer(read(reply)),
          onFailure: asked.fail,
        }),
      service: (service, args, read) =>
        service.ask(
          { ...session, signal: aborter.signal, handler },
          args,
          (...result) => asked.answer(read(...result)),
          asked.fail,
        ),
      ...more,
    };
    this.options.request(asked as Asked);
  }
}

/** Longer than the change of a country takes to reach everybody. */
const SETTLE_MS = 50;

/** How often a renewal that has failed is tried again, and how long after. */
const RENEWALS = 3;
const RENEW_AGAIN_MS = 3000;
const RENEW_LATER_MS = 30_000;
