import { DatabaseManager } from '../DatabaseManager';
import type { Page } from '../schemas';

const firstPage = async (where: Partial<Page>): Promise<Page | null> =>
  (await DatabaseManager.getInstance('Page')).objects('Page', where)[0] ?? null;

export const getPageWithName = (name: string) => firstPage({ name });

export const getPageWithKind = (contentKind: string) => firstPage({ contentKind });

export const getPageWithId = async (id: string): Promise<Page | null> =>
  (await DatabaseManager.getInstance('Page')).object('Page', id);

/** A page by its name, else by its id, else by its kind. */
export async function getPageData(key?: string | null): Promise<Page | null> {
  if (!key) return null;
  return (await getPageWithName(key)) ?? (await getPageWithId(key)) ?? getPageWithKind(key);
}

export async function getPageByWebpageId(webpageId: string): Promise<Page | null> {
  const database = await DatabaseManager.getInstance('Page');
  const shows = ({ params }: Page) => params?.webpageId === webpageId;
  return database.objects('Page', undefined, shows)[0] ?? null;
}
