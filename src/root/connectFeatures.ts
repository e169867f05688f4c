import { setFeatureCalls } from '../app/featureCalls';
import { setScreenRecorder } from '../app/NavigationWithAnalytics';
import { connectSampleStore } from '../app/samples';
import { store } from '../app/store';
import { userHasAccessToPage } from '../society/pageAccess';
import { sampleStore } from './sampleStore';

/** Hands the lower floors what they need of the upper ones. Each feature loads at its first call. */
export function connectFeatures(): void {
  connectSampleStore(sampleStore);
  setScreenRecorder((route) => {
    import('./screenSamples')
      .then(({ recordScreen }) => recordScreen(route))
      .catch(() => undefined);
  });
  setFeatureCalls({
    userHasAccessToPage,
    logoutUser: async (context) => {
      const { logoutUser } = await import('../auth/sessionActions');
      await store.dispatch(logoutUser(context));
    },
    removeTokens: async () => (await import('../auth/sessionActions')).removeTokens(),
    getHasUnreadNotifications: async () => {
      const { getHasUnreadNotifications } = await import('../news/unreadNotifications');
      await store.dispatch(getHasUnreadNotifications());
    },
    updateUserEventInstallations: async () => {
      const { updateUserEventInstallations } = await import('../society/societyActions');
      await store.dispatch(updateUserEventInstallations());
    },
    navigateToUrl: async (...args) =>
      (await import('../society/links/navigateToUrl')).navigateToUrl(...args),
    navigateToObject: async (item) =>
      (await import('../society/links/navigateToObject')).navigateToObject(item),
    navigateToStoredDeepLinkedObject: async (eventId) => {
      const { navigateToStoredDeepLinkedObject } = await import('../society/links/storedTargets');
      await navigateToStoredDeepLinkedObject(eventId);
    },
  });
}
