import { Platform, type ImageSourcePropType } from 'react-native';
import { imageCache } from '../../platform/media/imageCache';

/** A remote or picked picture, a shipped one, or a plain address. */
export type PictureSource =
  | { uri?: string | null; headers?: Record<string, string>; priority?: string }
  | ImageSourcePropType
  | string
  | null
  | undefined;

const remoteOrFile = /(http|file)./;
const picked = /^(data|blob|content|ph|assets-library):./;

/**
 * Some content records carry bare file names, which no view can load.
 * In the browser a shipped picture is a record too, with an address below the app's own.
 */
const canLoad = (uri: string) =>
  remoteOrFile.test(uri) || picked.test(uri) || (Platform.OS === 'web' && uri.startsWith('/'));

/** What a picture view can draw, or nothing. */
export function drawableSource(source: PictureSource) {
  const record = typeof source === 'string' ? { uri: source } : source;
  if (!record || typeof record !== 'object' || !('uri' in record)) return record || undefined;
  return record.uri && canLoad(record.uri)
    ? { ...record, uri: imageCache.placeOf(record.uri) }
    : undefined;
}
