/*
 * Turns an event database into sorted lines of text for each kind in the list, so that a test can
 * compare two databases with a plain equality check.
 */
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { EVENT_SCHEMAS, type EventDatabase, type EventKind } from '../schemas';

const KINDS: EventKind[] = [
  'Page',
  'Type',
  'Configuration',
  'Image',
  'Timeslot',
  'Programelement',
  'Person',
  'Institution',
  'Classifier',
  'Place',
  'Floorplan',
  'Link',
  'Webpage',
  'RelatedOf',
  'RolesOf',
];

const keyOf = (kind: EventKind) => ('key' in EVENT_SCHEMAS[kind] ? 'id' : undefined);

/** Every released object of an event as text, by kind; equal for events that hold the same. */
export function contentOf(database: EventDatabase): Record<string, string[]> {
  return Object.fromEntries(
    KINDS.map((kind) => {
      // Sorting takes away the order in which the database lists its objects. The id stands in
      // front only for kinds whose schema has a key.
      const objects = database.objects(kind).map((object) => {
        const copy = copyOf(object) as Record<string, unknown>;
        return `${keyOf(kind) ? copy.id : ''} ${JSON.stringify(copy)}`;
      });
      return [kind, objects.sort()];
    }),
  );
}
