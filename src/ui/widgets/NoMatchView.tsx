import type { ReactElement } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type RefreshControlProps,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { colors, hp, themed, typographyStyles, wp } from '@/core/theme';
import { SVScrollView } from './SVScrollView';

export interface NoMatchViewProps {
  imageSrc?: ImageSourcePropType;
  heading?: string | null;
  message?: string | null;
  style?: StyleProp<ViewStyle>;
  /** For a list that may have filled meanwhile. */
  refreshControl?: ReactElement<RefreshControlProps>;
}

/** What a search shows that matched nothing. */
export function NoMatchView({ imageSrc, heading, message, style, ...rest }: NoMatchViewProps) {
  const styles = themedStyles();
  return (
    <View style={[styles.cover, style]}>
      <SVScrollView contentContainerStyle={styles.content} {...rest}>
        <Image
          source={imageSrc ?? require('@/assets/icons/no-match-grey.png')}
          style={styles.picture}
        />
        {heading != null && <Text style={styles.text}>{heading}</Text>}
        <Text style={styles.text}>{message}</Text>
      </SVScrollView>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    cover: { ...StyleSheet.absoluteFill, top: hp(10) },
    content: {
      flexGrow: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(5),
    },
    picture: { width: wp(45), height: wp(35), resizeMode: 'contain', marginBottom: hp(2) },
    text: { ...typographyStyles.medium[18], color: colors.greyishBrown, textAlign: 'center' },
  }),
);
