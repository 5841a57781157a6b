/*
 * Draws the card with the day's FII and DII figures. The dashboard's fiiDiiData supplies a title,
 * value, bar width and colour word for each side, and two Flow boxes show them next to each other.
 * Flow turns the value into a text with its unit and picks a font size that lets it fit the box.
 * Both boxes lead to the same market page.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { getFormattedDateDdMmmYyyy } from '@/core/format';
import { colors, globalStyles, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { sizeThatFits } from '@/ui/display';
import { LinkChevron, ProgressBar } from '@/ui/widgets';
import { homeStyles, withUnit } from './parts';
import type { HomeDashboard } from './types';

interface Props {
  dashboard: HomeDashboard;
  navigation: RouteOpener;
}

/** What foreign and domestic institutions did on the day. */
const DBFiiDiiActivity = memo(({ dashboard, navigation }: Props) => {
  // Without data the card still draws its heading and both boxes, with an empty date and empty box
  // titles.
  const data = dashboard.fiiDiiData ?? {};
  // push puts a new screen on the stack, even when a 'Market' screen is already there.
  const open = () => navigation.push?.('Market', { namespace: 'fii-dii' });
  return (
    <View style={[homeStyles().section, styles().card]}>
      <View style={styles().header}>
        <Text style={homeStyles().title} accessibilityRole="header">
          FII DII activity
        </Text>
        <Text style={styles().date}>
          {data.fii_date ? getFormattedDateDdMmmYyyy(data.fii_date) : ''}
        </Text>
      </View>
      <View style={styles().boxes}>
        <Flow
          title={data.fiiCardTitle}
          value={data.fii_val}
          width={data.fii_width}
          color={data.fii_color}
          onPress={open}
        />
        <Flow
          title={data.diiCardTitle}
          value={data.dii_val}
          width={data.dii_width}
          color={data.dii_color}
          onPress={open}
        />
      </View>
    </View>
  );
});

export default DBFiiDiiActivity;

/**
 * In the units of wp. Two boxes and the card's side margins take 2 × 46.3 + 2 × 2.5 = 97.6, so
 * there is little room to widen them.
 */
const BOX_WIDTH = 46.3;
/**
 * Used by the box style and by the sum that finds the room for the amount, so that both stay in
 * step.
 */
const BOX_PADDING = 3.2;

interface FlowProps {
  title?: string;
  value?: number | string;
  width?: number | string;
  color?: string;
  onPress: () => void;
}

function Flow({ title = '', value, width, color, onPress }: FlowProps) {
  // One text for display, accessibility label and fitting. A result of '-' means there is no value
  // and selects the missing style below.
  const amount = withUnit(value, ' Cr', '₹');
  // Only these two words pick a shared style; with another one the amount keeps the colour of its
  // own style.
  const textStyle = color === 'positive' || color === 'negative' ? globalStyles[color] : undefined;
  // The width left inside the padding: 46.3 - 6.4 = 39.9.
  const room = wp(BOX_WIDTH - 2 * BOX_PADDING);
  // Starts from the size of medium[16], the same typography the amount style uses; change the two
  // together.
  const fontSize = sizeThatFits(amount, Number(typographyStyles.medium[16].fontSize), room);
  // In the amount's style list the later entries win: the missing colour overrides the positive or
  // negative one, and the fitted fontSize comes last to replace the one from the typography.
  return (
    <Pressable
      style={({ pressed }) => [homeStyles().box, styles().box, pressed && homeStyles().pressed]}
      accessibilityRole="button"
      accessibilityLabel={`${title} ${amount}`}
      onPress={onPress}
    >
      <View style={styles().line}>
        <Text style={styles().title} numberOfLines={1}>
          {title}
        </Text>
        <LinkChevron />
      </View>
      <ProgressBar value={width} widthToPercent={false} colorClass={color} />
      <Text style={[styles().amount, textStyle, amount === '-' && styles().missing, { fontSize }]}>
        {amount}
      </Text>
    </Pressable>
  );
}

/**
 * flexShrink on the title lets a long one be cut to its single line instead of pushing the chevron
 * out of the box.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: { marginHorizontal: wp(2.5) },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginBottom: hp(1.48),
    },
    date: { ...typographyStyles.regular[12], color: newColors.SOLVANTRA_DARK },
    boxes: { flexDirection: 'row', justifyContent: 'space-between' },
    box: { width: wp(BOX_WIDTH), padding: wp(BOX_PADDING) },
    line: { flexDirection: 'row', alignItems: 'center', marginBottom: hp(1.2) },
    title: { ...typographyStyles.medium[13], color: colors.blackTwo, flexShrink: 1 },
    amount: { ...typographyStyles.medium[16], color: newColors.ACCENT_RED_60 },
    missing: { color: colors.blackTwo },
  }),
);
