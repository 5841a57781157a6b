import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Image, ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { getBackgroundColor, getTextColor } from '@/core/format';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { ImageButton, ModalBox, type SheetHandle, SVFlatList } from '@/ui/widgets';
import type { ChecklistSection, FundChecklist } from '../fundTypes';

export interface MFChecklistModalHandle {
  /** Opens the sheet on a section, by its key. */
  openChecklistModal(key: string): void;
  close(): void;
}

interface MFChecklistModalProps {
  ref?: Ref<MFChecklistModalHandle>;
  mfChecklistData: FundChecklist;
  closeModal: () => void;
}

const NO_SECTIONS = {};

/** The checks of a fund, section by section. */
export function MFChecklistModal({ ref, mfChecklistData, closeModal }: MFChecklistModalProps) {
  const sections = mfChecklistData.items_dict ?? NO_SECTIONS;
  const keys = Object.keys(sections);
  const sheet = useRef<SheetHandle>(null);
  const [active, setActive] = useState(keys[0] ?? 'performance');
  useImperativeHandle(
    ref,
    () => ({
      openChecklistModal: (key) => {
        setActive(key);
        sheet.current?.open();
      },
      close: () => sheet.current?.close(),
    }),
    [],
  );
  const section: ChecklistSection | undefined = (
    sections as NonNullable<FundChecklist['items_dict']>
  )[active];
  return (
    <ModalBox ref={sheet} height="70%" swipeArea={20} coverScreen style={styles().sheet}>
      <View style={styles().header}>
        <Text style={styles().title} numberOfLines={1} accessibilityRole="header">
          Checklist Analysis
        </Text>
        <ImageButton
          source={icons.clearCircle}
          accessibilityLabel="Close"
          accessibilityHint="Closes the checklist"
          onPress={closeModal}
        />
      </View>
      <Tabs keys={keys} sections={sections} active={active} onPress={setActive} />
      {section && (
        <>
          <View style={styles().score}>
            <Text style={styles().scoreName}>{section.title} Score</Text>
            <Text style={[styles().passed, { color: getTextColor(section.insightcolor) }]}>
              {section.pos}
              <Text style={styles().total}>/{section.total}</Text>
            </Text>
          </View>
          <SVFlatList
            data={section.details?.[active] ?? []}
            initialNumToRender={10}
            persistentScrollbar
            renderItem={({ item }) => <Check {...item} />}
          />
        </>
      )}
    </ModalBox>
  );
}

interface TabsProps {
  keys: readonly string[];
  sections: NonNullable<FundChecklist['items_dict']>;
  active: string;
  onPress: (key: string) => void;
}

function Tabs({ keys, sections, active, onPress }: TabsProps) {
  const strip = useRef<ScrollViewInstance>(null);
  return (
    <View>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles().tabs}
        accessibilityRole="tablist"
      >
        {keys.map((key) => {
          const isActive = key === active;
          return (
            <Tappable
              key={key}
              style={[styles().tab, isActive && styles().activeTab]}
              hitSlop={{ top: 8, bottom: 8 }}
              accessibilityRole="tab"
              accessibilityLabel={sections[key].title}
              aria-selected={isActive}
              onPress={() => onPress(key)}
              onLayout={({ nativeEvent: { layout } }) => {
                if (isActive) strip.current?.scrollTo({ x: layout.x, animated: false });
              }}
            >
              <Text style={[styles().tabName, isActive && styles().activeName]}>
                {sections[key].title}
              </Text>
            </Tappable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const ANSWERS = {
  positive: ['Yes', 'roundYes'],
  negative: ['No', 'roundNo'],
} as const;

function Check({ question, color }: { question?: string; color?: string }) {
  const [word, icon] = ANSWERS[color as keyof typeof ANSWERS] ?? ['Neutral', 'roundNeutral'];
  const tint = getTextColor(color);
  return (
    <View style={[styles().check, { backgroundColor: getBackgroundColor(color) }]}>
      <Text style={[styles().checkText, { color: tint }]}>{question}</Text>
      <View style={styles().answer}>
        <Image source={icons[icon]} style={[styles().answerIcon, { tintColor: tint }]} />
        <Text style={[styles().answerText, { color: tint }]}>{word}</Text>
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    sheet: { paddingHorizontal: wp(5), backgroundColor: newColors.GREYSCALE_0 },
    header: { flexDirection: 'row', alignItems: 'center', paddingVertical: wp(5) },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100, flex: 1 },
    tabs: { alignItems: 'center', paddingVertical: wp(1.07) },
    tab: { paddingHorizontal: wp(3.2), paddingVertical: wp(1.6), borderRadius: wp(4.27) },
    activeTab: { backgroundColor: newColors.ACCENT_BLUE },
    tabName: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100 },
    activeName: { color: newColors.WHITE },
    score: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginVertical: wp(3.2),
      padding: wp(3.2),
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_40,
      borderRadius: wp(1.07),
    },
    scoreName: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
    passed: { ...typographyStyles.medium[16] },
    total: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    check: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: wp(2),
      marginBottom: wp(2.13),
      padding: wp(3.2),
      borderRadius: wp(1.07),
    },
    checkText: { ...typographyStyles.regular[12], flex: 1 },
    answer: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 25,
      paddingHorizontal: wp(2.13),
      borderRadius: 100,
      backgroundColor: newColors.GREYSCALE_0,
    },
    answerIcon: { width: wp(3.2), height: wp(3.2), marginRight: wp(1.07), resizeMode: 'contain' },
    answerText: { ...typographyStyles.medium[10] },
  }),
);
