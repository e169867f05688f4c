/*
 * Wipes what a member has left on the device, first across the whole app and then in the database
 * of each event the caller names. Answers still under way are invalidated before anything is
 * removed, so a test made earlier by `rememberMember` turns false even during the waits that
 * follow. Each event is cleared and saved before the next one is opened. A failure there is
 * reported and the loop goes on, whereas a failure before the loop rejects the whole call.
 */
import { ErrorService } from '../app/ErrorService';
import { removeData } from '../app/storage/storage';
import { TYPED_NOTE } from '../app/storage/storageKeys';
import { store } from '../app/store';
import { timezonesForgotten } from '../app/uiState';
import { DatabaseManager } from '../content/DatabaseManager';
import { dropTargetedNews } from '../news/feed/newsCache';
import { keptDocuments } from '../platform/media/keptDocuments';
import { forgetEvaluated } from '../reminders/evaluated';
import { removeAllReminders } from '../reminders/reminderActions';
import { CHECKIN_KINDS, FAVORITE_KINDS, type EventDatabase } from '../content/schemas';
import { dropAwaitedAnswers } from './awaitedAnswers';

const NEVER_SET = { isFavorite: null, timestamp: null, lastUpdate: null, sentTimestamp: null };
const NEVER_CHECKED_IN = { isCheckin: null, favoriteTimestamp: null, checkinTimestamp: null };

function clear(database: EventDatabase) {
  for (const kind of CHECKIN_KINDS) {
    // Asking for true and for false passes over records whose flags are both null, so untouched
    // ones aren't written. One with `isFavorite: true` and `isCheckin: false` is found twice,
    // which only repeats the same write.
    const flagged = [true, false].flatMap((is) => [
      ...database.objects(kind, { isFavorite: is }),
      ...database.objects(kind, { isCheckin: is }),
    ]);
    for (const { id } of flagged) database.create(kind, { id, ...NEVER_SET, ...NEVER_CHECKED_IN });
  }
  for (const kind of FAVORITE_KINDS) {
    const flagged = [true, false].flatMap((isFavorite) => database.objects(kind, { isFavorite }));
    for (const { id } of flagged) database.create(kind, { id, ...NEVER_SET });
  }
  database.removeAll('Rating');
  database.removeAll('Appointment');
  database.removeAll('Notes');
}

/** What the user kept in these events: the next one to sign in must neither see nor send it. */
export async function clearAllPersonalData(eventIds: readonly string[]): Promise<void> {
  dropAwaitedAnswers();
  keptDocuments.removeAll();
  store.dispatch(removeAllReminders());
  store.dispatch(timezonesForgotten());
  await forgetEvaluated();
  await removeData(TYPED_NOTE);
  await dropTargetedNews(eventIds);
  for (const eventId of eventIds) {
    try {
      const database = await DatabaseManager.getInstanceByEventId(eventId);
      database.write(() => clear(database));
      await database.saved();
    } catch (error) {
      // The other events are cleared, and the sign-out goes on.
      ErrorService.handleDBError({ error, context: 'clear personal data' });
    }
  }
}
