interface Reply {
  head?: { status?: unknown; statusDescription?: unknown };
}

const isWord = (value: unknown): boolean => typeof value === 'string' || typeof value === 'number';

/**
 * What the server says, as a text or not at all. It also sends lists of texts, and messages by field,
 * which nobody could read.
 */
export const textOf = (said: unknown): string | undefined =>
  [said].flat().filter(isWord).join(' ').trim() || undefined;

/** What to tell the user when the server has sent `reply`, or nothing of use, in a file's place. */
export function refusalOf(reply?: Reply): string {
  const { status, statusDescription } = reply?.head ?? {};
  // A reply that refuses nothing describes itself as "Success".
  return (Number(status) !== 0 && textOf(statusDescription)) || 'Please try again';
}
