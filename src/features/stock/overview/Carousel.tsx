import { type ReactElement, useRef, useState } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type ListRenderItem,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { DarkThemeTintIcon, IndicatorDot, SnapFlatList, type SVFlatListProps } from '@/ui/widgets';

export interface CarouselProps<Item> {
  data: readonly Item[];
  renderItem: ListRenderItem<Item>;
  itemWidth: number;
  gapBetweenItems: number;
  title: string;
  /** Before the title. */
  rightIcon?: ImageSourcePropType;
  /** What the picture says, when it can be pressed. */
  rightIconLabel?: string;
  rightIconStyles?: StyleProp<ImageStyle>;
  /** Adds an information mark, which together with the picture does this. */
  handleRightIconPress?: () => void;
  onViewMore?: () => void;
  containerStyles?: StyleProp<ViewStyle>;
}

const IN_VIEW = { itemVisiblePercentThreshold: 95, minimumViewTime: 50 };

/** Cards of equal width side by side, under a title with a dot for each. */
export function Carousel<Item>(props: CarouselProps<Item>): ReactElement {
  const { data, title, itemWidth, gapBetweenItems, onViewMore } = props;
  const styles = themedStyles();
  const [indicatorPos, setIndicatorPos] = useState(0);
  // The list keeps the callback that it was first drawn with.
  const onViewableItemsChanged = useRef<SVFlatListProps<Item>['onViewableItemsChanged']>(
    ({ viewableItems: [first] }) => {
      if (typeof first?.index === 'number') setIndicatorPos(first.index);
    },
  ).current;
  return (
    <View style={props.containerStyles}>
      <View style={styles.header}>
        <TitlePicture {...props} />
        <Text
          style={styles.title}
          numberOfLines={1}
          accessibilityRole={title ? 'header' : undefined}
        >
          {title}
        </Text>
        {onViewMore && (
          <Tappable
            style={styles.more}
            hitSlop={12}
            accessibilityRole="button"
            accessibilityLabel="View more"
            onPress={onViewMore}
          >
            <Text style={styles.moreLabel}>View more</Text>
            <DarkThemeTintIcon
              source={icons.rightVSmallChevron}
              iconTintColor={newColors.WHITE}
              style={styles.chevron}
            />
          </Tappable>
        )}
        <View style={styles.dots}>
          {data.map((_, index) => (
            <IndicatorDot key={index} isActive={index === indicatorPos} />
          ))}
        </View>
      </View>
      <SnapFlatList
        data={data}
        renderItem={props.renderItem}
        itemWidth={itemWidth}
        gapBetweenItems={gapBetweenItems}
        screenEdgeGap={wp(3)}
        hideListLabel
        containerStyle={styles.list}
        onViewableItemsChanged={onViewableItemsChanged}
        viewabilityConfig={IN_VIEW}
      />
    </View>
  );
}

function TitlePicture<Item>(props: CarouselProps<Item>) {
  const { rightIcon, rightIconStyles, handleRightIconPress } = props;
  const styles = themedStyles();
  if (!rightIcon) return null;
  const picture = <Image source={rightIcon} style={[styles.picture, rightIconStyles]} />;
  if (!handleRightIconPress) return picture;
  return (
    <Tappable
      style={styles.pressablePicture}
      hitSlop={12}
      accessibilityRole="button"
      accessibilityLabel={`About ${props.rightIconLabel ?? props.title}`}
      onPress={handleRightIconPress}
    >
      {picture}
      <Image source={icons.infoSingle} style={styles.info} />
    </Tappable>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    header: { flexDirection: 'row', alignItems: 'center', marginHorizontal: wp(3) },
    pressablePicture: { flexDirection: 'row', alignItems: 'center' },
    picture: { width: wp(6.4), height: wp(6.4), marginRight: wp(2.13), resizeMode: 'contain' },
    info: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100, flexShrink: 1 },
    more: { flexDirection: 'row', alignItems: 'center', marginLeft: wp(2.13) },
    moreLabel: { ...typographyStyles.medium[11], color: newColors.ACCENT_BLUE },
    chevron: { width: wp(2.67), height: wp(2.67), marginLeft: wp(1.07), resizeMode: 'contain' },
    dots: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
    list: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', marginTop: hp(1.97) },
  }),
);
