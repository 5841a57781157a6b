/*
 * Draws a category as a card with a header and, when open, its children and a closing row. The
 * card doesn't remember whether it is open: the owner passes `isOpen`, and both the header and
 * "Close" call the same `onPress`, so that handler has to work as a toggle for cards that unfold.
 * A tap on a child goes out separately with the child itself. `CardLink` is a text link in the
 * style of "Close".
 */
import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { cardStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { useIsDark } from '@/ui/widgets';
import type { ScreenerCategory, ScreenerSubcategory } from '../types';

interface CategoryCardProps {
  category: ScreenerCategory;
  /**
   * A wish only: a category without `children` stays folded even when this is true.
   */
  isOpen: boolean;
  onPress: () => void;
  /**
   * Gets the whole child, not just its id, so the owner needn't look it up.
   */
  onChildPress: (child: ScreenerSubcategory) => void;
  /** Beside "Close". */
  footer?: ReactNode;
}

/** A category of screeners; one with children unfolds. */
export function CategoryCard(props: CategoryCardProps) {
  const { category, onPress, onChildPress, footer } = props;
  // Without a title the header's label is empty, and the closing link is read out as "Close"
  // alone.
  const { title = '', description, icon, children, showNewIcon } = category;
  const isDark = useIsDark();
  // Only tells assistive technology whether to announce an expanded state. What unfolds is decided
  // by `children`, not by `viewType`.
  const isAccordion = category.viewType === 'accordion';
  // An empty array counts as children: the card then opens with just the closing row. The check
  // also lets TypeScript accept `children.map` below without a guard.
  const isOpen = props.isOpen && children !== undefined;
  // The dark picture is used only in the dark theme and only if there is one; otherwise the light
  // one serves. With `light` alone, both themes show it; with `dark` alone, the light theme has no
  // picture and the image is left out.
  const uri = (isDark && icon?.dark) || icon?.light;
  return (
    <View style={[cardStyles.container, styles().card, isOpen && styles().openCard]}>
      <Pressable
        style={({ pressed }) => [styles().header, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={title}
        aria-expanded={isAccordion ? isOpen : undefined}
        onPress={onPress}
      >
        {!!uri && <Image source={{ uri }} style={styles().picture} />}
        <View style={styles().texts}>
          <View style={styles().titleLine}>
            <Text style={styles().title}>{title}</Text>
            {showNewIcon && (
              <Image
                source={isDark ? icons.newWhite : icons.newBlue}
                style={styles().badge}
                accessibilityLabel="New"
              />
            )}
          </View>
          {!!description && <Text style={styles().description}>{description}</Text>}
        </View>
        <Image
          source={icons.rightSmallChevron}
          style={[styles().chevron, isOpen && styles().turned]}
        />
      </Pressable>
      {isOpen && (
        <>
          {children.map((child) => (
            <Pressable
              key={child.id}
              style={({ pressed }) => [styles().child, pressed && styles().pressed]}
              accessibilityRole="button"
              accessibilityLabel={child.title}
              onPress={() => onChildPress(child)}
            >
              <Text style={styles().childTitle}>{child.title}</Text>
              <Image source={icons.rightVSmallChevron} style={styles().smallChevron} />
            </Pressable>
          ))}
          <View style={styles().footer}>
            {footer}
            <Tappable
              style={styles().close}
              hitSlop={8}
              accessibilityRole="button"
              accessibilityLabel={`Close ${title}`}
              onPress={onPress}
            >
              <Text style={styles().link}>Close</Text>
              <Image
                source={icons.rightVSmallChevron}
                style={[styles().smallChevron, styles().turned]}
              />
            </Tappable>
          </View>
        </>
      )}
    </View>
  );
}

/**
 * Has no layout of its own, so it can stand in a row such as the card's footer.
 */
export function CardLink({ text, onPress }: { text: string; onPress: () => void }) {
  // `hitSlop` widens the area that takes a tap by 13 on each side without moving the text or its
  // neighbours.
  return (
    <Tappable hitSlop={13} accessibilityRole="button" accessibilityLabel={text} onPress={onPress}>
      <Text style={styles().link}>{text}</Text>
    </Tappable>
  );
}

/**
 * The closed card already has a border of width 1, in transparent, so opening changes its colour
 * and doesn't shift the content. `turned` serves the header's chevron and the one beside "Close":
 * 270 degrees clockwise is a quarter turn to the left. `marginLeft: 'auto'` keeps "Close" at the
 * far end of its row, with or without a footer, and `flexWrap` lets it move to a line of its own
 * when the footer is wide.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      alignSelf: 'center',
      marginBottom: hp(1.6),
      borderWidth: 1,
      borderColor: 'transparent',
    },
    openCard: { borderColor: newColors.ACCENT_BLUE },
    header: { flexDirection: 'row', alignItems: 'center', padding: wp(4.27) },
    pressed: { opacity: 0.6 },
    picture: { width: wp(9.6), height: wp(9.6), marginRight: wp(3.2), resizeMode: 'contain' },
    texts: { flex: 1 },
    titleLine: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
    title: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100, flexShrink: 1 },
    badge: { width: wp(8.53), height: wp(4.27), marginLeft: wp(2.13), resizeMode: 'contain' },
    description: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_60,
      marginTop: hp(0.4),
    },
    chevron: { width: wp(4.27), height: wp(4.27), marginLeft: wp(2.13), resizeMode: 'contain' },
    turned: { transform: [{ rotate: '270deg' }] },
    child: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      marginHorizontal: wp(4.27),
      paddingVertical: 8,
      borderTopWidth: 1,
      borderTopColor: newColors.GREYSCALE_50_15,
    },
    childTitle: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100, flex: 1 },
    smallChevron: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1.6), resizeMode: 'contain' },
    footer: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      minHeight: 48,
      columnGap: wp(4.27),
      paddingHorizontal: wp(4.27),
      paddingVertical: 8,
      borderTopWidth: 1,
      borderTopColor: newColors.GREYSCALE_50_15,
    },
    close: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
    link: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
  }),
);
