import { eachLoaded } from './eachLoaded';
import type { ImageCache } from './imageCache';

/** The service worker answers from here, also offline. */
const PICTURES = 'pictures';

const show = (url: string) =>
  new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = resolve;
    image.onerror = reject;
    image.src = url;
  });

async function load(url: string): Promise<unknown> {
  try {
    const pictures = await caches.open(PICTURES);
    if (await pictures.match(url, { ignoreVary: true })) return undefined;
    return await pictures.add(new Request(url, { mode: 'cors', credentials: 'omit' }));
  } catch {
    // A server that lets no other site read its pictures: the browser may still keep them.
    return show(url);
  }
}

export const imageCache: ImageCache = {
  load: (_, urls, onLoaded, signal) => eachLoaded(urls, load, onLoaded, signal),
  placeOf: (url) => url,
  remove: () => undefined,
};
