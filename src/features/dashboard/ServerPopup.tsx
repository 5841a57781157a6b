import { createRef, PureComponent } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { checkTimestampDifference } from '@/core/format';
import { mapSession } from '@/core/session';
import { updateServerPopupStatus } from '@/core/store/actions';
import type { SessionUser } from '@/core/store/types';
import { userDetailsCallback } from '@/core/store/userInfo';
import {
  colors,
  hp,
  icons,
  newColors,
  RFPercentage,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import type { RouteOpener, ServerPopupItem } from '@/core/types';
import { handleUrl } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import { ModalBox, type SheetHandle, SVScrollView } from '@/ui/widgets';

interface Props {
  navigation: RouteOpener;
  userState: SessionUser;
  updateServerPopupStatus: typeof updateServerPopupStatus;
}

interface State {
  /** Chosen once: a mount shows one popup at most. */
  serverPopupData: ServerPopupItem;
}

const hasFields = (item: ServerPopupItem | null): boolean => Object.keys(item ?? {}).length > 0;

/** A popup is due again when enough hours have passed since it was closed. */
function isDue({ reduxKey, hoursBetweenShow }: ServerPopupItem, user: SessionUser): boolean {
  const closedAt = reduxKey && user[reduxKey];
  return !closedAt || checkTimestampDifference(closedAt) > Number(hoursBetweenShow);
}

function getCandidates(user: SessionUser): ServerPopupItem[] {
  let list: ServerPopupItem[] | undefined;
  if (user.isGuestUser) list = user.dashboard?.dashboardPopupList;
  else {
    // The stored list is that of an earlier day.
    userDetailsCallback(() => {
      list = user.popupList;
    });
  }
  return Array.isArray(list) ? list : [];
}

/** The message box that the server wants the user to see. */
class ServerPopup extends PureComponent<Props, State> {
  override state: State = { serverPopupData: {} };
  private readonly box = createRef<SheetHandle>();

  override componentDidUpdate() {
    const { userState, navigation } = this.props;
    // The box would cover whatever screen is in front.
    if (hasFields(this.state.serverPopupData) || navigation.isFocused?.() === false) return;
    const due = getCandidates(userState).find((item) => hasFields(item) && isDue(item, userState));
    if (due) this.setState({ serverPopupData: due }, () => this.box.current?.open());
  }

  closeModal = () => {
    const { reduxKey } = this.state.serverPopupData;
    this.props.updateServerPopupStatus(reduxKey ? { [reduxKey]: Date.now() } : {});
    this.box.current?.close();
  };

  openButtonLink = () => {
    const { buttonLink } = this.state.serverPopupData;
    if (buttonLink) handleUrl(buttonLink, this.props.navigation);
    this.closeModal();
  };

  override render() {
    const { image, title, message, buttonText } = this.state.serverPopupData;
    return (
      <ModalBox
        ref={this.box}
        position="center"
        height="60%"
        width="80%"
        style={styles().box}
        closeOnBackdropPress={false}
        swipeArea={20}
        duration={100}
        accessibilityLabel={title}
      >
        <Image
          source={image ? { uri: image } : require('@/assets/icons/userrating.png')}
          style={styles().picture}
        />
        <View style={styles().panel}>
          <Tappable
            style={styles().close}
            hitSlop={14}
            accessibilityRole="button"
            accessibilityLabel="Close"
            onPress={this.closeModal}
          >
            <Image source={icons.crossBlue} style={styles().cross} />
          </Tappable>
          <SVScrollView style={styles().texts}>
            <Text style={styles().title} accessibilityRole="header">
              {title}
            </Text>
            <Text style={styles().message}>{message}</Text>
          </SVScrollView>
          <Pressable
            style={({ pressed }) => [styles().button, pressed && styles().pressed]}
            accessibilityRole="button"
            accessibilityLabel={buttonText}
            onPress={this.openButtonLink}
          >
            <Text style={styles().buttonText}>{buttonText}</Text>
          </Pressable>
        </View>
      </ModalBox>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    box: { paddingTop: hp(10), backgroundColor: 'transparent' },
    picture: {
      position: 'absolute',
      zIndex: 1,
      top: 0,
      alignSelf: 'center',
      width: wp(35),
      height: hp(20),
      borderRadius: wp(35),
      resizeMode: 'contain',
    },
    panel: { flex: 1, padding: '5%', borderRadius: 20, backgroundColor: colors.white },
    close: { alignSelf: 'flex-end' },
    cross: { width: wp(4.27), height: wp(4.27), tintColor: newColors.ACCENT_BLUE },
    texts: { marginVertical: '12%' },
    title: { fontSize: RFPercentage(3.75), color: colors.black, textAlign: 'center' },
    message: {
      marginTop: hp(3),
      fontSize: RFPercentage(2.5),
      color: colors.steelGrey,
      textAlign: 'center',
    },
    button: {
      position: 'absolute',
      right: 0,
      bottom: 15,
      left: 0,
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      marginHorizontal: '5%',
      borderRadius: wp(1.07),
      backgroundColor: newColors.ACCENT_BLUE,
    },
    pressed: { backgroundColor: newColors.ACCENT_NAVY_BLUE },
    buttonText: { ...typographyStyles.semiBold[12], color: colors.textWhite },
  }),
);

export default connect(mapSession, { updateServerPopupStatus })(ServerPopup);
