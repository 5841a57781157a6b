import { createContext } from 'react';

export interface NetworkState {
  isConnected: boolean;
}

/** Whether the device is online, as last reported. Screens read it, only the root sets it. */
export const NetworkContext = createContext<NetworkState>({ isConnected: true });

/** Tells a screen when the device is online again, so that it can repeat what has failed. */
export class Reconnection {
  private wasConnected: boolean;

  constructor(isConnected: boolean) {
    this.wasConnected = isConnected;
  }

  /** To be asked at each update of the screen. */
  isBack(isConnected: boolean): boolean {
    const isBack = isConnected && !this.wasConnected;
    this.wasConnected = isConnected;
    return isBack;
  }
}

/** Asks for the remote settings once more, for a screen that can do nothing without them. */
export const ReloadSettingsContext = createContext<() => Promise<void>>(async () => {});
