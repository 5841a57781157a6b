import { type ReactElement, type Ref, useMemo, useRef, useState } from 'react';
import {
  type FlatList,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { hp, newColors, themed, typographyStyles } from '@/core/theme';
import { CarouselCell, carouselStyle } from '@/platform/carousel';
import { IndicatorDot } from './IndicatorDot';
import { SVFlatList, type SVFlatListProps } from './SVFlatList';

type Viewable<Item> = NonNullable<SVFlatListProps<Item>['onViewableItemsChanged']>;

export interface SnapFlatListProps<Item>
  extends Omit<SVFlatListProps<Item>, 'horizontal' | 'snapToOffsets'> {
  ref?: Ref<FlatList<Item>>;
  /** Width of one card, in points. */
  itemWidth: number;
  gapBetweenItems?: number;
  /** Space before the first card and after the last. */
  screenEdgeGap?: number;
  label?: string;
  LabelComponent?: ReactElement;
  labelStyle?: StyleProp<TextStyle>;
  labelContainerStyle?: StyleProp<ViewStyle>;
  hideListLabel?: boolean;
  hidePageIndicator?: boolean;
  /** Dots under the carousel, and no title row. */
  showIndicatorAtBottom?: boolean;
  pageIndicatorContainerStyle?: StyleProp<ViewStyle>;
  activeIndicatorStyle?: StyleProp<ViewStyle>;
  inactiveIndicatorStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Between the title row and the carousel. */
  extraComponent?: ReactElement;
}

const CARD_IN_VIEW: SVFlatListProps<unknown>['viewabilityConfig'] = {
  itemVisiblePercentThreshold: 75,
  minimumViewTime: 25,
};

export interface CarouselMeasures {
  listWidth: number;
  itemWidth: number;
  gapBetweenItems: number;
  screenEdgeGap: number;
}

/**
 * Where the carousel rests: the cards that fit are centred, with equal room on both sides. A card
 * wider than the list has parts that could never be read then, so it rests wherever it is left.
 */
export function getSnapOffsets(count: number, measures: CarouselMeasures): number[] {
  const { listWidth, itemWidth, gapBetweenItems, screenEdgeGap } = measures;
  if (!(itemWidth > 0 && itemWidth <= listWidth)) return [];
  const leftover = listWidth % itemWidth;
  const first = itemWidth - leftover / 2 + gapBetweenItems + screenEdgeGap;
  return Array.from({ length: count }, (_, index) => first + index * (itemWidth + gapBetweenItems));
}

/** The carousel's own side gaps take the place of these. */
function withoutSideGaps(style: StyleProp<ViewStyle>): ViewStyle {
  const {
    padding: _padding,
    paddingHorizontal: _paddingHorizontal,
    paddingLeft: _paddingLeft,
    paddingRight: _paddingRight,
    paddingStart: _paddingStart,
    paddingEnd: _paddingEnd,
    margin: _margin,
    marginHorizontal: _marginHorizontal,
    marginLeft: _marginLeft,
    marginRight: _marginRight,
    marginStart: _marginStart,
    marginEnd: _marginEnd,
    ...kept
  } = StyleSheet.flatten(style) ?? {};
  return kept;
}

/** A horizontal carousel that rests card by card, with a title and page dots. */
export function SnapFlatList<Item>(props: SnapFlatListProps<Item>) {
  const {
    itemWidth,
    gapBetweenItems = 0,
    screenEdgeGap = 0,
    label = '',
    LabelComponent,
    labelStyle,
    labelContainerStyle,
    hideListLabel = false,
    hidePageIndicator = false,
    showIndicatorAtBottom = false,
    pageIndicatorContainerStyle,
    activeIndicatorStyle,
    inactiveIndicatorStyle,
    containerStyle,
    extraComponent,
    contentContainerStyle,
    onViewableItemsChanged,
    viewabilityConfig,
    onLayout,
    ...rest
  } = props;
  const styles = themedStyles();
  const [listWidth, setListWidth] = useState(0);
  const [page, setPage] = useState(0);
  const count = Array.isArray(props.data) ? props.data.length : 0;

  const offsets = useMemo(
    () => getSnapOffsets(count, { listWidth, itemWidth, gapBetweenItems, screenEdgeGap }),
    [count, listWidth, itemWidth, gapBetweenItems, screenEdgeGap],
  );
  const contentStyle = useMemo(
    () => [withoutSideGaps(contentContainerStyle), { paddingHorizontal: screenEdgeGap }],
    [contentContainerStyle, screenEdgeGap],
  );
  const Gap = useMemo(
    () => (gapBetweenItems ? () => <View style={{ width: gapBetweenItems }} /> : undefined),
    [gapBetweenItems],
  );

  // The list accepts neither another callback nor another rule once it is drawn.
  const callersCallback = useRef<Viewable<Item>>(undefined);
  callersCallback.current = onViewableItemsChanged ?? undefined;
  const followsCards = !hidePageIndicator && (!hideListLabel || showIndicatorAtBottom);
  const isFollowing = useRef(followsCards);
  isFollowing.current = followsCards;
  const onVisible = useRef<Viewable<Item>>((report) => {
    const first = report.viewableItems[0]?.index;
    if (isFollowing.current && typeof first === 'number') setPage(first);
    callersCallback.current?.(report);
  }).current;
  const rule = useRef(viewabilityConfig ?? CARD_IN_VIEW).current;

  const dots = count > 1 && !hidePageIndicator && (
    <View style={[styles.dots, pageIndicatorContainerStyle]}>
      {Array.from({ length: count }, (_, index) => (
        <IndicatorDot
          key={index}
          isActive={index === page}
          activeIndicatorStyle={activeIndicatorStyle}
          inactiveIndicatorStyle={inactiveIndicatorStyle}
        />
      ))}
    </View>
  );

  const carousel = (
    <SVFlatList
      showsHorizontalScrollIndicator={false}
      initialNumToRender={2}
      decelerationRate="fast"
      ItemSeparatorComponent={Gap}
      CellRendererComponent={CarouselCell}
      {...rest}
      style={[offsets.length > 0 && carouselStyle((listWidth % itemWidth) / 2), rest.style]}
      horizontal
      // Without any offset Android would turn whole pages.
      snapToOffsets={offsets.length > 0 ? offsets : undefined}
      contentContainerStyle={contentStyle}
      onViewableItemsChanged={onVisible}
      viewabilityConfig={rule}
      onLayout={(event) => {
        setListWidth(event.nativeEvent.layout.width);
        onLayout?.(event);
      }}
    />
  );

  if (showIndicatorAtBottom) {
    return (
      <>
        {carousel}
        {dots}
      </>
    );
  }
  return (
    <View style={[styles.container, containerStyle]}>
      {!hideListLabel && (
        <View style={[styles.titleRow, labelContainerStyle]}>
          {LabelComponent ?? (
            <Text style={[styles.title, labelStyle]} accessibilityRole="header">
              {label}
            </Text>
          )}
          {dots}
        </View>
      )}
      {extraComponent}
      {carousel}
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    container: { flex: 1 },
    titleRow: { flexDirection: 'row', alignItems: 'center', marginBottom: hp(1.48) },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100, flex: 1 },
    dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  }),
);
