import { PureComponent } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListLoader, TypeAhead } from '@/core/load';
import { type NewsFeedBody, toNewsFeedPage } from '@/core/services/market';
import { colors, themed, wp } from '@/core/theme';
import type { Id, RouteOpener, StockSearchResult } from '@/core/types';
import { stockSearch } from '@/features/stock';
import type { ScreenHost } from '@/ui/host';
import {
  RetryLine,
  type ScrollEvent,
  SearchBoxwithCloseButton,
  SearchStockResultsComponent,
} from '@/ui/widgets';
import { NewsList } from './NewsList';
import { FIRST_PAGE, type NewsLoader, toNewsPage } from './newsPages';

export interface PostCardsProps {
  /** The feed's path: conference calls or investor presentations. */
  endPointUrl: string;
  isSelected?: boolean;
  baseRef?: ScreenHost | null;
  /** Lets the user narrow the feed down to one stock. */
  showSearchBox?: boolean;
  toolbarStateHandler?: (event: ScrollEvent) => void;
  navigation: RouteOpener;
}

interface State {
  searchTerm: string;
  selectedStock?: StockSearchResult;
}

const LEAST_LENGTH = 2;
const SEARCH_AFTER_MS = 300;

/** The posts of all companies on one subject, or of the one that the user has searched for. */
export class PostCards extends PureComponent<PostCardsProps, State> {
  override state: State = { searchTerm: '' };

  /** The question is the stock's id; none asks about all stocks. */
  readonly posts: NewsLoader<Id | undefined> = new ListLoader({
    request: ({ question: stock, next, server }) => {
      // What is chosen while a list is on screen is asked for as of that list.
      const isChoice = stock !== undefined && this.posts.getState().running === 'load';
      const stamp = next ?? (isChoice ? this.posts.value : undefined);
      const pageNumber = next?.pageNumber ?? FIRST_PAGE;
      const fields = { pageNumber, qsTime: stamp?.qsTime || '', stock_id: stock ?? '' };
      server<NewsFeedBody>({ path: this.props.endPointUrl, fields }, (reply) =>
        toNewsPage(toNewsFeedPage(reply), pageNumber, stock !== undefined),
      );
    },
    host: () => this.props.baseRef,
  });

  private readonly search = stockSearch(() => this.forceUpdate());

  private readonly typing = new TypeAhead({
    least: LEAST_LENGTH,
    waitMs: SEARCH_AFTER_MS,
    ask: this.search.load,
    clear: this.search.clear,
  });

  override componentDidMount() {
    if (this.props.isSelected) this.getData();
  }

  override componentWillUnmount() {
    this.typing.drop();
    this.search.drop();
    this.posts.drop();
  }

  /** The next page, or the first one. */
  getData = () => {
    if (this.posts.value) this.posts.more();
    else this.posts.load(this.posts.question);
  };

  private type = (searchTerm: string) => {
    this.setState({ searchTerm });
    this.typing.type(searchTerm);
  };

  private choose = (selectedStock: StockSearchResult) => {
    this.setState({ selectedStock });
    this.typing.drop();
    this.search.clear();
    this.posts.load(selectedStock.stock_id);
  };

  private clear = () => {
    this.type('');
    if (!this.state.selectedStock) return;
    this.setState({ selectedStock: undefined });
    this.posts.load(undefined);
  };

  private renderSearchBox() {
    const { searchTerm, selectedStock } = this.state;
    const { failure } = this.search.getState();
    return (
      <View style={styles().search}>
        <SearchBoxwithCloseButton
          value={selectedStock ? selectedStock.get_full_name : searchTerm}
          editable={!selectedStock}
          onChangeText={this.type}
          onClearPress={this.clear}
        />
        {failure && <RetryLine message={failure.message} onRetry={this.search.retry} />}
      </View>
    );
  }

  override render() {
    const { isSelected, showSearchBox, toolbarStateHandler, navigation } = this.props;
    if (!isSelected) return null;
    const found = this.search.value ?? [];
    return (
      <View style={styles().fill}>
        {showSearchBox && this.renderSearchBox()}
        <View style={styles().fill}>
          <NewsList
            loader={this.posts}
            navigation={navigation}
            onScroll={toolbarStateHandler}
            empty={{ message: 'No Earnings calls found' }}
          />
          {found.length > 0 && (
            <View style={styles().found}>
              <SearchStockResultsComponent
                removeWrapperHeight
                stocks={found}
                clickResult={this.choose}
              />
            </View>
          )}
        </View>
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    search: { paddingHorizontal: wp(3), paddingTop: wp(3) },
    found: { ...StyleSheet.absoluteFill, backgroundColor: colors.whiteTwo },
  }),
);
