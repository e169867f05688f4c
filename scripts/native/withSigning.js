const { withAppBuildGradle, withXcodeProject } = require('@expo/config-plugins');
const { replaceOnce } = require('./replaceOnce');

const KEY = `    signingConfigs {
        release {
            if (System.getenv('ANDROID_KEYSTORE')) {
                storeFile file(System.getenv('ANDROID_KEYSTORE'))
                storePassword System.getenv('ANDROID_KEYSTORE_PASSWORD')
                keyAlias System.getenv('ANDROID_KEY_ALIAS')
                keyPassword System.getenv('ANDROID_KEYSTORE_PASSWORD')
            }
        }
`;

const TEMPLATE = `            // Caution! In production, you need to generate your own keystore file.
            // see https://reactnative.dev/docs/signed-apk-android.
            signingConfig signingConfigs.debug
`;
const SIGNED = `            if (System.getenv('ANDROID_KEYSTORE')) signingConfig signingConfigs.release
`;

/**
 * The template signs release builds with the debug key, which the store refuses. The real key comes
 * from the environment of the build; without one the release stays unsigned.
 */
const withReleaseKey = (config) =>
  withAppBuildGradle(config, (mod) => {
    const withKey = replaceOnce(mod.modResults.contents, '    signingConfigs {\n', KEY);
    mod.modResults.contents = replaceOnce(withKey, TEMPLATE, SIGNED);
    return mod;
  });

/** The push service's plugin signs its extension for the team "undefined" when there is none. */
const withoutMissingTeam = (config) =>
  withXcodeProject(config, (mod) => {
    for (const { buildSettings } of Object.values(mod.modResults.pbxXCBuildConfigurationSection()))
      if (buildSettings && !buildSettings.DEVELOPMENT_TEAM) delete buildSettings.DEVELOPMENT_TEAM;
    return mod;
  });

module.exports = (config) => withReleaseKey(withoutMissingTeam(config));
