import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useSelector } from 'react-redux';

import { useEventClock } from '../app/dates/getEventClock';
import { getReceived } from './personalState';

type Read = (isInFront: () => boolean) => Promise<unknown>;

/**
 * Reads when the screen comes to the front, and again when a sync has brought something or the event
 * is shown by another clock. A failure leaves what was there.
 */
export function useReadInFront(read: Read): void {
  const received = useSelector(getReceived);
  const clock = useEventClock();
  useFocusEffect(
    useCallback(() => {
      let isInFront = true;
      read(() => isInFront).catch(() => undefined);
      return () => {
        isInFront = false;
      };
      // eslint-disable-next-line react-hooks/exhaustive-deps -- both change what is read
    }, [read, received, clock]),
  );
}
