import { files } from '../../platform/storage/files';
import { ChangeImport } from './ChangeImport';
import type { ReleaseChangeLine } from './importLine';
import { messageOf } from '../databaseFailures';
import type { EventDatabase } from '../schemas';

export type ImportOptions = {
  database: EventDatabase;
  /** Name of the file in the cache folder. */
  file: string;
  /** The lines are the whole event and not changes to it. */
  isWhole: boolean;
  /** Bytes read at a time. */
  chunkSize?: number;
  /** After each chunk, with the number of characters read so far. */
  onProgress?: (read: number) => void;
  /** Looked at before each chunk is taken. */
  signal?: AbortSignal;
};

/** About 10 ms of work on a phone, so that the screen stays alive. */
const CHUNK_SIZE = 250_000;

/** One by one: to join them first takes twice as long. */
export const parseLines = (lines: string[]): ReleaseChangeLine[] =>
  lines.map((line) => JSON.parse(line));

/** The lines of a text that comes in pieces, each line whole. */
export async function* linesOf(chunks: AsyncIterable<string>) {
  let rest = '';
  for await (const chunk of chunks) {
    if (!/[\r\n]/.test(chunk)) {
      rest += chunk;
      continue;
    }
    const text = rest + chunk;
    const lines = text.split(text.includes('\r') ? /[\r\n]+/ : '\n');
    rest = lines.pop()!;
    yield lines.filter(Boolean);
  }
  if (rest) yield [rest];
}

class Unreadable extends Error {}

/** The file's text in pieces; tells a file that cannot be read from lines that cannot be used. */
async function* piecesOf(file: string, chunkSize: number) {
  try {
    yield* files.chunks(file, chunkSize);
  } catch (error) {
    throw new Unreadable(messageOf(error));
  }
}

async function importFrom(chunks: AsyncIterable<string>, options: ImportOptions) {
  const { database, isWhole, onProgress, signal } = options;
  const changes = new ChangeImport(database, isWhole);
  let read = 0;
  for await (const lines of linesOf(chunks)) {
    signal?.throwIfAborted();
    if (lines.length === 0) continue;
    changes.add(parseLines(lines));
    read += lines.reduce((length, line) => length + line.length + 1, 0);
    onProgress?.(read);
  }
  signal?.throwIfAborted();
  return changes;
}

/**
 * Reads a release-change file into an import that is ready to be applied. Where a file cannot be
 * read in pieces, it is read at once, from its beginning.
 */
export async function readChangeFile(options: ImportOptions): Promise<ChangeImport> {
  const { file, chunkSize = CHUNK_SIZE } = options;
  try {
    return await importFrom(piecesOf(file, chunkSize), options);
  } catch (error) {
    if (!(error instanceof Unreadable)) throw error;
    return importFrom(wholeFile(file), options);
  }
}

async function* wholeFile(file: string) {
  yield await files.readText(file);
}
