import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { accountByKey, loginCookie, resetAccounts, SESSION } from './accounts.ts';
import { addRule, dropRules, type Rule, takeRule } from './controls.ts';
import { countryByCode, HOME } from './market/market.ts';
import { COUNTRIES, type CountryRow } from './market/names.ts';
import {
  type Answer,
  type Call,
  type Envelope,
  isEnvelope,
  ok,
  type Route,
  refuse,
} from './route.ts';
import { routes } from './routes.ts';
import { APP_TOKEN } from './settings.ts';

const API = 'mapp/v1/';
const LOCAL = /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

const header = (request: IncomingMessage, name: string): string => {
  const value = request.headers[name.toLowerCase()];
  return typeof value === 'string' ? value : '';
};

const read = async (request: IncomingMessage): Promise<string> => {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  return Buffer.concat(parts).toString();
};

/** The country whose data a path asks for, and the path without that mark. */
const splitCountry = (path: string, named: string): { country: CountryRow; path: string } => {
  let country: CountryRow | undefined;
  let segments = path.split('/').slice(1);
  for (;;) {
    const first = segments[0];
    const match = COUNTRIES.find((one) => first === one.code || first === one.site);
    if (!match) break;
    country = match;
    segments = segments.slice(1);
  }
  return { country: country ?? countryByCode(named) ?? HOME, path: segments.join('/') };
};

/** The longest path of the table with which this one begins. */
const findRoute = (path: string): { route: Route; rest: string[] } | null => {
  const inApi = path.startsWith(API);
  const segments = (inApi ? path.slice(API.length) : path).split('/').filter(Boolean);
  for (let count = segments.length; count >= 0; count--) {
    const start = segments
      .slice(0, count)
      .map((one) => `${one}/`)
      .join('');
    const found = routes[inApi ? start : `/${start}`];
    if (found && (count || !segments.length)) {
      const route = typeof found === 'function' ? { answer: found } : found;
      return { route, rest: segments.slice(count).map((one) => decodeURIComponent(one)) };
    }
  }
  return null;
};

const refusalFor = (request: IncomingMessage, route: Route, call: Call): Envelope | null => {
  if (!route.open) {
    const appToken = header(request, 'SolvantraAppToken');
    if (!appToken) return refuse(400, 'The header SolvantraAppToken is missing');
    if (appToken !== APP_TOKEN) return refuse(403, 'The application token is not valid');
    if (!header(request, 'deviceid')) return refuse(400, 'The header deviceid is missing');
    if (!header(request, 'requestCode')) return refuse(400, 'The header requestCode is missing');
  }
  if (route.personal && !call.account) return refuse(100, 'Please sign in');
  return null;
};

const parseFields = (request: IncomingMessage, url: URL, body: string) => {
  if (!body) {
    const fields: Record<string, unknown> = {};
    for (const name of new Set(url.searchParams.keys())) {
      const values = url.searchParams.getAll(name);
      fields[name] = values.length > 1 ? values : values[0];
    }
    return fields;
  }
  if (header(request, 'content-type').includes('form-urlencoded')) {
    return Object.fromEntries(new URLSearchParams(body));
  }
  const fields = JSON.parse(body);
  if (!fields || typeof fields !== 'object' || Array.isArray(fields)) throw new SyntaxError();
  return fields as Record<string, unknown>;
};

const answerTo = (request: IncomingMessage, url: URL, body: string, origin: string): Answer => {
  const { country, path } = splitCountry(url.pathname, header(request, 'countryCode'));
  const found = findRoute(path) ?? (path.startsWith(API) ? null : findRoute('not-found'));
  if (!found) return refuse(404, `Nothing answers at ${path}`);
  const cookie = new RegExp(`${SESSION}=([^;,\\s]+)`).exec(header(request, 'cookie'))?.[1] ?? '';
  // The cookie signs in to pages only: the services want the user's token itself.
  const key = header(request, 'KEY') || (found.route.open ? cookie : '');
  let fields: Record<string, unknown>;
  try {
    fields = parseFields(request, url, body);
  } catch {
    return refuse(400, 'The request is not readable');
  }
  const call: Call = {
    method: request.method ?? 'GET',
    rest: found.rest,
    fields,
    country,
    // Addresses without a country are India's, for the app as for this server.
    origin: country === HOME ? origin : `${origin}/${country.code}`,
    account: key ? accountByKey(key) : null,
    key,
    dark: url.searchParams.get('theme') === 'dark' || path.endsWith('/dark/'),
  };
  const answer = refusalFor(request, found.route, call) ?? found.route.answer(call);
  if (isEnvelope(answer) && found.route.textStatus) {
    return { ...answer, head: { ...answer.head, status: String(answer.head.status) } };
  }
  return answer;
};

