/** The user's own screeners, as a category. */
export const MY_SCREENERS_ID = 'myScreeners';
export const BOOKMARKS_ID = 'bookmarks';
