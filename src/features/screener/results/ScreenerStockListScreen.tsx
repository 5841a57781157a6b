import { memo, type ReactElement, type Ref, useCallback, useImperativeHandle, useRef } from 'react';
import { LOGIN_SIGNUP } from '@/core/constants';
import { useLoader, useLoadState } from '@/core/load';
import type { RootState } from '@/core/store';
import type { CountryScreenConfig, RouteOpener, TableCell, TableColumn } from '@/core/types';
import type { ScreenHost } from '@/ui/host';
import { useLatest } from '@/ui/host/session';
import {
  CurrencyDisclaimer,
  type Emptiness,
  LoadList,
  type ScrollEvent,
  SortingPills,
  useStoreValue,
} from '@/ui/widgets';
import type { ScreenerInfo } from '../types';
import { ResultCard } from './ResultCard';
import { ResultNotices } from './ResultNotices';
import { ResultTable } from './ResultTable';
import { makeResultsLoader, nextSorting, type ResultRow, type Universe } from './resultsLoader';

export interface ResultListHandle {
  /** Loads the first page, unless the list holds the results for the present filter. */
  getData(): void;
}

export interface ResultListProps extends Universe {
  ref?: Ref<ResultListHandle>;
  filterId: number;
  isSelected: boolean;
  baseRef: ScreenHost;
  toolbarStateHandler: (event: ScrollEvent) => void;
  /** Gets what the server says about the screener, with each first page. */
  updateScreenerInfo: (screen: ScreenerInfo) => void;
  countryConfig?: CountryScreenConfig;
  navigation?: RouteOpener;
}

/** Scrolling brings so many further pages, a button the rest. */
const PAGES_BY_SCROLL = 3;
const END = "That's all folks!";

const NO_CELLS: TableCell[] = [];

const stockKey = ({ obj }: ResultRow): string => String(obj.stock_id);

const isTableOf = ({ app }: RootState) => app.isTableViewSelected;
const isGuestOf = ({ user }: RootState) => user.isGuestUser;

/** What a screener finds in one universe, as cards or as a table. */
export const ScreenerStockListScreen = memo((props: ResultListProps) => {
  const { ref, isSelected, baseRef, countryConfig, navigation, toolbarStateHandler } = props;
  const isTable = useStoreValue(isTableOf);
  const isGuest = useStoreValue(isGuestOf);
  const latest = useLatest(props);
  const loader = useLoader(() =>
    makeResultsLoader({
      getUniverse: () => latest.current,
      host: () => latest.current.baseRef,
      onAnswer: (screen) => latest.current.updateScreenerInfo(screen),
    }),
  );
  useImperativeHandle(
    ref,
    () => ({
      getData: () => {
        const { filterId } = latest.current;
        const { question, value, running } = loader.getState();
        const isThere = question?.filterId === filterId && (value || running);
        if (!isThere) loader.load({ filterId });
      },
    }),
    [loader, latest],
  );

  const { question, value, running } = useLoadState(loader);
  // While another order is on its way its mark shows, and returns if it does not come.
  const sorting = (running && question?.sorting) || value?.sorting;
  const sort = ({ unique_name }: TableColumn) => {
    if (unique_name && question) {
      loader.turn({ ...question, sorting: nextSorting(sorting, unique_name) });
    }
  };

  const cells = value?.rows[0]?.array ?? NO_CELLS;
  const sortedCell = cells.find(({ unique_name }) => unique_name === sorting?.by) ?? cells[0];
  const empty: Emptiness = {
    imageSrc: require('@/assets/icons/no-match-grey.png'),
    heading: isGuest ? LOGIN_SIGNUP : 'No Results found',
  };
  const notices = value && <ResultNotices screen={value.screen} />;
  const disclaimer = !!value?.rows.length && <CurrencyDisclaimer countryConfig={countryConfig} />;
  const drawCard = useCallback(
    ({ item, index }: { item: ResultRow; index: number }) => (
      <ResultCard stock={item} index={index} host={baseRef} navigation={navigation} />
    ),
    [baseRef, navigation],
  );

  // Out of sight, a tab stays as it was: whatever changes meanwhile is drawn when it is shown again.
  const drawn = useRef<ReactElement | null>(null);
  if (isSelected) {
    drawn.current = isTable ? (
      <ResultTable
        loader={loader}
        pagesByScroll={PAGES_BY_SCROLL}
        end={END}
        empty={empty}
        header={
          <>
            {notices}
            {disclaimer}
          </>
        }
        sorting={sorting}
        onSort={sort}
        onScroll={toolbarStateHandler}
        countryConfig={countryConfig}
        navigation={navigation}
      />
    ) : (
      <LoadList
        // Another order begins at its top, with the few cards that show there.
        key={value?.sorting && `${value.sorting.by} ${value.sorting.order}`}
        loader={loader}
        pagesByScroll={PAGES_BY_SCROLL}
        end={END}
        empty={empty}
        underMenu
        keyExtractor={stockKey}
        initialNumToRender={3}
        onScroll={toolbarStateHandler}
        renderItem={drawCard}
        ListHeaderComponent={
          <>
            {notices}
            {cells.length > 0 && (
              <SortingPills
                data={cells}
                selectedSortingPill={sortedCell?.name}
                isAscendingOrder={sorting?.order === 'ASC'}
                handleSortingPillPress={sort}
              />
            )}
            {disclaimer}
          </>
        }
      />
    );
  }
  return drawn.current;
});
