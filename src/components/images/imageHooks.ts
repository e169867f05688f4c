import { useEffect, useState } from 'react';
import { OBJECT_KIND } from '../../app/constants';
import { getItemById, getItemByIdWithoutSchema } from '../../content/queries/queries';
import { imageCache } from '../../platform/media/imageCache';
import { getImageSize } from '../../platform/media/imageSize';
import { getImageUrl, readImageUrl, type WithImage } from './imageUrl';
import { useDeviceOrientation } from './useDeviceOrientation';

type Located = { id: string; locations?: { _id: string }[] };
type TypeRecord = { id?: string; sections?: { query?: { typeId?: string } }[] };

/** Keeps the answer of a look-up; one that comes after the component has gone is dropped. */
function useLookup<T>(start: T | (() => T), look: () => Promise<T | undefined>, again?: unknown) {
  const [answer, setAnswer] = useState(start);
  useEffect(() => {
    let shown = true;
    look()
      .then((found) => shown && found !== undefined && setAnswer(found))
      .catch(() => undefined); // the queries report their own failures
    return () => {
      shown = false;
    };
    // Only a turned device asks again: callers give a new key for a new object.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [again]);
  return answer;
}

function useImageUrlFromId(object?: WithImage | null) {
  const { portrait } = useDeviceOrientation();
  return useLookup<string | null>(
    // The open event's pictures are there from the first frame.
    () => readImageUrl(object, portrait),
    () => getImageUrl(object, portrait),
    portrait,
  );
}

/** Beyond these a single odd picture would fill the screen, or leave nothing to see of the others. */
const [NARROWEST, WIDEST] = [3 / 4, 8];

function useSlideshowRatio(slides: { _id: string }[]) {
  const { portrait } = useDeviceOrientation();
  const look = async () => {
    const url = slides[0] && (await getImageUrl({ image: slides[0]._id }, portrait));
    if (!url) return undefined;
    const { width, height } = await getImageSize(imageCache.placeOf(url));
    if (!width || !height) return undefined;
    return Math.min(Math.max(width / height, NARROWEST), WIDEST);
  };
  return useLookup(2, look, portrait);
}

const getType = async (id: string) =>
  ((await getItemById(OBJECT_KIND.TYPE, id)) ?? undefined) as TypeRecord | undefined;

async function findLocation(item: Located) {
  const first = item.locations?.[0];
  if (!first) return undefined;
  const place = await getItemById(OBJECT_KIND.PLACE, first._id);
  const object = await getItemByIdWithoutSchema(item.id);
  const type = object?.type ? await getType(object.type) : undefined;
  const shown = (type?.sections ?? []).some(({ query }) => query?.typeId === place?.type);
  return place?.name && place.type && shown ? { name: place.name, type: place.type } : undefined;
}

const useLocationFromItem = (item: Located) =>
  useLookup<{ name?: string; type?: string }>({}, () => findLocation(item));

const useItemType = (id?: string) =>
  useLookup<TypeRecord>({}, async () => (id ? await getType(id) : undefined));

function useImageUrlForObjectId(id: string) {
  const { portrait } = useDeviceOrientation();
  return useLookup<string | null>(null, async () =>
    getImageUrl((await getItemByIdWithoutSchema(id)) as WithImage | null, portrait),
  );
}

export {
  useImageUrlForObjectId as getImageUrlForObjectId,
  useImageUrlFromId as getImageUrlFromId,
  useItemType as getItemType,
  useLocationFromItem as getLocationFromItem,
  useSlideshowRatio as getSlideshowRatio,
  useImageUrlFromId,
};
