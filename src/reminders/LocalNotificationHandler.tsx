/*
 * Listens for reminders while it is mounted. Each one first loses its record; once the screens are
 * ready, it either shows a banner or leads straight to its target. The banner's element is all
 * that is rendered.
 */
import { useEffect } from 'react';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import type { AppThunk } from '../app/store';
import { useBanner } from '../news/banner/useBanner';
import { whenScreensReady } from '../news/banner/whenScreensReady';
import { markUnread } from '../news/centre/notificationActions';
import { reminderRemoved } from '../news/centre/notificationState';
import { reminders, type OpenedReminder } from '../platform/services/reminders';
import { buildReminderBanner } from './openReminder';

/** An opened reminder loses its record. */
const dropRecord =
  (id: string): AppThunk =>
  (dispatch) =>
    dispatch(reminderRemoved({ id }));

/** Shows reminders that come while the app is in use, and leads where they point. */
export function LocalNotificationHandler() {
  const dispatch = useAppDispatch();
  const { element, show } = useBanner();
  useEffect(() => {
    const onOpened = (reminder: OpenedReminder) => {
      dispatch(dropRecord(reminder.id));
      whenScreensReady(() => {
        const banner = buildReminderBanner(reminder);
        // With the app not in front, the reminder acts as if its banner had been pressed.
        // Otherwise it counts as unread, and the user decides.
        if (!reminder.isInFront) return banner.onPress();
        dispatch(markUnread());
        show(banner);
      });
    };
    // What `listen` returns serves as the effect's clean-up.
    return reminders.listen(onOpened);
  }, [dispatch, show]);
  return element;
}
