import { Platform, Share } from 'react-native';
import { toBase64Latin1 } from '../storage/encoding';

export type SharedText = {
  title: string;
  message: string;
  subject: string;
  /** The address of a picture that goes with it, where the system takes both. */
  picture?: string;
};

/** Fails when the system has no way to share. Closing the sheet is no failure. */
export type ShareText = (text: SharedText) => Promise<'shared' | 'copied'>;

/** iPhones share the picture itself when the address holds it. */
async function toDataUrl(picture: string): Promise<string> {
  const answer = await fetch(picture);
  if (!answer.ok) throw new Error(`The picture cannot be had: ${answer.status}`);
  const bytes = new Uint8Array(await answer.arrayBuffer());
  const text = Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
  return `data:${answer.headers.get('content-type') ?? 'image/png'};base64,${toBase64Latin1(text)}`;
}

export const shareText: ShareText = async ({ title, message, subject, picture }) => {
  // A text without its picture is better than nothing.
  const address = Platform.OS === 'ios' ? picture : undefined;
  const url = address && (await toDataUrl(address).catch(() => undefined));
  await Share.share({ title, message, url }, { dialogTitle: title, subject });
  return 'shared';
};
