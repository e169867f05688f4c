/*
 * Plays a random story of one member on two devices against a demo server, and checks that the
 * server and both devices end up with the same data. `Story` logs each change it makes with its
 * instant, and `compare` works out from that log what should be left. After each chapter `settle`
 * must run before `compare`, since only then have both devices sent and heard everything. A
 * second, fixed test covers a note that was changed on both sides.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { mkdtempSync, rmSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { PARENT_ID } from '../../app/build/properties';
import { startDevice, type Device } from '../../root/testing/startDevice';
import { convertItemToNote } from '../notes';
import type { SyncAllRequest } from './syncRequest';

// More rounds, or a failed run again: SYNC_ROUNDS=5000 SYNC_SEED=12 npx jest twoDevices

const ROUNDS = Number(process.env.SYNC_ROUNDS) || 300;
/**
 * Part of the test's title, so that a failed run shows the number needed to repeat its choices. A
 * seed of 0 is falsy and gives way to the clock.
 */
const SEED = Number(process.env.SYNC_SEED) || Date.now() % 1_000_000;
/** All three are compared after as many. */
const CHAPTER = 50;

/**
 * Signed in on both devices, while the guest owns the invitations and is the one the member's own
 * meetings invite.
 */
const MEMBER = 4711;
const GUEST = 4712;
const EVENTS = ['event-one', 'event-two'];
const IDS = ['a', 'b', 'c'];
const MEETINGS = ['m1', 'm2', 'm3', 'm4', 'm5', 'm6'];
/** To which the guest invites the member. */
const INVITATIONS = ['i1', 'i2'];

runDemoServer();

/**
 * Shared by all random choices, so one more or one less call of `random` shifts every later choice
 * of the same seed.
 */
let state = SEED;
/** A whole number below the limit, the same ones for each seed. */
function random(limit: number): number {
  // `Math.imul` keeps the low 32 bits of the product and `>>> 0` makes the sum unsigned, so the
  // state stays from 0 to 2 ** 32 - 1.
  state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
  // The quotient is below 1, so the result stays below the limit: a state of 2 ** 31 with limit 41
  // gives 20.
  return Math.floor((state / 2 ** 32) * limit);
}
const pick = <T>(list: readonly T[]): T => list[random(list.length)];

/**
 * What a device changes by itself in `change`. Invitations are only touched by `elsewhere`, but
 * are compared like the rest.
 */
const OWN_LISTS = ['favorites', 'checkins', 'notes', 'ratings', 'meetings'] as const;
const LISTS = [...OWN_LISTS, 'invitations'] as const;
type List = (typeof LISTS)[number];

function idsOf(list: List, event: string): string[] {
  // `onServer` finds a meeting by its reference alone, so the event has to be part of the id, as
  // in `event-one-m1`. The other lists are kept by event and can use the same ids in both.
  if (list === 'meetings') return MEETINGS.map((id) => `${event}-${id}`);
  if (list === 'invitations') return INVITATIONS.map((id) => `${event}-${id}`);
  // The same sessions are saved and checked in.
  return list === 'favorites' || list === 'checkins' ? IDS.map((id) => `t-${id}`) : IDS;
}

type Value = boolean | string | number;
/**
 * `by` is the index of the device, `at` is in milliseconds, and `value` is in the form that
 * `onServer` and `onDevice` return.
 */
type Change = { by: number; event: string; list: List; id: string; value: Value; at: number };

/**
 * Stands for an item that was never there as well as for a removed one, so the two compare as
 * equal.
 */
const NOTHING: Record<List, Value> = {
  favorites: false,
  checkins: false,
  notes: '',
  ratings: 0,
  meetings: '',
  invitations: '',
};

type Kept = { gone: boolean; text?: string; rate?: number; lastUpdate: number };
/**
 * `start` is in seconds here, while a device keeps it as a date text; `onDevice` converts it
 * before the two are compared.
 */
