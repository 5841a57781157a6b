/*
 * Hosts the results of one screener in a tab per stock universe, with the toolbar, floating menu
 * and bottom sheets around them. The first page that answers reports the screener's details back,
 * and these override what the opener passed in and may add or select a tab. Alerts and bookmark
 * status load separately, for signed-in users. The filter is shared state that reaches each tab as
 * a prop. The page component at the end gives the screen a key, so that another screener, country
 * or universe, or an edited query, starts it afresh.
 */
import { createRef, useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { setFirebaseAnalyticsEvent } from '@/core/analytics';
import { countryCurrencyConfig, createCountryConfig } from '@/core/country';
import { Loader, OnceOnly, sendChange } from '@/core/load';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { setSelectedScreenerView } from '@/core/store/actions';
import { screenerStockTabScreenDynamicTabs } from '@/core/tabTables';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type {
  CountryScreenConfig,
  Id,
  StockGroupOption,
  TabItem,
  WatchlistEntry,
} from '@/core/types';
import { getWatchlistIcon, memoize } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import { type HostedTabProps, type ScreenHost, TabHost, type TabHostProps } from '@/ui/host';
import {
  ExpandButton,
  expandAction,
  type FloatingMenuAction,
  ImageButton,
  Toast,
  type ToastHandle,
} from '@/ui/widgets';
import { ScreenerAlerts, type ScreenerAlertsHandle } from '../alert/ScreenerAlerts';
import { MY_SCREENERS_ID } from '../categories';
import { type DataDownloaderParams, SCREENER_DATADOWNLOAD_URL } from '../downloader/options';
import { ScreenerBottomSheet, type ScreenerBottomSheetHandle } from '../info/ScreenerBottomSheet';
import { renameScreener } from '../lists/openedScreeners';
import { bookmarkChange, getScreenerAlerts, getScreenerBookmarkStatus } from '../screenerService';
import type {
  ScreenerAlertSettings,
  ScreenerInfo,
  ScreenerNavigation,
  ScreenerStocksParams,
} from '../types';
import { addressOf } from '../universe/choice';
import { ScreenerStockGroupAndFilter } from '../universe/ScreenerStockGroupAndFilter';
import { ScreenerStockListScreen } from './ScreenerStockListScreen';
import { makeUniverseTabs, toDefaultTab } from './universeTabs';

interface Props extends TabHostProps, SessionProps {
  route: { params?: ScreenerStocksParams };
  countryConfig: CountryScreenConfig;
  isTableViewSelected: boolean;
  /**
   * Keyed by country code; getTabTable reads the entry of the present country.
   */
  savedUniverses: Record<string, StockGroupOption[]>;
  watchlists?: WatchlistEntry[];
  setSelectedScreenerView: (isTable: boolean) => void;
  /** The user is about to change the screener. */
  onEdit: () => void;
}

interface State {
  /** What the server says about the screener; until then its opener's word counts. */
  info?: ScreenerInfo;
  /** As the user has left it here; until then the server's word counts, whenever it comes. */
  isBookmarked?: boolean;
  /**
   * Shared by all tabs through drawTab. A list compares it with the filter of its last question to
   * decide whether to load again.
   */
  filterId: number;
  filterName: string;
  isSheetOpen: boolean;
  /** The sheet opens on the universes, not on the filters. */
  isUniverseWanted: boolean;
  /**
   * Unset at first, so the actions reach it with optional calls.
   */
  baseRef?: ScreenHost;
}

const LONGEST_TITLE = 32;
const TOAST_MS = 3000;

/** What a screener finds, in one tab for each stock universe. */
class ScreenerStockTabScreen extends TabHost<string, Props, State> {
  /**
   * Read once, when the screen is built. ScreenerPage therefore has to remount the screen when the
   * link's screener, country or namespace changes.
   */
  private readonly params = this.props.route.params ?? {};
  private readonly screenId: Id = this.params.screenId ?? '';

  override state: State = {
    filterId: 0,
    filterName: '',
    isSheetOpen: false,
    isUniverseWanted: false,
  };

  private readonly alertSheet = createRef<ScreenerAlertsHandle>();
  private readonly infoSheet = createRef<ScreenerBottomSheetHandle>();
  private readonly toast = createRef<ToastHandle>();
  private readonly bookmarking = new OnceOnly();
  /**
   * The loaders keep their results outside React state, so a change in them has to ask for a
   * redraw. This field must stand above the alerts loader, which reads it while the class fields
   * are being set.
   */
  private readonly redraw = () => this.forceUpdate();

  /**
   * A missing answer becomes settings with empty alertsData. That counts as loaded, and the
   * toolbar can read currentFreq from it without a further check.
   */
  private readonly alerts = new Loader<Id, ScreenerAlertSettings>({
    request: ({ question, service }) =>
      service(getScreenerAlerts, [question], (settings) => settings ?? { alertsData: {} }),
    onChange: this.redraw,
    subject: 'screenerAlerts',
  });

  /**
   * Asked by bookmark id, not by screener id. A missing answer counts as not bookmarked.
   */
  private readonly bookmark = new Loader<Id, boolean>({
    request: ({ question, service }) =>
      service(getScreenerBookmarkStatus, [question], (isBookmarked) => isBookmarked ?? false),
    // The question goes out while the results are first drawn, and shows nowhere.
    onChange: () => {
      if (!this.bookmark.getState().running) this.redraw();
    },
  });

  override componentDidMount() {
    this.loadOwn();
  }

  /**
   * Loading is tried again after each update, because the bookmark id may arrive with the results
   * and a guest may sign in while the screen is open.
   */
  override componentDidUpdate(before: Props) {
    super.componentDidUpdate(before);
    this.loadOwn();
    const isOtherUser = before.userState.token !== this.props.userState.token;
    // The local choice belonged to the previous user. The update that this causes carries the same
    // props, so the tokens then match and it does not loop.
    if (isOtherUser) this.setState({ isBookmarked: undefined });
  }

  /**
   * Both loaders redraw this screen when they change, so they are dropped along with it.
   */
  override componentWillUnmount() {
    this.alerts.drop();
    this.bookmark.drop();
  }

  /** What belongs to the user: asked for once it is known whom and what to ask about. */
  private loadOwn() {
    if (this.props.userState.isGuestUser) return;
    // A question that is already set marks the request as made, which keeps the repeated calls
    // from componentDidUpdate from asking again.
    if (this.alerts.question === undefined) this.alerts.load(this.screenId);
    const { bookmarkId, isBookmarkable } = this.screener;
    // Waits for both the permission and the id. Either may be absent from the opener's parameters
    // and come later with the results.
    if (isBookmarkable && bookmarkId && this.bookmark.question === undefined) {
      this.bookmark.load(bookmarkId);
    }
  }

  // The screener

  /** As its results describe it, else as the screen was opened. */
  private get screener(): ScreenerInfo {
    const { info } = this.state;
    const { screener, description, onlyAll, bookmarkId, isBookmarkable } = this.params;
    const given = { title: screener, onlyAll, bookmarkId, isBookmarkable };
    // Results may come without the universe that they are of.
    const defaultStockGroup = info?.defaultStockGroup?.groupname
      ? info.defaultStockGroup
      : description?.defaultStockGroup;
    // Later spreads win: the server's fields replace the opener's, and the universe chosen above
    // replaces both.
    return { ...given, ...info, defaultStockGroup };
  }

  /**
   * The local value comes first even when it is false: after a removal here the result is false,
   * though the loaded status still says true.
   */
  private get isBookmarked(): boolean {
    return this.state.isBookmarked ?? this.bookmark.value ?? false;
  }

  /**
   * The id in the parameters is the category that the screener was opened from, not the screener's
   * own id, which is screenId.
   */
  private get isOwn(): boolean {
    return this.params.id === MY_SCREENERS_ID;
  }

  /**
   * Handed to the list of each tab. The first answer with any content is kept; later ones, from
   * other tabs, filters or refreshes, are ignored, so they cannot move the user to another tab.
   */
  private updateScreenerInfo = (info: ScreenerInfo) => {
    if (this.state.info || Object.keys(info).length === 0) return;
    if (this.isOwn && info.title) void renameScreener(this.screenId, info.title);
    // The open tab and the titles are taken before setState, because the new info can change the
    // tab table and with it the answer to whether the user has moved.
    const wasOpen = this.selectedTabTitle;
    const known = this.getTabTitles();
    // Untouched means that the tab the screen opened on is still selected. An opening index of -1,
    // for no match, is read as the first tab.
    const isUntouched = wasOpen === known[Math.max(this.getOpeningTab(known), 0)];
    // The jump waits for the callback, when the new info is in the state and a tab for its
    // universe can be found.
    this.setState({ info }, () => {
      const own = toDefaultTab(info.defaultStockGroup)?.name;
      const isNew = own !== undefined && !known.includes(own);
      // A link that names the screener alone means its own universe.
      const isMeant = Boolean(this.params.scheme) && !this.params.namespace;
      // If the tabs were A and B and the results are of C, the screen goes to C, unless the user
      // has left the opening tab. If C was among them already, it goes there just for a link
      // without a namespace.
      if (own && isUntouched && (isNew || isMeant)) this.gotoPage(own);
    });
  };

  // Tabs

  private readonly makeTabs = memoize(makeUniverseTabs);

  protected override getTabTable(): TabItem[] {
    const { savedUniverses, watchlists, countryConfig } = this.props;
    const { defaultStockGroup, onlyAll } = this.screener;
    const saved = savedUniverses[countryCurrencyConfig.countryCode];
    // getTab and getOpeningTab both come through here, so the building of the table is memoized.
    return this.makeTabs(defaultStockGroup, onlyAll, saved, watchlists, countryConfig.INDICES_LIST);
  }

  /** What the sheet's Reset goes back to. */
  private readonly defaultUniverses = [
    ...(this.props.countryConfig.INDICES_LIST ?? []),
    ...screenerStockTabScreenDynamicTabs,
  ];

  private getTab(title: string): TabItem | undefined {
    return this.getTabTable().find(({ name }) => name === title);
  }

  /**
   * A universe named in the opener's description goes before the link's namespace, then come the
   * country's default and 'all'. Tabs are matched by id, but the index returned is that of the
   * tab's name among the titles.
   */
  protected override getOpeningTab(titles: string[]) {
    const { slugname, groupname } = this.params.description?.defaultStockGroup ?? {};
    const asked = this.params.namespace || this.props.countryConfig.DEFAULT_SCREENER_SG || 'all';
    const id = slugname || groupname ? slugname : asked;
    return titles.indexOf(this.getTabTable().find((tab) => tab.id === id)?.name ?? '');
  }

  /**
   * With onlyAll there is no universe to choose: the tab action is off here, the sheet disables
   * its stock groups and the downloader gets no group options.
   */
  protected override getTabOptions() {
    return {
      // The table is moved sideways itself.
      horizontalScroll: false,
      tabActionEnabled: !this.screener.onlyAll,
      tabActionHandler: this.openUniverses,
    };
  }

  protected override drawTab(title: string, page: HostedTabProps) {
    const { groupType, groupName } = this.getTab(title) ?? {};
    return (
      <ScreenerStockListScreen
        {...page}
        pk={this.screenId}
        groupType={groupType}
        groupName={groupName}
        isMyScreener={this.isOwn}
        filterId={this.state.filterId}
        updateScreenerInfo={this.updateScreenerInfo}
        countryConfig={this.props.countryConfig}
        navigation={this.props.navigation}
      />
    );
  }

  // Actions

  /** Guests get the login sheet instead. */
  private asUser = (run: () => void) => () => {
    // The check is made at the press, not when the action is built, so someone who has signed in
    // since gets the action itself.
    if (this.props.userState.isGuestUser) this.state.baseRef?.showLogin();
    else run();
  };

  private openAlerts = this.asUser(() => {
    // A failed load is repeated on opening, so the sheet does not keep showing an old failure.
    if (this.alerts.getState().failure) this.alerts.retry();
    this.alertSheet.current?.RBSheet.open();
  });

  private openDownloader = this.asUser(() => {
    const { onlyAll = false, defaultStockGroup } = this.screener;
    // The screener's own universe is sent along if it is fixed to one and that one has a name.
    // Otherwise the download starts from the open tab.
    const isNamed = onlyAll && defaultStockGroup?.groupname;
    const displayname = this.selectedTabTitle;
    const { groupType, groupName, id } = this.getTab(displayname) ?? {};
    const shown = { displayname, value: addressOf(groupType, groupName, id) };
    const params: DataDownloaderParams = {
      screenerId: this.screenId,
      defaultStockGroup: isNamed ? defaultStockGroup : shown,
      noStockGroupOptions: onlyAll,
      toolbarTitle: 'Screener Data Downloader',
      key: SCREENER_DATADOWNLOAD_URL,
      stockGroupLimit: 3,
    };
    this.props.navigation?.navigate?.('DataDownloader', params);
  });

  private changeBookmark = this.asUser(() => {
    const { bookmarkId } = this.screener;
    // The id is checked before the lock is taken. In the other order a screener without an id
    // would take the lock and return with nothing to release it.
    if (!bookmarkId || !this.bookmarking.take()) return;
    // Kept in a variable so that loading is stopped on the same host that it was started on.
    const { baseRef } = this.state;
    // The direction is settled before the request, so the state and the toast afterwards match
    // what was sent.
    const isAdded = !this.isBookmarked;
    baseRef?.showLoading();
    sendChange({
      ...bookmarkChange(isAdded ? 'add' : 'remove', bookmarkId),
      explain: () => 'Please try again',
      onEnd: () => {
        this.bookmarking.release();
        baseRef?.stopLoading();
      },
      onDone: () => {
        // Set when the change is done, not at the press, so a failed change leaves the icon as it
        // was.
        this.setState({ isBookmarked: isAdded });
        this.toast.current?.show(isAdded ? 'Bookmark added' : 'Bookmark removed', TOAST_MS);
      },
    });
  });

  /** Where the server has not told, nothing is offered that may be done already. */
  private get isBookmarkUnknown(): boolean {
    // All three must hold: no choice made here, no answer loaded, and a failure. While the first
    // request is still running the ordinary bookmark action is shown.
    const { value, failure } = this.bookmark.getState();
    return this.state.isBookmarked === undefined && value === undefined && failure !== undefined;
  }

  private checkBookmark = () => {
    // Subscribes before the retry below, so that no change of the request is missed. Notices that
    // come while it runs are passed over, and the first one after that ends the subscription,
    // which gives one toast per press.
    const stop = this.bookmark.subscribe(() => {
      const { running, failure } = this.bookmark.getState();
      if (running) return;
      stop();
      const found = this.isBookmarked ? 'Bookmarked' : 'Not bookmarked';
      this.toast.current?.show(failure ? 'Please try again' : found, TOAST_MS);
    });
    this.bookmark.retry();
  };

  private openInfo = () => this.infoSheet.current?.RBSheet.open();

  private openFilters = () => this.setState({ isSheetOpen: true, isUniverseWanted: false });

  private openUniverses = () => this.setState({ isSheetOpen: true, isUniverseWanted: true });

  private closeSheet = () => this.setState({ isSheetOpen: false });

  /**
   * The refresh runs as the callback of setState, once the new filter has reached the tabs. Run
   * any earlier, a list would compare its results with the old filter and find nothing to load.
   */
  private setFilter = (filterId: number, filterName: string) =>
    this.setState({ filterId, filterName, isSheetOpen: false }, this.refreshScreen);

  private changeView = () => {
    const { isTableViewSelected } = this.props;
    // Logged on the way to the table, not on the way back to cards.
    if (!isTableViewSelected) {
      setFirebaseAnalyticsEvent('screenerTableView', { screenerId: this.screenId });
    }
    this.props.setSelectedScreenerView(!isTableViewSelected);
  };

  /**
   * Keyed by the value of the menu actions. It must stand below the handlers, since class fields
   * are set in order and a handler declared later would be stored as undefined.
   */
  private readonly actions: Record<string, () => void> = {
    exportIcon: this.openDownloader,
    bookmark: this.changeBookmark,
    checkBookmark: this.checkBookmark,
    filter: this.openFilters,
    editScreener: this.openInfo,
    cardView: this.changeView,
  };

  private getBookmarkAction(): FloatingMenuAction {
    if (this.isBookmarkUnknown) {
      return { value: 'checkBookmark', name: 'Check \n Bookmark', icon: icons.info };
    }
    const isOn = this.isBookmarked;
    const icon = getWatchlistIcon(this.props.isDarkMode, isOn);
    return { value: 'bookmark', name: '+Bookmark', icon, isOn };
  }

  /**
   * The menu follows the state of the screen: the bookmark needs a screener that allows it,
   * expanding needs the card view, and editing needs one of the user's own.
   */
  protected override getActions(): FloatingMenuAction[] {
    const { isTableViewSelected } = this.props;
    return [
      { value: 'exportIcon', name: 'Data \n Downloader', icon: icons.exportIcon },
      ...(this.screener.isBookmarkable ? [this.getBookmarkAction()] : []),
      ...(isTableViewSelected ? [] : [expandAction]),
      { value: 'filter', name: 'Filters', icon: icons.filter },
      ...(this.isOwn ? [{ value: 'editScreener', name: 'Edit Screener', icon: icons.pencil }] : []),
      {
        value: 'cardView',
        name: isTableViewSelected ? 'Cardview' : 'Tableview',
        icon: icons.floatingMenuDocuments,
      },
    ];
  }

  protected override handleActionPress(action: FloatingMenuAction) {
    // Values without an entry in actions are left to the base class.
    const run = this.actions[action.value];
    if (run) run();
    else super.handleActionPress(action);
  }

  // Drawing

  protected override getToolbar() {
    const { title = '' } = this.screener;
    // A title of 40 characters shows its first 32 and three dots; one of exactly 32 is shown
    // whole. Screen readers get the full title in either case.
    const shown = title.length > LONGEST_TITLE ? `${title.slice(0, LONGEST_TITLE)}...` : title;
    // False until the alerts have loaded, so guests see the icon for adding one.
    const hasAlert = Boolean(this.alerts.value?.alertsData.currentFreq);
    return {
      title,
      backButton: true,
      customTitle: (
        <Tappable
          style={styles().title}
          hitSlop={8}
          accessibilityRole="button"
          accessibilityLabel={title}
          accessibilityHint="Opens what the screener looks for"
          onPress={this.openInfo}
        >
          <Text style={styles().name} numberOfLines={2}>
            {shown}
          </Text>
          {!!title && <Image source={icons.info} style={styles().info} />}
        </Tappable>
      ),
      children: (
        <>
          <ImageButton
            source={icons.exportIcon}
            accessibilityLabel="Data Downloader"
            accessibilityHint="Navigates to data downloader screen"
            onPress={this.openDownloader}
          />
          <ImageButton
            source={hasAlert ? icons.alertAdded : icons.alertAdd}
            mainContainer={styles().action}
            accessibilityLabel="Set Alert"
            isOn={hasAlert}
            accessibilityHint="Opens bottom sheet to set screener alerts"
            onPress={this.openAlerts}
          />
          {!this.props.isTableViewSelected && (
            <View style={styles().action}>
              <ExpandButton hint="Expand or collapse the cards in the screen" />
            </View>
          )}
          <ImageButton
            source={icons.filter}
            mainContainer={styles().action}
            accessibilityLabel="Filter"
            accessibilityHint="Opens bottom sheet to set filters"
            onPress={this.openFilters}
          />
          <ImageButton
            source={icons.floatingMenuDocuments}
            mainContainer={styles().action}
            accessibilityLabel="TableView/CardView"
            accessibilityHint="Switch between tableview or cardview"
            onPress={this.changeView}
          />
        </>
      ),
    };
  }

  protected override drawSheets() {
    const { navigation, countryConfig } = this.props;
    const { info, filterId, filterName, isSheetOpen, isUniverseWanted } = this.state;
    const { title, onlyAll = false } = this.screener;
    // Settings that are there take precedence: the sheet is told of loading or failure just while
    // it has none, so a later request does not replace what it shows.
    const { value: alerts, running, failure } = this.alerts.getState();
    return (
      <>
        <ScreenerStockGroupAndFilter
          isVisible={isSheetOpen}
          toggle={this.closeSheet}
          isStockGroupSelected={isUniverseWanted}
          disableStockGroup={onlyAll}
          defaultActiveGroups={this.defaultUniverses}
          currentFilter={filterName}
          currentFilterId={filterId}
          setFilter={this.setFilter}
          countryConfig={countryConfig}
          navigation={navigation}
        />
        <ScreenerAlerts
          ref={this.alertSheet}
          name={title}
          // Without an alert the server may say nothing, not even whose alert there is none.
          alertData={alerts && { screenId: this.screenId, ...alerts.alertsData }}
          allowed={alerts?.allowedFreq}
          criteria={alerts?.allowedAlertCriteria}
          stockGroups={alerts?.stockGroups}
          stockGroupOrderList={alerts?.stockGroupOrderList}
          isWatchlistScreen={onlyAll}
          isLoading={!alerts && running !== undefined}
          failure={alerts ? undefined : failure}
          onRetry={this.alerts.retry}
          onChange={(alertsData) => this.alerts.patch((settings) => ({ ...settings, alertsData }))}
        />
        <ScreenerBottomSheet
          ref={this.infoSheet}
          info={info ?? this.params.description}
          categoryId={this.params.id}
          closeScreenerBS={() => this.infoSheet.current?.RBSheet.close()}
          onEdit={this.props.onEdit}
          navigation={navigation}
        />
        <Toast ref={this.toast} />
      </>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    title: { flexDirection: 'row', alignItems: 'center', marginTop: wp(3.2) },
    name: { ...typographyStyles.semiBold[24], color: newColors.GREYSCALE_100, flexShrink: 1 },
    info: { width: wp(4.8), height: wp(4.8), marginLeft: wp(2.13), resizeMode: 'contain' },
    action: { marginLeft: wp(4.27) },
  }),
);

const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  isTableViewSelected: state.app.isTableViewSelected,
  savedUniverses: state.app.screenerTabStockGroupsByCountry,
  watchlists: state.user.watchlist,
});

