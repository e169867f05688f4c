/** Style, formatting, the floors of src/, and no import loops. `--fix` mends the first two. */
export const lintCommands = ({ fix = false } = {}) => [
  ['eslint', '--max-warnings', '0', ...(fix ? ['--fix'] : []), '.'],
  ['prettier', fix ? '--write' : '--check', '--log-level', 'warn', '.'],
  ['depcruise', 'src', 'demo', '--config', '.dependency-cruiser.cjs', '--output-type', 'err-long'],
];
