/*
 * Runs meetings through a store, the device database and a demo backend: they are set up, moved,
 * called off, accepted and declined, partly with failing requests or no network. Each test starts
 * with a new store, an emptied database and a signed-in member. A listener on the dialog queue
 * answers alerts from `answers` and notes them in `asked`, so that a save with questions can run
 * to its end. Since rooms, notices and removals may follow only after a call has returned, many
 * expectations are polled.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import * as ExpoCalendar from 'expo-calendar';
import * as Network from 'expo-network';

import type { AppStore } from '../app/store';
import { clearAllPersonalData } from '../auth/clearAllPersonalData';
import { getUserJid } from '../app/chatAddresses';
import { readNotice } from '../chat/appointmentNotice';
import { receivePrivateMessage } from '../chat/connection/incomingActions';
import { DatabaseManager } from '../content/DatabaseManager';
import { INSTALL_EVENT, setEventInfo } from '../content/eventConfigurationState';
import { syncEverything } from '../personal/sync/syncActions';
import type { Dialog } from '../platform/dialogs/dialogQueue';
import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { acceptAppointment, declineAppointment, deleteAppointment } from './appointmentActions';
import {
  getAllAppointmentsWithUser,
  loadAppointmentDetails,
  withOwnRecord,
} from './details/appointmentDetails';
import { receiveAcceptedMeetings } from './invitations';
import { saveAppointment, type AppointmentRecord } from './saveAppointment';

runDemoServer();

const EVENT = 'meetings-event';
/**
 * Inés is the member signed in, Tomás the usual other one. The backend holds these ids as numbers,
 * while the device keeps `buddyId` as a string.
 */
const INES = 4711;
const TOMAS = 4712;
const HOUR = 3_600_000;

/**
 * The module's own types know neither of the two, hence the way over `unknown`: `entries` is what
 * stands in the test calendar, `setAccess` sets its permission.
 */
const { entries, setAccess } = ExpoCalendar as unknown as {
  entries: Map<string, { startDate: Date }>;
  setAccess(status: string): void;
};

/**
 * Counts from the moment of the call, so that meetings lie ahead on whatever day the tests run.
 * Two calls with the same number may differ by milliseconds.
 */
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();

const lunch = {
  id: 'ap-1',
  title: 'Lunch',
  start: inHours(24),
  end: inHours(25),
  location: 'Terrace',
  description: '',
  isVirtual: false,
  buddyId: String(TOMAS),
};

const { setNetworkState } = Network as unknown as { setNetworkState(state: object): void };
const setOnline = (isConnected: boolean) =>
  setNetworkState({ type: 'WIFI', isConnected, isInternetReachable: isConnected });

let store: AppStore;
/** Titles of the dialogs that came up. */
let asked: string[];
/** What the member answers to a question, by its title. */
let answers: Record<string, string>;

/**
 * Empty for another kind of dialog and for an alert without a title.
 */
const questionOf = (dialog: Dialog) => (dialog.kind === 'alert' && dialog.title) || '';

/**
 * Takes the first dialog only, and leaves it in the queue if it isn't an alert. An alert without a
 * title is noted by its message.
 */
function answerDialog() {
  const dialog = dialogQueue.first();
  if (dialog?.kind !== 'alert') return;
  dialogQueue.remove(dialog.id);
  asked.push(questionOf(dialog) || dialog.message!);
  const wanted = answers[dialog.title];
  // A title that `answers` doesn't list gets the last button. "Add to calendar" finds "Add"; with
  // no buttons at all nothing is pressed.
  (dialog.buttons.find(({ text }) => text === wanted) ?? dialog.buttons.at(-1))?.onPress?.();
}

