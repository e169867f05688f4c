/*
 * Sends a member's unsent changes of one event to the backend and takes over what the answer
 * brings. `syncEverything` marks the event as due and, with a sign-in, queues a run under a key of
 * member and event. A run joins waiting notes, reads what is unsent, posts it, marks it as sent
 * and only then applies the answer. `readAt` and `isWanted` travel through all of it: the one
 * protects later changes, the other stops work for a member who has left. `heard` carries over
 * between runs which answers the device has taken in.
 */
import { ErrorService } from '../../app/ErrorService';
import { hasInternetConnection } from '../../app/requests/callApi';
import { failureText } from '../../app/requests/failureText';
import { loadAtLast } from '../../platform/services/codeFiles';
import type { EventDatabase } from '../../content/schemas';
import { store, type AppThunk } from '../../app/store';
import { getCurrentUser, getIsAuthenticated } from '../../auth/authState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { loadIsGamificationEnabled } from '../../gamification/gamificationActions';
import type { LateSave } from '../../meetings/appointmentsToSync';
import { receiveAcceptedMeetings } from '../../meetings/invitations';
import { getFullProfile } from '../../profile/profileActions';
import { syncTimezoneChoice } from '../../profile/userSettingsActions';
import type { Favorite } from '../favorites';
import { handleReminder } from '../../reminders/handleReminder';
import {
  allSent,
  changedHere,
  getEventsToSync,
  personalDataReceived,
  SYNC_EVERYTHING,
} from '../personalState';
import { applyAnswer } from './applyAnswer';
import { applyMeetings, noteWhenSent } from './applyMeetings';
import { rememberMember } from '../../auth/awaitedAnswers';
import { joinWaitingNotes } from './joinWaitingNotes';
import { personalApi, type SyncAllResponse } from './personalApi';
import {
  buildSyncRequest,
  getOutsideLogin,
  type SyncAllRequest,
  type SyncedEvent,
} from './syncRequest';
import { takeTurns } from './takeTurns';
import { findUnsentChanges, markAsSent } from './unsentChanges';
import { whenOnline } from '../../app/requests/whenOnline';

type SyncOptions = {
  event: SyncedEvent;
  /** Only send: the answer changes nothing on the device. */
  skipRealmUpdate?: boolean;
  /** Nobody waits for it on the screen. */
  silentMode?: boolean;
};

type Sync = Required<SyncOptions>;

type Exchange = {
  request: SyncAllRequest;
  answer: SyncAllResponse;
  readAt: number;
  isWanted: () => boolean;
};

/** Copies of sessions take their time: a long list of them must not hold up the screen. */
async function handleReminders(items: Favorite[], isWanted: () => boolean): Promise<void> {
  // With 45 items this makes batches of 20, 20 and 5, and asks before each whether the event and
  // the member are still the same.
  for (let from = 0; from < items.length && isWanted(); from += 20) {
    items.slice(from, from + 20).forEach(handleReminder);
    await new Promise((resolve) => setTimeout(resolve, 0));
  }
}

/**
 * Reminders and queries know only the open event: another one's answer comes again with it.
 * Answers whether it was taken over.
 */
async function takeOver({ request, answer, readAt, isWanted }: Exchange): Promise<boolean> {
  const { eventId } = request;
  // Asked again after the awaits, as each of them gives the member time to open another event or
  // to sign out.
  const isWantedHere = () => isWanted() && DatabaseManager.getCurrentRealmId() === eventId;
  const database = await DatabaseManager.getInstanceByEventId(eventId);
  if (!isWantedHere()) return false;
  const { hasChanges, favorites } = applyAnswer(database, answer, eventId, readAt);
  if (hasChanges) store.dispatch(personalDataReceived());
  await handleReminders(favorites, isWantedHere);
  const ownId = getCurrentUser(store.getState()).id;
  const meetings = { database, request, answer, readAt, ownId, isWanted: isWantedHere };
  // Throws when a meeting could not be fetched, after the others are stored. The sync then counts
  // as failed, and `heard` loses its entry.
  if (await applyMeetings(meetings)) store.dispatch(personalDataReceived());
  if (isWantedHere() && (await receiveAcceptedMeetings())) store.dispatch(personalDataReceived());
  await database.saved();
  return true;
}

