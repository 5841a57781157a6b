/*
 * Puts an icon chosen by the kind of insight in a small box beside the text, on a tinted row. The
 * text takes the width that the box leaves and wraps there.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';

interface InsightComponentProps {
  /** "positive", "negative" or "neutral", in any case. */
  insightType?: string | null;
  /**
   * Null or a missing text leaves the row standing with its icon alone.
   */
  insightText?: string | null;
}

/** One line of insight behind the arrow of its trend. */
export function InsightComponent({ insightType, insightText }: InsightComponentProps) {
  // Lower case makes "Positive" and "POSITIVE" match the same branch; null and undefined both
  // become undefined here.
  const type = insightType?.toLowerCase();
  // Whatever is neither "positive" nor "negative", a missing type included, gets the neutral
  // arrow, so there is no state without an icon.
  const icon =
    type === 'positive'
      ? icons.trendUp
      : type === 'negative'
        ? icons.trendDown
        : icons.trendUpNeutral;
  return (
    <View style={styles().row}>
      <View style={styles().iconBox}>
        <Image source={icon} style={styles().icon} />
      </View>
      <Text style={styles().text}>{insightText}</Text>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      backgroundColor: newColors.ACCENT_BLUE_0,
      borderRadius: wp(2.13),
      padding: wp(2.13),
      marginBottom: hp(0.49),
    },
    iconBox: {
      width: wp(8.53),
      height: wp(8.53),
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: 6,
      marginRight: wp(2.13),
    },
    icon: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
    text: {
      ...typographyStyles.regular[12],
      flex: 1,
      lineHeight: 1.4 * fontsize[12],
      color: newColors.GREYSCALE_100,
    },
  }),
);
