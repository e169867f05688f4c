/** Browsers keep pages off the edges of the device. */
export { View as ScreenBox } from 'react-native';
