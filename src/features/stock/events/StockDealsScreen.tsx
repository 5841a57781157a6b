/*
 * Lists the deals in a stock under two options, bulk and block trades or insider reports, with
 * sorting pills above the cards. Each option has a loader and a sorting of its own, so going back
 * to one finds its rows and order as they were. An answer clears the sorting of its option and
 * passes the stock on for the page's title. Rows stay in the loader in the server's order; getRows
 * applies the chosen sorting at each drawing, and drawCard picks the card that fits the option.
 */
import { PureComponent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { ListLoader } from '@/core/load';
import { sortObjectList } from '@/core/mapping';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, ServerRecord } from '@/core/types';
import { LoadList, OptionPills, OptionPillsBg, SortingPills, turnsUp } from '@/ui/widgets';
import { getStockDeals } from '../stockService';
import type { StockTabProps, TitledStock } from '../types';
import { BulkDealCard, FilingCard } from './DealCards';
import {
  BULK_BLOCK,
  type DealOption,
  dealOptionsOf,
  getLinkedDeals,
  INSIDER,
  openingDeals,
  sortingOptions,
} from './deals';

/**
 * The pill is the name shown on it, not the field to sort by; getRows looks that up in
 * sortingOptions.
 */
interface Sorting {
  pill: string;
  isAscending: boolean;
}

interface State {
  selectedDeal: DealOption;
  /** How the user has sorted the rows of an option; none as the server sent them. */
  sorting: Partial<Record<DealOption, Sorting>>;
}

/**
 * What the loader keeps from an answer besides the rows.
 */
interface Extra {
  insight: string[];
  stock: TitledStock;
}

/** As the server sends them. */
const NEWEST_FIRST: Sorting = { pill: 'Date', isAscending: false };

/** The large trades in a stock, and what its insiders have reported. */
export default class StockDealsScreen extends PureComponent<StockTabProps, State> {
  /**
   * Has to stand above the state, whose initialiser picks the opening option from it.
   */
  private readonly dealOptions = dealOptionsOf(this.props.countryConfig);

  override state: State = {
    selectedDeal: openingDeals(this.props.route.params?.activepill, this.dealOptions),
    sorting: {},
  };

  /**
   * Both loaders are made even if the country offers one option only; making one sends no request,
   * since that takes a call of load.
   */
  private readonly deals: Record<DealOption, ListLoader<Id, ServerRecord, Extra>> = {
    [BULK_BLOCK]: this.makeLoader(BULK_BLOCK, 'bulkBlock'),
    [INSIDER]: this.makeLoader(INSIDER, 'sast'),
  };

  /**
   * "option" is the key in this class's state, "kind" the word sent with the request; the two must
   * be paired as above.
   */
  private makeLoader(option: DealOption, kind: string) {
    return new ListLoader<Id, ServerRecord, Extra>({
      // Missing parts of the answer become empty ones, so the code below can rely on a list of
      // rows, a list of insights and a stock object.
      request: ({ question, service }) =>
        service(getStockDeals, [question, kind], ({ table, insight, stock }) => ({
          rows: table ?? [],
          insight: insight ?? [],
          stock: stock ?? {},
        })),
      host: () => this.props.baseRef,
      onChange: () => this.forceUpdate(),
      onAnswer: ({ stock }) => {
        // New rows come in the server's order, so an older choice is taken back and the pills show
        // Date, descending, again. The updater form keeps the sorting of the other option, even if
        // both answers arrive close together.
        this.setState(({ sorting }) => ({ sorting: { ...sorting, [option]: undefined } }));
        this.props.updateToolbarTitle?.(stock);
      },
    });
  }

  /** Of a link that was followed while the page was open. */
  override componentDidUpdate({ route }: StockTabProps) {
    const { params } = this.props.route;
    // Only a new parameters object counts, so other changes of props don't undo the user's choice.
    // setDealOption also loads the option if it has no rows yet.
    const linked = params !== route.params && getLinkedDeals(params?.activepill);
    if (linked) this.setDealOption(linked);
  }

  override componentWillUnmount() {
    for (const loader of Object.values(this.deals)) loader.drop();
  }

  /**
   * Loads the selected option alone; the other one waits until it is chosen.
   */
  getData = () => this.deals[this.state.selectedDeal].load(this.props.stockId);

  setDealOption = (option: string) => {
    const selectedDeal = option as DealOption;
    this.setState({ selectedDeal });
    // Taken by the argument, because this.state may still hold the previous option right after
    // setState.
    const loader = this.deals[selectedDeal];
    // Rows already there are reused. An option that was never loaded, or whose answer was empty,
    // is requested each time it is chosen.
    if (!loader.value?.rows.length) loader.load(this.props.stockId);
  };

