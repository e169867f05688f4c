import { Image } from 'react-native';

/** Draws a picture without the app's own cache. */
export const PlatformImage = Image;
