import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { getSocietyEventData } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { handleEventInstallation } from './handleEventInstallation';
import { offerReinstallation } from './offerReinstallation';

/** Each list and row that finds nothing reports it. */
const told = new Set<string>();

/** Some of the open event can't be read: its lists would only look empty. */
export function tellDamage(eventId: string): void {
  if (told.has(eventId)) return;
  told.add(eventId);
  offerReinstallation({
    eventId,
    title: 'eventDamagedTitle',
    message: 'eventDamagedMessage',
    other: { text: translate('eventUninstallCancelButton'), style: 'cancel' },
    goToSociety: true,
    install() {
      told.delete(eventId);
      const entry = getSocietyEventData(store.getState(), eventId);
      // The first screen of a single event's app goes on by itself.
      if (!IS_SINGLE_EVENT) void handleEventInstallation(entry ?? {});
    },
  });
}
