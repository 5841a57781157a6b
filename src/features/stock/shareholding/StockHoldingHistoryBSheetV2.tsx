import { memo, type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { os } from '@/platform/device';
import { BottomSheet, SheetFrame, type SheetHandle, SVScrollView } from '@/ui/widgets';
import type { CategoryHistoryRow } from './categoryHistory';

export interface CategoryHistoryHandle {
  open(): void;
}

export interface StockHoldingHistoryBSheetV2Props {
  ref?: Ref<CategoryHistoryHandle>;
  data?: readonly CategoryHistoryRow[];
  /** The category. */
  holderName?: string;
  /** The stock's name or code. */
  stockCode?: string;
}

/** How much of a stock one category of holders held, period by period. */
export const StockHoldingHistoryBSheetV2 = memo((props: StockHoldingHistoryBSheetV2Props) => {
  const { ref, data = [], holderName = '', stockCode = '' } = props;
  const styles = themedStyles();
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open() }), []);
  return (
    <BottomSheet ref={sheet} height={os === 'ios' ? '87%' : '92%'}>
      <SheetFrame
        title={`Historical shareholding details for ${stockCode}`}
        titleLines={3}
        onClose={() => sheet.current?.close()}
      >
        {data.length > 0 ? (
          <SVScrollView bounces={false} showsVerticalScrollIndicator={false}>
            {data.map(({ month, holdingPercent }, index) => (
              <View key={index} style={[styles.row, index === data.length - 1 && styles.lastRow]}>
                <Text style={styles.month}>{month}</Text>
                <View style={styles.holding}>
                  <Text style={styles.holder}>{holderName}</Text>
                  <Text style={styles.percent}>{`${holdingPercent ?? ' - '}% `}</Text>
                </View>
              </View>
            ))}
          </SVScrollView>
        ) : (
          <NoHistory />
        )}
      </SheetFrame>
    </BottomSheet>
  );
});

export function NoHistory() {
  const styles = themedStyles();
  return (
    <View style={styles.nothing}>
      <Text style={styles.nothingText}>Holding history not found</Text>
    </View>
  );
}

export default StockHoldingHistoryBSheetV2;

const themedStyles = themed(() =>
  StyleSheet.create({
    row: {
      marginHorizontal: wp(4.27),
      paddingVertical: hp(1.48),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_10,
    },
    lastRow: { borderBottomColor: newColors.GREYSCALE_100_2 },
    month: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    holding: { flexDirection: 'row', alignItems: 'center', marginTop: hp(0.5) },
    holder: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginRight: wp(3.2),
    },
    percent: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    nothing: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: hp(14) },
    nothingText: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_80 },
  }),
);
