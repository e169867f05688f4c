import { setLocale } from '../../app/dates/dates';
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { TranslationService } from '../../app/texts/TranslationService';
import { DatabaseManager } from '../../content/DatabaseManager';
import { resetCurrentEvent } from '../../content/eventConfigurationState';
import { removeNewReleaseInterval } from '../../content/releasePoller';

/** Leaves the open event, with its texts and its date formats. */
export async function resetEventIfExists(keepDatabaseInstance = false): Promise<void> {
  const isOpen = !!getCurrentEvent(store.getState()).id;
  if (isOpen) {
    removeNewReleaseInterval();
    // Leaves at once; only closing the file takes its time.
    if (!keepDatabaseInstance) void DatabaseManager.resetEventInstance();
  }
  store.dispatch(resetCurrentEvent());
  if (!isOpen) return;
  TranslationService.setDefaults();
  setLocale();
}
