import { useEffect, useState } from 'react';
import { rotate } from '../../app/arrays';
import { device, lockPortrait, unlockOrientation } from '../../platform/device/device';
import type { CarouselItem } from './carouselItem';
import { ImageViewer } from './ImageViewer';
import { getImageUrl } from './imageUrl';
import { useDeviceOrientation } from './useDeviceOrientation';

type Props = { items: CarouselItem[]; first: number; visible: boolean; onClose: () => void };

/** An item whose picture is missing keeps its place: the one that was tapped comes first. */
const findPictures = (ids: string[], portrait: boolean) =>
  Promise.all(ids.map((image) => getImageUrl({ image }, portrait)));

/** The carousel's pictures on the whole screen; while they can be opened, the screen may turn. */
export function FullScreenPictures({ items, first, visible, onClose }: Props) {
  const { portrait } = useDeviceOrientation();
  const [urls, setUrls] = useState<(string | null)[]>([]);
  const ids = items.map(({ _id }) => _id ?? '').join(' ');
  useEffect(() => {
    let shown = true;
    findPictures(ids.split(' '), portrait).then(
      (found) => shown && setUrls(found),
      () => undefined, // the query reports its own failures
    );
    return () => {
      shown = false;
    };
  }, [ids, portrait]);
  useEffect(() => {
    void unlockOrientation();
    return () => {
      if (!device.isTablet) void lockPortrait();
    };
  }, []);
  const images = rotate(urls, first).flatMap((url) => (url ? [{ url }] : []));
  return <ImageViewer images={images} visible={visible && images.length > 0} onClose={onClose} />;
}
