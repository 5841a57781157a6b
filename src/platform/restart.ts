import { reloadAppAsync } from 'expo';

/** Starts the whole app anew, as after its installation but with what is stored. */
export function restartApp(): void {
  void reloadAppAsync();
}
