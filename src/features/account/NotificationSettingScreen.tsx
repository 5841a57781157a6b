/*
 * Shows the kinds of notification for one way at a time, mobile or email, and lets the user switch
 * them. A ListLoader fetches all kinds once for both ways, and render filters them by the chosen
 * way. A switch sends its change through Changes, and the answer either replaces the loader's rows
 * or triggers a refresh. Guests get an invitation to sign in instead, and Android leaves the
 * mobile way to the system settings, after which a return to the app updates the channels.
 */
import { createRef } from 'react';
import { Alert, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { LOGIN_SIGNUP, POST_METHOD } from '@/core/constants';
import { applyChange, Changes, ListLoader } from '@/core/load';
import { USER_NOTIFICATION_SETTING } from '@/core/request/endpoints';
import { mapSession, type SessionProps } from '@/core/session';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { subscribeAppState } from '@/platform/appState';
import { os } from '@/platform/device';
import { openSystemSettings } from '@/platform/links';
import { LoginModal } from '@/ui/host';
import type { LoginModalHandle } from '@/ui/host/LoginModal';
import {
  EmptyView,
  LoadingView,
  LoadList,
  OptionPills,
  SVPureComponent,
  SVRBSheet,
  Toast,
  type ToastHandle,
  Toolbar,
  type ToolbarNavigation,
  type WithToolbarState,
} from '@/ui/widgets';
import { updateChannelsFromAndroidSettings } from './notificationChannels';

/**
 * These words are used as they stand in four places: as pill options, as keys of a kind's config,
 * as keys of PICTURES and as configType in the request. Changing one means changing all of them.
 */
const WAYS = ['mobile', 'email'] as const;
type Way = (typeof WAYS)[number];

/** A kind of notification. On Android its id is that of a channel, too. */
interface NotificationConfigItem {
  id: string;
  name: string;
  description?: string;
  /** Null where this kind is not offered. */
  config?: Partial<Record<Way, boolean | null>> | null;
}

/**
 * Shape of the answer both to loading the list and to changing a kind; after a change the list may
 * be absent.
 */
interface SettingsBody {
  configList?: NotificationConfigItem[];
}

/** The kinds that are set up in detail elsewhere, by the page of the alerts that does it. */
const ALERT_PAGES: Record<string, string | undefined> = {
  screener_alerts: 'screener',
  stock_alerts: 'stock',
  alpha_alerts: 'alpha-alerts',
};

/**
 * Index 0 is the inactive picture and index 1 the active one, because drawKind looks them up with
 * Number(isOn).
 */
const PICTURES = {
  mobile: [
    require('@/assets/icons/mobile-inactive.png'),
    require('@/assets/icons/mobile-active.png'),
  ],
  email: [require('@/assets/icons/email-inactive.png'), require('@/assets/icons/email-active.png')],
};

const TOAST_MS = 3000;
const isAndroid = os === 'android';

interface Props extends SessionProps {
  navigation: RouteOpener & ToolbarNavigation;
}

interface State {
  way: Way;
}

/** Which notifications reach the user, and on which way. */
class NotificationSettingScreen extends SVPureComponent<Props, State> {
  override state: State & WithToolbarState = { way: 'mobile' };
  private toast: ToastHandle = new SVRBSheet();
  /**
   * Changes calls back when its state moves. The forced render then reads isRunning anew and shows
   * or removes the LoadingView.
   */
  private readonly changes = new Changes(() => this.forceUpdate());
  private readonly login = createRef<LoginModalHandle>();
  /**
   * Set after the first successful opening of the settings and not reset, so each later return to
   * the foreground updates the channels too.
   */
  private hasOpenedSettings = false;
  private endAppStates?: () => void;

  /**
   * The loader keeps the full list, both ways together, so changing the way needs no new request.
   * An answer without a configList counts as an empty list.
   */
  private readonly kinds = new ListLoader<void, NotificationConfigItem>({
    request: ({ server }) =>
      server<SettingsBody>({ path: USER_NOTIFICATION_SETTING }, ({ body }) => ({
        rows: body?.configList ?? [],
      })),
    host: () => ({ showToast: this.showToast }),
    // It chooses the rows itself.
    onChange: () => this.forceUpdate(),
    subject: 'notifications',
  });

  override componentDidMount() {
    this.kinds.load();
    // The rest concerns Android's notification channels; elsewhere endAppStates stays undefined,
    // which the unmount allows for.
    if (!isAndroid) return;
    this.endAppStates = subscribeAppState((state) => {
      // The app also becomes active for other reasons. Without the flag, channels would be updated
      // before the user had been to the settings at all.
      if (state === 'active' && this.hasOpenedSettings) {
        void updateChannelsFromAndroidSettings(this.props);
      }
    });
  }

  /**
   * Ends what mounting began. A subscription left open would keep calling into a screen that is
   * gone.
   */
  override componentWillUnmount() {
    this.kinds.drop();
    this.endAppStates?.();
  }

  /**
   * Reads this.toast at the time of the call, so it reaches the toast that setToast stored last,
   * although the loader received this function earlier.
   */
  private showToast = (message: string) => this.toast.show(message, TOAST_MS);

  private setToast = (toast: ToastHandle | null) => {
    this.toast = toast ?? new SVRBSheet();
  };

  /** The switch follows the server's answer, so a refused change leaves it as it is. */
  private toggle = ({ id, config }: NotificationConfigItem) => {
    // Read once at the press, so the request concerns the way whose switch was touched. For {
    // email: false } under 'email' it sends configValue true with configType 'email'.
    const { way } = this.state;
    this.changes.send<SettingsBody>({
      path: USER_NOTIFICATION_SETTING,
      method: POST_METHOD,
      fields: { fieldConfigs: [{ fieldName: id, configValue: !config?.[way], configType: way }] },
      subject: 'notifications',
      loader: this.kinds,
      explain: () => 'Error while update',
      onDone: ({ body }) => {
        // The answer may carry the whole new list, which then replaces the rows without another
        // request. If it does not, the list is loaded again, since nothing was changed locally in
        // advance.
        const rows = body?.configList;
        if (rows) applyChange(this.kinds, () => ({ rows }));
        else this.kinds.refresh();
        this.showToast('Notification Updated Successfully');
      },
    });
  };

  private openSettings = async () => {
    try {
      await openSystemSettings();
      // Comes after the await, so a failed opening leaves the flag as it was and the user sees an
      // alert instead.
      this.hasOpenedSettings = true;
    } catch (error) {
      Alert.alert('', error instanceof Error ? error.message : String(error));
    }
  };

  private openAlerts = (id: string) => {
    // Ids without a page of their own give undefined, and nothing happens. 'stock_alerts', for
    // example, opens Alerts with the namespace 'stock'.
    const namespace = ALERT_PAGES[id];
    if (namespace) this.props.navigation.navigate?.('Alerts', { namespace });
  };

  private drawKind = ({ item }: { item: NotificationConfigItem }) => {
    const { id, name, description, config } = item;
    const { way } = this.state;
    // Strictly true, so false and a missing value both draw the inactive picture.
    const isOn = config?.[way] === true;
    // Decides three things together: the role, whether the text can be pressed, and the 'Manage
    // active alerts' words. The switch is a separate Pressable beside the text, so following the
    // link does not toggle the kind.
    const isLink = ALERT_PAGES[id] !== undefined;
    return (
      <View style={styles().row}>
        <Pressable
          style={styles().texts}
          accessibilityRole={isLink ? 'link' : undefined}
          disabled={!isLink}
          onPress={() => this.openAlerts(id)}
        >
          <Text style={styles().name}>{name}</Text>
          {(description || isLink) && (
            <Text style={styles().description}>
              {description ? `${description} ` : ''}
              {isLink && <Text style={styles().link}>Manage active alerts</Text>}
            </Text>
          )}
        </Pressable>
        <Pressable
          style={styles().toggle}
          accessibilityRole="switch"
          accessibilityLabel={name}
          aria-checked={isOn}
          onPress={() => this.toggle(item)}
        >
          <Image source={PICTURES[way][Number(isOn)]} style={styles().picture} />
        </Pressable>
      </View>
    );
  };

  private renderKinds() {
    const { way } = this.state;
    // Guests are handled before the platform is looked at, so they get the invitation under both
    // ways, on Android too.
    if (this.props.userState.isGuestUser) {
      return (
        <EmptyView
          imageSrc={require('@/assets/icons/closed-eye-grey.png')}
          heading={LOGIN_SIGNUP}
          button="Login/Sign Up"
          onButtonPress={() => this.login.current?.open()}
          style={styles().screen}
        />
      );
    }
    // Here the system's own settings decide, so no switches are drawn. On other platforms the
    // mobile way goes on to the list below.
    if (isAndroid && way === 'mobile') {
      return (
        <EmptyView
          imageSrc={require('@/assets/icons/bell-blue.png')}
          heading="Mobile Notifications"
          message="You can manage mobile notifications with the Android Notification Manager"
          button="Settings"
          onButtonPress={this.openSettings}
          style={styles().screen}
        />
      );
    }
    // The loose comparison drops null and undefined but keeps false. A kind with { mobile: null,
    // email: false } is thus absent under mobile and shown as switched off under email.
    const shown = (this.kinds.value?.rows ?? []).filter(({ config }) => config?.[way] != null);
    // Before the first answer the loader has no value, and that is passed on in place of an empty
    // array, so the list can tell 'not loaded yet' from 'nothing to show'. The way goes in as
    // extraData because drawKind reads it from the state, while the items stay the same objects
    // when it changes.
    return (
      <LoadList
        loader={this.kinds}
        rows={this.kinds.value && shown}
        renderItem={this.drawKind}
        extraData={way}
        ItemSeparatorComponent={Separator}
        empty={<Text style={styles().none}>No Configuration Found</Text>}
        onScroll={this.handleToolbarStateOnScroll}
      />
    );
  }

  /**
   * The modal and the toast sit outside renderKinds, so they stay mounted whichever of its three
   * views is shown. The modal's ref is therefore ready when a guest presses the button.
   */
  override render() {
    const { toolbarState, way } = this.state;
    return (
      <View style={styles().screen}>
        <Toolbar
          backButton
          title="Manage Notifications"
          navigation={this.props.navigation}
          toolbarState={toolbarState}
        />
        <View style={styles().pills}>
          <OptionPills
            options={WAYS}
            selectedOption={way}
            onOptionSelection={(chosen) => this.setState({ way: chosen as Way })}
          />
        </View>
        <View style={styles().fill}>{this.renderKinds()}</View>
        {this.changes.isRunning && <LoadingView />}
        <LoginModal ref={this.login} />
        <Toast ref={this.setToast} position="bottom" />
      </View>
    );
  }
}

/**
 * Defined at module level, so the list gets the same component type at each render and need not
 * remount its separators. The class above can refer to it because the name is read during render,
 * after the module has loaded.
 */
const Separator = () => <View style={styles().separator} />;

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    fill: { flex: 1 },
    pills: { paddingVertical: hp(1.5) },
    row: { flexDirection: 'row', alignItems: 'center', paddingLeft: wp(4.27) },
    texts: { flex: 1, paddingVertical: wp(4.27) },
    name: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    description: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      marginTop: wp(1),
    },
    link: { color: newColors.ACCENT_BLUE },
    toggle: { padding: wp(4.27) },
    picture: { width: wp(8), height: wp(8), resizeMode: 'contain' },
    separator: { height: 1, marginHorizontal: wp(4.27), backgroundColor: newColors.GREYSCALE_10 },
    none: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      marginTop: hp(10),
    },
  }),
);

/**
 * Supplies the session, whose userState decides between the guest view and the list; a change of
 * it renders the screen anew.
 */
export default connect(mapSession)(NotificationSettingScreen);
