import { Platform } from 'react-native';

export interface HttpOptions {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
  /** "manual": an answer that leads elsewhere is not followed, and `leadsTo` says where. */
  redirect?: 'follow' | 'manual';
}

export interface HttpResponse {
  status: number;
  /** A header of the response by name, in any case; null when there is none. */
  header(name: string): string | null;
  leadsTo?: string;
  text(): Promise<string>;
  json(): Promise<unknown>;
}

/** Browsers hide "set-cookie" from scripts, so the practice server repeats it under another name. */
const cookieHeader = Platform.OS === 'web' ? 'x-set-cookie' : 'set-cookie';

function targetOf(url: string, response: Response): string | undefined {
  // A browser hides the target from scripts, but it can still be asked to go there.
  if (response.type === 'opaqueredirect') return url;
  const location = response.headers.get('location');
  const isRedirect = response.status >= 300 && response.status < 400;
  return isRedirect && location ? new URL(location, url).href : undefined;
}

/** Answers whatever the status is; rejects when no answer comes or the caller's signal ends it. */
export async function sendHttp(url: string, options: HttpOptions = {}): Promise<HttpResponse> {
  const response = await fetch(url, options).catch(() => {
    // Each system says it in its own words, and some screens show the text to the user.
    throw new Error('Network request failed');
  });
  return {
    status: response.status,
    leadsTo: options.redirect === 'manual' ? targetOf(url, response) : undefined,
    header: (name) =>
      response.headers.get(name.toLowerCase() === 'set-cookie' ? cookieHeader : name),
    text: () => response.text(),
    json: () => response.json(),
  };
}
