/*
 * Draws a bar chart of an allocation with two actions below it: one to add a holding, one to open
 * the holdings. It works nothing out itself, so the caller hands over the rows together with a
 * chart config made for the same rows.
 */
import { StyleSheet, View } from 'react-native';
import { hp, newColors, themed, wp } from '@/core/theme';
import { BarChartWithIndicator } from '@/ui/display';
import { CardActions } from './CardActions';

interface AllocationCardProps {
  rows: readonly unknown[];
  config: object;
  onAdd: () => void;
  /**
   * The text of the right action, which is left out when this is empty.
   */
  holdingsText: string;
  onHoldings: () => void;
}

/** How the money is spread, and the ways to spread it otherwise. */
export const AllocationCard = ({ rows, config, ...actions }: AllocationCardProps) => (
  <View style={styles().card}>
    <BarChartWithIndicator ChartData={rows} config={config} ChartMainView={styles().chart} />
    <CardActions
      leftActionBtnText="+ New Holding"
      leftActionBtnTextStyle={{ color: newColors.ACCENT_BLUE }}
      hideLeftActionChevronIcon
      handleLeftAction={actions.onAdd}
      rightActionBtnText={actions.holdingsText}
      handleRightAction={actions.onHoldings}
    />
  </View>
);

const styles = themed(() =>
  StyleSheet.create({
    card: {
      overflow: 'hidden',
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    chart: { width: '100%', height: hp(40) },
  }),
);