// Put off to a microtask, so that the code which queued the dialog finishes before it is answered.
// Subscribed once for all tests: `asked` and `answers` are read when a dialog comes, and so are
// those of the running test.
dialogQueue.subscribe(() => queueMicrotask(answerDialog));

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  asked = [];
  answers = { 'Add to calendar': 'Add', 'Edit appointment': 'Resend' };
  entries.clear();
  setAccess('granted');
  // Comes before `getInstance` below, which is to open the database of this event.
  await DatabaseManager.setEventId(EVENT);
  store.dispatch(setEventInfo({ id: EVENT, name: 'Dunes' }));
  store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: EVENT }));
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    // What an earlier test has stored would otherwise count as this one's.
    database.removeAll();
    // A meeting with a guest can't be saved without this type; one of the tests removes it to show
    // that.
    const type = { singular: 'appointment', plural: 'Meetings', target: 'Timeslot' };
    database.create('Type', { id: 'type', event: EVENT, ...type });
  });
  await signIn();
});

/**
 * With the same id a further save edits the meeting, with another id it sets up a new one.
 */
const save = (changes: Partial<AppointmentRecord> = {}) =>
  store.dispatch(saveAppointment({ ...lunch, ...changes }));

const onDevice = async (id = lunch.id) =>
  (await DatabaseManager.getInstance()).object('Appointment', id);

type Kept = { id: number; reference: string; deleted?: boolean; name: string; buddyId: number };
const onServer = async () => (await demo.state()).meetings as Kept[];
/**
 * Pairs of meeting id and room. Ids such as "ap-1" keep the order in which they were added, which
 * `at(-1)` and `slice(3)` below rely on.
 */
const rooms = async () =>
  Object.entries((await demo.state()).virtualSessions as Record<string, object>);

const reminders = () => store.getState().notification.reminders.map(({ timeslotId }) => timeslotId);

test('a meeting stands on the device, at the backend and in the calendar, also once it has moved', async () => {
  await save();
  expect(await onServer()).toMatchObject([{ id: 1, reference: 'ap-1', buddyId: TOMAS }]);
  expect(await onDevice()).toMatchObject({ pravikId: '1', event: EVENT, kind: 'Appointment' });
  expect(reminders()).toEqual(['ap-1']);
  expect([...entries.values()]).toMatchObject([{ startDate: new Date(lunch.start) }]);

  await save({ start: inHours(30), end: inHours(31) });
  const [{ startDate }] = [...entries.values()];
  // The meeting went from 24 to 30 hours ahead. The bound is 29, because another `inHours(30)`
  // would read a later clock and not match exactly.
  expect(startDate.getTime()).toBeGreaterThan(Date.parse(inHours(29)));
  // The second save asks whether to tell the guest, but not again about the calendar.
  expect(asked).toEqual(['Add to calendar', 'Edit appointment']);
  expect(reminders()).toEqual(['ap-1']);
});

test('whatever fails, the meeting stays, and the rest goes on', async () => {
  // Once only: the request that is made up for later gets through.
  const fail = (path: string) => demo.misbehave({ path, how: 'status', status: 500, times: 1 });
  await fail('/api/entities/appointments');
  setAccess('denied');
  await save({ isVirtual: true });
  // Without the backend's answer there is no `pravikId`, and without permission no calendar entry,
  // yet the meeting itself is kept.
  expect(await onDevice()).toMatchObject({ title: 'Lunch', pravikId: null, calendarEventId: null });
  expect(asked).toEqual(['Add to calendar', expect.stringContaining('permissions')]);
  // The personal sync that follows makes up for it: the guest hears of it, and it has its room.
  await waitUntil(async () => store.getState().talk.outgoing.length > 0);
  expect(readNotice(store.getState().talk.outgoing[0].text)?.data).toMatchObject({
    ...{ id: 'ap-1', pravikId: 1, name: 'Lunch', action: 'scheduled', to: TOMAS },
  });
  // An array has to match in length too, so nobody may be listed twice.
  const room = ['ap-1', { VirtualEventUsers: [{ UserId: INES }, { UserId: TOMAS }] }];
  expect(await rooms()).toMatchObject([room]);

  // So it does when only the room is lost, or its guest.
  const lost = ['virtualEventSession', 'invites/appointments'];
  for (const [index, path] of lost.entries()) {
    await fail(`/api/entities/${path}`);
    const id = `ap-${path}`;
    await save({ id, isVirtual: true });
    // The meeting itself got through, though its room or guest didn't. "ap-1" holds number 1 at
    // the backend, so index 0 expects "2" and index 1 expects "3".
    expect(await onDevice(id)).toMatchObject({ pravikId: String(index + 2) });
    await waitFor(async () => expect((await rooms()).at(-1)).toMatchObject([id, room[1]]));
  }

  await save({ id: 'ap-3', isVirtual: true });
  await save({ id: 'ap-3', isVirtual: true, title: 'Long lunch' });
  // Three rooms exist before "ap-3", so what follows them must be one single room, though the
  // meeting was saved twice.
  expect((await rooms()).slice(3)).toMatchObject([['ap-3', room[1]]]);

  // First known to the backend without a room; the save that opens one is then the one to fail.
  await save({ id: 'ap-4' });
  await fail('/api/entities/appointments');
  await save({ id: 'ap-4', isVirtual: true });
  await waitFor(async () => expect((await rooms()).at(-1)).toMatchObject(['ap-4', room[1]]));
});

