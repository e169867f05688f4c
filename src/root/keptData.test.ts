/*
 * Makes one thing of each kind while the device is offline, ends the session in some way, and
 * checks what is left on the device and at the demo server. `KINDS` says how a thing is made and
 * found, `ENDINGS` how the session ends, and the tests combine each ending with who signs in next.
 * They share `device`, which an ending may replace by a restarted one, and `folder`, which holds
 * the device's files across restarts.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import { mkdtempSync, rmSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';

import { getUserJid } from '../app/chatAddresses';
import { convertItemToNote } from '../personal/notes';
import { startDevice, type Device } from './testing/startDevice';

// Whatever a member makes is at the backend, or on their device and on its way, or they gave it up.

runDemoServer();

const EVENT = 'kept-event';
const INES = { id: 4711, email: 'ines.moreau@orvane.example.org', password: 'Tideline27' };
const TOMAS = { id: 4712, email: 'tomas.keane@orvane.example.org', password: 'Tideline27' };

/**
 * An entry marked `gone` is still listed at the server, but counts as not sent.
 */
type Kept = { gone?: boolean };
type Server = {
  personal: Record<string, Record<string, Record<string, Kept>> | undefined>;
  meetings: { reference: string }[];
  eventSettings: Record<string, { useLocalTimezone?: boolean } | undefined>;
  wall: { message: string }[];
};

/**
 * One sort of thing that a member can make: `make` creates it on the device, `isHere` looks for it
 * there, and `isSent` looks for it in the server's state.
 */
type Kind = {
  make: (device: Device) => Promise<unknown>;
  isHere: (device: Device) => Promise<boolean> | boolean;
  isSent: (server: Server) => Promise<boolean> | boolean;
};

const database = ({ DatabaseManager }: Device) => DatabaseManager.getInstanceByEventId(EVENT);
/**
 * The server keeps personal lists by member and event, here under `4711/kept-event`. The key is
 * that of Ines, so an entry that landed with another member does not count.
 */
const isSentIn = (list: string, id: string) => (server: Server) => {
  const kept = server.personal[`${INES.id}/${EVENT}`]?.[list]?.[id];
  return !!kept && !kept.gone;
};
const now = () => ({ timestamp: new Date().toISOString(), lastUpdate: Date.now() });
const meeting = { id: 'lunch', title: 'Lunch', event: EVENT, kind: 'Appointment' };
const times = { start: '2027-03-05T12:00:00.000Z', end: '2027-03-05T13:00:00.000Z' };

/** As it is while it is sent. */
const post = {
  ...{ unique: 'A1798873501485', eventId: EVENT, message: 'Who saw the seals?' },
  ...{ image: null, seen: [] },
};

