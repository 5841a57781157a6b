/*
 * Checks which text a field hands to onChangeText for the digits and separators of several
 * locales. Each row gives the locale, the keyboard, the typed text and the expected one.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { WrappedTextInput } from './themedControls';

test.each([
  ['de-DE', 'numeric', '12,5', '12.5'],
  ['en-IN', 'numeric', '12,5', '12,5'],
  ['de-DE', 'default', '12,5', '12,5'],
  ['ar-EG', 'numeric', '١٬٢٣٤٫٥', '1,234.5'],
  ['de-DE', 'numeric', '١٬٢٣٤', '1٬234'],
  ['fa-IR', 'number-pad', '۰۱۲۳۸۹', '012389'],
  ['hi-IN', 'number-pad', '१२३৪৫৯', '123459'],
  ['hi-IN', 'default', 'भाव १२', 'भाव १२'],
] as const)('on a %s phone, %s keys, "%s" is "%s"', async (locale, keyboardType, typed, text) => {
  // Taken out before the spy is set, because the mock calls the real constructor with the row's
  // locale; through Intl it would call itself.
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
  await fireEvent.changeText(screen.getByLabelText('Price'), typed);
  expect(onChangeText).toHaveBeenCalledWith(text);
  spy.mockRestore();
});
