/*
 * Provides a handler that leads the user to the registration page of a session, with a question
 * first. Signed-out users are sent to the sign-in instead. For the others it looks for programme
 * items with the same start, picks one of three dialogs and opens the page in the browser once the
 * user confirms, passing a sync along as the callback.
 */
import { Platform } from 'react-native';
import { useSelector } from 'react-redux';
import { featureCalls } from '../../app/featureCalls';
import { getCurrentEvent } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { openSignIn } from '../../app/openSignIn';
import { getIsAuthenticated } from '../../auth/authState';
import { getProgrammeItemsSameStartTime } from '../../content/queries/programmeQueries';
import { showAlert } from '../../platform/dialogs/dialog';

type Registration = {
  /** False takes the registration back. */
  shouldRegister: boolean;
  registrationUrl: string;
  start?: string | null;
  id: string;
};

type AlertTexts = { title: string; text: string; close: string; confirm: string };

/**
 * These are keys, not texts: `ask` translates them when the dialog opens, so loading the module
 * does not fix the language.
 */
const CONFLICT: AlertTexts = {
  title: 'sessionRegistrationConflictTitle',
  text: 'sessionRegistrationConflictAlertDescription',
  close: 'sessionRegistrationConflictAlertCancel',
  confirm: 'sessionRegistrationConflictAlertConfirm',
};
const REGISTER: AlertTexts = {
  title: 'sessionRegistrationRegisterAlertTitle',
  text: 'sessionRegistrationRegisterAlertDescription',
  close: 'sessionRegistrationRegisterAlertCancel',
  confirm: 'sessionRegistrationRegisterAlertSubmit',
};
const UNREGISTER: AlertTexts = {
  title: 'sessionRegistrationUnregisterAlertTitle',
  text: 'sessionRegistrationUnregisterAlertDescription',
  close: 'sessionRegistrationUnregisterAlertCancel',
  confirm: 'sessionRegistrationUnregisterAlertSubmit',
};

/**
 * An undefined start is passed on as null, and a single item found is enough for a conflict.
 */
const hasConflict = async ({ id, start }: Registration) =>
  (await getProgrammeItemsSameStartTime({ id, start: start ?? null })).length > 0;

/**
 * The cancel button has no handler, so closing the dialog leaves everything as it was.
 */
function ask({ title, text, close, confirm }: AlertTexts, onConfirm: () => void) {
  showAlert(translate(title), translate(text), [
    { text: translate(close), style: 'cancel' },
    { text: translate(confirm), onPress: onConfirm },
  ]);
}

/** Users register for a session on a website; the next sync brings the answer. */
export function useSessionRegistration() {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const event = useSelector(getCurrentEvent);

  // Android syncs by itself when the app comes back to the front.
  const syncAfterwards = () => {
    if (Platform.OS === 'ios') void featureCalls.syncEverything({ event, silentMode: false });
  };

  async function handleSessionRegistration(registration: Registration): Promise<void> {
    if (!isAuthenticated) {
      openSignIn();
      return;
    }
    const { shouldRegister, registrationUrl: url } = registration;
    // A failed lookup becomes null, which is kept apart from false: it ends the call without a
    // dialog instead of passing for "no conflict".
    const isBlocked = await hasConflict(registration).catch(() => null);
    if (isBlocked === null) return;
    // A conflict comes before the other two questions. Confirming opens the same page in all three
    // cases.
    const texts = isBlocked ? CONFLICT : shouldRegister ? REGISTER : UNREGISTER;
    ask(texts, () => void featureCalls.openLinkInNativeBrowser({ url, callback: syncAfterwards }));
  }
  return { handleSessionRegistration };
}
