import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';

interface DetailChipProps {
  firstDetail?: string | number | null;
  secondDetail?: string | number | null;
  ChipMainContainer?: StyleProp<ViewStyle>;
  firstChipText?: StyleProp<TextStyle>;
  secondChipText?: StyleProp<TextStyle>;
}

export const DetailChip = (props: DetailChipProps) => (
  <View style={[styles().chip, props.ChipMainContainer]}>
    <Text style={[styles().first, props.firstChipText]}>
      {props.firstDetail}
      {(props.secondDetail || props.secondDetail === 0) && (
        <Text style={[styles().second, props.secondChipText]}>
          {'  '}
          {props.secondDetail}
        </Text>
      )}
    </Text>
  </View>
);

const styles = themed(() =>
  StyleSheet.create({
    chip: {
      backgroundColor: colors.primary_color,
      borderRadius: 5,
      paddingHorizontal: wp(2.13),
      paddingVertical: hp(0.49),
    },
    // White, and dark on the brighter colours of the dark theme.
    first: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_0 },
    second: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_0 },
  }),
);
