import { createRef, PureComponent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { Loader } from '@/core/load';
import { store } from '@/core/store';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import {
  CurrencyDisclaimer,
  LoadFrame,
  NoMatchView,
  OptionPills,
  type SheetHandle,
  SVFlatList,
  WrappedRefreshControl,
} from '@/ui/widgets';
import type { QuarterOption } from '../shareholding/quarters';
import { SuperstarQuarterList } from '../shareholding/SuperstarQuarterList';
import { getFundamentalData } from '../stockService';
import type { StockTabProps } from '../types';
import { FundamentalItem } from './FundamentalItem';
import {
  FundamentalBSheet,
  FundamentalInfoBSheet,
  type FundamentalInfoHandle,
} from './FundamentalSheets';
import {
  type Choice,
  getComparablePeriods,
  getPeriods,
  getRows,
  type Kind,
  RATIOS,
  RESULTS,
  type StockFundamentalData,
  sections,
} from './fundamentalData';

interface State {
  selectedTab: string;
  /** What the user has chosen in each section; the first option unless chosen. */
  options: Record<string, string | undefined>;
  /** As the server prefers unless chosen. */
  kind?: Kind;
  /** The newest period unless chosen. */
  quarter?: string;
  selectedIndicator: string;
  selectedChart: string;
}

const kinds: [kind: Kind, label: string][] = [
  ['standalone', 'Standalone'],
  ['consolidated', 'Consolidated'],
];

/**
 * What a company has reported: results, balance sheet, cash flow and ratios. The gallery keeps it, and
 * with it the other files here: no route leads to it, and the stock's tab shows a page of the server's.
 */
export default class StockFundamentalScreen extends PureComponent<StockTabProps, State> {
  override state: State = {
    selectedTab: RESULTS,
    options: {},
    selectedIndicator: '',
    selectedChart: '',
  };

  private readonly optionSheet = createRef<SheetHandle>();
  private readonly quarterList = createRef<SuperstarQuarterList>();
  private readonly infoSheet = createRef<FundamentalInfoHandle>();

  private readonly fundamentals = new Loader<Id, StockFundamentalData>({
    request: ({ question, service }) =>
      service(getFundamentalData, [question], (data) => data as StockFundamentalData),
    host: () => this.props.baseRef,
    onChange: () => this.forceUpdate(),
  });

  override componentDidMount() {
    if (this.props.isSelected) this.getData();
  }

  override componentWillUnmount() {
    this.fundamentals.drop();
  }

  getData = () => this.fundamentals.load(this.props.stockId);

  private chooseSection = (selectedTab: string) =>
    this.setState({ selectedTab, quarter: undefined });

  private chooseOption = (option: string) =>
    this.setState(({ options, selectedTab }) => ({
      options: { ...options, [selectedTab]: option },
      quarter: undefined,
    }));

  private chooseKind = (kind: Kind) => this.setState({ kind, quarter: undefined });

  private chooseQuarter = (option: QuarterOption) => this.setState({ quarter: String(option) });

  /** A second touch closes the line with all that is open in it. */
  private setIndicator = (name: string) =>
    this.setState(({ selectedIndicator, selectedChart }) =>
      name === selectedIndicator
        ? { selectedIndicator: '', selectedChart: '' }
        : { selectedIndicator: name, selectedChart },
    );

  private setChartOption = (name: string) =>
    this.setState(({ selectedIndicator, selectedChart }) =>
      name === selectedChart
        ? { selectedIndicator: '', selectedChart: '' }
        : { selectedIndicator, selectedChart: name },
    );

  private getOptions(data: StockFundamentalData): string[] {
    const { selectedTab } = this.state;
    const options = Object.keys(sections[selectedTab].options);
    const { consolidated, standalone } = data.quarterly;
    return selectedTab === RESULTS && !consolidated && !standalone ? options.slice(1) : options;
  }

  private getChoice(data: StockFundamentalData): Choice {
    const { selectedTab: section, options } = this.state;
    const [first] = this.getOptions(data);
    const option = options[section] ?? first;
    const preferred = this.state.kind ?? (data.preferConsolidated ? 'consolidated' : 'standalone');
    const available = this.getKinds(data, { section, option });
    const kind = available[preferred] || preferred === 'standalone' ? preferred : 'standalone';
    return { section, option, kind };
  }

  private getKinds(data: StockFundamentalData, { section, option }: Omit<Choice, 'kind'>) {
    return section === RESULTS && option === 'Quarterly' ? data.quarterly : data.annual;
  }

  /** The unit in which the stock's own country gives its figures. */
  private getUnit(): string {
    const { countryList = [] } = store.getState().app.firebase;
    const { stockCountryCode } = this.props;
    return countryList.find(({ code }) => code === stockCountryCode)?.currLabel ?? 'Rs Cr.';
  }

  private renderHead(data: StockFundamentalData, choice: Choice, quarter?: string) {
    const styles = themedStyles();
    const available = this.getKinds(data, choice);
    const canChoosePeriod = getComparablePeriods(getPeriods(data, choice), choice).length > 0;
    return (
      <View>
        <OptionPills
          options={Object.keys(sections)}
          selectedOption={choice.section}
          onOptionSelection={this.chooseSection}
          containerStyle={styles.sections}
        />
        <View style={styles.options}>
          <Tappable
            style={styles.button}
            accessibilityRole="button"
            accessibilityLabel={choice.option}
            accessibilityHint="Opens the options"
            onPress={() => this.optionSheet.current?.open()}
          >
            <Text style={styles.buttonText}>{choice.option}</Text>
            <Image source={icons.arrowDownBlue} style={styles.arrow} />
          </Tappable>
          {kinds.map(([kind, label]) => {
            if (!available[kind]) return null;
            const isActive = kind === choice.kind;
            return (
              <Tappable
                key={kind}
                style={[styles.button, isActive && styles.activeButton]}
                accessibilityRole="button"
                accessibilityLabel={label}
                aria-selected={isActive}
                onPress={() => this.chooseKind(kind)}
              >
                <Text style={[styles.buttonText, isActive && styles.activeText]}>{label}</Text>
              </Tappable>
            );
          })}
        </View>
        <CurrencyDisclaimer countryConfig={this.props.countryConfig} />
        {quarter && (
          <View style={styles.columns}>
            <Text style={styles.column}>Indicator</Text>
            <Tappable
              style={styles.period}
              disabled={!canChoosePeriod}
              accessibilityRole="button"
              accessibilityLabel={quarter}
              accessibilityHint="Opens the list of periods"
              onPress={() => this.quarterList.current?.open(quarter)}
            >
              <Text style={styles.column}>{`${this.getUnit()} (%change YoY)`}</Text>
              <View style={styles.periodLine}>
                <Text style={styles.periodText}>{quarter}</Text>
                {canChoosePeriod && <Image source={icons.arrowDownBlue} style={styles.arrow} />}
              </View>
            </Tappable>
          </View>
        )}
      </View>
    );
  }

  private renderList(data: StockFundamentalData) {
    const { selectedIndicator, selectedChart } = this.state;
    const choice = this.getChoice(data);
    const periods = getPeriods(data, choice);
    const quarter =
      periods.find(({ label }) => label === this.state.quarter)?.label ?? periods[0]?.label;
    return (
      <>
        <SVFlatList
          data={quarter ? getRows(data, choice, quarter) : []}
          keyExtractor={({ name }) => name}
          extraData={this.state}
          ListHeaderComponent={this.renderHead(data, choice, quarter)}
          ListEmptyComponent={
            <View style={{ height: hp(50) }}>
              <NoMatchView message="No Results found" />
            </View>
          }
          contentContainerStyle={{ paddingBottom: PADDING_BOTTOM_FOR_FLOATING_MENU }}
          scrollEventThrottle={16}
          onScroll={this.props.toolbarStateHandler}
          refreshControl={
            <WrappedRefreshControl
              refreshing={this.fundamentals.getState().running === 'refresh'}
              onRefresh={this.fundamentals.refresh}
            />
          }
          renderItem={({ item }) => (
            <FundamentalItem
              row={item}
              quarter={quarter}
              selectedIndicator={selectedIndicator}
              selectedChart={selectedChart}
              hasInfo={choice.section === RATIOS}
              setIndicator={this.setIndicator}
              setChartOption={this.setChartOption}
              showInfo={(row) => this.infoSheet.current?.open(row)}
              onPeriodPress={this.chooseQuarter}
            />
          )}
        />
        <FundamentalBSheet
          ref={this.optionSheet}
          section={choice.section}
          options={this.getOptions(data)}
          selected={choice.option}
          onSelect={this.chooseOption}
        />
        <SuperstarQuarterList
          ref={this.quarterList}
          data={getComparablePeriods(periods, choice)}
          onPress={this.chooseQuarter}
          countryConfig={this.props.countryConfig}
        />
        <FundamentalInfoBSheet ref={this.infoSheet} />
      </>
    );
  }

  override render() {
    if (!this.props.isSelected) return null;
    const state = this.fundamentals.getState();
    return (
      <LoadFrame state={state} onRetry={this.fundamentals.retry}>
        {state.value && this.renderList(state.value)}
      </LoadFrame>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    sections: { marginTop: hp(1.97) },
    options: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      gap: wp(2.13),
      marginHorizontal: wp(3.2),
      marginTop: hp(1.97),
    },
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 36,
      paddingHorizontal: wp(3.2),
      borderWidth: 1,
      borderRadius: 5,
      borderColor: newColors.ACCENT_BLUE,
    },
    activeButton: { backgroundColor: newColors.ACCENT_BLUE },
    buttonText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    activeText: { color: newColors.WHITE },
    columns: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      columnGap: wp(3.2),
      paddingHorizontal: wp(3.2),
      paddingVertical: hp(1),
      backgroundColor: newColors.GREYSCALE_20,
    },
    column: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80 },
    period: { alignItems: 'flex-end', flexShrink: 1 },
    periodLine: { flexDirection: 'row', alignItems: 'center' },
    arrow: { width: wp(2.67), height: wp(2.67), marginLeft: wp(1.6), resizeMode: 'contain' },
    periodText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
  }),
);
