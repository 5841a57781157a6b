import { createContext } from 'react';

export interface NetworkState {
  isConnected: boolean;
}

/** Whether the device is online, as last reported. Screens read it, only the root sets it. */
export const NetworkContext = createContext<NetworkState>({ isConnected: true });

/** Asks for the remote settings once more, for a screen that can do nothing without them. */
export const ReloadSettingsContext = createContext<() => Promise<void>>(async () => {});
