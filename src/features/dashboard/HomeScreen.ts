import { type ComponentType, createRef, PureComponent } from 'react';
import { connect } from 'react-redux';
import { connection } from '@/core/connection';
import { DeepLinkRouter } from '@/core/deepLinks';
import { type AskingSession, Loader, whileSameAsker } from '@/core/load';
import { mapSession, type SessionProps } from '@/core/session';
import { signOut } from '@/core/signOut';
import { store } from '@/core/store';
import { doGuestLogin } from '@/core/store/actions';
import { loadUserDetails } from '@/core/store/loaders';
import { type StoreAction, USER_DASHBOARD } from '@/core/store/types';
import type { UserDashboard } from '@/core/types';
import { reloadUserLists } from '@/core/userLists';
import type { ScreenHost } from '@/ui/host';
import type { HomeNavigation } from './types';

/** For the next start, which paints it before the server has answered. */
const saveDashboard = (dashboard: UserDashboard): StoreAction<'USER_DASHBOARD'> => ({
  type: USER_DASHBOARD,
  payload: dashboard,
});

export interface HomeProps extends SessionProps {
  navigation: HomeNavigation;
  saveDashboard: typeof saveDashboard;
  loadUserDetails: (...request: Parameters<typeof loadUserDetails>) => void;
  doGuestLogin: typeof doGuestLogin;
}

export const isFilled = (value: unknown): boolean =>
  typeof value === 'object' && value !== null && Object.keys(value).length > 0;

/** Asks for a home screen's document; an empty one counts as a failure. */
export type AskHome = (
  session: AskingSession,
  callback: (dashboard: UserDashboard | undefined) => void,
) => void;

/**
 * What a home screen does besides drawing: each time it comes to the front it asks for its document,
 * and for what belongs to the user, and it ends a sign-in that has run out.
 */
export abstract class HomeScreen<
  Dashboard extends UserDashboard,
  Props extends HomeProps = HomeProps,
> extends PureComponent<Props> {
  protected readonly host = createRef<ScreenHost>();
  private isInFront = false;
  private removeListeners: (() => void)[] = [];

  protected abstract readonly askServer: AskHome;

  /** What the cards show: that of the last visit, until the server has answered. */
  protected readonly dashboard = new Loader<void, Dashboard>({
    initial: () => {
      const { dashboard } = store.getState().user;
      return isFilled(dashboard) ? (dashboard as Dashboard) : undefined;
    },
    request: ({ session, answer, fail }) =>
      this.askServer(session, (body) => (isFilled(body) ? answer(body as Dashboard) : fail())),
    onAnswer: (dashboard) => this.props.saveDashboard(dashboard),
    isOfToday: true,
    host: () => this.host.current,
    onChange: () => this.forceUpdate(),
  });

  override componentDidMount() {
    const { navigation } = this.props;
    DeepLinkRouter.setNavigationPushObj(navigation);
    this.removeListeners = [
      navigation.addListener('focus', this.comeToFront),
      navigation.addListener('blur', () => {
        this.isInFront = false;
      }),
    ];
    // The first focus is told before the screen's code has arrived.
    if (navigation.isFocused()) this.comeToFront();
    // A link has opened a screen above, which may show the lists.
    else reloadUserLists();
    this.endExpiredSession();
  }

  override componentDidUpdate({ navigation, userState }: Props) {
    if (navigation !== this.props.navigation) {
      DeepLinkRouter.setNavigationPushObj(this.props.navigation);
    }
    if (userState.userSessionExpired !== this.props.userState.userSessionExpired) {
      this.endExpiredSession();
    }
    if (userState.token !== this.props.userState.token && this.isInFront) this.loadUser();
  }

  override componentWillUnmount() {
    this.dashboard.drop();
    for (const remove of this.removeListeners) remove();
  }

  private endExpiredSession() {
    const { userSessionExpired, isGuestUser, token } = this.props.userState;
    if (userSessionExpired && !isGuestUser) void signOut(token);
  }

  private comeToFront = () => {
    if (this.isInFront) return;
    this.isInFront = true;
    this.loadData();
  };

  loadData = () => {
    this.dashboard.load();
    this.loadMine();
  };

  protected pull = () => {
    this.dashboard.refresh();
    this.loadMine();
  };

  private loadMine() {
    this.loadUser();
    reloadUserLists();
  }

  /** Who the user is. */
  private loadUser() {
    const { baseURL, appToken, userState } = this.props;
    if (!userState.isLoggedIn || !connection.isConnected) return;
    this.props.loadUserDetails(baseURL, appToken, userState.token, {
      // Whoever has signed out meanwhile is not let in again as a guest.
      showLogin: whileSameAsker(() => this.props.doGuestLogin()),
    });
  }
}

const connectToStore = connect(mapSession, {
  saveDashboard,
  loadUserDetails,
  doGuestLogin,
});

/** Hands a home screen all but its navigation. */
export const connectHome = <Props extends HomeProps>(Home: ComponentType<Props>) =>
  connectToStore(Home as ComponentType<HomeProps>) as unknown as ComponentType<
    Omit<Props, Exclude<keyof HomeProps, 'navigation'>>
  >;
