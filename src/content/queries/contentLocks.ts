import { store } from '../../app/store';
import { DatabaseManager } from '../DatabaseManager';
import { getVisitor, mayOpen, mayOpenPage, type Lock } from '../mayOpen';
import type { EventDatabase, Page } from '../schemas';
import { lockOfTab } from './detailTabs';

const isOpen = (lock: Lock, rule = mayOpen) => !lock || rule(lock, getVisitor(store.getState()));

const asksForPassword = ({ isPasswordProtected, plainAccessPassword }: Page) =>
  !!isPasswordProtected && !!plainAccessPassword;

/** One of the pages that show it is enough. */
function isOpenWebpage(database: EventDatabase, id: string | null): boolean {
  const pages = database.objects('Page', undefined, ({ params }) => params?.webpageId === id);
  const isOpenPage = (page: Page) =>
    !asksForPassword(page) && isOpen(page.accessRestrictions, mayOpenPage);
  return !pages.length || pages.some(isOpenPage);
}

type Written = { id?: string | null; kind?: string | null; type?: string | null };

/** Whether the user may read an object's text: who may not doesn't find it by its words either. */
export function mayReadText({ id = null, kind, type = null }: Written): boolean {
  const database = DatabaseManager.getOpenInstance('Page', 'Type');
  if (!database) return true;
  if (kind === 'Webpage') return isOpenWebpage(database, id);
  return isOpen(lockOfTab('INFO', database.object('Type', type)));
}

const WITH_LINKS = ['Timeslot', 'Programelement', 'Person', 'Institution'] as const;

/** A link stands among the resources of one object or of several: one that is open is enough. */
export async function lockOfLink(id: string | null | undefined): Promise<Lock> {
  if (!id) return undefined;
  const database = await DatabaseManager.getInstance('Type', ...WITH_LINKS);
  const types = database.objects('Type');
  if (types.every((type) => isOpen(lockOfTab('RESOURCES', type)))) return undefined;
  const locks = WITH_LINKS.flatMap((kind) =>
    database
      .objects(kind, undefined, ({ links }) => links.some(({ _id }) => _id === id))
      .map(({ type }) => lockOfTab('RESOURCES', database.object('Type', type))),
  );
  return locks.some((lock) => isOpen(lock)) ? undefined : locks[0];
}
