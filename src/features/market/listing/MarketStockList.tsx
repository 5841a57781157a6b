import { type Ref, useCallback, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { ListLoader, pageAfter, useLoader, useLoadState } from '@/core/load';
import { mapHeadersData } from '@/core/mapping';
import { SCREENER_STOCKS_URL, SCREENER_WATCHLIST_STOCKS_URL } from '@/core/request/endpoints';
import type { Id, RouteOpener, StockCardValues, StockTablePayload } from '@/core/types';
import { type ScreenHost, StockSheets } from '@/ui/host';
import type { StockSheetsHandle } from '@/ui/host/types';
import { LoadList, NoMatchView, type ScrollEvent } from '@/ui/widgets';
import { StockListHeader, StockListItem } from './StockListItem';

const STOCKS_PER_PAGE = 20;

interface MarketStockListProps {
  ref?: Ref<{ getData: () => void }>;
  /** The screener. */
  pk: Id;
  groupName: string;
  /** "user" for the user's own lists, "index" for the server's. */
  groupType: string;
  /** The group as its tab names it. */
  label: string;
  isSelected: boolean;
  baseRef: ScreenHost;
  navigation: RouteOpener;
  toolbarStateHandler: (event: ScrollEvent) => void;
}

/** What a screener finds in one stock group. */
export function MarketStockList({ ref, pk, groupName, groupType, ...props }: MarketStockListProps) {
  const { label, baseRef, navigation } = props;
  const isUsers = groupType === 'user';
  const sheets = useRef<StockSheetsHandle>(null);
  const stocks = useLoader(() => {
    const loader = new ListLoader<void, StockCardValues>({
      request: ({ next: pageNumber = 0, session, handler, server, answer }) => {
        if (isUsers && session.isGuestUser) {
          handler.showLogin?.();
          answer({ rows: [] });
          return;
        }
        server<StockTablePayload>(
          {
            path: isUsers ? SCREENER_WATCHLIST_STOCKS_URL : SCREENER_STOCKS_URL,
            method: POST_METHOD,
            fields: {
              screenpk: pk,
              groupType,
              groupName,
              perPageCount: STOCKS_PER_PAGE,
              pageNumber,
            },
          },
          ({ head, body }) => {
            const rows = mapHeadersData(body.tableHeaders, body.tableData);
            // An empty refresh is taken for a hiccup of the server's.
            if (rows.length === 0 && pageNumber === 0 && loader.value) return loader.value;
            return { rows, next: head.isNextPage ? pageAfter(pageNumber) : undefined };
          },
        );
      },
      host: () => baseRef,
      isOfToday: true,
      idOf: ({ stock_id }) => stock_id,
    });
    return loader;
  });
  useImperativeHandle(ref, () => ({ getData: () => stocks.load() }), [stocks]);

  const hasRows = Boolean(useLoadState(stocks).value?.rows.length);
  const drawStock = useCallback(
    ({ item }: { item: StockCardValues }) => (
      <StockListItem
        data={item}
        navigation={navigation}
        showWatchlist={(stock) => sheets.current?.showWatchlist(stock)}
      />
    ),
    [navigation],
  );

  if (!props.isSelected) return null;
  return (
    <View style={{ flex: 1 }}>
      <LoadList
        loader={stocks}
        renderItem={drawStock}
        empty={<NoMatchView message={`No matches from ${isUsers ? 'your ' : ''}${label}`} />}
        ListHeaderComponent={hasRows ? StockListHeader : undefined}
        onScroll={props.toolbarStateHandler}
        underMenu
      />
      <StockSheets ref={sheets} coverScreen />
    </View>
  );
}
