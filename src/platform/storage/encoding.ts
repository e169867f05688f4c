import { CryptoDigestAlgorithm, digest, getRandomValues } from 'expo-crypto';

const toHex = (bytes: Uint8Array) =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');

/** Fails on characters above code 255. */
export const toBase64Latin1 = (text: string): string => btoa(text);

export const toBase64Utf8 = (text: string): string =>
  btoa(Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join(''));

/** Takes each byte as one character; also reads the alphabet of URLs and blanks that stood for "+". */
export const fromBase64Latin1 = (base64: string): string =>
  atob(base64.replace(/[- ]/g, '+').replace(/_/g, '/'));

/** The same with the bytes read as UTF-8. */
export const fromBase64 = (base64: string): string =>
  new TextDecoder().decode(Uint8Array.from(fromBase64Latin1(base64), (char) => char.charCodeAt(0)));

export const sha256Hex = async (text: string): Promise<string> => {
  const bytes = new TextEncoder().encode(text);
  // The phones' engine has no WebCrypto.
  const hash = globalThis.crypto?.subtle
    ? await crypto.subtle.digest('SHA-256', bytes)
    : await digest(CryptoDigestAlgorithm.SHA256, bytes);
  return toHex(new Uint8Array(hash));
};

export const randomHex = (byteCount: number): string => {
  const bytes = new Uint8Array(byteCount);
  return toHex(globalThis.crypto ? crypto.getRandomValues(bytes) : getRandomValues(bytes));
};
