import NetInfo from '@react-native-community/netinfo';

// The flag is the system's own report; no outside address is asked whether it can be reached.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** Reports the present state at once and every change after it. Returns the end of the reports. */
export function subscribeConnectivity(listener: (isConnected: boolean) => void): () => void {
  return NetInfo.addEventListener((state) => listener(state.isConnected !== false));
}
