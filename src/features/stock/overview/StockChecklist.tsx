import { memo, useRef } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { FaqUrls, RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import type { ScreenHost } from '@/ui/host/types';
import { useIsDark } from '@/ui/widgets';
import { wordColors } from '../colorWords';
import { LinkedPageSheet, type PageSheetHandle } from '../LinkedPageSheet';
import { Section } from '../Section';
import { type InvestmentChecklist, lowerCase } from './overviewData';

interface StockChecklistProps {
  data: InvestmentChecklist;
  faqurls?: FaqUrls;
  baseRef?: ScreenHost | null;
  navigation?: RouteOpener;
}

/** How many of the server's checks the stock passes. */
export const StockChecklist = memo((props: StockChecklistProps) => {
  const { data, faqurls, baseRef, navigation } = props;
  const { insight, insightColor, webviewUrl } = data;
  const passed = data.positivesNum ?? '-';
  const total = data.total ?? '-';
  const styles = themedStyles();
  const isDarkMode = useIsDark();
  const page = useRef<PageSheetHandle>(null);
  if (Object.keys(data).length === 0) return null;

  const openChecklistSheet = () => page.current?.openSheet();
  const look = wordColors('checklist', lowerCase(insightColor).trim());
  const share = data.total ? (data.positivesNum ?? 0) / data.total : 0;
  const width = wp(100) - 2 * (wp(3) + wp(5.33));
  // The score ends and the pointer's middle stands where the scale ends.
  const scoreLeft = share * (width - hp(7.4));
  const pointerLeft = share * (width - wp(1.07)) - wp(1.6);
  return (
    <Section
      title="Check before you buy"
      faqUrl={faqurls?.StockChecklist}
      baseRef={baseRef}
      footLabel="View Details "
      onFootPress={openChecklistSheet}
    >
      <Tappable
        style={styles.body}
        accessibilityRole="button"
        accessibilityLabel={`${passed} of ${total} checks passed. ${insight ?? ''}`}
        onPress={openChecklistSheet}
      >
        <Text style={[styles.total, { transform: [{ translateX: scoreLeft }] }]}>
          <Text style={[styles.passed, { color: look.text }]}>{passed}</Text>/{total}
        </Text>
        <View>
          <Image source={icons.checklistScale} style={[styles.scale, { width }]} />
          <Image
            source={icons.checklistPointer}
            style={[
              styles.pointer,
              { tintColor: look.text, transform: [{ translateX: pointerLeft }] },
            ]}
          />
        </View>
        {Boolean(insight) && (
          <View style={[styles.verdict, { backgroundColor: look.fill }]}>
            <Text style={[styles.insight, { color: isDarkMode ? newColors.WHITE : look.text }]}>
              {insight}
            </Text>
          </View>
        )}
      </Tappable>
      <LinkedPageSheet ref={page} url={webviewUrl} navigation={navigation} />
    </Section>
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    body: { paddingHorizontal: wp(5.33), paddingVertical: hp(1.97) },
    total: {
      ...typographyStyles.regular[14],
      alignSelf: 'flex-start',
      color: newColors.GREYSCALE_60,
    },
    passed: typographyStyles.semiBold[28],
    scale: { height: wp(4.27), resizeMode: 'stretch' },
    pointer: {
      position: 'absolute',
      left: 0,
      width: wp(4.27),
      height: wp(4.27),
      resizeMode: 'contain',
    },
    verdict: { borderRadius: wp(1.07), padding: wp(2.13), marginTop: hp(1.97) },
    insight: { ...typographyStyles.medium[12], textAlign: 'center' },
  }),
);
