/*
 * Lets the app find, send and give back time zone choices that the backend has not received, kept
 * as pairs of event id and boolean.
 */
import { store } from '../app/store';
import { getUnsentTimezones, storeTimezoneSettings } from '../app/uiState';
import type { UnsentKind } from '../app/unsent';
import { syncTimezoneChoice } from './userSettingsActions';

/** Whose time a member wants to see in each event. */
export const timezoneChoices: UnsentKind = {
  name: 'time zones',
  find: async () => getUnsentTimezones(store.getState()),
  async send() {
    const eventIds = Object.keys(getUnsentTimezones(store.getState()));
    // A failed request rejects nothing here: syncTimezoneChoice catches it and the choice stays
    // unsent.
    await Promise.all(eventIds.map((id) => store.dispatch(syncTimezoneChoice(id))));
  },
  async giveBack(things) {
    for (const [eventId, useLocalTimezone] of Object.entries(things as Record<string, boolean>))
      store.dispatch(storeTimezoneSettings({ eventId, useLocalTimezone }));
  },
};