const KINDS: Record<string, Kind> = {
  'a saved session': {
    make: ({ store, toggleFavoriteItem }) =>
      store.dispatch(toggleFavoriteItem({ item: { id: 'tides', kind: 'Timeslot' } })),
    isHere: async (device) => !!(await database(device)).object('Timeslot', 'tides')?.isFavorite,
    isSent: isSentIn('favorites', 'tides'),
  },
  'a check-in': {
    make: ({ store, toggleCheckinItem }) =>
      store.dispatch(toggleCheckinItem({ item: { id: 'dunes', kind: 'Timeslot' } })),
    isHere: async (device) => !!(await database(device)).object('Timeslot', 'dunes')?.isCheckin,
    isSent: isSentIn('checkins', 'dunes'),
  },
  'a note': {
    make: ({ saveNote }) =>
      saveNote(convertItemToNote({ id: 'tides', kind: 'Timeslot', event: EVENT }, 'Boots', true)),
    isHere: async (device) =>
      (await database(device)).object('Notes', 'tides')?.content === 'Boots',
    isSent: isSentIn('notes', 'tides'),
  },
  'a rating': {
    // The later `lastUpdate` replaces the number from `now()` with a text.
    make: ({ setRating }) =>
      setRating({ objectId: 'tides', rate: 4, ...now(), lastUpdate: String(Date.now()) }),
    isHere: async (device) => (await database(device)).object('Rating', 'tides')?.rate === 4,
    isSent: isSentIn('ratings', 'tides'),
  },
  'a meeting': {
    // Written straight into the event's database, with no action dispatched. The server lists it
    // with the device's id as its `reference`.
    make: async (device) =>
      (await database(device)).create('Appointment', { ...meeting, ...times, ...now() }),
    isHere: async (device) => !!(await database(device)).object('Appointment', meeting.id),
    isSent: ({ meetings }) => meetings.some(({ reference }) => reference === meeting.id),
  },
  'a post': {
    make: async ({ store, entrySent, sendLeftEntries }) => {
      store.dispatch(entrySent(post));
      await store.dispatch(sendLeftEntries());
    },
    // A post may still be a draft or already be in the feed, and either will do. Posts of others
    // in the feed are left out, so a stranger's post with the same words would not count.
    isHere: ({ store, getIsMine }) => {
      const { socialFeed, wallDrafts } = store.getState();
      const own = Object.values(socialFeed.posts).filter((one) => getIsMine(store.getState(), one));
      return [...wallDrafts.entries, ...own].some(({ message }) => message === post.message);
    },
    isSent: ({ wall }) => wall.some(({ message }) => message === post.message),
  },
  'a time zone': {
    make: async ({ store, storeTimezoneSettings }) =>
      store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: true })),
    isHere: ({ store, getEventUi }) => !!getEventUi(store.getState(), EVENT).useLocalTimezone,
    isSent: ({ eventSettings }) => !!eventSettings[`${INES.id}/${EVENT}`]?.useLocalTimezone,
  },
  'a chat message': {
    // Not awaited: the device is offline, and waiting for the message to go out would hold up the
    // making of the other kinds.
    make: ({ store, sendPrivateMessage }) => {
      const conversation = { id: 4713, jid: getUserJid(4713) };
      // It is tried for a while.
      void store.dispatch(sendPrivateMessage({ conversation, message: 'At the pier?' }));
      return Promise.resolve();
    },
    // A message waits in `outgoing` as `text` and stands among `messages` as `txt`, so both are
    // searched.
    isHere: ({ store }) => {
      const { outgoing, messages } = store.getState().talk;
      return [
        ...outgoing.map(({ text }) => text),
        ...Object.values(messages).map(({ txt }) => txt),
      ].includes('At the pier?');
    },
    // The chat has its own record of what it received, apart from the state passed to the other
    // kinds. The sender must be Ines.
    isSent: async () => {
      const stanzas = await demo.chat.received();
      return stanzas.some(
        ({ userId, stanza }) => userId === INES.id && stanza.includes('At the pier?'),
      );
    },
  },
};

const ALL = Object.keys(KINDS);

/** The kinds that pass the test. */
async function which(test: (kind: Kind) => Promise<boolean> | boolean): Promise<string[]> {
  // The checks run side by side, but the names are picked by index and so keep the order of `ALL`.
  // That lets the tests compare whole lists with `toEqual`.
  const found = await Promise.all(ALL.map((name) => test(KINDS[name])));
  return ALL.filter((_, index) => found[index]);
}

const here = (device: Device) => which(({ isHere }) => isHere(device));
async function sent() {
  const server = (await demo.state()) as unknown as Server;
  return which(({ isSent }) => isSent(server));
}

let folder: string;

/** As the app's start does, and its chat. */
async function start(after: Device | 'nothing'): Promise<Device> {
  const device = await startDevice(folder, [EVENT], { after });
  const { store, TalkManager } = device;
  // A clearing that the last run left unfinished is completed first, before sending is set up and
  // the chat follows the sign-in.
  await store.dispatch(device.finishClearing());
  device.sendWithSignIn(store);
  let user: object | undefined;
  // Called after every action, so it compares the user with the last one seen and acts only on a
  // change. Nobody signed in at the start equals the initial undefined, and nothing happens.
  const followChat = () => {
    const { isAuthenticated, userData } = store.getState().auth;
    const next = isAuthenticated ? userData : undefined;
    if (next === user) return;
    user = next;
    void (next ? store.dispatch(device.followSignIn(() => undefined)) : TalkManager.disconnect());
  };
  // `subscribe` tells of later changes only; this call catches a sign-in that was restored with
  // the store.
  followChat();
  store.subscribe(followChat);
  await device.open(EVENT);
  return device;
}

