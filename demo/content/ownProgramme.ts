/*
 * Turns a list of sessions into timeslots on three levels, day, part of the day and session, with
 * places and people for the rooms and speakers named. Records refer to each other by ids made from
 * a kind of thing and a position, so a position must mean the same where a record is made and
 * where it is referred to. `OwnSession.day` counts from 1, the positions from 0.
 */
import type { Context, Source } from './context.ts';
import { typeId } from './types.ts';

/** A session as a customer writes it down for a try. */
export type OwnSession = {
  name: string;
  /** 1 for the event's first day. */
  day: number;
  /** Times of day: "09:30". */
  from: string;
  to: string;
  room?: string;
  speakers?: string[];
  /** HTML */
  info?: string;
};

const PARTS = ['Night', 'Morning', 'Afternoon', 'Evening'];
const HOURS = 24 / PARTS.length;
const MINUTE = 60_000;

/**
 * Needs two digits for the hour: "09:30" gives 9 * 60 + 30 = 570, while "9:30" would give NaN.
 */
const minutesOf = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));
/**
 * Keeps the order of first mention, which numbers the rooms and people and so decides their ids.
 */
const different = (names: (string | undefined)[]) => [
  ...new Set(names.filter((name) => name !== undefined)),
];

/** The days with their parts, the sessions in these, and the rooms and people that they name. */
export function ownProgramme(context: Context, sessions: OwnSession[]): Source[] {
  const { event, firstDay, id } = context;
  // Days without a session still get their records. An empty list gives -Infinity, a count at
  // which no day or part is made.
  const days = Math.max(...sessions.map(({ day }) => day));
  const rooms = different(sessions.map(({ room }) => room));
  const people = different(sessions.flatMap(({ speakers }) => speakers));
  const at = (day: number, minutes: number) =>
    new Date(firstDay + (day * 1440 + minutes) * MINUTE).toISOString();
  const noLinks = { event: event.id, classifications: [], links: [], params: {} };

  const dayData = (day: number) => ({
    ...noLinks,
    name: `Day ${day + 1}`,
    type: typeId(context, 'programme'),
    start: at(day, 0),
    end: at(day + 1, 0),
    roles: [],
    locations: [],
  });
  // Undoes the numbering `day * 4 + part`: index 5 is the morning of the second day, 06:00 to
  // 12:00.
  const partData = (index: number) => {
    const [day, part] = [Math.floor(index / PARTS.length), index % PARTS.length];
    return {
      ...dayData(day),
      name: PARTS[part],
      type: typeId(context, 'part'),
      start: at(day, part * HOURS * 60),
      end: at(day, (part + 1) * HOURS * 60),
      parent: id('ownDay', day),
    };
  };
  const sessionData = (index: number) => {
    const { name, day, from, to, room, speakers = [], info = '' } = sessions[index];
    // The start alone decides, even if the session runs into the next part. For "09:30", 570 / 60
    // / 6 is about 1.58, so part 1; on day 2 the parent is then 1 * 4 + 1 = 5.
    const part = Math.floor(minutesOf(from) / 60 / HOURS);
    return {
      ...noLinks,
      name,
      info,
      type: typeId(context, 'session'),
      start: at(day - 1, minutesOf(from)),
      end: at(day - 1, minutesOf(to)),
      parent: id('ownPart', (day - 1) * PARTS.length + part),
      subNameList: speakers.join(', '),
      roles: speakers.map((speaker, ordering) => ({
        type: typeId(context, 'speaker'),
        actor: id('ownPerson', people.indexOf(speaker)),
        ordering,
      })),
      locations: room ? [{ _id: id('ownRoom', rooms.indexOf(room)), ordering: 0 }] : [],
    };
  };
  const roomData = (index: number) => ({
    event: event.id,
    name: rooms[index],
    orderingName: rooms[index],
    type: typeId(context, 'room'),
    params: {},
  });
  // The words of the name are turned round for sorting: "Mira Holt" becomes "Holt, Mira".
  const personData = (index: number) => ({
    ...noLinks,
    name: people[index],
    orderingName: people[index].split(' ').reverse().join(', '),
    type: typeId(context, 'person'),
    locations: [],
  });
  // Without `exists` and `changed`, these records stand in each release and a later one sends no
  // update for them, except for timeslots when the event has moved.
  return [
    { objectClass: 'Place', thing: 'ownRoom', count: rooms.length, data: roomData },
    { objectClass: 'Person', thing: 'ownPerson', count: people.length, data: personData },
    { objectClass: 'Timeslot', thing: 'ownDay', count: days, data: dayData },
    { objectClass: 'Timeslot', thing: 'ownPart', count: days * PARTS.length, data: partData },
    { objectClass: 'Timeslot', thing: 'ownSession', count: sessions.length, data: sessionData },
  ];
}
