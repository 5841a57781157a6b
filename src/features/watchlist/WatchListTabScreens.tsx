import { createCountryConfig } from '@/core/country';
import { type WatchlistTab, watchlistTabs } from '@/core/tabTables';
import {
  CORP_ANNOUNCEMENT_TYPES,
  MyCorpAnnouncementScreen,
  MyNewsFeedScreen,
  NEWS_TYPES,
} from '@/features/news';
import { type HostedTabProps, type ListPill, type LoadedTab, PillHost, TabHost } from '@/ui/host';
import YourWatchlistScreen from './YourWatchlistScreen';

const YOUR_WATCHLIST = 'Your Watchlist';
const WATCHLIST_NEWS = 'Watchlist News';

const newsPills: ListPill[] = [
  {
    title: WATCHLIST_NEWS,
    draw: (list) => <MyNewsFeedScreen {...list} type={NEWS_TYPES.WATCHLIST} />,
  },
  {
    title: 'Corporate Announcements',
    draw: (list) => <MyCorpAnnouncementScreen {...list} type={CORP_ANNOUNCEMENT_TYPES.WATCHLIST} />,
  },
];

/** The lists of companies that the user follows, and the news about these. */
class WatchListTabScreens extends TabHost<WatchlistTab> {
  protected override readonly namespaces = {
    your_watchlist: YOUR_WATCHLIST,
    watchlist_news: WATCHLIST_NEWS,
  } as const;

  protected override getTabTable() {
    return watchlistTabs;
  }

  protected override getToolbar() {
    return { title: 'Watchlist', drawerMenu: true };
  }

  protected override getTabOptions() {
    return { horizontalScroll: false };
  }

  protected override loadTab(title: WatchlistTab, screen: LoadedTab) {
    // After a sign-in the news begin anew, too.
    if (title === WATCHLIST_NEWS) (screen as PillHost).setSelectedPill(WATCHLIST_NEWS);
    else super.loadTab(title, screen);
  }

  protected override drawTab(title: WatchlistTab, page: HostedTabProps) {
    const { navigation } = this.props;
    if (!navigation) return null;
    switch (title) {
      case YOUR_WATCHLIST:
        return <YourWatchlistScreen {...page} navigation={navigation} />;
      case WATCHLIST_NEWS:
        // Each visit begins with the latest news.
        return page.isSelected ? (
          <PillHost {...page} navigation={navigation} pills={newsPills} />
        ) : null;
    }
  }
}

export default createCountryConfig(WatchListTabScreens);
