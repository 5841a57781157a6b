import { store } from '@/core/store';
import { updateFirebaseSettings } from '@/core/store/actions';
import { StockNewsItem } from '@/features/news/card/StockNewsItem';
import type { NewsItem } from '@/features/news/types';
import type { GallerySection } from './Gallery';

store.dispatch(
  updateFirebaseSettings({
    newsPostTypeNumberDict: {
      bseAnnounecements: [10],
      externalNews: [20],
      solvantraNews: [30],
      researchReports: [40],
    },
  }),
);

const LONG = 'A headline in far more words than the two lines that a card has room for, '.repeat(3);

const stock: NewsItem = {
  title: 'Steel maker wins an order',
  description: 'The order is worth as much as the revenue of a quarter.',
  pubDate: '2026-03-05T15:07:00+05:30',
  source: 'Market Samachar',
  stockName: 'Lohagarh Steel',
  pageType: 'Equity',
  currentPrice: 948.3,
  dayChangeP: -1.16,
  dColor: 'positive',
  vColor: 'invalid',
  mColor: 'negative',
  url: 'https://example.com/',
};

const long: NewsItem = {
  ...stock,
  title: LONG,
  description: LONG,
  source: 'A paper with a very long name that nobody would print',
  postType: 'Investor Presentation',
  stockName: 'A Company With A Name That Takes More Than The Line Limited',
  pdfUrl: 'https://example.com/a.pdf',
  videoUrl: 'https://example.com/video',
};

const cards: Record<string, NewsItem> = {
  Announcement: { ...stock, postTypeNumber: 10, postType: 'Board Meeting' },
  Article: {
    ...stock,
    postTypeNumber: 20,
    insight: { title: 'Close to its 52 week high' },
    related: [stock, long],
  },
  'Of the house': { ...stock, postTypeNumber: 30, postType: 'Conference Call' },
  Report: { ...stock, postTypeNumber: 40, rType: 'Buy', targetPrice: 1500, upsideP: 12.46 },
  'Long texts': { ...long, related: [long] },
  'Long report': { ...long, postTypeNumber: 40, rType: 'Accumulate', targetPrice: '1500' },
  'Picture that does not come': { ...stock, imageUrl: 'https://localhost/none.png' },
  Nothing: {},
};

export default Object.fromEntries(
  Object.entries(cards).map(([name, data]) => [
    name,
    () => <StockNewsItem data={data} navigation={{}} showStock />,
  ]),
) satisfies GallerySection;
