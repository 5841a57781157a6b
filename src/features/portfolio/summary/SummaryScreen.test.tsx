import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { connection } from '@/core/connection';
import { store } from '@/core/store';
import { doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import type { ScreenHost } from '@/ui/host';
import SummaryScreen from './SummaryScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const pass = () => act(async () => void (await jest.advanceTimersByTimeAsync(1000)));

it('asks for its figures whenever they are shown, and once there is a connection again', async () => {
  jest.useFakeTimers();
  let asked: string[] = [];
  let currentValue = 100;
  jest.mocked(sendHttp).mockImplementation(async (_url, options) => {
    const { summaryType, portfolioType } = JSON.parse(String(options?.body));
    asked.push(summaryType ?? portfolioType);
    currentValue += 1;
    const part = { summaryData: { currentValue, totalInvestment: 90 } };
    const body = { consolidated: part, stockAnalysis: part, mfAnalysis: part };
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status: 0 }, body }),
    };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost:4700/v1/' } }));
  store.dispatch(doUserLogin('token'));

  const draw = (isSelected: boolean) => (
    <Provider store={store}>
      <SummaryScreen
        isSelected={isSelected}
        countryConfig={{}}
        baseRef={{} as ScreenHost}
        toolbarStateHandler={() => {}}
        gotoHoldings={() => {}}
        addHolding={() => {}}
        onPortfolioCreated={() => {}}
      />
    </Provider>
  );
  await render(draw(true));
  const choose = (name: string) => () => fireEvent.press(screen.getByRole('tab', { name }));
  const leaveAndReturn = async () => {
    await screen.rerender(draw(false));
    await screen.rerender(draw(true));
  };
  const steps: [deed: () => unknown, asks: string[]][] = [
    [() => {}, ['consolidated']],
    [choose('Stock Analysis'), ['stocks']],
    [choose('MF Analysis'), ['mf']],
    [choose('Stock Analysis'), ['stocks']],
    [leaveAndReturn, ['stocks']],
    [choose('Summary'), ['consolidated']],
    [() => act(() => connection.set(false)), []],
    [leaveAndReturn, []],
    [() => act(() => connection.set(true)), ['consolidated']],
  ];
  for (const [deed, asks] of steps) {
    await deed();
    await pass();
    expect(asked).toEqual(asks);
    asked = [];
  }
  expect(screen.getAllByText(new RegExp(`${currentValue}`)).length).toBeGreaterThan(0);
});
