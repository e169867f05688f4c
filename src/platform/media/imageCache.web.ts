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
    const answer = await fetch(url, { credentials: 'omit' });
    // Whatever is kept stands for the picture for good, also the page of a hotel's network.
    const isPage = /^text\/html/i.test(answer.headers.get('content-type') ?? '');
    if (!answer.ok || isPage) throw new Error('No picture came.');
    return await pictures.put(url, answer);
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
