import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { METHOD_POST_HOSTNAME } from '@/core/constants';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import type { ScreenHost } from '@/ui/host';
import { NewsBySolvantraScreen, TrendingNewsScreen } from './feedTabs';
import { PostCards } from './PostCards';
import { MyNewsFeedScreen, personalFeed } from './personalFeeds';
import { type StockNewsProps, StockNewsScreen } from './StockNewsScreen';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

type Fields = Record<string, unknown>;
interface Asked {
  path: string;
  fields: Fields;
  answer: (head: Fields, body?: Fields) => Promise<void>;
}

const ROOT = `${METHOD_POST_HOSTNAME}/mapp/v1/`;
let asked: Asked[] = [];
const newest = () => asked[asked.length - 1];
/** The fields of all requests, in order. */
const fields = () => asked.map((one) => one.fields);

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask'] });
  asked = [];
  jest.mocked(sendHttp).mockImplementation(
    (url, options) =>
      new Promise((resolve) => {
        const { pathname, searchParams } = new URL(url);
        asked.push({
          path: pathname.replace('/mapp/v1/', ''),
          fields: options?.body ? JSON.parse(options.body) : Object.fromEntries(searchParams),
          answer: (head, body = {}) =>
            act(async () => {
              const json = async () => ({ head: { status: 0, ...head }, body });
              resolve({ status: 200, header: () => null, text: async () => '', json });
            }),
        });
      }),
  );
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: ROOT } }));
  store.dispatch(doUserLogin('asha'));
});
afterEach(() => jest.useRealTimers());

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);
const navigation = {};
const news = (...titles: string[]) => ({ newsList: titles.map((title) => ({ title })) });

describe('the tabs of the news screen', () => {
  it('page on with the number and the stamp of the last reply, and start over without', async () => {
    const tab = createRef<InstanceType<typeof NewsBySolvantraScreen>>();
    await render(<NewsBySolvantraScreen ref={tab} isSelected navigation={navigation} />, {
      wrapper,
    });
    await act(() => tab.current?.getData());
    // A page without rows, though others follow: the first one is asked for again.
    await newest().answer({ isNextPage: true, thisPageNumber: 1 }, { ...news(), qsTime: 'a' });
    await newest().answer({ isNextPage: true, thisPageNumber: 1 }, { ...news('One'), qsTime: 'b' });
    await act(() => tab.current?.news.more());
    await newest().answer({ isNextPage: true, thisPageNumber: 2 }, { ...news('Two'), qsTime: 'c' });
    expect(screen.getByText('One')).toBeTruthy();
    expect(screen.getByText('Two')).toBeTruthy();
    await act(() => tab.current?.getData());
    await act(() => tab.current?.news.refresh());
    expect(fields()).toEqual([
      { pageNumber: '1', qsTime: '' },
      { pageNumber: '1', qsTime: 'a' },
      { pageNumber: '2', qsTime: 'b' },
      { pageNumber: '1', qsTime: '' },
    ]);
    await newest().answer({}, {});
    expect(screen.getByText('No solvantra news found')).toBeTruthy();
  });

  it('follow the levels that trending news names', async () => {
    const tab = createRef<InstanceType<typeof TrendingNewsScreen>>();
    await render(<TrendingNewsScreen ref={tab} isSelected navigation={navigation} />, { wrapper });
    await act(() => tab.current?.getData());
    const body = { ...news('One'), qsTime: 'a', nextPage: 1, nextLevel: 2 };
    await newest().answer({ isNextPage: true, thisPageNumber: 4 }, body);
    await act(() => tab.current?.news.more());
    expect(newest().fields).toEqual({ level: '2', pageNumber: '1', qsTime: 'a' });
  });
});

