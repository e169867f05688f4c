/*
 * Gets a photo from the camera or the library and hands it to a callback. `launch` is the way in:
 * it checks the permission, asks for it if need be, and only then opens the picker. A blocked or
 * unavailable permission and an unreadable picture are told to the user, while a refused request
 * or a cancelled picker ends in silence.
 */
import { Platform } from 'react-native';
import { CAMERA, PHOTO_LIBRARY } from '../../app/constants';
import { ErrorService } from '../../app/ErrorService';
import { translate } from '../../app/texts/TranslationService';
import { showAlert } from '../../platform/dialogs/dialog';
import {
  imagePicker,
  type PermissionAnswer,
  type PickedAsset,
  type PickerAnswer,
} from '../../platform/media/imagePicker';

type Kind = typeof CAMERA | typeof PHOTO_LIBRARY;

/** The first picked picture, with the picker's whole answer. */
export type PickedImage = PickedAsset & PickerAnswer & { error?: undefined };
type OnPicked = (image: PickedImage) => void;

const OPTIONS = { width: 300, quality: 0.5 };

/**
 * Looked up by the answer of the permission check, then by kind: a new kind needs a message in
 * both groups.
 */
const REFUSALS = {
  unavailable: {
    title: 'permissionsServiceUnavailableTitle',
    CAMERA: 'permissionsCameraUnavailableMessage',
    PHOTO_LIBRARY: 'permissionsPhotoLibraryUnavailableMessage',
  },
  blocked: {
    title: 'permissionsServiceBlockedTitle',
    CAMERA: 'permissionsCameraBlockedMessage',
    PHOTO_LIBRARY: 'permissionsPhotoLibraryBlockedMessage',
  },
};

// On Android the one camera permission stands for both.
const permissionFor = (kind: Kind): Kind => (Platform.OS === 'ios' ? kind : CAMERA);

/** Takes or chooses a photo. The caller hears of a picked one only. */
export const ImagePicker = {
  async launch(kind: Kind, onPicked: OnPicked): Promise<void> {
    const permission = permissionFor(kind);
    const answer: PermissionAnswer = await imagePicker.check(permission);
    if (answer === 'unavailable' || answer === 'blocked') {
      const texts = REFUSALS[answer];
      // The text goes by `kind`, not by `permission`: on Android the library is checked through
      // the camera permission, yet the message must speak of the library.
      return showAlert(translate(texts.title), translate(texts[kind]));
    }
    const granted = answer === 'granted' || (await ImagePicker.requestPermissions(permission));
    if (granted) await ImagePicker.callLibrary(kind, onPicked);
  },

  async requestPermissions(permission: Kind): Promise<boolean> {
    try {
      return (await imagePicker.request(permission)) === 'granted';
    } catch {
      // A request that fails counts as refused, so `launch` ends without opening anything.
      return false;
    }
  },

  async callLibrary(source: Kind, onPicked: OnPicked): Promise<void> {
    const answer = await imagePicker.open(source, OPTIONS);
    if (answer.didCancel) return;
    const error = answer.errorMessage || answer.errorCode;
    const first = answer.assets?.[0];
    // Fields of the whole answer win over those of the same name in the picture. An answer with
    // neither an error nor a picture with a `uri` goes on to the alert as well.
    if (!error && first?.uri) return onPicked({ ...first, ...answer });
    const context = 'image picker';
    ErrorService.showErrorAlert({ error, context, message: 'pictureNotReadableMessage' });
  },
};