test('a video room that the backend refuses is not asked for with each sync', async () => {
  const path = 'entities/virtualEventSession';
  await demo.misbehave({ path, method: 'POST', how: 'status', status: 403 });
  await save({ isVirtual: true });
  for (let times = 0; times < 2; times++)
    await store.dispatch(syncEverything({ event: { id: EVENT } }));
  const asked = (await demo.requests()).filter((one) => one.path.includes(path));
  // One save and two syncs together may make just this one request. A repeated one would lengthen
  // the list and fail the match.
  expect(asked).toMatchObject([{ method: 'POST', status: 403 }]);
});

test('in an event that has no appointments nobody is invited in vain', async () => {
  const database = await DatabaseManager.getInstance();
  database.write(() => database.remove('Type', 'type'));
  await expect(save()).rejects.toThrow();
  // The refused save must leave nothing behind on the device.
  expect(await onDevice()).toBeNull();
  // Without a guest the missing type doesn't matter.
  await save({ buddyId: null });
  expect(await onDevice()).toMatchObject({ title: 'Lunch' });
});

test('a video room that opens, or another guest for it, waits for the network', async () => {
  await save();
  // The first round opens the room for Tomás, the second gives the same meeting to guest 4713.
  // Both are saved offline and reach the backend with the sync.
  for (const changes of [{}, { buddyId: '4713' }]) {
    setOnline(false);
    await save({ isVirtual: true, ...changes });
    setOnline(true);
    await store.dispatch(syncEverything({ event: { id: EVENT } }));
    const guest = { UserId: Number(changes.buddyId ?? TOMAS), role: 'virtualRoomParticipant' };
    // Leaves the order open, and whether an earlier guest is still listed. The outer array still
    // demands a single room.
    const users = expect.arrayContaining([
      expect.objectContaining({ UserId: INES, role: 'virtualRoomHost' }),
      expect.objectContaining(guest),
    ]);
    await waitFor(async () =>
      expect(await rooms()).toMatchObject([['ap-1', { VirtualEventUsers: users }]]),
    );
  }
});

/** What the member's guests are told of. */
const actions = () =>
  store.getState().talk.outgoing.map(({ text }) => readNotice(text)?.data.action);

test('a guest hears what has become of a meeting though the network was gone', async () => {
  const gone = { path: '/api/entities/appointments', how: 'cutConnection', times: 1 };
  await save();
  // Each notice is awaited before the next change, so that the order compared at the end is that
  // of the changes.
  await waitUntil(async () => actions().length === 1);
  await demo.misbehave(gone);
  await save({ start: inHours(30), end: inHours(31) });
  await waitUntil(async () => actions().length === 2);
  // The earlier cut was good for one request only, so it is set again. `tellDeletion` sends its
  // notice in `finally`, which a failed cancellation reaches as well.
  await demo.misbehave(gone);
  await store.dispatch(deleteAppointment({ id: 'ap-1', pravikId: '1' }));
  await waitUntil(async () => actions().length === 3);
  expect(actions()).toEqual(['scheduled', 'updated', 'deleted']);
  // Until a sync has told the backend, the record stays on the device, marked as deleted.
  await waitUntil(async () => !(await onDevice()));
});

