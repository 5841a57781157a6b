/*
 * Runs the fund screener page: it loads the categories, settles the opening filters and tab
 * against them, and then asks for the funds. Filters and tab live in this component's state, while
 * the funds live in a loader that the table follows itself. Filter and tab changes go through
 * change(), which sets the state and then calls loadFunds(); sorting and pulling act on the
 * loader's present question instead. No funds are asked for until the categories have arrived and
 * a tab has given its parameter name.
 */
import { createRef } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { ToolbarStates } from '@/core/constants';
import { Loader } from '@/core/load';
import { MF_SCREENER_CATEGORIES_API_URL } from '@/core/request/endpoints';
import { store } from '@/core/store';
import { setMFPurchaseType } from '@/core/store/actions';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteParams, TableColumn } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { type HostedTabProps, TabHost, type TabHostState } from '@/ui/host';
import {
  type FloatingMenuAction,
  LoadFrame,
  type SheetHandle,
  type ToastHandle,
  turnsUp,
} from '@/ui/widgets';
import { ChoiceSheet } from '../ChoiceSheet';
import { bodyOf } from '../fundData';
import type { FundNavigation } from '../fundTypes';
import { MFCommonStyle } from '../parts';
import { FilterBar } from './FilterBar';
import { FilterSheet, type FilterView } from './FilterSheet';
import {
  BUILT_IN,
  chooseCategory,
  chooseFundType,
  chooseSubcategory,
  type FundCategories,
  type FundFilters,
  filtersOfRoute,
  readParams,
  resetFilters,
  type ScreenerParams,
  type ScreenerTab,
  settleFilters,
  subcategoriesOf,
  tabsOf,
} from './filters';
import { makeFundRows, shownOrder } from './fundRows';
import { MFScreenerSummary } from './MFScreenerSummary';

interface Props {
  navigation: FundNavigation;
  route: { params?: RouteParams & ScreenerParams };
}

/**
 * Extends the filters, so the state itself can be passed wherever FundFilters are wanted, as to
 * the filter functions and the sheet.
 */
interface State extends FundFilters {
  /** The columns asked for. None while a tab with options has not been opened. */
  tabParameterName?: string;
  /**
   * The view that the filter sheet shows, not a filter: changing it never lists anew.
   */
  activeFilter: FilterView;
  /**
   * Whether the bar above the table is drawn. Scrolling switches it, and change() turns it back
   * on.
   */
  areFiltersShown: boolean;
}

const TOAST_MS = 2000;

/** The funds of a category, narrowed by subcategory and plan, under tabs that the server names. */
export default class MFScreenerTabScreen extends TabHost<string, Props, State> {
  /**
   * Read once, when the screen is made; route parameters that change later are not picked up. It
   * must stand before the state, whose initial value is built from it, since fields are set in
   * order.
   */
  private readonly params = readParams(this.props.route.params ?? {});
  /**
   * Provisional until settle() fits it to the server's list. It has no tabParameterName yet, which
   * keeps loadFunds() from asking.
   */
  override state: State & TabHostState = {
    ...filtersOfRoute(this.params),
    activeFilter: 'Subcategory',
    areFiltersShown: true,
  };

  /**
   * Its value is kept outside the state, so onChange has to force the redraw that makes the tabs
   * and sheets appear.
   */
  private readonly categories = new Loader<void, FundCategories>({
    request: ({ server }) =>
      server<FundCategories>({ path: MF_SCREENER_CATEGORIES_API_URL }, bodyOf),
    // A function, so that baseRef is looked up when the loader needs it and not while the fields
    // are being set.
    host: () => this.state.baseRef,
    onChange: () => this.forceUpdate(),
    onAnswer: (list) => this.settle(list),
  });
  /**
   * Has no redraw callback here: MFScreenerSummary follows it with useLoadState.
   */
  private readonly rows = makeFundRows(() => this.state.baseRef);

  private readonly categorySheet = createRef<SheetHandle>();
  private readonly optionSheet = createRef<SheetHandle>();
  private readonly filterSheet = createRef<SheetHandle>();
  /** There while the filter sheet is open. */
  private readonly sheetToast = createRef<ToastHandle>();

