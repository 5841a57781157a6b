/*
 * Shows one list of screeners: the user's own, his bookmarks, or a category found by query data.
 * `readParams` turns the route parameters into an id and query data, and the id then decides the
 * request, the fallback title, the subject the list follows and what a return to the screen does.
 * Rows arrive page by page through the list loader. A press on a row remembers the screener before
 * it navigates, and a deletion in the info sheet comes back through `closeScreenerBS`. The
 * exported page keys the screen by id and query data, since the screen reads its parameters once.
 */
import { createRef } from 'react';
import { Image, StyleSheet, Text } from 'react-native';
import { connect } from 'react-redux';
import { LOGIN_SIGNUP, Theme, WEBVIEW_SERVER_URL } from '@/core/constants';
import { ListLoader, OnceOnly, type Page, pageAfter, type Subject } from '@/core/load';
import { readAddress } from '@/core/ownHost';
import { mapSession, type SessionProps } from '@/core/session';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import {
  BottomSheet,
  ImageButton,
  LoadList,
  SheetFrame,
  type SheetHandle,
  SVPureComponent,
  SVScrollView,
  Toolbar,
  type WithToolbarState,
} from '@/ui/widgets';
import { BOOKMARKS_ID, MY_SCREENERS_ID } from '../categories';
import { ScreenerBottomSheet, type ScreenerBottomSheetHandle } from '../info/ScreenerBottomSheet';
import {
  getBookmarkedScreeners,
  getMyScreeners,
  getScreenersByTag,
  type ScreenerListBody,
} from '../screenerService';
import type { ScreenerInfo, ScreenerNavigation } from '../types';
import { openCreateScreener } from './createScreener';
import { rememberScreener, toScreenerParams } from './openedScreeners';
import { ScreenerRow } from './ScreenerRow';

interface ScreenerListParams {
  title?: string;
  /** What the category holds. */
  info?: string;
  id?: string;
  /**
   * Of the category's record, only the query data is read here.
   */
  config?: { queryData?: ServerRecord };
  // For openers without a category's record.
  tag?: string;
  categoryText?: string;
}

interface Props extends SessionProps {
  navigation: ScreenerNavigation;
  route: { params?: ScreenerListParams };
}

interface State extends WithToolbarState {
  /** The screener whose description is open. */
  selectedScreener?: ScreenerInfo;
}

/**
 * These come along with a page of rows, so they are known only after an answer and serve where the
 * opener gave no title or description.
 */
interface Names {
  categoryTitle?: string;
  categoryDesc?: string;
}

/**
 * Sent with the own and the category requests; the one for bookmarks takes no size.
 */
const PAGE_SIZE = 20;

/**
 * Tags that stand for one of the user's own lists. They are turned into its id, while any other
 * tag goes to the server as query data.
 */
const TAGS: Record<string, string | undefined> = {
  myScreeners: MY_SCREENERS_ID,
  myBookmark: BOOKMARKS_ID,
};

/**
 * Shown when neither the opener nor the server gives a title.
 */
const TITLES: Record<string, string | undefined> = {
  [MY_SCREENERS_ID]: 'My Screeners',
  [BOOKMARKS_ID]: 'Bookmarks',
};

/** What changes a list while it is shown. A screener that is deleted takes its alert with it. */
const SUBJECTS: Record<string, Subject | undefined> = {
  [MY_SCREENERS_ID]: 'screenerAlerts',
  [BOOKMARKS_ID]: 'screenerBookmarks',
};

/**
 * An answer without `data` counts as an empty page, and an undefined `next` marks the end of the
 * list. The next page is worked out from both the page that was asked for and the number the
 * server gives its answer.
 */
const toPage = (body: ScreenerListBody, asked: number): Page<ScreenerInfo, Names> => ({
  rows: body.data ?? [],
  next: body.isNextPage ? pageAfter(asked, { own: body.thisPageNumber }) : undefined,
  categoryTitle: body.categoryTitle,
  categoryDesc: body.categoryDesc,
});

/** The list and its query data, by the category's record or by a tag alone. */
function readParams({ id = '', config, tag, categoryText }: ScreenerListParams) {
  // With neither a tag nor a category text, the id and the record's query data are taken as they
  // are. With either of them, `config` is left aside.
  if (!tag && !categoryText) return { id, queryData: config?.queryData };
  const own = tag && TAGS[tag];
  // `{ tag: 'threat' }` gives the id '' and the query data `{ tag: 'threat' }`. `{ tag:
  // 'myScreeners' }` gives `MY_SCREENERS_ID` and `{}`, as that list is found by its id alone.
  return {
    id: own || id,
    queryData: { ...(tag && !own && { tag }), ...(categoryText && { categoryText }) },
  };
}

