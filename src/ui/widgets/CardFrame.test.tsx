import { act, render, screen } from '@testing-library/react-native';
import { createRef, type Ref, useImperativeHandle, useState } from 'react';
import { Text } from 'react-native';
import { notify } from '@/core/notice';
import { CardFrame } from './CardFrame';
import { Notice } from './Toast';

interface Handle {
  show(what: unknown): void;
}

function Sheet({ ref }: { ref: Ref<Handle> }) {
  const [shown, show] = useState<unknown>('closed');
  useImperativeHandle(ref, () => ({ show }));
  return <Text>{shown as string}</Text>;
}

const BAD = { x: ['bad'] };

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

test('a message that cannot be drawn takes nothing with it, and the next one is shown', async () => {
  await render(
    <>
      <Text>The app</Text>
      <Notice position="top" />
    </>,
  );
  for (const text of ['First', 'Second']) {
    await act(async () => notify(BAD as unknown as string));
    expect(screen.getByText('The app')).toBeOnTheScreen();
    await act(async () => notify(text));
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
});

test('a sheet that has failed can be opened again; what cannot be drawn at all stays out', async () => {
  const sheet = createRef<Handle>();
  const draw = (data?: unknown, content = <Sheet ref={sheet} />) => (
    <CardFrame data={data}>{content}</CardFrame>
  );
  await render(draw());
  jest.setSystemTime(Date.now() + 5000);
  await act(async () => sheet.current?.show(BAD));
  expect(screen.getByText('closed')).toBeOnTheScreen();
  await act(async () => sheet.current?.show('open'));
  expect(screen.getByText('open')).toBeOnTheScreen();

  jest.setSystemTime(Date.now() + 5000);
  await screen.rerender(draw(1, <Text>{BAD as unknown as string}</Text>));
  expect(screen.container.children).toEqual([]);
  await screen.rerender(draw(2, <Text>new</Text>));
  expect(screen.getByText('new')).toBeOnTheScreen();
});
