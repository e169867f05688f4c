import { orElse } from '../content/databaseFailures';
import { DatabaseManager } from '../content/DatabaseManager';
import type { AcceptedMeeting } from '../meetings/appointments';
import { getAllCheckins } from './checkins';
import { getAllFavorites, getAllFavoritesForKind } from './favorites';
import { getOtherAppointments, getWrittenNotes } from './personalLists';

export type PersonalCounts = {
  myNotesNumber: number;
  myFavoritesNumber: number;
  myProgrammeItemsNumber: number;
  myCheckinsNumber: number;
};

/** What the lists hold; `accepted` as for `loadMyProgrammeScreenData`. */
export async function getPersonalSectionItemsCount(
  accepted: readonly AcceptedMeeting[] = [],
): Promise<PersonalCounts> {
  const notes = orElse(
    0,
    'get notes number',
    async () => getWrittenNotes(await DatabaseManager.getInstance()).length,
  );
  const sessions = await getAllFavoritesForKind('Timeslot');
  const appointments = await getOtherAppointments(accepted);
  return {
    myNotesNumber: await notes,
    myFavoritesNumber: (await getAllFavorites()).length,
    myProgrammeItemsNumber: sessions.length + appointments.length + accepted.length,
    myCheckinsNumber: (await getAllCheckins()).length,
  };
}