async function finishMeetings(...saved: [EventDatabase, LateSave[]]): Promise<void> {
  // Taken before the code loads, so that a change of member during the load is noticed.
  const isWanted = rememberMember();
  const { finishLateSaves } = await loadAtLast(() => import('../../meetings/saveAppointment'));
  if (isWanted()) await store.dispatch(finishLateSaves(...saved));
}

type Heard = { at: number; isWanted: () => boolean };

/** By event: when the member's device last took over what others had sent, until a sync fails. */
const heard = new Map<string, Heard>();

/**
 * Infinity makes every unsent note a waiting one, so `joinWaitingNotes` asks first. With 1000 as
 * the time, a note of 800 waits and one of 1500 does not.
 */
function getHeardAt(eventId: string): number {
  const last = heard.get(eventId);
  return last?.isWanted() ? last.at : Infinity;
}

async function exchange({ event, skipRealmUpdate, silentMode }: Sync): Promise<void> {
  const isWanted = rememberMember();
  const database = await DatabaseManager.getInstanceByEventId(event.id);
  if (!isWanted()) return;
  if (await joinWaitingNotes(database, event, getHeardAt(event.id), isWanted))
    store.dispatch(personalDataReceived());
  if (!isWanted()) return;
  // From here to `noteWhenSent` nothing is awaited, so the time, the changes and the request all
  // describe the same state. An await in between could let a change be marked as sent that never
  // went out.
  const readAt = Date.now();
  const changes = findUnsentChanges(database);
  const request = { ...buildSyncRequest(database, event), ...getOutsideLogin(store.getState()) };
  store.dispatch(SYNC_EVERYTHING.REQUEST({ silentMode }));
  void store.dispatch(loadIsGamificationEnabled());
  void store.dispatch(getFullProfile(true));
  if (!skipRealmUpdate) void store.dispatch(syncTimezoneChoice(event.id));
  const noteSent = noteWhenSent(database, request.appointments);
  const answer = await personalApi.syncAll({ data: request });
  // Must come before `takeOver`: what still counts as unsent refuses the answer, so the rows just
  // sent would not take what it says about them.
  if (isWanted()) {
    const saved = noteSent(answer.appointments);
    if (saved.length) void finishMeetings(database, saved).catch(() => undefined);
    markAsSent(database, changes);
  }
  if (!skipRealmUpdate && (await takeOver({ request, answer, readAt, isWanted })))
    heard.set(event.id, { at: readAt, isWanted });
  // Looks again, as something may have been written during the request. The event then stays due.
  if (!findUnsentChanges(database).length) store.dispatch(allSent({ eventId: event.id }));
  store.dispatch(SYNC_EVERYTHING.SUCCESS());
}

/** Never fails: what was not sent stays on the device, and goes out with the next one. */
async function sync(options: Sync): Promise<void> {
  try {
    await DatabaseManager.keepOpen(options.event.id, () => exchange(options));
  } catch (error) {
    // The backend may have taken the request although its answer was lost, so the next sync has to
    // ask before it sends notes.
    heard.delete(options.event.id);
    ErrorService.handleApiError({ error, context: 'SYNCING' });
    store.dispatch(SYNC_EVERYTHING.FAILURE({ error: failureText(error) }));
    if (await hasInternetConnection()) return;
    const { event } = options;
    // Runs with the defaults: silent, and taking over the answer even if the failed sync was only
    // to send.
    whenOnline(event.id, () => void store.dispatch(syncEverything({ event })));
  }
}

/**
 * Two syncs become one that does the work of both: a send-only one and a full one make a full one,
 * and it is silent only if both were.
 */
const syncInTurn = takeTurns(sync, (one, other) => ({
  event: other.event,
  skipRealmUpdate: one.skipRealmUpdate && other.skipRealmUpdate,
  silentMode: one.silentMode && other.silentMode,
}));

/** Brings a member's own data of an event to the backend, and what other devices did back. */
export const syncEverything =
  ({ event, skipRealmUpdate = false, silentMode = true }: SyncOptions): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!event.id) return;
    const state = getState();
    // Without a sign-in, too: it goes out with the next one.
    if (!getEventsToSync(state).includes(event.id)) dispatch(changedHere({ eventId: event.id }));
    if (!getIsAuthenticated(state)) return;
    // The member's id keeps the sync of whoever signs in next from being merged with one of the
    // member before.
    const key = `${getCurrentUser(state).id}/${event.id}`;
    await syncInTurn(key, { event, skipRealmUpdate, silentMode });
  };