async function signIn({ store, signInWithEmailSecondStep, ...device }: Device, who: typeof INES) {
  const { email, password } = who;
  await store.dispatch(signInWithEmailSecondStep({ email, password }));
  expect(device.getLoggedUserId(store.getState())).toBe(who.id);
}

let device: Device;

/**
 * The app's requests and the chat are cut off separately, so both have to be switched.
 */
async function setOnline(isOnline: boolean) {
  device.setOnline(isOnline);
  await demo.chat.setDown(!isOnline);
}

/**
 * Gives the event the two sessions that the kinds refer to, `tides` and `dunes`, and waits until
 * they are saved.
 */
async function fillEvent() {
  const event = await database(device);
  event.write(() => {
    const type = { singular: 'appointment', plural: 'Appointments', target: 'Timeslot' };
    event.create('Type', { id: 'type', event: EVENT, ...type });
    for (const id of ['tides', 'dunes'])
      event.create('Timeslot', { id, name: id, kind: 'Timeslot' });
  });
  await event.saved();
}

// The order is the point: the event and the sign-in need a network, then it is cut, and only then
// are the things made. Each test thus begins with all kinds on the device and none on their way
// through.
beforeEach(async () => {
  folder = mkdtempSync(path.join(os.tmpdir(), 'device-'));
  device = await start('nothing');
  await fillEvent();
  await signIn(device, INES);
  await setOnline(false);
  for (const { make } of Object.values(KINDS)) await make(device);
});

afterEach(async () => {
  await device.TalkManager.disconnect();
  rmSync(folder, { recursive: true, force: true });
});

/**
 * The numbers of the answers that `answerDialogs` gives. Without a network, `STAY` calls the
 * sign-out off and `LOSE` goes through with it.
 */
const [STAY, LOSE] = [0, 1];

async function signOut(answer: number): Promise<boolean> {
  const stop = device.answerDialogs(answer);
  const hasLeft = await device.store.dispatch(device.logoutUser());
  stop();
  return hasLeft;
}

/** The next thing that the app would do with the device's secrets never happens. */
function killAtSecrets({ credentialStore }: Device) {
  // The promise never settles, so whatever waits for the removal stops there, as if the app had
  // been killed at that moment.
  credentialStore.remove = () => new Promise(() => undefined);
}

/**
 * Each begins signed in as Ines and offline, with everything unsent. Some go online on their way,
 * others leave that to the test.
 */
const ENDINGS: Record<string, () => Promise<unknown>> = {
  'the sign-in runs out': async () => {
    await demo.expireTokens();
    await setOnline(true);
    // The app learns of the expired tokens only once it can ask the server, so the network comes
    // back first.
    await waitFor(() => expect(device.getSignIn(device.store.getState())).toBe('expired'));
  },
  'a sign-out with a network': async () => {
    await setOnline(true);
    // Leaving in spite of `STAY` shows that no question held the sign-out back.
    expect(await signOut(STAY)).toBe(true);
  },
  'a sign-out without a network, called off': async () => {
    expect(await signOut(STAY)).toBe(false);
    await setOnline(true);
  },
  'a sign-out without a network': () => signOut(LOSE),
  'a sign-out while the servers fail': async () => {
    // Requests reach the server and get status 500, which differs from having no network. The
    // second call, with no `how`, ends this.
    await demo.misbehave({ path: '/api/', how: 'status', status: 500 });
    device.setOnline(true);
    expect(await signOut(LOSE)).toBe(true);
    await demo.misbehave({ path: '/api/' });
  },
  'the app ends while it signs out': async () => {
    killAtSecrets(device);
    const stop = device.answerDialogs(LOSE);
    // Not awaited, as it hangs at the secrets. The member is already signed out in the store when
    // the new device starts over the same folder.
    void device.store.dispatch(device.logoutUser());
    await waitFor(() => expect(device.getIsAuthenticated(device.store.getState())).toBe(false));
    stop();
    device = await start(device);
  },
};

/** Of these nothing is lost. */
const KEPT = [
  'the sign-in runs out',
  'a sign-out with a network',
  'a sign-out without a network, called off',
];

/**
 * Waits for the server before syncing, so the last check sees the device after the things have
 * made the whole round. An empty `wanted` means that nothing may come back on either side.
 */
