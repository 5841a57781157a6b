import { sendHttp } from './http';
import type { RemoteConfig } from './remoteConfig';
import { settings } from './settings';

let fetched: Record<string, unknown> = {};
let active: Record<string, unknown> = {};

async function load(): Promise<void> {
  const response = await sendHttp(`${settings.webRoot}remote-config`);
  if (response.status !== 200) throw new Error(`Remote settings: status ${response.status}`);
  fetched = (await response.json()) as Record<string, unknown>;
}

/** The practice server answers with one record from parameter name to value. */
export const practiceConfig: RemoteConfig = {
  fetch: load,
  fetchAndActivate: async () => {
    await load();
    active = fetched;
  },
  getString: (parameter) => {
    const value = active[parameter];
    if (value === undefined || value === null) return '';
    return typeof value === 'string' ? value : JSON.stringify(value);
  },
};
