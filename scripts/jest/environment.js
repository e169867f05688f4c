const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env.js');

/** Expo's runtime lays its own fetch, which needs native code, over Node's: keep that one. */
module.exports = class extends ReactNativeEnvironment {
  async setup() {
    await super.setup();
    Object.defineProperty(this.global, 'fetch', { value: fetch, enumerable: true });
  }
};
