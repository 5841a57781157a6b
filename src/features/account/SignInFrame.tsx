/*
 * Wraps a sign-in screen in the things it needs on top: a guest sheet, a web page sheet, a loading
 * cover and a toast. The screen inside does not render these but calls them through the ref. The
 * guest sheet gets the same functions for terms and privacy as the ref does, so both routes end in
 * one web sheet whose address is held in state.
 */
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '@/core/store';
import { newColors, themed } from '@/core/theme';
import { BottomSheetWebview } from '@/ui/host';
import type { BottomSheetWebviewHandle } from '@/ui/host/web/BottomSheetWebview';
import { LoadingView, type SheetHandle, Toast, type ToastHandle } from '@/ui/widgets';
import type { SignInNavigation } from './navigation';
import { OnboardingModal } from './OnboardingModal';

export interface SignInFrameHandle {
  /**
   * The duration is in milliseconds and is 3000 when left out.
   */
  showToast(message: string, duration?: number): void;
  /** Opens the guest sheet. */
  openModal(): void;
  openTerms(): void;
  openPrivacyPolicy(): void;
}

interface SignInFrameProps {
  ref?: Ref<SignInFrameHandle>;
  navigation: SignInNavigation;
  /** Covers the screen while a sign-in runs. */
  refreshing: boolean;
  /**
   * Passed on to the guest sheet, where it also hides the terms line.
   */
  hideSignUpBtn?: boolean;
  children?: ReactNode;
}

/** What the screens outside the app share: toast, cover, guest sheet, terms and privacy pages. */
export function SignInFrame({
  ref,
  navigation,
  refreshing,
  hideSignUpBtn,
  children,
}: SignInFrameProps) {
  // Optional, as the addresses are part of the remote settings.
  const pages = useSelector((state: RootState) => state.app.firebase.termsPrivacyUrl);
  const toast = useRef<ToastHandle>(null);
  const guestSheet = useRef<SheetHandle>(null);
  const webSheet = useRef<BottomSheetWebviewHandle>(null);
  // The address last asked for; both legal pages share it, since one web sheet serves them.
  const [webviewurl, setWebviewurl] = useState('');

  // Sets the address along with opening, so a sheet that showed the terms before turns to the
  // privacy page when that is asked for.
  const openWebview = (url = '') => {
    setWebviewurl(url);
    webSheet.current?.openSheet();
  };
  const openTerms = () => openWebview(pages?.['terms-url']);
  const openPrivacyPolicy = () => openWebview(pages?.['privacy-url']);

  // There is no dependency list, so the handle is rebuilt at each render of the frame; openTerms
  // and openPrivacyPolicy read pages from their own render and would otherwise keep the value from
  // the first.
  useImperativeHandle(ref, () => ({
    showToast: (message, duration = 3000) => toast.current?.show(message, duration),
    openModal: () => guestSheet.current?.open(),
    openTerms,
    openPrivacyPolicy,
  }));

  // Later siblings are drawn over earlier ones: the loading cover lies over the children, and the
  // toast comes last so that a message can be read above the cover.
  return (
    <View style={styles().screen}>
      {children}
      <OnboardingModal
        ref={guestSheet}
        navigation={navigation}
        hideSignUpBtn={hideSignUpBtn}
        handleTermsConditionsPress={openTerms}
        handlePrivacyPolicyPress={openPrivacyPolicy}
      />
      <BottomSheetWebview ref={webSheet} url={webviewurl} />
      {refreshing ? <LoadingView /> : null}
      <Toast ref={toast} position="bottom" />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({ screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 } }),
);
