import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { createCountryConfig } from '@/core/country';
import { type NewsTab, newsTabScreen } from '@/core/tabTables';
import { type HostedTabProps, type PillHost, TabHost, type TabHostProps } from '@/ui/host';
import { NewsBySolvantraScreen, RapidResultsScreen, TrendingNewsScreen } from './feedTabs';
import { ANNOUNCEMENTS, MyNewsScreen } from './newsPills';

interface Props extends TabHostProps {
  navigation: NonNullable<TabHostProps['navigation']> &
    Pick<NavigationProp<ParamListBase>, 'addListener'>;
}

const MY_NEWSFEED = 'My Newsfeed';

/** What happened: to the user's own stocks, by the house's writers, elsewhere, and in results. */
class NewsTabScreen extends TabHost<NewsTab, Props> {
  protected override readonly namespaces = {
    'my-newsfeed': MY_NEWSFEED,
    'news-by-solvantra': 'News By Solvantra',
    'trending-news': 'Trending News',
    'rapid-results': 'Rapid Results',
  } as const;

  private endFocus?: () => void;

  override componentDidMount() {
    // Lists that were left without anything ask again.
    this.endFocus = this.props.navigation.addListener('focus', this.refreshScreen);
  }

  override componentDidUpdate(before: Props) {
    super.componentDidUpdate(before);
    if (this.props.route?.params !== before.route?.params && this.namedPill) {
      this.getTabScreen<PillHost>(MY_NEWSFEED)?.setSelectedPill(this.namedPill);
    }
  }

  override componentWillUnmount() {
    this.endFocus?.();
  }

  /** The list of "My Newsfeed" that a link leads to. */
  private get namedPill(): string | undefined {
    const isNamed = this.props.route?.params?.subTabName === 'corporate_announcements';
    return isNamed ? ANNOUNCEMENTS : undefined;
  }

  protected override getTabTable() {
    return newsTabScreen;
  }

  protected override getToolbar() {
    return { title: 'News', drawerMenu: true };
  }

  protected override drawTab(title: NewsTab, page: HostedTabProps) {
    const tab = { ...page, navigation: this.props.navigation };
    switch (title) {
      case MY_NEWSFEED:
        return <MyNewsScreen {...tab} initialPill={this.namedPill} />;
      case 'News By Solvantra':
        return <NewsBySolvantraScreen {...tab} />;
      case 'Trending News':
        return <TrendingNewsScreen {...tab} />;
      case 'Rapid Results':
        return <RapidResultsScreen {...tab} />;
    }
  }
}

export default createCountryConfig(NewsTabScreen);
