/*
 * Asks whether to remove an event from the device and install it again, beside a second button
 * that the caller supplies. The alert can't be cancelled, so one of the two has to be pressed.
 * Removal is awaited before the caller's `install` runs.
 */
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { removeEvent } from '../../content/eventActions';
import { INSTALLATION_ERRORS } from '../../content/installing/installationSteps';
import { showAlert, type AlertButton } from '../../platform/dialogs/dialog';
import { isOnline } from './refusals';

type Offer = {
  eventId: string;
  /** Keys of texts. */
  title: string;
  message: string;
  /** What can be done instead. */
  other: AlertButton;
  goToSociety?: boolean;
  /** Once the event has left the device. */
  install: () => unknown;
};

/** For an event whose data is damaged. */
export function offerReinstallation(offer: Offer): void {
  const { eventId, title, message, other, goToSociety, install } = offer;
  const reinstall = async () => {
    // Asked before the removal: offline, the event would be gone with nothing to replace it.
    if (await isOnline()) {
      await store.dispatch(removeEvent(eventId, goToSociety));
      install();
    } else {
      showAlert(translate('error'), translate(INSTALLATION_ERRORS.NO_INTERNET));
      offerReinstallation(offer);
    }
  };
  const buttons = [
    other,
    { text: translate('eventReinstallButton'), onPress: () => void reinstall() },
  ];
  showAlert(translate(title), translate(message), buttons, { cancelable: false });
}
