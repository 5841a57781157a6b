import { memo, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, Text, View } from 'react-native';
import { roundNumber, toNumber } from '@/core/format/numbers';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { normalizeNumberforRange } from '@/core/utils';
import { forcasterStyles } from './styles';
import type { TargetPriceData } from './types';

/** The first year that is still to come; nothing without its lowest and highest price. */
export function getNextTarget({ ANNUAL }: TargetPriceData) {
  const { LOW, HIGH, AVG } = ANNUAL?.find(({ is_past }) => is_past !== true) ?? {};
  const [low, high, estimate] = [LOW, HIGH, AVG].map(toNumber);
  return low && high ? { low, high, estimate: estimate || undefined } : undefined;
}

/** Today's price between the lowest and the highest price that the analysts expect. */
export const TargetForcaster = memo(({ item }: { item: TargetPriceData }) => {
  const target = getNextTarget(item);
  return (
    <>
      <Text style={forcasterStyles().title} accessibilityRole="header">
        {item.params_name}
      </Text>
      {target ? (
        <ProgressEstimateChart {...target} current={toNumber(item.currentPrice) || undefined} />
      ) : (
        <View style={[themedStyles().area, themedStyles().nothing]}>
          <Text style={themedStyles().nothingText}>Target price not found</Text>
        </View>
      )}
    </>
  );
});

/** The ends of the range and its quarters, these as whole numbers unless the range is too narrow. */
export const getDataPoints = (low: number, high: number): number[] => [
  low,
  ...[1, 2, 3].map((quarter) =>
    roundNumber(low + ((high - low) * quarter) / 4, high - low < 2 ? 2 : 0),
  ),
  high,
];

/** How far a label moves from its marker so that it stays over the bar, centred where it can be. */
export function getLabelShift(place: number, width: number, barWidth: number): number {
  if (place - width / 2 <= 0) return 0;
  return place + width / 2 > barWidth ? -width : -width / 2;
}

interface ProgressEstimateChartProps {
  low: number;
  high: number;
  /** Either of these may be unknown; the other then stands alone. */
  estimate?: number;
  current?: number;
}

export const ProgressEstimateChart = memo((props: ProgressEstimateChartProps) => {
  const { low, high, estimate, current } = props;
  const styles = themedStyles();
  const barWidth = wp(82);
  const placeOf = normalizeNumberforRange([low, high], [0, barWidth]);
  const estimateAt = estimate === undefined ? undefined : placeOf(estimate);
  const currentAt = current === undefined ? undefined : placeOf(current);
  return (
    <View style={styles.area}>
      <View style={[styles.box, { width: barWidth }]}>
        <View style={[styles.ends, styles.endNames]}>
          <Text style={styles.endName}>Low</Text>
          <Text style={styles.endName}>High</Text>
        </View>
        <View>
          <View style={styles.track} />
          <View style={[styles.ends, styles.endMarks]}>
            <EndMark value={low} />
            <EndMark value={high} isRight />
          </View>
          <View style={styles.markers}>
            {currentAt !== undefined && estimateAt !== undefined && (
              <View
                style={[
                  styles.difference,
                  {
                    left: Math.min(currentAt, estimateAt),
                    width: Math.abs(currentAt - estimateAt),
                    backgroundColor:
                      Number(current) < Number(estimate)
                        ? newColors.ACCENT_GREEN
                        : newColors.ACCENT_RED,
                  },
                ]}
              />
            )}
            {estimateAt !== undefined && (
              <Marker value={estimate} at={estimateAt} barWidth={barWidth} />
            )}
            {currentAt !== undefined && (
              <Marker value={current} at={currentAt} barWidth={barWidth} isCurrent />
            )}
          </View>
        </View>
        <View style={[styles.ends, styles.scale]}>
          {getDataPoints(low, high).map((value, index) => (
            <Text key={index} style={styles.scaleValue}>
              {value}
            </Text>
          ))}
        </View>
      </View>
    </View>
  );
});

const WICK_OFFSET = 1;
const HANDLE = wp(4.27);

interface MarkerProps {
  value?: number;
  at: number;
  barWidth: number;
  isCurrent?: boolean;
}

