import { type Ref, useImperativeHandle, useMemo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ListLoader, useLoader } from '@/core/load';
import { getNotificationAlert, type NotificationItem } from '@/core/services/alerts';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { handleUrl } from '@/core/utils';
import { LinkChevron, LoadList } from '@/ui/widgets';
import type { MarketTabProps } from './types';

/** Short remarks of the server's on single stocks. */
export default function MarketInsightsScreen({
  ref,
  ...props
}: MarketTabProps & { ref?: Ref<{ getData: () => void }> }) {
  const { navigation } = props;
  const insights = useLoader(
    () =>
      new ListLoader<void, NotificationItem>({
        request: ({ service }) =>
          service(getNotificationAlert, [''], ({ notifications = [] }) => ({
            rows: notifications,
          })),
        host: () => props.baseRef,
        isOfToday: true,
      }),
  );
  useImperativeHandle(ref, () => ({ getData: () => insights.load() }), [insights]);
  const drawInsight = useMemo(
    () =>
      ({ item }: { item: NotificationItem }) => <Insight insight={item} navigation={navigation} />,
    [navigation],
  );

  if (!props.isSelected) return null;
  return (
    <LoadList
      loader={insights}
      renderItem={drawInsight}
      empty={QUIET_DAY}
      ItemSeparatorComponent={Gap}
      contentContainerStyle={styles().content}
      onScroll={props.toolbarStateHandler}
      underMenu
    />
  );
}

const QUIET_DAY = {
  imageSrc: require('@/assets/icons/cloud-grey.png'),
  heading: 'Seems like a quiet day',
  message:
    "There haven't been any updates so far, we'll notify you as soon as we see something interesting",
};

interface InsightProps {
  insight: NotificationItem;
  navigation: RouteOpener;
}

function Insight({ insight, navigation }: InsightProps) {
  const { stockName, timeStamp, notification, label, nColor = '', screenRedirectUrl } = insight;
  return (
    <Pressable
      style={({ pressed }) => [styles().card, pressed && styles().pressed]}
      accessibilityRole="link"
      onPress={() => handleUrl(screenRedirectUrl, navigation)}
    >
      <View style={styles().line}>
        <Text style={styles().name} numberOfLines={1}>
          {stockName}
        </Text>
        <Text style={styles().time} numberOfLines={1}>{`• ${timeStamp ?? ''}`}</Text>
        {!!label && <Text style={[styles().chip, chipColors()[nColor]]}>{label}</Text>}
      </View>
      <View style={styles().line}>
        <Text style={styles().text}>{notification}</Text>
        <LinkChevron />
      </View>
    </Pressable>
  );
}

const Gap = () => <View style={styles().gap} />;

/** Pale behind the word's colour: on the full colour nobody could read it. */
const chipColors = themed(
  (): Record<string, object | undefined> => ({
    positive: { color: newColors.ACCENT_GREEN, backgroundColor: newColors.ACCENT_GREEN_10 },
    negative: { color: newColors.ACCENT_RED, backgroundColor: newColors.ACCENT_RED_10 },
  }),
);

const styles = themed(() =>
  StyleSheet.create({
    content: { padding: wp(3) },
    card: {
      padding: wp(4.27),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    pressed: { opacity: 0.6 },
    gap: { height: hp(1.48) },
    line: { flexDirection: 'row', alignItems: 'center' },
    name: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE, flexShrink: 1 },
    time: {
      ...typographyStyles.regular[11],
      color: newColors.GREYSCALE_80,
      flexShrink: 0,
      marginLeft: wp(1.07),
      marginRight: 'auto',
    },
    chip: {
      ...typographyStyles.medium[10],
      flexShrink: 0,
      marginLeft: wp(2.13),
      paddingHorizontal: wp(2.67),
      paddingVertical: 4,
      borderRadius: 100,
      overflow: 'hidden',
      color: newColors.FRENCH_BLUE,
      backgroundColor: newColors.GREYSCALE_10,
    },
    text: {
      ...typographyStyles.regular[12],
      color: colors.blackTwo,
      flex: 1,
      marginTop: hp(0.8),
    },
  }),
);
