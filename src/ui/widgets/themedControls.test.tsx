import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { WrappedTextInput } from './themedControls';

test.each([
  ['de-DE', 'numeric', '12.5'],
  ['en-IN', 'numeric', '12,5'],
  ['de-DE', 'default', '12,5'],
] as const)('"12,5" typed on a %s phone with %s keys is %s', async (locale, keyboardType, text) => {
  const { NumberFormat } = Intl;
  const spy = jest
    .spyOn(Intl, 'NumberFormat')
    .mockImplementation((() => new NumberFormat(locale)) as never);
  const onChangeText = jest.fn();
  await render(
    <Provider store={store}>
      <WrappedTextInput accessibilityLabel="Price" {...{ keyboardType, onChangeText }} />
    </Provider>,
  );
  await fireEvent.changeText(screen.getByLabelText('Price'), '12,5');
  expect(onChangeText).toHaveBeenCalledWith(text);
  spy.mockRestore();
});
