import { Image, StyleSheet, Text, View } from 'react-native';
import { colors, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { GallerySection } from './Gallery';

const styles = themed(() =>
  StyleSheet.create({
    wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, padding: wp(3) },
    tile: { width: wp(21), alignItems: 'center', gap: 4 },
    swatch: {
      width: wp(21),
      height: wp(8),
      borderRadius: 4,
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_50_15,
    },
    picture: { width: wp(12), height: wp(12), resizeMode: 'contain' },
    name: { ...typographyStyles.regular[8], color: newColors.GREYSCALE_80 },
    sample: { color: newColors.GREYSCALE_100 },
  }),
);

const Swatches = ({ palette }: { palette: Record<string, string | undefined> }) => (
  <View style={styles().wrap}>
    {Object.entries(palette).map(([name, backgroundColor]) => (
      <View key={name} style={styles().tile}>
        <View style={[styles().swatch, { backgroundColor }]} />
        <Text style={styles().name}>{name}</Text>
      </View>
    ))}
  </View>
);

const weights = Object.keys(typographyStyles) as (keyof typeof typographyStyles)[];

const look: GallerySection = {
  Pictures: () => (
    <View style={styles().wrap}>
      {Object.entries(icons).map(([name, source]) =>
        typeof source === 'string' ? null : (
          <View key={name} style={styles().tile}>
            <Image source={source} style={styles().picture} />
            <Text style={styles().name}>{name}</Text>
          </View>
        ),
      )}
    </View>
  ),
  Text: () => (
    <View style={styles().wrap}>
      {weights.flatMap((weight) =>
        Object.entries(typographyStyles[weight])
          .filter(([, style]) => style.fontSize)
          .map(([size, style]) => (
            <Text key={`${weight} ${size}`} style={[style, styles().sample]}>
              {`₹1,234.5 ${weight} ${size}`}
            </Text>
          )),
      )}
    </View>
  ),
  newColors: () => <Swatches palette={newColors} />,
  colors: () => <Swatches palette={colors} />,
};

export default look;
