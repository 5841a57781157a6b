// A browser turns only pages that fill the whole screen, so the app stays as the window is.
export const orientation = {
  lockToLandscape: async (): Promise<void> => {},
  lockToPortrait: async (): Promise<void> => {},
  unlockAll: async (): Promise<void> => {},
};
