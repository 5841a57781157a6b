// News, announcements and reports, page by page.
import { belongings } from './accounts.ts';
import { byCode, type Instrument, instrument, members, quote } from './market/market.ts';
import { COUNTRIES, type CountryRow } from './market/names.ts';
import { published, type Story, type StoryKind, stories, storyById } from './market/news.ts';
import {
  type Answer,
  type Call,
  number,
  ok,
  page,
  personal,
  type Route,
  type Routes,
  text,
} from './route.ts';
import { scoreCells } from './rows.ts';
import { POST_TYPES } from './settings.ts';

const NUMBERS: Record<StoryKind, number> = {
  announcement: POST_TYPES.bseAnnounecements[0] as number,
  call: POST_TYPES.bseAnnounecements[1] as number,
  presentation: POST_TYPES.bseAnnounecements[2] as number,
  external: POST_TYPES.externalNews[0] as number,
  house: POST_TYPES.solvantraNews[0] as number,
  report: POST_TYPES.researchReports[0] as number,
  results: POST_TYPES.rapidResults[0] as number,
};

const hasDocument = (story: Story): boolean =>
  ['announcement', 'presentation', 'report', 'results'].includes(story.kind);

const hasVideo = ({ kind, id }: Story): boolean =>
  kind === 'call' || (kind === 'house' && id % 4 === 0);

const hasPicture = (story: Story): boolean => ['house', 'results'].includes(story.kind);

const subject = (story: Story) => {
  const { stock, author } = story;
  if (!stock) {
    return author
      ? { stockName: author.name, pageType: 'user', userType: author.userType, authorId: author.id }
      : {};
  }
  const scores = scoreCells(stock);
  return {
    stockName: stock.name,
    stock_id: stock.id,
    stockId: stock.id,
    NSEcode: stock.nse,
    BSEcode: stock.bse,
    pageType: stock.kind,
    currentPrice: stock.price,
    dayChangeP: quote(stock).changeP,
    dColor: scores.d_color,
    vColor: scores.v_color,
    mColor: scores.m_color,
  };
};

export const newsItem = (story: Story, origin: string) => {
  const url = `${origin}/mapp/webview/post/${story.id}/`;
  const picture = `${origin}/pictures/cover/${story.id}.png`;
  return {
    id: story.id,
    postTypeNumber: NUMBERS[story.kind],
    postType: story.label,
    rType: story.report?.call ?? '',
    title: story.title,
    description: story.description,
    insight: story.insight ? { title: story.insight } : null,
    pubDate: published(story),
    source: story.source,
    url,
    pdfUrl: hasDocument(story) ? `${origin}/files/post-${story.id}.pdf` : '',
    videoUrl: hasVideo(story) ? `${url}?part=video` : '',
    thumbnailUrl: hasPicture(story) ? picture : '',
    imageUrl: hasPicture(story) ? picture : '',
    targetPrice: story.report?.target ?? null,
    upsideP: story.report?.upside ?? null,
    isEarningsAiGenerated: story.kind === 'call',
    aiSummaryUrl: story.kind === 'call' ? `${url}?part=summary` : '',
    related: (story.related ?? []).flatMap((id) => {
      const other = storyById(id);
      return other
        ? [
            {
              title: other.title,
              pubDate: published(other),
              source: other.source,
              url: `${origin}/mapp/webview/post/${id}/`,
            },
          ]
        : [];
    }),
    ...subject(story),
  };
};

export const latestNews = (country: CountryRow, kind: StoryKind, count: number, origin: string) =>
  stories(country)
    .filter((story) => story.kind === kind)
    .slice(0, count)
    .map((story) => newsItem(story, origin));

/** One page of the stories that pass; the stamp keeps its first value while the list is read on. */
const feed = (
  call: Call,
  passes: (story: Story) => boolean,
  from = stories(call.country),
): Answer => {
  const pageNumber = Math.max(1, number(call, 'pageNumber', 1));
  const list = from.filter(passes);
  const { rows, more } = page(list, pageNumber, Math.min(50, number(call, 'perPageCount', 20)));
  return ok(
    {
      newsList: rows.map((story) => newsItem(story, call.origin)),
      qsTime: text(call, 'qsTime') || String(Date.now()),
    },
    { isNextPage: more, thisPageNumber: pageNumber },
  );
};

