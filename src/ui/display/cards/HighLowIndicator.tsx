import { memo, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { APIDataFormatter, type Shown } from '@/core/format';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { placeInRange } from './range';

export { getChangeColor } from './range';

export interface HighLowIndicatorProps {
  low?: number | null;
  high?: number | null;
  current?: number | null;
  lowFormatter?: (value: number) => Shown;
  highFormatter?: (value: number) => Shown;
  containerStyle?: StyleProp<ViewStyle>;
  valueStyle?: StyleProp<TextStyle>;
  valueContainerStyle?: StyleProp<ViewStyle>;
  indicatorWrapperStyle?: StyleProp<ViewStyle>;
  /** Given by all callers; the widget has no other form. */
  isPriceChange?: boolean;
  hideChangePercent?: boolean;
}

const shown = (value: number | null | undefined, format?: (value: number) => Shown): Shown => {
  if (value === null || value === undefined) return '-';
  return format ? format(value) : value;
};

/** The last traded price on the track between a period's low and high. */
function HighLowIndicator(props: HighLowIndicatorProps) {
  const { low, high, current, valueStyle } = props;
  const [trackWidth, setTrackWidth] = useState(0);
  const [labelWidth, setLabelWidth] = useState(0);
  const place = placeInRange(low, high, current);
  const share = place ?? 0;
  const left = `${share * 100}%` as const;
  // Near an end the price stays whole beside its wick instead of running out of the card.
  const labelLeft = Math.min(share * trackWidth - labelWidth / 2, trackWidth - labelWidth);
  return (
    <View style={[styles().container, props.containerStyle]}>
      <View
        style={[styles().track, props.indicatorWrapperStyle]}
        onLayout={({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}
      >
        {place !== undefined && (
          <>
            <Text
              style={[styles().value, valueStyle, styles().price, { left: Math.max(0, labelLeft) }]}
              numberOfLines={1}
              onLayout={({ nativeEvent }) => setLabelWidth(nativeEvent.layout.width)}
            >
              {APIDataFormatter('currentPrice', current)} (LTP)
            </Text>
            <View style={[styles().wick, { left }]} />
            <View style={[styles().handle, { left }]} />
          </>
        )}
      </View>
      <View style={[styles().ends, props.valueContainerStyle]}>
        <View>
          <Text style={[styles().value, valueStyle, styles().end]}>
            {shown(low, props.lowFormatter)}
          </Text>
          <Text style={styles().caption}>LOW</Text>
        </View>
        <View style={styles().right}>
          <Text style={[styles().value, valueStyle, styles().end]}>
            {shown(high, props.highFormatter)}
          </Text>
          <Text style={styles().caption}>HIGH</Text>
        </View>
      </View>
    </View>
  );
}

export default memo(HighLowIndicator);

const styles = themed(() => {
  const handle = wp(3.5);
  return StyleSheet.create({
    container: { alignItems: 'center', marginHorizontal: 4 },
    track: {
      width: '100%',
      minWidth: wp(19.2),
      height: 2,
      borderRadius: 1,
      backgroundColor: newColors.GREYSCALE_60,
      marginVertical: hp(4),
    },
    value: typographyStyles.regular[10],
    price: { position: 'absolute', bottom: hp(3.49), color: newColors.ACCENT_BLUE },
    wick: {
      position: 'absolute',
      bottom: hp(0.49),
      width: 2,
      height: hp(3),
      marginLeft: -1,
      backgroundColor: newColors.GREYSCALE_70,
    },
    handle: {
      position: 'absolute',
      bottom: -2,
      width: handle,
      height: handle,
      marginLeft: -handle / 2,
      borderRadius: handle / 2,
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_0,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    ends: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      alignSelf: 'stretch',
      paddingHorizontal: wp(1.07),
    },
    right: { alignItems: 'flex-end' },
    end: { color: newColors.GREYSCALE_100 },
    caption: {
      ...typographyStyles.regular[10],
      lineHeight: 1.2 * fontsize[10],
      color: newColors.GREYSCALE_80,
      marginTop: hp(0.25),
    },
  });
});
