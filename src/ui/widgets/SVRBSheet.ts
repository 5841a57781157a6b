export interface SheetHandle {
  open(): void;
  close(): void;
}

export interface ToastHandle {
  /** `onEnd` runs when the time is over; a toast that another one replaces never ends. */
  show(text: string, ms?: number, onEnd?: () => void): void;
}

/**
 * What a sheet or toast reference holds until the real one is on screen: a call made before then is
 * dropped instead of failing.
 */
export class SVRBSheet implements SheetHandle, ToastHandle {
  open(..._ignored: unknown[]): void {}
  close(..._ignored: unknown[]): void {}
  show(..._ignored: unknown[]): void {}
}