  setSortOrder = ({ name = '' }: { name?: string }) =>
    this.setState(({ selectedDeal, sorting }) => {
      // Without a choice so far, the press is judged as if Date, descending, had been pressed
      // before, which is what the pills show. turnsUp gets the new pill, the former one and its
      // direction.
      const { pill, isAscending } = sorting[selectedDeal] ?? NEWEST_FIRST;
      const next = { pill: name, isAscending: turnsUp(name, pill, isAscending) };
      return { sorting: { ...sorting, [selectedDeal]: next } };
    });

  /**
   * Undefined until the first answer. Without a choice the rows stay in the server's order, and so
   * they do if the pill's name has no entry in sortingOptions.
   */
  private getRows(): readonly ServerRecord[] | undefined {
    const { selectedDeal, sorting } = this.state;
    const rows = this.deals[selectedDeal].value?.rows;
    const chosen = sorting[selectedDeal];
    if (!rows || !chosen) return rows;
    const { id } = sortingOptions[selectedDeal].find(({ name }) => name === chosen.pill) ?? {};
    return id ? sortObjectList(rows, id, chosen.isAscending) : rows;
  }

  private drawCard = ({ item }: { item: ServerRecord }) => {
    // The two kinds of deals carry different fields, so the card has to follow the same option as
    // the rows.
    const Card = this.state.selectedDeal === BULK_BLOCK ? BulkDealCard : FilingCard;
    return <Card deal={item} navigation={this.props.navigation} />;
  };

  private renderOptions() {
    // A single option leaves nothing to choose, so the pills are left out.
    if (this.dealOptions.length < 2) return null;
    return (
      <View style={styles().options}>
        <OptionPillsBg height={hp(12.32)} />
        <OptionPills
          options={this.dealOptions}
          selectedOption={this.state.selectedDeal}
          onOptionSelection={this.setDealOption}
        />
      </View>
    );
  }

  /**
   * Insights belong to the insider option only, and empty entries are dropped before they are
   * counted, so the heading never stands alone. Sorting pills marked isAction are offered only for
   * stocks with the country code "IND".
   */
  private renderHead() {
    const { countryConfig, stockCountryCode } = this.props;
    const { selectedDeal, sorting } = this.state;
    const { value } = this.deals[selectedDeal];
    const insights = selectedDeal === INSIDER ? (value?.insight ?? []).filter(Boolean) : [];
    const { pill, isAscending } = sorting[selectedDeal] ?? NEWEST_FIRST;
    const insiderHeading = countryConfig.HIDE_SAST ? 'INSIDER TRADING' : 'INSIDER TRADING & SAST';
    return (
      <View>
        {this.renderOptions()}
        {insights.length > 0 && (
          <View style={styles().insights}>
            <Text style={styles().heading} accessibilityRole="header">
              INSIGHTS
            </Text>
            {insights.map((text, at) => (
              <Text key={at} style={styles().insight}>
                {text}
              </Text>
            ))}
          </View>
        )}
        <View style={styles().headingLine}>
          <Image source={icons.stockAllocationLine} style={styles().icon} />
          <Text style={[styles().heading, styles().grows]} accessibilityRole="header">
            {selectedDeal === BULK_BLOCK ? 'BULK AND BLOCK DEALS ON NSE AND BSE' : insiderHeading}
          </Text>
        </View>
        <SortingPills
          data={sortingOptions[selectedDeal].filter(
            ({ isAction }) => !isAction || stockCountryCode === 'IND',
          )}
          selectedSortingPill={pill}
          isAscendingOrder={isAscending}
          handleSortingPillPress={this.setSortOrder}
        />
      </View>
    );
  }

  /**
   * The key makes a new list for each option, so the scroll position of one does not carry over to
   * the other. Before there is a value the option pills stand in the header; later renderHead
   * draws them inside the list, so they appear once in either case.
   */
  override render() {
    if (!this.props.isSelected) return null;
    const { selectedDeal } = this.state;
    const loader = this.deals[selectedDeal];
    return (
      <LoadList
        key={selectedDeal}
        loader={loader}
        rows={this.getRows()}
        renderItem={this.drawCard}
        // Without rows, too, it can be pulled down, and long insights scroll.
        isEmpty={false}
        header={loader.value ? undefined : this.renderOptions()}
        ListHeaderComponent={loader.value && this.renderHead()}
        onScroll={this.props.toolbarStateHandler}
        underMenu
      />
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    options: { minHeight: hp(12.32), justifyContent: 'center' },
    insights: { paddingHorizontal: wp(4.27), paddingTop: wp(4.27) },
    insight: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_100,
      marginTop: wp(2.13),
      padding: wp(3.2),
      borderRadius: wp(1.07),
      backgroundColor: newColors.GREYSCALE_0,
    },
    headingLine: { flexDirection: 'row', alignItems: 'center', padding: wp(4.27) },
    icon: { width: wp(5.34), height: wp(5.34), marginRight: wp(2.13), resizeMode: 'contain' },
    heading: { ...typographyStyles.semiBold[13], color: newColors.GREYSCALE_100 },
    grows: { flex: 1 },
  }),
);
