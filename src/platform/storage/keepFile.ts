import { File, type Directory } from 'expo-file-system';

import { encrypted } from '../pages/encrypted';

/** Ends the name of a file of which only a part has come. */
export const UNFINISHED = '.part';

const underWay = new Map<string, Promise<string>>();

async function download(url: string, folder: Directory, name: string, signal: AbortSignal) {
  folder.create({ intermediates: true, idempotent: true });
  const file = new File(folder, name);
  const part = new File(folder, name + UNFINISHED);
  // Phones refuse the blanks and accents that authors leave in addresses: this encodes them. Without a
  // signal no other request of the app gets through on Android until the file is there.
  await File.downloadFileAsync(new URL(encrypted(url)).href, part, { idempotent: true, signal });
  await part.move(file, { overwrite: true });
  return file.uri;
}

/**
 * Downloads a file, which is there as a whole or not at all, and answers its address. Who asks for one
 * that is on its way waits for it.
 */
export function keepFile(
  url: string,
  folder: Directory,
  name: string,
  signal = new AbortController().signal,
): Promise<string> {
  const key = new File(folder, name).uri;
  const loading =
    underWay.get(key) ??
    download(url, folder, name, signal).finally(() => {
      underWay.delete(key);
    });
  underWay.set(key, loading);
  return loading;
}
