/*
 * Checks how a lazily loaded screen recovers when its first load fails. In both tests the loader
 * rejects once and resolves afterwards. With a connection the error reaches a boundary, whose
 * press mounts the screen again; without one the screen stays mounted and waits for the
 * connection.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Component, type ReactNode } from 'react';
import { Text } from 'react-native';
import { connection } from '@/core/connection';
import { lazyScreen } from './lazyScreen';

class Frame extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return <Text onPress={() => this.setState({ hasFailed: false })}>Try Again</Text>;
  }
}

const code = { default: ({ name }: { name: string }) => <Text>Hello {name}</Text> };

test('a screen whose code did not come is asked for again, and then opens at once', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const load = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(code);
  const Screen = lazyScreen(load);
  const draw = () =>
    render(
      <Frame>
        <Screen name="you" />
      </Frame>,
    );
  await draw();
  await fireEvent.press(await screen.findByText('Try Again'));
  expect(await screen.findByText('Hello you')).toBeTruthy();

  await screen.unmount();
  // The loaded code outlives the unmount, as lazyScreen holds it outside the component. getByText
  // does not wait, so it would fail if the loading view came first.
  await draw();
  expect(screen.getByText('Hello you')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(2);
});

test('without a connection what stands around the screen stays, until the connection returns', async () => {
  const load = jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(code);
  const Tab = lazyScreen(load);
  // Set before the render, because the connection is read at the moment the load fails.
  connection.set(false);
  await render(
    <>
      <Text>Tabs</Text>
      <Tab name="you" />
    </>,
  );
  expect(await screen.findByText('Wake up your connection!')).toBeTruthy();
  expect(screen.getByText('Tabs')).toBeTruthy();
  // Ends the offline state through the subscription, which runs the load effect a second time.
  await act(async () => connection.set(true));
  expect(await screen.findByText('Hello you')).toBeTruthy();
});
