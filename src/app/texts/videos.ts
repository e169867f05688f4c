import { Platform } from 'react-native';
import { WEBVIEW, YOUTUBE } from '../constants';
import { MAKER } from '../build/properties';

const YOUTUBE_ID = /^.*(?:youtu\.be\/|v\/|u\/\w\/|embed\/|watch\?v=|&v=|live\/)([^#&?]*)/;

export function getYoutubeIdFromUrl(url?: string | null): string | false {
  const id = url?.match(YOUTUBE_ID)?.[1];
  return id?.length === 11 && id;
}

export const getVimeoIdFromUrl = (url?: string | null): string | false =>
  url?.match(/vimeo.*\/(\d+)/i)?.[1] ?? false;

/** The address that an embed code loads. */
function getEmbeddedAddress(html: string) {
  const start = html.indexOf('src');
  const end = html.indexOf('"', start + 5);
  return start < 0 || end < 0 ? '' : html.slice(start + 5, end).replaceAll('&amp;', '&');
}

/** Content decides on these addresses: no other scheme may reach a web view. */
const asWebAddress = (address: string) => {
  const complete = address.replace(/^\/\//, 'https://');
  return /^https?:\/\//i.test(complete) ? complete : undefined;
};

/** `source` is an address for a web view, or an id for the phone's own player. */
export type VideoDetails =
  | { type: typeof WEBVIEW | typeof YOUTUBE; source: string }
  | { type?: undefined; source?: undefined };

export function getVideoDetailsFromUrl(url?: string | null, html = ''): VideoDetails {
  const youtubeId = encodeURIComponent(getYoutubeIdFromUrl(url) || '');
  const vimeoId = getVimeoIdFromUrl(url);
  const isOutside = !!url?.includes(MAKER.videoHost);
  if (!youtubeId && !vimeoId && !isOutside) return {};
  if (Platform.OS === 'ios' && !vimeoId && !isOutside) return { type: YOUTUBE, source: youtubeId };
  const source = asWebAddress(
    getEmbeddedAddress(html) ||
      (vimeoId && `https://player.vimeo.com/video/${vimeoId}`) ||
      (youtubeId && `https://www.youtube.com/embed/${youtubeId}`) ||
      (url ?? ''),
  );
  return source ? { type: WEBVIEW, source } : {};
}
