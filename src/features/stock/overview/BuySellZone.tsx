import { memo, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { FaqUrls, RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import type { ScreenHost } from '@/ui/host/types';
import { wordColors } from '../colorWords';
import { LinkedPageSheet, type PageSheetHandle } from '../LinkedPageSheet';
import { Section } from '../Section';
import type { BuySellZoneData } from './overviewData';

interface BuySellZoneProps {
  data: BuySellZoneData;
  faqurls?: FaqUrls;
  baseRef?: ScreenHost | null;
  navigation?: RouteOpener;
}

/** Whether the stock is cheap or dear by its own past. */
export const BuySellZone = memo(({ data, faqurls, baseRef, navigation }: BuySellZoneProps) => {
  const { buy_sell_value, color, insight, buy_sell_webview_url } = data;
  const styles = themedStyles();
  const page = useRef<PageSheetHandle>(null);
  const openWebviewSheet = () => page.current?.openSheet();
  const look = color ? wordColors('zone', color) : undefined;
  return (
    <Section
      title="Buy Sell Zone"
      isNew
      faqUrl={faqurls?.BuySellZone}
      baseRef={baseRef}
      footLabel="View Details "
      onFootPress={openWebviewSheet}
    >
      <Tappable
        style={styles.body}
        accessibilityRole="button"
        accessibilityLabel={`${insight ?? ''}: ${buy_sell_value}% into P/E buy sell zone`}
        onPress={openWebviewSheet}
      >
        {Boolean(insight) && (
          <View style={look && [styles.verdict, { backgroundColor: look.fill }]}>
            <Text style={[styles.verdictText, look && { color: look.text }]}>{insight}</Text>
          </View>
        )}
        <Text style={styles.line}>
          <Text style={[styles.value, look && { color: look.text }]}>{`${buy_sell_value}%`}</Text>
          {' into P/E buy sell zone'}
        </Text>
        <IndicatorComponent data={Number(buy_sell_value)} />
        <View style={styles.captions}>
          <Text style={[styles.caption, { color: colors.green }]}>
            {'Strong upside\npotential'}
          </Text>
          <Text style={[styles.caption, styles.middle]}>{'% time spent below\ncurrent P/E'}</Text>
          <Text style={[styles.caption, styles.right]}>{'Gains already\nrealized'}</Text>
        </View>
      </Tappable>
      <LinkedPageSheet ref={page} url={buy_sell_webview_url} navigation={navigation} />
    </Section>
  );
});

const MARKER_PERCENT = 4.5;

/** The bar of five zones with the stock's place on it. */
export const IndicatorComponent = memo(({ data = 0 }: { data?: number }) => {
  const styles = themedStyles();
  const zones = [
    newColors.ACCENT_GREEN_70,
    colors.paleGreen,
    newColors.ACCENT_YELLOW_30,
    newColors.ACCENT_RED_35,
    newColors.ACCENT_RED_60,
  ];
  const left = Math.max(0, Math.min(data, 100) - MARKER_PERCENT / 2);
  return (
    <View style={styles.bar}>
      <View style={styles.zones}>
        {zones.map((backgroundColor) => (
          <View key={backgroundColor} style={[styles.zone, { backgroundColor }]} />
        ))}
      </View>
      <View style={[styles.marker, { left: `${left}%` }]} />
    </View>
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    body: { padding: wp(4.27) },
    verdict: {
      alignSelf: 'flex-start',
      borderRadius: wp(4.27),
      paddingHorizontal: wp(3.2),
      paddingVertical: wp(1.07),
    },
    verdictText: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100 },
    line: { ...typographyStyles.regular[13], color: colors.black, marginVertical: hp(1.48) },
    value: { ...typographyStyles.semiBold[20], color: newColors.GREYSCALE_100 },
    bar: { height: hp(2.2) },
    zones: { flex: 1, flexDirection: 'row', borderRadius: 8, overflow: 'hidden' },
    zone: { flex: 1 },
    marker: {
      position: 'absolute',
      width: wp(MARKER_PERCENT),
      height: hp(2.2),
      borderRadius: hp(1.1),
      borderWidth: wp(0.7),
      borderColor: colors.textWhite,
      backgroundColor: '#000000',
    },
    captions: { flexDirection: 'row', marginTop: hp(1) },
    caption: { ...typographyStyles.regular[10], flex: 1 },
    middle: { textAlign: 'center', color: newColors.GREYSCALE_100, opacity: 0.85 },
    right: { textAlign: 'right', color: newColors.ACCENT_RED_50 },
  }),
);
