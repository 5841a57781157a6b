/*
 * Hosts the portfolio tabs: it draws each tab's screen, the toolbar, the floating menu and the
 * sheets they share. The base class keeps the selected tab and calls the overrides here for what
 * to draw and load. Toolbar buttons, menu entries and sheet options mostly meet in one handler
 * keyed by a value string. Instance fields hold what must outlast a redraw without causing one,
 * such as the download guard, a pending wish for the holdings tab and the count of sign-ins used
 * as a key to remount tabs.
 */
import { createRef } from 'react';
import { Image, StyleSheet, Text } from 'react-native';
import { connect } from 'react-redux';
import { GET_METHOD, ToolbarStates } from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { OnceOnly } from '@/core/load';
import { PORTFOLIO_DOWNLOAD_URL } from '@/core/request/endpoints';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { setExpand } from '@/core/store/actions';
import { loadPortfolio } from '@/core/store/loaders';
import { type PortfolioTab, portfolioTabScreen } from '@/core/tabTables';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { trades } from '@/core/trades';
import type { TabRouteParams } from '@/core/types';
import { PortfolioNewsScreen } from '@/features/news';
import { PORTFOLIO_DATADOWNLOAD_URL, ScreenerStockGroupAndFilter } from '@/features/screener';
import { hasStoragePermission, requestStoragePermission } from '@/platform/download';
import { Tappable } from '@/platform/tappable';
import {
  CreatePortfolioModal,
  fileOpener,
  type HostedTabProps,
  type LoadedTab,
  StockAddBottomSheet,
  SVFileDownload,
  TabHost,
  type TabHostProps,
  type TabHostState,
} from '@/ui/host';
import type { CreatePortfolioModalHandle } from '@/ui/host/sheets/CreatePortfolioModal';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { type FloatingMenuAction, ImageButton, Toast, type ToastHandle } from '@/ui/widgets';
import { AddHoldingFlow, type AddHoldingsHandle } from '../AddHoldings';
import HoldingsScreen from '../holdings/HoldingsScreen';
import { ALL_ACCOUNTS, type HoldingsFilter } from '../holdings/holdingsData';
import SummaryScreen from '../summary/SummaryScreen';
import TransactionsScreen from '../transactions/TransactionsScreen';
import { exportFields, type ReportQuery } from './addresses';
import { ImportPortfolioScreen } from './ImportPortfolioScreen';
import { ManagePortfolioScreen } from './ManagePortfolioScreen';
import { PortfolioReport } from './PortfolioReport';

interface PortfolioRouteParams extends TabRouteParams {
  /** Of the import. */
  activePill?: string;
  /** Of the report. */
  queryParams?: ReportQuery;
}

interface Props extends SessionProps, CountryConfigProps {
  navigation: NonNullable<TabHostProps['navigation']>;
  route: { params?: PortfolioRouteParams };
  expandAll: boolean;
  /**
   * The same arguments as the imported loader, but bound to dispatch by connect. Calling the
   * import directly would dispatch nothing.
   */
  loadPortfolio: (...request: Parameters<typeof loadPortfolio>) => void;
  setExpand: typeof setExpand;
}

interface State extends TabHostState {
  isDownloadBtnDisabled: boolean;
  showStockGroupFilterModal: boolean;
  filterId: number;
  filterName: string;
}

/**
 * The part of the holdings screen that this host calls through its ref. It is written by hand, so
 * a change to that screen's methods has to be repeated here.
 */
interface HoldingsHandle {
  getData(): void;
  changeHolding(type: string, index: number): void;
  getHoldingsList(type?: string, index?: number, filterListId?: number): void;
}

/**
 * These titles serve as tab ids: they are compared with the selected tab, looked up in the lists
 * below and switched on when drawing. They have to match the titles in the tab table.
 */
const SUMMARY = 'Summary';
const HOLDINGS = 'Holdings';
const REPORT = 'Portfolio Report';
const REALIZED = 'Realized P&L';
const MANAGE = 'Manage';
const IMPORT = 'Import Portfolio';
const NEWSFEED = 'Portfolio Newsfeed';

/** What can be taken home as a file. */
const WITH_FILES: PortfolioTab[] = [SUMMARY, HOLDINGS];
/** Swiping there would fight with what the tab itself swipes. */
const NOT_SWIPED: PortfolioTab[] = [SUMMARY, HOLDINGS, IMPORT];

const FAILURE_MS = 3000;