/** The screeners of a category, those of the user's own, or those he has bookmarked. */
class ScreenerListScreen extends SVPureComponent<Props, State> {
  override state: State = {};

  /**
   * The order of these fields matters: `id` is worked out from `params`, `isOwn` from `id`, and
   * the loader below reads `id` for its subject while it is being built.
   */
  private readonly params = this.props.route.params ?? {};
  private readonly id = readParams(this.params).id;
  private readonly isOwn = this.id === MY_SCREENERS_ID;
  private readonly host = createRef<ScreenHost>();
  private readonly infoSheet = createRef<ScreenerBottomSheetHandle>();
  private readonly categorySheet = createRef<SheetHandle>();
  /**
   * Taken by the first press on a row and released on focus, so a second press during the wait in
   * `open` does nothing.
   */
  private readonly opening = new OnceOnly();
  private removeListeners: (() => void)[] = [];
  /**
   * Set by the first blur and never set back. Until then a focus asks for nothing, as mounting has
   * already started the first load.
   */
  private hasLeft = false;

  private readonly screeners = new ListLoader<void, ScreenerInfo, Names>({
    host: () => this.host.current,
    onChange: () => this.forceUpdate(),
    subject: SUBJECTS[this.id],
    // `next` is missing for the first page and then counts as 0. The theme is read anew for each
    // request, so a later page follows a mode that was switched meanwhile.
    request: ({ next = 0, session, handler, service, answer }) => {
      const theme = this.props.isDarkMode ? Theme.Dark : Theme.Light;
      const read = (body: ScreenerListBody) => toPage(body, next);
      const { queryData } = readParams(this.params);
      const isOfUser = this.isOwn || this.id === BOOKMARKS_ID;
      // The two lists of the user need an account, the others need query data. `{ id: 'x' }` has
      // none, so it ends here with an empty list.
      if (isOfUser ? session.isGuestUser : !queryData) {
        // There is nothing to ask for.
        if (this.isOwn) handler.showLogin?.();
        // The loader still needs an answer, or the empty view would not replace the loading one. A
        // guest sees the login heading there for both lists, but only his own list also brings up
        // the login.
        answer({ rows: [] });
      } else if (this.isOwn) service(getMyScreeners, [next, PAGE_SIZE, theme], read);
      else if (isOfUser) service(getBookmarkedScreeners, [theme, next], read);
      else service(getScreenersByTag, ['', queryData, next, PAGE_SIZE, theme], read);
    },
  });

  override componentDidMount() {
    this.screeners.load();
    const { navigation } = this.props;
    this.removeListeners = [
      navigation.addListener('focus', this.onFocus),
      navigation.addListener('blur', () => {
        this.hasLeft = true;
      }),
    ];
  }

  override componentWillUnmount() {
    for (const remove of this.removeListeners) remove();
    this.screeners.drop();
  }

  /**
   * The release comes before the early return; otherwise rows would stay dead after coming back
   * while a load is running.
   */
  private onFocus = () => {
    this.opening.release();
    if (!this.hasLeft || this.screeners.getState().running) return;
    // Screeners are made and changed on other screens.
    if (this.isOwn) this.screeners.refresh();
    else this.screeners.more();
  };

  /**
   * The lock is taken before the first `await`, so two quick presses cannot both get through.
   * Navigation waits until the screener is stored.
   */
  private open = async (screener: ScreenerInfo) => {
    if (!this.opening.take()) return;
    const params = toScreenerParams(screener, { id: this.id, isBookmarkable: false });
    await rememberScreener(params);
    this.props.navigation.navigate?.('ScreenerStocks', params);
  };

  /**
   * The sheet opens in the callback of `setState`, when it has already been drawn with the new
   * screener; opened earlier, it could show the previous one.
   */
  private showInfo = (selectedScreener: ScreenerInfo) =>
    this.setState({ selectedScreener }, () => this.infoSheet.current?.RBSheet.open());

  /** The described screener has been deleted. */
  private closeScreenerBS = () => {
    this.infoSheet.current?.RBSheet.close();
    const gone = this.state.selectedScreener;
    // The row leaves the list at once, without waiting for the refresh that follows. It is matched
    // by object identity, which works because `showInfo` stored the very object from the list.
    this.screeners.patch((page) => ({ ...page, rows: page.rows.filter((row) => row !== gone) }));
    this.screeners.refresh();
  };

  private openSearch = () => this.props.navigation.navigate?.('ScreenerSearch');

  private createScreener = () => {
    if (this.props.userState.isGuestUser) this.host.current?.showLogin();
    else openCreateScreener(this.props.navigation);
  };

