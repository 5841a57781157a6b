import { Image, StyleSheet, Text, View } from 'react-native';
import { getTextColor } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { FundChecklist } from '../fundTypes';

/** A fund has a checklist only if it has passed anything. */
export const hasScore = (checklist: FundChecklist | undefined): checklist is FundChecklist =>
  Boolean(toNumber(checklist?.posnum));

interface ScoreProps {
  mfChecklistData: FundChecklist;
  /** What the score is out of. */
  total: string;
}

/** The fund's score with the server's verdict, over the bar that shows where it stands. */
export function Score({ mfChecklistData, total }: ScoreProps) {
  const { posnum, insight, insightcolor } = mfChecklistData;
  const color = getTextColor(insightcolor);
  return (
    <View style={styles().score}>
      <View style={styles().line}>
        <Text style={[styles().number, { color }]}>
          {posnum}
          <Text style={styles().total}>/{total}</Text>
        </Text>
        <View style={styles().badge}>
          <Image source={icons.appLogo} style={styles().logo} />
          <Text style={styles().badgeText}>Solvantra Checklist</Text>
        </View>
      </View>
      <Text style={[styles().insight, { color }]}>{insight}</Text>
      <ScoreBar score={posnum ?? 0} color={color} />
    </View>
  );
}

interface ChecklistScoreProps {
  /** A table's cell: `score` and the server's colour word. */
  value: unknown;
  /** Of a score without a known word. */
  otherColor?: string;
}

/** The score in a list of figures, in full points. */
export function ChecklistScore({ value, otherColor }: ChecklistScoreProps) {
  const { score, color = '' } = (value ?? {}) as { score?: unknown; color?: string };
  const points = toNumber(score);
  const isWord = ['positive', 'negative', 'neutral'].includes(color);
  const textColor = isWord ? getTextColor(color) : (otherColor ?? getTextColor('neutral'));
  return (
    <Text style={styles().cell}>
      <Text style={Boolean(points) && { color: textColor }}>
        {points ? Math.floor(points) : '-'}
      </Text>
      /100
    </Text>
  );
}

type Band = [
  name: string,
  from: string,
  to: string,
  share: number,
  color: 'bad' | 'medium' | 'good',
];

const BANDS: readonly Band[] = [
  ['Bad', '0', '24', 24, 'bad'],
  ['Medium', '', '45', 21, 'medium'],
  ['Good', '', '100', 55, 'good'],
];

/** The bands name the scale only; the colour of the bar is the server's. */
function ScoreBar({ score, color }: { score: number; color: string }) {
  return (
    <View aria-hidden>
      <View style={styles().track}>
        <Image
          source={icons.downTriangle}
          style={[styles().pointer, { left: `${score - 2}%`, tintColor: color }]}
        />
      </View>
      <View style={[styles().filled, { width: `${score}%`, backgroundColor: color }]} />
      <View style={styles().bands}>
        {BANDS.map(([name, , , share, look]) => (
          <View key={name} style={[styles().band, styles()[look], { width: `${share}%` }]} />
        ))}
      </View>
      <View style={styles().bands}>
        {BANDS.map(([name, from, to, share, look]) => (
          <View key={name} style={[styles().names, { width: `${share}%` }]}>
            <Text style={styles().end}>{from}</Text>
            <Text style={[styles().end, styles()[`${look}Text`]]}>{name}</Text>
            <Text style={styles().end}>{to}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    score: { padding: wp(4) },
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    number: { ...typographyStyles.medium[28] },
    total: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_80 },
    badge: {
      flexDirection: 'row',
      alignItems: 'center',
      flexShrink: 1,
      padding: wp(1.6),
      borderRadius: wp(1.07),
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    logo: { width: 15, height: 17, marginRight: wp(1.07), resizeMode: 'contain' },
    badgeText: { ...typographyStyles.medium[8], color: newColors.GREYSCALE_100, flexShrink: 1 },
    insight: { ...typographyStyles.regular[12], marginTop: wp(1.07) },
    cell: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_80 },
    track: { height: wp(3.2), marginTop: wp(3.2) },
    pointer: { position: 'absolute', width: wp(3.2), height: wp(3.2), resizeMode: 'contain' },
    filled: { height: wp(5) },
    bands: { flexDirection: 'row' },
    band: { height: 8, opacity: 0.2 },
    bad: { backgroundColor: '#fc5a5a' },
    medium: { backgroundColor: newColors.ACCENT_YELLOW_30 },
    good: { backgroundColor: newColors.ACCENT_GREEN },
    names: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      marginTop: wp(1.07),
      paddingRight: wp(1.07),
    },
    end: { ...typographyStyles.regular[8], color: newColors.GREYSCALE_80 },
    badText: { color: newColors.ACCENT_RED_60 },
    mediumText: { color: '#d79627' },
    goodText: { color: newColors.ACCENT_GREEN },
  }),
);
