/*
 * Steps back out of a focused room screen as soon as a reason is given, then explains it in an
 * alert.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { showAlert } from '../../platform/dialogs/dialog';

type Reason =
  | 'virtualRoomIsClosed'
  | 'virtualRoomIsKickedOff'
  | 'virtualModeratedDuplicatedAccount'
  | 'virtualRoundDuplicatedAccount';

/** Leads the member out of a room, once nothing lies over it any more. */
export function useWayOut(reason: Reason | false | undefined): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    // While another screen has the focus, nothing happens; isFocused is a dependency, so the
    // effect runs again when the focus returns.
    if (!reason || !isFocused) return;
    NavigationService.goBack();
    showAlert(translate(`${reason}AlertTitle`), translate(`${reason}AlertDescription`));
  }, [reason, isFocused]);
}