  /**
   * Only an exact `true` enables the row, so a missing `country_supported` disables it too. The
   * info button is passed as a child, outside the row's pressable part, and therefore still works
   * on a disabled row.
   */
  private drawRow = ({ item, index }: { item: ScreenerInfo; index: number }) => (
    <ScreenerRow
      screener={item}
      index={index}
      onPress={this.open}
      isDisabled={item.country_supported !== true}
      hasReturns
    >
      <Tappable
        hitSlop={13}
        accessibilityRole="button"
        accessibilityLabel={`About ${item.title ?? ''}`}
        onPress={() => this.showInfo(item)}
      >
        <Image source={icons.info} style={styles().info} />
      </Tappable>
    </ScreenerRow>
  );

  private drawToolbar() {
    const { navigation } = this.props;
    const { toolbarState } = this.state;
    // `||` also passes over empty strings. A list opened by `{ tag: 'threat' }` has an empty title
    // until the answer brings its `categoryTitle`.
    const title = this.params.title || this.screeners.value?.categoryTitle || TITLES[this.id] || '';
    return (
      <Toolbar title={title} backButton navigation={navigation} toolbarState={toolbarState}>
        {this.isOwn && (
          <Tappable
            hitSlop={13}
            accessibilityRole="button"
            accessibilityLabel="Create Screener"
            onPress={this.createScreener}
          >
            <Text style={styles().create}>+ SCREENER</Text>
          </Tappable>
        )}
        <ImageButton
          source={icons.info}
          mainContainer={styles().action}
          accessibilityLabel="Info icon"
          accessibilityHint="Opens what the category holds"
          onPress={() => this.categorySheet.current?.open()}
        />
        <ImageButton
          source={icons.search}
          mainContainer={styles().action}
          accessibilityLabel="Search"
          accessibilityHint="Searches all screeners"
          onPress={this.openSearch}
        />
      </Toolbar>
    );
  }

  /**
   * Row keys join the screener's id with its index, so a screener that turns up on two pages still
   * gets two different keys. The description takes the opener's text first and the server's
   * second, like the title.
   */
  override render() {
    const { navigation, userState } = this.props;
    const info = this.params.info || this.screeners.value?.categoryDesc;
    // An address that cannot be read gives an empty name instead of an error.
    const site = readAddress(WEBVIEW_SERVER_URL)?.hostname ?? '';
    return (
      <BaseComponent ref={this.host} navigation={navigation} styles={styles().screen}>
        {this.drawToolbar()}
        <LoadList
          loader={this.screeners}
          renderItem={this.drawRow}
          keyExtractor={({ screenId }, index) => `${screenId} ${index}`}
          onEndReachedThreshold={0.3}
          onScroll={this.handleToolbarStateOnScroll}
          empty={{
            imageSrc: require('@/assets/icons/no-match-grey.png'),
            heading: userState.isGuestUser ? LOGIN_SIGNUP : 'You haven’t set up any Screeners',
            message: `Screeners created on ${site} show up here`,
          }}
        />
        <ScreenerBottomSheet
          ref={this.infoSheet}
          info={this.state.selectedScreener}
          categoryId={this.id}
          closeScreenerBS={this.closeScreenerBS}
          navigation={navigation}
        />
        <BottomSheet ref={this.categorySheet} height="30%" closeOnDragDown={false}>
          <SheetFrame
            title="Screener Description"
            onClose={() => this.categorySheet.current?.close()}
          >
            <SVScrollView contentContainerStyle={styles().description}>
              <Text style={styles().descriptionText}>{info}</Text>
            </SVScrollView>
          </SheetFrame>
        </BottomSheet>
      </BaseComponent>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { backgroundColor: newColors.GREYSCALE_0 },
    info: {
      width: wp(5.33),
      height: wp(5.33),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    action: { marginLeft: wp(4.27) },
    create: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    description: { paddingHorizontal: wp(4.27), paddingBottom: hp(3) },
    descriptionText: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_60 },
  }),
);

/**
 * Supplies the session props, which is why the page below takes only `navigation` and `route`.
 */
const ConnectedScreen = connect(mapSession)(ScreenerListScreen);

/** A link that is followed while a list is open changes the parameters of its page in place. */
export default function ScreenerListPage(props: Pick<Props, 'navigation' | 'route'>) {
  // A tag gives a key such as `["",{"tag":"threat"}]`. When the key changes, React discards the
  // old screen and builds a new one, with a new loader and new fields.
  const { id, queryData } = readParams(props.route.params ?? {});
  return <ConnectedScreen key={JSON.stringify([id, queryData])} {...props} />;
}
