import { getCurrentEvent, isEventInstalled } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { openHtmlLink } from '../../components/html/openHtmlLink';
import { openInstalledEvent } from '../../installing/opening/openInstalledEvent';
import { checkIfLinkIsQZ } from '../../links/linkTarget';
import { showAlert } from '../../platform/dialogs/dialog';
import type { SocietyGridEntry } from '../../society/societyState';
import { whenEventIsThere } from '../banner/whenEventIsThere';

const showSwitchAlert = () =>
  showAlert(
    translate('notificationSwitchEventsAlertTitle'),
    translate('notificationSwitchEventsAlertMessage'),
    [{ text: translate('notificationSwitchEventsAlertConfirm') }],
    { cancelable: false },
  );

const openEvent = (event: SocietyGridEntry) => openInstalledEvent({ ...event, id: event.id! });

/**
 * Opens a link of a message that may be shown outside its event. Links into an event work only
 * inside it: while none is open, `open` leads there first.
 */
export async function openMessageLink(url: string, event?: SocietyGridEntry, open = openEvent) {
  const follow = () => openHtmlLink(undefined, url);
  const state = store.getState();
  const openId = getCurrentEvent(state).id;
  if (!event || event.id === openId || !(await checkIfLinkIsQZ(url))) follow();
  else if (openId || !isEventInstalled(state, event.id)) showSwitchAlert();
  else if (await open(event)) whenEventIsThere(follow);
}
