import type { ComponentType } from 'react';
import type { SecondReporterOptions } from './crash';

const nothing = () => {};

/** In the browser the developer tools are the crash log; the app itself keeps the console quiet. */
export const crashLog = {
  setCollection: (_enabled: boolean) => {},
  setUser: (_id: string) => {},
  setAttribute: (_name: string, _value: string) => {},
  line: (_text: string) => {},
  recordError: (error: Error) => globalThis.reportError?.(error),
  testCrash: nothing,
};

export function startSecondReporter(_options: SecondReporterOptions): void {}

export function wrapRoot(Root: ComponentType): ComponentType {
  return Root;
}
