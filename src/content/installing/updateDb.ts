import type { Given, Writer } from '../../platform/objectDatabase/objectDatabase';
import { fitRecord } from './fitRecord';
import { importLine, type ImportedItem, type ReleaseChangeLine } from './importLine';
import { constructImageUrl } from '../queries/images';
import type { EVENT_SCHEMAS, EventKind, Image } from '../schemas';

export type EventWriter = Writer<typeof EVENT_SCHEMAS>;

/** What an import leaves to do once its lines are applied. */
export type ImportResults = {
  /** Lines of kinds that the app knows. */
  used: number;
  /** Why the database first refused an object as it came. */
  refused?: unknown;
  /** Addresses of pictures that the installation waits for. */
  offlineImages: string[];
  /** Addresses of pictures that may come later. */
  onlineImages: string[];
  /** Relation rows that came as lines of their own. */
  relations: ImportedItem[];
  /** Ids of the created and updated timeslots. */
  timeslots: string[];
  /** Ids of the created and updated places. */
  places: string[];
};

export const noResults = (): ImportResults => ({
  used: 0,
  offlineImages: [],
  onlineImages: [],
  relations: [],
  timeslots: [],
  places: [],
});

/** An image's first tag decides whether it is loaded before it is first seen. */
const PRELOADED = [
  'intro',
  'carrousel',
  'floorplan',
  'banners',
  'sponsor',
  'homeCover',
  'institutionsSlide',
];
const PRELOADED_IF_OFFLINE = [
  'institutionsBackground',
  'institutions',
  'persons',
  'institutionsSlide',
  'general',
];

function collectImage(item: ImportedItem, results: ImportResults): void {
  const image = item as Partial<Image>;
  const tags = image.tags ?? [];
  const first = tags[0] ?? '';
  if (!PRELOADED.includes(first) && !(image.offline && PRELOADED_IF_OFFLINE.includes(first)))
    return;
  const urls = [constructImageUrl(image), constructImageUrl(image, false), image.imageUrl];
  const isOffline = image.offline || tags.includes('banners');
  results[isOffline ? 'offlineImages' : 'onlineImages'].push(
    ...urls.filter((url): url is string => !!url),
  );
}

type Entry = { _id?: string; actor?: string; type?: string };

const entriesOf = (list: unknown) => (Array.isArray(list) ? (list as Entry[]) : []);

/** The object's classifications and roles, turned around for those who look from the other end. */
function createRelations(database: EventWriter, item: ImportedItem): void {
  const owner = { objectId: item.id, objectKind: item.kind };
  for (const { _id } of entriesOf(item.classifications))
    if (_id) database.create('RelatedOf', { ...owner, relatedId: _id });
  for (const { actor, type } of entriesOf(item.roles))
    if (actor && type) database.create('RolesOf', { ...owner, actorId: actor, roleTypeId: type });
}

function write(database: EventWriter, item: ImportedItem): ImportedItem {
  database.create(item.kind as EventKind, item as Given<typeof EVENT_SCHEMAS, EventKind>);
  createRelations(database, item);
  return item;
}

/** A wrong value costs itself at most, not the event. Answers what was written. */
function writeFitting(database: EventWriter, item: ImportedItem, results: ImportResults) {
  try {
    return write(database, item);
  } catch (error) {
    results.refused ??= error;
    return write(database, { ...fitRecord(item.kind as EventKind, item), kind: item.kind });
  }
}

function collect(item: ImportedItem, results: ImportResults): void {
  const id = item.id!;
  if (item.kind === 'Image') collectImage(item, results);
  if (item.kind === 'Place') results.places.push(id);
  if (item.kind === 'Timeslot') results.timeslots.push(id);
}

/**
 * Applies lines in their order. Idempotent: the same line twice leaves the same objects as once.
 * `written`: the ids that came before into an event that was empty; only these can have old
 * relations.
 */
export function updateDb(
  lines: readonly ReleaseChangeLine[],
  database: EventWriter,
  results: ImportResults,
  written?: Set<string>,
): void {
  for (const line of lines) {
    const { op, item } = importLine(line);
    const kind = item.kind as EventKind;
    if (op === 'abort') continue;
    results.used += 1;
    if (kind === 'RolesOf' || kind === 'RelatedOf') {
      if (op !== 'remove') results.relations.push(item);
      continue;
    }
    if (!written || written.has(item.id!)) {
      database.remove('RelatedOf', item.id!);
      database.remove('RolesOf', item.id!);
    }
    written?.add(item.id!);
    if (op === 'remove') database.remove(kind, item.id!);
    else collect(writeFitting(database, item, results), results);
  }
}