/** A handle on the bar, with its price above for today's and below for the estimate. */
function Marker({ value, at, barWidth, isCurrent }: MarkerProps) {
  const styles = themedStyles();
  const [width, setWidth] = useState(0);
  return (
    <>
      <View
        style={[
          styles.wick,
          isCurrent ? styles.currentWick : styles.estimateWick,
          { left: at - WICK_OFFSET },
        ]}
      />
      <Text
        style={[
          styles.price,
          isCurrent ? styles.currentPrice : styles.estimatePrice,
          { transform: [{ translateX: at + getLabelShift(at, width, barWidth) }] },
        ]}
        onLayout={(event: LayoutChangeEvent) => setWidth(event.nativeEvent.layout.width)}
      >
        {value}
      </Text>
      <View
        style={[
          styles.handle,
          isCurrent ? styles.currentHandle : styles.estimateHandle,
          { left: at - HANDLE / 2 },
        ]}
      >
        <View style={isCurrent ? styles.currentDot : styles.estimateDot} />
      </View>
    </>
  );
}

function EndMark({ value, isRight }: { value: number; isRight?: boolean }) {
  const styles = themedStyles();
  return (
    <View style={isRight ? styles.rightEnd : styles.leftEnd}>
      <View style={styles.diamond}>
        <View style={styles.diamondDot} />
      </View>
      <View style={styles.longWick} />
      <Text style={styles.endValue}>{value.toFixed(2)}</Text>
    </View>
  );
}

const themedStyles = themed(() => {
  const disc = (percent: number) => ({
    width: wp(percent),
    height: wp(percent),
    borderRadius: wp(percent) / 2,
  });
  return StyleSheet.create({
    area: {
      minHeight: hp(26),
      // The end marks reach beyond the bar.
      marginHorizontal: -wp(3),
      overflow: 'hidden',
      alignItems: 'center',
    },
    nothing: { justifyContent: 'center' },
    nothingText: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_80 },
    box: { marginTop: hp(7.4) },
    ends: { flexDirection: 'row', justifyContent: 'space-between' },
    // Beside the line of a price that stands at an end.
    endNames: { paddingHorizontal: 4 },
    endName: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    track: { height: hp(1.48), backgroundColor: newColors.ACCENT_BLUE_10 },
    markers: { position: 'absolute', top: 0, left: 0, right: 0, height: hp(1.48) },
    difference: { position: 'absolute', top: 0, bottom: 0 },
    wick: {
      position: 'absolute',
      width: 2 * WICK_OFFSET,
      height: hp(3.45),
      backgroundColor: newColors.GREYSCALE_70,
    },
    currentWick: { bottom: hp(0.49) },
    estimateWick: { top: hp(0.49) },
    price: { ...typographyStyles.regular[12], position: 'absolute', left: 0 },
    currentPrice: { bottom: hp(3.94), color: newColors.ACCENT_BLUE },
    estimatePrice: { top: hp(3.94), color: newColors.ACCENT_VIOLET },
    handle: {
      width: HANDLE,
      height: HANDLE,
      borderRadius: HANDLE / 2,
      position: 'absolute',
      bottom: -2,
      alignItems: 'center',
      justifyContent: 'center',
    },
    currentHandle: {
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: `0px 1px 3px ${newColors.shadowColor_0}`,
    },
    currentDot: { ...disc(3.2), backgroundColor: newColors.ACCENT_BLUE },
    estimateHandle: { backgroundColor: newColors.ACCENT_VIOLET },
    estimateDot: { ...disc(2.13), backgroundColor: newColors.GREYSCALE_0 },
    endMarks: { marginTop: -wp(2.13) },
    leftEnd: { alignItems: 'flex-start', marginLeft: -3 },
    rightEnd: { alignItems: 'flex-end', marginRight: -3 },
    diamond: {
      width: wp(2.13),
      height: wp(2.13),
      transform: [{ rotate: '45deg' }],
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_80,
      backgroundColor: newColors.GREYSCALE_0,
      alignItems: 'center',
      justifyContent: 'center',
    },
    diamondDot: { ...disc(0.8), backgroundColor: newColors.GREYSCALE_100 },
    longWick: {
      width: 2 * WICK_OFFSET,
      height: hp(6.9),
      marginHorizontal: wp(2.13) / 2 - WICK_OFFSET,
      backgroundColor: newColors.GREYSCALE_70,
    },
    endValue: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100 },
    scale: { marginTop: hp(3.7) },
    scaleValue: { ...typographyStyles.medium[8], color: newColors.GREYSCALE_80 },
  });
});