type Meeting = {
  id: number;
  reference: string;
  ownerId: string;
  start: number;
  contentLocation: string;
  /** 1 once the invited one has accepted. */
  status?: number;
  deleted?: boolean;
};
/**
 * `personal` is keyed by member and event, as in `4711/event-one`, then by list and id. `tokens`
 * leads from an access token to its user.
 */
type Server = {
  personal: Record<string, Record<string, Record<string, Kept>> | undefined>;
  meetings: Meeting[];
  tokens: Record<string, number>;
};

/**
 * Time, place and answer become one text, so a single comparison notices a difference in any of
 * them.
 */
const describe = (start: number, place: string | null, isAccepted: boolean | null) =>
  `${start} ${place} ${isAccepted ? 'accepted' : 'open'}`;

const askServer = async () => (await demo.state()) as unknown as Server;

function onServer({ personal, meetings }: Server, event: string, list: List, id: string): Value {
  if (list === 'meetings' || list === 'invitations') {
    const meeting = meetings.find((one) => one.reference === id && !one.deleted);
    // An invitation that isn't accepted counts as nothing, so after settling a device must not
    // show it either.
    if (!meeting || (list === 'invitations' && meeting.status !== 1)) return '';
    return describe(meeting.start, meeting.contentLocation, meeting.status === 1);
  }
  const kept = personal[`${MEMBER}/${event}`]?.[list]?.[id];
  if (!kept || kept.gone) return NOTHING[list];
  return list === 'notes' ? kept.text! : list === 'ratings' ? kept.rate! : true;
}

async function onDevice({ DatabaseManager }: Device, event: string, list: List, id: string) {
  const database = await DatabaseManager.getInstanceByEventId(event);
  const note = database.object('Notes', id);
  const meeting = database.object('Appointment', id);
  const isThere = !!meeting && !meeting.deleted;
  const { start, location, accepted } = meeting ?? {};
  const known = isThere ? describe(Date.parse(start!) / 1000, location!, accepted!) : '';
  const values: Record<List, Value> = {
    favorites: database.object('Timeslot', id)?.isFavorite ?? false,
    checkins: database.object('Timeslot', id)?.isCheckin ?? false,
    notes: note && !note.deleted ? note.content : '',
    ratings: database.object('Rating', id)?.rate ?? 0,
    meetings: known,
    invitations: known,
  };
  return values[list];
}

/** Each change has an instant of its own, so that it is clear which one is the last. */
async function nextInstant(): Promise<number> {
  const before = Date.now();
  // Waits through the event loop instead of blocking it, so syncs under way go on until the clock
  // has moved.
  while (Date.now() === before) await new Promise(setImmediate);
  return Date.now();
}

const HOUR = 3_600_000;

function someTime() {
  // One of 48 full hours from the given start: a draw of 5 gives 15:00 to 16:00 UTC on the first
  // day.
  const start = Date.parse('2027-03-05T10:00:00Z') + random(48) * HOUR;
  return { start: new Date(start).toISOString(), end: new Date(start + HOUR).toISOString() };
}

/**
 * The row as the backend takes it, with times in seconds. It serves for the invitations laid down
 * at the start and again when the guest moves one, with time and place replaced.
 */
const invitationOf = (event: string, id: string) => ({
  ...{ id, parentId: id, name: id, objectClass: 'timeslot', typeId: 'type', visible: 1 },
  ...{ ownerId: event, event, eventId: event, buddyId: MEMBER, isVirtual: false },
  ...{ subNameList: null, contentLocation: 'Foyer', start: 1804240800, end: 1804242600 },
});

/** What the guest has planned before the story begins. */
const invitations = () =>
  EVENTS.flatMap((event) => idsOf('invitations', event).map((id) => invitationOf(event, id))).map(
    (row, index) => ({ ...row, reference: row.id, id: index + 1, UserId: GUEST, status: 0 }),
  );

