// The browser's own back button takes the place of the phone's. A spare entry in the page's history
// catches the press; it is put back as long as somebody in the app uses the press up.
const handlers: (() => boolean)[] = [];
let listening = false;

const keepSpareEntry = () => window.history.pushState({ app: true }, '');

function handlePress(): void {
  for (const handler of handlers.slice().reverse()) {
    if (handler()) {
      keepSpareEntry();
      return;
    }
  }
  exitApp();
}

export function onBackPress(handler: () => boolean): () => void {
  if (!listening) {
    listening = true;
    if (!window.history.state?.app) keepSpareEntry();
    window.addEventListener('popstate', () => {
      // A new address after "#" also arrives here, but it is no way back.
      if (!window.location.hash) handlePress();
    });
  }
  handlers.push(handler);
  return () => {
    const at = handlers.lastIndexOf(handler);
    if (at >= 0) handlers.splice(at, 1);
  };
}

export const exitApp = (): void => window.history.back();
