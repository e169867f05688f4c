/*
 * Stores files in the browser's private file system, or as blobs in memory when no writer can be
 * opened there. Downloads and copied assets share one path: `save` lets `receive` pass the bytes
 * to whichever writer `openWriter` has chosen. Reading looks in `kept` first and then on the disk,
 * and `chunks` decodes slices of the blob it finds.
 */
import type { Files } from './files';
import { decode, receive, type DownloadOptions } from './fileTransfer';

/** Files of browsers that give no file system of its own to a site, as in private windows. */
const kept = new Map<string, Blob>();

/**
 * Without `create` this rejects for an unknown name, which `exists` answers as false.
 */
const stored = async (name: string, create = false) => {
  const folder = await navigator.storage.getDirectory();
  return folder.getFileHandle(encodeURIComponent(name), { create });
};

const read = async (name: string): Promise<Blob> =>
  kept.get(name) ?? (await stored(name)).getFile();

async function* slices(name: string, size: number) {
  const file = await read(name);
  // 10 bytes with a size of 4 give slices from 0, 4 and 8, the last of 2 bytes; an empty file
  // gives none.
  for (let start = 0; start < file.size; start += size)
    yield new Uint8Array(await file.slice(start, start + size).arrayBuffer());
}

type Writer = { write(piece: BlobPart): Promise<void>; close(): Promise<void>; abort(): unknown };

function keep(name: string): Writer {
  const pieces: BlobPart[] = [];
  return {
    write: async (piece) => void pieces.push(piece),
    // Readers find the pieces only from here on, so an aborted transfer adds nothing to `kept`.
    close: async () => void kept.set(name, new Blob(pieces)),
    abort: () => undefined,
  };
}

async function openWriter(name: string): Promise<Writer> {
  try {
    const writer = await (await stored(name, true)).createWritable();
    // `read` prefers `kept`: an older copy in memory would hide the file on the disk.
    kept.delete(name);
    return writer;
  } catch {
    return keep(name);
  }
}

/** Atomic write: the file appears whole or not at all; until it is closed, it is written aside. */
async function save(answer: Response, name: string, options: DownloadOptions) {
  const writer = await openWriter(name);
  try {
    const result = await receive(answer, (piece) => writer.write(piece), options);
    await writer.close();
    return result;
  } catch (error) {
    // A failure of `abort` itself must not take the place of the error that is passed on.
    await Promise.resolve(writer.abort()).catch(() => undefined);
    throw error;
  }
}

export const files: Files = {
  download: async (url, name, options = {}) =>
    save(await fetch(url, { signal: options.signal }), name, options),
  chunks: (name, size) => decode(slices(name, size)),
  readText: async (name) => (await read(name)).text(),
  exists: (name) =>
    read(name).then(
      () => true,
      () => false,
    ),
  async remove(name) {
    if (kept.delete(name)) return;
    const folder = await navigator.storage.getDirectory();
    await folder.removeEntry(encodeURIComponent(name)).catch(() => undefined);
  },
  async copyAsset(asset, name) {
    const answer = await fetch(`/${asset}`);
    // A missing file is answered with the app's own page.
    if (!answer.ok || answer.headers.get('content-type')?.includes('html')) return false;
    await save(answer, name, {});
    return true;
  },
  bytesAt: async (uri) => new Uint8Array(await (await fetch(uri)).arrayBuffer()),
};
