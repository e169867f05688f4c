import { SCREEN_TYPE } from '../../app/screenTypes';
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { DatabaseManager } from '../DatabaseManager';
import { messageOf } from '../databaseFailures';
import { populateSections, type EventObject, type Sections } from './detailSections';
import { getImageById } from './images';
import { getItemById, getItemByIdWithoutSchema, getItemsByIds } from './queries';
import type { EventKind, Page, PageItem, Place, Type } from '../schemas';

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
export async function attachImage(
  record: object,
  imageId: string | null | undefined,
  field: string,
): Promise<void> {
  const image = imageId ? await getImageById(imageId) : null;
  if (image) Object.assign(record, { [field]: image.imageUrl || image.configuratorUrl });
}

export async function setLocation(record: Pick<DetailItem, 'locations' | 'places' | 'room'>) {
  const ids = (record.locations ?? []).map(({ _id }) => _id);
  const places = (await getItemsByIds('Place', ids)).filter((place) => place !== null);
  if (places.length > 0) Object.assign(record, { places, room: places[0] });
}

export async function setNotes(record: Pick<DetailItem, 'id' | 'notesContent'>) {
  const note = await getItemById('Notes', record.id);
  if (note?.content) record.notesContent = note.content;
}

type Wanted = { id: string; kind?: string | null };

async function build({ id, kind }: Wanted): Promise<DetailItem> {
  const found = kind ? getItemById(kind as EventKind, id) : getItemByIdWithoutSchema(id);
  const item = (await found) as DetailItem | null;
  if (!item) throw new Error(`The event has no ${kind ?? 'object'} ${id}.`);
  if (kind === 'Appointment') return item;
  const objectType = item.type ? await getItemById('Type', item.type) : null;
  if (!objectType) throw new Error(`The type of ${id} is missing.`);
  await attachImage(item, item.image, 'avatar');
  await setLocation(item);
  await setNotes(item);
  const database = await DatabaseManager.getInstance();
  return Object.assign(item, populateSections(database, item, objectType), { objectType });
}

const withMessage = async <T>(work: Promise<T>): Promise<T> => {
  try {
    return await work;
  } catch (error) {
    throw new Error(messageOf(error));
  }
};

export const makeItem = (wanted: Wanted): Promise<DetailItem> => withMessage(build(wanted));

async function targetOf({ typeId, contentId }: PageItem): Promise<Partial<SponsorLink>> {
  const type = typeId ? await getItemById('Type', typeId) : null;
  if (type?.target === 'Webpage') return { webpageId: contentId };
  if (type?.target !== 'Place') return { screenName: contentId };
  const place = await getItemById('Place', contentId);
  if (!place) throw new Error(`The event has no place ${contentId}.`);
  return {
    screenName: SCREEN_TYPE.FLOOR_PLAN,
    extraParams: { initialSelectedPlaceId: place.id },
  };
}

async function buildSponsor(page: Page): Promise<SponsorItem> {
  const { sponsorId, items = [] } = page.params ?? {};
  const institution = await makeItem({ id: sponsorId ?? '', kind: 'Institution' });
  const links: SponsorLink[] = [];
  await asyncForEach(items, async (item) => {
    const { url, isExternal, name: title, icon: imageId } = item;
    links.push({ url, isExternal, title, imageId, ...(await targetOf(item)) });
  });
  return { ...copyOf(page), institution, links };
}

/** A sponsor's page with the sponsor and where its links lead. */
export const makeSponsorItem = (page: Page): Promise<SponsorItem> =>
  withMessage(buildSponsor(page));
