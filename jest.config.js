module.exports = {
  preset: 'jest-expo',
  setupFiles: ['react-native-gesture-handler/jestSetup.js', './scripts/jest/setup.js'],
  moduleNameMapper: {
    installUIRuntimeBindings$: '<rootDir>/scripts/jest/empty.js',
    '^(@react-native-firebase/.+|react-native-(onesignal|pdf-renderer|webview)|@sentry/react-native)$':
      '<rootDir>/scripts/jest/empty.js',
  },
  resolver: '<rootDir>/scripts/jest/resolver.js',
  testMatch: ['<rootDir>/src/**/*.test.ts?(x)'],
  // Everything else is compiled once and cached.
  transformIgnorePatterns: ['/node_modules/(moment|moment-timezone|react|scheduler)/'],
};
