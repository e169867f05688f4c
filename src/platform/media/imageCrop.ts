export type CropArea = { originX: number; originY: number; width: number; height: number };
export type CroppedImage = { uri: string; width: number; height: number };

// Only PNG keeps what is see-through; it knows no quality.
const isPng = (uri: string) => /^data:image\/png|\.png(\?|#|$)/i.test(uri);

/** Writes the part of a picture, in its own pixels, to a new file. */
export async function cropImage(
  uri: string,
  area: CropArea,
  quality: number,
): Promise<CroppedImage> {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const image = await ImageManipulator.manipulate(uri).crop(area).renderAsync();
  const format = isPng(uri) ? SaveFormat.PNG : SaveFormat.JPEG;
  const { width, height, uri: saved } = await image.saveAsync({ compress: quality, format });
  return { uri: saved, width, height };
}
