import { Directory, File, Paths } from 'expo-file-system';

import { encrypted } from '../pages/encrypted';
import { keepFile, UNFINISHED } from '../storage/keepFile';
import { eachLoaded, type OnLoaded } from './eachLoaded';

/** Pictures of installed events, there as long as the event is. */
export type ImageCache = {
  /** Ends when each picture has loaded or failed; no failure stops the others. */
  load(eventId: string, urls: string[], onLoaded?: OnLoaded, signal?: AbortSignal): Promise<void>;
  /** Where to draw a picture from: a file, or its own address. */
  placeOf(url: string): string;
  /** The event leaves the device. */
  remove(eventId: string): void;
};

/** The iOS project keeps it out of backups; Android's take no files. */
const root = () => new Directory(Paths.document, 'pictures');

/** Addresses differ at their end, and names of files have a limit. */
const nameOf = (text: string) => text.replace(/[^\w.-]+/g, '_').slice(-200);
const folderOf = (eventId: string) => new Directory(root(), nameOf(eventId));

/** By their names. */
let kept: Map<string, string> | undefined;

function findKept(): Map<string, string> {
  const folders = root().exists ? root().list() : [];
  const files = folders.flatMap((folder) => (folder instanceof Directory ? folder.list() : []));
  const whole = files.filter(({ name }) => !name.endsWith(UNFINISHED));
  return new Map(whole.map(({ name, uri }) => [name, uri]));
}

async function keep(folder: Directory, url: string, signal?: AbortSignal): Promise<void> {
  const name = nameOf(url);
  const file = new File(folder, name);
  const uri = file.exists ? file.uri : await keepFile(url, folder, name, signal);
  kept?.set(name, uri);
}

export const imageCache: ImageCache = {
  load: (eventId, urls, onLoaded, signal) =>
    eachLoaded(urls, (url) => keep(folderOf(eventId), url, signal), onLoaded, signal),
  placeOf(url) {
    if (!url.startsWith('http')) return url;
    kept ??= findKept();
    return kept.get(nameOf(url)) ?? encrypted(url);
  },
  remove(eventId) {
    const folder = folderOf(eventId);
    if (folder.exists) folder.delete();
    // Another event may have the same picture.
    kept = undefined;
  },
};
