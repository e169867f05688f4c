/*
 * Keeps a list of entries for each user in state.notifications and answers what the notification
 * centre asks. New entries go through notify, which numbers them and adds the user to state.bells.
 * Chat entries share the lists but are left out of the centre and counted separately. Reading the
 * centre marks what it showed as read.
 */
import { json, type Handler } from '../answer.ts';
import type { DemoState } from '../state.ts';

type Fields = Record<string, any>;

const answered = json({});

/** Numbers match their texts. */
const holds = (entry: Fields, [name, value]: [string, unknown]) =>
  String(entry.params?.[name]) === String(value);

const isChat = ({ type }: Fields) => type === 'chat';

/** Puts an entry into a user's notification centre, and the mark on the bell. */
export function notify(
  { notifications, bells }: DemoState,
  userId: number,
  entry: Fields & { type: string; title: string },
): void {
  const ids = Object.values(notifications)
    .flat()
    .map(({ id }) => Number(id));
  const updatedAt = new Date().toISOString();
  // The new id and times stand after the spread, so they replace any that the entry brings along.
  // Ids count over all users: after 3 and 7 comes 8.
  const added = { ...entry, id: Math.max(0, ...ids) + 1, createdAt: updatedAt, updatedAt };
  notifications[userId] = [...(notifications[userId] ?? []), added];
  bells.push(userId);
}

/** The entries of a user, kept under the user's id. */
export const notificationAnswers: Record<string, Handler> = {
  getAllNotifications: ({ user }, { notifications }) => {
    const entries = (notifications[user!.id] ?? []).filter((entry) => !isChat(entry));
    // The copy is taken before the loop marks the entries, so the reader still sees which ones are
    // new.
    const answer = json(structuredClone(entries));
    for (const entry of entries) entry.read = true;
    return answer;
  },
  getHasUnreadNotifications: ({ user }, { notifications }) => {
    // Chats are part of the total: two unread chats and one appointment give total 3 and chat 2.
    const unread = (notifications[user!.id] ?? []).filter(({ read }) => !read);
    return json({ total: unread.length, chat: unread.filter(isChat).length });
  },
  createOrUpdateNotification: ({ user, body }, state) => {
    // Who sits in a room is not known here.
    if (body.userId === undefined) return answered;
    const { notifications } = state;
    // Drops the earlier chat entry from the same sender, so a receiver has at most one per person.
    // Entries of other types stay.
    notifications[body.userId] = (notifications[body.userId] ?? []).filter(
      (known) => !isChat(known) || !holds(known, ['senderId', user!.id]),
    );
    const params = { ...body.params, senderId: user!.id };
    const title = `${user!.firstName} ${user!.lastName}`;
    notify(state, body.userId, { ...body, type: body.type, title, params });
    return answered;
  },
  removeNotificationsByType: ({ user, body }, { notifications }) => {
    const owner = body.userId ?? user!.id;
    // Only the first pair of params is compared, together with the type: with appointmentId 5,
    // entries holding 5 or "5" go.
    const [about] = Object.entries(body.params);
    notifications[owner] = (notifications[owner] ?? []).filter(
      (entry) => entry.type !== body.type || !holds(entry, about),
    );
    return answered;
  },
  removeNotificationsByIds: ({ user, body }, { notifications }) => {
    notifications[user!.id] = (notifications[user!.id] ?? []).filter(
      ({ id }) => !body.ids.includes(Number(id)),
    );
    return answered;
  },
};
