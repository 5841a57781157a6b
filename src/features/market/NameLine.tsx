import { StyleSheet, Text, View } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { StockCardValues } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { renderJQX } from '@/ui/display';
import { LinkChevron } from '@/ui/widgets';

interface NameLineProps {
  name?: string;
  scores: Pick<StockCardValues, 'd_color' | 'v_color' | 'm_color'>;
  /** Without it the name is part of a card that is pressed as a whole. */
  onPress?: () => void;
}

/** A stock's name with the way to its page, and at the right end the dots of its three scores. */
export function NameLine({ name = '', scores, onPress }: NameLineProps) {
  const text = (
    <>
      <Text style={styles().name} numberOfLines={1} ellipsizeMode="tail">
        {name}
      </Text>
      <LinkChevron />
    </>
  );
  return (
    <View style={styles().line}>
      {onPress ? (
        <Tappable
          accessibilityRole="link"
          accessibilityLabel={name}
          hitSlop={10}
          style={({ pressed }) => [styles().area, pressed && styles().pressed]}
          onPress={onPress}
        >
          {text}
        </Tappable>
      ) : (
        <View style={styles().area}>{text}</View>
      )}
      {renderJQX(scores)}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    area: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, marginRight: wp(3.2) },
    pressed: { opacity: 0.6 },
    name: { ...typographyStyles.medium[16], color: newColors.ACCENT_BLUE, flexShrink: 1 },
  }),
);
