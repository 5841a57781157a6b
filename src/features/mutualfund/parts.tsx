import type { ReactNode } from 'react';
import {
  Image,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { getBackgroundColor, getTextColor } from '@/core/format';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { DarkThemeTintIcon } from '@/ui/widgets';
import { ratingWord } from './figures';

/** The look that all fund screens share. */
export const MFCommonStyle = themed(() => {
  const small = typographyStyles.regular[12];
  return StyleSheet.create({
    container: { flex: 1 },
    tabContainer: { flex: 1, backgroundColor: newColors.GREYSCALE_20 },
    cardView: {
      backgroundColor: newColors.GREYSCALE_0,
      ...Platform.select({
        android: { elevation: 3 },
        default: { boxShadow: '2px 3px 5px rgba(0, 0, 0, 0.06)' },
      }),
    },
    /** A card between the screen's edges. */
    card: { marginHorizontal: wp(4), borderRadius: wp(2.13) },
    /** One that goes on in a `ButtonViewAll`. */
    openCard: {
      marginHorizontal: wp(4),
      borderTopLeftRadius: wp(2.13),
      borderTopRightRadius: wp(2.13),
    },
    rowView: { flexDirection: 'row', alignItems: 'center' },
    /** One of several equal columns. */
    column: { flex: 1 },
    txtRegularDarkGrey: { ...small, color: newColors.GREYSCALE_80, flexShrink: 1 },
    txtSemiBoldGreyScale: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    returnValue: { ...typographyStyles.medium[14], color: newColors.ACCENT_GREEN },
    lossValue: { color: newColors.ACCENT_RED },
    subTitleText: { ...small, color: newColors.ACCENT_GREEN },
    mfName: { ...typographyStyles.medium[18], color: newColors.ACCENT_BLUE, flexShrink: 1 },
    advanceList: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    advanceListChevron: { width: wp(3.2), height: wp(3.2), resizeMode: 'contain' },
    chevronIcon: {
      width: wp(4.27),
      height: wp(4.27),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    mainNoteView: {
      margin: wp(4),
      padding: wp(4),
      borderRadius: wp(2.13),
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    horizontalLine: { height: 2 },
  });
});

interface HeaderTitleProps {
  title: string;
  /** Which of the overview's four sections it is. */
  position?: string;
  showNumber?: boolean;
  /** Explains the marks of holdings that were added to or sold. */
  showOtherOption?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The heading above a card. */
export function HeaderTitle(props: HeaderTitleProps) {
  const { title, position, showNumber = true, showOtherOption = false } = props;
  const styles = themedStyles();
  return (
    <View style={[styles.heading, props.containerStyle]}>
      <View style={styles.titleArea}>
        <Text style={styles.title} accessibilityRole="header">
          {title}
        </Text>
        <View style={styles.rule} />
      </View>
      {showNumber && <Text style={styles.step}>{position}/4</Text>}
      {showOtherOption && (
        <View style={styles.legend}>
          {[
            { mark: icons.qtyAdded, text: 'Qty added' },
            { mark: icons.qtySold, text: 'Qty sold' },
          ].map(({ mark, text }) => (
            <View key={text} style={styles.explained}>
              <Image source={mark} style={styles.mark} />
              <Text style={styles.legendText}>{text}</Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

/** Closes a card from below and leads to more. */
export function ButtonViewAll({ text, onPressBtn }: { text: string; onPressBtn?: () => void }) {
  const styles = themedStyles();
  return (
    <Pressable
      style={({ pressed }) => [styles.viewAll, pressed && styles.pressed]}
      accessibilityRole="button"
      accessibilityLabel={text}
      onPress={onPressBtn}
    >
      <Text style={MFCommonStyle().advanceList}>{text}</Text>
      <DarkThemeTintIcon
        source={icons.rightSmallChevron}
        iconTintColor={newColors.WHITE}
        style={MFCommonStyle().advanceListChevron}
      />
    </Pressable>
  );
}

interface LabelledProps {
  label?: string;
  children?: ReactNode;
  isRight?: boolean;
  valueStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A small grey label over its value. */
export function Labelled({ label, children, isRight, valueStyle, style }: LabelledProps) {
  const styles = themedStyles();
  return (
    <View style={[isRight && styles.atRight, style]}>
      <Text style={[MFCommonStyle().txtRegularDarkGrey, isRight && styles.right]}>{label}</Text>
      <Text style={[styles.value, isRight && styles.right, valueStyle]}>{children}</Text>
    </View>
  );
}

/** A fund's name, whole because its end tells the plan, with the chevron of a link. */
export function FundName({ name }: { name?: string }) {
  const styles = themedStyles();
  return (
    <View style={styles.fundName}>
      <Text style={[MFCommonStyle().mfName, styles.linkText]}>{name}</Text>
      <Image source={icons.rightSmallChevron} style={MFCommonStyle().chevronIcon} />
    </View>
  );
}

/** It opens the fund's page. */
export function FundLink({ name, onPress }: { name?: string; onPress: () => void }) {
  return (
    <Tappable
      style={themedStyles().link}
      hitSlop={8}
      accessibilityRole="link"
      accessibilityLabel={name}
      onPress={onPress}
    >
      <FundName name={name} />
    </Tappable>
  );
}

/** A rating on the ground of its colour. */
export function RatingChip({ stars }: { stars: unknown }) {
  const styles = themedStyles();
  const word = ratingWord(stars);
  const color = getTextColor(word);
  const text = stars ? String(stars) : '-';
  return (
    <View
      style={[styles.chip, { backgroundColor: getBackgroundColor(word) }]}
      accessible
      accessibilityLabel={stars ? `${text} stars` : 'Not rated'}
    >
      <Image source={icons.star} style={[styles.star, { tintColor: color }]} />
      <Text style={[styles.chipText, { color }]}>{text}</Text>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    heading: {
      flexDirection: 'row',
      alignItems: 'flex-start',
      justifyContent: 'space-between',
      marginHorizontal: wp(4),
      marginTop: wp(8),
      marginBottom: wp(3.2),
    },
    titleArea: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, maxWidth: '80%' },
    title: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100, flexShrink: 1 },
    rule: {
      width: wp(4),
      height: 1,
      marginLeft: wp(2.13),
      backgroundColor: newColors.GREYSCALE_80,
    },
    step: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    legend: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'flex-end',
      flexShrink: 1,
    },
    explained: { flexDirection: 'row', alignItems: 'center' },
    legendText: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    mark: {
      width: wp(3.2),
      height: wp(3.2),
      marginLeft: wp(2.13),
      marginRight: wp(1.07),
      resizeMode: 'contain',
    },
    viewAll: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: wp(1.6),
      marginHorizontal: wp(4),
      borderTopWidth: 1,
      borderTopColor: newColors.ACCENT_BLUE_10,
      borderBottomLeftRadius: wp(2.13),
      borderBottomRightRadius: wp(2.13),
      backgroundColor: newColors.ACCENT_BLUE_02,
    },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_10 },
    atRight: { alignItems: 'flex-end' },
    right: { textAlign: 'right' },
    value: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      marginTop: wp(1.07),
    },
    link: { flexShrink: 1 },
    fundName: { flexDirection: 'row', alignItems: 'center' },
    linkText: { ...typographyStyles.medium[16] },
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(2.13),
      paddingVertical: wp(0.8),
      borderRadius: 100,
    },
    chipText: { ...typographyStyles.medium[12] },
    star: { width: wp(3.2), height: wp(3.2), marginRight: wp(1.07), resizeMode: 'contain' },
  }),
);
