/*
 * Listens for opened reminders for as long as it is mounted. Each one first loses its stored
 * record, then waits until screens can be opened. Then it is either followed at once or kept in
 * state as a banner, whose `onPress` does the same leading once it is tapped.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';

import { IS_SINGLE_EVENT } from '../app/build/properties';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { NavigationService } from '../app/NavigationService';
import { getIsEventLevel } from '../app/selectors';
import type { AppState, AppThunk } from '../app/store';
import { getIsAuthenticated } from '../auth/authState';
import { reminders, type OpenedReminder } from '../platform/services/reminders';
import { removeReminder, setHasUnreadNotifications } from './notificationState';
import { NotificationInApp } from './NotificationInApp';
import { buildReminderBanner, SLIDING, type ReminderBanner } from './openReminder';

/** An opened reminder loses its record. */
const dropRecord =
  (id: string): AppThunk =>
  (dispatch) =>
    dispatch(removeReminder({ id }));

const markUnread = (): AppThunk => (dispatch, getState) => {
  // Without a signed-in user the unread mark stays as it is.
  if (getIsAuthenticated(getState())) dispatch(setHasUnreadNotifications({ hasUnread: true }));
};

type StateStore = { getState(): AppState; subscribe(listener: () => void): () => void };

/** Runs `action` once screens can be opened. An app for one event opens that by itself first. */
function whenReady({ getState, subscribe }: StateStore, action: () => void): void {
  const isReady = () => !IS_SINGLE_EVENT || getIsEventLevel(getState());
  if (isReady()) return NavigationService.whenReady(action);
  // Checked again at every store change. It unsubscribes before it acts, so the action runs once
  // however often the state changes later.
  const stop = subscribe(() => {
    if (!isReady()) return;
    stop();
    NavigationService.whenReady(action);
  });
}

/** Shows reminders that come while the app is in use, and leads where they point. */
export function LocalNotificationHandler() {
  const dispatch = useAppDispatch();
  const store = useStore<AppState>();
  const [banner, setBanner] = useState<ReminderBanner>();
  useEffect(() => {
    const onOpened = (reminder: OpenedReminder) => {
      dispatch(dropRecord(reminder.id));
      whenReady(store, () => {
        const built = buildReminderBanner(reminder);
        // A reminder that did not come in front of the user goes straight to its target, with
        // neither banner nor unread mark.
        if (!reminder.isInFront) return built.onPress();
        dispatch(markUnread());
        setBanner(built);
      });
    };
    return reminders.listen(onOpened);
  }, [dispatch, store]);
  const hide = () => setBanner(undefined);
  const open = () => {
    hide();
    // `banner` is the value of this render, so `hide` does not take it away. The delay lets the
    // banner slide out before the new screen comes.
    if (banner) setTimeout(banner.onPress, SLIDING);
  };
  return (
    <NotificationInApp
      isVisible={!!banner}
      iconUrl={banner?.icon}
      message={banner?.message}
      showIcon={banner?.showIcon}
      onHide={hide}
      onPress={open}
    />
  );
}
