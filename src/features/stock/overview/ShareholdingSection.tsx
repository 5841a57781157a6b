import { memo, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, themed, wp } from '@/core/theme';
import type { CountryScreenConfig, ServerRecord } from '@/core/types';
import { SectionHeading } from '../Section';
import { chartDataToModalData } from '../shareholding/categoryHistory';
import { ShareHoldingSummary } from '../shareholding/ShareHoldingSummary';
import { getSummaryTitle } from '../shareholding/ShareHoldingSummarySection';
import {
  type CategoryHistoryHandle,
  StockHoldingHistoryBSheetV2,
} from '../shareholding/StockHoldingHistoryBSheetV2';
import type { ShareholdingSummaryRow } from '../stockMappers';

interface ShareholdingSectionProps {
  shareholding: readonly ShareholdingSummaryRow[];
  /** The history of each holder category. */
  chart: ServerRecord;
  stockName?: string;
  countryConfig: CountryScreenConfig;
  openShareholding?: () => void;
}

/** Who holds the stock, and for each category how that changed. */
export const ShareholdingSection = memo((props: ShareholdingSectionProps) => {
  const { shareholding, chart, stockName, countryConfig, openShareholding } = props;
  const styles = themedStyles();
  const history = useRef<CategoryHistoryHandle>(null);
  const [selected, setSelected] = useState<ShareholdingSummaryRow>();
  const rows = useMemo(() => chartDataToModalData({ chart, obj: selected }), [chart, selected]);
  return (
    <View style={styles.section}>
      <SectionHeading title={getSummaryTitle(countryConfig)} />
      <ShareHoldingSummary
        data={shareholding}
        onHistoryIconPress={(row) => {
          setSelected(row);
          history.current?.open();
        }}
        onCardActionPress={openShareholding ?? noAction}
        disableCardAction={!openShareholding}
      />
      <StockHoldingHistoryBSheetV2
        ref={history}
        data={rows}
        holderName={selected?.Type}
        stockCode={stockName}
      />
    </View>
  );
});

/** The button stays, faint, where no tab tells more. */
const noAction = () => {};

const themedStyles = themed(() =>
  StyleSheet.create({ section: { marginTop: hp(3.94), marginHorizontal: wp(3) } }),
);
