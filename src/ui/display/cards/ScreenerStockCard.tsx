import { PureComponent, type ReactNode, useRef } from 'react';
import {
  Image,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { countryCurrencyConfig, getCountryConfigByCode } from '@/core/country';
import {
  changeColor,
  formatNumberToCurrency,
  formatStockItemValue,
  getColor,
  getFormattedDateMmmDdYy,
  priceFormatter,
  roundNumber,
  type Shown,
} from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, RouteOpener, StockCardRow, StockCardValues, TableCell } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import {
  BottomSheetWebview,
  type BottomSheetWebviewHandle,
} from '@/ui/host/web/BottomSheetWebview';
import { SparklineChart, type SparklineData } from '../charts/SparklineChart';
import { type ColumnAlign, GridTable } from './GridTable';
import HighLowIndicatorChart, { type RangeData } from './HighLowIndicatorChart';
import { StockActionsView } from './StockActionsView';
import { gotoStockDetails, isMutualFund, RenderStockInsight, renderJQX } from './stockName';

/** What lists put into a row beside the identity and the score. */
interface ScreenerRowValues extends StockCardValues {
  d_value?: unknown;
  v_value?: unknown;
  m_value?: unknown;
  /** Portfolio name. */
  portfolio?: string;
  /** Change in shares held over the month: a number, or "New". */
  monthChangeInSharesP?: number | string | null;
  addedPrice?: unknown;
  addedDate?: unknown;
  daysSinceAdded?: unknown;
}

export interface ScreenerStockCardProps {
  stock: StockCardRow;
  /**
   * The calling page: it decides which values show and how: "transactions", "sectors_dashboard",
   * "screener", or "watchlist_" and the watchlist's filter.
   */
  appliedPageName?: string;
  /** Without it a tap on the card opens the stock. */
  expandable?: boolean;
  /** The first card of a list starts expanded. */
  index?: number;
  /** The list's expand-all switch. */
  position?: boolean;
  isOpen?: boolean;
  /** In place of the action buttons. */
  children?: ReactNode;
  navigation?: RouteOpener | null;
  /** The route that a tap on the name opens with the row's values. */
  navigateToScreen?: string;
  /** The tab of the stock page to open. */
  openTab?: string | null;
  setActiveStockCountry?: (code: string | null | undefined) => void;
  hideStockCodeAndJQX?: boolean;
  /** The exchange code opens nothing. */
  preventOverView?: boolean;
  relatedPortfolio?: boolean;
  amountStatusWithDate?: boolean;
  stockNameLines?: number;
  watchlistBtnState?: boolean;
  showAlerts?: (stock: StockCardRow) => void;
  showPortfolio?: (stock: StockCardRow) => void;
  showWatchlist?: (stock: StockCardRow) => void;
  alertBtnActive?: boolean;
  portfolioActive?: boolean;
  /** For the callers' own tests of what to draw again. */
  listFilterId?: Id;
  invalidateMemo?: unknown;
}

interface State {
  expand: boolean;
  /** As last seen, to notice when the caller switches. */
  position?: boolean;
  isOpen?: boolean;
}

const TRANSACTION_CELLS = new Set([
  'qty',
  'open_date',
  'close_date',
  'cagr',
  'openprice',
  'closeprice',
  'total_invested',
  'realized_gain',
  'sold_value',
]);

const TRANSACTION_LABELS: Record<string, string | undefined> = {
  Quantity: 'No. of Shares',
  'Sold Value': 'Sell Value',
  'Total Invested': 'Investment Amt.',
};

const COLLAPSED_CELLS = 3;

/** The gain and, on a line of its own, its percentage. */
function renderValueOf(gain: unknown, percent: unknown): string {
  if (gain === null || gain === undefined || gain === '') return '-';
  const amount = formatNumberToCurrency(gain, true, false, false, true);
  const share = roundNumber(percent);
  const isKnown = share !== null && share !== undefined && share !== '';
  return `${countryCurrencyConfig.symbol}${amount}${isKnown ? ` \n (${share} %)` : ''}`;
}

