import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { lazyScreen } from './lazyScreen';
import { ScreenFrame } from './ScreenFrame';

const code = { default: ({ name }: { name: string }) => <Text>Hello {name}</Text> };

test('a screen whose code did not come is asked for again, and then opens at once', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const load = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(code);
  const Screen = lazyScreen(load);
  const draw = () =>
    render(
      <ScreenFrame>
        <Screen name="you" />
      </ScreenFrame>,
    );
  await draw();
  await fireEvent.press(await screen.findByText('Try Again'));
  expect(await screen.findByText('Hello you')).toBeTruthy();

  await screen.unmount();
  await draw();
  expect(screen.getByText('Hello you')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(2);
});
