import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { DragList, type DragListProps } from '@/platform/dragList';
import { EmptyView } from '@/ui/widgets';
import type { MetricMap, MetricParam } from './metricList';

interface EditScreenProps {
  metrics: MetricMap;
  dragged: ReadonlySet<string>;
  maxParamCount: number;
  scroll: DragListProps<MetricParam>['scroll'];
  openSearch: () => void;
  removeMetric: (key: string) => void;
  onDragStart: () => void;
  onDragEnd: DragListProps<MetricParam>['onDragEnd'];
}

const keyOf = ({ value }: MetricParam) => value;

/** Where the user adds, removes and moves his metrics. */
export default function EditScreen(props: EditScreenProps) {
  const { metrics, dragged, maxParamCount, openSearch, removeMetric } = props;
  const [held, setHeld] = useState<string>();
  const colorOf = ({ value, isAdded }: MetricParam) => {
    if (isAdded) return colors.mediumGreen;
    return dragged.has(value) ? colors.primary_color : colors.blackTwo;
  };
  return (
    <View style={styles().screen}>
      <Pressable
        style={({ pressed }) => [styles().search, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel="Search to add a new metric"
        onPress={openSearch}
      >
        <Image source={icons.searchDual} style={styles().icon} />
        <Text style={styles().searchText}>Search to add a new metric</Text>
        <Image source={icons.add} style={styles().icon} />
      </Pressable>
      <Text style={styles().count}>
        {`${metrics.size}/${maxParamCount} My Metric slots used. `}
      </Text>
      <View style={styles().hint}>
        <Image source={icons.hint} style={styles().icon} />
        <Text style={styles().hintText}>Hint : You can change the order by dragging</Text>
      </View>
      {metrics.size > 0 ? (
        <DragList
          data={[...metrics.values()]}
          keyOf={keyOf}
          scroll={props.scroll}
          onDragStart={(key) => {
            setHeld(key);
            props.onDragStart();
          }}
          onDragEnd={(ordered, index) => {
            setHeld(undefined);
            props.onDragEnd(ordered, index);
          }}
          renderItem={(metric) => (
            <View style={[styles().row, held === metric.value && styles().held]}>
              <Image source={icons.dragList} style={styles().icon} />
              <Text style={[styles().label, { color: colorOf(metric) }]} numberOfLines={1}>
                {metric.label}
              </Text>
              <Pressable
                style={styles().remove}
                accessibilityRole="button"
                accessibilityLabel={`Remove ${metric.label}`}
                onPress={() => removeMetric(metric.value)}
              >
                <Image source={require('@/assets/icons/delete.png')} style={styles().icon} />
              </Pressable>
            </View>
          )}
        />
      ) : (
        <View style={styles().empty}>
          <EmptyView
            imageSrc={require('@/assets/icons/closed-eye-grey.png')}
            heading="Add metrics"
            message="Search and add metrics your want"
          />
        </View>
      )}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { backgroundColor: newColors.GREYSCALE_20, padding: wp(3.2) },
    search: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(3.2),
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.GREYSCALE_100_2,
      backgroundColor: newColors.GREYSCALE_0,
    },
    pressed: { opacity: 0.6 },
    searchText: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      flex: 1,
      marginHorizontal: wp(2.13),
    },
    icon: { width: wp(5.34), height: wp(5.34), resizeMode: 'contain' },
    count: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: wp(1.6) },
    hint: { flexDirection: 'row', alignItems: 'center', marginVertical: wp(2.67) },
    hintText: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      flex: 1,
      marginLeft: wp(1.6),
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      marginBottom: wp(2.13),
      paddingLeft: wp(3.2),
      borderRadius: wp(1.07),
      backgroundColor: newColors.GREYSCALE_0,
    },
    held: { backgroundColor: colors.warmGrey },
    label: { ...typographyStyles.medium[14], flex: 1, marginLeft: wp(2.67) },
    remove: { padding: wp(3.2) },
    empty: { minHeight: hp(60) },
  }),
);
