import { memo, type Ref, useImperativeHandle, useMemo, useRef } from 'react';
import {
  type ColorValue,
  type FlatList,
  type ImageSourcePropType,
  StyleSheet,
  Text,
} from 'react-native';
import { getSortedSortingOptions } from '@/core/mapping';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { CHIPS } from './Chips';
import { SVFlatList } from './SVFlatList';

/** Further fields belong to the screen. */
export interface SortOption {
  name?: string;
  id?: string | number | readonly (string | number)[];
  /** An entry with a false value here is not offered. */
  sortable?: boolean;
  showDownArrow?: boolean;
  icon?: ImageSourcePropType;
}

type ScrollTo<Method extends 'scrollToIndex' | 'scrollToOffset'> = FlatList<unknown>[Method];

export interface SortingPillsHandle {
  scrollToIndex: ScrollTo<'scrollToIndex'>;
  scrollToOffset: ScrollTo<'scrollToOffset'>;
}

export interface SortingPillsProps<Option extends SortOption = SortOption> {
  ref?: Ref<SortingPillsHandle>;
  data: readonly Option[];
  selectedSortingPill: unknown;
  isAscendingOrder: boolean;
  handleSortingPillPress: (option: Option) => void;
  /** A change of it draws the chips again. */
  extraData?: unknown;
  renderName?: (option: Option) => string | undefined;
  /** Exactly " " gives a blank header without its spacing. */
  headerTitle?: string;
  hideOrderIndicator?: boolean;
  /** Offer the entries exactly as they are. */
  noSortOnPillPress?: boolean;
  /** The field that the selection names, in place of `name`. */
  activePillkey?: string;
  useRenderNameForSelection?: boolean;
  showIcon?: boolean;
  inactivePillColor?: ColorValue;
}

function keyOf({ id }: SortOption, index: number): string {
  return String((Array.isArray(id) ? id.join(',') : id) || index);
}

function Pills<Option extends SortOption>(props: SortingPillsProps<Option>) {
  const { data, selectedSortingPill, headerTitle = 'Sort by:', noSortOnPillPress } = props;
  const { renderName, activePillkey, useRenderNameForSelection, hideOrderIndicator } = props;
  const styles = themedStyles();
  const list = useRef<FlatList<Option>>(null);
  useImperativeHandle(
    props.ref,
    () => ({
      scrollToIndex: (params) => list.current?.scrollToIndex(params),
      scrollToOffset: (params) => list.current?.scrollToOffset(params),
    }),
    [],
  );

  const options = useMemo<Option[]>(
    () =>
      noSortOnPillPress
        ? [...data]
        : getSortedSortingOptions(selectedSortingPill as string, data as Option[]),
    [data, selectedSortingPill, noSortOnPillPress],
  );
  if (options.length === 0) return null;

  const isBlank = headerTitle === ' ';
  return (
    <SVFlatList
      ref={list}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={isBlank ? styles.blankContent : styles.content}
      initialNumToRender={8}
      maxToRenderPerBatch={5}
      data={options}
      extraData={props.extraData}
      keyExtractor={keyOf}
      ListHeaderComponent={
        <Text style={[styles.header, !isBlank && styles.headerGap]}>{headerTitle}</Text>
      }
      renderItem={({ item }) => {
        const label = (renderName ? renderName(item) : item.name) ?? '';
        const ownKey = activePillkey ? item[activePillkey as keyof Option] : item.name;
        const selected = (useRenderNameForSelection ? label : ownKey) === selectedSortingPill;
        return (
          <CHIPS
            name={label}
            selected={selected}
            doubleSelection={selected && props.isAscendingOrder}
            disableImage={hideOrderIndicator}
            showDownArrow={item.showDownArrow}
            showIcon={props.showIcon}
            iconImg={item.icon}
            inactivePillColor={props.inactivePillColor}
            onPress={() => {
              props.handleSortingPillPress(item);
              list.current?.scrollToOffset({ offset: 0, animated: true });
            }}
          />
        );
      }}
    />
  );
}

/** "Sort by:" and one chip for each way to sort, the chosen one first. */
export const SortingPills = memo(Pills) as typeof Pills;

const themedStyles = themed(() =>
  StyleSheet.create({
    strip: { flexGrow: 0 },
    content: { alignItems: 'center', paddingVertical: hp(1.97), paddingLeft: wp(4.27) },
    blankContent: { alignItems: 'center', marginVertical: 8 },
    header: {
      ...typographyStyles.medium[10],
      color: newColors.GREYSCALE_80,
      letterSpacing: 0.83,
      textTransform: 'uppercase',
    },
    headerGap: { marginRight: wp(3.2) },
  }),
);
