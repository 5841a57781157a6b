import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { handleUrl } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import type { ManualInsight } from './overviewData';

interface StockManualInsightProps {
  insight?: ManualInsight | null;
  navigation?: RouteOpener;
}

/** An editor's remark on the stock, which may lead on. */
export const StockManualInsight = memo(({ insight, navigation }: StockManualInsightProps) => {
  const styles = themedStyles();
  if (!insight || Object.keys(insight).length === 0) return null;
  const { shorttext, url } = insight;
  return (
    <View style={styles.ground}>
      <Tappable
        style={styles.strip}
        accessibilityRole={url ? 'link' : undefined}
        disabled={!url}
        onPress={() => handleUrl(url, navigation)}
      >
        <Image source={icons.stockAlert} style={styles.icon} />
        <Text style={styles.text}>{shorttext}</Text>
        <Image source={icons.rightArrow} style={styles.arrow} />
      </Tappable>
    </View>
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    ground: {
      backgroundColor: newColors.GREYSCALE_0,
      paddingHorizontal: wp(3),
      paddingBottom: hp(1.48),
    },
    strip: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      borderRadius: wp(2.13),
      paddingHorizontal: wp(2.67),
      paddingVertical: hp(1),
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    icon: { width: wp(5.33), height: wp(5.33), resizeMode: 'contain' },
    text: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginHorizontal: wp(2.13),
    },
    arrow: { width: wp(4.27), height: wp(4.27), alignSelf: 'flex-end', resizeMode: 'contain' },
  }),
);
