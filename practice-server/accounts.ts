// Who has an account here, and what each of them keeps. All of it lives in memory.
import { createHmac, randomBytes } from 'node:crypto';
import { type Belongings, belongingsOf } from './belongings.ts';
import { HOME } from './market/market.ts';
import type { CountryRow } from './market/names.ts';

export const DEMO = { email: 'demo@solvantra.example', password: 'practice-1' };

export interface Account {
  email: string;
  password: string;
  fullName: string;
  belongings: Map<string, Belongings>;
}

const accounts = new Map<string, Account>();
const endedKeys = new Set<string>();
const closed = new Set<string>();

const create = (email: string, password: string, fullName: string): Account => {
  const account = { email, password, fullName, belongings: new Map<string, Belongings>() };
  accounts.set(email, account);
  return account;
};

const nameFrom = (email: string): string =>
  (email.split('@')[0] ?? '')
    .split(/[^a-z]+/i)
    .filter(Boolean)
    .map((word) => (word[0] ?? '').toUpperCase() + word.slice(1))
    .join(' ') || 'New Reader';

export const resetAccounts = (): void => {
  accounts.clear();
  endedKeys.clear();
  closed.clear();
  create(DEMO.email, DEMO.password, 'Demo Reader');
  create('popup@solvantra.example', DEMO.password, 'Greeted Reader');
};
resetAccounts();

export const findAccount = (email: string): Account | undefined =>
  accounts.get(email.trim().toLowerCase());

export const openAccount = (email: string, password: string): Account => {
  const address = email.trim().toLowerCase();
  closed.delete(address);
  return create(address, password, nameFrom(address));
};

export const closeAccount = (account: Account): void => {
  accounts.delete(account.email);
  closed.add(account.email);
};

/** What the user keeps in one country; the demo account starts with something to look at. */
export const belongings = (account: Account, country: CountryRow): Belongings => {
  let own = account.belongings.get(country.code);
  if (!own) {
    own = belongingsOf(country, account.email === DEMO.email);
    // Watchlists may mix countries, so there is one set of them.
    if (country !== HOME) own.watchlists = belongings(account, HOME).watchlists;
    account.belongings.set(country.code, own);
  }
  return own;
};

const seal = (text: string): string =>
  createHmac('sha256', 'practice only, guards nothing').update(text).digest('hex').slice(0, 24);

/** A user token tells whose it is, so that a restart of the server signs nobody out. */
export const keyFor = (account: Account): string => {
  const text = `${Buffer.from(account.email).toString('hex')}.${randomBytes(4).toString('hex')}`;
  return `${text}.${seal(text)}`;
};

export const accountByKey = (key: string): Account | null => {
  const at = key.lastIndexOf('.');
  if (at < 0 || endedKeys.has(key) || seal(key.slice(0, at)) !== key.slice(at + 1)) return null;
  const email = Buffer.from(key.split('.')[0] ?? '', 'hex').toString();
  if (closed.has(email)) return null;
  return findAccount(email) ?? openAccount(email, '');
};

export const endKey = (key: string): void => {
  endedKeys.add(key);
};

export const SESSION = 'solvantra_session';

/** Lets the user into the web pages, too. */
export const loginCookie = (key: string): Record<string, string> => {
  const cookie = `${SESSION}=${key}; Path=/; SameSite=Lax`;
  // Scripts in a browser cannot see the first header.
  return { 'set-cookie': cookie, 'x-set-cookie': cookie };
};
