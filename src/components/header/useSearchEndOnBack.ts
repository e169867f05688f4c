import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { onBackKeyInside } from '../../platform/screen/backKey';

/** The back key ends a search first, and leaves the screen with the next press. */
export function useSearchEndOnBack(isSearching: boolean, endSearch: () => void): void {
  const isActive = useIsFocused() && isSearching;
  const end = useEffectEvent(endSearch);
  useEffect(() => (isActive ? onBackKeyInside(() => end()) : undefined), [isActive]);
}