  /**
   * Only the categories are asked for. The funds follow from settle(), as their question depends
   * on the answer.
   */
  override componentDidMount() {
    this.categories.load();
  }

  override componentWillUnmount() {
    this.categories.drop();
    this.rows.drop();
  }

  /**
   * Falls back on BUILT_IN, so that the title and the sheets have something to work with before
   * the answer or after a failure.
   */
  private get list(): FundCategories {
    return this.categories.value ?? BUILT_IN;
  }

  /**
   * Unlike `list`, this does not fall back on BUILT_IN: the tabs come from the server's answer
   * alone.
   */
  private get tabs(): ScreenerTab[] {
    return tabsOf(this.categories.value ?? {});
  }

  private isSettled = false;

  /** Once: after a sign-in the list comes again, and the user's choice stays. */
  private settle(list: FundCategories): void {
    if (this.isSettled) return;
    this.isSettled = true;
    const { mfPurchaseType } = store.getState().userPreferences;
    const { namespace } = this.params;
    // Without a namespace in the route this looks for the tab with key "summary". The test for a
    // key passes over tabs that have none. If no tab matches, the name stays undefined and no
    // funds are listed until the user picks a tab.
    const opening = tabsOf(list).find(({ key }) => key && key === (namespace || 'summary'));
    // Takes both the plan from the route and the types kept from an earlier visit; if none were
    // kept, an empty list stands in.
    const filters = settleFilters(this.state, list, this.params.plan, mfPurchaseType ?? []);
    // loadFunds() reads this.state, so it runs in the callback, after the new filters are in
    // place. Called right after setState it could still see the old ones.
    this.setState({ ...filters, tabParameterName: opening?.key }, () => this.loadFunds());
  }

  // The table

  /** What is listed, without the order; in a list of choices their order does not count. */
  private listed = '';

  /** Lists anew if something else is chosen. The funds of before never stand under the new choice. */
  private loadFunds(order?: string): void {
    const { selectedSubcategory, activeFundType, tabParameterName: parameterName } = this.state;
    // Returning here leaves `listed` as it was, so the later call that has a name is not taken for
    // a repeat.
    if (!this.categories.value || !parameterName) return;
    // The lists are copied before sorting, because sort() works in place and would reorder the
    // arrays held in the state. Sorted, ["B", "A"] and ["A", "B"] give the same text, so picking
    // the same things in another sequence asks for nothing.
    const listed = [[...selectedSubcategory].sort(), [...activeFundType].sort(), parameterName];
    // On a match the rows stay as they are, with their pages and their sorting. That is what
    // happens when the user taps the tab that is already open.
    if (JSON.stringify(listed) === this.listed) return;
    this.listed = JSON.stringify(listed);
    this.rows.clear();
    // Carries no orderBy, so a column sort does not outlive a new choice of filters or tab.
    this.rows.load({ selectedSubcategory, activeFundType, parameterName, order });
  }

  private sortColumn = (column: TableColumn): void => {
    // There is no question until funds have been asked for, and a tap on a header then does
    // nothing.
    const { question } = this.rows;
    if (!question) return;
    // `||` rather than `??`, so an empty order_by_field also gives way to unique_name.
    const orderBy = (column.order_by_field as string | undefined) || column.unique_name;
    const now = shownOrder(this.rows);
    // Anything but "DESC" counts as ascending, a missing order included. The table uses the same
    // test for its mark, and the two must agree for a tap to turn what the user sees.
    const isUp = turnsUp(orderBy, now.orderBy, now.order !== 'DESC');
    // The rest of the question is kept, so sorting leaves filters and tab alone. `listed` is not
    // touched either, as it holds no order.
    this.rows.turn({ ...question, orderBy, order: isUp ? 'ASC' : 'DESC' });
  };

  /** A pull goes back to the server's own order. */
  private refresh = (): void => {
    // After a column sort the question itself has to change, so it is turned with orderBy taken
    // out. Otherwise the same question is simply refreshed, which is also the way taken when there
    // is none yet.
    const { question } = this.rows;
    if (question?.orderBy) this.rows.turn({ ...question, orderBy: undefined, order: 'DESC' });
    else this.rows.refresh();
  };

  // Tabs

  protected override getTabTable() {
    return this.tabs.map(({ title }) => ({ name: title, icon: icons.floatingMenuIndividual }));
  }

