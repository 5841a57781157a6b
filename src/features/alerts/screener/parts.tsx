// What the screens about a screener's runs share.
import { Image, StyleSheet, Text, View } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';

/** What a run of a screener tells about its stocks. */
export const RUN_PARTS = {
  Entries: {
    picture: require('@/assets/icons/screeners/screener-entry.png'),
    color: () => newColors.ACCENT_GREEN,
  },
  Exits: {
    picture: require('@/assets/icons/screeners/screener-exit.png'),
    color: () => newColors.ACCENT_RED,
  },
  Active: {
    picture: require('@/assets/icons/screeners/screener-active.png'),
    color: () => newColors.ACCENT_BLUE,
  },
};

export type RunPart = keyof typeof RUN_PARTS;
export const PARTS = Object.keys(RUN_PARTS) as RunPart[];

/** A picture with a number or a name. */
export function PartLabel({ part, children }: { part: RunPart; children: string | number }) {
  const { picture, color } = RUN_PARTS[part];
  return (
    <View style={styles().label}>
      <Image source={picture} style={styles().picture} />
      <Text style={[styles().text, { color: color() }]}>{children}</Text>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    label: { flexDirection: 'row', alignItems: 'center' },
    picture: { width: wp(4.27), height: wp(4.27), marginRight: 4, resizeMode: 'contain' },
    text: typographyStyles.medium[13],
  }),
);
