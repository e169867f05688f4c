import type { Plan } from './sizes.ts';

export type SlotKind =
  | 'day'
  | 'part'
  | 'keynote'
  | 'session'
  | 'talk'
  | 'workshop'
  | 'posters'
  | 'break'
  | 'social'
  | 'desk'
  | 'watch';

export type Slot = {
  kind: SlotKind;
  /** Its number among those of its kind. */
  number: number;
  day: number;
  /** Minutes since the day's midnight. */
  start: number;
  end: number;
  /** -1 for none. */
  room: number;
  /** Place in the list of slots; -1 for none. */
  parent: number;
};

const clock = (hours: number, minutes = 0) => hours * 60 + minutes;

const PARTS = [clock(0), clock(6), clock(12), clock(18), clock(24)];
const BLOCKS = [clock(9, 30), clock(11, 30), clock(14), clock(16)];
const BLOCK = 90;
const WATCH = 120;

/** The hours that belong to all, and how many of each kind a day has. */
const COMMON: [SlotKind, number, number][] = [
  ['desk', clock(7, 30), clock(17)],
  ['keynote', clock(8, 30), clock(9, 15)],
  ['break', clock(11), clock(11, 30)],
  ['break', clock(13), clock(14)],
  ['break', clock(15, 30), clock(16)],
  ['posters', clock(17, 30), clock(19)],
  ['social', clock(19, 30), clock(22)],
];

/**
 * The programme as a tree: days hold parts, parts hold what is on the programme, sessions hold
 * their talks. A watch runs day and night, so that at any hour something is happening.
 */
export function createSlots(plan: Plan): Slot[] {
  const slots: Slot[] = [];
  const counts = new Map<SlotKind, number>();
  const add = (slot: Omit<Slot, 'number'>) => {
    const number = counts.get(slot.kind) ?? 0;
    counts.set(slot.kind, number + 1);
    return slots.push({ ...slot, number }) - 1;
  };

  const addSession = (day: number, start: number, room: number, parent: number) => {
    const session = add({ kind: 'session', day, start, end: start + BLOCK, room, parent });
    const length = Math.floor(BLOCK / plan.talksInSession);
    for (let talk = 0; talk < plan.talksInSession; talk++) {
      const begin = start + talk * length;
      add({ kind: 'talk', day, start: begin, end: begin + length, room, parent: session });
    }
  };

  const addDay = (day: number) => {
    let partAt = (_: number) => -1;
    if (!plan.studio) {
      const root = add({ kind: 'day', day, start: 0, end: clock(24), room: -1, parent: -1 });
      const parts = PARTS.slice(0, -1).map((start, part) =>
        add({ kind: 'part', day, start, end: PARTS[part + 1], room: -1, parent: root }),
      );
      partAt = (start) => parts[Math.floor(start / clock(6))];
    }
    for (let start = 0; start < clock(24); start += WATCH) {
      add({ kind: 'watch', day, start, end: start + WATCH, room: -1, parent: partAt(start) });
    }
    for (const [kind, start, end] of COMMON) {
      add({ kind, day, start, end, room: kind === 'keynote' ? 0 : -1, parent: partAt(start) });
    }
    for (const start of BLOCKS) {
      for (let room = 0; room < plan.rooms; room++) addSession(day, start, room, partAt(start));
    }
    for (let index = 0; index < plan.workshops; index++) {
      const start = index % 2 ? clock(14) : clock(9, 30);
      const room = plan.rooms + (index % plan.otherPlaces);
      add({ kind: 'workshop', day, start, end: start + 150, room, parent: partAt(start) });
    }
  };

  for (let day = 0; day < plan.days; day++) addDay(day);
  if (plan.endsWithFreeDay) {
    add({ kind: 'day', day: plan.days, start: 0, end: clock(24), room: -1, parent: -1 });
  }
  return slots;
}

/** Where the first keynote stands in the list: before all that depends on the event's size. */
export const firstKeynote = (plan: Plan) =>
  createSlots({ ...plan, days: 1, rooms: 0, workshops: 0 }).findIndex(
    ({ kind }) => kind === 'keynote',
  );
