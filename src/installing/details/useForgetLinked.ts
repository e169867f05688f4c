import { useEffect } from 'react';
import { useStore } from 'react-redux';

import { getCurrentEvent } from '../../app/selectors';
import { forgetLinked } from '../../app/storage/linkedTargets';
import type { AppStore } from '../../app/store';
import { getInstallation } from '../../content/installing/installationsState';

/** Whoever closes the details without going in no longer wants what a link named in the event. */
export function useForgetLinked(eventId: string, isWayIn: boolean): void {
  const { getState } = useStore() as AppStore;
  useEffect(() => {
    if (!isWayIn) return;
    return () => {
      const isInside = getCurrentEvent(getState()).id === eventId;
      if (!isInside && !getInstallation(getState(), eventId)) void forgetLinked(eventId);
    };
  }, [getState, eventId, isWayIn]);
}
