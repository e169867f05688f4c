// The package for reminders listens to push messages, too. On Android each one with a title would be
// shown twice.
const { AndroidConfig, withAndroidManifest } = require('@expo/config-plugins');

const LISTENER = 'expo.modules.notifications.service.ExpoFirebaseMessagingService';

module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const manifest = AndroidConfig.Manifest.ensureToolsAvailable(mod.modResults);
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest);
    const removed = { $: { 'android:name': LISTENER, 'tools:node': 'remove' } };
    app.service = [...(app.service ?? []), removed];
    return mod;
  });
