/**
 * A build may lack the native half or the configuration of an outside service (no Firebase files,
 * no Facebook id). The app then runs without that service, so its calls go through here.
 */
export function attempt<T>(action: () => T, otherwise: T): T {
  try {
    return action();
  } catch {
    return otherwise;
  }
}

/** The same for calls that answer later. */
export async function attemptAsync<T>(action: () => Promise<T>, otherwise: T): Promise<T> {
  try {
    return await action();
  } catch {
    return otherwise;
  }
}
