import * as Notifications from 'expo-notifications';
import { AppState } from 'react-native';

import {
  CHANNEL,
  isAllowed,
  isExact,
  LATEST,
  MARK,
  takeAllBack,
  takeBack,
  updateSystemReminders as update,
} from './systemReminders';
import { changeWaiting, getWaiting, type WaitingReminder } from './waitingReminders';

/** A notification that the device itself shows when its time has come. */
export type LocalReminder = {
  /** At most nine digits, new for each. */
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
  /** The first one asks for permission, where nobody has yet. Refused ones ring once it is given. */
  schedule(reminder: LocalReminder): void;
  cancel(id: string): void;
  cancelAll(): void;
  /** Those that have not rung yet, and when they will. */
  getWaiting(): Promise<Pick<WaitingReminder, 'id' | 'data' | 'time'>[]>;
  /** Whether the system may delay those that wait, until the user allows alarms. */
  mayBeLate(): Promise<boolean>;
  /** Leads to the system's page for that. */
  allowAlarms(): void;
  /** Also gets the tap that started the app. Each tap comes once. */
  listen(onOpened: (reminder: OpenedReminder) => void): () => void;
};

type Response = Notifications.NotificationResponse;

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

let hasAsked = false;

/** Android tells "denied" also before anybody was asked, and lets an app ask twice. */
async function askForPermission(): Promise<void> {
  const { granted, canAskAgain } = await Notifications.getPermissionsAsync();
  if (granted || !canAskAgain || hasAsked) return;
  hasAsked = true;
  await Notifications.requestPermissionsAsync();
}

function add({ date, ...reminder }: LocalReminder) {
  // The system takes none whose time has come.
  const time = Math.max(date.getTime(), Date.now() + 1000);
  return changeWaiting((waiting) => {
    for (const old of [...waiting.values()])
      if (old.time < Date.now() - LATEST) waiting.delete(old.id);
    waiting.set(reminder.id, { ...reminder, time });
  });
}

let asking: Promise<unknown> = Promise.resolve();

/** A tap in the system's list brings the app to the front, at times before it tells of the tap. */
const COMING_TO_FRONT = 1000;
let cameToFront = 0;
AppState.addEventListener('change', (state) => {
  if (state !== 'active') return;
  cameToFront = Date.now();
  update();
});

const isInFront = () =>
  AppState.currentState === 'active' && Date.now() - cameToFront > COMING_TO_FRONT;

function toOpened({ notification }: Response, inFront: boolean): OpenedReminder {
  const { identifier: id, content } = notification.request;
  return { id, text: content.body ?? '', data: content.data ?? {}, isInFront: inFront };
}

export const reminders: Reminders = {
  schedule(reminder) {
    setUp();
    const added = add(reminder);
    asking = asking.then(() => added).then(askForPermission);
    asking = asking.catch(() => undefined);
    void asking.then(update);
  },
  cancel(id) {
    const removed = changeWaiting((waiting) => waiting.delete(id));
    quietly(removed.then(() => takeBack(id)).finally(update));
  },
  cancelAll: () => quietly(changeWaiting((waiting) => waiting.clear()).then(takeAllBack)),
  getWaiting: async () => [...(await getWaiting()).values()],
  async mayBeLate() {
    await asking;
    return (await getWaiting()).size > 0 && (await isAllowed()) && !(await isExact());
  },
  allowAlarms: () => quietly(Notifications.requestExactAlarmPermissionsAsync().then(update)),
  listen(onOpened) {
    setUp();
    update();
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