/** The cells of a realized sale, its gain in amount and percent as one. */
function modifyEntities(cells: readonly TableCell[]): TableCell[] {
  const percent = cells.find(({ unique_name }) => unique_name === 'realized_gainP')?.value;
  return cells
    .filter(({ unique_name }) => TRANSACTION_CELLS.has(unique_name ?? ''))
    .slice(0, TRANSACTION_CELLS.size)
    .map((cell) =>
      cell.unique_name === 'realized_gain'
        ? {
            unique_name: 'realized_gain_obj',
            type: 'string',
            name: 'Realized Gain',
            value: renderValueOf(cell.value, percent),
            amount: cell.value,
          }
        : cell,
    );
}

/** The name already stands in the header. */
function removeStockName(cells: readonly TableCell[]): TableCell[] {
  const names = ['get_full_name', 'stock_column'].map((name) =>
    cells.findIndex(({ unique_name }) => unique_name === name),
  );
  return cells.filter((_, index) => !names.includes(index));
}

/** One stock of a list: its name and first values, and after a tap all values and the actions. */
export default class ScreenerStockCard extends PureComponent<ScreenerStockCardProps, State> {
  override state: State = {
    expand: this.props.index === 0 || Boolean(this.props.position || this.props.isOpen),
    position: this.props.position,
    isOpen: this.props.isOpen,
  };

  static getDerivedStateFromProps(
    { position, isOpen }: ScreenerStockCardProps,
    shown: State,
  ): State | null {
    if (position === shown.position && isOpen === shown.isOpen) return null;
    const seen = { position, isOpen };
    if (Boolean(position) !== Boolean(shown.position) && position !== undefined) {
      return { ...seen, expand: position };
    }
    const isSwitched =
      Boolean(position) !== Boolean(shown.position) || Boolean(isOpen) !== Boolean(shown.isOpen);
    return { ...seen, expand: isSwitched ? Boolean(position || isOpen) : shown.expand };
  }

  private get values(): ScreenerRowValues {
    return this.props.stock.obj;
  }

  private readonly gotoStockDetails = (): void => {
    const { navigation, navigateToScreen, openTab, setActiveStockCountry } = this.props;
    const { values } = this;
    if (navigateToScreen) {
      navigation?.push?.(navigateToScreen, values);
      return;
    }
    const { country } = values;
    setActiveStockCountry?.(country ? getCountryConfigByCode(country).code : null);
    gotoStockDetails(navigation, isMutualFund(values.page_type), {
      stockId: values.stock_id,
      stockName: values.full_name || values.get_full_name,
      pageType: values.page_type,
      stockCode: values.NSEcode || values.BSEcode,
      namespace: openTab ?? null,
      ...(country && { countryCode: country }),
    });
  };

  private readonly onPress = (): void => {
    if (this.props.expandable === false) this.gotoStockDetails();
    else this.setState(({ expand }) => ({ expand: !expand }));
  };

  private readonly formatStockItemValue = (cell: TableCell): Shown =>
    formatStockItemValue(cell, this.props.appliedPageName, this.values.country);

  private readonly getValueStyle = (cell: TableCell): TextStyle =>
    changeColor(this.formatStockItemValue(cell), cell, this.props.appliedPageName);

  private readonly formatStockLabelValue = (label: string): string =>
    (this.props.appliedPageName === 'transactions' && TRANSACTION_LABELS[label]) || label;

  private readonly customValueComponent = (
    cell: TableCell,
    _containerStyle: StyleProp<ViewStyle>,
    textStyle: StyleProp<TextStyle>,
  ): ReactNode => {
    const { name = '', unit, type, value } = cell;
    if (name === 'Advance/Decline' && value) {
      const [advance, decline = ''] = String(value).split('/');
      return (
        <Text style={[textStyle, styles().advance]}>
          {advance}
          <Text style={styles().slash}>/</Text>
          <Text style={styles().decline}>{decline}</Text>
        </Text>
      );
    }
    if (/chart/i.test(name)) return <SparklineChart chartData={value as SparklineData} />;
    if (unit === 'value_label' && value) {
      const record = value as { value?: unknown; label?: string; label_color?: string };
      return (
        <Text style={textStyle}>
          {String(record.value ?? '')}{' '}
          <Text style={[styles().valueLabel, { color: getColor(record.label_color) }]}>
            {record.label ?? ''}
          </Text>
        </Text>
      );
    }
    if (type === 'iconCol' && value) {
      const textAlign = StyleSheet.flatten(textStyle)?.textAlign;
      return (
        <HistoryIcon
          url={String(value)}
          label={name}
          align={textAlign as ColumnAlign}
          navigation={this.props.navigation}
        />
      );
    }
    return null;
  };

