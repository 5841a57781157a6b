import { type Ref, useEffect, useImperativeHandle } from 'react';
import { LOGIN_SIGNUP, POST_METHOD } from '@/core/constants';
import { ListLoader, useLoader } from '@/core/load';
import {
  MY_CORP_ANNOUNCEMENTS_URL,
  MY_NEWS_FEED_URL,
  PORTFOLIO_ANNOUNCEMENTS_URL,
  PORTFOLIO_NEWS_FEED_URL,
  WATCHLIST_ANNOUNCEMENTS_URL,
  WATCHLIST_NEWS_FEED_URL,
} from '@/core/request/endpoints';
import { callService } from '@/core/request/service';
import { type NewsFeedBody, toNewsFeedPage } from '@/core/services/market';
import type { RouteOpener } from '@/core/types';
import type { ScreenHost } from '@/ui/host';
import { useLatest, useSession } from '@/ui/host/session';
import type { ScrollEvent } from '@/ui/widgets';
import { NewsList } from './NewsList';
import { FIRST_PAGE, type NewsLoader, toNewsPage } from './newsPages';
import { CORP_ANNOUNCEMENT_TYPES, NEWS_TYPES } from './scopes';

export interface PersonalFeedProps {
  ref?: Ref<{ getData: () => void }>;
  /** Whose stocks the feed is about: one of the list's types; the user's own unless given. */
  type?: string;
  /** While false nothing is drawn; what was loaded stays. */
  isSelected?: boolean;
  baseRef?: ScreenHost | null;
  toolbarStateHandler?: (event: ScrollEvent) => void;
  navigation: RouteOpener;
}

const newsPaths: Record<string, string | undefined> = {
  [NEWS_TYPES.PORTFOLIO]: PORTFOLIO_NEWS_FEED_URL,
  [NEWS_TYPES.WATCHLIST]: WATCHLIST_NEWS_FEED_URL,
};

const announcementPaths: Record<string, string | undefined> = {
  [CORP_ANNOUNCEMENT_TYPES.PORTFOLIO]: PORTFOLIO_ANNOUNCEMENTS_URL,
  [CORP_ANNOUNCEMENT_TYPES.WATCHLIST]: WATCHLIST_ANNOUNCEMENTS_URL,
};

const NOTHING_HEADING = 'Keep an Eye Open!';

/** News about the stocks that the user follows or owns. */
export function MyNewsFeedScreen({ type = '', ...rest }: PersonalFeedProps) {
  return <PersonalFeed {...rest} path={newsPaths[type] ?? MY_NEWS_FEED_URL} isNews />;
}

/** What the companies themselves have announced. */
export function MyCorpAnnouncementScreen({ type = '', ...rest }: PersonalFeedProps) {
  return <PersonalFeed {...rest} path={announcementPaths[type] ?? MY_CORP_ANNOUNCEMENTS_URL} />;
}

interface Props extends Omit<PersonalFeedProps, 'type'> {
  path: string;
  isNews?: boolean;
}

const PER_PAGE = 20;
/** Nobody is signed in. */
const NO_LOGIN = 100;

/** The question is the feed's path. */
export function personalFeed(host: () => ScreenHost | null | undefined): NewsLoader<string> {
  const feed: NewsLoader<string> = new ListLoader({
    request: ({ question, next, session, signal, handler, answer, fail }) => {
      // A refresh goes on with the stamp of the list that it renews.
      const { pageNumber, qsTime } = next ?? { pageNumber: FIRST_PAGE, ...feed.value };
      callService<NewsFeedBody>({
        ...session,
        path: question,
        method: POST_METHOD,
        fields: { perPageCount: PER_PAGE, pageNumber, qsTime: qsTime || '' },
        event: 'none',
        signal,
        handler,
        onSuccess: (reply) => answer(toNewsPage(toNewsFeedPage(reply), pageNumber)),
        // A guest follows nothing yet. The login sheet has opened by now.
        onFailure: (message, status) =>
          session.isGuestUser && status === NO_LOGIN ? answer({ rows: [] }) : fail(message),
      });
    },
    host,
  });
  return feed;
}

function PersonalFeed(props: Props) {
  const { path, isNews, isSelected, baseRef, toolbarStateHandler, navigation } = props;
  const { isGuestUser } = useSession().userState;
  const host = useLatest(baseRef);
  const feed = useLoader(() => personalFeed(() => host.current));
  useEffect(() => {
    if (isSelected && !feed.value) feed.load(path);
  }, [isSelected, feed, path]);
  // The user may have chosen his first stocks in the meantime.
  const getData = () => {
    if (!feed.value?.rows.length) feed.load(path);
  };
  useImperativeHandle(props.ref, () => ({ getData }));

  if (!isSelected) return null;
  return (
    <NewsList
      loader={feed}
      navigation={navigation}
      onScroll={toolbarStateHandler}
      empty={{
        imageSrc: require('@/assets/icons/closed-eye-grey.png'),
        heading: isGuestUser && isNews ? LOGIN_SIGNUP : NOTHING_HEADING,
        message: 'Create and add stocks to your watchlist and stay constantly updated about them',
        ...(isGuestUser && { button: 'Login/Sign Up', onButtonPress: () => baseRef?.showLogin() }),
      }}
    />
  );
}
