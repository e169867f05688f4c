import type { Announcement } from './feedState';

const isShown = ({ expired, deleted }: Announcement) => !expired && !deleted;

/** Without a readable date a message stands last. */
const timeOf = ({ date }: Announcement) => new Date(date).getTime() || 0;

const newestFirst = (a: Announcement, b: Announcement) => timeOf(b) - timeOf(a);

/** Lays the server's list over the device's: only the device knows what has been read. */
export function parseFeed(fresh: Announcement[], cached: Announcement[]): Announcement[] {
  const known = new Map(cached.map((message) => [message._id, message]));
  const byId = new Map<string, Announcement>();
  for (const message of fresh)
    byId.set(message._id, { ...message, read: !!known.get(message._id)?.read });
  const shown = [...byId.values()].filter(isShown).sort(newestFirst);
  return [...shown.filter(({ pinned }) => pinned), ...shown.filter(({ pinned }) => !pinned)];
}
