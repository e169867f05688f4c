/*
 * Holds the notification part of the Redux state: reminders of the device, saved sessions that
 * wait to be rescheduled, the entries of the centre with the outcome of their loading, and the
 * mark on the bell. Thunks dispatch the actions defined here, the reducer applies them and the
 * selectors hand the result to the screens. The entries and the mark are loaded by separate
 * requests that both write hasUnreadNotifications, so whichever succeeds last decides it.
 */
import { createAction, createReducer, createSelector, original } from '@reduxjs/toolkit';
import { createRequestActions } from '../../app/requests/requestActions';

/**
 * Entries from the backend are matched against these values, so their spelling matters more than
 * the keys: a contact request is 'contactSent'. REMINDER is also given to entries built on the
 * device.
 */
export const NOTIFICATION_TYPE = {
  NEWS: 'news',
  CHAT: 'chat',
  APPOINTMENT: 'appointment',
  CONTACT_REQUEST: 'contactSent',
  CONTACT_ACCEPT: 'contactAccept',
  SOCIAL_FEED_LIKE: 'like',
  SOCIAL_FEED_COMMENT: 'comment',
  REMINDER: 'reminder',
  FRIENDSHIP: 'friendship',
} as const;

export const REMINDERS = {
  TIMESLOT: 'TIMESLOT_REMINDER',
  EVALUATION: 'EVALUATION_REMINDER',
} as const;

/** A session or an appointment, copied out of its database. */
export type RemindedItem = {
  id: string;
  kind?: string | null;
  start?: string | null;
  end?: string | null;
  name?: string | null;
  title?: string | null;
  event?: string | null;
  /**
   * Further fields may come along with the copy, but as unknown they have to be checked before
   * use.
   */
  [field: string]: unknown;
};

/**
 * Of a session no more: whoever taps its reminder gets it from the event. Its texts may hold pictures,
 * and Android neither reads 2 MB of stored state nor shows a notification with 1 MB.
 */
export const remindedSession = (session: RemindedItem): RemindedItem => {
  // The fields are named one by one so that everything else, long texts included, stays behind. A
  // field that the session lacks comes out as undefined.
  const { id, kind, event, name, start, end } = session;
  return { id, kind, event, name, start, end };
};

/** One scheduled local notification. */
export type Reminder = {
  /** Nine digits: the local notification's id. */
  id: string;
  /**
   * Identifies a reminder together with `type`: one session can have a TIMESLOT and an EVALUATION
   * reminder, but not two of the same type.
   */
  timeslotId: string;
  eventId: string;
  fullData: RemindedItem;
  type: (typeof REMINDERS)[keyof typeof REMINDERS];
};

export type NotificationEntry = {
  /**
   * Missing on entries built on the device. It may be text, so it is turned into a number before
   * an entry is removed by it.
   */
  id?: number | string;
  type: string;
  title: string;
  subtitle?: string;
  imageUrl?: string;
  read?: boolean;
  createdAt?: string;
  updatedAt: string;
  userId?: number;
  params?: Record<string, unknown>;
};

export type NotificationState = {
  reminders: Reminder[];
  /** Saved sessions that an update changed and that wait to be scheduled again. */
  remindersToUpdate: RemindedItem[];
  notifications: NotificationEntry[];
  isLoadingNotifications: boolean;
  /**
   * Null until a load fails. A new request leaves the old error in place; only a success clears
   * it.
   */
  loadNotificationsError: unknown;
  hasUnreadNotifications: boolean;
};

export type WithNotification = { notification: NotificationState };

export const reminderAdded = createAction<Reminder>('ADD_REMINDER');
export const reminderRemoved = createAction<{ id: string }>('REMOVE_REMINDER');
export const addReminderToUpdate = createAction<{ data: RemindedItem }>('ADD_REMINDER_TO_UPDATE');
export const emptyRemindersToUpdate = createAction('EMPTY_REMINDERS_TO_UPDATE');
export const LOAD_NOTIFICATIONS = createRequestActions<{ notifications: NotificationEntry[] }>(
  'LOAD_NOTIFICATIONS',
);
export const GET_HAS_UNREAD_NOTIFICATIONS = createRequestActions<{
  hasUnreadNotifications: boolean;
}>('GET_HAS_UNREAD_NOTIFICATIONS');
export const setHasUnreadNotifications = createAction<{ hasUnread: boolean }>(
  'SET_HAS_UNREAD_NOTIFICATIONS',
);

