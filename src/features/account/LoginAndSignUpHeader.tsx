/*
 * Draws the top row of a sign-in screen, with a back button and, where the caller passes a handler
 * for it, a link to continue as a guest.
 */
import { Image, StyleSheet, View } from 'react-native';
import { icons, themed, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { AccentLink } from './controls';
import type { SignInNavigation } from './navigation';

interface LoginAndSignUpHeaderProps {
  navigation: SignInNavigation;
  /** Without it the screen offers no way in as a guest. */
  handleContinueAsGuestPress?: () => void;
}

/**
 * The handler doubles as the switch for the guest link, so no separate flag can disagree with it.
 * The row spreads its children apart; with the link left out, the back button is the sole child
 * and stays at the start.
 */
export function LoginAndSignUpHeader({
  navigation,
  handleContinueAsGuestPress,
}: LoginAndSignUpHeaderProps) {
  return (
    <View style={styles().header}>
      <Tappable
        accessibilityRole="button"
        accessibilityLabel="Back"
        hitSlop={12}
        onPress={() => navigation.goBack()}
      >
        <Image source={icons.back} style={styles().back} />
      </Tappable>
      {handleContinueAsGuestPress ? (
        <AccentLink text="Continue as " accent="Guest" onPress={handleContinueAsGuestPress} />
      ) : null}
    </View>
  );
}

/**
 * The height is a minimum, so the row can grow with larger text in the guest link.
 */
const styles = themed(() =>
  StyleSheet.create({
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 56,
      paddingHorizontal: wp(5.34),
    },
    back: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
  }),
);
