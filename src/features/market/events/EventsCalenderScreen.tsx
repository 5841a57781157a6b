/*
 * Loads and draws company events for a period, a stock universe and a kind of event. Period and
 * universe belong to the request: they are kept in `range` and `stockGroupUrl`, and
 * `getEventsData` reads both, so they must be set before it is called. The kind is applied on the
 * device by `getRows` and causes no request. A second loader, `catalog`, brings the universes to
 * choose from; its answer can resolve a universe named by a link or replace one that no longer
 * exists, and either loads the events. The parent starts it all with `getData`.
 */
import { createRef, PureComponent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ListLoader, Loader } from '@/core/load';
import { GET_ALL_CALENDAR_EVENTS } from '@/core/request/endpoints';
import { colors, hp, themed, typographyStyles, wp } from '@/core/theme';
import type { StockGroupOption } from '@/core/types';
import { countListEdits } from '@/core/userLists';
import { memoize } from '@/core/utils';
import {
  findUniverse,
  getStockGroupAndParameterListApi,
  ScreenerStockGroupAndFilter,
  type StockGroupCatalog,
  StockGroupDropdown,
  type StockGroupSelection,
  toCatalog,
} from '@/features/screener';
import { LoadList, NoMatchView, SortingPills, Toast, type ToastHandle } from '@/ui/widgets';
import type { MarketTabProps } from '../types';
import { CalendarEventsCard } from './CalendarEventsCard';
import { DateRangeContainer } from './DateRangeContainer';
import { type EventPill, eventPills, getSortedData } from './eventKinds';
import type { CalendarEvent } from './types';
import { ALL, chooseUniverse } from './universe';

type Fields = Record<string, string>;

interface State {
  /**
   * The choice as drawn. While the sheet is open it can run ahead of `stockGroupUrl`, the universe
   * last asked for.
   */
  universes: readonly StockGroupOption[];
  isPicking: boolean;
  selectedOption: EventPill;
}

/** What companies have announced: dividends, results, meetings and the like, day by day. */
export default class EventsCalenderScreen extends PureComponent<MarketTabProps, State> {
  /**
   * Has to stand before `state`, which reads the first pill: class fields are set in the order in
   * which they are written.
   */
  private readonly pills = eventPills(this.props.countryConfig);

  override state: State = { universes: [ALL], isPicking: false, selectedOption: this.pills[0] };

  /**
   * A missing, unreadable or zero limit becomes 1, as both NaN and 0 give way to the right side of
   * `||`.
   */
  private readonly limit = Number(this.props.route.params?.stockGroupLimit) || 1;
  /** Named by a link; the server's list has its address. */
  private linkedGroup = this.props.route.params?.defaultStockGroup;
  /**
   * Must name the period with which `DateRangeContainer` starts, because that reports nothing
   * until the user chooses.
   */
  private range: Fields = { range_type: 'this-week' };
  /**
   * Empty until a universe is taken, and then left out of the request.
   */
  private stockGroupUrl = '';
  private readonly toast = createRef<ToastHandle>();

  private readonly events = new ListLoader<Fields, CalendarEvent, { curtailMsg?: string }>({
    request: ({ question: fields, server }) => {
      // Asking for events is also the occasion to renew an outdated catalog. The catalog is
      // declared further down, which works because this runs at a load, when all fields are set.
      if (this.catalog.isOld) this.catalog.renew();
      // Entries that are missing or empty vanish in the `flatMap`: { a: [x, y], b: [] } gives just
      // [x].
      server<{ eventsData?: Record<string, CalendarEvent[] | undefined>; curtailMsg?: string }>(
        { path: GET_ALL_CALENDAR_EVENTS, fields },
        ({ body: { eventsData, curtailMsg } }) => ({
          // Of each entry only the first record counts.
          rows: Object.values(eventsData ?? {}).flatMap((entry) => entry?.[0] ?? []),
          curtailMsg,
        }),
      );
    },
    host: () => this.props.baseRef,
    // The loader's state lies outside of React's, so the screen has to be told to redraw.
    onChange: () => this.forceUpdate(),
  });