/**
 * connect wraps the action creator in dispatch, so changeView has to call the one in its props,
 * not the import of the same name.
 */
const ConnectedScreen = createCountryConfig(
  connect(mapStateToProps, { setSelectedScreenerView })(ScreenerStockTabScreen),
);

interface PageProps {
  navigation: NonNullable<Props['navigation']> & Pick<ScreenerNavigation, 'addListener'>;
  route: Props['route'];
}

/** A link that is followed while a screener is open changes the parameters of its page in place. */
export default function ScreenerPage({ navigation, route }: PageProps) {
  const { screenId, countryCode, namespace } = route.params ?? {};
  // Back from a change of its query, the screener finds other stocks.
  const [edits, setEdits] = useState(0);
  // A ref, because marking an edit must not redraw the page while the user is leaving it; the mark
  // is read at the next focus.
  const isEdited = useRef(false);
  // addListener returns its own unsubscribe function, which the effect hands back as its cleanup.
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        // Coming back without an edit keeps the count, and with it the loaded results. After an
        // edit it goes from 0 to 1, the key below changes, and React builds a new screen with new
        // loaders and state.
        if (isEdited.current) setEdits((count) => count + 1);
        isEdited.current = false;
      }),
    [navigation],
  );
  return (
    <ConnectedScreen
      key={[screenId, countryCode, namespace, edits].join('|')}
      navigation={navigation}
      route={route}
      onEdit={() => {
        // Marks the edit without reloading at once, as the query has not been changed yet when
        // this is called.
        isEdited.current = true;
      }}
    />
  );
}
