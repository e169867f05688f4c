import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getCurrentEvent } from '../../app/selectors';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { useQuestion } from '../../app/turns/useQuestion';
import { getIsAuthenticated } from '../../auth/authState';
import { loadUserSettings, updateUserSettings } from '../../profile/userSettingsActions';
import { isVisibilityDecided, setVisibilityDecided } from '../../profile/userSettingsState';

/** Only some builds have texts of their own for this prompt. */
const textOf = (own: string, general: string) => translate(own) || translate(general);

/** Whether the backend says that nobody has decided yet, since this screen has come up. */
function useIsUndecided(eventId: string): boolean {
  const dispatch = useAppDispatch();
  const isAuthenticated = useSelector(getIsAuthenticated);
  const isDecided = useSelector((state: AppState) => isVisibilityDecided(state, eventId));
  // An answer is on its way, perhaps that of a sign-in's step. One that gets lost is asked for again.
  const isSaving = useSelector((state: AppState) => state.userSettings.updateLoading);
  const [asked, setAsked] = useState<string>();
  const mayAsk = !!eventId && isAuthenticated && !isDecided;
  useEffect(() => {
    if (!mayAsk) return;
    void dispatch(loadUserSettings(eventId)).then((known) => setAsked(known ? eventId : undefined));
  }, [dispatch, eventId, mayAsk]);
  return mayAsk && !isSaving && asked === eventId;
}

/** Somebody hidden looks for others, and can't be found: they may not know. */
export function useGoVisiblePrompt(): void {
  const dispatch = useAppDispatch();
  const { id: eventId } = useSelector(getCurrentEvent);
  // A yes that can't be saved is asked for when the list opens again: at once it would hold the member
  // until they say no.
  const [hasAgreed, setHasAgreed] = useState(false);
  const goVisible = () => {
    setHasAgreed(true);
    void dispatch(updateUserSettings({ profileVisible: true, eventId }));
  };
  useQuestion('visibility', useIsUndecided(eventId) && !hasAgreed, {
    title: textOf('attendeesMessageInvisibleTitle', 'attendeeListPrivacyTitle'),
    message: textOf('attendeesMessageInvisible', 'attendeeListPrivacySubtitle'),
    answers: [
      {
        text: textOf('attendeesCancelInvisibleButton', 'attendeeListPrivacyDecline'),
        onPress: () => dispatch(setVisibilityDecided({ eventId })),
      },
      {
        text: textOf('attendeesConfirmInvisibleButton', 'attendeeListPrivacyAccept'),
        onPress: goVisible,
      },
    ],
  });
}
