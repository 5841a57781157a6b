import { createContext } from 'react';

/** Asks for the remote settings once more, for a screen that can do nothing without them. */
export const ReloadSettingsContext = createContext<() => Promise<void>>(async () => {});
