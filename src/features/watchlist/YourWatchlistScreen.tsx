/*
 * Lists the signed-in user's watchlists and lets him create, open and delete them. The rows live
 * in a loader outside React state, which redraws the screen through onChange; state holds only
 * what the two sheets need. Creating sends a change and then reloads the list, whereas a finished
 * deletion takes the row out locally. Guests see a plain notice instead, and nothing is drawn
 * while the tab is not selected.
 */
import { createRef, PureComponent } from 'react';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { LOGIN_SIGNUP, PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { sendChange } from '@/core/load';
import { createNewWatchlist } from '@/core/services/lists';
import { mapSession, type SessionProps } from '@/core/session';
import { getActiveWatchlist } from '@/core/store/loaders';
import { hp, icons, themed, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { followWatchlists } from '@/core/userLists';
import { type HostedTabProps, StockAddBottomSheet, type ToastHandle } from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { TitleForm } from '@/ui/host/sheets/TitleForm';
import { Timers } from '@/ui/host/timers';
import {
  CreateNewWatchlist,
  EmptyView,
  ListItem,
  LoadList,
  type SheetHandle,
  Toast,
} from '@/ui/widgets';
import FloatingIconButton from './FloatingIconButton';
import WatchlistDelete from './WatchlistDelete';
import { makeWatchlistsLoader, type WatchlistSummary } from './watchlists';

interface Props extends SessionProps, Omit<HostedTabProps, 'ref'> {
  navigation: RouteOpener & {
    /**
     * Optional: without it the screen mounts as usual but does not reload on focus.
     */
    addListener?: (event: 'focus', listener: () => void) => () => void;
  };
  getActiveWatchlist: (...request: Parameters<typeof getActiveWatchlist>) => void;
}

interface State {
  /** Each opening of the form begins anew. */
  formNumber: number;
  /**
   * Undefined until a delete icon is first pressed. It stays set after the sheet closes, and the
   * next press replaces it.
   */
  selectedDeleteWatchlist?: WatchlistSummary;
}

const LOGIN_MS = 100;
const TOAST_MS = 100;

const CLOSED_EYE = require('@/assets/icons/closed-eye-grey.png');
const NOTHING_TEXT =
  'Create and add stocks to your watchlist and stay constantly updated about them';

/** All watchlists of the user. */
class YourWatchlistScreen extends PureComponent<Props, State> {
  override state: State = { formNumber: 0 };

  private readonly timers = new Timers();
  private readonly toast = createRef<ToastHandle>();
  private readonly createSheet = createRef<SheetHandle>();
  private readonly deleteSheet = createRef<StockAddBottomSheetHandle>();
  private endFocus?: () => void;

  /**
   * The loader changes its rows outside state and props, which a PureComponent cannot notice,
   * hence forceUpdate. `host` is a function so that baseRef is read from the current props at each
   * call, not once at construction.
   */
  private readonly watchlists = makeWatchlistsLoader({
    host: () => this.props.baseRef,
    onChange: () => this.forceUpdate(),
    isOfToday: true,
  });

  override componentDidMount() {
    // The props are read inside the listener, so each focus sees the present tab, session and
    // token rather than those of the mount. Guests and unselected tabs skip the reload.
    this.endFocus = this.props.navigation.addListener?.('focus', () => {
      const { isSelected, baseURL, appToken, userState } = this.props;
      if (!isSelected || userState.isGuestUser) return;
      this.watchlists.retry();
      this.props.getActiveWatchlist(baseURL, appToken, userState.token);
    });
  }

  /**
   * Ends what could still call back into an unmounted screen: the focus listener, the pending
   * login and toast timers, and the loader.
   */
  override componentWillUnmount() {
    this.endFocus?.();
    this.timers.clear();
    this.watchlists.drop();
  }

  private showToast = (text: string) => this.toast.current?.show(text);

  /**
   * Can be called from outside through the ref that `connect` forwards. For a guest the login is
   * shown after LOGIN_MS, and the loader is still asked: its request answers a guest with empty
   * rows without going to the server.
   */
  getData = () => {
    if (this.props.userState.isGuestUser) {
      this.timers.later(() => this.props.baseRef.showLogin(), LOGIN_MS);
    }
    this.watchlists.retry();
  };

  // Creating

  private handlePopup = () =>
    this.setState(
      ({ formNumber }) => ({ formNumber: formNumber + 1 }),
      () => this.createSheet.current?.open(),
    );

  private closeDialog = () => this.createSheet.current?.close();

  /**
   * `formNumber` is noted at sending and compared when the answer comes. If form 1 was sent and
   * the user has since opened form 2, the answer to the first leaves the second open, but still
   * reports the new list, shows the toast and reloads.
   */
  private createWatchlist = (watchlistTitle: string, watchlistDesc: string, again: () => void) => {
    const { formNumber } = this.state;
    sendChange<{ watchlistId: number }>({
      ...createNewWatchlist.request(watchlistTitle, watchlistDesc),
      subject: 'watchlists',
      loader: this.watchlists,
      onDone: ({ body }) => {
        // The user may have begun another one meanwhile.
        if (formNumber === this.state.formNumber) this.closeDialog();
        followWatchlists({ made: [body.watchlistId, watchlistTitle] });
        this.showToast('Watchlist created');
        this.watchlists.retry();
      },
      // The sheet stays open, and the form is told through the `again` callback it passed in.
      onFailure: () => {
        again();
        followWatchlists();
      },
    });
  };

  // Deleting

  private handleShowDeletePopup = (selectedDeleteWatchlist: WatchlistSummary) =>
    this.setState({ selectedDeleteWatchlist }, () => this.deleteSheet.current?.RBSheet.open());

  private handleHideDeletePopup = () => this.deleteSheet.current?.closeDialog();

  /**
   * `deleted` is the watchlist that the deletion view was drawn for. If 7 is deleted while the
   * sheet has moved on to 9, row 7 goes but the sheet stays open. Ids are compared, not objects,
   * because a reload brings new objects for the same lists.
   */
  private handleWatchlistDeleteSuccess = (deleted?: WatchlistSummary) => {
    // The list may have been loaded anew since.
    const { selectedDeleteWatchlist: chosen } = this.state;
    if (deleted?.watchlistId === chosen?.watchlistId) this.handleHideDeletePopup();
    // Returns a new page with the other held fields kept, so the row disappears without another
    // request.
    this.watchlists.patch((held) => ({
      ...held,
      rows: held.rows.filter(({ watchlistId }) => watchlistId !== deleted?.watchlistId),
    }));
    this.timers.later(() => this.showToast('Watchlist deleted'), TOAST_MS);
  };

  // Drawing

  private renderWatchlistItem = ({ item }: { item: WatchlistSummary }) => {
    // Name and description are optional in the summary. The defaults give the row and the details
    // screen texts instead of undefined.
    const { watchlistId, watchlistName = '', watchlistDesc = '' } = item;
    return (
      <ListItem
        name={watchlistName}
        description={watchlistDesc}
        gainersCount={item.gainersCount ?? 0}
        losersCount={item.losersCount ?? 0}
        onDeleteIconPress={() => this.handleShowDeletePopup(item)}
        onPress={() =>
          this.props.navigation.navigate?.('WatchlistDetails', {
            keyId: watchlistId,
            keyName: watchlistName,
            keyDesc: watchlistDesc,
          })
        }
      />
    );
  };

  private renderSheets() {
    // Both keys force a fresh mount: a new formNumber empties the title form, and another
    // watchlist id gives a deletion view with no state from the one before.
    const { formNumber, selectedDeleteWatchlist: chosen } = this.state;
    return (
      <>
        <CreateNewWatchlist
          PopupRef={this.createSheet}
          coverScreen
          closeDialog={this.closeDialog}
          child={
            <View style={styles().form}>
              <TitleForm key={formNumber} kind="Watchlist" onCreate={this.createWatchlist} />
            </View>
          }
        />
        <StockAddBottomSheet
          ref={this.deleteSheet}
          coverScreen
          actionText={`Delete "${chosen?.watchlistName ?? ''}" Watchlist`}
        >
          <WatchlistDelete
            key={chosen?.watchlistId}
            watchlistId={chosen?.watchlistId ?? null}
            closeBottomSheet={this.handleHideDeletePopup}
            onWatchlistDeleteSuccess={() => this.handleWatchlistDeleteSuccess(chosen)}
          />
        </StockAddBottomSheet>
      </>
    );
  }

  override render() {
    const { isSelected, userState, toolbarStateHandler } = this.props;
    // Only the drawing stops here. The component stays mounted, so state and loaded rows survive a
    // change of tab, while the refs to the sheets and the toast become null; that is why they are
    // called with `?.`.
    if (!isSelected) return null;
    if (userState.isGuestUser) {
      return <EmptyView imageSrc={CLOSED_EYE} heading={LOGIN_SIGNUP} message={NOTHING_TEXT} />;
    }
    return (
      <View style={styles().screen}>
        <LoadList
          loader={this.watchlists}
          hideScrollToTop
          keyExtractor={({ watchlistId }) => String(watchlistId)}
          contentContainerStyle={styles().list}
          ItemSeparatorComponent={Gap}
          renderItem={this.renderWatchlistItem}
          empty={{
            imageSrc: CLOSED_EYE,
            message: NOTHING_TEXT,
            button: 'Create Watchlist',
            onButtonPress: this.handlePopup,
          }}
          onScroll={toolbarStateHandler}
        />
        {this.watchlists.rows.length > 0 && (
          <FloatingIconButton
            label="Create Watchlist"
            iconSource={icons.plus}
            bottom={PADDING_BOTTOM_FOR_FLOATING_MENU}
            onPress={this.handlePopup}
          />
        )}
        {this.renderSheets()}
        <Toast ref={this.toast} position="top" />
      </View>
    );
  }
}

/**
 * Defined once outside the class, so that its identity stays the same and separators are not
 * remounted at each redraw.
 */
const Gap = () => <View style={styles().gap} />;

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1 },
    list: {
      padding: wp(4.27),
      // The last one clears both round buttons.
      paddingBottom: hp(9.32) + PADDING_BOTTOM_FOR_FLOATING_MENU,
    },
    gap: { height: wp(3.2) },
    form: { paddingHorizontal: wp(4.27) },
  }),
);

/**
 * `forwardRef` hands a parent's ref to the class instance instead of the connected wrapper.
 */
export default connect(mapSession, { getActiveWatchlist }, null, { forwardRef: true })(
  YourWatchlistScreen,
);