async function prepare({ DatabaseManager, open }: Device) {
  for (const event of EVENTS) {
    const database = await DatabaseManager.getInstanceByEventId(event);
    database.write(() => {
      const type = { singular: 'appointment', plural: 'Appointments', target: 'Timeslot' };
      database.create('Type', { id: 'type', event, ...type });
      for (const id of IDS) database.create('Person', { id, event, name: id, kind: 'Person' });
      for (const id of IDS)
        database.create('Timeslot', { id: `t-${id}`, name: id, kind: 'Timeslot' });
    });
    // `restart` opens the same folder without preparing it again, so this content has to be
    // stored.
    await database.saved();
  }
  await open(EVENTS[0]);
}

class Story {
  readonly devices: Device[] = [];
  /**
   * One folder for each device, kept over a restart so that the new device object finds the old
   * data.
   */
  readonly folders = [0, 1].map(() => mkdtempSync(path.join(os.tmpdir(), 'device-')));
  /**
   * Syncs started on each device. `idle`, `signOut` and `restart` empty the list and wait for what
   * was in it.
   */
  private readonly running: Promise<unknown>[][] = [[], []];
  /**
   * The log from which the expected values come. `signOut` strikes out what was lost with the
   * member.
   */
  changes: Change[] = [];
  private comparedAt = 0;
  /** A device that was signed out knows no notes until it hears of them again. */
  private hasForgotten = false;

  async start(by: number) {
    this.devices[by] = await startDevice(this.folders[by], EVENTS);
  }

  async begin() {
    for (const by of [0, 1]) {
      await this.start(by);
      await prepare(this.devices[by]);
      await this.devices[by].signIn(MEMBER);
    }
  }

  end() {
    for (const folder of this.folders) rmSync(folder, { recursive: true, force: true });
  }

  async change(by: number): Promise<void> {
    const device = this.devices[by];
    const event = device.DatabaseManager.getCurrentRealmId();
    const database = await device.DatabaseManager.getInstance();
    const list = pick(OWN_LISTS);
    const id = pick(idsOf(list, event));
    const at = await nextInstant();
    const times = { timestamp: new Date(at).toISOString(), lastUpdate: at };
    const note = (value: Value) => this.changes.push({ by, event, list, id, value, at });
    if (list === 'favorites' || list === 'checkins') {
      const toggle = list === 'favorites' ? device.toggleFavoriteItem : device.toggleCheckinItem;
      const value = await device.store.dispatch(toggle({ item: { id, kind: 'Timeslot' } }));
      const item = database.object('Timeslot', id)!;
      // The toggle sets its own time, later than `at`, so the log takes the time that the item
      // really carries.
      this.changes.push({ by, event, list, id, value: !!value, at: Date.parse(item.timestamp!) });
    } else if (list === 'notes') {
      // A draw of 0, one in three, empties the note, which deletes it. If there is no such note,
      // nothing happens and nothing is logged.
      const text = random(3) ? `<p>${at}</p>` : '';
      if (!text && !database.object('Notes', id)) return;
      const item = convertItemToNote({ id, kind: 'Person', event }, text);
      await device.saveNote({ ...item, ...times, deleted: !text });
      note(text);
    } else if (list === 'ratings') {
      const rate = random(5);
      await device.setRating({ ...times, objectId: id, rate, lastUpdate: String(at) });
      note(rate);
    } else {
      const known = database.object('Appointment', id);
      // The backend never takes a meeting back that was called off.
      const isNew = !this.changes.some((one) => one.id === id && one.event === event);
      // A meeting that is called off stays so, and an id already in the log isn't planned anew by
      // a device that doesn't know the meeting.
      if (known ? known.deleted : !isNew) return;
      const deleted = !!known && !random(3);
      // The instant makes each place unique, and `checkArrivals` recognises a single change by it.
      const planned = { event, title: id, ...someTime(), location: `place ${at}` };
      const changed = deleted ? {} : { ...planned, buddyId: String(GUEST), accepted: false };
      database.write(() => database.create('Appointment', { id, deleted, ...changed, ...times }));
      note(deleted ? '' : planned.location);
    }
  }

