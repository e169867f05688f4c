import { useFocusEffect } from '@react-navigation/native';
import { useCallback, type EffectCallback } from 'react';
import { useSelector } from 'react-redux';

import { getReceived } from './personalState';

/** Reads when the screen comes to the front, and again when a sync has brought something. */
export function useReadInFront(read: EffectCallback): void {
  const received = useSelector(getReceived);
  // eslint-disable-next-line react-hooks/exhaustive-deps -- what a sync brings is read again
  useFocusEffect(useCallback(() => read(), [read, received]));
}
