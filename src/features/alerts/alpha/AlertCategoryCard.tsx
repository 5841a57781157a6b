/*
 * Renders a category of alerts as a card that folds open to its boxes, each with a strip of
 * frequency radios and a grid of alert checkboxes. No state is held here: counts, the active
 * frequency and the checked alerts are worked out from settings at each render, and the parent
 * says whether the card is open. Taps go up through onAlert and onFrequency together with the box
 * they belong to, so a change shows only once the parent passes new settings.
 */
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { PIXEL_IMG } from '@/core/constants';
import { cardStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import {
  type AlphaAlertBox,
  type AlphaAlertCategory,
  type AlphaAlertSettings,
  buttonsOf,
  countIn,
  countInCategory,
  frequenciesOf,
} from './alphaAlerts';

interface BoxActions {
  /**
   * The pk is that of one button in the box. Whether the tap turns it on or off is not passed, so
   * the receiver has to tell that from the settings.
   */
  onAlert: (box: AlphaAlertBox, pk: Id) => void;
  /**
   * The value is the number of the frequency, not its label, and it is passed for the box as a
   * whole with no alert named.
   */
  onFrequency: (box: AlphaAlertBox, value: number) => void;
}

interface AlertCategoryCardProps extends BoxActions {
  category: AlphaAlertCategory;
  settings: AlphaAlertSettings;
  /**
   * Decided by the parent, which may keep one card open or several. onOpen merely reports a tap on
   * the head, also when the card is open already.
   */
  isOpen: boolean;
  onOpen: () => void;
}

/** A category of alerts: what it is about, and when it is open the alerts themselves. */
export function AlertCategoryCard(props: AlertCategoryCardProps) {
  // The rest holds onAlert and onFrequency and is spread unchanged onto each box. A prop that is
  // added to this card and not taken out here would reach AlertBox as well.
  const { category, settings, isOpen, onOpen, ...actions } = props;
  const { module_heading, mapp_imgsrc, description, level1_objs } = category;
  // Taken over the whole category, so that a closed card already tells how many alerts are on
  // inside it.
  const count = countInCategory(settings, category);
  return (
    <View style={[cardStyles.container, styles().card, isOpen && styles().openCard]}>
      <Tappable
        style={({ pressed }) => [styles().head, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={`${module_heading}, ${count} active`}
        aria-expanded={isOpen}
        onPress={onOpen}
      >
        <Image source={mapp_imgsrc ? { uri: mapp_imgsrc } : PIXEL_IMG} style={styles().icon} />
        <View style={styles().texts}>
          <Text style={styles().heading}>{module_heading}</Text>
          {!isOpen && !!description && <Text style={styles().description}>{description}</Text>}
        </View>
        <Text style={styles().count}>{count}</Text>
        <Image source={isOpen ? icons.arrowUp : icons.arrowDown} style={styles().arrow} />
      </Tappable>
      {isOpen &&
        level1_objs?.map((box) => (
          <AlertBox key={box.id} box={box} settings={settings} {...actions} />
        ))}
    </View>
  );
}

interface AlertBoxProps extends BoxActions {
  box: AlphaAlertBox;
  settings: AlphaAlertSettings;
}

/**
 * Buttons in one row of the grid. Rows do not wrap, so a larger number makes the strip wider and
 * lets it scroll further sideways.
 */
const COLUMNS = 4;

function AlertBox({ box, settings, onAlert, onFrequency }: AlertBoxProps) {
  // The default keeps the word undefined out of the accessibility labels, which are built from the
  // title, when a box has none.
  const { title = '' } = box;
  const buttons = buttonsOf(box);
  // Cuts the flat list into rows in reading order. Ten buttons give ceil(10 / 4) = 3 rows, from
  // the slices 0 to 4, 4 to 8 and 8 to 12; slice stops at the end of the list, so the last row
  // holds two. Without buttons there are no rows.
  const rows = Array.from({ length: Math.ceil(buttons.length / COLUMNS) }, (_, row) =>
    buttons.slice(row * COLUMNS, (row + 1) * COLUMNS),
  );
  return (
    <View style={styles().box}>
      <View style={styles().boxHead}>
        <Text style={styles().boxTitle}>{title}</Text>
        <Text style={styles().boxCount}>{countIn(settings, box)}</Text>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles().frequencies}
        accessibilityRole="radiogroup"
        accessibilityLabel={`${title}, notification frequency`}
      >
        {frequenciesOf(settings, box).map(({ value, label, isActive }) => (
          <Tappable
            key={value}
            style={[styles().frequency, isActive && styles().activeFrequency]}
            hitSlop={6}
            accessibilityRole="radio"
            accessibilityLabel={`${title}, ${label}`}
            aria-checked={isActive}
            onPress={() => onFrequency(box, value)}
          >
            <Text style={[styles().frequencyText, isActive && styles().activeFrequencyText]}>
              {label}
            </Text>
          </Tappable>
        ))}
      </ScrollView>
      <Text style={styles().caption}>Notification frequency</Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles().strip}
      >
        <View style={styles().rows}>
          {rows.map((row, at) => (
            <View key={at} style={styles().row}>
              {row.map(({ pk, title: name }) => {
                // Looked up by pk alone, and includes converts nothing: the number 2 is not found
                // in a list that holds the text "2". While the settings have no list, each alert
                // counts as off.
                const isOn = !!settings.activeAlerts?.includes(pk);
                return (
                  <Tappable
                    key={pk}
                    style={({ pressed }) => [
                      styles().alert,
                      isOn && styles().activeAlert,
                      pressed && styles().pressed,
                    ]}
                    hitSlop={4}
                    accessibilityRole="checkbox"
                    accessibilityLabel={`${title}, ${name}`}
                    aria-checked={isOn}
                    onPress={() => onAlert(box, pk)}
                  >
                    <Text style={[styles().alertText, isOn && styles().activeAlertText]}>
                      {name}
                    </Text>
                  </Tappable>
                );
              })}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * The active styles stand after the base ones in the arrays above and so win over them.
 * Frequencies and alerts have a border of width 1 even when they are off, a transparent one in the
 * case of a frequency; turning one on changes colours only, and the buttons beside it do not
 * shift.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: { alignSelf: 'center', marginTop: hp(1.6), overflow: 'hidden' },
    openCard: { borderWidth: 1, borderColor: newColors.ACCENT_BLUE },
    head: { flexDirection: 'row', alignItems: 'center', minHeight: 48, padding: wp(4.27) },
    pressed: { opacity: 0.6 },
    icon: { width: 20, height: 20, resizeMode: 'contain' },
    texts: { flex: 1, marginHorizontal: wp(3.2) },
    heading: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100 },
    description: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_60, marginTop: 4 },
    count: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
    arrow: { width: wp(3.2), height: wp(3.2), marginLeft: wp(2.67), resizeMode: 'contain' },
    box: {
      padding: wp(4.27),
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: newColors.GREYSCALE_100_2,
    },
    boxHead: { flexDirection: 'row', marginBottom: hp(1.2) },
    boxTitle: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flex: 1 },
    boxCount: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
    frequencies: { gap: 8, paddingVertical: 2 },
    frequency: {
      minHeight: 32,
      justifyContent: 'center',
      paddingHorizontal: wp(3.73),
      borderRadius: 100,
      borderWidth: 1,
      borderColor: 'transparent',
      backgroundColor: newColors.GREYSCALE_10,
    },
    activeFrequency: { borderColor: newColors.ACCENT_BLUE },
    frequencyText: {
      ...typographyStyles.medium[11],
      color: newColors.GREYSCALE_60,
      textTransform: 'capitalize',
    },
    activeFrequencyText: { color: newColors.ACCENT_BLUE },
    caption: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80, marginTop: 4 },
    strip: { flexGrow: 1, justifyContent: 'center', marginTop: hp(1.4) },
    rows: { gap: 8 },
    row: { flexDirection: 'row', gap: 8 },
    alert: {
      minHeight: 40,
      justifyContent: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: 6,
      borderWidth: 1,
      borderRadius: wp(1.6),
      borderColor: newColors.GREYSCALE_70,
    },
    activeAlert: { borderColor: newColors.ACCENT_BLUE, backgroundColor: newColors.ACCENT_BLUE },
    alertText: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100 },
    activeAlertText: { color: newColors.WHITE },
  }),
);
