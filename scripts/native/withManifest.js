// Corrects what the packages bring into Android's manifest.
const { AndroidConfig, withAndroidManifest } = require('@expo/config-plugins');

/** The package for reminders listens to push messages, too: each with a title would be shown twice. */
const LISTENER = 'expo.modules.notifications.service.ExpoFirebaseMessagingService';

/** The store hides the app from devices that lack what a permission stands for. */
const OPTIONAL = ['camera', 'camera.autofocus', 'microphone'];

module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const { manifest } = AndroidConfig.Manifest.ensureToolsAvailable(mod.modResults);
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow({ manifest });
    const listener = { $: { 'android:name': LISTENER, 'tools:node': 'remove' } };
    app.service = [...(app.service ?? []), listener];
    const features = OPTIONAL.map((name) => ({
      $: { 'android:name': `android.hardware.${name}`, 'android:required': 'false' },
    }));
    manifest['uses-feature'] = [...(manifest['uses-feature'] ?? []), ...features];
    return mod;
  });
