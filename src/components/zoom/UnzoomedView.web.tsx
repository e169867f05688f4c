import { View, type ViewProps } from 'react-native';
import { markPlace, type MarkPlace } from './markPlace';

/** A mark of a `ZoomableView`: its middle keeps to a point of the content, at any zoom in its own size. */
export const UnzoomedView = ({ place, style, ...props }: ViewProps & { place: MarkPlace }) => (
  <View {...props} style={[style, markPlace(place)]} />
);