/**
 * Passed as the route's parameters to the data downloader, which thus opens with all portfolio
 * stocks chosen.
 */
const DOWNLOADER = {
  defaultStockGroup: {
    ctype: 'user',
    groupname: 'Portfolio',
    slugname: '',
    displayname: 'All portfolio stocks',
    id: 'user/Portfolio/',
  },
  noStockGroupOptions: false,
  toolbarTitle: 'Portfolio Data Downloader',
  key: PORTFOLIO_DATADOWNLOAD_URL,
  stockGroupLimit: 3,
};

/** What the user owns: how it does, what it is, what came of it. */
class PortfolioTabScreen extends TabHost<PortfolioTab, Props, State> {
  override state: State = {
    isDownloadBtnDisabled: false,
    showStockGroupFilterModal: false,
    filterId: 0,
    filterName: '',
  };

  private readonly moreSheet = createRef<StockAddBottomSheetHandle>();
  private readonly addHoldings = createRef<AddHoldingsHandle>();
  private readonly createPortfolio = createRef<CreatePortfolioModalHandle>();
  private readonly toast = createRef<ToastHandle>();
  /**
   * Guards all ways to the export at once: the toolbar button, the floating menu and the sheet.
   * Only the toolbar button is also disabled while a download runs.
   */
  private readonly download = new OnceOnly();
  /**
   * What the holdings screen last reported, kept for the export. Nothing drawn here depends on it,
   * so it is no state. Until a report comes it covers all accounts, which is also what an export
   * from the summary then uses.
   */
  private selectedFilter: HoldingsFilter = ALL_ACCOUNTS;
  /** The holdings to open with, for a tab that has not been there yet. */
  private wantedHoldings?: { kind?: string };
  /**
   * The token last counted by signIn, kept after logout so that the same token coming back isn't
   * taken for another user.
   */
  private lastUser: string | null = null;
  private signIns = 0;

  /**
   * Maps the names used from outside to the tab titles. The keys are thus fixed by those who link
   * here, whatever title the tab shows.
   */
  protected override readonly namespaces = {
    summary: SUMMARY,
    holdings: HOLDINGS,
    portfolioReport: REPORT,
    transactions: REALIZED,
    manage: MANAGE,
    import_portfolio: IMPORT,
    portfolio_newsfeed: NEWSFEED,
  } as const;

  protected override getTabTable() {
    return portfolioTabScreen;
  }

  /**
   * Asked for the selected tab, so swiping goes on and off as the user moves between tabs.
   */
  protected override getTabOptions() {
    return { horizontalScroll: !NOT_SWIPED.includes(this.selectedTabTitle) };
  }

  /**
   * Null until the holdings tab has been mounted; callers must allow for that.
   */
  private get holdings(): HoldingsHandle | null {
    return this.getTabScreen<HoldingsHandle>(HOLDINGS);
  }

  /**
   * The second half of gotoHoldingsTab: a wish left for a screen that wasn't there yet replaces
   * the normal first load. It is cleared at once, so later loads take the usual way through the
   * base class.
   */
  protected override loadTab(title: PortfolioTab, screen: LoadedTab) {
    if (title === HOLDINGS && this.wantedHoldings) {
      this.showHoldings(screen as HoldingsHandle, this.wantedHoldings.kind);
      this.wantedHoldings = undefined;
    } else super.loadTab(title, screen);
  }

  /**
   * The kinds come from the summary. Anything else, including no kind at all, shows the normal
   * list.
   */
  private showHoldings(screen: HoldingsHandle, kind?: string) {
    if (kind === 'STOCKS') screen.changeHolding('filter', 0);
    else if (kind === 'MUTUAL FUNDS') screen.changeHolding('filter', 1);
    else screen.getHoldingsList('normal');
  }

  /**
   * With the screen mounted, the holdings are asked for directly. Without it the wish waits for
   * loadTab, and gotoPage brings the tab up.
   */
  private gotoHoldingsTab = (kind?: string) => {
    if (this.holdings) {
      // Marks the tab as loaded, since showHoldings makes the request itself on the next line.
      this.isApiCalled[HOLDINGS] = true;
      this.showHoldings(this.holdings, kind);
    } else this.wantedHoldings = { kind };
    this.gotoPage(HOLDINGS);
  };

