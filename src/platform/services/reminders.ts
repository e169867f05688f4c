import * as Application from 'expo-application';
import * as Notifications from 'expo-notifications';
import { AppState } from 'react-native';

/** A notification that the device itself shows when its time has come. */
export type LocalReminder = {
  /** At most nine digits. A second one with the same id takes the place of the first. */
  id: string;
  text: string;
  date: Date;
  /** Handed back when the user taps it. Only what JSON can hold. */
  data: Record<string, unknown>;
};

export type OpenedReminder = Pick<LocalReminder, 'id' | 'text' | 'data'> & {
  /** The user was looking at the app, and has not asked to go elsewhere. */
  isInFront: boolean;
};

export type Reminders = {
  /** The first one asks for permission, where nobody has yet. */
  schedule(reminder: LocalReminder): void;
  cancel(id: string): void;
  cancelAll(): void;
  /** Also gets the tap that started the app. Each tap comes once. */
  listen(onOpened: (reminder: OpenedReminder) => void): () => void;
};

type Response = Notifications.NotificationResponse;

const CHANNEL = Application.applicationId ?? 'reminders';
/** Its own mark: the push service's notifications pass here, too. */
const MARK = 'isReminder';

const isOwn = ({ request }: Notifications.Notification) => request.content.data?.[MARK] === true;

const quietly = (work: Promise<unknown>) => void work.catch(() => undefined);

let isSetUp = false;

function setUp(): void {
  if (isSetUp) return;
  isSetUp = true;
  const importance = Notifications.AndroidImportance.HIGH;
  quietly(Notifications.setNotificationChannelAsync(CHANNEL, { name: CHANNEL, importance }));
  Notifications.setNotificationHandler({
    handleNotification: async (notification) => ({
      shouldShowBanner: isOwn(notification),
      shouldShowList: isOwn(notification),
      shouldPlaySound: isOwn(notification),
      shouldSetBadge: false,
    }),
  });
}

async function askForPermission(): Promise<void> {
  const { status } = await Notifications.getPermissionsAsync();
  if (status === 'undetermined') await Notifications.requestPermissionsAsync();
}

/** A tap in the system's list brings the app to the front, at times before it tells of the tap. */
const COMING_TO_FRONT = 1000;
let cameToFront = 0;
AppState.addEventListener('change', (state) => {
  if (state === 'active') cameToFront = Date.now();
});

const isInFront = () =>
  AppState.currentState === 'active' && Date.now() - cameToFront > COMING_TO_FRONT;

function toOpened({ notification }: Response, inFront: boolean): OpenedReminder {
  const { identifier: id, content } = notification.request;
  return { id, text: content.body ?? '', data: content.data ?? {}, isInFront: inFront };
}

export const reminders: Reminders = {
  schedule({ id, text, date, data }) {
    setUp();
    const content = { body: text, data: { ...data, [MARK]: true }, autoDismiss: false };
    const type = Notifications.SchedulableTriggerInputTypes.DATE;
    const trigger = { type, date, channelId: CHANNEL } as const;
    quietly(Notifications.scheduleNotificationAsync({ identifier: id, content, trigger }));
    quietly(askForPermission());
  },
  cancel: (id) => quietly(Notifications.cancelScheduledNotificationAsync(id)),
  cancelAll: () => quietly(Notifications.cancelAllScheduledNotificationsAsync()),
  listen(onOpened) {
    setUp();
    let last = '';
    const hear = (response: Response, inFront: boolean) => {
      const { identifier } = response.notification.request;
      if (!isOwn(response.notification) || identifier === last) return;
      last = identifier;
      Notifications.clearLastNotificationResponse();
      onOpened(toOpened(response, inFront));
    };
    const started = Notifications.getLastNotificationResponse();
    const listening = Notifications.addNotificationResponseReceivedListener((response) =>
      hear(response, isInFront()),
    );
    if (started) hear(started, false);
    return () => listening.remove();
  },
};
