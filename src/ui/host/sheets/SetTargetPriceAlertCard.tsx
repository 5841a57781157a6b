import { StyleSheet, Text, View } from 'react-native';
import { calcPriceTargetPercentage } from '@/core/format';
import { hp, newColors, themed, typographyStyles } from '@/core/theme';
import type { SelectedStock } from '@/core/types';
import { firstNonEmpty, stockIdOf } from '../stock';
import { PriceCard, type PriceCardProps, type PriceUpdate } from './PriceCard';
import type { PriceTargetAlert, PriceTargetUpdate } from './stockAlertService';

interface SetTargetPriceAlertCardProps {
  stock: SelectedStock;
  /** Missing until the server has answered. */
  targets?: PriceTargetAlert;
  onSave: (update: PriceTargetUpdate, onFailure: () => void) => void;
  showToast: (text: string) => void;
}

/** The two target prices of a stock. */
export function SetTargetPriceAlertCard({
  stock,
  targets,
  onSave,
  showToast,
}: SetTargetPriceAlertCardProps) {
  const { currentPrice, day_low, day_high } = targets ?? {};
  const lastPrice = currentPrice ?? 0;
  const stockpk = stockIdOf(stock);

  const suggest = (percentage: number, isLower: boolean) =>
    calcPriceTargetPercentage(percentage, isLower, lastPrice).priceFormatted;
  const save = (update: PriceUpdate, onFailure: () => void) => {
    if (stockpk) onSave({ ...update, stockpk }, onFailure);
  };
  const shared: Pick<PriceCardProps, 'originalPrice' | 'onSwitchHandler' | 'showToast'> = {
    originalPrice: lastPrice,
    onSwitchHandler: save,
    showToast,
  };

  return (
    <View>
      <Text style={styles().heading}>
        {firstNonEmpty(stock, ['NSEcode', 'BSEcode', 'name', 'isin'])}
      </Text>
      <Text style={styles().lastPrice}>Last price: {currentPrice ?? '-'}</Text>
      {targets && (
        <>
          <PriceCard
            {...shared}
            title="Price Rises Above"
            value={suggest(targets.abovePercentage ?? 20, false)}
            selectedValue={targets.risesAboveprice ?? 0}
            minLimit={day_high || lastPrice || undefined}
            isActive={targets.abovePriceToggleActive ?? false}
            keyType="risesAbove"
            action="resetmax"
          />
          <PriceCard
            {...shared}
            isDecrement
            title="Price Falls Below"
            value={suggest(targets.belowPercentage ?? 5, true)}
            selectedValue={targets.fallsBelowprice ?? 0}
            maxLimit={day_low || lastPrice || undefined}
            isActive={targets.belowPriceToggleActive ?? false}
            keyType="fallsBelow"
            action="resetmin"
          />
        </>
      )}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    heading: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
    lastPrice: {
      ...typographyStyles.regular[13],
      marginTop: hp(0.6),
      color: newColors.GREYSCALE_80,
    },
  }),
);
