import { useSyncExternalStore } from 'react';

type Listener = (isConnected: boolean) => void;

const listeners = new Set<Listener>();
let isConnected = true;

/** Whether the device is online, as last reported. The root sets it, everybody may follow it. */
export const connection = {
  get isConnected(): boolean {
    return isConnected;
  },

  set(value: boolean): void {
    if (value === isConnected) return;
    isConnected = value;
    for (const listener of [...listeners]) listener(value);
  },

  subscribe(listener: Listener): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

export const useIsConnected = (): boolean =>
  useSyncExternalStore(connection.subscribe, () => isConnected);
