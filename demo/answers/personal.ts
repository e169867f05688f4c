import { json, type Handler } from '../answer.ts';

type Item = { objectId: string; title?: string; lastUpdate?: number; text?: string; rate?: number };
type Kept = Item & { gone: boolean };
type List = Record<string, Kept>;

const LISTS = ['favorites', 'checkins', 'notes', 'ratings', 'appointments'] as const;
type ListName = (typeof LISTS)[number];
const GONE: Partial<Record<ListName, string>> = {
  favorites: 'deletedFavorites',
  checkins: 'deletedCheckins',
  notes: 'deletedNotes',
  ratings: 'deletedRatings',
};

/** The latest change wins, whichever device it came from. */
function merge(list: List, items: Item[], gone: (item: Item) => boolean) {
  for (const item of items) {
    const known = list[item.objectId];
    if ((known?.lastUpdate ?? 0) > (item.lastUpdate ?? Infinity)) continue;
    list[item.objectId] = { ...item, gone: gone(item) };
  }
}

const isMeeting = (item: Item) => 'buddyId' in item;

function changesOf(list: List, event: string) {
  return Object.values(list).map(({ objectId, title, text, gone }) => ({
    action: gone ? 'Remove' : 'Add',
    ...(text !== undefined && { text }),
    ExternalObject: { reference: objectId, title: title ?? '', Event: { reference: event } },
  }));
}

const ratingsOf = (list: List) =>
  Object.values(list)
    .filter(({ gone }) => !gone)
    .map(({ objectId, title, rate = 0, lastUpdate = 0 }) => ({
      ExternalObject: { reference: objectId, title: title ?? '' },
      rate,
      timestamp: new Date(lastUpdate).toISOString(),
    }));

export const personalAnswers: Record<string, Handler> = {
  syncAll: ({ body, user }, { personal }) => {
    const lists = (personal[`${user!.id}/${body.eventId}`] ??= {}) as Record<ListName, List>;
    for (const name of LISTS) {
      const list = (lists[name] ??= {});
      const given = (body[name] as Item[]).filter(
        (item) => name !== 'favorites' || !isMeeting(item),
      );
      merge(list, given, (item) => 'deleted' in item && item.deleted === true);
      const gone = (body[GONE[name] ?? ''] ?? []) as Item[];
      merge(
        list,
        gone.filter((item) => !isMeeting(item)),
        () => true,
      );
    }
    return json({
      favorites: changesOf(lists.favorites, body.eventId),
      checkins: changesOf(lists.checkins, body.eventId),
      notes: changesOf(lists.notes, body.eventId),
      ratings: ratingsOf(lists.ratings),
      appointments: Object.values(lists.appointments).map(({ objectId, gone }, index) => ({
        reference: objectId,
        id: index + 1,
        deleted: gone,
      })),
    });
  },
};
