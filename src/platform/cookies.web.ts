// A browser writes its cookies down by itself.
export const flushCookies = async (): Promise<void> => {};
