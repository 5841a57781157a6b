import { store } from '@/core/store';

const notes = new Map<string, string>();

/** The next sign-in brings another token, so that the writer is known by his address. */
function keyOf(stock: string): string {
  const { email, token } = store.getState().user;
  return `${email || token} ${stock}`;
}

/**
 * By the stock, what the user has typed about it and the server has not taken: it waits for the next
 * opening of the note, however that was left, and for a writer whose sign-in has expired.
 */
export const unsavedNotes = {
  get: (stock: string) => notes.get(keyOf(stock)),
  has: (stock: string) => notes.has(keyOf(stock)),
  set: (stock: string, text: string) => notes.set(keyOf(stock), text),
  /** The server has this text. Kept on, it would later open in place of a newer note. */
  dropSaved: (stock: string, saved: string) => {
    if (notes.get(keyOf(stock)) === saved) notes.delete(keyOf(stock));
  },
  delete: (stock: string) => notes.delete(keyOf(stock)),
};

let wasSignedIn = store.getState().user.isLoggedIn;

store.subscribe(() => {
  const { isLoggedIn, isGuestUser } = store.getState().user;
  // Who signs out does not become a guest by that.
  if (wasSignedIn && !isLoggedIn && !isGuestUser) notes.clear();
  wasSignedIn = isLoggedIn;
});
