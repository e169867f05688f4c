/*
 * Finds pages by name, id, kind or the web page that they show. Where several pages fit, the first
 * one is taken, and where none does the answer is null, so callers have no lists to handle.
 */
import { DatabaseManager } from '../DatabaseManager';
import type { EventDatabase, Page } from '../schemas';

const firstPage = async (where: Partial<Page>): Promise<Page | null> =>
  (await DatabaseManager.getInstance('Page')).objects('Page', where)[0] ?? null;

export const getPageWithName = (name: string) => firstPage({ name });

export const getPageWithKind = (contentKind: string) => firstPage({ contentKind });

export const getPageWithId = async (id: string): Promise<Page | null> =>
  (await DatabaseManager.getInstance('Page')).object('Page', id);

/** A page by its name, else by its id, else by its kind. */
export const findPage = (database: EventDatabase, key: string): Page | null =>
  database.objects('Page', { name: key })[0] ??
  database.object('Page', key) ??
  database.objects('Page', { contentKind: key })[0] ??
  null;

/**
 * A missing or empty key gives null before the database is even asked for.
 */
export const getPageData = async (key?: string | null): Promise<Page | null> =>
  key ? findPage(await DatabaseManager.getInstance('Page'), key) : null;

/**
 * The id lies inside `params`, not in a field of the page itself, so a predicate has to look
 * through the pages.
 */
export async function getPageByWebpageId(webpageId: string): Promise<Page | null> {
  const database = await DatabaseManager.getInstance('Page');
  const shows = ({ params }: Page) => params?.webpageId === webpageId;
  return database.objects('Page', undefined, shows)[0] ?? null;
}
