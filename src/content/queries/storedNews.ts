import type { Announcement } from '../../news/feed/feedState';
import type { EventDatabase } from '../schemas';

/** An event's or the society's list as it was loaded last. One that cannot be read counts as empty. */
export function storedNews(database: EventDatabase, ownerId: string): Announcement[] {
  try {
    return JSON.parse(database.object('Feed', ownerId)?.data || '[]');
  } catch {
    return [];
  }
}
