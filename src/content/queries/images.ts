import { CONFIGURATOR_URL } from '../../app/build/properties';
import { getDeviceImageKey } from '../../platform/device/deviceImageKey';
import { DatabaseManager } from '../DatabaseManager';
import { orElse } from '../databaseFailures';
import type { Image } from '../schemas';

type ImageFile = { devices?: readonly (string | null)[] | null; file?: string | null };
type WithFiles = { resources?: readonly ImageFile[] | null };

export type EventImage = Image & { configuratorUrl: string | null };

export const imageFileUrl = (file: string) => `${CONFIGURATOR_URL}/api/data/imagefiles/${file}`;

/** The file made for this device, else the first one. */
export function constructImageUrl(image: WithFiles | null | undefined, portrait = true) {
  const resources = image?.resources;
  if (!CONFIGURATOR_URL || !resources?.length) return null;
  const key = `${getDeviceImageKey()}_${portrait ? 'port' : 'land'}`;
  const fitting = resources.find(({ devices }) => devices?.includes(key)) ?? resources[0];
  return fitting.file ? imageFileUrl(fitting.file) : null;
}

async function findImage(id: string, portrait = true): Promise<EventImage | null> {
  const image = (await DatabaseManager.getInstance('Image')).object('Image', id);
  return image && Object.assign(image, { configuratorUrl: constructImageUrl(image, portrait) });
}

/** null when no image has the id, an empty text when the database failed. */
export const getImageById = (id: string, portrait = true): Promise<EventImage | null | ''> =>
  orElse('' as const, 'get image by id', () => findImage(id, portrait));

const addressOf = (image: EventImage | null | '') =>
  (image && (image.imageUrl || image.configuratorUrl)) || '';

/** An empty text when the image has no address or is missing. */
export const getImageAddress = async (id: string, portrait = true) =>
  addressOf(await getImageById(id, portrait));

/**
 * The same at once, for what is being drawn: null when the image has no address or is missing, an
 * empty text while the event's images are still to be read from its file.
 */
export function readImageAddress(
  id: string,
  portrait = true,
  database = DatabaseManager.getOpenInstance('Image'),
): string | null {
  if (!database) return '';
  const image = database.object('Image', id);
  return image?.imageUrl || constructImageUrl(image, portrait);
}

type FeedItem = { image?: string | null; imageId?: string | null; imageUrl?: string | null };

export const feedItemWithImage = <T extends FeedItem>(item: T): Promise<T> =>
  orElse(item, 'feed item with image', async () => {
    const id = item.image || item.imageId;
    return id ? Object.assign(item, { imageUrl: addressOf(await findImage(id)) }) : item;
  });
