import { useFocusEffect } from '@react-navigation/native';
import { useCallback, type EffectCallback } from 'react';
import { useSelector } from 'react-redux';

import { useEventClock } from '../app/dates/getEventClock';
import { getReceived } from './personalState';

/**
 * Reads when the screen comes to the front, and again when a sync has brought something or the event
 * is shown by another clock.
 */
export function useReadInFront(read: EffectCallback): void {
  const received = useSelector(getReceived);
  const clock = useEventClock();
  // eslint-disable-next-line react-hooks/exhaustive-deps -- both change what is read
  useFocusEffect(useCallback(() => read(), [read, received, clock]));
}
