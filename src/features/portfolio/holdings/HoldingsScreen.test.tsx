/*
 * Drives the holdings tab through its ref and its buttons against a test server whose replies are
 * set by path. One test reloads during a search. The other runs once for the whole list and once
 * for a search: it sorts, unfolds a card, lets a night pass in the background and then compares
 * order and unfolded cards under new figures.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { pass, replies, serve } from '@/core/testServer';
import type { subscribeAppState } from '@/platform/appState';
import type { ScreenHost } from '@/ui/host';
import HoldingsScreen from './HoldingsScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

/**
 * Holds the listener that the code under test subscribes, so that a test can send the app to the
 * background and bring it back.
 */
let tellAppState: Parameters<typeof subscribeAppState>[0];

jest.mock('@/platform/appState', () => ({
  subscribeAppState: (listener: typeof tellAppState) => {
    tellAppState = listener;
  },
}));

it('shows what was searched for also after a reload, so that nobody sells another stock', async () => {
  serve();
  replies['portfolio/holdings/v2/'] = {
    body: {
      tableHeaders: ['stock_id', 'get_full_name', 'NSEcode', 'm_color', 'qty'].map(
        (unique_name) => ({ unique_name, name: unique_name }),
      ),
      tableData: [
        [1, 'Solvantra Steel', 'STEEL', '', 5],
        [2, 'Meru Cement', 'MERU', '', 7],
      ],
    },
  };
  // The ref reaches the class itself, because the screen is connected with `forwardRef`.
  const tab = createRef<{ getData(): void }>();
  await render(
    <Provider store={store}>
      <HoldingsScreen ref={tab as never} isSelected baseRef={{} as ScreenHost} />
    </Provider>,
  );
  const reload = async () => {
    await act(() => tab.current?.getData());
    await pass();
  };
  await reload();
  await fireEvent.press(screen.getByRole('button', { name: 'Search' }));
  await fireEvent.changeText(screen.getByPlaceholderText(/search/i), 'meru');
  // The server sends both stocks again; only the one that matches the text may come back into
  // view.
  await reload();
  expect(screen.getByText('MERU')).toBeOnTheScreen();
  expect(screen.queryByText('STEEL')).toBeNull();
});

it.each([
  ['whole list', ''],
  ['search', 's'],
])('%s: sorted and open in the morning as it was left, with new figures', async (_name, text) => {
  serve();
  // The place of a change is the id of its stock: `hold(3, 2, 1)` gives Stock 0 a change of 3 and
  // Stock 2 a change of 1.
  const hold = (...changes: number[]) => {
    replies['portfolio/holdings/v2/'] = {
      body: {
        isFilterData: true,
        tableHeaders: ['stock_id', 'get_full_name', 'NSEcode', 'm_color', 'pe', 'change'].map(
          (unique_name) => ({ unique_name, name: unique_name }),
        ),
        tableData: changes.map((change, id) => [id, `Stock ${id}`, `S${id}`, '', 9, change]),
      },
    };
  };
  const navigate = jest.fn();
  const tab = createRef<{
    getHoldingsList(type?: string, index?: number, filter?: number): void;
  }>();
  await render(
    <Provider store={store}>
      <HoldingsScreen
        ref={tab as never}
        isSelected
        baseRef={{} as ScreenHost}
        navigation={{ navigate }}
      />
    </Provider>,
  );
  hold(3, 2, 1);
  // With a filter list id the chosen pill is not saved in the store, so its order has to survive
  // the renewal through the loader.
  await act(() => tab.current?.getHoldingsList(undefined, undefined, 7));
  await pass();
  await fireEvent.press(screen.getByRole('button', { name: 'change' }));
  await pass();
  if (text) {
    await fireEvent.press(screen.getByRole('button', { name: 'Search' }));
    await fireEvent.changeText(screen.getByPlaceholderText(/search/i), text);
  }
  // Sorted by change from the highest, Stock 0 is first and already unfolded. This press unfolds
  // Stock 1 as well.
  await fireEvent.press(screen.getAllByLabelText('Stock 1')[0]);
  await pass();

  // The same stocks with their figures turned round: Stock 2 now has the highest change and must
  // come first without another press.
  hold(1, 2, 3);
  tellAppState('background');
  jest.setSystemTime(Date.now() + 8 * 3_600_000);
  await act(() => tellAppState('active'));
  await pass();
  const names = () => screen.getAllByRole('link').map(({ props }) => props.accessibilityLabel);
  expect(names()).toEqual(['Stock 2', 'Stock 1', 'Stock 0']);
  for (const button of screen.getAllByRole('button', { name: 'Details' })) {
    await fireEvent.press(button);
  }
  const opened = navigate.mock.calls.map(([, { holdingData }]) => holdingData.obj.get_full_name);
  // Stock 0 and Stock 1 are still unfolded and offer "Details". Stock 2 is first now, but only
  // figures have moved it there, so it stays folded.
  expect(opened).toEqual(['Stock 1', 'Stock 0']);

  // What is sorted during a search stands so when it has ended.
  await fireEvent.press(screen.getByRole('button', { name: 'change' }));
  // The second press on the same pill turns the direction to ascending: changes 1, 2, 3 stand for
  // Stock 0, 1, 2. Emptying the text must show that order for the whole list too.
  await pass();
  if (text) await fireEvent.changeText(screen.getByPlaceholderText(/search/i), '');
  expect(names()).toEqual(['Stock 0', 'Stock 1', 'Stock 2']);
});
