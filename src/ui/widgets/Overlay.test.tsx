import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { BottomSheet } from './BottomSheet';
import { ModalBox } from './ModalBox';

test.each([
  ['sheet', BottomSheet],
  ['box', ModalBox],
])('the last line of a %s stays clear of the phone’s navigation buttons', async (_name, Sheet) => {
  await render(
    <SafeAreaInsetsContext.Provider value={{ top: 24, bottom: 48, left: 0, right: 0 }}>
      <Sheet isVisible testID="sheet">
        <Text>Add to Portfolio</Text>
      </Sheet>
    </SafeAreaInsetsContext.Provider>,
  );
  expect(StyleSheet.flatten(screen.getByTestId('sheet').props.style).paddingBottom).toBe(48);
});
