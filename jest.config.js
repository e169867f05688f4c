const { transform } = require('jest-expo/jest-preset');

// Jest's modules know no `import()`.
const [compiler, options] = transform['\\.[jt]sx?$'];
const plugins = ['@babel/plugin-transform-dynamic-import'];

module.exports = {
  preset: 'jest-expo',
  transform: { ...transform, '\\.[jt]sx?$': [compiler, { ...options, plugins }] },
  testEnvironment: './scripts/jest/environment.js',
  setupFiles: ['react-native-gesture-handler/jestSetup.js', './scripts/jest/setup.js'],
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
  // Code that loads when it is first used is compiled within a test, on a busy machine slowly.
  testTimeout: 90_000,
  // Everything else is compiled once and cached.
  transformIgnorePatterns: ['/node_modules/(moment|moment-timezone|react|scheduler)/'],
};
