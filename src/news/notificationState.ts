import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import type { REMINDERS } from '../app/constants';
import { createRequestTypes } from '../app/requestTypes';

export const actionTypes = {
  ADD_REMINDER: 'ADD_REMINDER',
  REMOVE_REMINDER: 'REMOVE_REMINDER',
  ADD_REMINDER_TO_UPDATE: 'ADD_REMINDER_TO_UPDATE',
  EMPTY_REMINDERS_TO_UPDATE: 'EMPTY_REMINDERS_TO_UPDATE',
  LOAD_NOTIFICATIONS: createRequestTypes('LOAD_NOTIFICATIONS'),
  GET_HAS_UNREAD_NOTIFICATIONS: createRequestTypes('GET_HAS_UNREAD_NOTIFICATIONS'),
  SET_HAS_UNREAD_NOTIFICATIONS: 'SET_HAS_UNREAD_NOTIFICATIONS',
} as const;

/** A session or an appointment, copied out of its database. */
export type RemindedItem = {
  id: string;
  kind?: string;
  start?: string;
  end?: string;
  name?: string;
  title?: string;
  event?: string;
  [field: string]: unknown;
};

/** One scheduled local notification. */
export type Reminder = {
  /** Nine digits: the local notification's id. */
  id: string;
  timeslotId: string;
  eventId: string;
  fullData: RemindedItem;
  type: (typeof REMINDERS)[keyof typeof REMINDERS];
};

export type NotificationEntry = {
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
  loadNotificationsError: unknown;
  hasUnreadNotifications: boolean;
};

export type WithNotification = { notification: NotificationState };

const initialState: NotificationState = {
  reminders: [],
  remindersToUpdate: [],
  notifications: [],
  isLoadingNotifications: false,
  loadNotificationsError: null,
  hasUnreadNotifications: false,
};

export const notificationReducer = createReducer(initialState, (builder) => {
  const { LOAD_NOTIFICATIONS, GET_HAS_UNREAD_NOTIFICATIONS } = actionTypes;
  builder
    .addCase(createAction<Reminder>(actionTypes.ADD_REMINDER), ({ reminders }, { payload }) => {
      const known = reminders.some(
        ({ timeslotId, type }) => timeslotId === payload.timeslotId && type === payload.type,
      );
      if (!known) reminders.push(payload);
    })
    .addCase(createAction<{ id: string }>(actionTypes.REMOVE_REMINDER), (state, { payload }) => {
      state.reminders = state.reminders.filter(({ id }) => id !== payload.id);
    })
    .addCase(
      createAction<{ data: RemindedItem }>(actionTypes.ADD_REMINDER_TO_UPDATE),
      (state, { payload }) => {
        state.remindersToUpdate.push({ ...payload.data });
      },
    )
    .addCase(actionTypes.EMPTY_REMINDERS_TO_UPDATE, (state) => {
      state.remindersToUpdate = [];
    })
    .addCase(LOAD_NOTIFICATIONS.REQUEST, (state) => {
      state.isLoadingNotifications = true;
    })
    .addCase(
      createAction<{ notifications: NotificationEntry[] }>(LOAD_NOTIFICATIONS.SUCCESS),
      (state, { payload }) => {
        state.notifications = payload.notifications;
        state.isLoadingNotifications = false;
        state.hasUnreadNotifications = false;
      },
    )
    .addCase(createAction<{ error: unknown }>(LOAD_NOTIFICATIONS.FAILURE), (state, { payload }) => {
      state.isLoadingNotifications = false;
      state.loadNotificationsError = payload.error;
    })
    .addCase(
      createAction<{ hasUnreadNotifications: boolean }>(GET_HAS_UNREAD_NOTIFICATIONS.SUCCESS),
      (state, { payload }) => {
        state.hasUnreadNotifications = payload.hasUnreadNotifications;
      },
    )
    .addCase(
      createAction<{ hasUnread: boolean }>(actionTypes.SET_HAS_UNREAD_NOTIFICATIONS),
      (state, { payload }) => {
        state.hasUnreadNotifications = payload.hasUnread;
      },
    );
});

const compare = (a = '', b = '') => (a < b ? -1 : a > b ? 1 : 0);

export const getNotificationsSelector = createSelector(
  ({ notification }: WithNotification) => notification.notifications,
  (notifications) =>
    [...notifications].sort(
      (a, b) => compare(b.updatedAt, a.updatedAt) || compare(a.title, b.title),
    ),
);
export const getIsLoadingNotifications = ({ notification }: WithNotification) =>
  notification.isLoadingNotifications;
export const getHasUnreadNotifications = ({ notification }: WithNotification) =>
  notification.hasUnreadNotifications;
