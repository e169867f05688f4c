import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { useTimeout } from '../../app/hooks/useTimeout';
import { ActivityIndicator } from './ActivityIndicator';

/** What is over sooner would only flicker. */
export const SPINNER_DELAY = 300;

/** Shows that something takes its time, if it does. */
export function SlowSpinner({ style }: { style?: StyleProp<ViewStyle> }) {
  const [isSlow, setIsSlow] = useState(false);
  useTimeout(() => setIsSlow(true), SPINNER_DELAY);
  return isSlow && <ActivityIndicator style={style} />;
}
