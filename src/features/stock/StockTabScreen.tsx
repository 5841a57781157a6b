import { createRef, type ReactElement } from 'react';
import { connect } from 'react-redux';
import { createCountryConfig, getCountryConfigByCode } from '@/core/country';
import { STOCK_ABOUT_URL, STOCK_FUNDAMENTAL_WEBVIEW_URL } from '@/core/request/endpoints';
import { mapSession } from '@/core/session';
import type { AppThunk, RootState } from '@/core/store';
import { setActiveStockCountry } from '@/core/store/actions';
import { getActiveWatchlistByStockId, getCachedValueFromStore } from '@/core/store/loaders';
import { icons, wp } from '@/core/theme';
import type { Id, SelectedStock, TabItem } from '@/core/types';
import { getServerWebviewUrl, memoize } from '@/core/utils';
import { BaseComponent, StockAddBottomSheet, StockSheets, SVWebview } from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import type { ScreenHost, StockSheetsHandle } from '@/ui/host/types';
import {
  ComingSoon,
  expandAction,
  type FloatingMenuAction,
  type HostedTabProps,
  ImageButton,
  TabHost,
  Toast,
  type ToastHandle,
  Toolbar,
  toggleExpandAll,
} from '@/ui/widgets';
import StockOverviewTab from './overview/StockOverviewTab';
import {
  getOpeningTab,
  getPageKind,
  getStockTabs,
  mayHaveFno,
  tabNamespaceObj,
  tabsWithoutSwipe,
} from './stockTabs';
import type { FnoWebviewUrls, StockPageProps, StockTabProps, TitledStock } from './types';

interface Props extends StockPageProps {
  /** The country of the stock that was opened last. */
  activeStockCountry: string | null;
  setActiveStockCountry: (code: string | null) => void;
  refreshWatchlistsOfStock: (stockId: Id) => void;
}

interface State {
  /** The page's title. */
  stockName: string;
  /** The server's pages about the stock's derivatives; none until it has answered. */
  fnoWebviewUrls: FnoWebviewUrls | null;
  /** Whether it is known at which place each tab stands. */
  isSettled: boolean;
  /** The host that surrounds the tabs; these are drawn once it is there. */
  baseRef: ScreenHost | null;
}

const CONSTITUENTS = 'Constituents';

/** The page of a company, an index, a fund traded like a share, or the news page of an author. */
class StockTabScreen extends TabHost<Props, State> {
  private readonly params = this.props.route.params ?? {};
  private readonly stockId = this.params.stockId ?? '';
  private readonly kind = getPageKind(this.params.pageType);
  /** Requests about this stock go there, whatever other stock was open in between. */
  private readonly country = this.params.countryCode
    ? (getCountryConfigByCode(this.params.countryCode).code ?? null)
    : this.props.activeStockCountry;

  private readonly host = createRef<ScreenHost>();
  private readonly sheets = createRef<StockSheetsHandle>();
  private readonly actionSheet = createRef<StockAddBottomSheetHandle>();
  private readonly toast = createRef<ToastHandle>();
  private endings: (() => void)[] = [];

  constructor(props: Props) {
    super(props);
    this.state = {
      ...this.getOpeningState(),
      // A link brings the code alone, and a page of the server's never tells the name.
      stockName: this.params.stockName || this.params.stockCode || '',
      fnoWebviewUrls: null,
      // The first tab keeps its place whatever the answer about derivatives is.
      isSettled: (this.params.namespace || 'overview') === 'overview' && !this.params.tab,
      baseRef: null,
    };
  }

  override componentDidMount() {
    const takeCountry = () => this.props.setActiveStockCountry(this.country);
    takeCountry();
    this.endings.push(this.props.navigation.addListener('focus', takeCountry));
    this.setState({ baseRef: this.host.current });
    this.findFnoPages();
  }

  override componentWillUnmount() {
    for (const end of this.endings) end();
  }

  private findFnoPages() {
    if (!mayHaveFno(this.kind, this.params.userType, this.props.countryConfig)) {
      this.setState({ isSettled: true });
      return;
    }
    let isWanted = true;
    this.endings.push(() => {
      isWanted = false;
    });
    getCachedValueFromStore('fnoSupportedStocks', (value) => {
      if (!isWanted) return;
      const pages = (value as Record<string, FnoWebviewUrls> | null | undefined)?.[this.stockId];
      this.setState({ fnoWebviewUrls: pages ?? null }, this.settle);
    });
  }

  /** The tab about derivatives may have moved all later ones by a place. */
  private settle = () => {
    const { isSettled, selectedTab, selectedTabTitle } = this.state;
    if (!isSettled) this.setState({ ...this.getOpeningState(), isSettled: true });
    else if (this.getTabTitles()[selectedTab] !== selectedTabTitle) this.gotoPage(selectedTabTitle);
  };

  // Which tabs there are

  protected override getTabTable() {
    const { fnoWebviewUrls } = this.state;
    const { countryConfig } = this.props;
    return getStockTabs(this.kind, this.params.userType, countryConfig, !!fnoWebviewUrls);
  }

  protected override getNamespaces() {
    return tabNamespaceObj;
  }

  protected override getOpeningTab(titles: string[]) {
    return getOpeningTab(titles, this.params);
  }

  protected override getTabsWithoutSwipe() {
    return tabsWithoutSwipe;
  }

  protected override getAnalyticsParams = () => ({
    screenName: this.state.selectedTab,
    stock_id: this.stockId,
    stockName: this.state.stockName,
  });

  protected override loadTab(title: string, screen: object | undefined) {
    super.loadTab(title, screen);
    const isCompany = this.kind !== 'index' && this.kind !== 'etf';
    if (title === 'Overview' && isCompany && !this.props.userState.isGuestUser) {
      this.props.refreshWatchlistsOfStock(this.stockId);
    }
  }

