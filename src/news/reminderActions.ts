import type { AppThunk } from '../app/store';
import type { RemindedItem } from './notificationState';

/** Rings before a saved session or a meeting begins. So far nothing does. */
export const scheduleReminder =
  (_item: RemindedItem): AppThunk =>
  () =>
    undefined;

export const cancelReminder =
  (_item: RemindedItem): AppThunk =>
  () =>
    undefined;
