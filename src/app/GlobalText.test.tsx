import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { GlobalText } from './GlobalText';

test('gives its family to text that names none', async () => {
  GlobalText.applyFontFamily('Everywhere');
  await render(
    <>
      <Text>plain</Text>
      <Text style={{ fontFamily: 'Own' }}>named</Text>
    </>,
  );
  const familyOf = (text: string) =>
    StyleSheet.flatten(screen.getByText(text).props.style).fontFamily;
  expect(familyOf('plain')).toBe('Everywhere');
  expect(familyOf('named')).toBe('Own');
});
