/**
 * Computes SHA-1 and HMAC-SHA-1 over byte arrays. A message is padded in digest and goes through
 * compress block by block, each block turning one state of five words into the next. For a keyed
 * hash, createHmac prepares two states from the key and lets digest go on from them. The schedule
 * array is shared by all calls, which works because compress runs synchronously to its end.
 */
type Words = Uint32Array;

const BLOCK = 64;
const CONSTANTS = [0x5a827999, 0x6ed9eba1, 0x8f1bbcdc, 0xca62c1d6];
const START = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0];

const rotate = (word: number, by: number) => (word << by) | (word >>> (32 - by));

function mix(round: number, b: number, c: number, d: number): number {
  if (round === 0) return (b & c) | (~b & d);
  return round === 2 ? (b & c) | (b & d) | (c & d) : b ^ c ^ d;
}

const schedule = new Int32Array(80);

/** Takes one block of 16 words into a state. */
function compress(state: Words, block: ArrayLike<number>): Words {
  for (let i = 0; i < 80; i++)
    schedule[i] =
      i < 16
        ? block[i]
        : rotate(schedule[i - 3] ^ schedule[i - 8] ^ schedule[i - 14] ^ schedule[i - 16], 1);
  let [a, b, c, d, e] = state;
  for (let i = 0; i < 80; i++) {
    const round = Math.floor(i / 20);
    const next = (rotate(a, 5) + mix(round, b, c, d) + e + CONSTANTS[round] + schedule[i]) | 0;
    e = d;
    d = c;
    c = rotate(b, 30);
    b = a;
    a = next;
  }
  // A new array, so the state passed in stays as it was: createHmac starts from the same two again
  // for each message. Uint32Array wraps the sums to 32 bits.
  return Uint32Array.of(state[0] + a, state[1] + b, state[2] + c, state[3] + d, state[4] + e);
}

/** Goes on from `state`, which already holds `before` bytes. */
function digest(state: Words, message: Uint8Array, before = 0): Uint8Array {
  // Padding adds at least nine bytes, the 0x80 mark and eight for the length: 55 bytes still fit
  // into one block, 56 need two.
  const padded = new Uint8Array(Math.ceil((message.length + 9) / BLOCK) * BLOCK);
  padded.set(message);
  padded[message.length] = 0x80;
  const view = new DataView(padded.buffer);
  // The length is in bits and includes what the state already holds: 20 bytes after a 64-byte key
  // block give 672.
  view.setUint32(padded.length - 4, (before + message.length) * 8);
  for (let at = 0; at < padded.length; at += BLOCK)
    state = compress(
      state,
      Array.from({ length: 16 }, (_, i) => view.getUint32(at + i * 4)),
    );
  const result = new DataView(new ArrayBuffer(20));
  state.forEach((word, i) => result.setUint32(i * 4, word));
  return new Uint8Array(result.buffer);
}

export const sha1 = (message: Uint8Array) => digest(Uint32Array.from(START), message);

/** A keyed hash. The key's own two blocks are taken in once, however many messages follow. */
export function createHmac(key: Uint8Array): (message: Uint8Array) => Uint8Array {
  const filled = new Uint8Array(BLOCK);
  filled.set(key.length > BLOCK ? sha1(key) : key);
  const stateAfter = (pad: number) => {
    const view = new DataView(filled.map((byte) => byte ^ pad).buffer);
    const words = Array.from({ length: 16 }, (_, i) => view.getUint32(i * 4));
    return compress(Uint32Array.from(START), words);
  };
  const [inner, outer] = [stateAfter(0x36), stateAfter(0x5c)];
  return (message) => digest(outer, digest(inner, message, BLOCK), BLOCK);
}
