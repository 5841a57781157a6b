import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { pass, replies, serve } from '@/core/testServer';
import type { ScreenHost } from '@/ui/host';
import HoldingsScreen from './HoldingsScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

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
  await reload();
  expect(screen.getByText('MERU')).toBeOnTheScreen();
  expect(screen.queryByText('STEEL')).toBeNull();
});
