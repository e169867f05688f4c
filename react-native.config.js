// The analytics logger stays out of the native build unless the build enables it.
const off = { platforms: { android: null, ios: null } };
const optional = process.env.ANALYTICS
  ? []
  : ['@react-native-firebase/app', '@react-native-firebase/analytics'];

module.exports = { dependencies: Object.fromEntries(optional.map((name) => [name, off])) };
