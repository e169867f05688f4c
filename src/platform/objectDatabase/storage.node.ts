/*
 * Lets sqliteStorage run under Node by giving the synchronous database of node:sqlite the
 * asynchronous shape of a connection. The folder is looked up at each call and decides between a
 * file on disk and a database in memory, which is kept by its id.
 */
import { mkdirSync, rmSync } from 'node:fs';
import path from 'node:path';
import { DatabaseSync, type StatementSync } from 'node:sqlite';

import { sqliteStorage, type Connection } from './sqliteStorage';
import { fileName } from './storedParts';

/** Files in this folder; without one, databases last as long as the process. */
const folder = () => process.env.DATABASE_FOLDER;
const inMemory = new Map<string, DatabaseSync>();

function open(id: string): DatabaseSync {
  const place = folder();
  if (place) {
    mkdirSync(place, { recursive: true });
    return new DatabaseSync(path.join(place, fileName(id)));
  }
  const known = inMemory.get(id) ?? new DatabaseSync(':memory:');
  inMemory.set(id, known);
  return known;
}

function connect(file: DatabaseSync, lasting = false): Connection {
  const statements = new Map<string, StatementSync>();
  const prepared = (sql: string) => {
    const statement = statements.get(sql) ?? file.prepare(sql);
    statements.set(sql, statement);
    return statement;
  };
  return {
    execAsync: async (sql) => file.exec(sql),
    runAsync: async (sql, values) => prepared(sql).run(...values),
    getEachSync: <T>(sql: string, values: string[]) =>
      prepared(sql).iterate(...values) as Iterable<T>,
    async withTransactionAsync(task) {
      file.exec('BEGIN');
      try {
        await task();
        file.exec('COMMIT');
      } catch (error) {
        // SQLite may have ended the transaction itself; a ROLLBACK would then throw and hide the
        // first error.
        if (file.isTransaction) file.exec('ROLLBACK');
        throw error;
      }
    },
    // Closing would destroy a database in memory, yet the map would still hand it out at the next
    // opening.
    closeAsync: async () => (lasting ? undefined : file.close()),
  };
}

export const openStorage = async (id: string) => sqliteStorage(connect(open(id), !folder()));

export async function deleteStorage(id: string): Promise<void> {
  inMemory.delete(id);
  const place = folder();
  // WAL mode keeps two more files beside the database; `force` passes over those that are absent.
  for (const ending of place ? ['', '-wal', '-shm'] : [])
    rmSync(path.join(place!, fileName(id) + ending), { force: true });
}
