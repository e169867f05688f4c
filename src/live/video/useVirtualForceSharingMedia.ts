import { useState } from 'react';

import { useLiveChannel } from '../../app/requests/useLiveChannel';
import { createSlidesAgoraRemoteUid } from '../videoStreamIds';
import type { VirtualEventUser } from '../virtualTypes';

type Room = {
  itemId: string;
  /** Whose slides they are; without one there are none to follow. */
  presenter: VirtualEventUser | undefined;
  addOnlineParticipant: (uid: number) => void;
  removeOnlineParticipant: (uid: number) => void;
};

/**
 * The presenter's clients tell at once that slides start or end; the video service may take long to.
 * `mediaIsShared` is null until they have told, and once the connection is lost.
 */
export function useVirtualForceSharingMedia(room: Room): { mediaIsShared: boolean | null } {
  const { itemId, presenter, addOnlineParticipant, removeOnlineParticipant } = room;
  const [mediaIsShared, setMediaIsShared] = useState<boolean | null>(null);
  const hear = ({ publishing }: { publishing: boolean }) => {
    if (!presenter) return;
    setMediaIsShared(publishing);
    const change = publishing ? addOnlineParticipant : removeOnlineParticipant;
    change(createSlidesAgoraRemoteUid(presenter));
  };
  // What they tell meanwhile is not told again: the channel itself shows it then.
  const forget = () => setMediaIsShared(null);
  useLiveChannel({ [`sharingMedia_${itemId}`]: hear, disconnect: forget });
  return { mediaIsShared };
}
