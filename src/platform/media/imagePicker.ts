/*
 * Asks for camera and photo library permissions through Expo and hands over chosen pictures made
 * ready for upload. Permission responses are reduced to one of four words. An opened picker's
 * pictures each go through the shrinking step, which scales them and settles on PNG or JPEG.
 * Whatever fails while opening or shrinking comes back as an answer with an error code, whereas a
 * failing permission call rejects.
 */
import { PixelRatio } from 'react-native';

export type PermissionName = 'CAMERA' | 'PHOTO_LIBRARY';
export type PermissionAnswer = 'unavailable' | 'blocked' | 'denied' | 'granted';

export type PickedAsset = {
  uri: string;
  fileName?: string;
  /** Such as "image/jpeg". */
  type: string;
  width?: number;
  height?: number;
};

export type PickerAnswer = {
  didCancel?: boolean;
  errorCode?: string;
  errorMessage?: string;
  assets?: PickedAsset[];
};

/** `width` in points: sharp on this screen and small enough for a slow connection. */
export type PickerOptions = { width: number; quality: number };

export type ImagePickerClient = {
  check(permission: PermissionName): Promise<PermissionAnswer>;
  request(permission: PermissionName): Promise<PermissionAnswer>;
  open(source: PermissionName, options: PickerOptions): Promise<PickerAnswer>;
};

const load = () => import('expo-image-picker');
type Picker = Awaited<ReturnType<typeof load>>;
type Response = Awaited<ReturnType<Picker['getCameraPermissionsAsync']>>;

function answerOf({ granted, status, canAskAgain }: Response): PermissionAnswer {
  if (granted) return 'granted';
  // Someone who was never asked has another status than "denied" and so gets 'denied' here: the
  // question can still be put. 'blocked' means that asking again shows nothing.
  return status === 'denied' && !canAskAgain ? 'blocked' : 'denied';
}

/** Also a small one is written anew: other devices can't show the format of an iPhone's pictures. */
async function shrink(asset: PickedAsset, { width, quality }: PickerOptions): Promise<PickedAsset> {
  // Points become pixels: 400 points on a screen of ratio 3 give 1200. A picture 800 pixels wide
  // stays at 800, and one of unknown or zero width is taken to 1200.
  const widest = PixelRatio.getPixelSizeForLayoutSize(width);
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const image = await ImageManipulator.manipulate(asset.uri)
    .resize({ width: Math.min(widest, asset.width || widest) })
    .renderAsync();
  const png = asset.type === 'image/png';
  const format = png ? SaveFormat.PNG : SaveFormat.JPEG;
  const saved = await image.saveAsync({ compress: quality, format });
  // The ending has to match the new format: "IMG_1.HEIC" becomes "IMG_1.jpg". A name without an
  // ending stays as it is.
  const fileName = asset.fileName?.replace(/\.\w+$/, png ? '.png' : '.jpg');
  // The order counts: the saved file's address and size must replace those of the original.
  return { ...asset, ...saved, fileName, type: png ? 'image/png' : 'image/jpeg' };
}

/** The system's camera and photo library. */
export const imagePicker: ImagePickerClient = {
  async check(permission) {
    const picker = await load();
    return answerOf(
      permission === 'CAMERA'
        ? await picker.getCameraPermissionsAsync()
        : await picker.getMediaLibraryPermissionsAsync(),
    );
  },
  async request(permission) {
    const picker = await load();
    return answerOf(
      permission === 'CAMERA'
        ? await picker.requestCameraPermissionsAsync()
        : await picker.requestMediaLibraryPermissionsAsync(),
    );
  },
  async open(source, options) {
    try {
      const picker = await load();
      const launch =
        source === 'CAMERA' ? picker.launchCameraAsync : picker.launchImageLibraryAsync;
      const { canceled, assets } = await launch({
        mediaTypes: ['images'],
        quality: options.quality,
      });
      if (canceled || !assets) return { didCancel: true };
      const picked = assets.map(({ uri, fileName, mimeType, width, height }) =>
        shrink(
          { uri, fileName: fileName ?? undefined, type: mimeType ?? '', width, height },
          options,
        ),
      );
      // The order of choice is kept. If one picture fails, the whole answer is an error without
      // assets.
      return { assets: await Promise.all(picked) };
    } catch (error) {
      const { code, message } = error as { code?: string; message?: string };
      return { errorCode: code ?? 'others', errorMessage: message };
    }
  },
};
