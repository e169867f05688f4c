// Reanimated 4.6 and 4.7 load their native files under Jest and throw.
// 4.8 ships react-native-reanimated/jest/resolver: this file can go then.
const worklets = require('react-native-worklets/jest/resolver');

const plain =
  /(^|\/)(initializers|mutables|mappers|ConfigHelper|UpdateLayoutAnimations|useAnimatedReaction|useAnimatedRef|useAnimatedStyle|useDerivedValue|WorkletEventHandler|JSPropsUpdater|updateProps|util|css\/component\/AnimatedComponent)$/;

module.exports = (request, options) =>
  request.startsWith('.') &&
  plain.test(request) &&
  /[\\/]react-native-reanimated[\\/](src|lib)/.test(options.basedir)
    ? options.defaultResolver(request, {
        ...options,
        extensions: options.extensions.filter((ending) => !ending.includes('native')),
      })
    : worklets(request, options);
