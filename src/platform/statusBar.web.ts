/** A browser has no bar of its own over the page. */
export const pushStatusBarStyle = (_barStyle: 'light-content' | 'dark-content') => () => {};