describe('a personal feed', () => {
  it('refreshes with the stamp that it holds', async () => {
    const feed = personalFeed(() => null);
    feed.load('my-newsfeed/');
    await newest().answer({ isNextPage: true, thisPageNumber: 1 }, { ...news('One'), qsTime: 'a' });
    feed.refresh();
    expect(fields()).toEqual([
      { perPageCount: 20, pageNumber: 1, qsTime: '' },
      { perPageCount: 20, pageNumber: 1, qsTime: 'a' },
    ]);
    feed.drop();
  });

  it('asks a guest to sign in, and tells a user that it failed', async () => {
    store.dispatch(doGuestLogin());
    const showLogin = jest.fn();
    const baseRef = { showLogin } as unknown as ScreenHost;
    await render(<MyNewsFeedScreen isSelected baseRef={baseRef} navigation={navigation} />, {
      wrapper,
    });
    await newest().answer({ status: 100, statusDescription: 'Please log in' });
    expect(screen.getByText('This feature requires you to Login/Sign Up')).toBeTruthy();
    expect(showLogin).toHaveBeenCalledTimes(1);

    await act(async () => store.dispatch(doUserLogin('ravi')));
    await act(async () => jest.advanceTimersByTime(100));
    await newest().answer({ status: 1, statusDescription: 'Out of order' });
    expect(screen.getByText('Out of order')).toBeTruthy();
    await fireEvent.press(screen.getByText('Try Again'));
    await newest().answer({}, news('One'));
    expect(screen.getByText('One')).toBeTruthy();
  });
});

describe('the news of a stock', () => {
  const show = async (props: Partial<StockNewsProps>) => {
    const tab = createRef<StockNewsScreen>();
    const route = { params: {} };
    await render(
      <StockNewsScreen ref={tab} isSelected navigation={navigation} route={route} {...props} />,
      { wrapper },
    );
    await act(() => tab.current?.getData());
  };

  it('opens on the list that a link names, and keeps each list', async () => {
    const updateToolbarTitle = jest.fn();
    const route = { params: { postType: 'reports' } };
    await show({ stockId: 7, route, updateToolbarTitle });
    const newsList = [{ title: 'Report', stock_id: 7, stockName: 'Solv Ltd' }];
    await newest().answer({ thisPageNumber: 1 }, { newsList });
    expect(updateToolbarTitle).toHaveBeenCalledWith(newsList[0]);
    await fireEvent.press(screen.getByText('News'));
    await newest().answer({ thisPageNumber: 1 }, { newsList: [] });
    expect(screen.getByText('No News Found')).toBeTruthy();
    await fireEvent.press(screen.getByText('Reports'));
    expect(screen.getByText('Report')).toBeTruthy();
    expect(asked.map(({ path }) => path)).toEqual(['newsfeed/broker/', 'newsfeed/stock/']);
  });

  it('asks for an author by his id, and for nobody without one', async () => {
    await show({ userType: 8, route: { params: { authorId: 3 } } });
    expect(newest()).toMatchObject({ path: 'newsfeed/finuser/', fields: { stock_id: '3' } });
    expect(screen.queryByText('Reports')).toBeNull();
    await show({ userType: 8 });
    expect(asked).toHaveLength(1);
    expect(screen.getByText('No News Found')).toBeTruthy();
  });
});

it('narrows the posts down to one stock, and shows all again', async () => {
  const posts = createRef<PostCards>();
  await render(
    <PostCards
      ref={posts}
      isSelected
      showSearchBox
      endPointUrl="conference-calls/"
      navigation={navigation}
    />,
    { wrapper },
  );
  // Its host calls this, too, while the first page is on its way.
  await act(() => posts.current?.getData());
  await newest().answer({ isNextPage: true, thisPageNumber: 1 }, { ...news('All'), qsTime: 'a' });
  expect(fields()).toEqual([{ pageNumber: '1', qsTime: '', stock_id: '' }]);

  const box = screen.getByPlaceholderText('Search for stock');
  for (const text of ['s', 'so', 'sol']) await fireEvent.changeText(box, text);
  await act(async () => jest.advanceTimersByTime(300));
  expect(asked).toHaveLength(2);
  expect(newest().fields).toMatchObject({ term: 'sol', searchType: 'stock' });
  await newest().answer({}, { searchData: [{ stock_id: 7, get_full_name: 'Solv Ltd' }] });
  // Still typing when what he looks for is there.
  await fireEvent.changeText(box, 'solv');
  await fireEvent.press(screen.getByText('Solv Ltd'));
  await act(async () => jest.advanceTimersByTime(300));
  expect(newest().fields).toEqual({ pageNumber: '1', qsTime: 'a', stock_id: '7' });
  await newest().answer({}, news('Solv call'));
  expect(screen.queryByText('All')).toBeNull();

  await fireEvent.press(screen.getByLabelText('Close'));
  expect(newest().fields).toEqual({ pageNumber: '1', qsTime: '', stock_id: '' });
  await newest().answer({}, news('All'));
  expect(screen.getByText('All')).toBeTruthy();
});