  private readonly customItemComponent = (
    cell: TableCell,
    containerStyle: StyleProp<ViewStyle>,
    align: ColumnAlign,
  ): ReactNode => {
    const { high, low, ltp, changeP, name } = cell;
    const data = (
      high || low || ltp
        ? { high, low, currentPrice: ltp, changePercent: changeP, name }
        : cell.value
    ) as RangeData;
    return (
      <View style={containerStyle}>
        <HighLowIndicatorChart data={data} itemPositionStyles={align} />
      </View>
    );
  };

  private renderCodeRow() {
    const { hideStockCodeAndJQX, preventOverView, navigation } = this.props;
    const { values } = this;
    const { stockMetaData } = values;
    if (hideStockCodeAndJQX && !stockMetaData) return null;
    const code = values.NSEcode || values.BSEcode;
    const hasScore = Boolean(values.d_value || values.v_value || values.m_value);
    return (
      <View style={styles().codeRow}>
        {!!code && (
          <Tappable
            accessibilityRole="link"
            accessibilityLabel={code}
            hitSlop={5}
            disabled={preventOverView || isMutualFund(values.page_type)}
            onPress={this.gotoStockDetails}
          >
            <Text style={styles().code} numberOfLines={1} ellipsizeMode="tail">
              {code}
            </Text>
          </Tappable>
        )}
        <View style={styles().flags}>
          {stockMetaData && (
            <RenderStockInsight
              stockMetaData={stockMetaData}
              stockId={values.stock_id}
              navigation={navigation}
            />
          )}
        </View>
        {hasScore && !hideStockCodeAndJQX && renderJQX(values)}
      </View>
    );
  }

  private renderAdded() {
    const { addedPrice, addedDate, daysSinceAdded, country } = this.values;
    const symbol = getCountryConfigByCode(country || 'IND').symbol || countryCurrencyConfig.symbol;
    const price = priceFormatter(addedPrice);
    const date = getFormattedDateMmmDdYy(addedDate);
    return (
      <Text style={styles().added}>
        {addedPrice && addedDate
          ? `Added @ ${symbol}${price} on ${date} (${daysSinceAdded ?? ''})`
          : ''}
      </Text>
    );
  }

  private renderStockName() {
    const { stockNameLines = 1, relatedPortfolio, amountStatusWithDate } = this.props;
    const { values } = this;
    const name = values.full_name ?? values.get_full_name;
    const { monthChangeInSharesP: change, extraInfo } = values;
    return (
      <View style={styles().header}>
        {this.renderCodeRow()}
        <View style={styles().nameRow}>
          <Tappable
            accessibilityRole="link"
            accessibilityLabel={name}
            accessibilityActions={[{ name: this.state.expand ? 'collapse' : 'expand' }]}
            onAccessibilityAction={this.onPress}
            hitSlop={10}
            style={styles().nameArea}
            onPress={this.gotoStockDetails}
          >
            <Text style={styles().name} numberOfLines={stockNameLines} ellipsizeMode="tail">
              {name}
            </Text>
            <Image source={icons.rightVSmallChevron} style={styles().chevron} />
          </Tappable>
          {relatedPortfolio && (
            <Text style={styles().portfolio} numberOfLines={1}>
              {values.portfolio}
            </Text>
          )}
          {toNumber(change) > 0 && <Image source={icons.qtyAdded} style={styles().quantity} />}
          {toNumber(change) < 0 && <Image source={icons.qtySold} style={styles().quantity} />}
        </View>
        {change === 'New' && <Text style={styles().badge}>New Addition</Text>}
        {amountStatusWithDate && this.renderAdded()}
        {!!extraInfo && (
          <Text style={styles().extraInfo} numberOfLines={1} ellipsizeMode="tail">
            {extraInfo}
          </Text>
        )}
      </View>
    );
  }

  // One function for the life of the card: new callbacks of the caller draw no button row again.
  private readonly showAlerts = () => this.props.showAlerts?.(this.props.stock);
  private readonly showPortfolio = () => this.props.showPortfolio?.(this.props.stock);
  private readonly showWatchlist = () => this.props.showWatchlist?.(this.props.stock);

