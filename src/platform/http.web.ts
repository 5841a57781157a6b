import type { HttpOptions, HttpResponse } from './http';

/**
 * Browsers hide "set-cookie" from scripts, so the practice server repeats it as "x-set-cookie".
 */
export async function sendHttp(url: string, options: HttpOptions = {}): Promise<HttpResponse> {
  const response = await fetch(url, options).catch((error: unknown) => {
    // The user may read this text, so it is the phones' in place of the browser's own.
    throw isAborted(error) ? error : new Error('Network request failed');
  });
  return {
    status: response.status,
    header: (name) =>
      response.headers.get(name.toLowerCase() === 'set-cookie' ? 'x-set-cookie' : name),
    text: () => response.text(),
    json: () => response.json(),
  };
}

export function isAborted(error: unknown): boolean {
  return error instanceof Error && error.name === 'AbortError';
}
