import { BANNER_TYPE } from '../../app/constants';
import { getVideoDetailsFromUrl } from '../../app/texts/videos';
import type { Params } from '../../content/schemas';
import type { VirtualEventSession } from '../../live/virtualTypes';

export type BannerItem = {
  id: string;
  name?: string | null;
  params?: Partial<Params> | null;
  /** Its type has what the item itself leaves open. */
  objectType?: { params?: Partial<Params> | null };
};

export type BannerContent =
  | { kind: 'image'; imageId: string; link?: string | null }
  | { kind: 'video'; source: string; type: string }
  /** Its address comes with the live session. */
  | { kind: 'recording'; uri?: string };

/** `order` is missing until the server has told of the session, for as long as requests fail. */
type LiveSession = VirtualEventSession & { order?: number };

function recordingOf({ videoUrls }: VirtualEventSession) {
  const [first] = videoUrls ?? [];
  return typeof first === 'string' ? first : first?.videoUrl;
}

/** What stands above the title of a session; nothing for most. */
export function bannerContentOf(
  { params, objectType }: BannerItem,
  session: LiveSession | null,
): BannerContent | undefined {
  if (!params) return undefined;
  const usual = objectType?.params ?? {};
  const imageId = params.backgroundImage || usual.backgroundImage;
  const link = params.backgroundUrl || usual.backgroundUrl;
  const fallback = usual.defaultBackgroundImage;
  const uri = session && recordingOf(session);
  switch (params.backgroundType) {
    case BANNER_TYPE.VIDEO: {
      const video = getVideoDetailsFromUrl(params.backgroundVideo || usual.backgroundVideo);
      return video.source ? { kind: 'video', source: video.source, type: video.type } : undefined;
    }
    case BANNER_TYPE.HOSTED_VIDEO:
      if (uri) return { kind: 'recording', uri };
      if (!fallback && !session?.order) return { kind: 'recording' };
      break;
    case BANNER_TYPE.IMAGE:
      if (imageId) return { kind: 'image', imageId, link };
  }
  return fallback ? { kind: 'image', imageId: fallback } : undefined;
}
