import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { setGlobalCountryConfig } from '@/core/country';
import { store } from '@/core/store';
import { doUserLogin, setCountryCode, updateFirebaseSettings } from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import type { ScreenHost } from '@/ui/host';
import TransactionsScreen from './TransactionsScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const SALES = {
  tableHeaders: ['id', 'get_full_name', 'm_color', 'qty'].map((unique_name) => ({
    unique_name,
    name: unique_name,
  })),
  tableData: [[1, 'Meru Cement', '', 5]],
  totalTraded: 500,
  netProfitAbs: 60,
  netProfitPercent: '12.34',
};
const FOUND = { searchData: [{ stock_id: 2, get_full_name: 'Meru Cement', name: 'Meru Cement' }] };

let asked: Record<string, unknown>[];
const pass = () => act(async () => void (await jest.advanceTimersByTimeAsync(1000)));

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 4, 5) });
  asked = [];
  jest.mocked(sendHttp).mockImplementation(async (url, options) => {
    const isList = url.endsWith('portfolio/transactions/');
    if (isList) asked.push(JSON.parse(String(options?.body)));
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status: 0 }, body: isList ? SALES : FOUND }),
    };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost:4700/v1/' } }));
  store.dispatch(setCountryCode('IND'));
  setGlobalCountryConfig();
  store.dispatch(doUserLogin('token'));
});

it('shows one stock as what it is, and then the whole list as chosen before', async () => {
  const tab = createRef<{ getData(): void }>();
  await render(
    <Provider store={store}>
      <TransactionsScreen ref={tab as never} isSelected baseRef={{} as ScreenHost} />
    </Provider>,
  );
  await act(() => tab.current?.getData());
  await pass();
  expect(screen.getByText(/\(12\.3%\)/)).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('button', { name: 'Most Recent' }));
  await pass();
  await fireEvent.press(screen.getByText('Year till date'));
  await pass();

  const find = (text: string) =>
    fireEvent.changeText(screen.getByPlaceholderText('Search for stock'), text);
  const pull = () => {
    const [list] = screen.container.queryAll(({ props }) => Boolean(props.refreshControl));
    return act(() => list.props.refreshControl.props.onRefresh());
  };
  for (const goBack of [pull, () => find('')]) {
    await find('meru');
    await pass();
    await fireEvent.press(screen.getByText('Meru Cement'));
    await pass();
    expect(asked.at(-1)).toEqual({ stock_id: 2, pageNumber: 0 });
    expect(screen.getByRole('button', { name: 'Most Recent' })).toBeOnTheScreen();

    await goBack();
    await pass();
    expect(asked.at(-1)).toMatchObject({ startDate: '2026-04-1', endDate: '2027-03-31' });
    expect(screen.getByRole('button', { name: 'Year till date' })).toBeOnTheScreen();
  }
});
