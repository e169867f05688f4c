import { NavigationRouteContext } from '@react-navigation/native';
import { useContext } from 'react';

import { VIRTUAL_CONTEXT } from '../constants';
import { featureCalls } from '../featureCalls';

/** For screens that a virtual room opens on top of itself: whoever leads elsewhere asks first. */
export function useNavigationInSensibleContexts() {
  const params = useContext(NavigationRouteContext)?.params as { context?: string } | undefined;
  const isInRoom = params?.context === VIRTUAL_CONTEXT.ROOM;
  return {
    /** Calls back with false when the user stays in the room. */
    promptAboutSensibleContext: (callback: (goesOn: boolean) => void) =>
      isInRoom ? featureCalls.leaveVirtualRoomRequest(callback) : callback(true),
  };
}
