/*
 * Keeps documents in the browser's Cache Storage, one cache per event, found again by URL. Reading
 * turns failures into undefined, while keeping passes them to the caller.
 */
import type { KeptDocuments } from './keptDocuments';

const PREFIX = 'documents ';
const nameOf = (eventId: string) => PREFIX + eventId;

export async function findDocument(eventId: string, url: string): Promise<ArrayBuffer | undefined> {
  try {
    const kept = await caches.open(nameOf(eventId));
    return await (await kept.match(url))?.arrayBuffer();
  } catch {
    // Some browsers keep nothing in private windows.
    return undefined;
  }
}

export async function keepDocument(
  eventId: string,
  url: string,
  data: Uint8Array<ArrayBuffer>,
): Promise<void> {
  const kept = await caches.open(nameOf(eventId));
  await kept.put(url, new Response(data));
}

async function drop(isDropped: (name: string) => boolean): Promise<void> {
  const names = await caches.keys();
  await Promise.all(names.filter(isDropped).map((name) => caches.delete(name)));
}

export const keptDocuments: KeptDocuments = {
  // The caller gets no promise: deletion goes on after the return, and its failure is swallowed.
  remove: (eventId) => void drop((name) => name === nameOf(eventId)).catch(() => undefined),
  // The prefix spares the site's other caches, such as "pictures".
  removeAll: () => void drop((name) => name.startsWith(PREFIX)).catch(() => undefined),
};
