/* global __dirname */
const path = require('path');
const { transform } = require('jest-expo/jest-preset');
const testsForAndroid = require('./scripts/jest/testsForAndroid');

// Jest's modules know no `import()`.
const [compiler, options] = transform['\\.[jt]sx?$'];
const plugins = ['@babel/plugin-transform-dynamic-import'];

const ios = {
  displayName: 'iOS',
  preset: 'jest-expo',
  transform: { ...transform, '\\.[jt]sx?$': [compiler, { ...options, plugins }] },
  testEnvironment: './scripts/jest/environment.js',
  setupFiles: ['react-native-gesture-handler/jestSetup.js', './scripts/jest/setup.js'],
  setupFilesAfterEnv: ['./scripts/jest/eachTest.js'],
  moduleNameMapper: {
    installUIRuntimeBindings$: '<rootDir>/scripts/jest/empty.js',
    // As in the bundles.
    '^@xmpp/(tcp|tls|starttls|sasl-scram-sha-1)$': '<rootDir>/scripts/jest/empty.js',
    '^(@react-native-firebase/.+|react-native-(agora|onesignal|pdf-renderer|webview)|@sentry/react-native)$':
      '<rootDir>/scripts/jest/empty.js',
  },
  resolver: '<rootDir>/scripts/jest/resolver.js',
  modulePathIgnorePatterns: ['<rootDir>/(bench|demo|dist)/'],
  testMatch: ['<rootDir>/src/**/*.test.ts?(x)'],
  // Everything else is compiled once and cached.
  transformIgnorePatterns: ['/node_modules/(moment|moment-timezone|react|scheduler)/'],
};

const caller = { ...options.caller, platform: 'android' };
const android = {
  ...ios,
  displayName: 'Android',
  haste: { defaultPlatform: 'android', platforms: ['android', 'ios', 'native'] },
  // Expo's packages get the system's name when they are compiled.
  transform: {
    '/node_modules/expo.+\\.[jt]sx?$': [compiler, { ...options, caller, plugins }],
    ...ios.transform,
  },
  testMatch: testsForAndroid(path.join(__dirname, 'src')),
};

module.exports = {
  projects: [ios, android],
  // Code that loads when it is first used is compiled within a test, on a busy machine slowly.
  testTimeout: 90_000,
};