/**
 * Tests further up may use this, since their bodies run only after the whole module has been
 * evaluated.
 */
const waitUntil = (test: () => Promise<boolean>) =>
  waitFor(async () => expect(await test()).toBe(true));

test('a meeting moved on another device is not moved back', async () => {
  await save();
  const [known] = await onServer();
  // The backend counts in seconds, the device keeps ISO strings: 1804248000 is
  // 2027-03-05T12:00:00Z.
  const moved = { contentLocation: 'Pier', buddyId: null, start: 1804248000, end: 1804251600 };
  await demo.has({ meetings: [{ ...known, ...moved }] });
  await store.dispatch(syncEverything({ event: { id: EVENT } }));
  // The sync must not have sent the device's older place, guest and time.
  expect(await onServer()).toMatchObject([moved]);
  expect(await onDevice()).toMatchObject({
    ...{ location: 'Pier', buddyId: null, start: '2027-03-05T12:00:00.000Z' },
  });

  // An answer that leaves it out means that it is gone; one that was never sent is not.
  const database = await DatabaseManager.getInstance();
  // Written straight into the database and without a `pravikId`, as a meeting the backend has
  // never heard of.
  database.write(() => database.create('Appointment', { id: 'some-day', title: 'Walk' }));
  await demo.has({ meetings: [{ ...known, id: 9, reference: 'ap-9' }] });
  await store.dispatch(syncEverything({ event: { id: EVENT } }));
  const ids = database.objects('Appointment').map(({ id }) => id);
  // "ap-1" is missing from the answer and goes, "ap-9" is new and comes, "some-day" stays.
  expect(ids.sort()).toEqual(['ap-9', 'some-day']);
});

test('a meeting called off leaves the device and its calendar, and the other one', async () => {
  await save();
  // The delay keeps the cancellation on its way, so that the state in between can be seen: deleted
  // on the device, still there at the backend.
  await demo.misbehave({ path: '/cancel/', delay: 300, times: 1 });
  await store.dispatch(deleteAppointment({ id: 'ap-1', pravikId: '1' }));
  expect(await onDevice()).toMatchObject({ deleted: true });
  expect(await onServer()).toMatchObject([{ reference: 'ap-1' }]);
  expect(reminders()).toEqual([]);
  // With the notice the guest's app asks the backend.
  await waitUntil(async () => actions().includes('deleted'));
  // Read as soon as the notice is out. Were it sent before the cancellation had ended, the guest's
  // app could still find the meeting standing.
  expect(await onServer()).toMatchObject([{ reference: 'ap-1', deleted: true }]);
  await waitUntil(async () => !(await onDevice()));
  expect(entries.size).toBe(0);
});

test('an old notice of a meeting doesn’t tell how it is now, also while the backend is silent', async () => {
  await save();
  const notice = { id: 'ap-1', event: EVENT, name: 'Tea', location: 'Cellar', creator: INES };
  const participants = [INES, 4713].map((id) => ({ id, name: '' }));
  // The notice speaks of tea in the cellar and of guest 4713. The device's own record wins, and
  // the participants are dropped with the rest.
  expect(await withOwnRecord({ ...notice, participants })).toMatchObject({
    ...{ title: 'Lunch', location: 'Terrace', buddyId: String(TOMAS), participants: undefined },
  });
  const elsewhere = { ...notice, event: 'other' };
  // A notice from another event comes back as the very same object.
  expect(await withOwnRecord(elsewhere)).toBe(elsewhere);
});

/**
 * As the backend holds it: Tomás invites Inés, and nobody has answered yet. Times are whole
 * seconds, so milliseconds are cut off.
 */
const invitation = {
  ...{ id: 7, reference: 'ap-7', UserId: TOMAS, buddyId: INES, ownerId: EVENT, name: 'Walk' },
  ...{
    start: Math.floor(Date.parse(lunch.start) / 1000),
    end: Math.floor(Date.parse(lunch.end) / 1000),
  },
  contentLocation: 'Pier',
};

