/*
 * Puts the database, its stores and its test cases on the page's global `program`, where a test
 * can call them from outside. `runCases` gives each case a database of its own name and returns
 * the answers beside the expected values; comparing them is left to the caller.
 */
import { credentialStore } from '../../src/platform/storage/credentialStore';
import { databaseCases, openSessions } from '../../src/platform/objectDatabase/databaseCases';
import { connectDatabase } from '../../src/platform/objectDatabase/objectDatabase';
import { dataOwner } from '../../src/platform/storage/dataOwner';
import { readState, writeOn } from './writer';

async function runCases() {
  const answers: { name: string; answer: unknown; expected: unknown }[] = [];
  for (const [name, { run, expected }] of Object.entries(databaseCases)) {
    const database = await openSessions(name);
    // For cases that check what outlasts a close: the database is closed before the same name is
    // opened again.
    const reopen = async () => {
      await database.close();
      return openSessions(name);
    };
    answers.push({ name, answer: await run(database, reopen), expected });
  }
  return answers;
}

const program = {
  connectDatabase,
  credentialStore,
  dataOwner,
  openSessions,
  readState,
  runCases,
  writeOn,
};
export type Program = typeof program;

Object.assign(globalThis, { program });
