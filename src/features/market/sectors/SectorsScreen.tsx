/*
 * Loads the sector dashboard for a period and shows either all of its blocks in short or one of
 * them in full. The period lives in the loader as its question, and the chosen view in the state
 * as a name, which drawContent looks up among the loaded blocks. Each answer goes through
 * switchTab, so the view is checked against the blocks that have come. The first load is started
 * from outside through getData.
 */
import { createRef, PureComponent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { ListLoader } from '@/core/load';
import { formatSectorsDashboardData } from '@/core/mapping';
import { addressBelow } from '@/core/pageAddress';
import { SECTORS_DASHBOARD_URL } from '@/core/request/endpoints';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { CurrencyDisclaimer, LoadList, type SheetHandle, SpacedOptionPills } from '@/ui/widgets';
import type { MarketTabProps } from '../types';
import { OptionsBottomSheet } from './OptionsBottomSheet';
import { SectorOverview } from './SectorOverview';
import { SectorsListingScreen } from './SectorsListingScreen';
import type { SectorDashboard, SectorDashboardBlock } from './types';
import { markRenewed } from './useFilterAndSortableList';

/**
 * The id is what the server is asked with, and the label is what is shown.
 */
const FILTER_OPTIONS = [
  { id: 'day', label: '% Day Change' },
  { id: 'week', label: '% Week Change' },
  { id: 'month', label: '% Month Change' },
  { id: 'qtr', label: '% Quarter Change' },
  { id: 'half-yr', label: '% Half-Year Change' },
  { id: 'full-yr', label: '% Year Change' },
  { id: 'three-yr', label: '% 3 Year Change' },
  { id: 'five-yr', label: '% 5 Year Change' },
  { id: 'ten-yr', label: '% 10 Year Change' },
];

/**
 * Takes a missing or unknown period as the first option, "day", so callers have an option in any
 * case.
 */
const optionOf = (period: string | undefined) =>
  FILTER_OPTIONS.find(({ id }) => id === period) ?? FILTER_OPTIONS[0];

/**
 * The name of the view with all blocks. It leads the tabs and is the fallback for a name that is
 * not among them.
 */
const DASHBOARD = 'dashboard';

/** How links name the blocks. */
const DEEPLINK_SECTOR_TYPE_MAPPING: Record<string, string | undefined> = {
  industry: 'industries',
  sector: 'sectors',
  'nse-bse-indices': 'indices',
};

interface SectorsScreenProps extends MarketTabProps {
  /** Hears which of its views the tab shows. */
  onSelectedFilter: (name: string) => void;
}

interface State {
  /** "dashboard" or a block's name; empty until there is something to show. */
  selectedTab: string;
}

/** How sectors, industries and indices moved over a period: all at a glance, or one kind in full. */
export default class SectorsScreen extends PureComponent<SectorsScreenProps, State> {
  override state: State = { selectedTab: '' };

  private readonly sheet = createRef<SheetHandle>();
  /**
   * Read once, when the screen is made. It counts until the loader has a question of its own.
   */
  private readonly linkedPeriod = this.props.route.params?.timePeriod;
  /**
   * A link with "sector" leads to "sectors". Without a ctype the key is the text "undefined",
   * which the mapping lacks, and the dashboard is taken.
   */
  private readonly linkedTab =
    DEEPLINK_SECTOR_TYPE_MAPPING[String(this.props.route.params?.ctype)] ?? DASHBOARD;

  /**
   * The period ends the address, as in ".../dashboard/v2/day/". It is also kept in the answer, so
   * the figures can be labelled with their own period while another one is being asked for.
   */
  private readonly dashboard = new ListLoader<string, SectorDashboardBlock, SectorDashboard>({
    request: ({ question: period, server }) =>
      server<Parameters<typeof formatSectorsDashboardData>[0]>(
        { path: addressBelow(SECTORS_DASHBOARD_URL, period) },
        ({ body }) => ({ rows: formatSectorsDashboardData(body), period }),
      ),
    // A function, so that the baseRef is read when it is needed and not when the loader is made.
    host: () => this.props.baseRef,
    isOfToday: true,
    arrange: markRenewed,
    // The loader's fields are neither props nor state, so a PureComponent would not notice their
    // change by itself.
    onChange: () => this.forceUpdate(),
    // The newest answer may lack the block that was shown.
    onAnswer: () => this.switchTab(this.state.selectedTab || this.linkedTab),
  });

  /**
   * The loader's callbacks redraw this screen and set its state, so it is let go together with the
   * screen.
   */
  override componentWillUnmount() {
    this.dashboard.drop();
  }

  /**
   * Asks for the period in force: that of the link or "day" at first, and later the one last
   * chosen.
   */
  getData = () => this.dashboard.load(this.selectedFilter.id);

  /** Follows what is asked for, and goes back with the figures when that fails. */
  private get selectedFilter() {
    // The loader's question goes before the link, and optionOf before both: a link with a period
    // that is not in the list asks for "day".
    return optionOf(this.dashboard.question ?? this.linkedPeriod);
  }

  /**
   * Made from the loaded rows at each use, so the tabs follow the newest answer; without rows
   * there is just the dashboard.
   */
  private get tabs(): string[] {
    return [DASHBOARD, ...this.dashboard.rows.map(({ sectorName }) => sectorName)];
  }

  /**
   * A name that the tabs lack becomes the dashboard: "sectors" falls back when the answer holds
   * industries alone. The owner hears the name that was settled on and not the one asked for. When
   * called from onAnswer, it needs the loader's rows to be the new ones already.
   */
  switchTab = (name: string) => {
    const selectedTab = this.tabs.includes(name) ? name : DASHBOARD;
    this.setState({ selectedTab });
    this.props.onSelectedFilter(selectedTab);
  };

  /**
   * The sheet closes in any case, but the period that is already in force is not loaded again.
   */
  private choosePeriod = ({ id }: { id: string }) => {
    this.sheet.current?.close();
    if (id !== this.selectedFilter.id) this.dashboard.turn(id);
  };

  /**
   * Serves both views. The pills wait for a value, since their names come from its rows, while the
   * period can be changed even after a failure.
   */
  private drawHeader() {
    const { value } = this.dashboard;
    return (
      <View style={styles().header}>
        {value && (
          <SpacedOptionPills
            options={this.tabs}
            selectedOption={this.state.selectedTab}
            onOptionSelection={this.switchTab}
          />
        )}
        <FilterView
          activeText={this.selectedFilter.label}
          onPress={() => this.sheet.current?.open()}
        />
      </View>
    );
  }

  /**
   * The label comes from the period of the answer and not from the question. While the week is on
   * its way, the filter already says "% Week Change" and the blocks still say "% Day Change". The
   * disclaimer follows the last block alone.
   */
  private drawBlock = ({ item, index }: { item: SectorDashboardBlock; index: number }) => {
    const { navigation, countryConfig } = this.props;
    return (
      <>
        <SectorOverview
          block={item}
          period={optionOf(this.dashboard.value?.period).label}
          navigation={navigation}
          countryConfig={countryConfig}
          showAll={() => this.switchTab(item.sectorName)}
        />
        {index === this.dashboard.rows.length - 1 && (
          <CurrencyDisclaimer countryConfig={countryConfig} />
        )}
      </>
    );
  };

  /**
   * No block carries the name "dashboard" or the empty first name, so find gives undefined and the
   * short view is drawn. A block is looked up afresh at each draw, which brings new figures into
   * the open list. The header is held back until there is a value or a failure.
   */
  private drawContent() {
    const { navigation, countryConfig } = this.props;
    const { value, failure } = this.dashboard.getState();
    const block = value?.rows.find(({ sectorName }) => sectorName === this.state.selectedTab);
    if (block) {
      return (
        <SectorsListingScreen
          dashboard={this.dashboard}
          block={block}
          navigation={navigation}
          countryConfig={countryConfig}
          header={this.drawHeader()}
        />
      );
    }
    return (
      <LoadList
        loader={this.dashboard}
        keepsRows
        renderItem={this.drawBlock}
        initialNumToRender={1}
        maxToRenderPerBatch={1}
        underMenu
        ListHeaderComponent={value || failure ? this.drawHeader() : undefined}
      />
    );
  }

  /**
   * A tab that is not selected draws nothing, but the instance stays with its loader and its
   * chosen view, and shows them again when it is selected.
   */
  override render() {
    if (!this.props.isSelected) return null;
    return (
      <>
        {this.drawContent()}
        <OptionsBottomSheet
          ref={this.sheet}
          heading="Select Filter"
          data={FILTER_OPTIONS}
          activeItem={this.selectedFilter}
          onItemPress={this.choosePeriod}
        />
      </>
    );
  }
}

/**
 * Capitals are for the eye; the accessibility label keeps the text as given. In the tests,
 * getByText with "% Day Change" therefore finds the period of a block and not this button.
 */
function FilterView({ activeText, onPress }: { activeText: string; onPress: () => void }) {
  return (
    <View style={styles().filter}>
      <Text style={styles().caption}>ANALYZE BY:</Text>
      <Tappable
        style={({ pressed }) => [styles().period, pressed && styles().pressed]}
        hitSlop={8}
        accessibilityRole="button"
        accessibilityLabel={activeText}
        accessibilityHint="Opens the choice of periods"
        onPress={onPress}
      >
        <Text style={styles().periodText}>{activeText.toUpperCase()}</Text>
        <Image source={icons.chevronDown} style={styles().chevron} />
      </Tappable>
    </View>
  );
}

/**
 * The filter may wrap, so with a long label or large text the button goes below its caption.
 */
const styles = themed(() =>
  StyleSheet.create({
    header: { paddingTop: hp(1.97), paddingBottom: hp(0.99) },
    filter: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      marginHorizontal: wp(3),
      marginTop: hp(1.97),
    },
    caption: {
      ...typographyStyles.medium[10],
      color: newColors.GREYSCALE_80,
      letterSpacing: 0.83,
      marginRight: wp(3.2),
    },
    period: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: 8,
      borderRadius: 4,
      backgroundColor: newColors.GREYSCALE_0,
    },
    pressed: { opacity: 0.6 },
    periodText: { ...typographyStyles.medium[11], color: newColors.ACCENT_BLUE },
    chevron: {
      width: wp(2.67),
      height: wp(2.67),
      marginLeft: wp(2.13),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);
