export function answered<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

const TEMPORARY = 'newLog';
/** Another page that hangs could hold the temporary database: the app opens all the same. */
const PATIENCE = 2000;

async function deleteTemporary(): Promise<void> {
  (await answered(indexedDB.open(TEMPORARY))).close();
  await answered(indexedDB.deleteDatabase(TEMPORARY));
}

/**
 * Workaround: Chromium (158) keeps all databases of a site behind one log. Killed while it writes,
 * it can leave half an entry there. Its next start writes on behind that, and the one after finds
 * the log damaged and deletes all databases of the site. Deleting one database makes it move the
 * log's entries into its tables and begin a new log. This can go once it never goes on with an old
 * log.
 */
function beginLog(): Promise<void> {
  const patience = new Promise<void>((resolve) => setTimeout(resolve, PATIENCE));
  return Promise.race([deleteTemporary().catch(forgetLog), patience]);
}

let newLog: Promise<void> | undefined;
const forgetLog = () => (newLog = undefined);

/** Opens the browser's database of this name, with these tables. */
export async function openBrowserDatabase(name: string, tables: string[]): Promise<IDBDatabase> {
  await (newLog ??= beginLog());
  const request = indexedDB.open(name, 1);
  request.onupgradeneeded = () =>
    tables.forEach((table) => request.result.createObjectStore(table));
  const opened = await answered(request);
  // A write that failed, as on a full disk, can leave half an entry, too.
  opened.addEventListener('abort', forgetLog);
  opened.addEventListener('close', forgetLog);
  return opened;
}
