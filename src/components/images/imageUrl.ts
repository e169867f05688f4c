import { getImageById } from '../../content/queries/images';

/** Anything that has a picture: at an address of its own or by the id of an `Image` record. */
export type WithImage = {
  imageUrl?: string | null;
  image?: string | null;
  imageId?: string | null;
};

/** The address of an object's picture for this device; null when it has none. */
export async function getImageUrl(object?: WithImage | null, portrait = true) {
  if (!object) return null;
  if (object.imageUrl) return object.imageUrl;
  const id = object.image || object.imageId;
  const record = id ? await getImageById(id, portrait) : undefined;
  return (record && (record.imageUrl || record.configuratorUrl)) || null;
}