  /**
   * Must follow the same rule as `opening` in settle(): this picks the tab that is shown, that one
   * the funds that are asked for. It gives -1 if no tab matches.
   */
  protected override getOpeningTab() {
    return this.tabs.findIndex(({ key }) => key && key === (this.params.namespace || 'summary'));
  }

  protected override getTabOptions() {
    // flatMap keeps the titles of tabs with options and drops the others, as an empty array adds
    // nothing: of A without options and B with some, ["B"] remains.
    return {
      horizontalScroll: false,
      multiOptionTabs: this.tabs.flatMap(({ title, options }) => (options ? title : [])),
      onTabSelect: this.selectTab,
      // A function, so the index is that of the tab selected when it is called.
      analyticsParams: () => ({
        screenName: this.getTabTitles().indexOf(this.selectedTabTitle),
      }),
    };
  }

  private selectTab = (index: number, title: string): void => {
    // Tabs are found by title, so two with the same title would both lead to the first.
    const tab = this.tabs.find((one) => one.title === title);
    // Has to be read before setTabSelection(), which makes this tab the selected one.
    const isOpen = this.state.selectedTabTitle === title;
    this.setTabSelection(index, title);
    // A tab without options lists by its own key. One with options starts at its first when newly
    // opened; tapped again while open, it keeps the option in use and only brings up the sheet.
    if (!tab?.options) this.change({ tabParameterName: tab?.key });
    else if (!isOpen) this.change({ tabParameterName: tab.options[0]?.key });
    if (tab?.options) this.optionSheet.current?.open();
  };

  // Filters

  private change(change: Partial<State>): void {
    // The bar comes back with every change, so that the user sees the new filters even after
    // having scrolled it away. The funds are asked for once the state is set.
    this.setState({ ...change, areFiltersShown: true } as State, () => this.loadFunds('DESC'));
  }

  /** A text tells why nothing changes. */
  private apply(change: FundFilters | string): boolean {
    // A string is a refusal: it is shown and the state stays untouched. The result tells the
    // caller whether the change was taken.
    if (typeof change === 'string') {
      // This ref is set while the filter sheet is open, and the message then belongs inside the
      // sheet. Otherwise, as with a pill in the bar, the page shows it.
      if (this.sheetToast.current) this.sheetToast.current.show(change, TOAST_MS);
      else this.state.baseRef?.showToast(change, TOAST_MS);
      return false;
    }
    this.change(change);
    return true;
  }

  /**
   * Receives a category, from the title's sheet or the filter sheet; the fund types go through
   * handleRegularOrDirectSelection.
   */
  private handleFundTypeSelection = (category: string): void => {
    this.apply(chooseCategory(this.state, this.list, category));
  };

  /**
   * Serves the bar's crosses as well as the sheet, so removing a key is the same call as tapping
   * its row.
   */
  private handleSubcategorySelection = (choice: string | readonly string[]): void => {
    this.apply(chooseSubcategory(this.state, this.list, choice));
  };

  /** The choice is kept for the next visit. */
  private handleRegularOrDirectSelection = (type: string, isFromPills = false): void => {
    // isFromPills is true only for the bar's pills; calls from the sheet leave it false.
    const change = chooseFundType(this.state, type, isFromPills);
    // Stored only if the change was taken, so a refused one is not kept. A true result also means
    // that `change` is no string, which the cast relies on. settle() reads the stored types on the
    // next visit.
    if (this.apply(change))
      store.dispatch(setMFPurchaseType((change as FundFilters).activeFundType));
  };

  private resetFilters = (): void => {
    // This calls the imported function; the field of the same name is reached only through `this`.
    this.apply(resetFilters(this.state, this.list));
  };

  private handleFilterPress = (activeFilter: FilterView): void => {
    // Sets the view together with opening, so the sheet comes up at the one whose button was
    // tapped.
    this.setState({ activeFilter } as State);
    this.filterSheet.current?.open();
  };

  private handleFilterSubmit = (): void => this.filterSheet.current?.close();

  private showFilters = (areFiltersShown: boolean): void => {
    this.setState({ areFiltersShown } as State);
  };

  // Drawing

