import { callApi, callForAnswer, type ApiCall } from '../../app/requests/callApi';
import type { NotificationEntry } from './notificationState';

type Params = Record<string, unknown>;

/** What the notification centre of other users shows about a chat message. */
type ChatNote = {
  /** The receiver of a private message; everybody in the room without one. */
  userId?: number;
  subtitle: string;
  type: 'chat';
  params: Params;
};

const URL = '/api/entities/notifications';

const callOf = (method: string, url: string, data?: object): ApiCall => ({
  apiConfig: { method, url, data },
  restrictions: { needsAuthenticatedUser: true },
  // Nobody has asked for most of it: without a network it fails without a word.
  hideAlert: true,
});

const withStatus = (call: ApiCall): ApiCall => ({ ...call, customErrorHandler: true });
const KINDS = { appointmentOnly: true, friendshipOnly: true, newsOnly: true, reminderOnly: true };

/** The signed-in user's notification centre on the backend. */
export const notificationsApi = {
  getAllNotifications: ({ eventId = null }: { eventId?: string | null } = {}) =>
    callForAnswer<NotificationEntry[]>(
      withStatus(callOf('POST', `${URL}/readAll`, { ...KINDS, eventId })),
    ),
  getHasUnreadNotifications: () =>
    callForAnswer<{ total: number; chat: number }>(withStatus(callOf('GET', `${URL}/unread`))),
  createOrUpdateNotification: (data: ChatNote) => callApi(withStatus(callOf('POST', URL, data))),
  /** Once the entries' objects have been opened. */
  removeNotificationsByIds: (removed: { ids: number[]; eventId?: string | null }) =>
    callApi(callOf('PUT', `${URL}/remove/ids`, removed)),
  /** About one conversation or meeting; another user's entries when `userId` names one. */
  removeNotificationsByType: (removed: {
    userId?: number | string;
    type: 'chat' | 'appointment';
    params: Params;
  }) => callApi(callOf('PUT', `${URL}/remove`, removed)),
};
