// A browser keeps no cookie of a reply for the frames, on an iPhone either.
export const areCookiesShared = false;

// A browser writes its cookies down by itself.
export const flushCookies = async (): Promise<void> => {};

export const clearCookies = async (): Promise<void> => {
  for (const cookie of document.cookie.split(';')) {
    // biome-ignore lint/suspicious/noDocumentCookie: the web view's stand-in writes them this way, too
    document.cookie = `${cookie.split('=')[0]}=;path=/;max-age=0`;
  }
};
