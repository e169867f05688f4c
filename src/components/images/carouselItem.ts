import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { featureCalls } from '../../app/featureCalls';
import { getItemByIdWithoutSchema } from '../../content/queries/queries';
import type { PictureSource } from './imageSource';

/** One picture of a carousel. */
export type CarouselItem = {
  /** Id of an `Image` record; without it `imgSource` is drawn. */
  _id?: string | null;
  imgSource?: PictureSource;
  title?: string | null;
  subtitle?: string | null;
  linkType?: string | null;
  objectId?: string | null;
  /** Name of a configured page. */
  screen?: string | null;
  url?: string | null;
  linkTitle?: string | null;
  isExternal?: boolean | null;
  name?: string | null;
  kind?: string | null;
};

type ItemLink = { open: () => Promise<unknown>; extras: Record<string, unknown> };

async function openObject(id: string) {
  const item = await getItemByIdWithoutSchema(id);
  if (item) await featureCalls.navigateToObject(item);
}

/** What a tap on the picture opens, and what the analytics logger learns of it. */
function linkOf(item: CarouselItem): ItemLink | undefined {
  const { linkType, objectId, screen, url, linkTitle, isExternal, name, kind } = item;
  const { navigateToUrl, navigateToScreen } = featureCalls;
  if (!linkType && url) return { open: () => navigateToUrl(url, 'url', true), extras: {} };
  if (linkType === 'object') {
    const extras = { objectName: name, objectType: kind };
    return { open: async () => objectId && openObject(objectId), extras };
  }
  if (linkType === 'page') {
    const open = async () => screen && navigateToScreen({ screenName: screen });
    return { open, extras: { pageName: screen } };
  }
  if (linkType === 'url') {
    const open = async () => url && navigateToUrl(url, linkTitle ?? '', !!isExternal);
    return { open, extras: { bannerUrl: url } };
  }
  return undefined;
}

export const hasLink = ({ linkType, url }: CarouselItem) =>
  linkType ? ['object', 'page', 'url'].includes(linkType) : !!url;

/** Follows the picture's link, or shows the picture when it has none. */
export function pressItem(item: CarouselItem, showPicture: () => void) {
  const link = hasLink(item) ? linkOf(item) : undefined;
  if (link) void link.open();
  else showPicture();
  const value = item._id ?? '';
  void AnalyticsService.addSample('bannerImageClick', value, { value }, link?.extras ?? {});
}
