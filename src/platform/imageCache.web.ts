import { eachLoaded, type PreloadImages } from './imagePreload';

const load = (url: string) =>
  new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = resolve;
    image.onerror = reject;
    image.src = url;
  });

/** The service worker keeps each picture that passes through it. */
export const preloadImages: PreloadImages = (urls, onProgress, signal) =>
  eachLoaded(urls, load, onProgress, signal);
