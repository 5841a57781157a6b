/** Shows a text for some time, over everything else in its layer. */
type Place = (text: string, ms: number) => void;

/** The app itself, and above it each open sheet; the last one lies on top. */
const places: Place[] = [];
let latest = { text: '', until: 0 };

const SHOWN_MS = 3000;

/**
 * Tells the user something wherever he is by now, such as why a change was refused that he made on a
 * screen he has left since.
 */
export function notify(text: string): void {
  latest = { text, until: Date.now() + SHOWN_MS };
  places.at(-1)?.(text, SHOWN_MS);
}

/** Returns what takes the place away. What is still being read there moves on to the one below. */
export function addNoticePlace(place: Place): () => void {
  places.push(place);
  return () => {
    const wasOnTop = places.at(-1) === place;
    places.splice(places.indexOf(place), 1);
    const left = latest.until - Date.now();
    if (wasOnTop && left > 0) places.at(-1)?.(latest.text, left);
  };
}
