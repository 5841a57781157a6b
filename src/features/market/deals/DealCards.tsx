/*
 * Turns rows of bulk or block deals and of insider trades into the props of one shared card. Each
 * component formats its row's fields through `shown`, picks a colour for the transaction and hands
 * over the table's values as a function that the shared card calls while it draws. Both spread
 * their own props first, so what they set afterwards wins over anything of the same name. A press
 * on the stock's name ends in `openStock`.
 */
import { StyleSheet, Text } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import type { BulkDealRow, InsiderTradeRow } from '@/core/services/market';
import {
  colors,
  fontsize,
  newColors,
  themed,
  transTypeStyles,
  typographyStyles,
} from '@/core/theme';
import type { CountryScreenConfig, RouteOpener, StockIdentity } from '@/core/types';
import { type DealCardProps, TradesAndDealsCard } from './TradesAndDealsCard';

/**
 * The formatter gets the field's name beside the value. String() makes text of whatever it
 * returns, as the card splits, trims and compares it.
 */
const shown = (name: string, value: unknown): string => String(APIDataFormatter(name, value));

function openStock(
  navigation: RouteOpener | null | undefined,
  stock: StockIdentity,
  equityTab: string,
  more?: object,
): void {
  // Without a navigation or its `push` the press does nothing. An empty NSE code falls back to the
  // BSE one. Only an equity opens on the given tab, anything else on its overview; `more` comes
  // last and may override the rest.
  navigation?.push?.('Stocks', {
    stockId: stock.stock_id,
    stockName: stock.get_full_name,
    pageType: stock.page_type,
    stockCode: stock.NSEcode || stock.BSEcode,
    namespace: stock.page_type === 'Equity' ? equityTab : 'overview',
    ...more,
  });
}

/** A bulk or block deal. */
export function BulkDealCard(props: DealCardProps<BulkDealRow>) {
  const { stock, navigation } = props;
  // Only the exact text "Sell" is red; any other action, also a missing one, gets green.
  const isSale = stock.get_action_display === 'Sell';
  return (
    <TradesAndDealsCard
      {...props}
      dateString={shown('date', stock.date)}
      dealerName={shown('client_name', stock.client_name)}
      transactionType={stock.get_action_display}
      transactionTypeColor={isSale ? newColors.ACCENT_RED : newColors.ACCENT_GREEN}
      // With the blanks a missing kind is shown as such.
      stockMode={`${shown('get_deal_type_display', stock.get_deal_type_display)}  `}
      getStockValues={() => [
        [
          'Quantity',
          `${shown('quantity', stock.quantity)} ${stock.exchange ? `(${stock.exchange})` : ' - '}`,
        ],
        ['Price', shown('price', stock.price)],
        ['%Traded', shown('traded_percent', stock.traded_percent)],
      ]}
      renderValueComponent={({ value, style }) => {
        // "500 (NSE)" splits into "500" and the smaller "(NSE)". Without an exchange the text is
        // "500  - ", whose second piece is empty, so no unit is drawn.
        const [figure, unit] = value.split(' ');
        // The size goes last in the style array, after `figure`: a size that was already reduced
        // is kept, and a larger one is cut to fontsize[13].
        const fontSize = StyleSheet.flatten(style)?.fontSize ?? fontsize[13];
        return (
          <Text style={[style, styles().figure, { fontSize: Math.min(fontSize, fontsize[13]) }]}>
            {figure}
            {!!unit && <Text style={styles().unit}> {unit}</Text>}
          </Text>
        );
      }}
      gotoStockDetails={() => openStock(navigation, stock, 'deals')}
    />
  );
}

interface InsiderTradedCardProps extends DealCardProps<InsiderTradeRow> {
  countryConfig?: CountryScreenConfig;
}

/** An insider's trade, or the filing on a substantial change of a holding. */
export function InsiderTradedCard(props: InsiderTradedCardProps) {
  const { stock, navigation, countryConfig } = props;
  // Shown as it is, but trimmed and lower-cased to look up its colour: " Disposal " is found under
  // "disposal". A type without an entry, such as "Gift", is steel grey.
  const transactionType = shown('transaction_type_text', stock.transaction_type_text);
  return (
    <TradesAndDealsCard
      {...props}
      dateString={shown('report_date', stock.report_date)}
      dealerName={shown('actor', stock.actor)}
      tradeType={stock.get_sast_type_display === 'SAST' ? 'SAST' : 'Insider'}
      transactionType={transactionType}
      transactionTypeColor={
        transTypeStyles[transactionType.trim().toLowerCase()] ?? colors.steelGrey
      }
      stockMode={stock.mode}
      getStockValues={() => [
        ['Quantity', shown('holding_change', stock.holding_change)],
        ['Avg. Price', shown('average_price', stock.average_price)],
        ['%Traded', shown('holdingP_change', stock.holdingP_change)],
        ['Value', shown('transaction_value', stock.transaction_value)],
      ]}
      gotoStockDetails={() =>
        openStock(
          navigation,
          stock,
          countryConfig?.SUPERSTAR_BULK_AND_BLOCK_DEALS ? 'deals' : 'insider',
          { activepill: 'sast' },
        )
      }
    />
  );
}

const styles = themed(() =>
  StyleSheet.create({
    figure: { ...typographyStyles.medium[13], letterSpacing: 0 },
    unit: typographyStyles.medium[11],
  }),
);
