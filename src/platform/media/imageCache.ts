import { Directory, Paths } from 'expo-file-system';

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

/** To make an object of each file, as for a list of them, holds a phone up for seconds. */
const namesIn = (folder: Directory) =>
  (folder.exists ? (folder.info().files ?? []) : []).filter((name) => !name.endsWith(UNFINISHED));

/** By their names. */
let kept: Map<string, string> | undefined;

function findKept(): Map<string, string> {
  const places = new Map<string, string>();
  for (const folder of root().exists ? root().list() : []) {
    if (!(folder instanceof Directory)) continue;
    const start = folder.uri.replace(/\/?$/, '/');
    for (const name of namesIn(folder)) places.set(name, start + name);
  }
  return places;
}

export const imageCache: ImageCache = {
  async load(eventId, urls, onLoaded, signal) {
    const folder = folderOf(eventId);
    const there = new Set(namesIn(folder));
    const keep = async (url: string) => {
      const name = nameOf(url);
      if (there.has(name)) return;
      const place = await keepFile(url, folder, name, signal);
      kept?.set(name, place);
    };
    await eachLoaded(urls, keep, onLoaded, signal);
  },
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
