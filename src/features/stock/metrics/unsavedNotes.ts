import { store } from '@/core/store';

/**
 * By the stock, what the user has typed about it and the server has not taken: it waits for the next
 * opening of the note, however that was left.
 */
export const unsavedNotes = new Map<string, string>();

let writer = store.getState().user.token;

store.subscribe(() => {
  const { token } = store.getState().user;
  if (token === writer) return;
  writer = token;
  unsavedNotes.clear();
});
