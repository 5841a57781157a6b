import { subscribeConnectivity } from '@/platform/connectivity';

/** Hands on each report of the device whether it is online. */
export class NetworkListener {
  readonly unsubscribe: () => void;

  constructor(onChange: (isConnected: boolean) => void) {
    this.unsubscribe = subscribeConnectivity(onChange);
  }
}