  private renderFooter() {
    const { children, alertBtnActive, portfolioActive, watchlistBtnState } = this.props;
    return (
      children ?? (
        <StockActionsView
          stock={this.values.stock_id}
          showAlerts={this.showAlerts}
          showPortfolio={this.showPortfolio}
          showWatchlist={this.showWatchlist}
          alertActive={alertBtnActive ?? false}
          portfolioActive={portfolioActive ?? false}
          watchlistBtnState={watchlistBtnState}
          mainContainerStyle={styles().actions}
          containerStyle={styles().actionBar}
        />
      )
    );
  }

  override render() {
    const { stock, appliedPageName } = this.props;
    const { expand } = this.state;
    const all = stock.array ?? [];
    const cells = appliedPageName === 'transactions' ? modifyEntities(all) : removeStockName(all);
    return (
      // A screen reader finds the buttons inside of the card, and its unfolding on the name.
      <Pressable
        accessible={false}
        accessibilityRole="summary"
        accessibilityLabel={this.values.full_name ?? this.values.get_full_name}
        style={styles().card}
        onPress={this.onPress}
      >
        {this.renderStockName()}
        <GridTable
          data={expand ? cells : cells.slice(0, COLLAPSED_CELLS)}
          addBottomGap={expand}
          formatStockItemValue={this.formatStockItemValue}
          getValueStyle={this.getValueStyle}
          formatStockLabelValue={this.formatStockLabelValue}
          renderCustomValueComponent={this.customValueComponent}
          renderCustomItemComponent={this.customItemComponent}
        >
          {expand && this.renderFooter()}
        </GridTable>
      </Pressable>
    );
  }
}

interface HistoryIconProps {
  url: string;
  label: string;
  align: ColumnAlign;
  navigation?: RouteOpener | null;
}

const PLACES = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

/** Opens the page behind a cell on a sheet. */
function HistoryIcon({ url, label, align, navigation }: HistoryIconProps) {
  const sheet = useRef<BottomSheetWebviewHandle>(null);
  return (
    <View style={{ alignItems: PLACES[align] }}>
      <Tappable
        accessibilityRole="button"
        accessibilityLabel={label}
        hitSlop={10}
        onPress={() => sheet.current?.openSheet()}
      >
        <Image source={icons.historyDual} style={styles().history} />
      </Tappable>
      <BottomSheetWebview ref={sheet} url={url} navigation={navigation ?? undefined} />
    </View>
  );
}

const styles = themed(() => {
  const radius = wp(2.13);
  return StyleSheet.create({
    card: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: radius,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    header: { padding: wp(4.27), paddingBottom: hp(1.97) },
    codeRow: { flexDirection: 'row', alignItems: 'center' },
    code: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      marginRight: wp(2.13),
    },
    flags: { flex: 1, flexDirection: 'row' },
    nameRow: { flexDirection: 'row', alignItems: 'center', marginTop: hp(0.49) },
    nameArea: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, marginRight: 'auto' },
    name: { ...typographyStyles.medium[18], color: newColors.ACCENT_BLUE, flexShrink: 1 },
    chevron: {
      width: wp(3.2),
      height: wp(3.2),
      marginLeft: wp(1.07),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    portfolio: {
      ...typographyStyles.medium[15],
      color: newColors.GREYSCALE_100,
      // A short name stays whole beside a long one of the stock.
      flexShrink: 0,
      maxWidth: '40%',
      marginLeft: wp(2.13),
      textAlign: 'right',
    },
    quantity: { width: wp(4.27), height: wp(4.27), marginLeft: wp(2.13), resizeMode: 'contain' },
    badge: {
      ...typographyStyles.medium[10],
      alignSelf: 'flex-start',
      color: newColors.ACCENT_DARK_PINK,
      backgroundColor: newColors.ACCENT_DARK_PINK_10,
      borderRadius: 5,
      overflow: 'hidden',
      paddingHorizontal: wp(2.13),
      paddingVertical: hp(0.49),
      marginTop: hp(0.49),
    },
    added: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_80, marginTop: hp(0.49) },
    extraInfo: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      marginTop: hp(0.49),
    },
    advance: { ...typographyStyles.medium[15], color: newColors.ACCENT_GREEN },
    slash: { color: newColors.GREYSCALE_80 },
    decline: { color: newColors.ACCENT_RED },
    valueLabel: { textTransform: 'capitalize' },
    history: { width: wp(5.33), height: wp(5.33), resizeMode: 'contain' },
    actions: { marginTop: hp(1.23) },
    actionBar: { borderBottomRightRadius: radius },
  });
});
