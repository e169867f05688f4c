// Expo links its own kind of packages by a list that react-native.config.js does not reach.
const { withPodfile, withSettingsGradle } = require('@expo/config-plugins');
const { replaceOnce } = require('./replaceOnce');

module.exports = (config, names) => {
  // Single quotes and brackets read the same in Ruby and Groovy, so one text serves both files:
  // two names give ['a', 'b'], none gives []. excludedIn in linkedPackages.mjs reads the names
  // back by these quotes.
  const list = `[${names.map((name) => `'${name}'`).join(', ')}]`;
  const withPods = withPodfile(config, (mod) => {
    const call = 'use_expo_modules!';
    mod.modResults.contents = replaceOnce(
      mod.modResults.contents,
      call,
      `${call}(exclude: ${list})`,
    );
    return mod;
  });
  return withSettingsGradle(withPods, (mod) => {
    const call = 'expoAutolinking.useExpoModules()';
    // The list is set before the call that uses it.
    const lines = `expoAutolinking.exclude = ${list}\n${call}`;
    mod.modResults.contents = replaceOnce(mod.modResults.contents, call, lines);
    return mod;
  });
};
