/*
 * Plays one SCRAM login with a fixed nonce in place of the random one, so that both client
 * messages can be compared as exact text.
 */
import { ScramSha1 } from './scram';

test('proves the password as the standard shows it', () => {
  const login = { username: 'user', password: 'pencil' };
  const scram = new ScramSha1('fyko+d2lbbFgONRv9qkxdawL');
  expect(scram.response(login)).toBe('n,,n=user,r=fyko+d2lbbFgONRv9qkxdawL');
  scram.challenge('r=fyko+d2lbbFgONRv9qkxdawL3rfcNHYJY1ZVvWVs7j,s=QSXCR+Q6sek8bf92,i=4096');
  expect(scram.response(login)).toBe(
    'c=biws,r=fyko+d2lbbFgONRv9qkxdawL3rfcNHYJY1ZVvWVs7j,p=v0X8v3Bz2T0CJGbJQyF0X+HI4Ts=',
  );
});
