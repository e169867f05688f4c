import { useEffect, useState } from 'react';
import { rotate } from '../../app/arrays';
import { device, lockPortrait, unlockOrientation } from '../../platform/device/device';
import type { CarouselItem } from './carouselItem';
import { ImageViewer } from './ImageViewer';
import { getImageUrl } from './imageUrl';
import { useDeviceOrientation } from './useDeviceOrientation';

type Props = { items: CarouselItem[]; first: number; visible: boolean; onClose: () => void };

async function findPictures(ids: string[], portrait: boolean) {
  const urls = await Promise.all(ids.map((image) => getImageUrl({ image }, portrait)));
  return urls.flatMap((url) => (url ? [{ url }] : []));
}

/** The carousel's pictures on the whole screen; while they can be opened, the screen may turn. */
export function FullScreenPictures({ items, first, visible, onClose }: Props) {
  const { portrait } = useDeviceOrientation();
  const [pictures, setPictures] = useState<{ url: string }[]>([]);
  const ids = items.map(({ _id }) => _id ?? '').join(' ');
  useEffect(() => {
    let shown = true;
    findPictures(ids.split(' ').filter(Boolean), portrait).then(
      (found) => shown && setPictures(found),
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
  return (
    <ImageViewer
      images={rotate(pictures, first)}
      visible={visible && pictures.length > 0}
      onClose={onClose}
    />
  );
}
