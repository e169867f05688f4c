import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { whenIdle } from '../../app/hooks/whenIdle';
import { getCurrentEvent } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { getIsAuthenticated } from '../../auth/authState';
import { showAlert } from '../../platform/dialogs/dialog';
import { getUserSettings, updateUserSettings } from '../../profile/userSettingsActions';

/** Only some builds have texts of their own for this prompt. */
const textOf = (own: string, general: string) => translate(own) || translate(general);

/** Somebody hidden looks for others, and can't be found: they may not know. */
const remindHiddenMember =
  (eventId: string, isStillHere: () => boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isKnown = await dispatch(getUserSettings(eventId));
    if (!isKnown || getState().userSettings.profileVisible || !isStillHere()) return;
    const goVisible = () => void dispatch(updateUserSettings({ profileVisible: true, eventId }));
    showAlert(
      textOf('attendeesMessageInvisibleTitle', 'attendeeListPrivacyTitle'),
      textOf('attendeesMessageInvisible', 'attendeeListPrivacySubtitle'),
      [
        { text: textOf('attendeesCancelInvisibleButton', 'attendeeListPrivacyDecline') },
        {
          text: textOf('attendeesConfirmInvisibleButton', 'attendeeListPrivacyAccept'),
          onPress: goVisible,
        },
      ],
      { cancelable: false },
    );
  };

export function useGoVisiblePrompt(): void {
  const dispatch = useAppDispatch();
  const { id } = useSelector(getCurrentEvent);
  const isAuthenticated = useSelector(getIsAuthenticated);
  useEffect(() => {
    if (!id || !isAuthenticated) return;
    let isHere = true;
    const stop = whenIdle(() => void dispatch(remindHiddenMember(id, () => isHere)));
    return () => {
      isHere = false;
      stop();
    };
  }, [dispatch, id, isAuthenticated]);
}
