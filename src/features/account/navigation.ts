import type {
  NativeStackNavigationProp,
  NativeStackScreenProps,
} from '@react-navigation/native-stack';

/** The routes for users who have not entered the app. Their parameters go to analytics. */
export type SignInRoutes = {
  Region: undefined;
  Onboard: undefined;
  Login: undefined;
  LoginWithOtp: undefined;
  EnterOtpScreen: { email: string };
  SignUp: undefined;
  WebView: { url: string };
};

export type SignInNavigation = Pick<NativeStackNavigationProp<SignInRoutes>, 'navigate' | 'goBack'>;
export type SignInScreenProps<Route extends keyof SignInRoutes> = NativeStackScreenProps<
  SignInRoutes,
  Route
>;

/** Goes back to the screen when the user has come from there, so that the stack does not grow. */
export function goTo(
  navigation: SignInNavigation,
  route: 'Login' | 'LoginWithOtp' | 'SignUp',
): void {
  navigation.navigate(route, undefined, { pop: true });
}
