import { parseCommonUrl } from './linkAddress';

test.each([
  ['example.org/a', 'http://example.org/a'],
  ['Https://example.org', 'Https://example.org'],
  ['HTTP://example.org', 'HTTP://example.org'],
])('%s opens %s', (typed, address) => {
  expect(parseCommonUrl(typed)).toBe(address);
});