  /** Who is invited answers, elsewhere; or the guest moves the meeting to which the member is. */
  async elsewhere(): Promise<void> {
    const { meetings, tokens } = await askServer();
    // Needs at least one meeting that still stands; with an empty list the destructuring would
    // throw.
    const { id, reference, ownerId } = pick(meetings.filter(({ deleted }) => !deleted));
    const isInvited = INVITATIONS.some((one) => reference.endsWith(one));
    const isMoved = isInvited && random(3) === 0;
    const { start, end } = someTime();
    const times = { start: Date.parse(start) / 1000, end: Date.parse(end) / 1000 };
    const body = isMoved
      ? { ...invitationOf(ownerId, reference), ...times, contentLocation: `door ${random(99)}` }
      : { appointmentPravikId: id, eventId: ownerId };
    const path = isMoved ? '' : pick(['/accept', '/decline']);
    // The guest answers the member's meetings and moves their own; the member answers invitations.
    // The token in the headers has to belong to that user.
    const who = isInvited && !isMoved ? MEMBER : GUEST;
    const headers = {
      ...{ 'content-type': 'application/json', 'x-api-version': '2', 'x-society-id': PARENT_ID },
      'x-access-token': Object.keys(tokens).find((token) => tokens[token] === who)!,
    };
    const url = `${demo.url}/api/entities/appointments${path}`;
    // Goes straight to the server rather than through a device, so it works even while both are
    // offline.
    const answer = await fetch(url, { method: 'POST', headers, body: JSON.stringify(body) });
    // A sync that is under way may call the meeting off in between.
    const isOff = async () =>
      (await askServer()).meetings.some((one) => one.id === id && one.deleted);
    expect(answer.ok || (await isOff())).toBe(true);
  }

  sync(by: number): Promise<void> {
    const { store, syncEverything, DatabaseManager } = this.devices[by];
    // A sync covers just the event that is open at this moment, which is why `settle` opens each
    // event in turn.
    const event = { id: DatabaseManager.getCurrentRealmId() };
    const done = store.dispatch(syncEverything({ event }));
    this.running[by].push(done);
    return done;
  }

  async idle(by: number): Promise<void> {
    // Whoever asks last shares the last run.
    await Promise.all(this.running[by].splice(0));
    // A further run after the others have ended, to send what was changed while they were under
    // way.
    await this.sync(by);
  }

  /** What the device could not send, goes with the member, if they don't rather stay. */
  async signOut(by: number): Promise<void> {
    const device = this.devices[by];
    if (!device.getIsAuthenticated(device.store.getState())) return;
    const stopAnswering = device.answerDialogs(random(2));
    const hasLeft = await device.store.dispatch(device.logoutUser());
    stopAnswering();
    if (!hasLeft) return;
    this.hasForgotten = true;
    // A request still under way may yet deliver a change, so the server is asked only after these
    // have ended.
    await Promise.all(this.running[by].splice(0));
    const server = await askServer();
    this.changes = this.changes.filter((change) => {
      const { event, list, id, at, value } = change;
      if (change.by !== by) return true;
      if (list === 'meetings')
        return !value && !!server.meetings.find((one) => one.reference === id)?.deleted;
      // A change stays in the log if the server holds one at least as late. With 1000 in the log,
      // a server time of 1000 or 1200 keeps it; 900 or no entry drops it. A later one from the
      // other device does no harm, since the last change decides.
      return (server.personal[`${MEMBER}/${event}`]?.[list]?.[id]?.lastUpdate ?? 0) >= at;
    });
  }

