import { OneSignal } from 'react-native-onesignal';

export type PushTags = Record<string, string>;
/** A notification as the service hands it over. */
export type PushEvent = {
  notification: { title?: string; body: string; additionalData?: object; notificationId: string };
  preventDefault?(): void;
};
type Listener = (event: never) => void;

export type PushClient = {
  /** Browsers have no push service: they know the address of a server that plays one. */
  isStandIn: boolean;
  /**
   * Comes before everything else: without it the phone's client ends the app. Once is enough. `id` is
   * the service's name for the app, or the stand-in's address.
   */
  start(id: string): void;
  /** Asks the user for permission. */
  setup(): void;
  addTag(key: string, value: string): void;
  removeTag(key: string): void;
  getTags(): Promise<PushTags>;
  login(externalUserId: string): void;
  logout(): void;
  /** "foregroundWillDisplay", "click" or "permissionChange". */
  addEventListener(event: string, listener: Listener): void;
  removeEventListener(event: string, listener: Listener): void;
};

type Events = Parameters<typeof OneSignal.Notifications.addEventListener>;

let isStarted = false;

export const push: PushClient = {
  isStandIn: false,
  start(appId) {
    if (isStarted) return;
    isStarted = true;
    OneSignal.initialize(appId);
    OneSignal.Location.setShared(false);
  },
  setup() {
    OneSignal.Notifications.requestPermission(false).catch(() => undefined);
  },
  addTag: (key, value) => OneSignal.User.addTag(key, value),
  removeTag: (key) => OneSignal.User.removeTag(key),
  getTags: () => OneSignal.User.getTags(),
  login: (externalUserId) => OneSignal.login(externalUserId),
  logout: () => OneSignal.logout(),
  addEventListener: (...event) =>
    OneSignal.Notifications.addEventListener(...(event as unknown as Events)),
  removeEventListener: (...event) =>
    OneSignal.Notifications.removeEventListener(...(event as unknown as Events)),
};
