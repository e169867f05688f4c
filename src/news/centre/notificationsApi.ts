import { callApi } from '../../app/requests/callApi';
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

const call = <T>(
  method: string,
  url: string,
  data?: object,
  // Nobody has asked for most of it: without a network it fails without a word.
  { customErrorHandler = false, hideAlert = true } = {},
) =>
  callApi<T>({
    apiConfig: { method, url, data },
    restrictions: { needsAuthenticatedUser: true },
    customErrorHandler,
    hideAlert,
  });

const WITH_STATUS = { customErrorHandler: true };
const KINDS = { appointmentOnly: true, friendshipOnly: true, newsOnly: true, reminderOnly: true };

/** The signed-in user's notification centre on the backend. */
export const notificationsApi = {
  getAllNotifications: ({ eventId = null }: { eventId?: string | null } = {}) =>
    call<NotificationEntry[]>('POST', `${URL}/readAll`, { ...KINDS, eventId }, WITH_STATUS),
  getHasUnreadNotifications: () =>
    call<{ total: number; chat: number }>('GET', `${URL}/unread`, undefined, WITH_STATUS),
  createOrUpdateNotification: (data: ChatNote) => call('POST', URL, data, WITH_STATUS),
  /** Once the entries' objects have been opened. */
  removeNotificationsByIds: (removed: { ids: number[]; eventId?: string | null }) =>
    call('PUT', `${URL}/remove/ids`, removed),
  /** About one conversation or meeting; another user's entries when `userId` names one. */
  removeNotificationsByType: (removed: {
    userId?: number | string;
    type: 'chat' | 'appointment';
    params: Params;
  }) => call('PUT', `${URL}/remove`, removed),
};
