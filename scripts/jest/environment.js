const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env.js');

/** Expo and React Native lay their own clients, which need native code, over Node's: keep those. */
module.exports = class extends ReactNativeEnvironment {
  async setup() {
    await super.setup();
    Object.defineProperty(this.global, 'fetch', { value: fetch, enumerable: true });
    Object.defineProperty(this.global, 'WebSocket', { value: WebSocket, enumerable: true });
  }
};
