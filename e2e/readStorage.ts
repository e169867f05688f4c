/*
 * Collects cookies, both web storages, the rows of each IndexedDB table and the files at the top
 * of the origin's private file system into one text that a test can search.
 */
import type { Page } from '@playwright/test';

/** All that the browser keeps for the app, as one text. */
export const readStorage = (page: Page): Promise<string> =>
  page.evaluate(async () => {
    const decoder = new TextDecoder();
    const done = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    // JSON would write binary values as empty objects or lists of numbers, in which no text could
    // be found.
    const bytesAsText = (_: string, value: unknown) =>
      value instanceof ArrayBuffer || ArrayBuffer.isView(value) ? decoder.decode(value) : value;

    const texts = [document.cookie, JSON.stringify([{ ...localStorage }, { ...sessionStorage }])];
    for (const { name } of await indexedDB.databases()) {
      const database = await done(indexedDB.open(name!));
      for (const table of database.objectStoreNames) {
        const store = database.transaction(table).objectStore(table);
        // Both requests start together, because a transaction ends by itself once it has none
        // left.
        const rows = await Promise.all([done(store.getAllKeys()), done(store.getAll())]);
        texts.push(JSON.stringify(rows, bytesAsText));
      }
      // An open connection would hold up whoever wants to upgrade or delete the database.
      database.close();
    }
    for await (const file of (await navigator.storage.getDirectory()).values())
      if (file instanceof FileSystemFileHandle) texts.push(await (await file.getFile()).text());
    return texts.join('\n');
  });
