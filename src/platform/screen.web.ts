import { Dimensions, type ScaledSize } from 'react-native';

const PHONE_WIDTH = 430;

const asPhone = (size: ScaledSize): ScaledSize => ({
  ...size,
  width: Math.min(size.width, PHONE_WIDTH),
});

// In a wide window the app keeps the width of a phone, sheets and other layers over it included: the
// page body is that wide and holds everything that is fixed to the display. This must be so before
// anything is measured, hence when the file loads.
const { get, addEventListener } = Dimensions;
Dimensions.get = (part) => asPhone(get.call(Dimensions, part));
Dimensions.addEventListener = (type, handler) =>
  addEventListener.call(
    Dimensions,
    type,
    ({ window, screen }: { window: ScaledSize; screen: ScaledSize }) =>
      handler({ window: asPhone(window), screen: asPhone(screen) }),
  );
const style = document.createElement('style');
style.textContent =
  // A swipe on a row that is at its start already would lead the browser out of the screen.
  'html{background:#8884;overscroll-behavior-x:none}' +
  `body{max-width:${PHONE_WIDTH}px;height:100%;margin:0 auto;` +
  'position:relative;transform:translateZ(0);overflow:hidden;clip-path:inset(0)}' +
  // A layer that opens gives the focus to its backdrop; a frame around everything would say nothing.
  'button:empty:focus{outline:none}';
document.head.append(style);

export const screenSize = (): { width: number; height: number } => Dimensions.get('window');

let scale = 0;

/** A phone's browser enlarges text by itself where the user has asked for that. */
export function fontScale(): number {
  if (scale) return scale;
  const probe = document.createElement('div');
  probe.style.cssText = 'position:absolute;visibility:hidden;font-size:100px;line-height:1';
  probe.textContent = 'x';
  document.body.append(probe);
  scale = probe.offsetHeight / 100 || 1;
  probe.remove();
  return scale;
}