  protected override getActions(): FloatingMenuAction[] {
    return [{ name: 'MF Home', icon: icons.sidebarHome, value: 'mf-home' }];
  }

  /** Back to the one that the user came from, if there is one: they would pile up. */
  protected override handleActionPress() {
    this.props.navigation.navigate?.('MutualFundHomeScreen', undefined, { pop: true });
  }

  protected override getToolbar() {
    // The title doubles as the button for the category sheet. drawSheets() leaves that sheet out
    // when the list has no categories, so the ref can be empty and a press then does nothing.
    const { activeCategory } = this.state;
    return {
      backButton: true,
      toolbarState: ToolbarStates.WITH_SHORT_TITLE,
      customShortTitle: (
        <Tappable
          style={styles().title}
          hitSlop={10}
          accessibilityRole="button"
          accessibilityLabel={activeCategory}
          accessibilityHint="Offers the other categories"
          onPress={() => this.categorySheet.current?.open()}
        >
          <Text style={styles().titleText} numberOfLines={1}>
            {activeCategory}
          </Text>
          <Image source={icons.arrowDownBlue} style={styles().arrow} />
        </Tappable>
      ),
    };
  }

  protected override drawWithoutTabs() {
    // A value here means that the answer came and is reported as no funds; undefined leaves the
    // frame to the loader's state.
    const state = this.categories.getState();
    return (
      <LoadFrame
        state={state}
        onRetry={this.categories.retry}
        isEmpty={state.value !== undefined}
        empty={{ message: 'No funds found' }}
      />
    );
  }

  protected override drawTab(title: string, { isSelected }: HostedTabProps) {
    // All tabs share one row loader, so a table under another tab would show the selected tab's
    // funds.
    if (!isSelected) return null;
    const { selectedSubcategory, activeFundType, areFiltersShown } = this.state;
    return (
      <View style={MFCommonStyle().tabContainer}>
        {areFiltersShown && (
          <FilterBar
            selectedSubcategory={selectedSubcategory}
            activeFundType={activeFundType}
            openFilter={this.handleFilterPress}
            removeSubcategory={this.handleSubcategorySelection}
            removeType={(type) => this.handleRegularOrDirectSelection(type, true)}
          />
        )}
        <MFScreenerSummary
          rows={this.rows}
          selectedTab={title}
          sortColumn={this.sortColumn}
          onRefresh={this.refresh}
          showFilters={this.showFilters}
          navigation={this.props.navigation}
        />
      </View>
    );
  }

  protected override drawSheets() {
    // The category and filter sheets need the categories, which may be missing from the list. The
    // option sheet depends only on the selected tab, so it stands outside that condition, with no
    // choices if the tab has no options.
    const { categories } = this.list;
    const { activeCategory, activeFilter, tabParameterName } = this.state;
    const selected = this.tabs.find(({ title }) => title === this.selectedTabTitle);
    return (
      <>
        {categories && (
          <>
            <ChoiceSheet
              ref={this.categorySheet}
              title="Fund Type"
              height="40%"
              choices={categories.map((name) => ({ key: name, label: name }))}
              chosen={activeCategory}
              onChoose={this.handleFundTypeSelection}
            />
            <FilterSheet
              ref={this.filterSheet}
              toastRef={this.sheetToast}
              filters={this.state}
              categories={categories}
              subcategories={subcategoriesOf(this.list, activeCategory)}
              view={activeFilter}
              showView={(view) => this.setState({ activeFilter: view } as State)}
              chooseCategory={this.handleFundTypeSelection}
              chooseSubcategory={this.handleSubcategorySelection}
              chooseType={this.handleRegularOrDirectSelection}
              reset={this.resetFilters}
              onDone={this.handleFilterSubmit}
            />
          </>
        )}
        <ChoiceSheet
          ref={this.optionSheet}
          title={`${selected?.title ?? ''}:`}
          height="40%"
          choices={selected?.options ?? []}
          chosen={tabParameterName}
          onChoose={(key) => this.change({ tabParameterName: key })}
        />
      </>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    title: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
    titleText: {
      ...typographyStyles.semiBold[20],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
    },
    arrow: { width: wp(4.27), height: wp(4.27), marginLeft: wp(2.13), resizeMode: 'contain' },
  }),
);
