import type { FontFamilyDefinition } from 'expo-font';
import { Platform, type TextStyle } from 'react-native';
import { isIos13 } from './sizes';

const FAMILY = 'Basier Circle';

interface Face {
  name: string;
  file: number;
  weight: TextStyle['fontWeight'];
  /** iOS draws every face one step heavier from version 13 on. */
  lighter: TextStyle['fontWeight'];
}

const FACES = {
  regular: {
    name: 'Regular',
    file: require('@/assets/fonts/BasierCircle-Regular.ttf'),
    weight: '400',
    lighter: '300',
  },
  medium: {
    name: 'Medium',
    file: require('@/assets/fonts/BasierCircle-Medium.ttf'),
    weight: '500',
    lighter: '400',
  },
  semiBold: {
    name: 'SemiBold',
    file: require('@/assets/fonts/BasierCircle-SemiBold.ttf'),
    weight: '600',
    lighter: '500',
  },
  bold: {
    name: 'Bold',
    file: require('@/assets/fonts/BasierCircle-Bold.ttf'),
    weight: '700',
    lighter: '600',
  },
} satisfies Record<string, Face>;

/** Android finds a face by a family name of its own, the others by one family and a weight. */
const ownFamilies = Platform.OS === 'android';

const font = ({ name, weight, lighter }: Face): TextStyle =>
  ownFamilies
    ? { fontFamily: `${FAMILY} ${name}` }
    : { fontFamily: FAMILY, fontWeight: isIos13 ? lighter : weight };

export const basicRegular = font(FACES.regular);
export const basicMedium = font(FACES.medium);
export const basicSemiBold = font(FACES.semiBold);
export const basicBold = font(FACES.bold);

const faces: Face[] = Object.values(FACES);

/** What `useFonts` and `loadAsync` of expo-font take. */
export const fonts: FontFamilyDefinition[] = ownFamilies
  ? faces.map(({ name, file }) => ({
      fontFamily: `${FAMILY} ${name}`,
      fontDefinitions: [{ path: file }],
    }))
  : [
      {
        fontFamily: FAMILY,
        fontDefinitions: faces.map(({ file, weight }) => ({ path: file, weight: Number(weight) })),
      },
    ];
