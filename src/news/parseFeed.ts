import type { Announcement } from './feedState';

const isShown = ({ expired, deleted }: Announcement) => !expired && !deleted;

const newestFirst = (a: Announcement, b: Announcement) =>
  new Date(b.date).getTime() - new Date(a.date).getTime();

/** Lays the server's list over the device's: only the device knows what has been read. */
export function parseFeed(fresh: Announcement[], cached: Announcement[]): Announcement[] {
  const known = new Map(cached.map((message) => [message._id, message]));
  const byId = new Map<string, Announcement>();
  for (const message of fresh) {
    const before = known.get(message._id);
    byId.set(message._id, before ? { ...message, read: before.read } : message);
  }
  const shown = [...byId.values()].filter(isShown).sort(newestFirst);
  return [...shown.filter(({ pinned }) => pinned), ...shown.filter(({ pinned }) => !pinned)];
}
