import { createRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { POST_METHOD, ToolbarStates } from '@/core/constants';
import { createCountryConfig, isForeign } from '@/core/country';
import { ListLoader } from '@/core/load';
import { notify } from '@/core/notice';
import { WATCHLIST_STOCK_LIST_URL } from '@/core/request/endpoints';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type {
  CountryScreenConfig,
  Id,
  RouteOpener,
  StockCardRow,
  StockTablePayload,
  TableColumn,
  WatchlistEntry,
} from '@/core/types';
import { countMemberships } from '@/core/watchlists';
import { type DataDownloaderParams, WATCHLIST_DATADOWNLOAD_URL } from '@/features/screener';
import { StockSheets, type StockSheetsHandle, type ToastHandle } from '@/ui/host';
import { Timers } from '@/ui/host/timers';
import {
  CountrySwitchRbSheet,
  CurrencyDisclaimer,
  ExpandButton,
  expandAction,
  type FloatingMenuAction,
  type FloatingMenuProps,
  FloatingMenuWithFocus,
  ImageButton,
  LoadingView,
  LoadList,
  type RowSort,
  SortingPills,
  SVPureComponent,
  Toast,
  Toolbar,
  type ToolbarNavigation,
  toggleExpandAll,
  turnSort,
  type WithToolbarState,
} from '@/ui/widgets';
import { AddStockSheet, type AddStockSheetHandle } from './AddStockSheet';
import { ScreenerFilters } from './ScreenerFilters';
import { WatchedStockCard } from './WatchedStockCard';
import { WatchlistSheet, type WatchlistSheetHandle } from './WatchlistSheet';
import { nameOf, sortStocks, toStocks, type WatchedStocks } from './watchlistData';
import { makeWatchlistsLoader, type WatchlistSummary } from './watchlists';

interface Props extends SessionProps {
  navigation: RouteOpener &
    ToolbarNavigation &
    FloatingMenuProps['navigation'] & {
      popTo?: (screen: string) => void;
      addListener?: (event: 'focus', listener: () => void) => () => void;
    };
  route: { params?: { keyId?: Id; keyName?: string; keyDesc?: string } };
  countryConfig: CountryScreenConfig;
  watchlist: WatchlistEntry[];
}

interface State {
  isSorting: boolean;
  showFilters: boolean;
  filterId: number;
  filterName: string;
}

/** Long enough for the press itself to draw first. */
const SORT_MS = 32;
const TOAST_MS = 200;
const LEAVE_MS = 1000;

/** How that of every watchlist begins; the rest is the server's. */
const WATCHLIST_ADDRESS = 'user/following';

/** The stocks of one watchlist, side by side. */
class WatchlistDetailScreen extends SVPureComponent<Props, State> {
  override state: State & WithToolbarState = {
    isSorting: false,
    showFilters: false,
    filterId: 0,
    filterName: '',
  };

  private readonly watchlistId: Id | null = this.props.route.params?.keyId || null;
  private readonly timers = new Timers();
  private readonly toast = createRef<ToastHandle>();
  private readonly stockSheets = createRef<StockSheetsHandle>();
  private readonly countrySwitch = createRef<CountrySwitchRbSheet>();
  private readonly addSheet = createRef<AddStockSheetHandle>();
  private readonly ownSheet = createRef<WatchlistSheetHandle>();
  private sorting: ReturnType<typeof setTimeout> | undefined;
  private endFocus?: () => void;
  private chosenSort: RowSort = { by: 'Stock Name', isAscending: true };

  private readonly stocks = new ListLoader<{ filterListId: number }, StockCardRow, WatchedStocks>({
    request: ({ question, server }) =>
      server<StockTablePayload | null>(
        {
          path: WATCHLIST_STOCK_LIST_URL,
          method: POST_METHOD,
          fields: { watchlistId: this.watchlistId, ...question },
        },
        ({ body }) => toStocks(body, this.chosenSort),
      ),
    host: () => ({ showToast: this.showToast }),
    onChange: () => this.forceUpdate(),
    subject: 'watchlists',
    changes: countMemberships,
    isOfToday: true,
  });

  /**
   * A link writes a name as addresses do, and tells no description, which a new title must not take
   * away.
   */
  private readonly watchlists = makeWatchlistsLoader({ onChange: () => this.forceUpdate() });

  override componentDidMount() {
    this.stocks.load({ filterListId: this.state.filterId });
    // A stock may have come or gone on its own page, and nobody have told since what is left.
    this.endFocus = this.props.navigation.addListener?.('focus', () => {
      if (this.stocks.isOld) this.stocks.refresh();
    });
    // Asked for before the user may need it.
    this.getDescription();
  }

  override componentWillUnmount() {
    this.endFocus?.();
    clearTimeout(this.sorting);
    this.timers.clear();
    this.stocks.drop();
    this.watchlists.drop();
  }

  private showToast = (text: string) => this.toast.current?.show(text);

  /** As the list of all watchlists tells it, which is asked for where a link has led here. */
  private get summary(): WatchlistSummary | undefined {
    const id = String(this.watchlistId);
    return this.watchlists.rows.find(({ watchlistId }) => String(watchlistId) === id);
  }

  private get watchlistName(): string {
    const { keyName } = this.props.route.params ?? {};
    return this.summary?.watchlistName ?? keyName ?? nameOf(this.watchlistId, this.props.watchlist);
  }

  private getDescription = (): string | undefined => {
    const { keyDesc } = this.props.route.params ?? {};
    if (typeof keyDesc === 'string') return keyDesc;
    if (!this.watchlists.value) {
      this.watchlists.load();
      return undefined;
    }
    return this.summary?.watchlistDesc ?? '';
  };

  // Sorting and filtering

  private handleSortingClick = ({ name = '' }: TableColumn) => {
    const { value } = this.stocks;
    if (!value) return;
    this.chosenSort = turnSort(value.sort, name);
    this.setState({ isSorting: true });
    clearTimeout(this.sorting);
    this.sorting = setTimeout(() => {
      const sort = this.chosenSort;
      this.stocks.patch((now) => ({ ...now, sort, rows: sortStocks(now.rows, sort) }));
      this.setState({ isSorting: false });
    }, SORT_MS);
  };

  private openFilter = () => this.setState({ showFilters: true });

  private closeFilter = () => this.setState({ showFilters: false });

  private setFilter = (filterId: number, filterName: string) => {
    this.setState({ filterId, filterName, showFilters: false });
    this.stocks.load({ filterListId: filterId });
  };

  // Actions

  private openDownloader = () => {
    const params: DataDownloaderParams = {
      defaultStockGroup:
        this.watchlistId === 'default'
          ? { name: 'Default Watchlist', value: 'user/following-default/default/' }
          : { displayname: this.watchlistName, value: WATCHLIST_ADDRESS },
      noStockGroupOptions: false,
      toolbarTitle: 'Watchlist Data download',
      key: WATCHLIST_DATADOWNLOAD_URL,
      stockGroupLimit: 3,
    };
    this.props.navigation.navigate?.('DataDownloader', params);
  };

  private readonly actions: FloatingMenuAction[] = [
    { value: 'exportIcon', name: 'Data \n Downloader', icon: icons.exportIcon },
    expandAction,
    { value: 'filter', name: 'Filter', icon: icons.filter },
    { value: 'more', name: 'Delete', icon: require('@/assets/icons/delete.png') },
  ];

  private handleActions = ({ value }: FloatingMenuAction) => {
    if (value === 'exportIcon') this.openDownloader();
    else if (value === 'filter') this.openFilter();
    else if (value === 'more') this.ownSheet.current?.open();
    else toggleExpandAll();
  };

  private handleAddStock = () => this.addSheet.current?.open();

  private showAlerts = ({ obj }: StockCardRow) => this.stockSheets.current?.showAlerts(obj);

  private showWatchlist = ({ obj }: StockCardRow) => this.stockSheets.current?.showWatchlist(obj);

  /** Portfolios belong to a country each, and a watchlist mixes them. */
  private showPortfolio = ({ obj }: StockCardRow) => {
    const { userState, countryCode } = this.props;
    const mustSwitch = !userState.isGuestUser && isForeign(obj.country, countryCode);
    if (mustSwitch) this.countrySwitch.current?.open();
    else this.stockSheets.current?.showPortfolio(obj);
  };

  /** An answer that comes after the user has gone on takes no other screen away. */
  private leave = (go: (() => void) | undefined) => {
    if (this.props.navigation.isFocused?.() !== false) go?.();
  };

  private onRenamed = () => {
    const { popTo } = this.props.navigation;
    // On whatever is open then: this screen goes.
    notify('Watchlist updated.');
    this.leave(() => popTo?.('Watchlist'));
  };

  private onDeleted = () => {
    this.timers.later(() => notify('Watchlist deleted'), TOAST_MS);
    this.timers.later(() => this.leave(this.props.navigation.goBack), LEAVE_MS);
  };

  // Drawing

  /** New figures may move a card, which stays as the user has it. After a sort all begin anew. */
  private keyOf = ({ obj }: StockCardRow): string => {
    const { by, isAscending } = this.stocks.value?.sort ?? {};
    return [obj.stock_id, by, isAscending].join(' ');
  };

  private renderItem = ({ item, index }: { item: StockCardRow; index: number }) => (
    <WatchedStockCard
      stock={item}
      index={index}
      filterId={this.stocks.question?.filterListId ?? 0}
      navigation={this.props.navigation}
      showAlerts={this.showAlerts}
      showPortfolio={this.showPortfolio}
      showWatchlist={this.showWatchlist}
    />
  );

  private renderToolbar() {
    return (
      <Toolbar
        backButton
        title={this.watchlistName}
        navigation={this.props.navigation}
        toolbarState={this.state.toolbarState}
        disabledToolbarState={ToolbarStates.NOT_VISIBLE}
      >
        <View style={styles().actions}>
          <Pressable
            hitSlop={10}
            accessibilityRole="button"
            accessibilityLabel="Add Stock"
            accessibilityHint="Opens bottom sheet to add stock to watchlist"
            style={({ pressed }) => pressed && styles().pressed}
            onPress={this.handleAddStock}
          >
            <Text style={styles().addStock}>+ STOCK</Text>
          </Pressable>
          <ImageButton
            source={icons.exportIcon}
            accessibilityLabel="Data Downloader"
            accessibilityHint="Navigates to data downloader screen"
            onPress={this.openDownloader}
          />
          <ExpandButton label="Expand/Collapse" hint="Expand OR Collape all the cards" />
          <ImageButton
            source={icons.filter}
            accessibilityLabel="Filter"
            accessibilityHint="Opens bottom sheet to set filters"
            onPress={this.openFilter}
          />
          <ImageButton
            source={icons.more}
            tintColor={newColors.GREYSCALE_100}
            accessibilityLabel="More"
            onPress={() => this.ownSheet.current?.open()}
          />
        </View>
      </Toolbar>
    );
  }

  private renderPills() {
    const { value } = this.stocks;
    if (!value?.rows.length) return undefined;
    return (
      <View>
        <SortingPills
          data={value.pills}
          selectedSortingPill={value.sort.by}
          isAscendingOrder={value.sort.isAscending}
          handleSortingPillPress={this.handleSortingClick}
        />
        <CurrencyDisclaimer isWatchlist />
      </View>
    );
  }

  override render() {
    const { navigation, countryConfig } = this.props;
    const { isSorting, showFilters, filterId, filterName } = this.state;
    return (
      <View style={styles().screen}>
        {this.renderToolbar()}
        <View style={styles().screen}>
          <LoadList
            loader={this.stocks}
            underMenu
            initialNumToRender={3}
            // These cards are tall and full: one at a time keeps up with a thumb, two would miss frames.
            maxToRenderPerBatch={1}
            showsVerticalScrollIndicator={false}
            ListHeaderComponent={this.renderPills()}
            keyExtractor={this.keyOf}
            renderItem={this.renderItem}
            empty={{
              imageSrc: require('@/assets/icons/empty-watchlist.png'),
              heading: 'Looks like an Empty list',
              message: 'Add stocks to your watchlist and get constant useful insights about them',
              button: 'Add a Stock',
              onButtonPress: this.handleAddStock,
            }}
            onScroll={this.handleToolbarStateOnScroll}
          />
          {isSorting && <LoadingView />}
        </View>
        <FloatingMenuWithFocus
          navigation={navigation}
          horizontalData={this.actions}
          handleActionPress={this.handleActions}
        />
        <AddStockSheet
          ref={this.addSheet}
          watchlistId={this.watchlistId}
          countryConfig={countryConfig}
          // It may belong into other lists, too.
          onAdded={(stock) => this.stockSheets.current?.showWatchlist(stock)}
        />
        <WatchlistSheet
          ref={this.ownSheet}
          watchlistId={this.watchlistId}
          watchlistName={this.watchlistName}
          getDescription={this.getDescription}
          onRenamed={this.onRenamed}
          onDeleted={this.onDeleted}
        />
        <StockSheets
          ref={this.stockSheets}
          countryConfig={countryConfig}
          showToast={this.showToast}
        />
        <CountrySwitchRbSheet ref={this.countrySwitch} />
        <Toast ref={this.toast} position="bottom" offset={hp(10)} />
        <ScreenerFilters
          showFilter={showFilters}
          toggle={this.closeFilter}
          setFilter={this.setFilter}
          currentFilter={filterName}
          currentFilterId={filterId}
          navigation={navigation}
          countryConfig={countryConfig}
        />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: colors.whiteTwo },
    actions: { flexDirection: 'row', alignItems: 'center', gap: wp(4.27) },
    addStock: { ...typographyStyles.semiBold[12], color: newColors.ACCENT_BLUE },
    pressed: { opacity: 0.5 },
  }),
);

const NO_WATCHLISTS: WatchlistEntry[] = [];

const ConnectedScreen = createCountryConfig(
  connect((state: RootState) => ({
    ...mapSession(state),
    watchlist: state.watchlist.watchlist ?? NO_WATCHLISTS,
  }))(WatchlistDetailScreen),
);

/** A link that is followed while a watchlist is open changes the parameters of its page in place. */
export default function WatchlistPage(props: Pick<Props, 'navigation' | 'route'>) {
  return <ConnectedScreen key={props.route.params?.keyId} {...props} />;
}