  private readonly catalog = new Loader<void, StockGroupCatalog>({
    changes: countListEdits,
    request: ({ session, handler, answer, fail }) =>
      getStockGroupAndParameterListApi({
        ...session,
        token: session.userToken,
        ref: handler,
        cb: ({ stock_group_option }) => answer(toCatalog(stock_group_option)),
        onFailure: fail,
      }),
    // A list that was deleted since it was chosen would read as one without events; another may have
    // a new name.
    onAnswer: ({ stockGroupOptions }) => {
      // The catalog keeps its options in several lists, of which some may be missing; here they
      // become one.
      const listed = Object.values(stockGroupOptions).flatMap((list) => list ?? []);
      // An answer without a single list says nothing about the chosen one, so the choice stays.
      if (listed.length === 0) return;
      // ALL stands for itself, as it need not be among the server's lists.
      const find = (one: StockGroupOption) =>
        one.groupUrl === ALL.groupUrl
          ? one
          : listed.find(({ groupUrl }) => groupUrl === one.groupUrl);
      // One missing universe is enough to go back to ALL. `take` then loads the events anew, so
      // the renaming below is skipped.
      if (!this.state.universes.every(find)) {
        this.take([ALL]);
        return;
      }
      // A link may have named one just now.
      this.setState(({ universes }) => ({ universes: universes.map((one) => find(one) ?? one) }));
    },
    onChange: () => {
      // While a link's universe is unresolved `getData` holds the events back. They are released
      // here as soon as the catalog no longer runs, whether or not it has a value.
      if (this.linkedGroup && !this.catalog.getState().running) this.takeLinkedGroup();
      this.forceUpdate();
    },
  });

  override componentWillUnmount() {
    // A late answer would otherwise try to redraw a screen that is gone.
    this.events.drop();
    this.catalog.drop();
  }

  // Loading

  getData = () => {
    this.catalog.load();
    // With a universe from a link the events wait for the catalog; loading them now would ask once
    // without the universe and again with it.
    if (!this.linkedGroup) this.getEventsData();
  };

  getEventsData = () => {
    const stock_group = this.stockGroupUrl;
    // Spreading an empty string adds nothing, so without a universe the request has no
    // `stock_group` at all, rather than an empty one.
    this.events.load({ ...this.range, ...(stock_group && { stock_group }) });
  };

  private takeLinkedGroup() {
    const { value } = this.catalog;
    const universe = value && this.linkedGroup && findUniverse(value, this.linkedGroup);
    // Cleared before the load, so that the link counts once: later changes of the catalog can't
    // put it over the user's own choice, and the next `getData` loads the events directly.
    this.linkedGroup = undefined;
    // `take` loads the events itself, so each path asks for them once. A universe that isn't
    // found, or a catalog without a value, leaves the present choice in place.
    if (universe) this.take([universe]);
    else this.getEventsData();
  }

  getAllTheEvents = (key: string, start_date = '', end_date = '') => {
    // The key "custom" itself isn't sent, only its two days, the last one empty for an open range.
    // A preset sends just its key: "next-month" becomes { range_type: 'next-month' }.
    this.range = key === 'custom' ? { start_date, end_date } : { range_type: key };
    this.getEventsData();
  };

  // Universes

  private take(universes: readonly StockGroupOption[]) {
    this.setState({ universes });
    // A plain field and not state, because `setState` may take effect only after the load in the
    // next line has read it. Only the first universe is asked for.
    this.stockGroupUrl = universes[0]?.groupUrl ?? '';
    this.getEventsData();
  }

  /** A tap on a pill counts at once, those in the sheet when it closes. */
  onToggleDropdownHandler = (selection: StockGroupSelection) => {
    const universes = chooseUniverse(this.state.universes, selection, this.limit);
    // Without a result the tap is refused: choice and list stay as they are, and only the toast
    // tells.
    if (!universes) this.toast.current?.show('Atleast 1 stock universe is required');
    else if (this.state.isPicking) this.setState({ universes });
    else this.take(universes);
  };

  private openPicker = () => {
    if (!this.catalog.value) this.catalog.load();
    else if (this.catalog.isOld) this.catalog.renew();
    // The sheet opens without waiting for the catalog, so its options may still be undefined in
    // `render`.
    this.setState({ isPicking: true });
  };

  private closePicker = () => {
    const { universes } = this.state;
    this.setState({ isPicking: false });
    // Compared with the universe last asked for, not with the one before the latest tap: choosing
    // another and coming back to the first causes no load. An empty address counts as ALL.
    const isSame = universes[0]?.groupUrl === (this.stockGroupUrl || ALL.groupUrl);
    if (!isSame) this.take(universes);
  };

  private get isAll(): boolean {
    return this.state.universes[0]?.groupUrl === ALL.groupUrl;
  }

  resetHandler = () => {
    if (this.isAll) this.toast.current?.show('Atleast 1 stock universe is required');
    // `closePicker` reads the universes from the state, so it runs as the callback; called right
    // after `setState` it could still see the old choice. If ALL was already in force, the sheet
    // closes without a load.
    this.setState({ universes: [ALL] }, this.closePicker);
  };

