/*
 * Fills in the hooks that lower code calls without importing the features themselves. It connects
 * the sample store, sets what happens when a screen is recorded, and registers a table of
 * functions. Most of these import their module when called and pass the arguments on; some
 * dispatch an action to the app's store instead. It must run before lower code uses any of these
 * calls.
 */
import { setFeatureCalls } from '../app/featureCalls';
import { setScreenRecorder } from '../app/NavigationWithAnalytics';
import { connectSampleStore } from '../app/analytics/samples';
import { store } from '../app/store';
import { whenIdle } from '../app/hooks/whenIdle';
import { loadEventScreens } from '../navigation/loadAhead';
import { sampleStore } from './sampleStore';

/** Hands lower code what it needs of the features. Lazy: each of them loads at its first call. */
export function connectFeatures(): void {
  connectSampleStore(sampleStore);
  // The recorder returns at once: import and recording wait until the app is idle, and a failure
  // in either is swallowed, so that it cannot disturb navigation.
  setScreenRecorder((route) => {
    const record = async () => (await import('./screenSamples')).recordScreen(route);
    whenIdle(() => void record().catch(() => undefined));
  });
  // A module is loaded once; later calls get the same one from the import. `loadEventScreens` is
  // passed on directly, as it is imported at the top.
  setFeatureCalls({
    getHasUnreadNotifications: async () => {
      const { loadHasUnreadNotifications } = await import('../news/centre/notificationActions');
      await store.dispatch(loadHasUnreadNotifications());
    },
    navigateToUrl: async (...args) =>
      (await import('../links/navigateToUrl')).navigateToUrl(...args),
    openLinkInNativeBrowser: async (page) =>
      (await import('../links/openLinkInNativeBrowser')).openLinkInNativeBrowser(page),
    getVirtualEventSession: async (itemId) =>
      (await import('../live/virtualApi')).virtualApi.getVirtualEventSession(itemId, true),
    navigateToObject: async (item) =>
      (await import('../links/navigateToObject')).navigateToObject(item),
    navigateToScreen: async (screen) =>
      (await import('../links/navigateToScreen')).navigateToScreen(screen),
    navigateToSociety: async () => (await import('../links/navigateToSociety')).navigateToSociety(),
    tellDamage: async (eventId) =>
      (await import('../installing/opening/tellDamage')).tellDamage(eventId),
    // Returns what the dispatch gives, where its neighbours that dispatch return nothing.
    toggleFavoriteItem: async (toggle) => {
      const { toggleFavoriteItem } = await import('../personal/favoriteActions');
      return store.dispatch(toggleFavoriteItem(toggle));
    },
    syncTimezoneChoice: async (eventId) => {
      const { syncTimezoneChoice } = await import('../profile/userSettingsActions');
      await store.dispatch(syncTimezoneChoice(eventId));
    },
    addUserAnalyticsSample: async () =>
      (await import('../profile/userSample')).addUserAnalyticsSample(),
    loadEventScreens,
    syncEverything: async (options) => {
      const { syncEverything } = await import('../personal/sync/syncActions');
      await store.dispatch(syncEverything(options));
    },
    saveFromRemoval: async (eventId) =>
      (await import('../personal/sync/personalChanges')).saveFromRemoval(eventId),
    // The order counts: missing reminders are added after the update has ended. If the update
    // fails, the second step does not run.
    updateReminders: async () => {
      const { updateReminders } = await import('../reminders/reminderActions');
      const { addMissingReminders } = await import('../reminders/addMissingReminders');
      await store.dispatch(updateReminders());
      await store.dispatch(addMissingReminders());
    },
    // Settles once the action is dispatched, without waiting for what it may start.
    removeReminders: async (eventId) => {
      const { removeReminders } = await import('../reminders/reminderActions');
      store.dispatch(removeReminders(eventId));
    },
    openAppointmentEditor: async (given) => {
      const { openAppointmentEditorOnceSignedIn } =
        await import('../meetings/openAppointmentEditor');
      await openAppointmentEditorOnceSignedIn(given);
    },
    chooseAttendee: async (choice) =>
      (await import('../people/attendees/chooseAttendee')).chooseAttendee(choice),
    // Returns nothing to wait for; the caller learns of the outcome through `callback`.
    leaveVirtualRoomRequest: (callback) =>
      void import('../live/leaveVirtualRoom').then((room) =>
        room.leaveVirtualRoomRequest(callback),
      ),
    navigateToStoredDeepLinkedObject: async (eventId) => {
      const { navigateToStoredDeepLinkedObject } = await import('../links/storedTargets');
      await navigateToStoredDeepLinkedObject(eventId);
    },
  });
}
