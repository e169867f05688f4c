import { readFileSync } from 'fs';
import path from 'path';
import type { ExpoConfig } from 'expo/config';

import linkPaths from './scripts/native/linkPaths.json';

/** Where scripts/prepareBuild.mjs has put the build that is asked for. */
const folder = process.env.BUILD_FOLDER ?? '.build';
const read = (name: string) => JSON.parse(readFileSync(path.join(__dirname, folder, name), 'utf8'));
const build: typeof import('./.build/config.json') = read('config.json');
const native: typeof import('./.build/native.json') = read('native.json');
const { branchKey, teamID, unusedPackages } = native;

const { app, color, build: version } = build.properties;
const linkDomain = app.branchDefaultShortUrlDomain;
const analytics = !unusedPackages.includes('@react-native-firebase/app');
const fonts = ['Cabin-Regular', 'Cabin-Medium', 'Cabin-Bold', 'Roboto-Regular'];
const MICROPHONE = 'To speak in virtual rooms.';
/** The app's, and that of the extension which shows push messages. */
const OLDEST_IOS = '16.4';
const picture = (name: string) => `./${folder}/images/${name}`;
const nativeFile = (name: string) => `./${folder}/native/${name}`;
/** Counts the builds of a version: the stores take no number twice. */
const buildNumber = Number(version.versionCode) || 1;

const analyticsPlugins: ExpoConfig['plugins'] = [
  // Swift packages would put a copy of the service into each static framework.
  ['@react-native-firebase/app', { ios: { disableSPM: true } }],
  ['expo-build-properties', { ios: { useFrameworks: 'static' } }],
  './scripts/native/withAnalyticsStart.js',
];

const linkPlugins: ExpoConfig['plugins'] = [
  [
    '@config-plugins/react-native-branch',
    { apiKey: branchKey, iosAppDomain: linkDomain, iosUniversalLinkDomains: [linkDomain] },
  ],
  './scripts/native/withLinkService.js',
];

/** The link service's domain is the app's alone; else it is the customer's own, with other pages. */
const linkData = branchKey
  ? [{ scheme: 'https', host: linkDomain }]
  : linkPaths.map((path) => ({ scheme: 'https', host: linkDomain, path }));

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
    deploymentTarget: OLDEST_IOS,
    ...(teamID && { appleTeamId: teamID }),
    ...(linkDomain && { associatedDomains: [`applinks:${linkDomain}`] }),
    ...(analytics && { googleServicesFile: nativeFile('GoogleService-Info.plist') }),
    // It encrypts what it sends and keeps, as every app may.
    config: { usesNonExemptEncryption: false },
    // Web pages and the sheet for sharing offer it by themselves; without a reason the app ends.
    infoPlist: { NSPhotoLibraryAddUsageDescription: 'To keep pictures that you save.' },
    supportsTablet: true,
    backgroundColor: color.welcomeScreen,
  },
  android: {
    package: app.bundleId,
    versionCode: buildNumber,
    ...(linkDomain && {
      intentFilters: [
        {
          action: 'VIEW',
          autoVerify: true,
          category: ['BROWSABLE', 'DEFAULT'],
          data: linkData,
        },
      ],
    }),
    ...(analytics && { googleServicesFile: nativeFile('google-services.json') }),
    // What lies behind shows where a launcher lets the icon move.
    adaptiveIcon: {
      foregroundImage: nativeFile('adaptiveIcon.png'),
      backgroundImage: picture('icon.png'),
    },
    backgroundColor: color.welcomeScreen,
    // For reminders that ring on time.
    permissions: ['android.permission.SCHEDULE_EXACT_ALARM'],
    // React Native's template asks for it, for its own error screen.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
  },
  // Else every page load fetches all that two screens share.
  experiments: { chunking: { mode: 'granular' } },
  web: { bundler: 'metro', output: 'single', favicon: picture('icon.png') },
  plugins: [
    // Changes a project last: the order is turned around.
    './scripts/native/withSigning.js',
    [
      'onesignal-expo-plugin',
      {
        // Xcode turns it into "production" when it signs for the store.
        mode: 'development',
        iPhoneDeploymentTarget: OLDEST_IOS,
        smallIcons: [nativeFile('notificationIcon.png')],
        smallIconAccentColor: color.primary,
      },
    ],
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
        photosPermission: 'To choose a picture for your profile, a note or the social wall.',
        cameraPermission:
          'To take a picture for your profile, a note or the social wall, and to be seen in virtual rooms.',
        microphonePermission: MICROPHONE,
      },
    ],
    // All texts run from left to right; Android would mirror their screens for some languages.
    ['expo-localization', { supportsRTL: false }],
    [
      'expo-notifications',
      {
        enableRemoteNotifications: false,
        icon: nativeFile('notificationIcon.png'),
        color: color.primary,
      },
    ],
    './scripts/native/withManifest.js',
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
    './scripts/native/withInitialData.js',
    './scripts/native/withoutBackupOfPictures.js',
    ['./scripts/native/withoutUnusedPackages.js', unusedPackages],
    ...(analytics ? analyticsPlugins : []),
    ...(branchKey ? linkPlugins : []),
  ],
};

export default config;
