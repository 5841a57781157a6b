/**
 * A value as one part of a path. It may come from a link, and the address is opened as the user who
 * is signed in: so it must not lead elsewhere on the server. Ordinary values stay as they are.
 */
export function pathSegment(value: unknown): string {
  const text = String(value ?? '');
  // The folder itself and the one above it, which browsers also read with encoded dots.
  if (/^(\.|%2e){1,2}$/i.test(text)) return '';
  return text.replace(/[/\\?#\t\r\n]|%(?![\da-f]{2})/gi, encodeURIComponent);
}

/** The address below `path` that names the values one after the other. */
export const addressBelow = (path: string, ...values: unknown[]): string =>
  path + values.map((value) => `${pathSegment(value)}/`).join('');

/**
 * The address below `path` that texts of a link lead to. Their slashes divide them into parts of the
 * path, and what is no part, such as a missing text, leaves no gap.
 */
export const addressAlong = (path: string, ...texts: unknown[]): string =>
  addressBelow(path, ...texts.flatMap((text) => String(text ?? '').split('/')).filter(pathSegment));
