/*
 * Brings together what a member's devices know of favourites, check-ins, notes and ratings for one
 * event. syncAll merges the sent lists into state.personal and then answers with the joint result,
 * so each device learns of the others' changes. Meetings travel in the same request but are handed
 * to syncMeetings.
 */
import { json, type Handler } from '../answer.ts';
import { syncMeetings } from './meetings.ts';

type Item = { objectId: string; title?: string; lastUpdate?: number; text?: string; rate?: number };
/**
 * Removed items stay in the list with gone set, so an older addition from another device cannot
 * bring them back.
 */
type Kept = Item & { gone: boolean };
type List = Record<string, Kept>;

/** Each kind with the list of what the member took back. */
const LISTS = {
  favorites: 'deletedFavorites',
  checkins: 'deletedCheckins',
  notes: 'deletedNotes',
  ratings: 'deletedRatings',
} as const;
type ListName = keyof typeof LISTS;

/** The latest change wins, whichever device it came from; one without a time is the oldest. */
function merge(list: List, items: Item[], gone: boolean) {
  for (const item of items) {
    const known = list[item.objectId];
    // With a stored time of 200, an item of 150 is skipped, while one of 200 or later replaces it.
    // At equal times the item merged last wins.
    if (known && (known.lastUpdate ?? 0) > (item.lastUpdate ?? 0)) continue;
    list[item.objectId] = { ...item, gone };
  }
}

/** Favourites come with the member's meetings, which have a list of their own. */
const withoutMeetings = (items: Item[]) => items.filter((item) => !('buddyId' in item));

/**
 * Removed items are reported as well, so other devices can drop them.
 */
function changesOf(list: List, event: string) {
  return Object.values(list).map(({ objectId, title, text, gone }) => ({
    action: gone ? 'Remove' : 'Add',
    ...(text !== undefined && { text }),
    ExternalObject: { reference: objectId, title: title ?? '', Event: { reference: event } },
  }));
}

/**
 * A rating taken back is answered as 0. One without a time gets the start of 1970.
 */
const ratingsOf = (list: List) =>
  Object.values(list).map(({ objectId, title, rate, lastUpdate, gone }) => ({
    ExternalObject: { reference: objectId, title: title ?? '' },
    rate: gone ? 0 : (rate ?? 0),
    timestamp: new Date(lastUpdate ?? 0).toISOString(),
  }));

export const personalAnswers: Record<string, Handler> = {
  syncAll: ({ body, user }, state) => {
    // The same member has separate lists for each event.
    const key = `${user!.id}/${body.eventId}`;
    const lists = (state.personal[key] ??= {}) as Record<ListName, List>;
    for (const [name, gone] of Object.entries(LISTS)) {
      const list = (lists[name as ListName] ??= {});
      // Additions go first and removals second, so a removal wins over an addition with the same
      // time.
      merge(list, withoutMeetings(body[name]), false);
      merge(list, withoutMeetings(body[gone]), true);
    }
    return json({
      favorites: changesOf(lists.favorites, body.eventId),
      checkins: changesOf(lists.checkins, body.eventId),
      notes: changesOf(lists.notes, body.eventId),
      ratings: ratingsOf(lists.ratings),
      appointments: syncMeetings(state, user!.id, body.eventId, body.appointments),
    });
  },
};
