/*
 * Shows a company's corporate actions: a row of pills picks the kind, and below it stand that
 * kind's insights and its history table. One answer holds all kinds, so choosing a pill only
 * changes state and sends no request. The data lives in the loader and not in state, and each
 * change there forces a new drawing. The class does not start loading by itself; that happens when
 * getData is called from outside.
 */
import { PureComponent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { Loader } from '@/core/load';
import { filterTabs } from '@/core/mapping';
import { type CorporateAction, stockCorporationActions } from '@/core/tabTables';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { LoadScroll, OptionPillsBg, SpacedOptionPills } from '@/ui/widgets';
import { getCorporateActions } from '../stockService';
import type { StockTabProps } from '../types';
import {
  actionKinds,
  type CorporateActionSection,
  getLinkedAction,
  openingAction,
  type StockCorporateActionsData,
} from './corporateActions';
import { HistoryTable } from './HistoryTable';

interface State {
  selectedOption: CorporateAction;
}

/** Splits, dividends, meetings, bonus and rights issues of a company, which come in one record. */
export default class StockCorporateActionsScreen extends PureComponent<StockTabProps, State> {
  /**
   * The link's option counts here only for the start; later links come in through
   * componentDidUpdate.
   */
  override state: State = { selectedOption: openingAction(this.props.route.params?.subTabName) };
  /**
   * Worked out once for the country's configuration. If no name is left, render draws nothing at
   * all.
   */
  private readonly tabs = filterTabs(stockCorporationActions, this.props.countryConfig).map(
    ({ name }) => name,
  );

  private readonly actions = new Loader<Id, StockCorporateActionsData>({
    // A body that is null or no object becomes an empty record, so renderList finds no section and
    // draws neither insights nor table instead of failing.
    request: ({ question, service }) =>
      service(
        getCorporateActions,
        [question],
        (body) => (typeof body === 'object' && body ? body : {}) as StockCorporateActionsData,
      ),
    // A function, so that the current baseRef is taken whenever the loader asks for it.
    host: () => this.props.baseRef,
    // Neither props nor state change when the loader does, so a PureComponent would not draw again
    // without this.
    onChange: () => this.forceUpdate(),
  });

  /** Of a link that was followed while the page was open. */
  override componentDidUpdate({ route }: StockTabProps) {
    const { params } = this.props.route;
    // Compares the objects, not their contents: a drawing with the same parameters leaves the
    // user's own choice of pill alone, while a new link applies even if it names the same option
    // as before. A link without a known option changes nothing.
    const linked = params !== route.params && getLinkedAction(params?.subTabName);
    if (linked) this.setOptionSelection(linked);
  }

  override componentWillUnmount() {
    this.actions.drop();
  }

  getData = () => this.actions.load(this.props.stockId);

  /**
   * The same function under a second name; getData has to be declared above it.
   */
  loadData = this.getData;

  setOptionSelection = (selectedOption: CorporateAction) => this.setState({ selectedOption });

  private renderPills() {
    return (
      <View style={styles().pills}>
        <OptionPillsBg height={hp(12.32)} />
        <SpacedOptionPills
          options={this.tabs}
          selectedOption={this.state.selectedOption}
          onOptionSelection={this.setOptionSelection}
        />
      </View>
    );
  }

  private renderList(data: StockCorporateActionsData) {
    const kind = actionKinds[this.state.selectedOption];
    // A kind missing from the answer leaves both values undefined, which Insights and HistoryTable
    // each take as nothing to draw.
    const { tableData, insights } = data[kind.key] ?? {};
    return (
      <>
        <Insights texts={insights} />
        <HistoryTable
          heading={kind.heading}
          columns={kind.columns(this.props.stockCountryCode === 'IND')}
          rows={tableData}
          isStriped={kind.isStriped}
        />
      </>
    );
  }

  /**
   * A tab that is not selected draws nothing but keeps its data and chosen pill while it is
   * mounted. Until there is data the pills go into the header, so they can be used during loading;
   * afterwards they scroll with the content. The two cases exclude each other, so the pills never
   * show twice.
   */
  override render() {
    if (!this.props.isSelected || this.tabs.length === 0) return null;
    return (
      <LoadScroll
        loader={this.actions}
        header={this.actions.value ? undefined : this.renderPills()}
        onScroll={this.props.toolbarStateHandler}
        underMenu
      >
        {(data) => (
          <>
            {this.renderPills()}
            {this.renderList(data)}
          </>
        )}
      </LoadScroll>
    );
  }
}

function Insights({ texts }: { texts: CorporateActionSection['insights'] }) {
  // Works for a list as well as for a record of texts, whose keys are dropped; null and undefined
  // give an empty list.
  const shown = Object.values(texts ?? {});
  if (shown.length === 0) return null;
  return (
    <View style={styles().insights}>
      <Text style={styles().heading} accessibilityRole="header">
        Insights
      </Text>
      {shown.map((text, at) => (
        <View key={at} style={styles().insight}>
          <View style={styles().tile}>
            <Image source={icons.trendUp} style={styles().picture} />
          </View>
          <Text style={styles().text}>{text}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    pills: { minHeight: hp(12.32), justifyContent: 'center' },
    insights: { padding: wp(4.27) },
    heading: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    insight: { flexDirection: 'row', alignItems: 'center', marginTop: wp(3.2) },
    tile: {
      padding: wp(2.13),
      marginRight: wp(3.2),
      borderRadius: wp(1.07),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: `0px 1px 3px ${newColors.shadowColor_0}`,
    },
    picture: { width: wp(5.34), height: wp(5.34), resizeMode: 'contain' },
    text: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100, flex: 1 },
  }),
);
