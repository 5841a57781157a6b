/*
 * Loads the screeners' rows and the user's own rows with two loaders and merges them into one
 * list. A call of getData from outside starts the first loader, and its answer loads or renews the
 * second, so the own cards follow the rows that they belong to. Guests get an empty answer there,
 * and invitations are added to their rows on drawing instead.
 */
import { type Ref, useImperativeHandle, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { ListLoader, Loader, useLoader, useLoadState } from '@/core/load';
import { getStocksCardData } from '@/core/services/market';
import { type RootState, store } from '@/core/store';
import { loadIndicesCards } from '@/core/store/loaders';
import { hp, themed, wp } from '@/core/theme';
import { DashboardIndicesCard } from '@/ui/display';
import { LoadList, NoMatchView, useStoreValue } from '@/ui/widgets';
import type { MarketTabProps } from '../types';
import { type CardRow, isNamed, joinOwnCards, withInvitations } from './cardRows';
import { StockList } from './StockList';

/** The rows on screen come to rest before the user's own cards join them. */
const JOIN_MS = 500;

const selectQuotes = ({ market }: RootState) => market.niftySensex;

/** The headline indices, and what the server's screeners find in each stock group. */
export default function StocksScreen({
  ref,
  isSelected,
  baseRef,
  navigation,
  countryCode,
  userState: { isGuestUser },
  toolbarStateHandler,
}: MarketTabProps & { ref?: Ref<{ getData: () => void }> }) {
  const quotes = useStoreValue(selectQuotes);

  const own = useLoader(
    () =>
      new Loader<void, CardRow[]>({
        request: ({ session, answer, fail }) => {
          // Answered without a request. The empty list still counts as a value, so the next round
          // renews it rather than loading it anew.
          if (session.isGuestUser) {
            answer([]);
            return;
          }
          const { baseURL, appToken, userToken } = session;
          getStocksCardData(baseURL, appToken, userToken, 'userdata', ({ stockList }) => {
            // An empty list is an answer too; only a missing one fails, and it does so without the
            // delay.
            if (stockList) setTimeout(() => answer(stockList), JOIN_MS);
            else fail();
          });
        },
      }),
  );

  const cards = useLoader(() => {
    // Kept in a variable because its own request reads the rows that it already holds.
    const loader = new ListLoader<void, CardRow>({
      request: ({ session: { baseURL, appToken, userToken }, answer, fail }) => {
        store.dispatch(
          loadIndicesCards(baseURL, appToken, userToken, 'indicesdata/v3', ({ indicesData }) => {
            // Missing data is a failure, but an empty list keeps the rows that are there, handed
            // over as a new array.
            if (!indicesData) fail();
            else
              answer({
                rows: indicesData.stockList.length ? indicesData.stockList : [...loader.rows],
              });
          }),
        );
      },
      host: () => baseRef,
      // Those that are there would pass for as new as these rows if their request failed once.
      onAnswer: () => (own.value ? own.renew() : own.load()),
      isOfToday: true,
    });
    return loader;
  });
  useImperativeHandle(ref, () => ({ getData: () => cards.load() }), [cards]);

  const rows = useLoadState(cards).value?.rows;
  const ownRows = useLoadState(own).value;
  // Nameless rows are dropped only after the join. Rows without a screener key are matched by
  // position, so dropping one earlier would move the own cards of the rows below it up to the
  // wrong row.
  const shown = useMemo(
    () => rows && joinOwnCards(rows, ownRows ?? []).filter(isNamed),
    [rows, ownRows],
  );

  // Memoised so that the list gets the same draw function until something it uses changes.
  // Invitations are added here, which leaves the joined rows without them.
  const drawRow = useMemo(() => {
    const actions = { navigation, isGuest: isGuestUser, showLogin: baseRef.showLogin };
    return ({ item }: { item: CardRow }) => (
      <StockList
        data={isGuestUser ? withInvitations(item) : item}
        countryCode={countryCode}
        {...actions}
      />
    );
  }, [navigation, isGuestUser, countryCode, baseRef]);

  // Stands below all the hooks, since React needs them to run in the same order whether the tab is
  // selected or not.
  if (!isSelected) return null;
  return (
    <LoadList
      loader={cards}
      rows={shown}
      renderItem={drawRow}
      empty={<NoMatchView message="No Results found" />}
      onScroll={toolbarStateHandler}
      initialNumToRender={2}
      underMenu
      contentContainerStyle={styles().content}
      ListHeaderComponent={
        quotes.length > 0 ? (
          <DashboardIndicesCard
            dashboard={quotes}
            navigation={navigation}
            cardStyle={styles().quote}
          />
        ) : undefined
      }
    />
  );
}

const styles = themed(() =>
  StyleSheet.create({
    content: { paddingTop: hp(1.97) },
    quote: { width: wp(45) },
  }),
);
