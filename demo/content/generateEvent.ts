import { createContext, type Context, type Source } from './context.ts';
import { ownProgramme, type OwnSession } from './ownProgramme.ts';
import { programmeSources } from './programme.ts';
import { recordSources } from './records.ts';
import { PLANS, type EventSize } from './sizes.ts';

export type EventOptions = {
  seed: number;
  size: EventSize;
  release: number;
  /** The release on the device; without one, or with 0, the whole event comes out. */
  previous?: number;
  event?: Context['event'];
  /** Midnight of the event's first day. */
  firstDay?: Date;
  /** The event has moved to other days since the previous release. */
  moved?: boolean;
  /** What is on the programme, in place of an invented one. */
  sessions?: OwnSession[];
  /** Address under which the app reaches the demo's files. */
  server?: string;
};

export type EventLine = { _id: string; objectClass: string } & (
  { op: 'create' | 'update'; data: Record<string, unknown> } | { op: 'remove'; data?: undefined }
);

const EVENT = { id: '6a11c0a57e0000000000beef', name: 'Coast & Ocean Congress' };
const FIRST_DAY = new Date('2027-03-04T00:00:00.000Z');

function operationFor(
  source: Source,
  index: number,
  release: number,
  previous: number,
  isMoved = false,
) {
  const exists = source.exists?.(index, release) ?? true;
  const existed = previous > 0 && (source.exists?.(index, previous) ?? true);
  if (exists && !existed) return 'create';
  if (!exists && existed) return 'remove';
  return exists && (isMoved || source.changed?.(index, previous, release)) ? 'update' : undefined;
}

/** The lines of a change file. The same options always give the same lines. */
export function* eventLines(options: EventOptions): Generator<EventLine> {
  const { seed, size, release, previous = 0, event = EVENT, firstDay = FIRST_DAY } = options;
  const { moved, server, sessions } = options;
  const context = createContext({
    seed,
    plan: PLANS[size],
    event,
    firstDay: firstDay.getTime(),
    release,
    server,
  });
  const programme = sessions ? ownProgramme(context, sessions) : programmeSources(context);
  for (const source of [...recordSources(context), ...programme]) {
    const { objectClass } = source;
    for (let index = 0; index < source.count; index++) {
      const isMoved = moved && objectClass === 'Timeslot';
      const op = operationFor(source, index, release, previous, isMoved);
      if (!op) continue;
      const _id = context.id(source.thing, index);
      yield op === 'remove'
        ? { _id, op, objectClass }
        : { _id, op, objectClass, data: source.data(index) };
    }
  }
}

/** A change file's text, as the servers send it. */
export function changeFile(options: EventOptions): Buffer {
  let text = '';
  for (const line of eventLines(options)) text += `${JSON.stringify(line)}\n`;
  return Buffer.from(text);
}
