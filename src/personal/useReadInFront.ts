import { useIsFocused } from '@react-navigation/native';
import { useEffect, type EffectCallback } from 'react';
import { useSelector } from 'react-redux';

import { getReceived } from './personalState';

/** Reads when the screen comes to the front, and again when a sync has brought something. */
export function useReadInFront(read: EffectCallback): void {
  const isFocused = useIsFocused();
  const received = useSelector(getReceived);
  useEffect(() => (isFocused ? read() : undefined), [isFocused, read, received]);
}
