import { createSound } from '../demo/pictures/createSound.ts';

/** The address of a soft tone of that many seconds. */
export function sampleSound(seconds: number) {
  const bytes = Array.from(createSound(seconds), (byte) => String.fromCharCode(byte));
  return `data:audio/wav;base64,${btoa(bytes.join(''))}`;
}
