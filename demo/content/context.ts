import { mix } from './random.ts';
import type { Plan } from './sizes.ts';

/** The letters that tell the ids of different things apart; any text of up to four hex digits. */
const CODES = {
  configuration: '0001',
  type: '0002',
  page: '0003',
  webpage: '0004',
  picture: '0005',
  portrait: '0006',
  logo: '0007',
  topic: '0008',
  format: '0009',
  level: '000a',
  place: '000b',
  floor: '000c',
  institution: '000d',
  link: '000e',
  person: '000f',
  slot: '0010',
  abstract: '0011',
  facility: '0012',
  ownRoom: '0013',
  ownPerson: '0014',
  ownDay: '0015',
  ownPart: '0016',
  ownSession: '0017',
};
export type Thing = keyof typeof CODES;

export type Context = {
  seed: number;
  plan: Plan;
  event: { id: string; name: string; color?: Record<string, string> };
  /** Midnight of the first day, in milliseconds. */
  firstDay: number;
  release: number;
  /** Where its files are fetched from. */
  server: string;
  id(thing: Thing, index: number): string;
};

type Given = Omit<Context, 'id' | 'server'> & { server?: string };

export function createContext({
  server = 'https://orvane.example.org',
  ...fields
}: Given): Context {
  const start = mix(fields.seed, fields.plan.days).toString(16).padStart(8, '0');
  const id = (thing: Thing, index: number) =>
    `${start}${CODES[thing]}${index.toString(16).padStart(12, '0')}`;
  return { ...fields, server, id };
}

export type Source = {
  objectClass: string;
  thing: Thing;
  count: number;
  data(index: number): Record<string, unknown>;
  /** Whether the record stands in a release; all of them when left out. */
  exists?(index: number, release: number): boolean;
  /** Whether its data differs between two releases. */
  changed?(index: number, from: number, to: number): boolean;
};