  // What the tabs and sheets call

  updateToolbarTitle = (stock: TitledStock) => {
    const stockName = stock.get_full_name || stock.stockName;
    if (stockName) this.setState({ stockName });
  };

  private openFundamental = () => this.gotoPage('Fundamentals');
  private openTechnical = () => this.gotoPage('Technicals');
  private openReports = () => this.gotoPage('Reports');
  private openAbout = () => this.gotoPage('About');
  private openShareholding = () =>
    this.gotoPage(
      this.props.countryConfig.SHAREHOLDING_GLOBAL_CHANGES ? 'Ownership' : 'Shareholding',
    );

  /** The sheets show the name where they would show a code. */
  private getStock = (): SelectedStock => ({
    stock_id: this.stockId,
    NSEcode: this.state.stockName,
    // Without it a refused purchase would be taken for one in another country.
    country: getCountryConfigByCode(this.country).countryShortCode,
  });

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

  handleActionPress = ({ value }: FloatingMenuAction) => {
    if (value === 'add-to-alert') this.showAlert();
    else if (value === 'add-to-portfolio') this.showPortfolio();
    else if (value === 'add-to-watchlist') this.showWatchlist();
    else if (value === expandAction.value) toggleExpandAll();
  };

  private getActions = memoize((title: string): FloatingMenuAction[] => [
    { name: '+Alert', icon: icons.alertAdd, value: 'add-to-alert' },
    { name: '+Portfolio', icon: icons.portfolioAdd, value: 'add-to-portfolio' },
    { name: '+Watchlist', icon: icons.watchlistAdd, value: 'add-to-watchlist' },
    ...(title === CONSTITUENTS ? [expandAction] : []),
  ]);

  // Drawing

  private tabProps({ isSelected, toolbarStateHandler }: HostedTabProps): StockTabProps {
    const { activeStockCountry: _, ...props } = this.props;
    return {
      ...props,
      isSelected,
      toolbarStateHandler,
      stockId: this.stockId,
      stockCode: this.params.stockCode ?? '',
      pageType: this.kind,
      userType: this.params.userType,
      baseRef: this.state.baseRef,
      updateToolbarTitle: this.updateToolbarTitle,
    };
  }

  /** A page of the server's about the stock, gone while another tab is selected. */
  private drawServerPage(path: string, { isSelected, toolbarStateHandler }: HostedTabProps) {
    if (!isSelected) return null;
    return (
      <SVWebview
        url={`${getServerWebviewUrl(true)}${path}${encodeURIComponent(this.stockId)}/`}
        navigation={this.props.navigation}
        onScroll={toolbarStateHandler}
      />
    );
  }

  protected override drawTab({ name }: TabItem, page: HostedTabProps): ReactElement | null {
    switch (name) {
      case 'Overview':
        return (
          <StockOverviewTab
            ref={page.ref}
            {...this.tabProps(page)}
            openFundamental={this.openFundamental}
            openShareholding={this.openShareholding}
            openTechnical={this.openTechnical}
            openReports={this.openReports}
            openAbout={this.openAbout}
          />
        );
      case 'Fundamentals':
        return this.drawServerPage(STOCK_FUNDAMENTAL_WEBVIEW_URL, page);
      case 'About':
        return this.drawServerPage(STOCK_ABOUT_URL, page);
      default:
        return <ComingSoon />;
    }
  }

  override render() {
    const { countryConfig, navigation } = this.props;
    const { stockName, selectedTabTitle, isSettled, baseRef, toolbarState } = this.state;
    return (
      <BaseComponent
        ref={this.host}
        navigation={navigation}
        countryConfig={countryConfig}
        refreshScreen={this.refreshScreen}
      >
        <Toolbar
          title={stockName}
          backButton
          hideBottomBorder
          navigation={navigation}
          toolbarState={toolbarState}
        >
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
        </Toolbar>
        {baseRef && isSettled && this.drawTabs()}
        {this.drawQuickMenu({
          horizontalData: this.getActions(selectedTabTitle),
          handleActionPress: this.handleActionPress,
        })}
        <StockAddBottomSheet
          ref={this.actionSheet}
          stockName={stockName}
          showAlert={this.showAlert}
          showPortfolio={this.showPortfolio}
          showWatchlist={this.showWatchlist}
        />
        <StockSheets
          ref={this.sheets}
          countryConfig={countryConfig}
          refreshScreen={this.refreshScreen}
          showToast={this.showToast}
        />
        <Toast ref={this.toast} />
      </BaseComponent>
    );
  }

  private openSearch = () => this.props.navigation.navigate?.('StockSearch');

  private openActions = () => this.actionSheet.current?.RBSheet.open();
}

const refreshWatchlistsOfStock =
  (stockId: Id): AppThunk =>
  (dispatch, getState) => {
    const { baseURL, appToken, userState } = mapSession(getState());
    const { activeWatchlist } = getState().watchlist;
    dispatch(
      getActiveWatchlistByStockId(baseURL, appToken, userState.token, stockId, activeWatchlist),
    );
  };

const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  expandAll: state.userPreferences.expandMode,
  activeStockCountry: state.app.activeStockCountry,
});

const ConnectedScreen = createCountryConfig(
  connect(mapStateToProps, { setActiveStockCountry, refreshWatchlistsOfStock })(StockTabScreen),
);

/** A link that is followed while a stock is open changes the parameters of its page in place. */
export default function StockPage(props: Pick<StockTabProps, 'navigation' | 'route'>) {
  const { stockId, countryCode, authorId } = props.route.params ?? {};
  return <ConnectedScreen key={[stockId, countryCode, authorId].join('|')} {...props} />;
}
