import { SCREEN_TYPE } from '../../app/screenTypes';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { DatabaseManager } from '../DatabaseManager';
import { messageOf } from '../databaseFailures';
import { populateSections, type EventObject, type Sections } from './detailSections';
import { constructImageUrl } from './images';
import { findById, getItemById } from './queries';
import type { EventDatabase, EventKind, Page, PageItem, Place, Type } from '../schemas';

/** An object and what its details screen shows around it; an appointment comes as stored. */
export type DetailItem = EventObject &
  Partial<Sections> & {
    avatar?: string | null;
    places?: Place[];
    /** The first of `places`. */
    room?: Place;
    /** The user's own note. */
    notesContent?: string;
    objectType?: Type;
  };

export type SponsorLink = {
  url: string | null;
  isExternal: boolean | null;
  title: string | null;
  imageId: string | null;
  webpageId?: string | null;
  screenName?: string | null;
  extraParams?: { initialSelectedPlaceId: string };
};

export type SponsorItem = ReturnType<typeof copyOf<Page>> & {
  institution: DetailItem;
  links: SponsorLink[];
};

/** One element at a time; a failing step ends the loop. */
export async function asyncForEach<T>(
  list: Iterable<T> | null | undefined,
  step: (element: T, index: number) => unknown,
): Promise<void> {
  let index = 0;
  for (const element of list ?? []) await step(element, index++);
}

/** Puts the picture's address into a field, when there is a picture. */
export function attachImage(
  database: EventDatabase,
  record: object,
  imageId: string | null | undefined,
  field: string,
): void {
  const image = imageId ? database.object('Image', imageId) : null;
  if (image) Object.assign(record, { [field]: image.imageUrl || constructImageUrl(image) });
}

export function setLocation(
  database: EventDatabase,
  record: Pick<DetailItem, 'locations' | 'places' | 'room'>,
): void {
  const places = (record.locations ?? []).flatMap(({ _id }) => database.object('Place', _id) ?? []);
  if (places.length > 0) Object.assign(record, { places, room: places[0] });
}

export function setNotes(
  database: EventDatabase,
  record: Pick<DetailItem, 'id' | 'notesContent'>,
): void {
  const note = database.object('Notes', record.id);
  if (note?.content) record.notesContent = note.content;
}

type Wanted = { id: string; kind?: string | null };

const findItem = (database: EventDatabase, { id, kind }: Wanted) =>
  (kind ? database.object(kind as EventKind, id) : findById(database, id)) as DetailItem | null;

/** Organisers remove objects that notes, reminders and links still name. */
export const isInEvent = (database: EventDatabase, wanted: Wanted): boolean =>
  !!findItem(database, wanted);

/** What `makeItem` answers, from a database that is open already. */
export function readItem(database: EventDatabase, wanted: Wanted): DetailItem {
  const { id, kind } = wanted;
  const item = findItem(database, wanted);
  if (!item) throw new Error(`The event has no ${kind ?? 'object'} ${id}.`);
  if (kind === 'Appointment') return item;
  attachImage(database, item, item.image, 'avatar');
  setLocation(database, item);
  setNotes(database, item);
  const objectType = item.type ? database.object('Type', item.type) : null;
  // Organisers may delete a type before its objects: these still have a name, a time and a text.
  if (!objectType) return Object.assign(item, { infoObj: { title: null, text: item.info } });
  return Object.assign(item, populateSections(database, item, objectType), { objectType });
}

const withMessage = async <T>(work: Promise<T>): Promise<T> => {
  try {
    return await work;
  } catch (error) {
    throw new Error(messageOf(error));
  }
};

export const makeItem = (wanted: Wanted): Promise<DetailItem> =>
  withMessage(DatabaseManager.getInstance().then((database) => readItem(database, wanted)));

/** Nothing for a place that the event no longer has. */
async function targetOf({ typeId, contentId }: PageItem): Promise<Partial<SponsorLink> | null> {
  const type = typeId ? await getItemById('Type', typeId) : null;
  if (type?.target === 'Webpage') return { webpageId: contentId };
  if (type?.target !== 'Place') return { screenName: contentId };
  const place = await getItemById('Place', contentId);
  return (
    place && {
      screenName: SCREEN_TYPE.FLOOR_PLAN,
      extraParams: { initialSelectedPlaceId: place.id },
    }
  );
}

async function buildSponsor(page: Page): Promise<SponsorItem> {
  const { sponsorId, items = [] } = page.params ?? {};
  const institution = await makeItem({ id: sponsorId ?? '', kind: 'Institution' });
  const links: SponsorLink[] = [];
  await asyncForEach(items, async (item) => {
    const { url, isExternal, name: title, icon: imageId } = item;
    const target = (title || imageId) && (await targetOf(item));
    if (target) links.push({ url, isExternal, title, imageId, ...target });
  });
  return { ...copyOf(page), institution, links };
}

/** A sponsor's page with the sponsor and where its links lead. */
export const makeSponsorItem = (page: Page): Promise<SponsorItem> =>
  withMessage(buildSponsor(page));
