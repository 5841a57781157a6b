/*
 * Shows a stock's bullish and bearish candlestick patterns side by side, one card for each group
 * with a pressable row per pattern. Both cards come from one drawing function and differ in title,
 * wording, icon and tint. A press stores the pattern in state and opens the detail sheet through
 * its ref. The sheet is mounted once below the cards and serves both of them, taking the stored
 * pattern as its data.
 */
import { memo, useRef, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { Card } from '../Section';
import type { CandlestickPattern, StockTechnicalData } from '../stockMappers';
import { AnalysisBlock } from './AnalysisBlock';
import { type CandlestickDetailHandle, StockCandlestickDetail } from './StockCandlestickDetail';
import { technicalInfos } from './technicalInfos';

interface ActiveCandlesticksProps {
  data: StockTechnicalData['candlesticks'];
}

/** The patterns that the last days' candles form. */
export const ActiveCandlesticks = memo(({ data }: ActiveCandlesticksProps) => {
  const styles = themedStyles();
  const sheet = useRef<CandlestickDetailHandle>(null);
  // Undefined until the first press, so the sheet is first rendered without a pattern. Nothing
  // here clears it again.
  const [selected, setSelected] = useState<CandlestickPattern>();
  // The new state reaches the sheet with the next render, so show() runs while the sheet still has
  // the previous pattern as its prop.
  const openBottomSheet = (pattern: CandlestickPattern) => {
    setSelected(pattern);
    sheet.current?.show();
  };

  // Called as a function and not used as a component, so it shares the styles and the press
  // handler of this render. Rows are keyed by index, so two patterns of the same name don't clash.
  const drawPatterns = (
    title: string,
    word: string,
    patterns: readonly CandlestickPattern[],
    icon: typeof icons.info,
    backgroundColor: string,
  ) => (
    <Card style={styles.card}>
      <Text style={styles.title}>{title}</Text>
      {patterns.length === 0 && <Text style={styles.none}>{`No active ${word} candlesticks`}</Text>}
      {patterns.map((pattern, index) => (
        <Tappable
          key={index}
          style={[styles.pattern, { backgroundColor }]}
          accessibilityRole="button"
          accessibilityLabel={`About ${pattern.name}`}
          onPress={() => openBottomSheet(pattern)}
        >
          <Image source={icon} style={styles.icon} />
          <Text style={styles.name}>{pattern.name}</Text>
        </Tappable>
      ))}
    </Card>
  );

  return (
    <AnalysisBlock title="Active Candlesticks" infoList={technicalInfos.candleSticks}>
      <View style={styles.cards}>
        {drawPatterns(
          'Bullish Pattern',
          'bullish',
          data.bullish,
          icons.info,
          newColors.ACCENT_GREEN_10,
        )}
        {drawPatterns(
          'Bearish Pattern',
          'bearish',
          data.bearish,
          icons.infoSingle,
          newColors.ACCENT_RED_10,
        )}
      </View>
      <StockCandlestickDetail ref={sheet} data={selected} />
    </AnalysisBlock>
  );
});

/**
 * Equal flex gives both cards the same width, however many patterns each holds; flexShrink lets a
 * long name wrap beside the icon.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    cards: { flexDirection: 'row', columnGap: wp(2.13) },
    card: { flex: 1, padding: wp(3.2) },
    title: { ...typographyStyles.medium[13], color: newColors.GREYSCALE_100 },
    none: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: hp(1) },
    pattern: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      marginTop: hp(1),
      padding: wp(2.13),
      borderRadius: 4,
    },
    icon: { width: wp(4.27), height: wp(4.27), marginRight: wp(1.6), resizeMode: 'contain' },
    name: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100, flexShrink: 1 },
  }),
);
