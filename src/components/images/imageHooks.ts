import { useEffect, useState } from 'react';
import { getItemByIdWithoutSchema } from '../../content/queries/queries';
import { getImageSize } from '../../platform/media/imageSize';
import { getImageUrl, type WithImage } from './imageUrl';
import { useDeviceOrientation } from './useDeviceOrientation';

/** Keeps the answer of a look-up; one that comes after the component has gone is dropped. */
function useLookup<T>(start: T, look: () => Promise<T | undefined>, again?: unknown) {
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

export function useImageUrlFromId(object?: WithImage | null) {
  const { portrait } = useDeviceOrientation();
  // Pictures with an address of their own are there from the first frame.
  return useLookup<string | null>(
    object?.imageUrl || '',
    () => getImageUrl(object, portrait),
    portrait,
  );
}

export function useSlideshowRatio(slides: { _id: string }[]) {
  const { portrait } = useDeviceOrientation();
  const look = async () => {
    const url = slides[0] && (await getImageUrl({ image: slides[0]._id }, portrait));
    if (!url) return undefined;
    const { width, height } = await getImageSize(url);
    return width && height ? width / height : undefined;
  };
  return useLookup(2, look, portrait);
}

export function useImageUrlForObjectId(id: string) {
  const { portrait } = useDeviceOrientation();
  return useLookup<string | null>(null, async () =>
    getImageUrl((await getItemByIdWithoutSchema(id)) as WithImage | null, portrait),
  );
}
