import { json, type Handler } from '../answer.ts';

type Fields = Record<string, any>;

const answered = json({});

/** Numbers match their texts. */
const holds = (entry: Fields, [name, value]: [string, unknown]) =>
  String(entry.params?.[name]) === String(value);

const isChat = ({ type }: Fields) => type === 'chat';

/** The entries of a user, kept under the user's id. */
export const notificationAnswers: Record<string, Handler> = {
  getAllNotifications: ({ user }, { notifications }) => {
    const entries = (notifications[user!.id] ?? []).filter((entry) => !isChat(entry));
    const answer = json(structuredClone(entries));
    for (const entry of entries) entry.read = true;
    return answer;
  },
  getHasUnreadNotifications: ({ user }, { notifications }) => {
    const unread = (notifications[user!.id] ?? []).filter(({ read }) => !read);
    return json({ total: unread.length, chat: unread.filter(isChat).length });
  },
  createOrUpdateNotification: ({ user, body }, { notifications }) => {
    // Who sits in a room is not known here.
    if (body.userId === undefined) return answered;
    const id = Math.max(
      0,
      ...Object.values(notifications)
        .flat()
        .map((entry) => Number(entry.id)),
    );
    const updatedAt = new Date().toISOString();
    const title = `${user!.firstName} ${user!.lastName}`;
    const params = { ...body.params, senderId: user!.id };
    const entry = { ...body, id: id + 1, title, params, createdAt: updatedAt, updatedAt };
    const others = (notifications[body.userId] ?? []).filter(
      (known) => !isChat(known) || !holds(known, ['senderId', user!.id]),
    );
    notifications[body.userId] = [...others, entry];
    return answered;
  },
  removeNotificationsByType: ({ user, body }, { notifications }) => {
    const owner = body.userId ?? user!.id;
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
