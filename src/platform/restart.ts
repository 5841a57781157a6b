import { reloadAppAsync } from 'expo';
import { keyValue } from './keyValue';

const RESTARTED = 'restarted';

/** Starts the whole app anew, as after its installation but with what is stored. */
export function restartApp(): void {
  const reload = () => reloadAppAsync();
  void keyValue.setItem(RESTARTED, 'true').then(reload, reload);
}

/** Whether the app has started itself, and not the user or a link. */
export const isRestarted: Promise<boolean> = keyValue.getItem(RESTARTED).then(
  async (mark) => {
    if (mark) await keyValue.removeItem(RESTARTED);
    return mark !== null;
  },
  () => false,
);
