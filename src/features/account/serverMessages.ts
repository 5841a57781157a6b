export const RETRY = 'Please try again';
export const WRONG_PASSWORD = 'email or password is incorrect. Try forgot password.';

const QUOTED_TEXT = /u?(?:'((?:[^'\\]|\\.)*)'|"((?:[^"\\]|\\.)*)")/g;

const toJsonText = (content: string): string =>
  `"${content.replace(/\\.|"/g, (found) => ({ '"': '\\"', "\\'": "'" })[found] ?? found)}"`;

/**
 * Why a sign-in was refused. The server writes its messages by field in a notation of its own, as in
 * {u'non_field_errors': [u'Unable to log in.']}.
 */
export function readLoginMessage(message: string): string {
  const json = message.replace(QUOTED_TEXT, (_text, single, double) =>
    toJsonText(single ?? double),
  );
  try {
    const errors: unknown = JSON.parse(json)?.non_field_errors;
    return (Array.isArray(errors) ? errors.join(' ') : String(errors ?? '')) || WRONG_PASSWORD;
  } catch {
    return WRONG_PASSWORD;
  }
}

const firstOf = (value: unknown): unknown =>
  typeof value === 'object' && value !== null ? Object.values(value)[0] : value;

/** Why a sign-up was refused: the first of the server's messages by field, or its plain sentence. */
export function readSignUpFailure(description?: string): string {
  if (!description || description === 'failed') return RETRY;
  try {
    return String(firstOf(firstOf(JSON.parse(description))) ?? '') || RETRY;
  } catch {
    return description;
  }
}
