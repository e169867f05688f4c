const { branchKey } = require('./.build/native.json');

// These clients stay out of the native build unless the build has an account with their services.
const off = { platforms: { android: null, ios: null } };
const optional = [
  ...(process.env.ANALYTICS
    ? []
    : ['@react-native-firebase/app', '@react-native-firebase/analytics']),
  ...(process.env.VIDEO ? [] : ['react-native-agora']),
  ...(branchKey ? [] : ['react-native-branch']),
];

module.exports = { dependencies: Object.fromEntries(optional.map((name) => [name, off])) };
