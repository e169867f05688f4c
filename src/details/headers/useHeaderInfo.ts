/*
 * Works out from an object and its type the values that several headers share, so that they agree
 * on colour, cover and layout. Settings are read from the params of the object, of its type, or of
 * both, as noted at each.
 */
import { ImageAssets } from '../../components/images/ImageAssets';
import type { ClassifierIcon } from '../../components/images/TagIcon';
import { colorOf, iconOf } from '../../components/rows/classifierIcons';
import type { DetailItem } from '../../content/queries/detailItem';

/**
 * True when a section of the object's type queries the same typeId as the type of its room. A room
 * without a type never matches, so a missing typeId cannot count as a match.
 */
function showsLocation({ room, objectType }: DetailItem): boolean {
  return !!room?.type && !!objectType?.sections?.some(({ query }) => query?.typeId === room.type);
}

/** What the headers of an object's details draw of it. */
export function useHeaderInfo(item: DetailItem) {
  const { name, params, objectType } = item;
  const color = colorOf(item as Parameters<typeof colorOf>[0]);
  const icon = iconOf(item as Parameters<typeof iconOf>[0]);
  // The object's own picture comes first, then that of its type. Stays empty when neither has one,
  // which callers use to tell an id from a shipped cover.
  const backgroundImage = params?.backgroundImage || objectType?.params?.backgroundImage || '';
  // Set for a whole type, not for single objects.
  const bannerLayout = !!objectType?.params?.showClickBanner;
  // Undefined when the object has no icon; otherwise the icon takes the colour and names of this
  // object.
  const studioIcon: ClassifierIcon | undefined = icon && {
    ...icon,
    color,
    name: name ?? '',
    orderingName: item.orderingName ?? '',
  };
  // The default cover is used only outside the banner form; a banner without a picture gets an
  // empty cover, which makes ProfileHeader leave it out.
  return {
    name,
    color,
    backgroundImage,
    bannerLayout,
    cover: backgroundImage || (bannerLayout ? '' : ImageAssets.defaultCover),
    backgroundUrl: params?.backgroundUrl,
    slideshow: params?.slideshow,
    showLocation: showsLocation(item),
    studioIcon,
  };
}
