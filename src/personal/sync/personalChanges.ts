import { answerBy } from '../../app/requests/answerBy';
import { ErrorService } from '../../app/ErrorService';
import { getInstalledEventIds, getSocietyEventData } from '../../app/selectors';
import { store } from '../../app/store';
import type { Things, UnsentKind } from '../../app/unsent';
import { getDataOwner } from '../../auth/authState';
import { rememberMember } from '../../auth/awaitedAnswers';
import { keepThings } from '../../auth/keptThings';
import { DatabaseManager } from '../../content/DatabaseManager';
import { readEventClock } from '../../content/readEventClock';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { addReminder } from '../../reminders/reminderActions';
import { changedHere, getEventsToSync, personalDataReceived } from '../personalState';
import { syncEverything } from './syncActions';
import { findUnsentChanges, restoreChanges, type UnsentChange } from './unsentChanges';

type Thing = UnsentChange & { eventId: string };

const syncEvent = (id: string) => {
  const name = getSocietyEventData(store.getState(), id)?.name ?? '';
  return store.dispatch(syncEverything({ event: { id, name }, skipRealmUpdate: true }));
};

/** Those of a member who was away have gone with the rest. */
async function remind(eventId: string, changes: UnsentChange[]): Promise<void> {
  const database = await DatabaseManager.getInstanceByEventId(eventId);
  const clock = await readEventClock(eventId, store.getState());
  const saved = changes.flatMap(({ kind, id }) => {
    if (kind === 'Timeslot') return database.object(kind, id) ?? [];
    return kind === 'Appointment' ? (database.object(kind, id) ?? []) : [];
  });
  for (const item of saved)
    if ('isFavorite' in item ? item.isFavorite : !item.deleted)
      await store.dispatch(addReminder({ ...copyOf(item), event: eventId }, false, clock));
}

async function restore(eventId: string, things: Thing[], isWanted: () => boolean): Promise<void> {
  const changes = things.map(({ eventId: _, ...change }): UnsentChange => change);
  const database = await DatabaseManager.getInstanceByEventId(eventId);
  if (!isWanted()) return;
  store.dispatch(changedHere({ eventId }));
  const restored = restoreChanges(database, changes);
  await database.saved();
  store.dispatch(personalDataReceived());
  await remind(eventId, restored).catch(() => undefined);
}

const report = (error: unknown) =>
  ErrorService.handleDBError({ error, context: 'Find unsent changes' });

async function findIn(eventId: string): Promise<Record<string, Thing>> {
  // One that can't be read has been reported, and must not keep anybody signed in.
  const database = await DatabaseManager.getInstanceByEventId(eventId).catch(() => undefined);
  const changes = database ? findUnsentChanges(database, report) : [];
  if (changes.length) store.dispatch(changedHere({ eventId }));
  const named = changes.map((change): [string, Thing] => [
    `${eventId}/${change.kind}/${change.id}`,
    { ...change, eventId },
  ]);
  return Object.fromEntries(named);
}

/** Saved sessions and all else that the personal sync brings to the backend. */
export const personalChanges: UnsentKind = {
  name: 'personal',
  async find() {
    const found = await Promise.all(getInstalledEventIds(store.getState()).map(findIn));
    return Object.assign({}, ...found);
  },
  async send() {
    const installed = getInstalledEventIds(store.getState());
    const due = getEventsToSync(store.getState()).filter((id) => installed.includes(id));
    await Promise.all(due.map(syncEvent));
  },
  async giveBack(things) {
    const isWanted = rememberMember();
    const installed = getInstalledEventIds(store.getState());
    const waiting: Things = {};
    const byEvent: Record<string, Record<string, Thing>> = {};
    for (const [name, thing] of Object.entries(things) as [string, Thing][])
      (byEvent[thing.eventId] ??= {})[name] = thing;
    for (const [eventId, ofEvent] of Object.entries(byEvent)) {
      const keep = () => void Object.assign(waiting, ofEvent);
      if (!installed.includes(eventId)) keep();
      // One that can't be read or written must not keep back those of the others.
      else await restore(eventId, Object.values(ofEvent), isWanted).catch(keep);
      // Whoever has left meanwhile finds all of it at their next sign-in.
      if (!isWanted()) return things;
    }
    return waiting;
  },
};

/** Short: whoever removes an event looks on. */
const LAST_SYNC_TIME = 5000;

const nothingLeft = async () => undefined;

/**
 * Before an event leaves the device. What can't be sent waits until it is installed again. A full disk
 * takes it only once the event has gone: answers what to call then.
 */
export async function saveFromRemoval(eventId: string): Promise<() => Promise<void>> {
  const member = getDataOwner(store.getState());
  if (member === undefined || !Object.keys(await findIn(eventId)).length) return nothingLeft;
  await answerBy(Date.now() + LAST_SYNC_TIME, syncEvent(eventId));
  const unsent = await findIn(eventId);
  const keep = () => keepThings(member, personalChanges.name, unsent);
  return keep().then(
    () => nothingLeft,
    () => keep,
  );
}
