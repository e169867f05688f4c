/**
 * Keeps native packages that the customer build does not use out of autolinking.
 */
const { unusedPackages } = require('./.build/native.json');

const off = { platforms: { android: null, ios: null } };

module.exports = { dependencies: Object.fromEntries(unusedPackages.map((name) => [name, off])) };
