/*
 * Offers the camera, the library and, if there is a picture, its removal, and turns the tapped
 * index into one of these. The texts must keep the order of `sources`, with cancel in front.
 */
import { CAMERA, PHOTO_LIBRARY } from '../../app/constants';
import { translate } from '../../app/texts/TranslationService';
import { ImagePicker, type PickedImage } from '../../components/images/ImagePicker';
import { showActionSheet } from '../../platform/dialogs/dialog';

type Choice = {
  title: string;
  onPicked: (image: PickedImage) => void;
  /** For a picture that there is already. */
  remove?: { label: string; onPress: () => void };
};

/** Asks where a picture shall come from, and fetches it. */
export function choosePicture({ title, onPicked, remove }: Choice): void {
  const sources = [CAMERA, PHOTO_LIBRARY] as const;
  const texts = ['messageCancel', 'profileTakePhoto', 'profileSelectPhoto'].map((key) =>
    translate(key),
  );
  const options = remove ? [...texts, remove.label] : texts;
  const destructiveButtonIndex = remove && options.length - 1;
  showActionSheet({ title, options, cancelButtonIndex: 0, destructiveButtonIndex }, (index) => {
    // Index 1 is the camera and 2 the library. Cancel, 0, reads `sources[-1]`, which is undefined,
    // and 3 lies past the end, so it means removal.
    const source = sources[index - 1];
    if (source) void ImagePicker.launch(source, onPicked);
    else if (index > 0) remove?.onPress();
  });
}
