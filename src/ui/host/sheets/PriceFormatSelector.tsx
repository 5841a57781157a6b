import { useRef } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import type { RootState } from '@/core/store';
import { priceFormat } from '@/core/store/actions';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { getCountryConfigValues } from '@/core/utils';
import { atTouch } from '@/platform/tappable';
import { HostSheet, type HostSheetHandle } from './HostSheet';

const ROW_LABELS: Record<string, string | undefined> = {
  default: 'Default',
  K: 'K - Thousands',
  L: 'L - Lakhs',
  M: 'M - Millions',
};

/** The line that tells how portfolio amounts are shortened, and the sheet to choose it. */
export function PriceFormatSelector() {
  const countryConfig = useSelector(getCountryConfigValues);
  const chosen = useSelector((state: RootState) => state.portfolio.priceFormat);
  const dispatch = useDispatch();
  const frame = useRef<HostSheetHandle>(null);

  const open = () => frame.current?.open();
  const choose = (key: string) => {
    dispatch(priceFormat(key));
    frame.current?.close();
  };

  return (
    <View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Price Format"
        {...atTouch(open)}
        style={styles().row}
      >
        <Text style={styles().text}>
          Price Format: <Text style={styles().choice}>{ROW_LABELS[chosen || 'default']} </Text>
        </Text>
        <Image source={icons.chevronDown} style={styles().chevron} />
      </Pressable>
      <HostSheet
        ref={frame}
        isDraggable
        duration={0}
        height="40%"
        title="Select Conversion:"
        onClosePress={false}
        scrolls={false}
      >
        <ScrollView persistentScrollbar>
          {(countryConfig?.PRICE_FORMAT_TYPES ?? []).map(({ key, display }) => (
            <Pressable
              key={key}
              accessibilityRole="radio"
              accessibilityLabel={display}
              aria-checked={key === chosen}
              {...atTouch(() => choose(key))}
              style={styles().option}
            >
              <Text style={styles().text}>{display}</Text>
              <View style={[styles().marker, key === chosen && styles().chosenMarker]} />
            </Pressable>
          ))}
        </ScrollView>
      </HostSheet>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      minHeight: 44,
      paddingHorizontal: wp(4.27),
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: newColors.GREYSCALE_70,
    },
    text: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    choice: { color: newColors.ACCENT_BLUE },
    chevron: {
      width: wp(3.2),
      height: wp(3.2),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    option: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: hp(6),
      paddingHorizontal: wp(4.27),
    },
    marker: {
      width: 20,
      height: 20,
      borderRadius: 10,
      borderWidth: 1,
      borderColor: colors.steelGrey,
    },
    chosenMarker: { borderWidth: 6, borderColor: newColors.ACCENT_BLUE },
  }),
);
