import { fireEvent, render, screen } from '@testing-library/react-native';
import { store } from '@/core/store';
import { updateFirebaseSettings } from '@/core/store/actions';
import type { NewsItem } from '../types';
import { StockNewsItem } from './StockNewsItem';

const navigation = { push: jest.fn(), navigate: jest.fn() };

beforeEach(() => {
  jest.clearAllMocks();
  store.dispatch(
    updateFirebaseSettings({
      // The second card is one that a later version will know.
      newsPostTypeNumberDict: { researchReports: [40], futureCards: [50], externalNews: [40, 20] },
    }),
  );
});

const show = (data: NewsItem) =>
  render(<StockNewsItem data={data} navigation={navigation} showStock />);
const texts = () => JSON.stringify(screen.toJSON());

it.each<[string, NewsItem, string[], string[]]>([
  [
    'a report, although another card lists its code later',
    { postTypeNumber: 40, source: 'Acme', rType: 'Buy', targetPrice: 1500, upsideP: 12.46 },
    ['REPORT BY Acme', 'BUY', 'Target: 1500 | Upside: 12.5%'],
    [],
  ],
  ['an advice in digits', { postTypeNumber: '40', rType: 5 } as never, ['REPORT BY', '"5"'], []],
  ['a target alone', { postTypeNumber: 40, targetPrice: 1500 }, ['Target: 1500"'], ['Upside']],
  [
    'an article',
    { postTypeNumber: 20, description: 'Long', insight: { title: 'Short' } },
    ['Short'],
    ['Long'],
  ],
  [
    'a kind of card that this version lacks',
    { postTypeNumber: 50, postType: 'Call', description: 'Long' },
    ['Call', 'Long'],
    [],
  ],
  ['a post without a kind', { postTypeNumber: 0, postType: 'Call' }, ['Call'], []],
])('draws %s', async (_name, data, present, absent) => {
  await show(data);
  for (const text of present) expect(texts()).toContain(text);
  for (const text of absent) expect(texts()).not.toContain(text);
});

it('shows the price of what is traded, and leaves out what is not known', async () => {
  const stock = { stockName: 'Solv', pageType: 'ETF', currentPrice: 0, dayChangeP: 0.04 };
  const { rerender } = await show(stock);
  expect(screen.getByRole('link', { name: /Solv/ })).toHaveTextContent('Solv0 0%');
  const card = (data: NewsItem) => <StockNewsItem data={data} navigation={navigation} showStock />;
  await rerender(card({ ...stock, currentPrice: null, dayChangeP: null }));
  expect(screen.getByRole('link', { name: /Solv/ })).toHaveTextContent('Solv');
  await rerender(card({ ...stock, pageType: 'user' }));
  expect(screen.getByRole('link', { name: /Solv/ })).toHaveTextContent('Solv');
});

it.each<[string, NewsItem, unknown[] | undefined]>([
  [
    'a stock',
    { pageType: 'Equity', stock_id: 7, NSEcode: '', BSEcode: '500' },
    ['Stocks', expect.objectContaining({ stockId: 7, stockCode: '500', namespace: 'news' })],
  ],
  [
    'an author',
    { pageType: 'user', userType: 16, authorId: 3 },
    ['AuthorFeed', expect.objectContaining({ authorName: 'Name', authorId: 3 })],
  ],
  [
    'an author without a feed',
    { userType: 4, url: 'https://a.example' },
    ['WebView', { url: 'https://a.example' }],
  ],
  ['nothing', { pageType: 'ETF', stock_id: 7 }, undefined],
])('leads from the name to %s', async (_name, data, route) => {
  await show({ stockName: 'Name', ...data });
  await fireEvent.press(screen.getByText('Name'));
  expect(navigation.push.mock.calls).toEqual(route ? [route] : []);
});

it('opens pages and documents, each once and under its own title', async () => {
  const related = [{ title: 'Other', url: 'https://a.example/b.pdf?c' }];
  await show({
    postTypeNumber: 20,
    title: 'Title',
    url: 'https://a.example/page',
    pdfUrl: 'https://a.example/document/5',
    related,
  });
  await fireEvent.press(screen.getByText('Title'));
  await fireEvent.press(screen.getByLabelText('Open document'));
  await fireEvent.press(screen.getByText('+1 more'));
  await fireEvent.press(screen.getByText('Other'));
  const opened = (title: string, url: string) => ({ title, url, closable: true });
  expect(navigation.navigate.mock.calls).toEqual([
    ['WebView', opened('Title', 'https://a.example/page')],
    ['PdfViewer', opened('Title', 'https://a.example/document/5')],
    ['PdfViewer', opened('Other', 'https://a.example/b.pdf?c')],
  ]);
});

it('folds the related stories when another story takes its place', async () => {
  const story = { related: [{ title: 'Other' }] };
  const { rerender } = await show(story);
  await fireEvent.press(screen.getByText('+1 more'));
  expect(screen.getByText('Show less')).toBeTruthy();
  await rerender(<StockNewsItem data={{ ...story }} navigation={navigation} showStock />);
  expect(screen.queryByText('Other')).toBeNull();
});
