/** Style, formatting, and the floors of src/ without import loops. */
export const lintCommands = [
  ['eslint', '--max-warnings', '0', '.'],
  ['prettier', '--check', '--log-level', 'warn', '.'],
  ['depcruise', 'src', '--config', '.dependency-cruiser.cjs', '--output-type', 'err-long'],
];
