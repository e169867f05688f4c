import { hmac } from '@noble/hashes/hmac';
import { sha1 } from '@noble/hashes/legacy';
import { pbkdf2 } from '@noble/hashes/pbkdf2';
import { getRandomValues } from 'expo-crypto';

export const SCRAM = 'SCRAM-SHA-1';

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
const fromBase64 = (text: string) => Uint8Array.from(atob(text), (char) => char.charCodeAt(0));
const xor = (one: Uint8Array, other: Uint8Array) => one.map((byte, i) => byte ^ other[i]);
const keyedHash = (key: Uint8Array, text: string) => hmac(sha1, key, text);

/** More than any server asks for would only keep the device busy. */
const MOST_ROUNDS = 200_000;

type Login = { username: string; password: string };

/**
 * Proves the password without sending it (RFC 5802). The XMPP client brings such a mechanism only for
 * Node.js. It makes one object for each login, and asks in turn for `response` and `challenge`.
 */
export class ScramSha1 {
  readonly name = SCRAM;
  readonly clientFirst = true;
  private opening = '';
  private asked?: string;

  constructor(private readonly nonce = toBase64(getRandomValues(new Uint8Array(18)))) {}

  response(login: Login): string {
    if (this.asked !== undefined) return this.prove(login, this.asked);
    const name = login.username.replace(/=/g, '=3D').replace(/,/g, '=2C');
    this.opening = `n=${name},r=${this.nonce}`;
    return `n,,${this.opening}`;
  }

  challenge(text: string): void {
    this.asked = text;
  }

  private prove({ password }: Login, asked: string): string {
    const [, nonce = '', salt = '', rounds = ''] = /^r=([^,]+),s=([^,]+),i=(\d+)/.exec(asked) ?? [];
    if (!nonce.startsWith(this.nonce) || Number(rounds) > MOST_ROUNDS)
      throw new Error('The chat server asks for a login that makes no sense.');
    const salted = pbkdf2(sha1, password, fromBase64(salt), { c: Number(rounds), dkLen: 20 });
    const clientKey = keyedHash(salted, 'Client Key');
    const answer = `c=biws,r=${nonce}`;
    const signature = keyedHash(sha1(clientKey), [this.opening, asked, answer].join(','));
    return `${answer},p=${toBase64(xor(clientKey, signature))}`;
  }
}