  /** Counts the users who have signed in here. Becoming a guest leaves what is on screen. */
  private get signIn(): number {
    // Read while drawing, so it must give the same number however often it is asked: the first
    // read stores the token, and further ones find it equal. Start as a guest: 0. Token A signs
    // in: 1. Logout and A again: still 1. Token B: 2. Each new number, used as a key, remounts the
    // tab and drops the former user's data.
    const { isLoggedIn, token } = this.props.userState;
    if (isLoggedIn && token !== this.lastUser) {
      this.lastUser = token;
      this.signIns += 1;
    }
    return this.signIns;
  }

  // Actions

  private showLogin = () => this.state.baseRef?.showLogin();

  /**
   * Fetches the list into the store. It serves after creating a portfolio, from the sheet or the
   * summary, and after an import.
   */
  private reloadPortfolios = () => {
    const { baseURL, appToken, userState } = this.props;
    this.props.loadPortfolio(baseURL, appToken, userState.token);
  };

  /**
   * An arrow field keeps the same identity across redraws. The import screen has it as an effect
   * dependency, so a new function each time would report an import on every redraw.
   */
  private followImport = () => {
    trades.suspect();
    // Logging out also counts as leaving the import pages, and then there is no user to load
    // portfolios for.
    if (this.props.userState.isLoggedIn) this.reloadPortfolios();
  };

  private addHolding = () => this.addHoldings.current?.handlePopup();

  private openDataDownload = () => {
    if (this.props.userState.isGuestUser) this.showLogin();
    else this.props.navigation.navigate?.('DataDownloader', DOWNLOADER);
  };

  /**
   * Exports the portfolio with the last reported filter. The order is login, guard, storage
   * permission, then download; each path from the guard on that ends here gives the guard back.
   */
  private downloadPortfolio = async () => {
    if (this.props.userState.isGuestUser) {
      this.showLogin();
      return;
    }
    // Taken before the first await. The button is disabled only further down, so a second press
    // during the permission check is stopped here alone.
    if (!this.download.take()) return;
    const isAllowed = await hasStoragePermission();
    if (!isAllowed) {
      // A request that fails is treated like a refusal. Even when the user has just allowed
      // access, the download doesn't go on by itself: the guard is released and the user presses
      // again.
      await requestStoragePermission().catch(() => false);
      this.download.release();
      this.toast.current?.show('Please allow files and media access.');
      return;
    }
    this.setState({ isDownloadBtnDisabled: true });
    // The common end of success and failure, so that neither can leave the guard taken or the
    // button disabled.
    const end = (text: string, ms?: number) => {
      this.download.release();
      this.setState({ isDownloadBtnDisabled: false });
      this.toast.current?.show(text, ms);
    };
    // Read after the wait for the permission, so the request carries the session as it is now, not
    // as it was at the press.
    const { baseURL, appToken, userState } = this.props;
    const open = fileOpener();
    void SVFileDownload(
      `${baseURL}${PORTFOLIO_DOWNLOAD_URL}`,
      GET_METHOD,
      exportFields(this.selectedFilter),
      appToken,
      userState.token,
      ({ data }) => {
        // Comes before the file is opened, so trouble in opening it can't keep the next download
        // from starting.
        end('File Downloaded');
        open(data);
      },
      (error) => end(error instanceof Error ? error.message : String(error), FAILURE_MS),
    );
  };

  /**
   * The values must match those in getActions, moreOptions and expandOption. An unknown one only
   * closes the sheet.
   */
  private handleOptions = (value: unknown) => {
    // Closed first, as the action may open another sheet or leave the screen. Calls from the
    // toolbar or the floating menu pass here as well.
    this.moreSheet.current?.closeDialog();
    if (value === 'add-holding') this.addHolding();
    else if (value === 'add-portfolio') this.createPortfolio.current?.open();
    else if (value === 'manage-expand') this.props.setExpand(!this.props.expandAll);
    else if (value === 'download-portfolio') void this.downloadPortfolio();
    else if (value === 'data-downloader') this.openDataDownload();
  };

  protected override handleActionPress({ value }: FloatingMenuAction) {
    this.handleOptions(value);
  }

  /**
   * Name and icon tell what a press will do, not how things are: while all is expanded, it offers
   * "Collapse All".
   */
  private get expandOption() {
    const { expandAll } = this.props;
    return {
      value: 'manage-expand',
      name: expandAll ? 'Collapse All' : 'Expand All',
      icon: expandAll ? icons.collapseAll : icons.expandAll,
    };
  }