  async restart(by: number): Promise<void> {
    const { DatabaseManager } = this.devices[by];
    await Promise.all(this.running[by].splice(0));
    // Both events must be stored before the new device reads the folder, or changes in the log
    // would be missing from it.
    for (const id of EVENTS) await (await DatabaseManager.getInstanceByEventId(id)).saved();
    await this.start(by);
    await this.devices[by].open(pick(EVENTS));
    await this.devices[by].signIn(MEMBER);
  }

  async step(): Promise<void> {
    const by = random(2);
    const device = this.devices[by];
    // The bounds are weights out of 41: 18 for a change, 10 for a sync, 3 each for the network,
    // the open event and a planned failure, 2 for signing in, 1 each for signing out and for
    // `elsewhere`.
    const what = random(41);
    if (what < 18) return this.change(by);
    // Not waited for, so the next steps fall into the middle of this run.
    if (what < 24) return void this.sync(by);
    if (what < 28) return this.sync(by);
    if (what < 31) return device.setOnline(random(2) === 1);
    if (what < 34) return device.open(pick(EVENTS));
    if (what < 36) return device.signIn(MEMBER);
    if (what < 37) return this.signOut(by);
    if (what < 38) return this.elsewhere();
    const [how, late] = [pick(['status', 'cutConnection', 'loseAnswer', undefined]), random(30)];
    return demo.misbehave({ path: 'sync/all', method: 'POST', how, late, times: 1 });
  }

  /** Both devices online, until each has heard of all. */
  async settle(): Promise<void> {
    for (const device of this.devices) {
      device.setOnline(true);
      await device.signIn(MEMBER);
    }
    // Two rounds, because device 0 goes first and can hear what device 1 had to send only in its
    // second turn.
    for (const by of [0, 1, 0, 1])
      for (const event of EVENTS) {
        await this.devices[by].open(event);
        // Failures that were planned for later come now.
        const errorOf = ({ getSync, store }: Device) => getSync(store.getState()).error;
        // Planned failures are used up by these tries; an error left after 50 of them fails the
        // test.
        for (let tries = 0; tries < 50; tries++) {
          await this.idle(by);
          if (!errorOf(this.devices[by])) break;
        }
        expect(errorOf(this.devices[by])).toBe('');
      }
  }

  /** A note that both devices have changed since they last heard of each other may hold both texts. */
  private isJoined(changes: Change[]): boolean {
    // At the last comparison all three were equal, so only later changes can have met each other.
    const recent = changes.filter(({ at }) => at > this.comparedAt);
    // With changes from exactly one device its last text is expected. With none, with both, or
    // after a sign-out, the test asks only that all three agree.
    return this.hasForgotten || new Set(recent.map(({ by }) => by)).size !== 1;
  }

  async compare(): Promise<void> {
    const server = await askServer();
    const all: Record<string, Value[]> = {};
    const wanted: Record<string, Value[]> = {};
    for (const event of EVENTS)
      for (const list of LISTS)
        for (const id of idsOf(list, event)) {
          const changes = this.changes.filter(
            (one) => one.event === event && one.list === list && one.id === id,
          );
          // Nothing takes back that a meeting was called off.
          const end = list === 'meetings' && changes.find(({ value }) => value === '');
          // The latest instant wins, whatever the order in the log: of 100, 250 and 180 it is 250.
          // Without changes it stays undefined and `NOTHING` applies.
          const last = changes.reduce<Change | undefined>(
            (a, b) => (a && a.at > b.at ? a : b),
            undefined,
          );
          const devices = this.devices.map((device) => onDevice(device, event, list, id));
          const name = `${event} ${list} ${id}`;
          const there = onServer(server, event, list, id);
          // The server comes first, then device 0 and device 1, so a failed comparison shows which
          // of them differs.
          all[name] = [there, ...(await Promise.all(devices))];
          // The guest and the other device may have changed a meeting before this one was online.
          const isShared =
            list === 'invitations' ||
            list === 'meetings' ||
            (list === 'notes' && this.isJoined(changes));
          // For shared items the server's value is the measure, except that a meeting called off
          // must be gone there, too. For the others the server itself is held to the log.
          const value = isShared ? (end ? '' : there) : (last?.value ?? NOTHING[list]);
          wanted[name] = Array(3).fill(value);
        }
    expect(all).toEqual(wanted);
    // `nextInstant` waits for a new millisecond, so the next note written is later than this and
    // counts as recent.
    this.comparedAt = Date.now();
    this.hasForgotten = false;
    await this.checkArrivals(server);
  }

