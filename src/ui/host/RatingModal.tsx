/*
 * Asks for a rating in a popup that is opened and closed through its ref, and keeps the popup's
 * state for one user token. The chosen stars decide the way on: openStorePage saves the rating and
 * then opens the store page, while submitFeedback sends the message first and the rating after it.
 * Both take the same lock, which a failure gives back at once and closeRatingModal only after its
 * delay. Closing also records the time in the store.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { ANDROID_RATE_URL, APP_VERSION_NAME } from '@/core/constants';
import { OnceOnly } from '@/core/load';
import type { RootState } from '@/core/store';
import { updateRatingModalClosedTime } from '@/core/store/actions';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { os } from '@/platform/device';
import { openExternally } from '@/platform/links';
import {
  CloseButton,
  LoadingView,
  ModalBox,
  StarRating,
  SVScrollView,
  Toast,
  WrappedTextInput,
} from '@/ui/widgets';
import { saveUserRating, setContactUsForm } from './contactService';
import { useSession } from './session';
import { SheetButton } from './sheets/controls';
import { useTimers } from './timers';
import type { SheetHandle, ToastHandle } from './types';

export interface RatingModalHandle {
  showModal(): void;
  closeRatingModal(): void;
  /** Closes a popup that was answered on another screen. */
  dismiss(): void;
}

const ANIMATION_MS = 500;
/**
 * Twice the 500 ms of the closing animation, so that the form does not jump back to the stars
 * while it can still be seen.
 */
const RESET_MS = 1000;

interface RatingModalProps {
  ref?: Ref<RatingModalHandle>;
  /** The back button has closed the popup, and the press goes on. */
  onBackPress?: () => void;
}

/**
 * Asks for one to five stars: five lead to the app store, fewer to a feedback form. What one user has
 * typed there is not for the next.
 */
export const RatingModal = (props: RatingModalProps) => (
  <RatingPopup key={useSession().userState.token} {...props} />
);

/**
 * Holds the state apart from RatingModal, whose key is the token: another token discards this
 * component with its text, stars and lock.
 */
