/**
 * Style, formatting, the list of settings, the floors of src/, and no import loops. `--fix` mends the
 * first three.
 */
export const lintCommands = ({ fix = false } = {}) => [
  ['eslint', '--max-warnings', '0', ...(fix ? ['--fix'] : []), '.'],
  ['prettier', fix ? '--write' : '--check', '--log-level', 'warn', '.'],
  ['node', 'scripts/customers/settingsPage.mjs', ...(fix ? ['--write'] : [])],
  ['depcruise', 'src', 'demo', '--config', '.dependency-cruiser.cjs', '--output-type', 'err-long'],
];