  /** Every change of a meeting arrives; one that has arrived doesn't come again to undo another. */
  async checkArrivals({ meetings }: Server): Promise<void> {
    const arrived = new Set<string>();
    for (const { path, body, status } of await demo.requests()) {
      if (!path.includes('sync/all')) continue;
      for (const row of (body as SyncAllRequest).appointments) {
        if (row.deleted) continue;
        // Checked before the place is added: a place may be sent again after a failure, but not
        // once it was answered with 200.
        expect([...arrived]).not.toContain(row.contentLocation);
        if (status === 200) arrived.add(row.contentLocation!);
      }
    }
    const isGone = (id: string) => !!meetings.find(({ reference }) => reference === id)?.deleted;
    const planned = this.changes.filter(({ list, id }) => list === 'meetings' && !isGone(id));
    // Later entries replace earlier ones with the same key, so only the last place each device
    // gave a meeting has to have arrived. Places overwritten before a sync aren't missed.
    const last = new Map(planned.map(({ by, id, value }) => [`${by} ${id}`, value as string]));
    // One that was called off before it went out never arrives.
    expect([...last.values()].filter((place) => place && !arrived.has(place))).toEqual([]);
  }
}

test.each(['before', 'after'])(
  'a note changed offline %s it was changed elsewhere keeps both texts, on both devices',
  async (when) => {
    const story = new Story();
    const write = async (by: number, text: string) => {
      const item = { id: 'a', kind: 'Person', event: EVENTS[0] };
      await story.devices[by].saveNote(convertItemToNote(item, text, true));
      // Gives the next note a later time than this one, so "before" and "after" are real
      // differences.
      await nextInstant();
      await story.sync(by);
    };
    try {
      await story.begin();
      await write(0, '<p>Nets</p>');
      // Device 1 must know the first text, so that both changes start from the same note.
      await story.sync(1);
      story.devices[0].setOnline(false);
      if (when === 'before') await write(0, '<p>Boats</p>');
      await write(1, '<p>Tides</p>');
      if (when === 'after') await write(0, '<p>Boats</p>');
      story.devices[0].setOnline(true);
      // Device 0 goes first: it brings its offline text to the server, and device 1 then hears the
      // outcome.
      for (const by of [0, 1]) await story.idle(by);
      const texts = [0, 1].map((by) => onDevice(story.devices[by], EVENTS[0], 'notes', 'a'));
      // The same order is expected whichever text was written first, and the text both have
      // replaced is gone.
      expect(await Promise.all(texts)).toEqual(Array(2).fill('<p>Boats</p><p>Tides</p>'));
    } finally {
      story.end();
    }
  },
);

test(
  `two devices and the backend end with what the member did last, seed ${SEED}`,
  async () => {
    const story = new Story();
    try {
      // The invitations must be on the server before the devices sign in and the first steps may
      // answer them.
      await demo.has({ meetings: invitations() });
      await story.begin();
      for (let round = 1; round <= ROUNDS; round++) {
        await story.step();
        // With 300 rounds there are six comparisons. Rounds after the last full chapter are played
        // but not compared.
        if (round % CHAPTER) continue;
        await story.settle();
        await story.compare();
        await story.restart(random(2));
      }
    } finally {
      story.end();
    }
  },
  60_000 + ROUNDS * 100,
);
