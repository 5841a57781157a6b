import type { RefObject } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { StockActionsView } from '@/ui/display';
import type { StockSheetsHandle } from '@/ui/host';
import { useIsWatched } from '@/ui/widgets';
import { textOf } from './reportFacts';
import type { ResearchReport } from './reportServices';

interface Props {
  report: ResearchReport;
  sheets: RefObject<StockSheetsHandle | null>;
  isJustified?: boolean;
}

/** The open part of a report's card: what it says, and what to do about the stock. */
export function ReportDetails({ report, sheets, isJustified }: Props) {
  const isWatched = useIsWatched(report.stock_id);
  return (
    <View>
      <Text style={styles().title}>{textOf('reportTitle', report)}</Text>
      <Text style={[styles().description, isJustified && styles().justified]}>
        {textOf('reportDescription', report)}
      </Text>
      {/* A report on a sector is about no stock to watch or buy. */}
      {!!report.stock_id && (
        <StockActionsView
          stock={report}
          alertActive={false}
          portfolioActive={false}
          watchlistBtnState={isWatched}
          showAlerts={(stock) => sheets.current?.showAlerts(stock)}
          showPortfolio={(stock) => sheets.current?.showPortfolio(stock)}
          showWatchlist={(stock) => sheets.current?.showWatchlist(stock)}
          containerStyle={styles().actions}
        />
      )}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    title: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      marginHorizontal: wp(4.27),
      marginBottom: hp(0.7),
    },
    description: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_60,
      marginHorizontal: wp(4.27),
      marginBottom: hp(1.5),
    },
    // Larger text would tear gaps between the words.
    justified: { textAlign: getTextGrowth() > 1 ? 'left' : 'justify' },
    actions: { borderBottomRightRadius: wp(2.13) },
  }),
);
