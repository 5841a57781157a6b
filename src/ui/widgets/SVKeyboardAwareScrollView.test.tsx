/*
 * Plays a keyboard opening and a page growing through faked events, and compares the offsets the
 * view asks to scroll to. The focused field is a stub whose lower edge the test moves, and no
 * scroll event is sent, so the view's own offset stays 0.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { DeviceEventEmitter, type ScrollViewInstance, TextInput } from 'react-native';
import { os } from '@/platform/device';
import { SVKeyboardAwareScrollView } from './SVKeyboardAwareScrollView';

test('what is typed stays above an Android keyboard, also where its field grows', async () => {
  const field = { bottom: 600 };
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue({
    measureInWindow: (tell: (...place: number[]) => void) => tell(0, field.bottom - 50, 300, 50),
  } as never);
  const view = createRef<ScrollViewInstance>();
  await render(<SVKeyboardAwareScrollView ref={view} testID="page" />);
  const scrollTo = jest.fn();
  Object.assign(view.current as object, { scrollTo });
  const grow = (height: number) =>
    fireEvent(screen.getByTestId('page'), 'contentSizeChange', 300, height);
  await grow(700);
  expect(scrollTo).not.toHaveBeenCalled();
  await act(async () =>
    DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300, screenY: 500 } }),
  );
  await grow(1000);
  field.bottom = 500;
  await grow(1020);
  // The field ends at 600 and the keyboard starts at 500: 600 + 24 - 500 = 124, on opening and
  // again at 1000, where 300 of growth is no limit. With the field at 500 the need is 24, but the
  // page grew by only 20.
  const places = scrollTo.mock.calls.map(([{ y }]) => y);
  expect(places).toEqual(os === 'ios' ? [] : [124, 124, 20]);
});
