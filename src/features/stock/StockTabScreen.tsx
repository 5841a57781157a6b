/*
 * Draws the page of one stock: a toolbar, a set of tabs and the sheets that add the stock to an
 * alert, the portfolio or a watchlist. The route's parameters are copied when the instance is
 * made, and the id, kind, country and first title come from that copy. The answer about
 * derivatives arrives later through state and can change which tabs there are. Tabs get their data
 * through drawTab and hand a fuller name back through updateToolbarTitle, which then shows in the
 * toolbar and the sheets. The active country lives in the shared store, so the page sets it on
 * mount and on each focus and clears it when it goes.
 */
import { createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { createCountryConfig, getCountryConfigByCode } from '@/core/country';
import { mapSession } from '@/core/session';
import type { AppThunk, RootState } from '@/core/store';
import { setActiveStockCountry } from '@/core/store/actions';
import { getActiveWatchlistByStockId, getCachedValueFromStore } from '@/core/store/loaders';
import { icons, wp } from '@/core/theme';
import type { Id, SelectedStock } from '@/core/types';
import {
  type HostedTabProps,
  type LoadedTab,
  StockAddBottomSheet,
  StockSheets,
  TabHost,
} from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import type { StockSheetsHandle } from '@/ui/host/types';
import {
  ExpandButton,
  expandAction,
  type FloatingMenuAction,
  ImageButton,
  LoadingView,
  Toast,
  type ToastHandle,
} from '@/ui/widgets';
import StockOverviewTab from './overview/StockOverviewTab';
import { ServerPageTab } from './ServerPageTab';
import { stockTabScreens } from './stockTabScreens';
import {
  getNamedTab,
  getOpeningTab,
  getPageKind,
  getStockTabs,
  mayHaveFno,
  type StockTitle,
  tabsWithoutSwipe,
} from './stockTabs';
import type { FnoWebviewUrls, StockPageProps, StockTabProps, TitledStock } from './types';

interface Props extends StockPageProps {
  /**
   * Null stands for the user's own country, and is also what the page leaves behind on unmount.
   */
  setActiveStockCountry: (code: string | null) => void;
  refreshWatchlistsOfStock: (stockId: Id) => void;
}

/**
 * Both fields start from the route's parameters and change as answers come in. For the
 * derivatives, null means "there are none" and undefined "not known yet"; getTabTable treats the
 * two differently, so they must not be merged.
 */
interface State {
  /** The page's title. */
  stockName: string;
  /** The server's pages about the stock's derivatives; undefined until it has answered. */
  fnoWebviewUrls: FnoWebviewUrls | null | undefined;
}

const CONSTITUENTS = 'Constituents';

/** The page of a company, an index, a fund traded like a share, or the news page of an author. */
class StockTabScreen extends TabHost<StockTitle, Props, State> {
  /**
   * Field initialisers run from top to bottom: the id, kind, country, mayHaveFno and the state
   * below read this field, so it has to stay first. It keeps the parameters the page was opened
   * with, even when the route's own change later.
   */
  private readonly params = this.props.route.params ?? {};
  private readonly stockId = this.params.stockId ?? '';
  private readonly kind = getPageKind(this.params.pageType);
  /**
   * Requests about this stock go there, whatever other stock was open before or in between. Openers
   * name the country of a foreign stock; one without is the user's own.
   */
  private readonly country =
    (this.params.countryCode && getCountryConfigByCode(this.params.countryCode).code) || null;
  /**
   * Inside the initialiser the bare name is the imported function; the field of the same name is
   * reached only through "this".
   */
  private readonly mayHaveFno = mayHaveFno(
    this.kind,
    this.params.userType,
    this.props.countryConfig,
  );

  /**
   * An empty name counts as missing: with stockName "" and stockCode "ABC" the title starts as
   * "ABC". Where derivatives are ruled out the second field starts as null, so nothing waits for
   * an answer that is never requested.
   */
  override state: State = {
    // A link brings the code alone, and a page of the server's never tells the name.
    stockName: this.params.stockName || this.params.stockCode || '',
    fnoWebviewUrls: this.mayHaveFno ? undefined : null,
  };

  private readonly sheets = createRef<StockSheetsHandle>();
  private readonly actionSheet = createRef<StockAddBottomSheetHandle>();
  private readonly toast = createRef<ToastHandle>();
  /**
   * Filled by wayTo, one function for each title asked for, so that the overview gets the same
   * function at every drawing.
   */
  private readonly openers: { [Title in StockTitle]?: () => void } = {};
  private endFocus?: () => void;
  /**
   * Turns false on unmount; the callback of the cache looks at it, because it may run after the
   * page has gone.
   */
  private isOpen = true;

  override componentDidMount() {
    // Runs at once and again on each focus, since a screen opened on top of this one may have
    // changed the country in the store meanwhile.
    const takeCountry = () => this.props.setActiveStockCountry(this.country);
    takeCountry();
    this.endFocus = this.props.navigation.addListener('focus', takeCountry);
    if (!this.mayHaveFno) return;
    getCachedValueFromStore('fnoSupportedStocks', (value) => {
      if (!this.isOpen) return;
      // The cached value is a record keyed by stock id; it may be missing altogether, or have no
      // entry for this stock.
      const pages = (value as Record<string, FnoWebviewUrls> | null | undefined)?.[this.stockId];
      // No entry has to become null: left undefined it would still mean "not known yet", and a
      // page opened on another tab than the overview would go on waiting.
      this.setState({ fnoWebviewUrls: pages ?? null });
    });
  }

  /**
   * After this a late answer of the cache is ignored and a focus event no longer sets the country,
   * so the null written last is not undone by this instance.
   */
  override componentWillUnmount() {
    this.isOpen = false;
    this.endFocus?.();
    this.props.setActiveStockCountry(null);
  }

  protected override getHostOptions() {
    return { stockCountry: this.props.stockCountryCode };
  }

  // Which tabs there are

  protected override getTabTable() {
    const { fnoWebviewUrls } = this.state;
    const { namespace, tab, userType } = this.params;
    // The overview keeps its place whatever the answer about derivatives is.
    const opensOverview = (namespace || 'overview') === 'overview' && !tab;
    // An empty list means "wait". Without parameters, or with namespace "overview" and no tab, the
    // tabs are given at once, first without those for derivatives. With another namespace or a tab
    // named, the list stays empty until the answer is there, as the wanted tab might be missing or
    // move.
    if (fnoWebviewUrls === undefined && !opensOverview) return [];
    // Undefined and null both count as no derivatives; an object, even one without entries, counts
    // as having them.
    return getStockTabs(this.kind, userType, this.props.countryConfig, !!fnoWebviewUrls);
  }

  protected override drawWithoutTabs() {
    return (
      <View style={styles.fill}>
        <LoadingView />
      </View>
    );
  }

  /**
   * Reads the route as it is now, unlike getOpeningTab, which uses the copy made at the start. A
   * link to the same stock changes the parameters without making a new instance, and its namespace
   * is seen only here.
   */
  protected override getNamedTab(titles: StockTitle[]) {
    return getNamedTab(titles, this.props.route.params?.namespace);
  }

  protected override getOpeningTab(titles: StockTitle[]) {
    return getOpeningTab(titles, this.params);
  }

  protected override getTabOptions() {
    const title = this.selectedTabTitle;
    return {
      horizontalScroll: !tabsWithoutSwipe.includes(title),
      // A function, so the position and the name are looked up when it is called and a name that
      // came late is included. The title is the one selected when the options were made.
      // screenName is a number, the tab's index, or -1 when the tab is not in the list.
      analyticsParams: () => ({
        screenName: this.getTabTitles().indexOf(title),
        stock_id: this.stockId,
        stockName: this.state.stockName,
      }),
    };
  }

  /**
   * The watchlists are refreshed after the tab's own loading was started, and for the overview
   * alone. Indices, funds of kind "etf" and guests are left out; each other kind counts as a
   * company here.
   */
  protected override loadTab(title: StockTitle, screen: LoadedTab) {
    super.loadTab(title, screen);
    const isCompany = this.kind !== 'index' && this.kind !== 'etf';
    if (title === 'Overview' && isCompany && !this.props.userState.isGuestUser) {
      this.props.refreshWatchlistsOfStock(this.stockId);
    }
  }

  // What the tabs and sheets call

  updateToolbarTitle = (stock: TitledStock) => {
    // The full name wins over the short one. Both are read as plain values, and if both are empty
    // the title already shown stays.
    const stockName = stock.get_full_name || stock.stockName;
    if (stockName) this.setState({ stockName });
  };

  /** Leads to another tab, if the page has it. */
  private wayTo(title: StockTitle) {
    // Checked at each call, not just once, because the tabs can change when the answer about
    // derivatives comes. Undefined lets a caller try another title with "??", as drawTab does for
    // Shareholding and then Ownership.
    if (!this.getTabTitles().includes(title)) return undefined;
    this.openers[title] ??= () => this.gotoPage(title);
    return this.openers[title];
  }

  /** The sheets show the name where they would show a code. */
  private getStock = (): SelectedStock => ({
    stock_id: this.stockId,
    NSEcode: this.state.stockName,
    // Without it a refused purchase would be taken for one in another country.
    country: getCountryConfigByCode(this.country).countryShortCode,
  });

  /**
   * Reached from the action sheet and from the floating menu alike, so the action sheet may or may
   * not be open. It is told to close before the next sheet opens; showPortfolio and showWatchlist
   * keep the same order.
   */
  showAlert = () => {
    this.actionSheet.current?.closeDialog();
    this.sheets.current?.showAlerts(this.getStock());
  };

  showPortfolio = () => {
    this.actionSheet.current?.closeDialog();
    this.sheets.current?.showPortfolio(this.getStock());
  };

  showWatchlist = () => {
    this.actionSheet.current?.closeDialog();
    this.sheets.current?.showWatchlist(this.getStock());
  };

  private showToast = (text: string, duration?: number) => this.toast.current?.show(text, duration);

  private openSearch = () => this.props.navigation.navigate?.('StockSearch');

  private openActions = () => this.actionSheet.current?.RBSheet.open();

  /**
   * The expand action is offered on the Constituents tab alone, the same condition under which the
   * toolbar shows its filter and expand buttons.
   */
  protected override getActions(): FloatingMenuAction[] {
    return [
      { name: '+Alert', icon: icons.alertAdd, value: 'add-to-alert' },
      { name: '+Portfolio', icon: icons.portfolioAdd, value: 'add-to-portfolio' },
      { name: '+Watchlist', icon: icons.watchlistAdd, value: 'add-to-watchlist' },
      ...(this.selectedTabTitle === CONSTITUENTS ? [expandAction] : []),
    ];
  }

  /**
   * The three values must match those in getActions. Anything else, the expand action included,
   * goes to the base class.
   */
  protected override handleActionPress(action: FloatingMenuAction) {
    if (action.value === 'add-to-alert') this.showAlert();
    else if (action.value === 'add-to-portfolio') this.showPortfolio();
    else if (action.value === 'add-to-watchlist') this.showWatchlist();
    else super.handleActionPress(action);
  }

  // Drawing

  private openFilter = () =>
    this.getTabScreen<{ openFilter: () => void }>(CONSTITUENTS)?.openFilter();

  protected override getToolbar() {
    return {
      title: this.state.stockName,
      backButton: true,
      children: (
        <>
          <ImageButton
            source={icons.search}
            accessibilityLabel="Search"
            accessibilityHint="Navigates to search Screen"
            onPress={this.openSearch}
          />
          <ImageButton
            source={icons.plusDual}
            mainContainer={{ marginLeft: wp(4.27) }}
            accessibilityLabel="Action list"
            accessibilityHint="Opens the bottom sheet to select an action for selected stock"
            onPress={this.openActions}
          />
          {this.selectedTabTitle === CONSTITUENTS && (
            <>
              <ImageButton
                source={icons.filter}
                mainContainer={{ marginHorizontal: wp(4.27) }}
                accessibilityLabel="Filter"
                accessibilityHint="Opens bottom sheet to set filters"
                onPress={this.openFilter}
              />
              <ExpandButton label="Expand/Collapse" hint="Expand OR Collape all the cards" />
            </>
          )}
        </>
      ),
    };
  }

  protected override drawTab(title: StockTitle, page: HostedTabProps) {
    // Order matters in this object: the host's page values replace props of the same name, and the
    // fields written out below replace both. Null and undefined addresses both arrive as
    // undefined, so a tab can't tell "none" from "not known yet".
    const tabProps: StockTabProps & HostedTabProps = {
      ...this.props,
      ...page,
      stockId: this.stockId,
      stockCode: this.params.stockCode ?? '',
      pageType: this.kind,
      userType: this.params.userType,
      updateToolbarTitle: this.updateToolbarTitle,
      webviewUrls: this.state.fnoWebviewUrls ?? undefined,
    };
    // The overview is drawn apart because it links to other tabs; each opener is undefined when
    // the page lacks that tab.
    if (title === 'Overview') {
      return (
        <StockOverviewTab
          {...tabProps}
          openFundamental={this.wayTo('Fundamentals')}
          openShareholding={this.wayTo('Shareholding') ?? this.wayTo('Ownership')}
          openTechnical={this.wayTo('Technicals')}
          openReports={this.wayTo('Reports')}
          openAbout={this.wayTo('About')}
        />
      );
    }
    // The table holds either a component or a string. A string is the path of a page of the
    // server's, drawn by ServerPageTab; a component is drawn directly with the same props.
    const Tab = stockTabScreens[title];
    return typeof Tab === 'string' ? (
      <ServerPageTab {...tabProps} path={Tab} isKept={title === 'Peers'} />
    ) : (
      <Tab {...tabProps} />
    );
  }

  /**
   * The refs that the actions above use are filled here. Until these are mounted, the "?." calls
   * on them do nothing.
   */
  protected override drawSheets() {
    const { stockName } = this.state;
    return (
      <>
        <StockAddBottomSheet
          ref={this.actionSheet}
          stockName={stockName}
          showAlert={this.showAlert}
          showPortfolio={this.showPortfolio}
          showWatchlist={this.showWatchlist}
        />
        <StockSheets
          ref={this.sheets}
          countryConfig={this.props.countryConfig}
          refreshScreen={this.refreshScreen}
          showToast={this.showToast}
        />
        <Toast ref={this.toast} />
      </>
    );
  }
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

/**
 * Session and active watchlist are read from the store when the action is dispatched, so the
 * caller passes the stock id alone and can't hand over outdated values.
 */
const refreshWatchlistsOfStock =
  (stockId: Id): AppThunk =>
  (dispatch, getState) => {
    const { baseURL, appToken, userState } = mapSession(getState());
    const { activeWatchlist } = getState().watchlist;
    dispatch(
      getActiveWatchlistByStockId(baseURL, appToken, userState.token, stockId, activeWatchlist),
    );
  };

/**
 * The class doesn't read expandAll itself: drawTab spreads all props into the tab, so a change of
 * the mode redraws the tab with it.
 */
const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  expandAll: state.userPreferences.expandMode,
});

const ConnectedScreen = createCountryConfig(
  connect(mapStateToProps, { setActiveStockCountry, refreshWatchlistsOfStock })(StockTabScreen),
);

/** A link that is followed while a stock is open changes the parameters of its page in place. */
export default function StockPage(props: Pick<StockTabProps, 'navigation' | 'route'>) {
  // The screen copies its parameters once, so another stock needs a new instance, which a new key
  // brings about. Stock 12 in "US" without an author gives "12|US|"; a link that changes only the
  // namespace leaves the key, and with it the loaded tabs. React unmounts the old instance before
  // it reports the new one as mounted, so the old one's null does not overwrite the new country.
  const { stockId, countryCode, authorId } = props.route.params ?? {};
  return <ConnectedScreen key={[stockId, countryCode, authorId].join('|')} {...props} />;
}
