import type { Files } from './files';
import { decode, receive, type DownloadOptions } from './fileTransfer';

/** The browser's own file system for this site; no other site and no user sees it. */
const folder = () => navigator.storage.getDirectory();

const stored = async (name: string, create = false) =>
  (await folder()).getFileHandle(encodeURIComponent(name), { create });

const read = async (name: string) => (await stored(name)).getFile();

async function* slices(name: string, size: number) {
  const file = await read(name);
  for (let start = 0; start < file.size; start += size)
    yield new Uint8Array(await file.slice(start, start + size).arrayBuffer());
}

/** The file appears whole or not at all: the browser writes it aside until it is closed. */
async function save(answer: Response, name: string, options: DownloadOptions) {
  const writer = await (await stored(name, true)).createWritable();
  try {
    const result = await receive(answer, (piece) => writer.write(piece), options);
    await writer.close();
    return result;
  } catch (error) {
    await writer.abort().catch(() => undefined);
    throw error;
  }
}

export const files: Files = {
  download: async (url, name, options = {}) =>
    save(await fetch(url, { signal: options.signal }), name, options),
  chunks: (name, size) => decode(slices(name, size)),
  readText: async (name) => (await read(name)).text(),
  exists: (name) =>
    stored(name).then(
      () => true,
      () => false,
    ),
  remove: async (name) =>
    (await folder()).removeEntry(encodeURIComponent(name)).catch(() => undefined),
  async copyAsset(asset, name) {
    const answer = await fetch(`/${asset}`);
    // A missing file is answered with the app's own page.
    if (!answer.ok || answer.headers.get('content-type')?.includes('html')) return false;
    await save(answer, name, {});
    return true;
  },
};
