/*
 * Pins the text helpers to fixed examples: Base64 both ways in UTF-8 and Latin-1, one known
 * digest, and the length and variety of random texts.
 */
import { fromBase64, randomHex, sha256Hex, toBase64Latin1, toBase64Utf8 } from './encoding';

it('writes and reads Base64', () => {
  expect(toBase64Utf8('naïve €')).toBe('bmHDr3ZlIOKCrA==');
  expect(fromBase64('bmHDr3ZlIOKCrA==')).toBe('naïve €');
  // The second text spells the same bytes in the URL alphabet.
  expect([fromBase64('Pz8/Pj4+'), fromBase64('Pz8_Pj4-')]).toEqual(['???>>>', '???>>>']);
  expect(toBase64Latin1('ï')).toBe('7w==');
  expect(() => toBase64Latin1('€')).toThrow();
});

it('digests texts and makes random ones', async () => {
  expect(await sha256Hex('abc')).toBe(
    'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad',
  );
  expect(randomHex(16)).toMatch(/^[0-9a-f]{32}$/);
  expect(randomHex(16)).not.toBe(randomHex(16));
});
