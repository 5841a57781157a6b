import { memo, PureComponent } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import { ListLoader } from '@/core/load';
import { sortObjectList } from '@/core/mapping';
import { loadSuperstar } from '@/core/services/superstar';
import { store } from '@/core/store';
import { getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { SuperstarChart, SuperstarRow, SuperstarSegment } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import {
  BarChartWithIndicator,
  ColumnChartConfig,
  CompareFactor,
  GainersLosersChartConfig,
  PieChartConfig,
  sizeThatFits,
} from '@/ui/display';
import type { HostedTabProps } from '@/ui/host';
import { LoadList, SnapFlatList, SortingPills, turnsUp, useIsDark } from '@/ui/widgets';
import type { SuperstarInfoParams } from './types';

interface Props extends Omit<HostedTabProps, 'ref'> {
  segment: SuperstarSegment;
  gotoSuperstar: (investor: SuperstarInfoParams) => void;
}

interface State {
  /** None before the first press: the server's own order. */
  sort?: SortPill;
  isAscending: boolean;
}

interface SortPill {
  name: string;
  id: string;
}

const PILLS: readonly SortPill[] = [
  { name: 'Networth', id: 'net worth' },
  { name: 'Companies', id: 'Companies Held' },
];

interface Extra {
  charts: readonly SuperstarChart[];
}

/** One kind of investors: what they do together, and who they are. */
export default class IndividualScreen extends PureComponent<Props, State> {
  override state: State = { isAscending: false };

  /** The store keeps each list for the next start. */
  private readonly getStored = () => {
    const { superstars, superstarsCharts } = store.getState().superstar;
    const { segment } = this.props;
    const rows = superstars[segment] ?? [];
    const charts = superstarsCharts[segment] ?? [];
    return { rows, charts };
  };

  private readonly investors = new ListLoader<void, SuperstarRow, Extra>({
    initial: () => {
      const stored = this.getStored();
      return stored.rows.length > 0 ? stored : undefined;
    },
    request: ({ session, handler, answer, fail }) =>
      store.dispatch(
        loadSuperstar(
          session.baseURL,
          session.appToken,
          session.userToken,
          this.props.segment,
          handler,
          (failure) => (failure === undefined ? answer(this.getStored()) : fail(failure)),
        ),
      ),
    host: () => this.props.baseRef,
    onChange: () => this.forceUpdate(),
  });

  override componentWillUnmount() {
    this.investors.drop();
  }

  getData = () => this.investors.load();

  private setSortOrder = ({ name }: { name?: string }) =>
    this.setState(({ sort = PILLS[0], isAscending }) => ({
      sort: PILLS.find((pill) => pill.name === name),
      isAscending: turnsUp(name, sort.name, isAscending),
    }));

  private drawRow = ({ item }: { item: SuperstarRow }) => (
    <InvestorRow investor={item} gotoSuperstar={this.props.gotoSuperstar} />
  );

  override render() {
    if (!this.props.isSelected) return null;
    const { sort, isAscending } = this.state;
    const { value } = this.investors;
    return (
      <LoadList
        loader={this.investors}
        rows={sort && value ? sortObjectList(value.rows, sort.id, isAscending) : value?.rows}
        renderItem={this.drawRow}
        ItemSeparatorComponent={Line}
        initialNumToRender={8}
        underMenu
        ListHeaderComponent={
          value && (
            <View>
              <Charts charts={value.charts} />
              <SortingPills
                data={PILLS}
                selectedSortingPill={(sort ?? PILLS[0]).name}
                isAscendingOrder={isAscending}
                handleSortingPillPress={this.setSortOrder}
              />
              <View style={[styles().row, styles().heads]}>
                <Text style={[styles().head, styles().name]}>Investor</Text>
                <Cell column="count" style={styles().head} text="# Stocks" />
                <Cell column="worth" style={styles().head} text="Net Worth" />
              </View>
              <Line />
            </View>
          )
        }
      />
    );
  }
}

const ROW_PADDING = 4.27;

/** Percent of a row. Larger figures take room from the names. */
const columnWidth = (column: 'count' | 'worth'): number =>
  column === 'count' ? 20 : 34 * Math.min(getTextGrowth(), 1.4);

interface CellProps {
  column: 'count' | 'worth';
  style: TextStyle;
  text: string;
}

function Cell({ column, style, text }: CellProps) {
  const room = wp((columnWidth(column) / 100) * (100 - 2 * ROW_PADDING));
  // The heads are drawn in capitals.
  const fontSize = sizeThatFits(text.toUpperCase(), Number(style.fontSize), room);
  return <Text style={[style, styles()[column], { fontSize }]}>{text}</Text>;
}

const Line = () => <View style={styles().line} />;

interface InvestorRowProps {
  investor: SuperstarRow;
  gotoSuperstar: Props['gotoSuperstar'];
}

const InvestorRow = memo(({ investor, gotoSuperstar }: InvestorRowProps) => {
  const superstarName = investor['Superstar name'] ?? '';
  const shown = (field: 'Companies Held' | 'net worth') =>
    String(APIDataFormatter(field, investor[field]));
  const stocks = shown('Companies Held');
  const worth = shown('net worth');
  return (
    <Tappable
      style={({ pressed }) => [styles().row, pressed && styles().pressed]}
      accessibilityRole="link"
      // The heads of the columns tell what the figures are, but only to the eye.
      accessibilityLabel={`${superstarName}, stocks: ${stocks}, net worth: ${worth}`}
      onPress={() =>
        gotoSuperstar({ superstarId: investor.superstarId, superstarName, superstarString: '' })
      }
    >
      <Text style={[styles().link, styles().name]} numberOfLines={Math.ceil(2 * getTextGrowth())}>
        {superstarName}
      </Text>
      <Cell column="count" style={styles().figure} text={stocks} />
      <Cell column="worth" style={styles().figure} text={worth} />
    </Tappable>
  );
});

function configOf({ type, data }: SuperstarChart, isDarkMode: boolean): object {
  // The donut sorts the list that it is given.
  const input = { data: [...data], isDarkMode };
  if (type === 'column') return new ColumnChartConfig(input);
  if (type === 'bar') return new GainersLosersChartConfig(input);
  return type === 'pie' ? new PieChartConfig({ ...input, showDataLabels: true }) : {};
}

const HAS_DATA = [1];
const NO_TITLE = <View />;

/** Built anew only for another answer. */
const Charts = memo(({ charts }: { charts: readonly SuperstarChart[] }) => {
  const isDark = useIsDark();
  if (charts.length === 0) return null;
  const width = Math.floor(wp(77.87));
  return (
    <SnapFlatList
      data={charts}
      keyExtractor={({ id }) => id}
      itemWidth={width}
      gapBetweenItems={wp(3)}
      screenEdgeGap={wp(3)}
      // Without a title the dots stand alone above the cards.
      LabelComponent={NO_TITLE}
      labelContainerStyle={styles().dots}
      hideListLabel={charts.length < 2}
      containerStyle={styles().charts}
      renderItem={({ item }) => (
        <View style={[styles().card, { width }]}>
          <BarChartWithIndicator
            ChartLabel={item.title}
            ChartData={HAS_DATA}
            config={configOf(item, isDark)}
            ChartMainView={{ width, height: hp(32) }}
          />
          {!!item.bottomLabel && <Text style={styles().bottomLabel}>{item.bottomLabel}</Text>}
          {item.legends.length > 0 && (
            <View style={styles().legends}>
              {item.legends.map(({ color, label }) => (
                <CompareFactor key={label} color={color} name={label} />
              ))}
            </View>
          )}
        </View>
      )}
    />
  );
});

const styles = themed(() =>
  StyleSheet.create({
    charts: { marginTop: hp(2.46), marginBottom: hp(3) },
    dots: { justifyContent: 'flex-end', marginHorizontal: wp(3) },
    card: {
      borderRadius: wp(2.13),
      paddingBottom: wp(3.2),
      backgroundColor: newColors.GREYSCALE_0,
    },
    bottomLabel: {
      ...typographyStyles.medium[10],
      color: newColors.GREYSCALE_80,
      textTransform: 'uppercase',
      textAlign: 'center',
    },
    legends: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      columnGap: wp(8.53),
      marginTop: wp(2.13),
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(ROW_PADDING),
      paddingVertical: wp(2.67),
      backgroundColor: newColors.GREYSCALE_0,
    },
    heads: { minHeight: 0, marginTop: wp(2.13) },
    pressed: { opacity: 0.6 },
    head: {
      ...typographyStyles.medium[11],
      color: newColors.GREYSCALE_80,
      textTransform: 'uppercase',
    },
    name: { flex: 1, paddingRight: wp(2.13) },
    count: { width: `${columnWidth('count')}%`, textAlign: 'center' },
    worth: { width: `${columnWidth('worth')}%`, textAlign: 'right' },
    link: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
    figure: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    line: { height: StyleSheet.hairlineWidth, backgroundColor: newColors.GREYSCALE_50_15 },
  }),
);
