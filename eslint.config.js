const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

module.exports = defineConfig([
  globalIgnores(['dist', '.build', '.expo', 'android', 'ios', 'node_modules', 'public']),
  expo,
  {
    rules: {
      'import/namespace': 'off',
      'import/no-unresolved': 'off',
      'react/display-name': 'off',
      'no-console': 'error',
    },
  },
  { files: ['scripts/**', 'demo/**', 'bench/**', 'e2e/**'], rules: { 'no-console': 'off' } },
]);
