import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { ListLoader, useLoader } from '@/core/load';
import { mapHeadersData } from '@/core/mapping';
import { GET_CUSTOM_PARAMETER_URL } from '@/core/request/endpoints';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, StockCardValues, TableColumn, TableRow, TabRouteParams } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { renderJQX } from '@/ui/display';
import { type HostedTabProps, TabHost } from '@/ui/host';
import { LoadList } from '@/ui/widgets';
import { Divider } from '../Divider';
import { hasPage, openStock } from '../openStock';
import type { AlertsNavigation } from '../types';
import { PARTS, RUN_PARTS } from './parts';

interface RunParams extends TabRouteParams {
  screenPk?: Id;
  screenerName?: string;
  /** The keys of the run's stocks. */
  entries?: Id[];
  exits?: Id[];
  active?: Id[];
}

interface Props {
  navigation: AlertsNavigation;
  route: { params?: RunParams };
}

const ACTIVE = 2;

/** The stocks that came into a screener at one run, those that left it, and those in it. */
export default class ScreenerHistoryDetailScreen extends TabHost<string, Props> {
  private readonly params = this.props.route.params ?? {};
  private readonly lists = [this.params.entries, this.params.exits, this.params.active].map(
    (list) => list ?? [],
  );
  private readonly tabs = PARTS.map((part, place) => ({
    name: `${part} (${this.lists[place].length})`,
    icon: RUN_PARTS[part].picture,
  }));

  protected override getTabTable() {
    return this.tabs;
  }

  protected override getToolbar() {
    return { title: this.params.screenerName ?? '', backButton: true };
  }

  protected override getOpeningTab() {
    return ACTIVE;
  }

  protected override getTabOptions() {
    return { analyticsParams: () => ({ screenPk: this.params.screenPk ?? '' }) };
  }

  protected override drawTab(title: string, { ref: _, ...page }: HostedTabProps) {
    const place = this.tabs.findIndex(({ name }) => name === title);
    return <RunStocks {...page} stocks={this.lists[place]} navigation={this.props.navigation} />;
  }
}

const COLUMNS = ['get_full_name', 'd_color', 'v_color', 'm_color'];

interface StocksBody {
  tableHeaders?: TableColumn[];
  tableData?: TableRow[];
  /** The server leaves out what is beyond its limit, and says so. */
  isCurtailed?: boolean;
  curtailMsg?: string;
}

interface RunStocksProps extends Omit<HostedTabProps, 'ref'> {
  stocks: Id[];
  navigation: AlertsNavigation;
}

function RunStocks(props: RunStocksProps) {
  const { isSelected, baseRef, toolbarStateHandler, stocks, navigation } = props;
  const loader = useLoader(
    () =>
      new ListLoader<Id[], StockCardValues, { note?: string }>({
        request: ({ question: stockPkList, server }) =>
          server<StocksBody | undefined>(
            {
              path: GET_CUSTOM_PARAMETER_URL,
              method: POST_METHOD,
              fields: { stockPkList, columns: COLUMNS },
            },
            ({ body }) => ({
              rows: mapHeadersData(body?.tableHeaders, body?.tableData),
              note: body?.isCurtailed ? body.curtailMsg : undefined,
            }),
          ),
        host: () => baseRef,
        onAnswer: ({ note }) => {
          if (note) baseRef.showToast(note);
        },
      }),
  );
  // A tab whose load has failed tries again when it is next chosen.
  useEffect(() => {
    if (isSelected && !loader.value) loader.load(stocks);
  }, [isSelected, loader, stocks]);
  if (!isSelected) return null;
  return (
    <LoadList
      loader={loader}
      renderItem={({ item }) => (
        <Tappable
          style={({ pressed }) => [styles().row, pressed && styles().pressed]}
          disabled={!hasPage(item)}
          accessibilityRole="link"
          accessibilityLabel={item.full_name}
          onPress={() => openStock(navigation, item)}
        >
          <Text style={styles().name}>{item.full_name}</Text>
          {renderJQX(item)}
        </Tappable>
      )}
      ItemSeparatorComponent={Divider}
      empty={{
        imageSrc: require('@/assets/icons/alerts/screener-alert.png'),
        heading: 'No Data Available',
      }}
      onScroll={toolbarStateHandler}
      underMenu
    />
  );
}

const styles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1.4),
      backgroundColor: colors.white,
    },
    pressed: { opacity: 0.6 },
    name: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginRight: wp(3.2),
    },
  }),
);
