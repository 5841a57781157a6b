import type { PushMessage } from './push';

const nothing = () => {};

/** No messages reach the browser build; its token lets the sign-in report a device all the same. */
export const push = {
  hasPermission: async (): Promise<boolean> => true,
  requestPermission: async (_options: { provisional: boolean }): Promise<boolean> => true,
  getToken: async (): Promise<string> => 'practice-push-token',
  onToken: (_listener: (token: string) => void): (() => void) => nothing,
  onMessage: (_listener: (message: PushMessage) => void): (() => void) => nothing,
  onOpened: (_listener: (message: PushMessage) => void): (() => void) => nothing,
  getInitial: async (): Promise<PushMessage | null> => null,
  setBackgroundHandler: (_handler: (message: PushMessage) => Promise<void>): void => {},
};

export function registerBackgroundTask(_task: (message: PushMessage) => Promise<void>): void {}
