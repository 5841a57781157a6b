/*
 * Shows one of three server pages about a stock, picked by pills. The page comes from a link's
 * parameters while that link decides the pill, and otherwise from the addresses the server gave
 * for the stock. A press is remembered together with the route parameters it was made under, so
 * new parameters cancel it without an effect.
 */
import { type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WEBVIEW_BASE_URL } from '@/core/constants';
import { addressBelow } from '@/core/pageAddress';
import { FUTURES_STOCK_URL, OPTIONS_SCREENER_URL } from '@/core/request/endpoints';
import { hp } from '@/core/theme';
import type { StockRouteParams } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';
import { TabWebView } from '@/ui/host';
import { EmptyView, OptionPills, OptionPillsBg } from '@/ui/widgets';
import type { FnoWebviewUrls, StockTabProps } from './types';

const pills = ['Futures', 'Options', 'Builtup'] as const;
type Pill = (typeof pills)[number];

const pageKeys: Record<Pill, string> = {
  Futures: 'futures_url',
  Options: 'options_url',
  Builtup: 'builtup_url',
};

/** What a link calls the pills. */
const pillByRouteName: Record<string, Pill | undefined> = {
  futures: 'Futures',
  options: 'Options',
  builtup: 'Builtup',
};

/** The page that a link asks for, with the series and the stock that it names. */
function getLinkedPage(pill: Pill, params: StockRouteParams): string | undefined {
  const { seriesDate, builtupStr, stockId, stockCode, stockName } = params;
  const root = getServerWebviewUrl() + WEBVIEW_BASE_URL;
  switch (pill) {
    case 'Futures':
      // Without both a series and a stock there is no linked page, and `getFnoPage` falls back on
      // the stock's own.
      return seriesDate && stockId
        ? addressBelow(root + FUTURES_STOCK_URL, seriesDate, stockId)
        : undefined;
    case 'Options':
      return addressBelow(root + OPTIONS_SCREENER_URL, seriesDate, stockId, stockCode, stockName);
    case 'Builtup':
      return addressBelow(root + FUTURES_STOCK_URL, builtupStr, seriesDate, stockId);
  }
}

export function getFnoPage(
  pill: Pill,
  params: StockRouteParams | undefined,
  pages: FnoWebviewUrls = {},
): string | undefined {
  // The linked page wins. With `{ activepill: 'futures', stockId: 7 }` there is no series date, so
  // `futures_url` is used; if that is missing too, the result is undefined and the screen shows
  // its empty view.
  return (params && getLinkedPage(pill, params)) || pages[pageKeys[pill]];
}

/** The server's pages about a stock's futures and options, one at a time. */
export default function FnOStockScreen(
  props: StockTabProps & { ref?: Ref<{ loadWebview: () => void }> },
) {
  const { ref, route, isSelected, webviewUrls, navigation, toolbarStateHandler } = props;
  const { params } = route;
  /** A pill that was pressed shows the stock's own page, until another link is followed. */
  const [pressed, setPressed] = useState<{ pill: Pill; under: typeof params }>();
  // Forgetting the press brings back the pill and page of the link, or Futures without one.
  useImperativeHandle(ref, () => ({ loadWebview: () => setPressed(undefined) }), []);
  // Must stay below the hooks, which have to run in every drawing. The press outlasts a time in
  // which the tab is not selected.
  if (!isSelected) return null;

  // Compared by identity: a new params object ends the press even if its contents are equal.
  const chosen = pressed?.under === params ? pressed?.pill : undefined;
  const named = params?.activepill;
  // A name that belongs to no pill, such as 'sast', ends at Futures.
  const pill = chosen ?? pillByRouteName[named ?? ''] ?? 'Futures';
  // The parameters count only while a link names a pill and none was pressed. After a link to
  // options with a series, pressing Futures gives `futures_url`, not the futures of that series.
  const url = getFnoPage(pill, chosen || !named ? undefined : params, webviewUrls);
  return (
    <View style={styles.fill}>
      <OptionPillsBg height={hp(16.75)} />
      <OptionPills
        options={pills}
        selectedOption={pill}
        onOptionSelection={(next) => setPressed({ pill: next as Pill, under: params })}
        containerStyle={{ marginVertical: hp(2) }}
      />
      {url ? (
        <TabWebView key={pill} url={url} navigation={navigation} onScroll={toolbarStateHandler} />
      ) : (
        <View style={styles.fill}>
          <EmptyView heading="No Data Available" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
