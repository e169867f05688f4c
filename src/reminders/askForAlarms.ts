import { retrieveData, storeData } from '../app/storage/storage';
import { translate } from '../app/texts/TranslationService';
import { showAlert } from '../platform/dialogs/dialog';
import { reminders } from '../platform/services/reminders';

const ASKED_KEY = 'ASKED_FOR_ALARMS';

/** Once, when a member has set a reminder: without that permission Android rings up to an hour late. */
export async function askForAlarms(): Promise<void> {
  if (!(await reminders.mayBeLate()) || (await retrieveData(ASKED_KEY))) return;
  await storeData(ASKED_KEY, 'true');
  showAlert(translate('remindersLateTitle'), translate('remindersLateMessage'), [
    { text: translate('remindersLateDismiss'), style: 'cancel' },
    { text: translate('remindersLateAllow'), onPress: reminders.allowAlarms },
  ]);
}
