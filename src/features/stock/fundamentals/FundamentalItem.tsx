import { memo, useMemo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { numberWithCommas } from '@/core/format';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { CHART_OPTIONS, InsightComponent, SVChartView } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import { InfoButton } from '../Section';
import { BarThumbnail } from './BarThumbnail';
import { getFundamentalChart, readTouchedPeriod } from './fundamentalChart';
import type { FundamentalRow } from './fundamentalData';

export interface FundamentalItemProps {
  row: FundamentalRow;
  /** The period on screen. */
  quarter: string;
  /** The line whose parts are listed, and the one whose chart is open. */
  selectedIndicator: string;
  selectedChart: string;
  /** Ratios explain themselves. */
  hasInfo: boolean;
  isChild?: boolean;
  setIndicator: (name: string) => void;
  setChartOption: (name: string) => void;
  showInfo: (row: FundamentalRow) => void;
  onPeriodPress: (period: string) => void;
}

/**
 * One reported figure, how it has changed within a year, and its last periods. Only the gallery shows
 * it.
 */
export const FundamentalItem = memo((props: FundamentalItemProps) => {
  const { row, quarter, selectedIndicator, selectedChart, hasInfo, isChild, showInfo } = props;
  const { name, label, detail, value, change, bars, children } = row;
  const styles = themedStyles();
  const isExpanded = name === selectedIndicator;
  const hasChildren = children.length > 0;
  return (
    <View>
      <View style={styles.line}>
        <View style={styles.label}>
          <Tappable
            style={styles.touch}
            disabled={!hasChildren}
            accessibilityRole={hasChildren ? 'button' : undefined}
            accessibilityLabel={label}
            aria-expanded={hasChildren ? isExpanded : undefined}
            onPress={() => props.setIndicator(name)}
          >
            {hasChildren ? (
              <Image
                source={isExpanded ? icons.arrowUpBlue : icons.arrowDownBlue}
                style={styles.arrow}
              />
            ) : (
              <View style={styles.arrow} />
            )}
            <Text style={isChild ? styles.childName : styles.name}>{label}</Text>
          </Tappable>
          {hasInfo && detail ? <InfoButton label={label} onPress={() => showInfo(row)} /> : null}
        </View>
        <View style={styles.value}>
          <Text style={styles.figure}>{value ? numberWithCommas(value) : '-'}</Text>
          {change ? (
            <Text style={[styles.change, change > 0 ? styles.gain : styles.loss]}>
              {`(${change}%)`}
            </Text>
          ) : null}
        </View>
        <Tappable
          accessibilityRole="button"
          accessibilityLabel={`Chart of ${label}`}
          aria-expanded={name === selectedChart}
          onPress={() => props.setChartOption(name)}
        >
          <BarThumbnail bars={bars} current={quarter} />
        </Tappable>
      </View>
      {name === selectedChart && (
        <OpenChart row={row} quarter={quarter} onPeriodPress={props.onPeriodPress} />
      )}
      {isExpanded &&
        children.map((child) => (
          <FundamentalItem key={child.name} {...props} row={child} isChild />
        ))}
    </View>
  );
});

function OpenChart({
  row,
  quarter,
  onPeriodPress,
}: Pick<FundamentalItemProps, 'row' | 'quarter' | 'onPeriodPress'>) {
  const styles = themedStyles();
  const isDark = useIsDark();
  const config = useMemo(() => getFundamentalChart(row, quarter, isDark), [row, quarter, isDark]);
  const { longtext, color } = row.insight ?? {};
  return (
    <View style={styles.open}>
      {longtext ? (
        <InsightComponent
          insightType={color === 'positive' ? color : 'negative'}
          insightText={longtext}
        />
      ) : null}
      <SVChartView
        style={styles.chart}
        config={config}
        options={CHART_OPTIONS}
        onMessage={(message) => onPeriodPress(readTouchedPeriod(message))}
      />
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: hp(9),
      paddingHorizontal: wp(3.2),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_10,
    },
    label: { flex: 1, flexDirection: 'row', alignItems: 'center' },
    touch: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, minHeight: 44 },
    arrow: { width: wp(3.2), height: wp(3.2), marginRight: wp(1.6), resizeMode: 'contain' },
    name: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100, flexShrink: 1 },
    childName: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80, flexShrink: 1 },
    value: { alignItems: 'flex-end', marginLeft: wp(2.13) },
    figure: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100 },
    change: typographyStyles.regular[10],
    gain: { color: newColors.ACCENT_GREEN },
    loss: { color: newColors.ACCENT_RED },
    open: { padding: wp(4.27), backgroundColor: newColors.GREYSCALE_0 },
    chart: { height: hp(30), overflow: 'hidden' },
  }),
);
