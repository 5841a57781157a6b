import type { ReactElement } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { type Loader, useLoadState } from '@/core/load';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { PriceFormatSelector } from '@/ui/host';
import { LoadFrame, type ScrollEvent, SVFlatList, WrappedRefreshControl } from '@/ui/widgets';

/** One part of a page, drawn when it comes near. */
export interface Section {
  key: string;
  draw: () => ReactElement;
}

interface SummaryPageProps<Value> {
  loader: Loader<void, Value>;
  getSections: (value: Value) => Section[];
  onScroll?: (event: ScrollEvent) => void;
}

/** A page of charts and figures about all holdings. */
export function SummaryPage<Value>({ loader, getSections, onScroll }: SummaryPageProps<Value>) {
  const state = useLoadState(loader);
  const sections = state.value === undefined ? [] : getSections(state.value);
  const refreshControl = (
    <WrappedRefreshControl refreshing={state.running === 'refresh'} onRefresh={loader.refresh} />
  );
  return (
    <LoadFrame
      state={state}
      onRetry={loader.retry}
      isEmpty={state.value !== undefined && sections.length === 0}
      empty={{ message: 'No data available' }}
      header={<PriceFormatSelector />}
      refreshControl={refreshControl}
    >
      <SVFlatList
        data={sections}
        renderItem={({ item }) => item.draw()}
        ItemSeparatorComponent={Gap}
        contentContainerStyle={styles().content}
        initialNumToRender={2}
        maxToRenderPerBatch={1}
        windowSize={5}
        refreshControl={refreshControl}
        onScroll={onScroll}
      />
    </LoadFrame>
  );
}

const Gap = () => <View style={styles().gap} />;

interface SectionTitleProps {
  icon: ImageSourcePropType;
  title: string;
  /** Smaller, behind the title. */
  note?: string;
}

export const SectionTitle = ({ icon, title, note }: SectionTitleProps) => (
  <View style={styles().title}>
    <Image source={icon} style={styles().icon} />
    <Text style={styles().name} accessibilityRole="header">
      {title}
      {note && <Text style={styles().note}>{` ${note}`}</Text>}
    </Text>
  </View>
);

const styles = themed(() =>
  StyleSheet.create({
    content: { paddingTop: wp(4.27), paddingBottom: PADDING_BOTTOM_FOR_FLOATING_MENU },
    gap: { height: wp(5.91) },
    title: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: wp(4.27) },
    icon: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
    name: {
      ...typographyStyles.medium[16],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
      marginLeft: wp(2.13),
    },
    note: typographyStyles.regular[12],
  }),
);
