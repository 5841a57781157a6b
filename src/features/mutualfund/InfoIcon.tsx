/*
 * Draws an info icon with a sheet of its own beside it, opened through a ref, so several icons on
 * a page share no state about which term is being explained.
 */
import { useRef } from 'react';
import { Image, StyleSheet } from 'react-native';
import { icons, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { MomentumInfoBSheet } from '@/ui/widgets';

/** Opens a sheet that explains a term. */
export function InfoIcon({ title, description }: { title?: string; description?: string }) {
  // Null until the sheet has mounted; a press does nothing then.
  const sheet = useRef<MomentumInfoBSheet>(null);
  return (
    <>
      <Tappable
        hitSlop={12}
        accessibilityRole="button"
        accessibilityLabel={`About ${title ?? ''}`}
        onPress={() => sheet.current?.RBSheet.open()}
      >
        <Image source={icons.info} style={styles.icon} />
      </Tappable>
      <MomentumInfoBSheet ref={sheet} infoList={[{ title, description }]} />
    </>
  );
}

const styles = StyleSheet.create({
  icon: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
});
