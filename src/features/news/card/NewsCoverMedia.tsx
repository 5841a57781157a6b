import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { hp, icons, newColors, themed, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';

export interface NewsCoverMediaProps {
  imageUrl: string;
  showVideoIcon?: boolean;
  handleVideIconPress: () => void;
}

/** The picture of a story, in a place that is there before it. It plays the video, if there is one. */
export const NewsCoverMedia = memo((props: NewsCoverMediaProps) => {
  const { imageUrl, showVideoIcon, handleVideIconPress } = props;
  // A phone would otherwise keep a large photo in memory at its full size.
  const cover = <Image source={{ uri: imageUrl }} resizeMethod="resize" style={styles().picture} />;
  if (!showVideoIcon) return <View style={styles().cover}>{cover}</View>;
  return (
    <Tappable
      style={({ pressed }) => [styles().cover, pressed && styles().pressed]}
      accessibilityRole="button"
      accessibilityLabel="Play video"
      onPress={handleVideIconPress}
    >
      {cover}
      <View style={styles().play}>
        <Image source={icons.playVideoLarge} style={styles().playIcon} />
      </View>
    </Tappable>
  );
});

const styles = themed(() =>
  StyleSheet.create({
    cover: { alignSelf: 'center', marginTop: wp(3.2) },
    pressed: { opacity: 0.6 },
    picture: {
      width: wp(87),
      height: hp(24),
      borderRadius: wp(2.13),
      resizeMode: 'contain',
      backgroundColor: newColors.GREYSCALE_20,
    },
    play: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
    playIcon: { width: wp(12.8), height: wp(12.8), resizeMode: 'contain' },
  }),
);