function RatingPopup({ ref, onBackPress }: RatingModalProps) {
  const { baseURL, appToken, userState } = useSession();
  const storePages = useSelector((state: RootState) => state.app.firebase.appStoreUrlObj);
  const dispatch = useDispatch();
  const timers = useTimers();
  const modal = useRef<SheetHandle>(null);
  const toast = useRef<ToastHandle>(null);
  // One lock for both buttons. It is taken before anything is sent, so a second tap during a
  // request does nothing.
  const once = useRef(new OnceOnly()).current;
  /** Has reached the server, while its rating has not. */
  const sentText = useRef<string>(undefined);
  // Not reset on closing. The stars are drawn from it only while showRateBtn is set, so a popup
  // opened again starts with none.
  const [rating, setRating] = useState(0);
  const [showFeedback, setShowFeedback] = useState(false);
  const [showRateBtn, setShowRateBtn] = useState(false);
  const [feedbacktext, setFeedbacktext] = useState('');
  const [isRefreshing, setRefreshing] = useState(false);

  const closeRatingModal = () => {
    modal.current?.close();
    // The lock is released with the rest of the reset, so a tap on a popup that is fading out does
    // not send the rating again.
    timers.later(() => {
      setShowRateBtn(false);
      setShowFeedback(false);
      setRefreshing(false);
      once.release();
    }, RESET_MS);
    dispatch(updateRatingModalClosedTime());
  };

  useImperativeHandle(ref, () => ({
    showModal: () => modal.current?.open(),
    closeRatingModal,
    // Leaves the lock, the form and the recorded closing time as they are, unlike
    // closeRatingModal.
    dismiss: () => modal.current?.close(),
  }));

  // Fewer than five stars replace the stars by the form. Five keep them on the screen, so a user
  // can still go down from 5 to 3, which then opens the form with a rating of 3.
  const choose = (stars: number) => {
    setRating(stars);
    if (stars < 5) setShowFeedback(true);
    else setShowRateBtn(true);
  };

  const openStorePage = () => {
    if (!once.take()) return;
    // The fallback belongs to Android alone. On iOS the page may be undefined, and then the rating
    // is saved and nothing opens.
    const page = os === 'ios' ? storePages?.ios : storePages?.android || ANDROID_RATE_URL;
    // Closes without waiting for the server; the store page follows only once the rating is saved.
    closeRatingModal();
    saveUserRating(baseURL, appToken, userState.token, rating, (isSaved) => {
      if (isSaved && page) void openExternally(page).catch(() => {});
    });
  };

  // Text and stars stay, so that the next tap can try again with the same input.
  const endWithFailure = () => {
    once.release();
    setRefreshing(false);
    toast.current?.show('Please try again', 3000);
  };

  // Sends two requests in turn. If the message arrives and the rating does not, sentText keeps the
  // message, and the next tap sends the rating alone. If the text was changed in between, the
  // message goes out again.
  const submitFeedback = () => {
    if (!once.take()) return;
    // The lock is already taken here, so even this early way out has to pass through
    // endWithFailure, which gives it back.
    if (!baseURL) {
      endWithFailure();
      return;
    }
    setRefreshing(true);
    const { token, fullName, email } = userState;
    // The rating is saved even when the message was lost, but the popup closes only if both have
    // arrived. Otherwise the user is asked to try again.
    const saveRating = (hasArrived: boolean) =>
      saveUserRating(baseURL, appToken, token, rating, (isSaved) => {
        if (!isSaved || !hasArrived) {
          endWithFailure();
          return;
        }
        // Forgotten after a full success, since the same words submitted another time are a new
        // message.
        sentText.current = undefined;
        closeRatingModal();
      });
    // At first sentText is undefined, which equals no text, so a first submission goes on to the
    // contact form.
    if (sentText.current === feedbacktext) {
      saveRating(true);
      return;
    }
    setContactUsForm(
      baseURL,
      appToken,
      token,
      { Name: fullName, Email: email, Message: feedbacktext, Version: APP_VERSION_NAME },
      (isSent) => {
        if (isSent) sentText.current = feedbacktext;
        // The server refuses a message without words; the stars count all the same.
        saveRating(isSent || !feedbacktext.trim());
      },
    );
  };

  return (
    <ModalBox
      ref={modal}
      coverScreen
      position="center"
      width="80%"
      height="70%"
      swipeArea={20}
      duration={ANIMATION_MS}
      closeOnBackdropPress={false}
      onBackPress={() => {
        // Records the closing and starts the reset before the press is handed on.
        closeRatingModal();
        onBackPress?.();
      }}
      style={styles().box}
    >
      <View style={styles().frame}>
        <Image source={require('@/assets/icons/userrating.png')} style={styles().picture} />
        <View style={styles().card}>
          <SVScrollView contentContainerStyle={styles().content}>
            <View style={styles().close}>
              <CloseButton hint="Close the rating popup" onPress={closeRatingModal} />
            </View>
            {showFeedback ? (
              <>
                <Text style={styles().title}>Help Us Improve</Text>
                <Text style={styles().text}>
                  We’re so sorry to hear that! Let us know how we can improve.
                </Text>
                <WrappedTextInput
                  multiline
                  numberOfLines={4}
                  accessibilityLabel="Add comments"
                  placeholder="Add comments.."
                  placeholderTextColor={newColors.GREYSCALE_80}
                  value={feedbacktext}
                  onChangeText={setFeedbacktext}
                  style={styles().comments}
                />
                <SheetButton label="SUBMIT FEEDBACK" onPress={submitFeedback} />
              </>
            ) : (
              <>
                <Text style={styles().title}>
                  If You <Text style={styles().like}>Like</Text> Us
                </Text>
                <Text style={styles().text}>
                  Please rate us! This helps people discover the app.
                </Text>
                <StarRating
                  rating={showRateBtn ? rating : 0}
                  onRate={choose}
                  style={styles().stars}
                />
                {showRateBtn ? (
                  <SheetButton
                    label="RATE SOLVANTRA"
                    onPress={openStorePage}
                    style={styles().rate}
                  />
                ) : null}
              </>
            )}
          </SVScrollView>
        </View>
        {isRefreshing ? <LoadingView /> : null}
        <Toast ref={toast} position="center" />
      </View>
    </ModalBox>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    box: { backgroundColor: 'transparent' },
    frame: { height: hp(60), marginTop: hp(10) },
    picture: {
      alignSelf: 'center',
      width: wp(26),
      height: wp(26),
      marginBottom: -wp(8),
      zIndex: 1,
      resizeMode: 'contain',
    },
    card: { flexShrink: 1, borderRadius: wp(2.13), backgroundColor: colors.white },
    content: { padding: wp(4.27), paddingTop: wp(4.27), alignItems: 'stretch' },
    close: { alignSelf: 'flex-end', marginBottom: hp(2) },
    title: {
      ...typographyStyles.semiBold[20],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
    },
    like: { color: newColors.ACCENT_BLUE },
    text: {
      ...typographyStyles.regular[14],
      marginVertical: hp(1.6),
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
    },
    comments: {
      ...typographyStyles.regular[14],
      minHeight: 96,
      marginBottom: hp(2),
      padding: wp(3.2),
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_70,
      borderRadius: wp(1.07),
      textAlignVertical: 'top',
      color: newColors.GREYSCALE_100,
    },
    stars: { alignSelf: 'center' },
    rate: { marginTop: hp(2) },
  }),
);