async function expectBack(wanted: string[]) {
  await setOnline(true);
  await signIn(device, INES);
  await waitFor(async () => expect(await sent()).toEqual(wanted));
  await device.store.dispatch(device.syncEverything({ event: { id: EVENT } }));
  await device.store.dispatch(device.loadPosts());
  await waitFor(async () => expect(await here(device)).toEqual(wanted));
}

test.each(Object.keys(ENDINGS))('%s; the member comes back', async (ending) => {
  await ENDINGS[ending]();
  await expectBack(KEPT.includes(ending) ? ALL : []);
});

test.each(Object.keys(ENDINGS))('%s; another member comes before', async (ending) => {
  await ENDINGS[ending]();
  await setOnline(true);
  await signIn(device, TOMAS);
  // Checked before the sync, so it speaks of what the device itself shows the second member.
  expect(await here(device)).toEqual([]);
  await device.store.dispatch(device.syncEverything({ event: { id: EVENT } }));
  const { personal } = (await demo.state()) as unknown as Server;
  // The things that Ines made name `tides` or `dunes`; neither may turn up in what the server
  // keeps for Tomas.
  expect(JSON.stringify(personal[`${TOMAS.id}/${EVENT}`] ?? {})).not.toMatch(/tides|dunes/);
  expect(await signOut(STAY)).toBe(true);
  await expectBack(KEPT.includes(ending) ? ALL : []);
});

test('the app ends while another member signs in', async () => {
  await ENDINGS['the sign-in runs out']();
  killAtSecrets(device);
  const { email, password } = TOMAS;
  void device.store.dispatch(device.signInWithEmailSecondStep({ email, password }));
  // Two signs are awaited before the restart: the things of Ines have been put aside, and the
  // device has noted that it is clearing. The app therefore ends in the middle of the change, and
  // the new start has to finish it.
  await waitFor(async () => expect(await device.readKept(INES.id)).not.toEqual({}));
  await waitFor(async () => expect(await device.retrieveData('isClearing')).toBe(true));
  device = await start(device);
  expect(await here(device)).toEqual([]);
  await expectBack(ALL);
});

/** Answers how to make room on it. */
function fillDisk() {
  // A second connection to the same file adds a trigger that aborts every insert into `part` with
  // SQLite's message for a full disk. Dropping the trigger makes room again.
  const file = new DatabaseSync(path.join(folder, 'keptThings'));
  file.exec(`CREATE TRIGGER isFull BEFORE INSERT ON part
    BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END`);
  return () => {
    file.exec('DROP TRIGGER isFull');
    file.close();
  };
}

test.each([
  ['leaves the device', () => () => undefined],
  ['makes room on a full device', fillDisk],
])('an event %s without a network, and comes back', async (_, fill) => {
  const makeRoom = fill();
  // What is unsent is read before the event's database is deleted. `keepUnsent` is called once
  // there is room, so it can still store what the full disk refused.
  const keepUnsent = await device.saveFromRemoval(EVENT);
  await device.DatabaseManager.deleteEventRealm(EVENT);
  makeRoom();
  await keepUnsent();
  device.store.dispatch(device.UNINSTALL_EVENT.SUCCESS({ eventId: EVENT }));
  await setOnline(true);
  // The chat message does not depend on the event and goes out while that is gone; the note has to
  // wait.
  await waitFor(async () => expect(await sent()).toContain('a chat message'));
  expect(await sent()).not.toContain('a note');
  // The sessions are back before the event counts as installed, so what returns finds the objects
  // it belongs to.
  await fillEvent();
  device.store.dispatch(device.INSTALL_EVENT.SUCCESS({ eventId: EVENT }));
  await waitFor(async () => expect(await sent()).toEqual(ALL));
  expect(await here(device)).toEqual(ALL);
});

test('what was made before any sign-in goes to whoever signs in first', async () => {
  // Signing out with `LOSE` drops what `beforeEach` made, so only the two things made afterwards
  // can arrive. Their order follows `KINDS`, as `sent` returns it.
  await signOut(LOSE);
  const made = ['a saved session', 'a note'];
  for (const name of made) await KINDS[name].make(device);
  await setOnline(true);
  await signIn(device, INES);
  await waitFor(async () => expect(await sent()).toEqual(made));
});
