/*
 * Sets a reminder for a session that is a favourite and takes it back from one that is not; items
 * of any other kind are left alone.
 */
import { store } from '../app/store';
import type { RemindedItem } from '../news/centre/notificationState';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { removeReminder, addReminder } from './reminderActions';

/** Sessions ring as long as they are saved. */
export function handleReminder(item: RemindedItem & { isFavorite?: boolean | null }): void {
  if (item.kind !== 'Timeslot') return;
  const session = copyOf(item);
  store.dispatch(item.isFavorite ? addReminder(session) : removeReminder(session));
}
