import { useEffect, useState } from 'react';
import { Keyboard, Platform } from 'react-native';

/** Height that the on-screen keyboard covers at the bottom of the screen, 0 while it is closed. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    // Only iOS says so before the keyboard moves.
    const moment = Platform.OS === 'ios' ? 'Will' : 'Did';
    const shown = Keyboard.addListener(`keyboard${moment}Show`, (event) => {
      Keyboard.scheduleLayoutAnimation(event);
      setHeight(event.endCoordinates.height);
    });
    const hidden = Keyboard.addListener(`keyboard${moment}Hide`, () => setHeight(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);
  return height;
}
