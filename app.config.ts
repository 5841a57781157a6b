import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withDangerousMod,
  withMainActivity,
  withPodfile,
  XML,
} from 'expo/config-plugins';
import {
  APP_ID,
  facebookScheme,
  googleScheme,
  ownDomains,
  readEnvironment,
  toSettings,
} from './src/platform/settingsTable.ts';

/** The name under which the app registers its root component; both native projects ask for it. */
const REGISTERED_NAME = 'solvantra_app';

/** Drawn when the app is installed. */
const PICTURES = './src/assets/app';

const environment = readEnvironment(process.env);
const settings = toSettings(environment);
const webHost = settings.webRoot.replace(/^https?:\/\/|[:/].*$/g, '');

// Only the practice server speaks without encryption.
const isPractice = [settings.apiPostHost, settings.apiGetHost, settings.webRoot].some((address) =>
  address.startsWith('http://'),
);

/**
 * The web view shows pages without encryption, for many fund houses have no others. Such a page must
 * not lead a phone to these domains in the same way: the login cookie would travel readable.
 */
const encryptedDomains = isPractice ? [] : ownDomains(settings);

/** Firebase builds only as frameworks, and its libraries only as static ones without modules. */
const FIREBASE_PODS = [
  'RNFBApp',
  'RNFBAnalytics',
  'RNFBCrashlytics',
  'RNFBMessaging',
  'RNFBRemoteConfig',
];

type Plugins = NonNullable<ExpoConfig['plugins']>;

/** The libraries of these services refuse a build without their ids and files. */
const services: Plugins = [
  ...(environment.FIREBASE_ANDROID_FILE
    ? ['@react-native-firebase/app', '@react-native-firebase/crashlytics']
    : []),
  ...(settings.google
    ? ([
        [
          '@react-native-google-signin/google-signin',
          { iosUrlScheme: googleScheme(settings.google) },
        ],
      ] satisfies Plugins)
    : []),
  ...(settings.facebook
    ? ([
        [
          'react-native-fbsdk-next',
          {
            appID: settings.facebook.appId,
            clientToken: settings.facebook.clientToken,
            displayName: 'Solvantra',
            scheme: facebookScheme(settings.facebook),
            isAutoInitEnabled: true,
          },
        ],
      ] satisfies Plugins)
    : []),
];

const config: ExpoConfig = {
  name: 'Solvantra',
  slug: 'solvantra',
  scheme: settings.linkScheme,
  platforms: ['ios', 'android', 'web'],
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  icon: `${PICTURES}/icon.png`,
  android: {
    package: APP_ID,
    version: '5.05.02',
    versionCode: 201,
    adaptiveIcon: {
      foregroundImage: `${PICTURES}/adaptive-icon.png`,
      backgroundColor: '#006aff',
    },
    googleServicesFile: environment.FIREBASE_ANDROID_FILE || undefined,
    permissions: ['POST_NOTIFICATIONS', 'WRITE_EXTERNAL_STORAGE', 'READ_EXTERNAL_STORAGE'],
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: !isPractice,
        data: [{ scheme: isPractice ? 'http' : 'https', host: webHost }],
        category: ['BROWSABLE', 'DEFAULT'],
      },
    ],
  },
  ios: {
    bundleIdentifier: APP_ID,
    version: '5.04.01',
    buildNumber: '72',
    googleServicesFile: environment.FIREBASE_IOS_FILE || undefined,
    associatedDomains: isPractice ? [] : [`applinks:${webHost}`],
    usesAppleSignIn: true,
    infoPlist: {
      // Saved files show up in the Files app.
      UIFileSharingEnabled: true,
      LSSupportsOpeningDocumentsInPlace: true,
      LSApplicationQueriesSchemes: ['https', 'http', 'itms-apps', 'mailto'],
      // Where a page takes a file, iPhones offer the camera, too, and end an app that does not say why.
      NSCameraUsageDescription: 'For pictures and films that you hand to a page.',
      NSMicrophoneUsageDescription: 'For the sound of films that you hand to a page.',
      // So they do when the user saves a picture of a page.
      NSPhotoLibraryAddUsageDescription: 'For pictures that you save from a page.',
      NSAppTransportSecurity: {
        NSAllowsArbitraryLoadsInWebContent: true,
        // For the bundler, the practice server and a developer's test server.
        NSAllowsLocalNetworking: true,
        NSExceptionDomains: Object.fromEntries(
          encryptedDomains.map((domain) => [
            domain,
            { NSIncludesSubdomains: true, NSExceptionAllowsInsecureHTTPLoads: false },
          ]),
        ),
      },
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: `${PICTURES}/favicon.png` },
  // Code that several screens share loads with the first of them, not when the app starts.
  experiments: { chunking: { mode: 'granular' } },
  plugins: [
    [
      'expo-build-properties',
      { ios: { useFrameworks: 'static', forceStaticLinking: FIREBASE_PODS } },
    ],
    ['expo-notifications', { icon: `${PICTURES}/notification-icon.png`, color: '#006aff' }],
    'expo-apple-authentication',
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-screen-orientation', { initialOrientation: 'PORTRAIT_UP' }],
    [
      'expo-splash-screen',
      {
        image: `${PICTURES}/splash-icon.png`,
        backgroundColor: '#ffffff',
        dark: { image: `${PICTURES}/splash-icon.png`, backgroundColor: '#1c1c1e' },
      },
    ],
    ...services,
  ],
  extra: { settings },
};

