/*
 * Sends change lines down the import's own path: `textOf` writes them as JSON, `importText` stores
 * them as a file, reads that file and applies the result.
 */
import { files } from '../../platform/storage/files';
import { readChangeFile, type ImportOptions } from '../installing/readChangeFile';
import type { ReleaseChangeLine } from '../installing/importLine';
import type { EventDatabase } from '../schemas';

export const textOf = (lines: Partial<ReleaseChangeLine>[], end = '\n') =>
  lines.map((line) => JSON.stringify(line) + end).join('');

/** Reads a change file with this text, and applies it. */
export async function importText(
  database: EventDatabase,
  text: string,
  options: Partial<ImportOptions> = {},
) {
  const file = 'change file of a test';
  // Without the encoding, a "#" or "%" in the text would garble the data address.
  await files.download(`data:text/plain,${encodeURIComponent(text)}`, file);
  const changes = await readChangeFile({ database, file, isWhole: true, ...options });
  changes.apply();
  return changes.results;
}