const ofKinds =
  (...kinds: StoryKind[]) =>
  (call: Call): Answer => {
    const stock = text(call, 'stock_id');
    return feed(
      call,
      (story) => kinds.includes(story.kind) && (!stock || String(story.stock?.id) === stock),
    );
  };

/** The stock that a feed is about; an index stands for its companies. */
const subjects = (call: Call): Instrument[] => {
  const one = instrument(call.fields.stock_id) ?? byCode(text(call, 'stockGroupId'));
  if (!one) return [];
  if (one.index) return members(one.index);
  const model = one.follows ? byCode(one.follows) : undefined;
  return model?.index ? members(model.index) : [one];
};

const aboutStocks =
  (...kinds: StoryKind[]) =>
  (call: Call): Answer => {
    const wanted = subjects(call);
    return feed(
      call,
      (story) => kinds.includes(story.kind) && !!story.stock && wanted.includes(story.stock),
    );
  };

/** Trending stories come in two levels: today's, then those of the days before. */
const trending = (call: Call): Answer => {
  const level = Math.max(1, number(call, 'level', 1));
  const pageNumber = Math.max(1, number(call, 'pageNumber', 1));
  const list = stories(call.country).filter(
    (story) =>
      story.kind === 'external' && (level === 1 ? story.sessionsAgo < 2 : story.sessionsAgo >= 2),
  );
  const { rows, more } = page(list, pageNumber, 20);
  return ok(
    {
      newsList: rows.map((story) => newsItem(story, call.origin)),
      qsTime: text(call, 'qsTime') || String(Date.now()),
      nextPage: more ? pageNumber + 1 : 1,
      nextLevel: more ? level : level + 1,
    },
    { isNextPage: more || level === 1, thisPageNumber: pageNumber },
  );
};

type Source = 'all' | 'portfolio' | 'watchlist';

const ownStocks = (call: Call, source: Source): Set<number> => {
  const own = call.account && belongings(call.account, call.country);
  const held = own?.portfolios.flatMap((one) => one.lots.map((lot) => lot.stock)) ?? [];
  const watched = own?.watchlists.flatMap((one) => one.stocks) ?? [];
  if (source === 'portfolio') return new Set(held);
  return new Set(source === 'watchlist' ? watched : [...held, ...watched]);
};

/** Watchlists mix countries, whose clocks differ. */
const everywhere = (): Story[] =>
  COUNTRIES.flatMap(stories).sort((a, b) => Date.parse(published(b)) - Date.parse(published(a)));

const ownFeed = (source: Source, ...kinds: StoryKind[]): Route =>
  personal((call) => {
    const wanted = ownStocks(call, source);
    return feed(
      call,
      (story) => kinds.includes(story.kind) && !!story.stock && wanted.has(story.stock.id),
      everywhere(),
    );
  });

const NEWS: StoryKind[] = ['external', 'house', 'results', 'report'];
const FILINGS: StoryKind[] = ['announcement', 'call', 'presentation'];

export const feedRoutes: Routes = {
  'trending/news/': trending,
  'news-by-solvantra/': ofKinds('house'),
  'rapid-results/': ofKinds('results'),
  'conference-calls/': ofKinds('call'),
  'investor-presentations/': ofKinds('presentation'),
  'newsfeed/stock/': aboutStocks('external', 'house', 'results'),
  'newsfeed/broker/': aboutStocks('report'),
  'newsfeed/corporate/announcements/': aboutStocks(...FILINGS),
  'newsfeed/finuser/': (call) => {
    const author = text(call, 'stock_id');
    return feed(call, (story) => String(story.author?.id) === author);
  },
  'my-newsfeed/': ownFeed('all', ...NEWS),
  'portfolio-newsfeed/': ownFeed('portfolio', ...NEWS),
  'watchlist-newsfeed/': ownFeed('watchlist', ...NEWS),
  'my-corporate-announcements/': ownFeed('all', ...FILINGS),
  'portfolio-corporate-announcements/': ownFeed('portfolio', ...FILINGS),
  'watchlist-corporate-announcements/': ownFeed('watchlist', ...FILINGS),
};
