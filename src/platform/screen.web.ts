import { Dimensions, type ScaledSize } from 'react-native';

const PHONE_WIDTH = 430;

const asPhone = (size: ScaledSize): ScaledSize => ({
  ...size,
  width: Math.min(size.width, PHONE_WIDTH),
});

/** A phone's width from the start: sizes are worked out while the code loads. */
export const screenSize = (): { width: number; height: number } =>
  asPhone(Dimensions.get('window'));

/**
 * In a wide window the app keeps the width of a phone, sheets and other layers over it included:
 * the page body is that wide and holds everything that is fixed to the display.
 */
export function prepareScreen(): void {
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
    `html{background:#8884}body{max-width:${PHONE_WIDTH}px;height:100%;margin:0 auto;` +
    'position:relative;transform:translateZ(0);overflow:hidden}';
  document.head.append(style);
}
