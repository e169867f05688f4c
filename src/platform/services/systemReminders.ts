import * as Application from 'expo-application';
import * as Notifications from 'expo-notifications';

import { createQueue } from '../storage/queue';
import { getWaiting, type WaitingReminder } from './waitingReminders';

export const CHANNEL = Application.applicationId ?? 'reminders';
/** Its own mark: the push service's notifications pass here, too. */
export const MARK = 'isReminder';
/** Android rings so late when alarms are not allowed. */
export const LATEST = 60 * 60_000;

export const isAllowed = async () => (await Notifications.getPermissionsAsync()).granted;

export const isExact = async () => (await Notifications.getExactAlarmPermissionsAsync()).granted;

function give({ id, text, time, data }: WaitingReminder): Promise<unknown> {
  const content = { body: text, data: { ...data, [MARK]: true }, autoDismiss: false };
  const type = Notifications.SchedulableTriggerInputTypes.DATE;
  const trigger = { type, date: new Date(time), channelId: CHANNEL } as const;
  return Notifications.scheduleNotificationAsync({ identifier: id, content, trigger });
}

/** iPhones keep 64 and forget the others. */
const MOST = 60;

/** What this run of the app has given to the system, and whether that rings on time. */
let given = new Set<string>();
let ringsOnTime = false;

async function giveNext(): Promise<void> {
  const ahead = [...(await getWaiting()).values()]
    .filter(({ time }) => time > Date.now())
    .sort((one, other) => one.time - other.time);
  const later = new Set(ahead.slice(MOST).map(({ id }) => id));
  for (const { identifier } of await Notifications.getAllScheduledNotificationsAsync())
    if (later.has(identifier)) await Notifications.cancelScheduledNotificationAsync(identifier);
  if (!(await isAllowed())) return;
  const onTime = await isExact();
  // Android has dropped or will delay those from before.
  if (onTime !== ringsOnTime) given = new Set();
  const next = ahead.slice(0, MOST);
  for (const reminder of next)
    if (!given.has(reminder.id)) await give(reminder).catch(() => undefined);
  given = new Set(next.map(({ id }) => id));
  ringsOnTime = onTime;
}

const inTurn = createQueue();
let isDue = false;

/** One that has just been given is taken back, too. */
export const takeBack = (id: string) =>
  inTurn(() => Notifications.cancelScheduledNotificationAsync(id));
export const takeAllBack = () => inTurn(() => Notifications.cancelAllScheduledNotificationsAsync());

/** Call it when a reminder or a permission may have changed. Many changes at once are one. */
export function updateSystemReminders(): void {
  if (isDue) return;
  isDue = true;
  const work = inTurn(() => {
    isDue = false;
    return giveNext();
  });
  work.catch(() => undefined);
}
