interface Reply {
  head?: { status?: unknown; statusDescription?: string };
}

/** What to tell the user when the server has sent `reply`, or nothing of use, in a file's place. */
export function refusalOf(reply?: Reply): string {
  const { status, statusDescription } = reply?.head ?? {};
  // A reply that refuses nothing describes itself as "Success".
  return (Number(status) !== 0 && statusDescription) || 'Please try again';
}
