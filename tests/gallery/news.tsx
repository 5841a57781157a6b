import { useEffect } from 'react';
import { View } from 'react-native';
import { ListLoader, useLoader } from '@/core/load';
import { store } from '@/core/store';
import { doGuestLogin, updateFirebaseSettings } from '@/core/store/actions';
import { StockNewsItem } from '@/features/news/card/StockNewsItem';
import { NewsList } from '@/features/news/NewsList';
import type { NewsLoader } from '@/features/news/newsPages';
import type { NewsItem } from '@/features/news/types';
import { settings } from '@/platform/settings';
import type { GallerySection } from './Gallery';

store.dispatch(
  updateFirebaseSettings({
    version: { baseUrl: 'http://localhost/' },
    newsPostTypeNumberDict: {
      bseAnnounecements: [10],
      externalNews: [20],
      solvantraNews: [30],
      researchReports: [40],
    },
  }),
);

store.dispatch(doGuestLogin());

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

/** Every kind of card with a picture, for a look at how a long list scrolls. */
const STORIES = Array.from({ length: 300 }, (_, at): NewsItem => {
  const story = at % 3 ? cards['Of the house'] : cards.Article;
  const imageUrl = `${settings.imageHost}/pictures/cover/${at}.png`;
  return { ...story, title: `${at + 1}. ${story.title}`, imageUrl };
});

function LongList() {
  const stories = useLoader(
    (): NewsLoader<void> => new ListLoader({ request: ({ answer }) => answer({ rows: STORIES }) }),
  );
  useEffect(() => stories.load(), [stories]);
  return (
    <View style={{ height: 844 }}>
      <NewsList loader={stories} navigation={{}} />
    </View>
  );
}

const single = Object.fromEntries(
  Object.entries(cards).map(([name, data]) => [
    name,
    () => <StockNewsItem data={data} navigation={{}} showStock />,
  ]),
);

export default { ...single, LongList } satisfies GallerySection;
