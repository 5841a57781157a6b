// For tests of screens: a server that answers by path. A test file mocks
// '@/platform/http' and calls `serve()` before each test.
import { act } from '@testing-library/react-native';
import { sendHttp } from '@/platform/http';
import { store } from './store';
import { doUserLogin, updateFirebaseSettings } from './store/actions';
import type { FirebaseSettings } from './types';

interface Reply {
  status?: number | string;
  text?: string;
  body?: unknown;
  ms?: number;
}

/** By path; a function sees the fields that were sent. */
export const replies: Record<string, Reply | ((fields: Record<string, unknown>) => Reply)> = {};

export const asked: { path: string; fields: Record<string, unknown> }[] = [];

const API = 'http://localhost:4700/v1/';

export function serve(settings: FirebaseSettings = {}): void {
  jest.useFakeTimers();
  asked.length = 0;
  for (const path of Object.keys(replies)) delete replies[path];
  jest.mocked(sendHttp).mockImplementation(async (url, options) => {
    const [path = '', query] = (url.split('/v1/')[1] ?? '').split('?');
    const fields = query
      ? Object.fromEntries(new URLSearchParams(query))
      : JSON.parse(options?.body ?? '{}');
    asked.push({ path, fields });
    const reply = replies[path] ?? { status: 1, text: `Nothing answers at ${path}` };
    const {
      status = '0',
      text: statusDescription,
      body = {},
      ms = 10,
    } = typeof reply === 'function' ? reply(fields) : reply;
    await new Promise((answer) => setTimeout(answer, ms));
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status, statusDescription }, body }),
    };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: API }, ...settings }));
  store.dispatch(doUserLogin('token'));
}

export const pass = (ms = 500) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));
