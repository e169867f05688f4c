/*
 * Decides when a member may enter a meeting's room. The session must list the member first; then
 * the device is asked for camera and microphone, and participantId is handed out once both are
 * allowed. A lost session or a failed request for permission shows as hasFailed, and tryAgain
 * starts again at the step that failed.
 */
import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { NavigationService } from '../../app/NavigationService';
import type { AppState } from '../../app/store';
import { setSnackbarMessage } from '../../app/uiState';
import { getDataOwner } from '../../auth/authState';
import { requestAndroidCameraAndAudioPermission } from '../requestAndroidCameraAndAudioPermission';
import { useLiveSession } from '../useLiveSession';
import { getVirtualEventSessionByAppointmentReference } from '../virtualActions';
import { getVirtualSessionById } from '../virtualState';

/** The way into a meeting's room: its session lists the member, who lets camera and microphone be used. */
export function useMeetingAccess(reference: string) {
  const dispatch = useAppDispatch();
  // The meeting's own screen may lie below, and follow it already.
  const [isFollowed] = useState(
    useSelector(({ virtual }: AppState) => virtual.currentId === reference),
  );
  // The state keeps its value from the first render, so a currentId that becomes this reference
  // later does not turn the following off halfway.
  useLiveSession({ id: isFollowed ? undefined : reference, isMeeting: true });
  const session = useSelector((state: AppState) => getVirtualSessionById(state, reference));
  const ownId = useSelector(getDataOwner);
  // Undefined while the session loads, and also when it does not list the member.
  const participantId = session?.VirtualEventUsers?.find(({ UserId }) => UserId === ownId)?.id;

  const [devices, setDevices] = useState<'unknown' | 'allowed' | 'missing'>('unknown');
  // Asks once for each 'unknown': any other value of devices turns this off, and tryAgain turns it
  // on again by setting 'unknown' back.
  const isAsking = participantId !== undefined && devices === 'unknown';
  useEffect(() => {
    if (!isAsking) return;
    // Set by the cleanup, so that an answer arriving after the screen has gone neither changes
    // state nor navigates back from another screen.
    let isOver = false;
    requestAndroidCameraAndAudioPermission().then(
      (isGranted) => {
        if (isOver) return;
        if (isGranted) return setDevices('allowed');
        dispatch(setSnackbarMessage('Camera and mic permissions required'));
        // After a refusal devices stays 'unknown', so hasFailed is not set by it: the screen is
        // left instead.
        NavigationService.goBack();
      },
      // It has said why.
      () => !isOver && setDevices('missing'),
    );
    return () => void (isOver = true);
  }, [dispatch, isAsking]);

  // An error counts only without a participantId: a failed reload does not throw out a member who
  // is already listed.
  const isLost = participantId === undefined && !!session?.error;
  return {
    participantId: devices === 'allowed' ? participantId : undefined,
    hasFailed: isLost || devices === 'missing',
    tryAgain: useCallback(() => {
      setDevices('unknown');
      if (isLost)
        void dispatch(getVirtualEventSessionByAppointmentReference(reference, { hideAlert: true }));
    }, [dispatch, isLost, reference]),
  };
}
