/** Style, formatting, and the floors of src/ without import loops. `--fix` mends the first two. */
export const lintCommands = ({ fix = false } = {}) => [
  ['eslint', '--max-warnings', '0', ...(fix ? ['--fix'] : []), '.'],
  ['prettier', fix ? '--write' : '--check', '--log-level', 'warn', '.'],
  ['depcruise', 'src', '--config', '.dependency-cruiser.cjs', '--output-type', 'err-long'],
];
