// Nobody counts what happens in the browser build.
export function logEvent(_name: string, _params?: Record<string, unknown>): void {}

export function logScreenView(_screen: string): void {}
