/** Keeps names of one moment apart: the time in ms and half the seconds of the minute. */
export function fileStamp(): number {
  const now = new Date();
  return now.getTime() + Math.floor(now.getSeconds() / 2);
}

/** A name from outside as it may stand in a path; nothing may be left of it. */
export function safeFileName(name: unknown): string {
  if (typeof name !== 'string') return '';
  return (
    name
      .trim()
      // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what must go
      .replace(/[/\\\u0000-\u001f\u007f]/g, '_')
      .replace(/^\.+/, '')
  );
}

/** The name at the end of an address, as a person would write it. */
export function fileNameOf(url: string): string {
  const name = url.slice(url.lastIndexOf('/') + 1);
  try {
    return safeFileName(decodeURIComponent(name));
  } catch {
    return safeFileName(name);
  }
}
