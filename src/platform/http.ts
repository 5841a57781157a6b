export interface HttpOptions {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
}

export interface HttpResponse {
  status: number;
  /** A header of the response by name, in any case; null when there is none. */
  header(name: string): string | null;
  text(): Promise<string>;
  json(): Promise<unknown>;
}

/** Answers whatever the status is; rejects when no answer comes or the caller's signal ends it. */
export async function sendHttp(url: string, options: HttpOptions = {}): Promise<HttpResponse> {
  const response = await fetch(url, options);
  return {
    status: response.status,
    header: (name) => response.headers.get(name),
    text: () => response.text(),
    json: () => response.json(),
  };
}

/** Whether a failure of `sendHttp` is the caller's own cancellation. */
export function isAborted(error: unknown): boolean {
  return error instanceof Error && error.name === 'AbortError';
}
