import { getImageAddress, readImageAddress } from '../../content/queries/images';

/** Anything that has a picture: at an address of its own or by the id of an `Image` record. */
export type WithImage = {
  imageUrl?: string | null;
  image?: string | null;
  imageId?: string | null;
};

const idOf = (object?: WithImage | null) => object?.image || object?.imageId;

/** What `getImageUrl` answers; an empty text when that is not known at once. */
export function readImageUrl(object?: WithImage | null, portrait = true) {
  const id = idOf(object);
  return object?.imageUrl || (id ? readImageAddress(id, portrait) : null);
}

/** The address of an object's picture for this device; null when it has none. */
export async function getImageUrl(object?: WithImage | null, portrait = true) {
  const id = idOf(object);
  return object?.imageUrl || (id && (await getImageAddress(id, portrait))) || null;
}
