import { PARENT_ID } from '../../app/build/properties';
import { ErrorService } from '../../app/ErrorService';
import { DatabaseManager } from '../../content/DatabaseManager';
import { storedNews } from '../../content/queries/storedNews';
import type { Announcement } from './feedState';

/** Each list lies in its owner's file, whichever event is open. */
const openFile = (ownerId: string) => DatabaseManager.getInstanceByEventId(ownerId, 'Feed');

/** Nothing from a file that can't be opened. */
export const readCachedNews = (ownerId: string): Promise<Announcement[]> =>
  openFile(ownerId).then(
    (database) => storedNews(database, ownerId),
    () => [],
  );

export async function cacheNews(data: Announcement[], ownerId: string): Promise<void> {
  const database = await openFile(ownerId);
  const record = { relatedId: ownerId, data: JSON.stringify(data) };
  database.write(() => database.create('Feed', record));
}

/** The next one to sign in must not read what was meant for this user alone. */
export async function dropTargetedNews(eventIds: readonly string[]): Promise<void> {
  for (const ownerId of [PARENT_ID, ...eventIds]) {
    const news = await readCachedNews(ownerId);
    const published = news.filter(({ isTargeted }) => !isTargeted);
    if (published.length === news.length) continue;
    await cacheNews(published, ownerId).catch((error) =>
      ErrorService.handleDBError({ error, context: 'clear news' }),
    );
  }
}