  /**
   * The entries depend on the selected tab. On the summary there are four: holding, portfolio,
   * data downloader and export. On the realized gains there are three, the last being the expand
   * switch.
   */
  protected override getActions(): FloatingMenuAction[] {
    const title = this.selectedTabTitle;
    return [
      { value: 'add-holding', name: 'Holding', icon: icons.addGradient },
      { value: 'add-portfolio', name: 'Portfolio', icon: icons.addGradient },
      ...(WITH_FILES.includes(title)
        ? [
            { value: 'data-downloader', name: 'Data \n downloader', icon: icons.exportIcon },
            {
              value: 'download-portfolio',
              name: 'Portfolio \n Export',
              icon: icons.downloadWhite,
              iconStyle: styles().tinted,
            },
          ]
        : []),
      ...(title === REALIZED ? [this.expandOption] : []),
    ];
  }

  /**
   * Differs from the floating menu: the data downloader is missing, and the expand switch is
   * offered on each tab but the one that manages portfolios.
   */
  private get moreOptions(): FloatingMenuAction[] {
    const title = this.selectedTabTitle;
    return [
      { value: 'add-holding', name: 'Add a Holding', icon: icons.addGradient },
      { value: 'add-portfolio', name: 'Add a Portfolio', icon: icons.addGradient },
      ...(WITH_FILES.includes(title)
        ? [{ value: 'download-portfolio', name: 'Download Portfolio', icon: icons.exportIcon }]
        : []),
      ...(title === MANAGE ? [] : [this.expandOption]),
    ];
  }

  // Filter

  private openFilter = () => this.setState({ showStockGroupFilterModal: true });

  private closeFilter = () => this.setState({ showStockGroupFilterModal: false });

  /**
   * Remembers the filter so the modal shows it on its next opening, and closes the modal in the
   * same update.
   */
  private setFilter = (filterId: number, filterName: string) => {
    this.setState({ filterId, filterName, showStockGroupFilterModal: false });
    // Only a selected holdings tab is reloaded. The two undefined arguments leave out type and
    // index, so that the filter id lands in third place.
    if (this.selectedTabTitle === HOLDINGS) {
      this.holdings?.getHoldingsList(undefined, undefined, filterId);
    }
  };

  // Drawing

  protected override getToolbar() {
    // Spreading false adds nothing, so toolbarState is present for the summary alone and the other
    // tabs leave it to the base class.
    const title = this.selectedTabTitle;
    return {
      title: 'Portfolio',
      drawerMenu: true,
      ...(title === SUMMARY && { toolbarState: ToolbarStates.WITH_SHORT_TITLE }),
      children: this.drawButtons(title),
    };
  }

  private drawButtons(title: PortfolioTab) {
    // A guest sees no file buttons, and the button for more options leads to the login instead of
    // the sheet.
    const { isGuestUser } = this.props.userState;
    const expand = this.expandOption;
    return (
      <>
        {!isGuestUser && WITH_FILES.includes(title) && (
          <>
            <ImageButton
              source={icons.downloadWhite}
              menuItem={styles().tinted}
              mainContainer={styles().button}
              disabled={this.state.isDownloadBtnDisabled}
              accessibilityLabel="Download"
              accessibilityHint="To Download the selected portfolio"
              onPress={() => void this.downloadPortfolio()}
            />
            <ImageButton
              source={icons.exportIcon}
              menuItem={styles().large}
              mainContainer={styles().button}
              accessibilityLabel="Data Downloader"
              accessibilityHint="Navigates to data downloader screen"
              onPress={this.openDataDownload}
            />
          </>
        )}
        {title === HOLDINGS && (
          <>
            <ImageButton
              source={icons.filter}
              mainContainer={styles().button}
              accessibilityLabel="Filter"
              accessibilityHint="Opens bottom sheet to set filters"
              onPress={this.openFilter}
            />
            <ImageButton
              source={expand.icon}
              mainContainer={styles().button}
              accessibilityLabel="Expand All Card"
              accessibilityHint="Expands all the card in the screen"
              onPress={() => this.handleOptions(expand.value)}
            />
          </>
        )}
        <ImageButton
          source={icons.more}
          tintColor={newColors.GREYSCALE_100}
          accessibilityLabel="+More"
          accessibilityHint="Opens bottom sheet to select other option"
          onPress={isGuestUser ? this.showLogin : () => this.moreSheet.current?.RBSheet.open()}
        />
      </>
    );
  }

