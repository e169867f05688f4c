import { Image } from 'expo-image';
import { eachLoaded, type PreloadImages } from './imagePreload';

/** Puts pictures into the store from which images are drawn later, also offline. */
export const preloadImages: PreloadImages = (urls, onProgress, signal) =>
  eachLoaded(urls, (url) => Image.prefetch(url, 'disk'), onProgress, signal);
