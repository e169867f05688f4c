/*
 * Counts a member's notes, favourites, programme items and check-ins for display as numbers. The
 * notes are counted through orElse with 0 to fall back on; an error thrown by the other reads
 * rejects the whole answer.
 */
import { orElse } from '../content/databaseFailures';
import { DatabaseManager } from '../content/DatabaseManager';
import { getAllAppointments } from '../meetings/appointments';
import { getAllCheckins } from './checkins';
import { getAllFavorites, getAllFavoritesForKind } from './favorites';
import { getWrittenNotes } from './personalLists';

export type PersonalCounts = {
  myNotesNumber: number;
  myFavoritesNumber: number;
  /**
   * Favourite sessions with a start plus appointments: two and one give 3.
   */
  myProgrammeItemsNumber: number;
  myCheckinsNumber: number;
};

/** What the lists hold. */
export async function getPersonalSectionItemsCount(): Promise<PersonalCounts> {
  // Awaited only in the answer, so the sessions needn't wait for it.
  const notes = orElse(
    0,
    'get notes number',
    async () => getWrittenNotes(await DatabaseManager.getInstance()).length,
  );
  // Without a time they are listed with the favourites.
  const sessions = (await getAllFavoritesForKind('Timeslot')).filter(({ start }) => start);
  const appointments = await getAllAppointments();
  return {
    myNotesNumber: await notes,
    myFavoritesNumber: (await getAllFavorites()).length,
    myProgrammeItemsNumber: sessions.length + appointments.length,
    myCheckinsNumber: (await getAllCheckins()).length,
  };
}
