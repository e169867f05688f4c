import { REMINDERS } from '../news/centre/notificationState';
import { toLocalIso } from '../app/dates/toLocalIso';

/** One persisted key's stored state, of any age. */
type Stored = Record<string, unknown>;

const typed = (reminders: unknown) =>
  Array.isArray(reminders)
    ? reminders.map((reminder) => ({ ...reminder, type: REMINDERS.TIMESLOT }))
    : reminders;

function datedInstallations(state: Stored): Stored {
  const society = state.society as Stored | undefined;
  if (!Array.isArray(society?.installedEventIds)) return state;
  const { installedEventIds, ...rest } = society;
  const installationDate = toLocalIso(new Date());
  const installedEvents = (installedEventIds as string[]).map((id) => ({ id, installationDate }));
  return { ...state, society: { ...rest, installedEvents } };
}

function typedReminders(state: Stored): Stored {
  const notification = state.notification as Stored | undefined;
  if (!notification) return state;
  // The list has had both names.
  const lists = ['reminders', 'scheduledNotifications'].filter((name) => name in notification);
  const changes = Object.fromEntries(lists.map((name) => [name, typed(notification[name])]));
  return { ...state, notification: { ...notification, ...changes } };
}

export const STATE_VERSION = 1;

/** By the version that each one leads to. */
export const migrations: Record<number, (state: Stored) => Stored> = {
  0: datedInstallations,
  1: typedReminders,
};
