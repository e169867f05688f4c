import { setLocale } from '../app/dates/dates';
import { getCurrentEvent } from '../app/selectors';
import { removeCurrentEvent, storeCurrentEvent, storeLastEventId } from '../app/storage/storage';
import type { AppThunk } from '../app/store';
import { TranslationService, type StringTable } from '../app/texts/TranslationService';
import { DatabaseManager } from './DatabaseManager';
import {
  resetCurrentEvent,
  setEventInfo,
  type EventRecord,
  type EventStrings,
} from './eventConfigurationState';
import { checkForNewReleaseInterval, removeNewReleaseInterval } from './releasePoller';

// Screens know the open event from the store, queries from the database manager, and requests from
// the device's storage. Only these two functions set them.

export const leaveEvent = (): AppThunk => (dispatch, getState) => {
  const isOpen = !!getCurrentEvent(getState()).id;
  dispatch(resetCurrentEvent());
  if (!isOpen) return;
  removeNewReleaseInterval();
  DatabaseManager.resetEventInstance();
  void removeCurrentEvent();
  TranslationService.setDefaults();
  setLocale();
};

/** For an event that is ready on the device, with the texts and date formats that it brings. */
export const enterEvent =
  (event: EventRecord, strings?: EventStrings): AppThunk =>
  (dispatch, getState) => {
    const { id } = getCurrentEvent(getState());
    if (id && id !== event.id) dispatch(leaveEvent());
    DatabaseManager.setEventId(event.id).catch(() => undefined);
    void storeCurrentEvent(JSON.stringify(event));
    void storeLastEventId(event.id);
    checkForNewReleaseInterval(event.id);
    if (strings) {
      TranslationService.setTranslations(strings as StringTable);
      const dateTime = strings.datetime?.default;
      if (dateTime) setLocale(dateTime.locale);
    }
    dispatch(setEventInfo(event));
  };
