import type { PartChange, Storage } from './storedParts';

/** The part of an expo-sqlite connection that the storage needs. */
export interface Connection {
  execAsync(sql: string): Promise<void>;
  runAsync(sql: string, values: string[]): Promise<unknown>;
  getEachSync<T>(sql: string, values: string[]): Iterable<T>;
  withTransactionAsync(task: () => Promise<void>): Promise<void>;
  closeAsync(): Promise<void>;
}

const CREATE = `
  PRAGMA journal_mode = WAL;
  CREATE TABLE IF NOT EXISTS part(
    kind TEXT NOT NULL, name TEXT NOT NULL, text TEXT NOT NULL, PRIMARY KEY(kind, name))`;

/** Above this, the log of changes goes into the file at once: the next start is faster. */
const MUCH = 4_000_000;

function change(connection: Connection, entry: PartChange) {
  const { kind, name } = entry;
  if (name === null) return connection.runAsync('DELETE FROM part WHERE kind = ?', [kind]);
  if (entry.text === null)
    return connection.runAsync('DELETE FROM part WHERE kind = ? AND name = ?', [kind, name]);
  const write = 'INSERT OR REPLACE INTO part(kind, name, text) VALUES(?, ?, ?)';
  return connection.runAsync(write, [kind, name, entry.text]);
}

const lengthOf = (entry: PartChange) => (entry.name === null ? 0 : (entry.text?.length ?? 0));

export async function sqliteStorage(connection: Connection): Promise<Storage> {
  await connection.execAsync(CREATE).catch(async (error: unknown) => {
    // A damaged file can only be deleted while nobody has it open.
    await connection.closeAsync().catch(() => undefined);
    throw error;
  });
  return {
    load: async () => undefined,
    read: (kind) => connection.getEachSync('SELECT name, text FROM part WHERE kind = ?', [kind]),
    async write(changes) {
      let written = 0;
      await connection.withTransactionAsync(async () => {
        for (const entry of changes) {
          await change(connection, entry);
          written += lengthOf(entry);
        }
      });
      // The changes are safe already.
      if (written > MUCH)
        await connection.execAsync('PRAGMA wal_checkpoint(TRUNCATE)').catch(() => undefined);
    },
    close: () => connection.closeAsync(),
  };
}
