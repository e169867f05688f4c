import type { Id, StoredRecord } from './record';
import type { Part } from './storedParts';
import type { Entry } from './table';

// A kind lies in the file as pages of many objects, written together, and as single objects that
// changed since. Both are lists: first the numbers of the objects, then the objects. A single
// object without anything behind its number is one that went.

const PAGE = 'page ';
/** Objects on a page: a few milliseconds of work on a phone. */
export const PAGE_SIZE = 250;

export const pageName = (index: number) => PAGE + String(index).padStart(6, '0');

export const singleName = (id: Id) => JSON.stringify(id);

export const pageText = (entries: Entry[]) =>
  JSON.stringify([entries.map((entry) => entry.n), ...entries.map((entry) => entry.record)]);

export const singleText = (entry: Entry | undefined) => (entry ? pageText([entry]) : '[[0]]');

const isPage = ({ name }: Part) => name.startsWith(PAGE);

function entriesOf(text: string, key: string | undefined): Entry[] {
  const [numbers, ...records] = JSON.parse(text) as [number[], ...StoredRecord[]];
  return records.map((record, index) => {
    const n = numbers[index];
    const id = key === undefined ? n : ((record[key] as string | undefined) ?? null);
    return { id, n, record, removed: false };
  });
}

/** The objects of a kind, and the ids of those that lie outside the pages. */
export function readParts(parts: Iterable<Part>, key: string | undefined) {
  const onPages: Entry[] = [];
  const singles: Part[] = [];
  // One by one: all texts of a big kind would take more room than its objects.
  for (const part of parts)
    if (isPage(part)) onPages.push(...entriesOf(part.text, key));
    else singles.push(part);
  if (!singles.length) return { entries: onPages, loose: [] };
  const entries = new Map(onPages.map((entry) => [entry.id, entry]));
  const loose = singles.map(({ name }) => JSON.parse(name) as Id);
  singles.forEach(({ text }, index) => {
    const [entry] = entriesOf(text, key);
    if (entry) entries.set(entry.id, entry);
    else entries.delete(loose[index]);
  });
  return { entries: [...entries.values()], loose };
}
