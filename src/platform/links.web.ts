// In the browser a link reaches the app through the address bar: ".../#open=ADDRESS" (with the
// address percent-encoded) opens it there, also while the app runs.
function takeLink(): string | null {
  const link = new URLSearchParams(window.location.hash.slice(1)).get('open');
  // Taken once: the app reloads the page when it restarts itself. What is no link goes as well, or the
  // back button would take each way back for a new address.
  if (window.location.hash)
    window.history.replaceState(window.history.state, '', window.location.pathname);
  return link;
}

let initialUrl = takeLink();

/** The newest link from before the app began to listen. */
export async function getInitialUrl(): Promise<string | null> {
  initialUrl = takeLink() ?? initialUrl;
  return initialUrl;
}

export function subscribeUrls(listener: (url: string) => void): () => void {
  const report = () => {
    const link = takeLink();
    if (link) listener(link);
  };
  window.addEventListener('hashchange', report);
  return () => window.removeEventListener('hashchange', report);
}

export const canOpenExternally = async (url: string): Promise<boolean> => /^https?:/.test(url);

export async function openExternally(url: string): Promise<void> {
  if (!/^(https?|mailto|tel):/i.test(url)) throw new Error(`Nothing opens ${url}`);
  window.open(url, '_blank', 'noopener');
}

export const openSystemSettings = async (): Promise<void> => {};
