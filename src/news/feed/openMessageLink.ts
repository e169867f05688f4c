import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent, isEventInstalled } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { leaveForms } from '../../app/typedForms';
import { openHtmlLink } from '../../components/html/openHtmlLink';
import { openInstalledEvent } from '../../installing/opening/openInstalledEvent';
import { checkIfLinkIsQZ, targetOf } from '../../links/linkTarget';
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
 * inside it: while none is open, `open` leads there first. Nobody loses what they are typing below the
 * message, or leaves a live room, without being asked.
 */
export async function openMessageLink(url: string, event?: SocietyGridEntry, open = openEvent) {
  const follow = () => openHtmlLink(undefined, url);
  if (!(await checkIfLinkIsQZ(url))) return follow();
  const state = store.getState();
  const openId = getCurrentEvent(state).id;
  if (!event || event.id === openId) {
    if (NavigationService.opensAbove('distributor')) return follow();
    const target = targetOf(url);
    return leaveForms(follow, 'stackName' in target ? target.stackName : undefined);
  }
  if (openId || !isEventInstalled(state, event.id)) return showSwitchAlert();
  await leaveForms(async () => {
    if (await open(event)) whenEventIsThere(follow);
  });
}