/** JSON turns a calculation gone wrong into null, which looks like a missing figure. */
const onlyNumbers = (name: string, value: unknown): unknown => {
  if (typeof value === 'number' && !Number.isFinite(value)) throw new Error(`${name} is no number`);
  return value;
};

const send = (request: IncomingMessage, response: ServerResponse, answer: Answer): void => {
  const key = header(request, 'KEY');
  const headers = { ...(key && accountByKey(key) && loginCookie(key)), ...answer.headers };
  for (const [name, value] of Object.entries(headers)) response.setHeader(name, value);
  if (isEnvelope(answer)) {
    const reply = JSON.stringify({ head: answer.head, body: answer.body }, onlyNumbers);
    response.writeHead(answer.head.status === 404 ? 404 : 200, {
      'content-type': 'application/json; charset=utf-8',
    });
    response.end(reply);
  } else {
    response.writeHead(answer.httpStatus ?? 200, { 'content-type': answer.type });
    response.end(answer.content);
  }
};

const misbehave = (rule: Rule): Answer | null => {
  if (rule.httpStatus) {
    const content = `<html><body><h1>${Number(rule.httpStatus)}</h1></body></html>`;
    return { type: 'text/html', content, httpStatus: Number(rule.httpStatus) };
  }
  if (rule.rubbish) return { type: 'application/json', content: '{"head": {"status": 0, "sta' };
  if (rule.status !== undefined || rule.body !== undefined) {
    const status = rule.status ?? 0;
    return ok(rule.body ?? {}, {
      status,
      statusDescription: rule.statusDescription ?? (Number(status) ? 'Refused' : 'Success'),
    });
  }
  return null;
};

const control = (url: URL, body: string): Answer => {
  if (url.pathname.startsWith('/__practice/reset')) {
    dropRules();
    resetAccounts();
    return ok();
  }
  try {
    const wrong = addRule(JSON.parse(body));
    return wrong ? refuse(400, wrong) : ok();
  } catch {
    return refuse(400, 'The body is not JSON');
  }
};

const allowOrigin = (request: IncomingMessage, response: ServerResponse): void => {
  const origin = header(request, 'origin');
  if (!LOCAL.test(origin)) return;
  response.setHeader('access-control-allow-origin', origin);
  response.setHeader('access-control-allow-credentials', 'true');
  response.setHeader(
    'access-control-expose-headers',
    'x-set-cookie, expires, content-disposition, content-length',
  );
  response.setHeader('vary', 'origin');
};

const handle = async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
  const host = header(request, 'host');
  // Two names for one machine: reading goes to one, pages and changes to the other.
  const origin = `http://${(/^[\w.-]+(:\d+)?$/.test(host) ? host : 'localhost').replace('127.0.0.1', 'localhost')}`;
  const url = new URL(request.url ?? '/', origin);
  allowOrigin(request, response);
  if (request.method === 'OPTIONS') {
    response.writeHead(204, {
      'access-control-allow-methods': 'GET, POST',
      'access-control-allow-headers': header(request, 'access-control-request-headers'),
      'access-control-max-age': '600',
    });
    response.end();
    return;
  }
  const body = request.method === 'GET' ? '' : await read(request);
  if (url.pathname.startsWith('/__practice')) {
    send(request, response, control(url, body));
    return;
  }
  const rule = takeRule(url.pathname + url.search);
  if (rule?.delayMs) await new Promise((done) => setTimeout(done, Number(rule.delayMs)));
  if (rule?.drop) {
    request.socket.destroy();
    return;
  }
  const answer = (rule && misbehave(rule)) ?? answerTo(request, url, body, origin);
  if (rule?.patch && isEnvelope(answer)) Object.assign(answer.body as object, rule.patch);
  send(request, response, answer);
};

export const practiceServer = (): Server =>
  createServer((request, response) => {
    handle(request, response).catch((error: unknown) => {
      console.error(`${request.method} ${request.url}`, error);
      if (!response.headersSent) send(request, response, refuse(500, 'The practice server failed'));
    });
  });
