import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { PIXEL_IMG } from '@/core/constants';
import { APIDataFormatter, getPriceChangeObj } from '@/core/format';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { renderJQX } from '@/ui/display';
import type { NewsItem } from '../types';

export type StockInfoData = Pick<
  NewsItem,
  'stockName' | 'pageType' | 'currentPrice' | 'dayChangeP' | 'dColor' | 'vColor' | 'mColor'
>;

const TRADED: readonly unknown[] = ['Equity', 'ETF', 'index'];

const isScore = (word: string | null | undefined): boolean => !!word && word !== 'invalid';

/** The stock or author of a story: name and scores, and a stock's price. */
export const StockInfo = memo(({ data }: { data: StockInfoData }) => {
  const { stockName, pageType, dColor, vColor, mColor } = data;
  return (
    <View>
      <View style={styles().row}>
        {[dColor, vColor, mColor].some(isScore) &&
          renderJQX(
            {
              d_color: dColor ?? undefined,
              v_color: vColor ?? undefined,
              m_color: mColor ?? undefined,
            },
            styles().scores,
          )}
        <Text style={styles().name} numberOfLines={1}>
          {stockName}
        </Text>
      </View>
      {TRADED.includes(pageType) && <Price {...data} />}
    </View>
  );
});

function Price({ currentPrice, dayChangeP }: StockInfoData) {
  const change = APIDataFormatter('day_changeP', dayChangeP);
  const isKnown = change !== ' - ';
  const { color, icon } = getPriceChangeObj(dayChangeP, true);
  return (
    <View style={styles().row}>
      <Text style={styles().price}>
        {(currentPrice ?? '') !== '' && APIDataFormatter('currentPrice', currentPrice)}
      </Text>
      {isKnown && (
        <>
          {icon !== PIXEL_IMG && <Image source={icon} style={styles().arrow} />}
          <Text style={[styles().change, { color }]}>{` ${change}`}</Text>
        </>
      )}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    scores: { marginRight: 3 },
    name: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE, flexShrink: 1 },
    price: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100 },
    arrow: { width: wp(2.13), height: wp(2.13), marginLeft: wp(1.6), resizeMode: 'contain' },
    change: { ...typographyStyles.medium[12] },
  }),
);
