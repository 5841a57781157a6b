import { memo, type ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { SnapFlatList } from '@/ui/widgets';
import type { OpenLink, RelatedStory } from '../types';
import { CARD_EDGE } from './edge';
import { DateAndSource } from './NewsHeader';

export interface ShowRelatedNewsWrapperProps {
  numOfRelatedNews?: number;
  isShowingRelated: boolean;
  toggleIsShowingRelated: () => void;
  children?: ReactNode;
  containerStyles?: StyleProp<ViewStyle>;
}

/** What a card says of its story, beside the button that unfolds the related ones. */
export function ShowRelatedNewsWrapper(props: ShowRelatedNewsWrapperProps) {
  const { numOfRelatedNews, isShowingRelated, toggleIsShowingRelated, children } = props;
  if (!numOfRelatedNews && !children) return null;
  return (
    <View style={[styles().row, props.containerStyles]}>
      <View style={styles().body}>{children}</View>
      {!!numOfRelatedNews && (
        <Tappable
          style={[styles().button, isShowingRelated && styles().unfoldedButton]}
          hitSlop={10}
          accessibilityRole="button"
          aria-expanded={isShowingRelated}
          onPress={toggleIsShowingRelated}
        >
          <Text
            style={[styles().label, isShowingRelated && styles().unfoldedLabel]}
            numberOfLines={1}
          >
            {isShowingRelated ? 'Show less' : `+${numOfRelatedNews} more`}
          </Text>
        </Tappable>
      )}
    </View>
  );
}

export interface RelatedNewsProps {
  data: readonly RelatedStory[];
  handleRelatedNewsPress: OpenLink;
}

/** Stories on the same matter, side by side at the foot of a card. */
export const RelatedNews = memo(({ data, handleRelatedNewsPress }: RelatedNewsProps) => (
  <SnapFlatList
    hideListLabel
    containerStyle={styles().carousel}
    itemWidth={wp(76.8)}
    gapBetweenItems={wp(2.13)}
    screenEdgeGap={CARD_EDGE}
    data={data}
    renderItem={({ item: { title, url, ...story } }) => (
      <Pressable
        style={({ pressed }) => [styles().story, pressed && styles().pressed]}
        accessibilityRole="link"
        onPress={() => handleRelatedNewsPress(title, url)}
      >
        <Text style={styles().heading}>RELATED</Text>
        <Text style={styles().title} numberOfLines={2}>
          {title}
        </Text>
        <DateAndSource data={story} style={styles().date} />
      </Pressable>
    )}
  />
));

const styles = themed(() =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: CARD_EDGE },
    body: { flex: 1 },
    button: {
      marginLeft: wp(2.13),
      paddingHorizontal: wp(2.67),
      paddingVertical: 5,
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
      borderRadius: wp(1.07),
      backgroundColor: newColors.ACCENT_BLUE,
    },
    unfoldedButton: { backgroundColor: 'transparent' },
    label: { ...typographyStyles.medium[10], color: newColors.WHITE },
    unfoldedLabel: { color: newColors.ACCENT_BLUE },
    carousel: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', marginBottom: wp(3.2) },
    story: {
      width: wp(76.8),
      padding: wp(3.2),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_40,
    },
    pressed: { opacity: 0.6 },
    heading: {
      ...typographyStyles.medium[10],
      color: newColors.GREYSCALE_80,
      letterSpacing: 0.83,
    },
    title: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_100,
      marginVertical: hp(0.5),
    },
    date: { ...typographyStyles.regular[10] },
  }),
);
