/*
 * Shows a bottom sheet that compares a signed-in user with a guest and offers sign-up, guest entry
 * and the legal pages. The parent opens and closes it through the ref. Sign-up and guest entry
 * close the sheet and go on at once, whereas a legal page is remembered in afterClosing and opened
 * when the sheet reports that it has closed.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { AppDispatch } from '@/core/store';
import { doGuestLogin } from '@/core/store/actions';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { os } from '@/platform/device';
import { BottomSheet, type SheetHandle, SVScrollView } from '@/ui/widgets';
import { ComparisonTable } from './ComparisonTable';
import { AccentLink, SignInButton, TermsLine } from './controls';
import { goTo, type SignInNavigation } from './navigation';

/**
 * The first row holds the column heads; each later row is a benefit followed by whether a
 * signed-in user and a guest have it.
 */
const BENEFITS = [
  ['Benefits', 'Signed in user', 'Guest'],
  ['Create watchlists', true, false],
  ['Get a custom newsfeed', true, false],
  ['Set custom alerts', true, false],
  ['See real-time insights on your stocks', true, false],
  ['View your portfolio analytics', true, false],
];

interface OnboardingModalProps {
  /**
   * Receives open and close; the sheet inside is not handed out itself.
   */
  ref?: Ref<SheetHandle>;
  navigation: SignInNavigation;
  /** On the sign-up screen itself: hides the button that leads there, and the terms. */
  hideSignUpBtn?: boolean;
  /**
   * Called after the sheet has closed, so the handler may open another sheet straight away.
   */
  handleTermsConditionsPress?: () => void;
  handlePrivacyPolicyPress?: () => void;
}

/** Tells a user who is about to skip signing in what an account brings. */
export function OnboardingModal({
  ref,
  navigation,
  hideSignUpBtn,
  handleTermsConditionsPress,
  handlePrivacyPolicyPress,
}: OnboardingModalProps) {
  const dispatch = useDispatch<AppDispatch>();
  const sheet = useRef<SheetHandle>(null);
  // A ref and not state, because nothing on screen depends on it and handleClosed must read the
  // newest value.
  const afterClosing = useRef<() => void>(undefined);
  // The empty dependency list is enough, as both functions look up sheet.current when they are
  // called.
  useImperativeHandle(
    ref,
    () => ({ open: () => sheet.current?.open(), close: () => sheet.current?.close() }),
    [],
  );

  /** The pages open on a sheet of their own, which must wait until this one is gone. */
  const closeThen = (next?: () => void) => {
    // Stored before the closing begins, so that handleClosed finds it however soon the sheet
    // reports back.
    afterClosing.current = next;
    sheet.current?.close();
  };
  // Runs at each closing the sheet reports, whatever caused it. After a press on the terms it
  // opens that page and clears the ref; a later closing by the guest link then finds undefined and
  // opens nothing.
  const handleClosed = () => {
    afterClosing.current?.();
    afterClosing.current = undefined;
  };

  return (
    <BottomSheet ref={sheet} height={os === 'ios' ? '90%' : '95%'} onClose={handleClosed}>
      <SVScrollView>
        <View style={styles().titles}>
          <Text accessibilityRole="header" style={styles().title}>
            Free sign in has benefits
          </Text>
          <Text style={styles().message}>You can skip this step, but free signup lets you:</Text>
        </View>
        <ComparisonTable data={BENEFITS} />
        <View style={styles().actions}>
          {hideSignUpBtn ? null : (
            <SignInButton
              label="Sign Up"
              style={styles().signUp}
              onPress={() => {
                // Navigation does not wait for the closing, since it leads to a screen and not to
                // a second sheet.
                sheet.current?.close();
                goTo(navigation, 'SignUp');
              }}
            />
          )}
          <AccentLink
            text="Continue as "
            accent="Guest"
            onPress={() => {
              // As with sign-up, nothing is left for handleClosed to do: afterClosing stays
              // undefined on this path.
              sheet.current?.close();
              dispatch(doGuestLogin());
            }}
          />
          {hideSignUpBtn ? null : (
            <TermsLine
              onTermsPress={() => closeThen(handleTermsConditionsPress)}
              onPrivacyPress={() => closeThen(handlePrivacyPolicyPress)}
            />
          )}
        </View>
      </SVScrollView>
    </BottomSheet>
  );
}

/**
 * The actions are centred, so the sign-up button needs its own stretch to fill the width.
 */
const styles = themed(() =>
  StyleSheet.create({
    titles: { paddingHorizontal: wp(4.27), paddingTop: hp(1.5), paddingBottom: hp(2) },
    title: { ...typographyStyles.semiBold[20], color: newColors.GREYSCALE_100 },
    message: { ...typographyStyles.regular[14], marginTop: 8, color: newColors.GREYSCALE_60 },
    actions: { alignItems: 'center', paddingHorizontal: wp(4.27), paddingTop: hp(3) },
    signUp: { alignSelf: 'stretch', marginBottom: hp(2.5) },
  }),
);