/** Adds to a native file what the template has no setting for, once. */
function put(text: string, place: RegExp, replacement: string): string {
  const line = replacement.replace(/\$\d/g, '').trim();
  if (text.includes(line)) return text;
  if (!place.test(text)) throw new Error(`The native project has no place for: ${line}`);
  return text.replace(place, replacement);
}

/** Both projects would otherwise ask for a component named "main". */
function withRegisteredName(from: ExpoConfig): ExpoConfig {
  const named = withMainActivity(from, (mod) => {
    mod.modResults.contents = put(
      mod.modResults.contents,
      /(getMainComponentName\(\)[^"]*)"\w+"/,
      `$1"${REGISTERED_NAME}"`,
    );
    return mod;
  });
  return withAppDelegate(named, (mod) => {
    let { contents } = mod.modResults;
    contents = put(
      contents,
      /(var reactNativeFactory: .*\n)/,
      `$1  var reactNativeFactoryModuleName: String { "${REGISTERED_NAME}" }\n`,
    );
    // The Firebase plugin does not find its place in this template, and says so.
    if (environment.FIREBASE_IOS_FILE) {
      contents = put(contents, /( *)(let delegate = )/, '$1FirebaseApp.configure()\n$1$2');
    }
    mod.modResults.contents = contents;
    return mod;
  });
}

const FACEBOOK = 'react-native-fbsdk-next';

const withPods = (from: ExpoConfig): ExpoConfig =>
  withPodfile(from, (mod) => {
    let { contents } = mod.modResults;
    // Static frameworks need Firebase as pods; as Swift packages each library brings a copy of it.
    contents = put(
      contents,
      /(prepare_react_native_project!\n)/,
      '$1$RNFirebaseDisableSPM = true\n',
    );
    // Facebook's library starts with the app, and ends it when the build has no ids for it.
    if (!settings.facebook) {
      contents = put(
        contents,
        /use_expo_modules!\n/,
        `use_expo_modules!(exclude: ['${FACEBOOK}'])\n`,
      );
      contents = put(
        contents,
        /( *)('react-native-config',\n)/,
        `$1$2$1'--exclude', '${FACEBOOK}',\n`,
      );
    }
    mod.modResults.contents = contents;
    return mod;
  });

const NOTIFICATION_COLOR = 'com.google.firebase.messaging.default_notification_color';

const withManifest = (from: ExpoConfig): ExpoConfig =>
  withAndroidManifest(from, (mod) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    // Android 10 alone keeps apps from writing to the downloads folder unless they ask for this.
    application.$['android:requestLegacyExternalStorage'] = 'true';
    application.$['android:networkSecurityConfig'] = '@xml/network_security_config';
    // The app speaks English only. Mirrored, its tables would have their heads over other columns.
    application.$['android:supportsRtl'] = 'false';
    // Facebook's library says otherwise, and two answers end the build.
    Object.assign(application.$, { 'tools:replace': 'android:supportsRtl' });
    // The messaging library names a colour as well, and two of them end the build.
    const color = application['meta-data']?.find(
      ({ $ }) => $['android:name'] === NOTIFICATION_COLOR,
    );
    if (color) Object.assign(color.$, { 'tools:replace': 'android:resource' });
    return mod;
  });

/** Android's counterpart of `NSAppTransportSecurity`; it overrules `usesCleartextTraffic`. */
const withNetworkSecurity = (from: ExpoConfig): ExpoConfig =>
  withDangerousMod(from, [
    'android',
    async (mod) => {
      const domain = encryptedDomains.map((name) => ({
        $: { includeSubdomains: 'true' },
        _: name,
      }));
      await XML.writeXMLAsync({
        path: `${mod.modRequest.platformProjectRoot}/app/src/main/res/xml/network_security_config.xml`,
        xml: {
          'network-security-config': {
            'base-config': { $: { cleartextTrafficPermitted: 'true' } },
            // Without a domain in it, Android would refuse the whole file.
            ...(domain.length > 0 && {
              'domain-config': { $: { cleartextTrafficPermitted: 'false' }, domain },
            }),
          },
        },
      });
      return mod;
    },
  ]);

export default (): ExpoConfig =>
  withPods(withNetworkSecurity(withManifest(withRegisteredName({ ...config }))));
