/*
 * Makes an event in the form of the built-in ones from a customer's settings and an optional
 * programme.json. The programme is checked against a schema before anything uses it, so a mistake
 * stops the reading with an error that names the file and the field.
 */
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import type { OwnSession } from '../content/ownProgramme.ts';
import { ajv } from '../contract.ts';
import { EVENT_IDS, type DemoEvent } from './events.ts';

const DAY = 86_400_000;
/**
 * Hours need two digits and end at 23:59: '09:30' passes, '9:30' and '24:00' do not.
 */
const time = { type: 'string', pattern: '^([01]\\d|2[0-3]):[0-5]\\d$' };
const text = { type: 'string', minLength: 1 };

const isProgramme = ajv.compile<OwnSession[]>({
  type: 'array',
  minItems: 1,
  items: {
    type: 'object',
    required: ['name', 'day', 'from', 'to'],
    additionalProperties: false,
    properties: {
      name: text,
      day: { type: 'integer', minimum: 1, maximum: 30 },
      from: time,
      to: time,
      room: text,
      speakers: { type: 'array', items: text },
      info: { type: 'string' },
    },
  },
});

function readProgramme(file: string): OwnSession[] {
  const programme: unknown = JSON.parse(readFileSync(file, 'utf8'));
  if (isProgramme(programme)) return programme;
  const { instancePath, message, params } = isProgramme.errors![0];
  throw new Error(`${file}: ${instancePath} ${message} ${JSON.stringify(params)}`);
}

type Settings = {
  singleEvent?: { id: string; name: string; subtitle?: string; info?: string; start?: string };
  properties: { color: Record<string, string> };
};

/** The event that a customer's folder brings along: `singleEvent` of its settings, and its sessions. */
export function readOwnEvent(
  folder: string,
  { singleEvent: entry, properties: { color } }: Settings,
): DemoEvent | undefined {
  // Without an event of its own, or with the id of a built-in one, the folder is not read at all.
  if (!entry || Object.values(EVENT_IDS).includes(entry.id)) return undefined;
  const file = path.join(folder, 'programme.json');
  const sessions = existsSync(file) ? readProgramme(file) : undefined;
  const { id, name, subtitle = '', info = '', start } = entry;
  const today = Math.floor(Date.now() / DAY);
  // The last day with a session sets the length: sessions on days 1 and 4 make four days, and no
  // programme makes two. The schema refuses an empty programme, for which Math.max would give
  // -Infinity. `startsIn` is a difference of whole UTC days, negative for a past start and 0
  // without one.
  return {
    id,
    name,
    subtitle,
    info,
    size: 'small',
    seed: 20,
    startsIn: start ? Math.floor(Date.parse(start) / DAY) - today : 0,
    days: sessions ? Math.max(...sessions.map(({ day }) => day)) : 2,
    latest: 3,
    ready: true,
    tags: [],
    entry: { parent: 'parent' },
    replaces: EVENT_IDS.workshop,
    sessions,
    color,
  };
}
