import type { ExpoConfig } from 'expo/config';

import build from './.build/config.json';
import { branchKey } from './.build/native.json';

const { app, color, build: version } = build.properties;
const analytics = Boolean(process.env.ANALYTICS);
const fonts = ['Cabin-Regular', 'Cabin-Medium', 'Cabin-Bold', 'Roboto-Regular'];
const MICROPHONE = 'To speak in virtual rooms.';
const picture = (name: string) => `./.build/images/${name}`;
/** Counts the builds of a version: the stores take no number twice. */
const buildNumber = Number(version.versionCode) || 1;

const analyticsPlugins: ExpoConfig['plugins'] = [
  '@react-native-firebase/app',
  ['expo-build-properties', { ios: { useFrameworks: 'static' } }],
];

const linkPlugins: ExpoConfig['plugins'] = [
  [
    '@config-plugins/react-native-branch',
    { apiKey: branchKey, iosAppDomain: app.branchDefaultShortUrlDomain },
  ],
];

const config: ExpoConfig = {
  name: app.name,
  slug: app.bundleId.replace(/[^a-z0-9]+/gi, '-').toLowerCase(),
  version: version.version,
  scheme: app.bundleId,
  icon: picture('icon.png'),
  orientation: 'default',
  userInterfaceStyle: 'light',
  // The phones' colour behind everything shows between the splash screen and the first screen.
  ios: {
    bundleIdentifier: app.bundleId,
    buildNumber: String(buildNumber),
    supportsTablet: true,
    backgroundColor: color.welcomeScreen,
  },
  android: {
    package: app.bundleId,
    versionCode: buildNumber,
    backgroundColor: color.welcomeScreen,
    // React Native's template asks for it, for its own error screen.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
  },
  // Else every page load fetches all that two screens share.
  experiments: { chunking: { mode: 'granular' } },
  web: { bundler: 'metro', output: 'single', favicon: picture('icon.png') },
  plugins: [
    ['onesignal-expo-plugin', { mode: 'production' }],
    [
      '@sentry/react-native/expo',
      {
        organization: 'society',
        project: 'app',
        // A release build without an account to upload to would fail.
        disableAutoUpload: !process.env.SENTRY_AUTH_TOKEN,
      },
    ],
    'expo-asset',
    // Recordings are heard in the open app only; the microphone is for virtual rooms.
    [
      'expo-audio',
      {
        microphonePermission: MICROPHONE,
        recordAudioAndroid: true,
        enableBackgroundPlayback: false,
      },
    ],
    'expo-file-system',
    // By the names under which the styles ask for them.
    ['expo-font', { fonts: fonts.map((name) => `./assets/fonts/${name}.ttf`) }],
    [
      'expo-calendar',
      {
        calendarPermission: 'To add sessions and meetings to your calendar.',
        remindersPermission: false,
      },
    ],
    'expo-image',
    [
      'expo-image-picker',
      {
        photosPermission: 'To choose a picture.',
        cameraPermission: 'To take a picture, and to be seen in virtual rooms.',
        microphonePermission: MICROPHONE,
      },
    ],
    // All texts run from left to right; Android would mirror their screens for some languages.
    ['expo-localization', { supportsRTL: false }],
    ['expo-notifications', { enableRemoteNotifications: false }],
    ['expo-screen-orientation', { initialOrientation: 'DEFAULT' }],
    ['expo-secure-store', { faceIDPermission: false }],
    [
      'expo-splash-screen',
      { image: picture('splash.png'), imageWidth: 200, backgroundColor: color.welcomeScreen },
    ],
    'expo-sqlite',
    'expo-status-bar',
    'expo-video',
    'expo-web-browser',
    './scripts/withInitialData.js',
    ...(analytics ? analyticsPlugins : []),
    ...(branchKey ? linkPlugins : []),
  ],
};

export default config;
