import { Image } from 'react-native';

/** A picture's size in its own pixels. The browser's form of `getSize` knows callbacks only. */
export const getImageSize = (uri: string) =>
  new Promise<{ width: number; height: number }>((resolve, reject) => {
    Image.getSize(uri, (width, height) => resolve({ width, height }), reject);
  });
