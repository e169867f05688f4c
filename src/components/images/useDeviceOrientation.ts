import { useWindowDimensions } from 'react-native';

/** A square window counts as both. */
export function useDeviceOrientation() {
  const { width, height } = useWindowDimensions();
  return { portrait: height >= width, landscape: width >= height };
}
