// Each service has a stand-in of its own in the browser, so there is nothing to set up.
export const hasFirebase = (): boolean => true;

export const startFirebase = async (): Promise<void> => {};
