import type { ImagePickerClient, PickedAsset, PickerOptions } from './imagePicker';

export type * from './imagePicker';

/** The browser's own file dialog; phones offer their camera with `capture`. */
function chooseFile(capture: boolean): Promise<File | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  if (capture) input.setAttribute('capture', 'environment');
  return new Promise((resolve) => {
    input.addEventListener('change', () => resolve(input.files?.[0]));
    input.addEventListener('cancel', () => resolve(undefined));
    input.click();
  });
}

async function shrink(file: File, { width, quality }: PickerOptions): Promise<PickedAsset> {
  const image = await createImageBitmap(file);
  const scale = Math.min(1, (width * window.devicePixelRatio) / image.width);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(image.width * scale);
  canvas.height = Math.round(image.height * scale);
  canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
  const type = file.type === 'image/png' ? 'image/png' : 'image/jpeg';
  const fileName = file.name.replace(/\.\w+$/, type === 'image/png' ? '.png' : '.jpg');
  // The text holds the whole picture: it can be shown, cropped and uploaded.
  const uri = canvas.toDataURL(type, quality);
  return { uri, fileName, type, width: canvas.width, height: canvas.height };
}

/** Choosing a file is the permission: a browser has no other question to ask. */
export const imagePicker: ImagePickerClient = {
  check: async () => 'granted',
  request: async () => 'granted',
  async open(source, options) {
    const file = await chooseFile(source === 'CAMERA');
    if (!file) return { didCancel: true };
    try {
      return { assets: [await shrink(file, options)] };
    } catch (error) {
      return { errorCode: 'others', errorMessage: String(error) };
    }
  },
};
