import { memo } from 'react';
import {
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { pageType } from '@/core/constants';
import { getJQXBackgroundColor } from '@/core/format';
import { newColors, themed, typographyStyles } from '@/core/theme';
import type {
  Id,
  RouteOpener,
  StockCardValues,
  StockFlag,
  StockMetaData,
  StockRouteParams,
} from '@/core/types';
import { handleUrl } from '@/core/utils';
import { Tappable } from '@/platform/tappable';

/** The three dots of a stock's score; the parts' values are never shown, only their colours. */
export const renderJQX = (
  { d_color, v_color, m_color }: StockCardValues,
  style?: StyleProp<ViewStyle>,
) => (
  <View style={[styles().dots, style]}>
    <View style={getJQXBackgroundColor(d_color)} />
    <View style={getJQXBackgroundColor(v_color)} />
    <View style={getJQXBackgroundColor(m_color)} />
  </View>
);

const FLAGS_SHOWN = 2;
/** The flags are low, so a thumb may miss them by this much. */
const FLAG_REACH = { top: 8, bottom: 8 };

interface StockFlagsProps {
  flags?: readonly StockFlag[] | null;
  flagStyle: StyleProp<TextStyle>;
  /** Of a flag that is neither positive nor negative. */
  otherColor: string;
  navigation?: RouteOpener | null;
  style?: StyleProp<ViewStyle>;
}

const flagColor = (word: string | undefined, otherColor: string): string => {
  if (word === 'positive') return newColors.ACCENT_GREEN;
  return word === 'negative' ? newColors.ACCENT_RED : otherColor;
};

/** The first insights on a stock, each with a page to open. */
export function StockFlags({ flags, flagStyle, otherColor, navigation, style }: StockFlagsProps) {
  const known: readonly StockFlag[] = Array.isArray(flags) ? flags.filter(Boolean) : [];
  if (known.length === 0) return null;
  return (
    <View style={style}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles().flagsReach}
        contentContainerStyle={styles().flagsContent}
      >
        {known.slice(0, FLAGS_SHOWN).map(({ label, color, urlWithDomain }, index) => (
          <Tappable
            key={index}
            accessibilityRole="link"
            accessibilityLabel={label}
            disabled={!urlWithDomain}
            hitSlop={FLAG_REACH}
            onPress={() => handleUrl(urlWithDomain, navigation)}
          >
            <Text style={[flagStyle, { color: flagColor(color, otherColor) }]}>{label}</Text>
          </Tappable>
        ))}
      </ScrollView>
    </View>
  );
}

interface StockInsightProps {
  stockMetaData?: StockMetaData | null;
  stockId?: Id;
  navigation?: RouteOpener | null;
}

/** The flags as cards show them. */
export const RenderStockInsight = memo(({ stockMetaData, navigation }: StockInsightProps) => (
  <StockFlags
    flags={stockMetaData?.flagData}
    flagStyle={styles().flag}
    otherColor={newColors.ACCENT_ORANGE_1}
    navigation={navigation}
    style={styles().flags}
  />
));

export const isMutualFund = (type: unknown): boolean =>
  type === 'Mutual Funds' || Number(type) === pageType.PT_MF;

/** Each tap opens a page of its own, also on a stock that already stands below. */
export function gotoStockDetails(
  navigation: RouteOpener | null | undefined,
  isFund: boolean,
  params: StockRouteParams,
): void {
  navigation?.push?.(isFund ? 'MutualFund' : 'Stocks', params);
}

const styles = themed(() =>
  StyleSheet.create({
    dots: { flexDirection: 'row', alignItems: 'center' },
    flags: { flex: 1, marginRight: 3 },
    // A scrolled row cuts off whatever reaches beyond it.
    flagsReach: { marginTop: -FLAG_REACH.top, marginBottom: -FLAG_REACH.bottom },
    flagsContent: { paddingTop: FLAG_REACH.top, paddingBottom: FLAG_REACH.bottom },
    flag: {
      ...typographyStyles.regular[10],
      backgroundColor: newColors.GREYSCALE_40,
      borderRadius: 5,
      overflow: 'hidden',
      paddingHorizontal: 5,
      paddingVertical: 3,
      marginRight: 3,
    },
  }),
);
