/*
 * Sets, clears or flips one boolean flag on a stored object and waits for the save, for favorites
 * and for check-ins alike. Both exported functions go through flipFlag with their own flag name
 * and list of kinds. The favorite one then hands the object to handleReminder, and asks for alarms
 * when the flag it got back is true.
 */
import { ErrorService } from '../app/ErrorService';
import { DatabaseManager } from '../content/DatabaseManager';
import { CHECKIN_KINDS, FAVORITE_KINDS } from '../content/schemas';
import { askForAlarms } from '../reminders/askForAlarms';
import { handleReminder } from '../reminders/handleReminder';
import type { CheckinKind } from './checkins';
import type { Favorite } from './favorites';
import { changedAt, type Flag } from './changeTimes';

/** An object as its row or page holds it. */
export type ItemToFlag = { id?: string | null; kind?: string | null };

export type Toggled = { newFlag: boolean; item: Favorite };

async function flipFlag(
  flag: Flag,
  kinds: readonly string[],
  { id, kind }: ItemToFlag,
  forceFlag?: boolean,
): Promise<Toggled | undefined> {
  // An item without an id, or of a kind outside the list, is turned away before the database is
  // opened.
  if (!id || !kind || !kinds.includes(kind)) return undefined;
  // Every kind with a flag has the fields of this one.
  const flagged = kind as CheckinKind;
  const database = await DatabaseManager.getInstance(flagged);
  const item = database.object(flagged, id);
  if (!item) return undefined;
  const current = item[flag] ?? false;
  // A missing flag counts as false, so a plain flip makes it true. A forced false stays false,
  // because ?? passes over null and undefined alone.
  const newFlag = forceFlag ?? !current;
  const times = changedAt(item, flag);
  try {
    database.write(() => database.create(flagged, { id, [flag]: newFlag, ...times }));
    // Awaited inside the try, so that a save which rejects also ends in the alert.
    await database.saved();
    return { newFlag, item };
  } catch (error) {
    const context = flag === 'isFavorite' ? 'toggle favorite item' : 'toggle checkin item';
    ErrorService.showErrorAlert({ error, context, message: 'notSavedMessage' });
    return { newFlag: current, item };
  }
}

/** Answers nothing for an object that is not there, and the old flag when the database refuses. */
export async function flipFavoriteFlag(item: ItemToFlag, forceFlag?: boolean) {
  const toggled = await flipFlag('isFavorite', FAVORITE_KINDS, item, forceFlag);
  if (toggled) handleReminder(toggled.item);
  if (toggled?.newFlag) void askForAlarms();
  return toggled;
}

export const flipCheckinFlag = (item: ItemToFlag, forceFlag?: boolean) =>
  flipFlag('isCheckin', CHECKIN_KINDS, item, forceFlag);
