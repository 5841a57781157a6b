import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { METHOD_POST_HOSTNAME, RECENT_STOCK_SEARCH } from '@/core/constants';
import { store } from '@/core/store';
import { setCountrySpecificResults, updateFirebaseSettings } from '@/core/store/actions';
import type { StockSearchResult } from '@/core/types';
import { sendHttp } from '@/platform/http';
import { keyValue } from '@/platform/keyValue';
import { StockSearchModal } from './StockSearchModal';
import StockSearchScreen from './StockSearchScreen';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));
jest.mock('./StockTabScreen', () => ({ __esModule: true, default: () => null }));

type Body = Record<string, unknown>;

/** The requests in order: the text that each searched for, and the way to answer it. */
let asked: { fields: Body; answer: (body: Body, status?: number) => Promise<void> }[] = [];

beforeEach(async () => {
  asked = [];
  jest.mocked(sendHttp).mockImplementation(
    (_url, options) =>
      new Promise((resolve) => {
        const answer = (body: Body, status = 0) =>
          act(async () => {
            const json = async () => ({ head: { status }, body });
            resolve({ status: 200, header: () => null, text: async () => '', json });
          });
        asked.push({ fields: JSON.parse(options?.body ?? '{}'), answer });
      }),
  );
  await keyValue.removeItem(RECENT_STOCK_SEARCH);
  const popular = [{ stock_id: 9, get_full_name: 'Popular Ltd', NSEcode: 'POP' }];
  store.dispatch(
    updateFirebaseSettings({
      version: { baseUrl: `${METHOD_POST_HOSTNAME}/mapp/v1/` },
      popularStocksByCountry: { '': popular, IND: popular },
    }),
  );
});

const found = (name: string): Body => ({
  searchData: [{ stock_id: name, get_full_name: name, NSEcode: 'CODE' }],
});
const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

describe('the search screen', () => {
  const navigation = { push: jest.fn(), goBack: jest.fn(), addListener: () => () => {} };
  type Props = ComponentProps<typeof StockSearchScreen>;
  const open = (searchTerm?: string) =>
    render(
      <StockSearchScreen
        navigation={navigation as unknown as Props['navigation']}
        route={{ params: { searchTerm } }}
      />,
      { wrapper },
    );
  const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText(/Search/), text);

  test('shows the results of the latest text, and none for a text too short', async () => {
    await open();
    await type('a');
    expect(asked).toHaveLength(0);
    expect(screen.queryByText('No Results Found')).toBeNull();

    await type('ab');
    await type('abc');
    expect(asked.map(({ fields }) => fields.term)).toEqual(['ab', 'abc']);
    await asked[1].answer(found('Newer'));
    await asked[0].answer(found('Older'));
    expect(screen.getByText('Newer')).toBeTruthy();
    expect(screen.queryByText('Older')).toBeNull();

    await type('abcd');
    await type('');
    await asked[2].answer(found('Late'));
    expect(screen.queryByText('Late')).toBeNull();
    expect(screen.getByText('Popular Ltd')).toBeTruthy();
  });

  test('opens what is tapped and keeps it once among the recent picks', async () => {
    await open();
    await fireEvent.press(screen.getByText('Popular Ltd'));
    const params = { stockId: 9, stockName: 'Popular Ltd', stockCode: 'POP' };
    expect(navigation.push).toHaveBeenCalledWith('Stocks', expect.objectContaining(params));
    await screen.findByText('Recent searches');
    await fireEvent.press(screen.getAllByText('Popular Ltd')[0]);
    await act(async () => {});
    expect(screen.getAllByText('Popular Ltd')).toHaveLength(2);
  });

  test('searches again when the user chooses between one country and all', async () => {
    await open();
    await type('abc');
    await act(async () => {
      store.dispatch(setCountrySpecificResults({ showCountrySpecificResults: true }));
    });
    expect(asked.map(({ fields }) => fields.all_country_results)).toEqual([true, false]);
  });

  test('does not call a search without an answer one without results', async () => {
    await open();
    await type('abc');
    await asked[0].answer({}, 1);
    expect(screen.queryByText('No Results Found')).toBeNull();
    await fireEvent.press(screen.getByText('Try Again'));
    await asked[1].answer({ searchData: [] });
    expect(screen.getByText('No Results Found')).toBeTruthy();
    await type('abcd');
    expect(screen.queryByText('No Results Found')).toBeNull();
  });

  test('lists popular funds, and gives up waiting when they do not come', async () => {
    await open('mf');
    expect(screen.getByLabelText('Loading')).toBeTruthy();
    await asked[0].answer({}, 1);
    expect(screen.queryByLabelText('Loading')).toBeNull();

    await screen.unmount();
    await open('mf');
    const tableHeaders = ['displayname', 'pk'].map((unique_name) => ({ unique_name }));
    await asked[1].answer({ tableHeaders, tableData: [['Fund A', 5]] });
    await fireEvent.press(screen.getByText('Fund A'));
    expect(navigation.push).toHaveBeenLastCalledWith(
      'MutualFund',
      expect.objectContaining({ stockId: 5, pageType: 'MF' }),
    );
  });
});

describe('the search of a sheet', () => {
  const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Search Stock'), text);

  test('hands over the tapped stock, and offers recent picks before a text', async () => {
    const recent: StockSearchResult = { stock_id: 1, get_full_name: 'Recent Ltd' };
    await keyValue.setItem(RECENT_STOCK_SEARCH, JSON.stringify([recent]));
    const onStockPress = jest.fn();
    await render(<StockSearchModal onStockPress={onStockPress} />, { wrapper });
    await fireEvent.press(await screen.findByText('Recent Ltd'));
    expect(onStockPress).toHaveBeenLastCalledWith(recent);

    await type('ab');
    expect(asked).toHaveLength(0);
    await type('abc');
    await asked[0].answer(found('Found Ltd'));
    await type('ab');
    await fireEvent.press(screen.getByText('Found Ltd'));
    expect(onStockPress.mock.lastCall[0].get_full_name).toBe('Found Ltd');
    await type('');
    await type('x');
    expect(screen.queryByText('Found Ltd')).toBeNull();
  });

  test('leaves text and results to a parent that wants them', async () => {
    const setInputText = jest.fn();
    const props = { setInputText, stockName: 'in', searchDummyStocks: [{ name: 'First' }] };
    await render(<StockSearchModal {...props} />, { wrapper });
    await type('ind');
    expect(setInputText).toHaveBeenCalledWith('ind');
    expect(asked).toHaveLength(0);
    await screen.rerender(
      <StockSearchModal {...props} stockName="ind" searchDummyStocks={[{ name: 'Second' }]} />,
    );
    expect(screen.getByDisplayValue('ind')).toBeTruthy();
    expect(screen.queryByText('First')).toBeNull();
    expect(screen.getByText('Second')).toBeTruthy();
  });
});
