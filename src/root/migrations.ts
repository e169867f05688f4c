import { REMINDERS } from '../news/centre/notificationState';
import { toLocalIso } from '../app/dates/toLocalIso';
import { privateKey, userIdIn } from '../chat/conversationKey';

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

/** An older version that runs again leaves the marks of a newer one as they were: its own hold. */
const withOwnMarks = (marks: unknown) =>
  Object.fromEntries(
    Object.entries(marks as Stored)
      .filter(([key]) => !userIdIn(key))
      .flatMap(([id, mark]) => [
        [id, mark],
        [privateKey(id), mark],
      ]),
  );

/** A room and a member of the same number had one mark of what was read, and nothing tells whose. */
function markedApart(state: Stored): Stored {
  const names = ['lastMessagesSeen', 'unreadMessagesCount'].filter((name) => state[name]);
  return {
    ...state,
    ...Object.fromEntries(names.map((name) => [name, withOwnMarks(state[name])])),
  };
}

export const STATE_VERSION = 2;

/** By the version that each one leads to. */
export const migrations: Record<number, (state: Stored) => Stored> = {
  0: datedInstallations,
  1: typedReminders,
  2: markedApart,
};