  /**
   * Tabs keyed by signIn start afresh when another user signs in.
   */
  protected override drawTab(title: PortfolioTab, page: HostedTabProps) {
    const { navigation, countryConfig, route, expandAll } = this.props;
    // The ref is taken out so that shared can be spread into screens that accept none, such as the
    // report. Where a screen has methods to call, the ref is passed by itself or with the whole
    // page.
    const { ref, ...rest } = page;
    const shared = { ...rest, navigation, countryConfig };
    switch (title) {
      case SUMMARY:
        return (
          <SummaryScreen
            key={this.signIn}
            {...shared}
            gotoHoldings={this.gotoHoldingsTab}
            addHolding={this.addHolding}
            onPortfolioCreated={this.reloadPortfolios}
          />
        );
      case HOLDINGS:
        return (
          <HoldingsScreen
            {...page}
            navigation={navigation}
            isExpandAll={expandAll}
            onSelectedFilter={(filter: HoldingsFilter) => {
              // Assigning to a field rather than to state means the report causes no redraw of the
              // host and its tabs.
              this.selectedFilter = filter;
            }}
          />
        );
      case REPORT:
        return (
          <PortfolioReport key={this.signIn} {...shared} queryParams={route.params?.queryParams} />
        );
      case REALIZED:
        return <TransactionsScreen {...page} navigation={navigation} isExpandAll={expandAll} />;
      // Has no sign-in key; the screen itself loads its list when a guest has signed in.
      case MANAGE:
        return <ManagePortfolioScreen ref={ref} {...shared} />;
      // The key joins sign-in and pill, as in "1 import_by_excel". The screen reads activePill
      // only on mounting, so a changed link needs a new mount to take effect.
      case IMPORT:
        return (
          <ImportPortfolioScreen
            // A later link may name another way.
            key={`${this.signIn} ${route.params?.activePill}`}
            ref={ref}
            {...shared}
            activePill={route.params?.activePill}
            onLeave={this.followImport}
          />
        );
      case NEWSFEED:
        return <PortfolioNewsScreen key={this.signIn} {...page} navigation={navigation} />;
    }
  }

  /**
   * These belong to the host rather than to a tab, because the toolbar and the floating menu open
   * them from different tabs. The add-holding flow is also reached from within the summary.
   */
  protected override drawSheets() {
    const { countryConfig, navigation } = this.props;
    const { showStockGroupFilterModal, filterId, filterName, baseRef } = this.state;
    return (
      <>
        <StockAddBottomSheet
          ref={this.moreSheet}
          actionText="Select an action for Portfolio"
          modalMainView={styles().moreSheet}
        >
          {this.moreOptions.map(({ value, name, icon }) => (
            <Tappable
              key={value}
              style={({ pressed }) => [styles().option, pressed && styles().pressed]}
              accessibilityRole="button"
              accessibilityLabel={name}
              onPress={() => this.handleOptions(value)}
            >
              <Image source={icon} style={styles().optionIcon} />
              <Text style={styles().optionName}>{name}</Text>
            </Tappable>
          ))}
        </StockAddBottomSheet>
        <AddHoldingFlow ref={this.addHoldings} coverScreen baseRef={baseRef} />
        <CreatePortfolioModal
          ref={this.createPortfolio}
          countryConfig={countryConfig}
          onUpdate={this.reloadPortfolios}
        />
        <ScreenerStockGroupAndFilter
          isVisible={showStockGroupFilterModal}
          toggle={this.closeFilter}
          hideStockGroup
          navigation={navigation}
          currentFilter={filterName}
          currentFilterId={filterId}
          setFilter={this.setFilter}
        />
        <Toast ref={this.toast} position="bottom" />
      </>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    button: { marginRight: wp(4.27) },
    tinted: { width: wp(5.4), height: wp(5.4), tintColor: newColors.ACCENT_BLUE },
    large: { width: wp(7.4), height: wp(7.4) },
    moreSheet: { height: hp(44) },
    option: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      paddingVertical: wp(2.13),
    },
    pressed: { opacity: 0.5 },
    optionIcon: { width: wp(5.3), height: wp(5.3), resizeMode: 'contain' },
    optionName: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
      marginLeft: wp(3.2),
    },
  }),
);

/**
 * Boolean() turns a preference that was never set into false, so the cards start collapsed.
 */
const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  expandAll: Boolean(state.userPreferences.expandMode),
});

/**
 * connect supplies the session, the expand preference and the two bound actions;
 * createCountryConfig wraps the connected class from outside.
 */
export default createCountryConfig(
  connect(mapStateToProps, { loadPortfolio, setExpand })(PortfolioTabScreen),
);
