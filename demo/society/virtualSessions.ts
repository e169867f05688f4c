/*
 * Finds the live room behind a content id and creates it the first time it is asked for. A content
 * id is traced back to its event and slot, the slot's kind of room decides who sits in it, and the
 * result is stored in `state.virtualSessions`. Later calls get that same object, so seats taken or
 * left in it last. `roomIds` goes the other way, from an event to the content ids of its rooms.
 */
import { createContext } from '../content/context.ts';
import { roomOf, type Room } from '../content/rooms.ts';
import { PLANS, type EventSize } from '../content/sizes.ts';
import { createSlots, type Slot } from '../content/slots.ts';
import type { DemoState } from '../state.ts';
import { findUser, FIRST_GUEST, nameOfGuest } from './attendees.ts';
import { memberId, type DemoEvent } from './events.ts';

type Fields = Record<string, any>;

const INES = 4711;
/**
 * `takeSeat` has a limit of its own with the same number. Were this one smaller, `fullTable` would
 * still have a free seat.
 */
const SEATS = 15;
/** Seconds of a recorded sound. */
const SOUND = 30;

/**
 * Events of one size share one slot list, so the list must not be changed for a single event.
 */
const slots = new Map<EventSize, Slot[]>();

function slotsOf(size: EventSize): Slot[] {
  const made = slots.get(size) ?? createSlots(PLANS[size]);
  slots.set(size, made);
  return made;
}

/** A session of the programme, which may have a live room, polls and questions. */
export type LiveObject = {
  contentId: string;
  event: DemoEvent;
  slot: Slot;
  /** The platform's own number for it, also of its room. */
  externalObjectId: number;
};

/** The session behind a content id. */
export function findLiveObject({ events }: DemoState, contentId: string): LiveObject | undefined {
  for (const event of events) {
    const { seed, size } = event;
    // Only the id maker is needed here, so the first day and the release are fixed values.
    const { id } = createContext({ seed, plan: PLANS[size], event, firstDay: 0, release: 1 });
    // What follows the first twelve characters is the slot's index in hexadecimal: "000000000018"
    // gives 24. Text that is no number gives NaN, which finds no slot.
    const index = Number.parseInt(contentId.slice(12), 16);
    const slot = slotsOf(size)[index];
    // The index alone would fit several events. Making the id again and comparing it whole proves
    // that it belongs to this one. With seed 3 and index 24 the number becomes 30024.
    if (slot && id('slot', index) === contentId)
      return { contentId, event, slot, externalObjectId: seed * 10_000 + index };
  }
  return undefined;
}

/**
 * `more` comes last and replaces whole fields: a `User` given there keeps nothing of the guest's
 * colour or picture.
 */
const guest = (number: number, role: string, more: Fields = {}) => {
  const { first, last } = nameOfGuest(number);
  return {
    UserId: FIRST_GUEST + number,
    role,
    User: { firstName: first, lastName: last, color: '#0f6f73', imageUrl: null },
    isActive: role === 'presenter',
    isVideoOn: true,
    isMicrophoneOn: role !== 'roundTableParticipant',
    ...more,
  };
};

const host = guest(1, 'roundTableHost');
const seats = (count: number) =>
  Array.from({ length: count }, (_, seat) => guest(seat, 'roundTableParticipant'));
const speakers = [guest(2, 'presenter'), guest(3, 'moderator')];
const ines = (role: string) =>
  guest(0, role, { UserId: INES, User: { firstName: 'Inés', lastName: 'Moreau' } });

/**
 * These lists are shared by all sessions, so `createSession` copies each person before it adds
 * ids. A kind of room that is not listed starts empty.
 */
const PEOPLE: Partial<Record<Room, Fields[]>> = {
  stage: speakers,
  closedStage: speakers,
  membersStage: speakers,
  table: [host, ...seats(3)],
  fullTable: [host, ...seats(SEATS)],
  ownStage: [...speakers, ines('moderator')],
  ownTable: [host, ines('roundTableParticipant')],
  recording: [guest(2, 'presenter', { audioRecordingInfo: { duration: SOUND } })],
};

const STAGE = { mode: 'speakerAndSlides', showChat: true, showQA: true, showAttendees: true };

/** Those at a table are people of the event, whose profiles can be opened. */
function seated(state: DemoState, event: DemoEvent, person: Fields): Fields {
  if (person.role !== 'roundTableParticipant' || person.UserId === INES) return person;
  // Takes the seat's number back out of the guest's id: seat 3 becomes member 13 of the event.
  // `findUser` must know these members, because its answer is taken apart at once.
  const UserId = memberId(event.id, 10 + person.UserId - FIRST_GUEST);
  const { firstName, lastName, more } = findUser(state, UserId)!;
  return { ...person, UserId, User: { firstName, lastName, color: more?.color, imageUrl: null } };
}

function createSession(state: DemoState, room: Room, { contentId, event, ...object }: LiveObject) {
  // People are numbered from the room's own number: in room 30024 the third person gets 3002402. A
  // hundred fit before the numbers of the next room begin.
  const id = object.externalObjectId;
  const people = (PEOPLE[room] ?? []).map((person) => seated(state, event, person));
  // Lower case lets "stage" itself match as well as "closedStage" and the others that end in it.
  const isStage = room.toLowerCase().endsWith('stage');
  return {
    id,
    ExternalObject: { id, reference: contentId, title: event.name },
    ExternalObjectId: id,
    status: room === 'closedStage' ? 'closed' : 'broadcasting',
    ...(isStage && STAGE),
    activeVideoId: null,
    videoUrls: room === 'stage' ? ['/files/camera.mp4'] : [],
    audioUrls: room === 'recording' ? [`/files/sound-${SOUND}.wav`] : [],
    presentationPlaceholderUrl: null,
    attendeeCaptionLanguages: ['en'],
    VirtualEventUsers: people.map((one, index) => ({
      ...one,
      id: id * 100 + index,
      VirtualEventSessionId: id,
    })),
  };
}

/** Content ids of an event's first session with each kind of room. */
export function roomIds({ seed, size, ...event }: DemoEvent): Partial<Record<Room, string>> {
  const { id } = createContext({ seed, plan: PLANS[size], event, firstDay: 0, release: 1 });
  const rooms = slotsOf(size).map((slot, index) => [roomOf(slot), id('slot', index)]);
  // Of equal keys `fromEntries` keeps the last, so the list is reversed to let the first session
  // win. If slots 3 and 8 are both tables, 8 is written first and 3 replaces it.
  return Object.fromEntries(rooms.filter(([room]) => room).reverse());
}

/** The live room of a session by its content id, or of a meeting by its reference. */
export function findVirtualSession(state: DemoState, reference: string): Fields | undefined {
  const known = state.virtualSessions[reference];
  if (known) return known;
  const found = findLiveObject(state, reference);
  const room = found && roomOf(found.slot);
  // An unknown id and a session without a room end alike, and nothing is stored for either.
  if (!room) return undefined;
  const made = createSession(state, room, found);
  state.virtualSessions[reference] = made;
  return made;
}
