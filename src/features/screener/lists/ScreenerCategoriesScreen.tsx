/*
 * Draws the entry page to the screeners: a strip of those opened lately above one card per
 * category. The two loaders held as fields own the data and redraw the page through `forceUpdate`,
 * so the component state only keeps which cards are unfolded and how the toolbar looks. Mounting
 * starts both loaders, and a later focus reloads the recent ones alone. A press on a card either
 * folds it or hands the category to the list screen as parameters, while a press on a recent
 * screener goes straight to its stocks.
 */
import { createRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { RECENT_SCREENERS } from '@/core/constants';
import { Loader } from '@/core/load';
import { RecentPicks } from '@/core/RecentPicks';
import { store } from '@/core/store';
import { cardStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import {
  ImageButton,
  LoadScroll,
  SnapFlatList,
  SVPureComponent,
  Toolbar,
  type WithToolbarState,
} from '@/ui/widgets';
import { MY_SCREENERS_ID } from '../categories';
import { getScreenerCategoryList } from '../screenerService';
import type {
  ScreenerCategory,
  ScreenerNavigation,
  ScreenerStocksParams,
  ScreenerSubcategory,
} from '../types';
import { CardLink, CategoryCard } from './CategoryCard';
import { openCreateScreener } from './createScreener';

interface Props {
  navigation: ScreenerNavigation;
}

interface State extends WithToolbarState {
  /** The categories that are unfolded. */
  expandedObj: Record<string, boolean>;
}

/** The way to the screeners: those opened last, and all others by category. */
export default class ScreenerCategoriesScreen extends SVPureComponent<Props, State> {
  override state: State = { expandedObj: {} };

  private readonly host = createRef<ScreenHost>();
  /**
   * Undefined until mounting, as the listener is only added there; hence the `?.` when it is
   * called.
   */
  private endFocus?: () => void;

  /**
   * The picks live outside props and state, so a change in them would not draw the page again
   * without `forceUpdate`.
   */
  private readonly recent = new RecentPicks<ScreenerStocksParams>(RECENT_SCREENERS, () =>
    this.forceUpdate(),
  );

  /**
   * `host` is a function because `this.host.current` is still null while the fields are set up;
   * the loader has to read it later, when it needs the screen.
   */
  private readonly categories = new Loader<void, ScreenerCategory[]>({
    host: () => this.host.current,
    request: ({ service }) => service(getScreenerCategoryList, [], (categories) => categories),
    onChange: () => this.forceUpdate(),
  });

  override componentDidMount() {
    this.categories.load();
    void this.recent.load();
    // Other screens remember the screeners they open, so the strip is read again on focus. The
    // categories are not, and stay as loaded at mounting.
    this.endFocus = this.props.navigation.addListener('focus', this.recent.load);
  }

  override componentWillUnmount() {
    this.endFocus?.();
    this.categories.drop();
  }

  private openSearch = () => this.props.navigation.navigate?.('ScreenerSearch');

  /**
   * An accordion category stays on this page and flips its own flag; any other kind opens the
   * list. The spread comes last in the parameters, so a field of the category that is called
   * `config` or `info` would win over the two set above it.
   */
  private openCategory = (category: ScreenerCategory) => {
    const { id, viewType } = category;
    if (viewType === 'accordion') {
      // The updater form works on the newest state, so two quick presses on different cards both
      // count. A category without an entry is folded: `{}` becomes `{ a: true }` on the first
      // press and `{ a: false }` on the second.
      this.setState(({ expandedObj }) => ({
        expandedObj: { ...expandedObj, [id]: !expandedObj[id] },
      }));
      return;
    }
    this.props.navigation.navigate?.('ScreenerList', {
      config: category,
      info: category.description,
      ...category,
    });
  };

  /**
   * The list receives the parent's record with the child's query data laid over it, so `queryData`
   * must follow the spread. The id, title and description are the child's own.
   */
  private openSubcategory = (category: ScreenerCategory, child: ScreenerSubcategory) => {
    const { id, title, description, queryData } = child;
    this.props.navigation.navigate?.('ScreenerList', {
      config: { ...category, selected: id, queryData },
      title,
      info: description,
      id,
    });
  };

  private createScreener = () => {
    // The login state is read from the store at the moment of the press, so the page needs no
    // subscription to it.
    if (store.getState().user.isLoggedIn) openCreateScreener(this.props.navigation);
    else this.host.current?.showLogin();
  };

  /**
   * Returns null when there are no picks, so that the heading never stands alone.
   */
  private drawRecent() {
    const { shown } = this.recent;
    if (shown.length === 0) return null;
    return (
      <View style={styles().recent}>
        <Text style={styles().label} accessibilityRole="header">
          Viewed Recently
        </Text>
        <SnapFlatList
          hideListLabel
          itemWidth={wp(36)}
          gapBetweenItems={wp(3.2)}
          screenEdgeGap={wp(5.33)}
          data={shown}
          keyExtractor={({ screenId }) => String(screenId)}
          renderItem={({ item }) => (
            <Pressable
              style={({ pressed }) => [styles().tile, pressed && styles().pressed]}
              accessibilityRole="button"
              accessibilityLabel={item.screener}
              onPress={() => this.props.navigation.navigate?.('ScreenerStocks', item)}
            >
              <Text style={styles().tileText} numberOfLines={2}>
                {item.screener}
              </Text>
            </Pressable>
          )}
        />
      </View>
    );
  }

  /**
   * The recent strip is passed as the header only while there are no categories, because the
   * function child draws it itself above the cards. An id that is missing in `expandedObj` gives
   * `Boolean(undefined)`, so a card starts folded.
   */
  override render() {
    const { navigation } = this.props;
    const { toolbarState, expandedObj } = this.state;
    return (
      <BaseComponent ref={this.host} navigation={navigation}>
        <Toolbar title="Screeners" drawerMenu navigation={navigation} toolbarState={toolbarState}>
          <ImageButton
            source={icons.search}
            accessibilityLabel="Search"
            accessibilityHint="Searches all screeners"
            onPress={this.openSearch}
          />
        </Toolbar>
        <LoadScroll
          loader={this.categories}
          onScroll={this.handleToolbarStateOnScroll}
          // Without categories they still lead somewhere.
          header={!this.categories.value && this.drawRecent()}
        >
          {(categories) => (
            <>
              {this.drawRecent()}
              <View style={styles().categories}>
                {categories.map((category) => (
                  <CategoryCard
                    key={category.id}
                    category={category}
                    isOpen={Boolean(expandedObj[category.id])}
                    onPress={() => this.openCategory(category)}
                    onChildPress={(child) => this.openSubcategory(category, child)}
                    footer={
                      category.id === MY_SCREENERS_ID && (
                        <CardLink text="+ Create Screener" onPress={this.createScreener} />
                      )
                    }
                  />
                ))}
              </View>
            </>
          )}
        </LoadScroll>
      </BaseComponent>
    );
  }
}

/**
 * Some sizes come in pairs with the recent strip: the tile's `wp(36)` equals the list's
 * `itemWidth`, and the label's margin of `wp(5.33)` equals its `screenEdgeGap`. Change them
 * together or the tiles lose their spacing and the label its alignment.
 */
const styles = themed(() =>
  StyleSheet.create({
    recent: { paddingTop: hp(2) },
    label: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_60,
      marginHorizontal: wp(5.33),
      marginBottom: hp(1.2),
    },
    tile: {
      ...StyleSheet.flatten(cardStyles.container),
      width: wp(36),
      minHeight: 64,
      justifyContent: 'center',
      marginVertical: 3,
      padding: wp(3.2),
    },
    pressed: { opacity: 0.6 },
    tileText: { ...typographyStyles.medium[13], color: newColors.GREYSCALE_100 },
    categories: { paddingTop: hp(2), paddingBottom: hp(4) },
  }),
);