test('an accepted invitation follows what its organiser does with it', async () => {
  await demo.has({ meetings: [invitation] });
  // What a chat says of a meeting does not count.
  const notice = { pravikId: 7, id: 'ap-1', creator: 1, start: 1, location: 'Cellar' };
  // Only `pravikId` 7 is right in this notice. Id, creator, start and place contradict the
  // backend, and none of them may show up in the details.
  const details = await store.dispatch(loadAppointmentDetails({ appointment: notice }));
  expect(details).toMatchObject({
    ...{ id: 'ap-7', title: 'Walk', location: 'Pier', creator: TOMAS, status: 0 },
    start: new Date(invitation.start * 1000).toISOString(),
    participants: [{ name: 'Tomás Keane', subNameList: 'Organiser' }, { name: 'Inés Moreau' }],
  });

  await store.dispatch(acceptAppointment(notice));
  // For the one who accepts, `buddyId` is the organiser: 4712, not her own id.
  expect(await onDevice('ap-7')).toMatchObject({ accepted: true, buddyId: '4712', title: 'Walk' });
  expect(reminders()).toEqual(['ap-7']);
  expect(await store.dispatch(getAllAppointmentsWithUser(TOMAS))).toMatchObject([{ status: 1 }]);

  // False while the backend has nothing new, true once the place has changed.
  expect(await receiveAcceptedMeetings()).toBe(false);
  await demo.has({ meetings: [{ ...invitation, status: 1, contentLocation: 'Beach' }] });
  expect(await receiveAcceptedMeetings()).toBe(true);
  expect(await onDevice('ap-7')).toMatchObject({ location: 'Beach' });
  await demo.has({ meetings: [{ ...invitation, status: 1, deleted: true }] });
  // At the latest when its notice comes.
  const text = JSON.stringify({ type: 'appointment', data: { event: EVENT, action: 'deleted' } });
  const message = { txt: text, id: 1, timestamp: '1', nick: String(TOMAS), participant: TOMAS };
  const conversation = { id: TOMAS, jid: getUserJid(TOMAS) };
  store.dispatch(
    receivePrivateMessage({ conversation, message: { ...message, created_at: lunch.start } }),
  );
  await waitUntil(async () => !(await onDevice('ap-7')));
});

test('who accepts an invitation while another event is open tells of the right one', async () => {
  await demo.has({ meetings: [invitation] });
  store.dispatch(setEventInfo({ id: 'other', name: 'Other' }));
  await store.dispatch(acceptAppointment({ pravikId: 7 }));
  await waitUntil(async () => store.getState().talk.outgoing.length > 0);
  const { data } = readNotice(store.getState().talk.outgoing[0].text)!;
  expect(data).toMatchObject({ action: 'accepted', event: EVENT });
  // The open event's name would be the wrong one, so `sendChatNotification` leaves it out when the
  // ids differ.
  expect(data.eventName).toBeUndefined();
});

test('an invitation whose member signs out before the answer stays with nobody', async () => {
  await demo.has({ meetings: [invitation] });
  await demo.misbehave({ path: '/accept', delay: 300, times: 1 });
  // Not awaited yet: the sign-out has to fall into the 300 milliseconds in which the answer is on
  // its way.
  const answered = store.dispatch(acceptAppointment({ pravikId: 7 }));
  await clearAllPersonalData([EVENT]);
  await answered;
  expect(await onDevice('ap-7')).toBeNull();
  // `rememberMember` was asked before the first request, so the late answer is neither stored nor
  // told to the organiser.
  expect(store.getState().talk.outgoing).toEqual([]);
});

test('who declines an invitation accepted before no longer has it', async () => {
  await demo.has({ meetings: [invitation] });
  await store.dispatch(acceptAppointment({ pravikId: 7 }));
  await demo.misbehave({ path: '/decline', how: 'status', status: 500, times: 1 });
  await expect(store.dispatch(declineAppointment({ pravikId: 7 }))).rejects.toBeDefined();
  // The failed request throws before anything is removed, so device and backend still agree. The
  // failure is used up, and the second attempt gets through.
  expect(await onDevice('ap-7')).not.toBeNull();
  await store.dispatch(declineAppointment({ pravikId: 7 }));
  expect([await onDevice('ap-7'), reminders()]).toEqual([null, []]);
});
