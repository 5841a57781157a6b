import { PureComponent } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListLoader } from '@/core/load';
import { hp, themed, wp } from '@/core/theme';
import type { Id, RouteOpener } from '@/core/types';
import { getStockNews } from '@/features/stock';
import type { ScreenHost } from '@/ui/host';
import { OptionPills, OptionPillsBg, type ScrollEvent } from '@/ui/widgets';
import { NewsList } from './NewsList';
import { FIRST_PAGE, type NewsLoader, toNewsPage } from './newsPages';
import type { NewsItem } from './types';

export interface StockNewsProps {
  isSelected?: boolean;
  baseRef?: ScreenHost | null;
  /** None on an author's page. */
  stockId?: Id;
  stockCode?: string;
  pageType?: string;
  /** Set on an author's page. */
  userType?: Id;
  route: { params?: { postType?: string; authorId?: Id } };
  navigation: RouteOpener;
  toolbarStateHandler?: (event: ScrollEvent) => void;
  updateToolbarTitle?: (story: NewsItem) => void;
}

type Pill = 'News' | 'Reports' | 'Corporate Announcements';

const newsOptions: readonly Pill[] = ['News', 'Reports', 'Corporate Announcements'];

const pillByPostType: Record<string, Pill | undefined> = {
  news: 'News',
  reports: 'Reports',
  'BSE-Announcements': 'Corporate Announcements',
};

const PER_PAGE = 20;

/** What is written about one stock or index, or by one author. */
export class StockNewsScreen extends PureComponent<StockNewsProps, { selectedOption: Pill }> {
  private readonly isAuthor =
    Boolean(this.props.userType) || Boolean(this.props.route.params?.authorId);
  private readonly hasPills = !this.isAuthor && this.props.pageType !== 'index';

  override state = { selectedOption: this.namedPill ?? 'News' };

  private readonly feeds: Record<Pill, NewsLoader<void>> = {
    News: this.feedOf('News'),
    Reports: this.feedOf('Reports'),
    'Corporate Announcements': this.feedOf('Corporate Announcements'),
  };

  private feedOf(type: Pill): NewsLoader<void> {
    const feed: NewsLoader<void> = new ListLoader({
      request: ({ next, session, answer, fail }) => {
        const { stockId, stockCode, pageType, route } = this.props;
        const authorId = route.params?.authorId;
        // A link may name the kind of author, but not the author.
        if (this.isAuthor && !authorId) return answer({ rows: [] });
        // A refresh goes on with the stamp of the list that it renews.
        const { pageNumber, qsTime } = next ?? { pageNumber: FIRST_PAGE, ...feed.value };
        getStockNews(
          {
            baseURL: session.baseURL,
            appToken: session.appToken,
            token: session.userToken,
            stockCountry: session.stockCountry,
            stockId: authorId || stockId,
            pageNumber,
            pageCount: PER_PAGE,
            type,
            qsTime,
            pageType,
            stockCode,
            authorId,
          },
          (page, failed) =>
            failed
              ? fail()
              : answer(toNewsPage({ ...page, currentPage: page.pageNumber }, pageNumber)),
        );
      },
      host: () => this.props.baseRef,
      onAnswer: ({ rows }) => this.nameStock(rows[0]),
    });
    return feed;
  }

  override componentDidUpdate({ route }: StockNewsProps) {
    if (route.params !== this.props.route.params && this.namedPill) {
      this.setOptionSelection(this.namedPill);
    }
  }

  override componentWillUnmount() {
    for (const feed of Object.values(this.feeds)) feed.drop();
  }

  private get namedPill(): Pill | undefined {
    return this.hasPills ? pillByPostType[this.props.route.params?.postType ?? ''] : undefined;
  }

  /** A link to the page may bring no name. A story about several stocks may name another one. */
  private nameStock(story: NewsItem | undefined) {
    const { stockId, pageType, updateToolbarTitle } = this.props;
    const isOther = !this.isAuthor && String(story?.stock_id) !== String(stockId);
    if (story && !isOther && pageType !== 'index') updateToolbarTitle?.(story);
  }

  getData = () => {
    const feed = this.feeds[this.state.selectedOption];
    if (!feed.value) feed.load();
  };

  setOptionSelection = (selectedOption: string) =>
    this.setState({ selectedOption: selectedOption as Pill }, this.getData);

  override render() {
    const { isSelected, navigation, toolbarStateHandler } = this.props;
    const { selectedOption } = this.state;
    if (!isSelected) return null;
    return (
      <View style={styles().tab}>
        {!this.isAuthor && <OptionPillsBg height={hp(16.75)} />}
        <NewsList
          key={selectedOption}
          loader={this.feeds[selectedOption]}
          navigation={navigation}
          showStock={false}
          onScroll={toolbarStateHandler}
          empty={{ message: `No ${selectedOption} Found` }}
          ListHeaderComponent={
            this.hasPills ? (
              <OptionPills
                containerStyle={styles().pills}
                options={newsOptions}
                selectedOption={selectedOption}
                onOptionSelection={this.setOptionSelection}
              />
            ) : undefined
          }
        />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    tab: { flex: 1 },
    pills: { marginTop: hp(1.2), marginBottom: 0, marginHorizontal: wp(3) },
  }),
);