const initialState: NotificationState = {
  reminders: [],
  remindersToUpdate: [],
  notifications: [],
  isLoadingNotifications: false,
  loadNotificationsError: null,
  hasUnreadNotifications: false,
};

/** An update may move hundreds, one after the other: a draft of each would take seconds. */
const plainReminders = (state: NotificationState) => original(state)!.reminders;

export const notificationReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(reminderAdded, (state, { payload }) => {
      // `original` gives the state from before this action, which is correct only because nothing
      // has been changed yet at this point. A known reminder wins over the payload, so changing
      // one takes a removal first and then an addition.
      const known = plainReminders(state).some(
        ({ timeslotId, type }) => timeslotId === payload.timeslotId && type === payload.type,
      );
      if (!known) state.reminders.push(payload);
    })
    .addCase(reminderRemoved, (state, { payload }) => {
      state.reminders = plainReminders(state).filter(({ id }) => id !== payload.id);
    })
    .addCase(addReminderToUpdate, (state, { payload }) => {
      // Immer freezes what enters the state. The copy keeps the caller's own object out of it,
      // though nested values are still shared. A session that is added twice waits twice.
      state.remindersToUpdate.push({ ...payload.data });
    })
    .addCase(emptyRemindersToUpdate, (state) => {
      state.remindersToUpdate = [];
    })
    .addCase(LOAD_NOTIFICATIONS.REQUEST, (state) => {
      state.isLoadingNotifications = true;
    })
    .addCase(LOAD_NOTIFICATIONS.SUCCESS, (state, { payload }) => {
      // The answer replaces the list instead of being merged into it, so entries that the backend
      // no longer has disappear.
      state.notifications = payload.notifications;
      state.isLoadingNotifications = false;
      state.loadNotificationsError = null;
      // Loading the list counts as looking at it: the mark goes out even if some entries are still
      // unread.
      state.hasUnreadNotifications = false;
    })
    .addCase(LOAD_NOTIFICATIONS.FAILURE, (state, { payload }) => {
      // The entries are deliberately left alone here, so a failed refresh still has the older ones
      // to show.
      state.isLoadingNotifications = false;
      state.loadNotificationsError = payload.error;
    })
    .addCase(GET_HAS_UNREAD_NOTIFICATIONS.SUCCESS, (state, { payload }) => {
      // The failure of this request has no case of its own, so the mark then keeps its last value.
      state.hasUnreadNotifications = payload.hasUnreadNotifications;
    })
    .addCase(setHasUnreadNotifications, (state, { payload }) => {
      state.hasUnreadNotifications = payload.hasUnread;
    });
});

/**
 * Missing text counts as '' and so comes first in ascending order. Plain comparison puts ISO dates
 * in order of time as long as they share one format.
 */
const compare = (a = '', b = '') => (a < b ? -1 : a > b ? 1 : 0);

/**
 * The swapped arguments put the newest first: 08:00 comes before 07:10 of the same day. Equal
 * times fall back to the title from A to Z. The copy is needed because sort works in place and the
 * stored array is frozen. The result is cached until the stored list changes, so readers get the
 * same array each time.
 */
export const getNotificationsSelector = createSelector(
  ({ notification }: WithNotification) => notification.notifications,
  (notifications) =>
    [...notifications].sort(
      (a, b) => compare(b.updatedAt, a.updatedAt) || compare(a.title, b.title),
    ),
);
export const getIsLoadingNotifications = ({ notification }: WithNotification) =>
  notification.isLoadingNotifications;
export const getHasNotificationsFailed = ({ notification }: WithNotification) =>
  !!notification.loadNotificationsError;
export const getHasUnreadNotifications = ({ notification }: WithNotification) =>
  notification.hasUnreadNotifications;
