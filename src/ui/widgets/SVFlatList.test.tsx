/*
 * Renders the same two-row list again and again and checks when its row function runs and which
 * texts are on screen. Each step starts from the list that the step before left, so their order
 * matters.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { SVFlatList } from './SVFlatList';

const stocks = [{ code: 'SOLV' }, { code: 'AGNI' }];

it('draws a row again only when its data or what it reads has changed', async () => {
  let unit = 'Rs';
  const drawRow = jest.fn(({ item }: { item: { code: string } }) => (
    <Text>{`${item.code} ${unit}`}</Text>
  ));
  const list = (data: typeof stocks) => (
    <SVFlatList data={data} renderItem={drawRow} extraData={unit} />
  );
  await render(list(stocks));
  const first = drawRow.mock.calls.length;
  await screen.rerender(list(stocks));
  expect(drawRow).toHaveBeenCalledTimes(first);

  // `drawRow` stays the same function and reads `unit` by closure, so only `extraData` tells the
  // list that its rows are out of date.
  unit = '$';
  await screen.rerender(list(stocks));
  expect(screen.getByText('AGNI $')).toBeTruthy();

  await screen.rerender(list([{ code: 'KAVE' }, stocks[0]]));
  expect(screen.getByText('KAVE $')).toBeTruthy();
  expect(screen.queryByText('AGNI $')).toBeNull();
});
