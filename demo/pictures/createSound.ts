/**
 * Writes a mono WAV file: a 44-byte header with little-endian numbers, then one unsigned byte a
 * sample.
 */
const RATE = 8000;

/** The file of a soft tone of that many seconds. */
export function createSound(seconds: number): Uint8Array<ArrayBuffer> {
  const length = seconds * RATE;
  const data = new DataView(new ArrayBuffer(44 + length));
  const text = (place: number, value: string) =>
    [...value].forEach((letter, i) => data.setUint8(place + i, letter.charCodeAt(0)));
  text(0, 'RIFF');
  data.setUint32(4, 36 + length, true);
  text(8, 'WAVEfmt ');
  data.setUint32(16, 16, true);
  data.setUint16(20, 1, true);
  data.setUint16(22, 1, true);
  data.setUint32(24, RATE, true);
  // Bytes a second, equal to the rate because a sample is one byte.
  data.setUint32(28, RATE, true);
  data.setUint16(32, 1, true);
  data.setUint16(34, 8, true);
  text(36, 'data');
  data.setUint32(40, length, true);
  for (let i = 0; i < length; i++) {
    // Silence is 128 in unsigned samples, so the 330 Hz sine swings between 108 and 148.
    data.setUint8(44 + i, 128 + Math.round(20 * Math.sin((i * 2 * Math.PI * 330) / RATE)));
  }
  return new Uint8Array(data.buffer);
}