  // Drawing

  private drawEvent = ({ item }: { item: CalendarEvent }) => (
    <View style={styles().card}>
      <CalendarEventsCard event={item} navigation={this.props.navigation} />
    </View>
  );

  /**
   * The dropdown takes its choices keyed by name, so of two universes with the same name only the
   * later would remain. Inside that mapping `value` is a universe's address and hides the `value`
   * of the events.
   */
  private drawHeader() {
    const { universes, selectedOption } = this.state;
    const { value, isValueOfOther } = this.events;
    return (
      <>
        <View style={styles().universe}>
          <StockGroupDropdown
            isCalendarStockDropdown
            title="Stock Universe"
            placeholderText="Choose Watchlist/Portfolio etc"
            labels={UNIVERSE_LABELS}
            selectedOptions={Object.fromEntries(
              universes.map(({ name = '', groupUrl: value }) => [name, { name, value }]),
            )}
            selectedDropdownType="STOCK_GROUP"
            onClickDropdown={this.openPicker}
            onSelect={this.onToggleDropdownHandler}
          />
        </View>
        {!!value?.curtailMsg && !isValueOfOther && (
          <Text style={styles().notice}>{value.curtailMsg}</Text>
        )}
        <View style={styles().pills}>
          <SortingPills
            data={this.pills}
            selectedSortingPill={selectedOption.name}
            isAscendingOrder={false}
            handleSortingPillPress={(pill) => this.setState({ selectedOption: pill })}
            showIcon
            hideOrderIndicator
            headerTitle=" "
          />
        </View>
      </>
    );
  }

  override render() {
    const { navigation, toolbarStateHandler } = this.props;
    const { universes, isPicking, selectedOption } = this.state;
    const { value } = this.catalog;
    // `DateRangeContainer` gets the loader's value only as a signal: a new object there makes it
    // move the days of a preset on. The list gets its rows through the memoised `getRows`, so a
    // redraw for another reason, such as opening the sheet, keeps the same rows.
    return (
      <View style={styles().fill}>
        <LoadList
          loader={this.events}
          rows={this.getRows(this.events.rows, selectedOption)}
          renderItem={this.drawEvent}
          empty={NO_EVENTS}
          header={
            <DateRangeContainer getAllTheEvents={this.getAllTheEvents} answer={this.events.value} />
          }
          ListHeaderComponent={this.drawHeader()}
          initialNumToRender={5}
          maxToRenderPerBatch={4}
          underMenu
          onScroll={toolbarStateHandler}
        />
        <ScreenerStockGroupAndFilter
          isVisible={isPicking}
          toggle={this.closePicker}
          disabledApiCall
          title="Stock Universes"
          isStockGroupSelected
          hideOptionPill
          optionLimit={this.limit}
          // The sheet itself says so: a toast of this screen would lie behind it.
          isOptional={!this.isAll}
          eventsCalendar
          selectedDropdownType="screenerTabStockGroups"
          stockGroupOptions={value?.stockGroupOptions}
          stockGroupOrder={value?.stockGroupOrder}
          screenerTabStockGroupsList={universes}
          onSelectHandler={this.onToggleDropdownHandler}
          applyHandler={this.closePicker}
          resetHandler={this.resetHandler}
          navigation={navigation}
        />
        <Toast ref={this.toast} offset={180} />
      </View>
    );
  }

  /** The same list for the same events, so that its cards stay as they are. */
  private readonly getRows = memoize(getSortedData);
}

const NO_EVENTS = <NoMatchView heading="No Events Available" />;

/**
 * The texts are functions because the second one needs the number chosen: a `len` of 1 gives "1/1
 * Stock Universe selected".
 */
const UNIVERSE_LABELS = [
  { text: () => 'Select 1 stock universe' },
  { text: ({ len }: { len: number }) => `${len}/1 Stock Universe selected` },
] as const;

const styles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    universe: { marginHorizontal: wp(3), marginTop: hp(1.97) },
    notice: {
      ...typographyStyles.regular[12],
      color: colors.yellow3B,
      backgroundColor: colors.yellowE3,
      borderColor: colors.yellowCC,
      borderWidth: 1,
      borderRadius: 4,
      marginHorizontal: wp(3),
      marginTop: hp(1.48),
      padding: wp(2.67),
    },
    pills: { paddingLeft: wp(1.5) },
    card: { marginHorizontal: wp(3), marginBottom: hp(1.48) },
  }),
);
