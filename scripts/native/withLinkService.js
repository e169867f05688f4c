// react-native-branch 7.0 writes fields of its own into its BuildConfig, but doesn't turn that on, and
// today's Android tools refuse it. Can go with a version that does.
const { withProjectBuildGradle } = require('@expo/config-plugins');
const { replaceOnce } = require('./replaceOnce');

const NEXT = 'apply plugin: "expo-root-project"\n';
const ADDED = `subprojects { library ->
  if (library.name == 'react-native-branch')
    library.pluginManager.withPlugin('com.android.library') {
      library.android.buildFeatures.buildConfig = true
    }
}

`;

module.exports = (config) =>
  withProjectBuildGradle(config, (mod) => {
    mod.modResults.contents = replaceOnce(mod.modResults.contents, NEXT, ADDED + NEXT);
    return mod;
  });
