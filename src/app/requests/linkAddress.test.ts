/*
 * Checks how a missing scheme is filled in; both functions return an address that already has one
 * exactly as typed.
 */
import { parseCommonUrl, withScheme } from './linkAddress';

test.each([
  ['example.org/a', 'http://example.org/a'],
  ['Https://example.org', 'Https://example.org'],
  ['HTTP://example.org', 'HTTP://example.org'],
])('%s opens %s', (typed, address) => {
  expect(parseCommonUrl(typed)).toBe(address);
});

// The port's colon is not taken for a scheme's, because the dot before it does not fit the
// letters-only pattern.
test.each([
  ['example.org:8080/a', 'http://example.org:8080/a'],
  ['https://example.org', 'https://example.org'],
  ['qz://speakers', 'qz://speakers'],
])('%s leads to %s', (typed, address) => {
  expect(withScheme(typed)).toBe(address);
});
