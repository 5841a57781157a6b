import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScreenFrame } from './ScreenFrame';

function Broken(): never {
  throw new Error('no such record');
}

test('a screen that cannot be drawn leads back to the one below it', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const navigation = {
    getState: () => ({ routes: [{ key: 'home' }, { key: 'stock' }] }),
    goBack: jest.fn(),
  };
  const show = (key: string) =>
    render(
      <ScreenFrame navigation={navigation} route={{ key }}>
        <Broken />
      </ScreenFrame>,
    );

  await show('stock');
  await fireEvent.press(screen.getByRole('button', { name: 'Go Back' }));
  expect(navigation.goBack).toHaveBeenCalledTimes(1);

  await show('home');
  expect(screen.getByText('Something went wrong')).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Go Back' })).toBeNull();
});
