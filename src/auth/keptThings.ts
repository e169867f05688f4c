import type { Things } from '../app/unsent';
import { openDatabase } from '../platform/objectDatabase/objectDatabase';

// What members had not sent when somebody else signed in: one file of its own, that no screen reads.

const SCHEMAS = {
  Thing: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true }, // member, kind and name, as JSON
      member: { of: 'text', required: true }, // their id at the backend
      kind: { of: 'text', required: true }, // the name of an `UnsentKind`
      name: { of: 'text', required: true }, // tells the things of a kind apart
      value: { of: 'text', required: true }, // JSON
    },
  },
} as const;

type Member = number | string;

const open = () => openDatabase('keptThings', SCHEMAS);
let opened: ReturnType<typeof open> | undefined;

function openFile() {
  opened ??= open();
  // The next one who needs it tries again.
  opened.catch(() => (opened = undefined));
  return opened;
}

const idOf = (member: Member, kind: string, name: string) =>
  JSON.stringify([String(member), kind, name]);

/** Fails when the device can't take them. */
export async function keepThings(member: Member, kind: string, things: Things): Promise<void> {
  const file = await openFile();
  file.write(() => {
    for (const [name, thing] of Object.entries(things)) {
      const value = JSON.stringify(thing);
      const id = idOf(member, kind, name);
      file.create('Thing', { id, member: String(member), kind, name, value });
    }
  });
  await file.saved();
}

export async function readKept(member: Member, kind?: string): Promise<Things> {
  const wanted = { member: String(member), ...(kind !== undefined && { kind }) };
  const found = (await openFile()).objects('Thing', wanted);
  return Object.fromEntries(found.map(({ name, value }) => [name, JSON.parse(value)]));
}

/** All of the member's, or those of a kind with these names. */
export async function forgetKept(
  member: Member,
  kind?: string,
  names: string[] = [],
): Promise<void> {
  const file = await openFile();
  const all = file.objects('Thing', { member: String(member) });
  const ids =
    kind === undefined ? all.map(({ id }) => id) : names.map((name) => idOf(member, kind, name));
  if (!ids.length) return;
  file.write(() => ids.forEach((id) => file.remove('Thing', id)));
  await file.saved();
}
