import { useRef } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { getTextColor } from '@/core/format';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { EmptyView } from '@/ui/widgets';
import { FundScroll } from '../FundScroll';
import type { ChecklistSection, FundTabProps } from '../fundTypes';
import { InfoIcon } from '../InfoIcon';
import { HeaderTitle, MFCommonStyle } from '../parts';
import { MFChecklistModal, type MFChecklistModalHandle } from './MFChecklistModal';
import { hasScore, Score } from './score';

/** How the fund does in the server's checks, with a card for each section of them. */
export function MutualFundCheckListScreen(tab: FundTabProps) {
  const { mfDetailsData, mfChecklistData } = tab.data;
  const modal = useRef<MFChecklistModalHandle>(null);
  if (!hasScore(mfChecklistData)) return <EmptyView message="No data found" />;
  return (
    <View style={MFCommonStyle().container}>
      <FundScroll tab={tab}>
        <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().score]}>
          <Text style={styles().name} accessibilityRole="header">
            {mfDetailsData?.full_legal_name} Checklist Score
          </Text>
          <Score mfChecklistData={mfChecklistData} total="100" />
        </View>
        <HeaderTitle title="Checklist" showNumber={false} />
        {Object.entries(mfChecklistData.items_dict ?? {}).map(([key, section]) => (
          <SectionCard
            key={key}
            section={section}
            onPress={() => modal.current?.openChecklistModal(key)}
          />
        ))}
      </FundScroll>
      <MFChecklistModal
        ref={modal}
        mfChecklistData={mfChecklistData}
        closeModal={() => modal.current?.close()}
      />
    </View>
  );
}

function SectionCard({ section, onPress }: { section: ChecklistSection; onPress: () => void }) {
  const { title, insight, insightcolor, pos, total, stinsight } = section;
  const color = getTextColor(insightcolor);
  return (
    <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().section]}>
      {/* Behind the texts, so that the icon among them has a touch of its own. */}
      <Pressable
        style={({ pressed }) => [styles().open, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={`${title}, ${pos} of ${total}`}
        accessibilityHint="Shows the checks"
        onPress={onPress}
      />
      <View style={styles().texts} pointerEvents="box-none">
        <View style={styles().titleRow} pointerEvents="box-none">
          <View style={styles().shrink} pointerEvents="none">
            <Text style={styles().title}>{title}</Text>
          </View>
          <InfoIcon title={title} description={stinsight} />
        </View>
        <View pointerEvents="none">
          <Text style={[MFCommonStyle().subTitleText, { color }]}>{insight}</Text>
        </View>
      </View>
      <View style={MFCommonStyle().rowView} pointerEvents="none">
        <Text style={[styles().passed, { color }]}>
          {pos}
          <Text style={styles().total}>/{total}</Text>
        </Text>
        <Image source={icons.rightSmallChevron} style={styles().chevron} />
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    score: { marginTop: wp(4) },
    name: {
      ...typographyStyles.medium[16],
      color: newColors.GREYSCALE_100,
      paddingHorizontal: wp(4),
      paddingTop: wp(4),
    },
    section: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginBottom: wp(3),
      padding: wp(4),
    },
    open: { ...StyleSheet.absoluteFill, borderRadius: wp(2.13) },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    texts: { flexShrink: 1, gap: wp(1.07) },
    titleRow: { flexDirection: 'row', alignItems: 'center', gap: wp(1.6) },
    shrink: { flexShrink: 1 },
    title: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    passed: { ...typographyStyles.medium[18] },
    total: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    chevron: {
      width: 12,
      height: 12,
      marginLeft: wp(1.6),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);
