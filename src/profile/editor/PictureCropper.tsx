/*
 * Takes a picture from the choice to the cut file, for the avatar and the cover alike. The hook
 * opens the choice and holds the picked image with its slot; while there is one, the component
 * shows the cropper over the editor. Finishing or cancelling drops the image, and only finishing
 * passes a file on.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';

import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser } from '../../auth/authState';
import type { PickedImage } from '../../components/images/ImagePicker';
import { ImageCropper } from '../../components/inputs/ImageCropper';
import type { EditedProfile } from '../editedProfile';
import { choosePicture } from '../pictures/choosePicture';
import { croppedPicture, type UploadFile } from '../pictures/pictureUpload';
import type { PictureSlot } from './usePictureChanges';

/**
 * What differs between the two slots. The "stored" entry names the field of the user's record, and
 * "as const" keeps it a literal type that can index that record.
 */
const SLOTS = {
  tempAvatar: {
    title: 'profileSelectAvatar',
    remove: 'profileRemovePhoto',
    stored: 'imageUrl',
    aspectRatio: { width: 1, height: 1 },
  },
  tempCover: {
    title: 'profileSelectCover',
    remove: 'profileRemoveCoverPhoto',
    stored: 'coverUrl',
    aspectRatio: { width: 2, height: 1 },
  },
} as const;

type Chosen = { slot: PictureSlot; image: PickedImage };

/** The picture that waits to be cut. */
export function useChosenPicture(profile: EditedProfile, onRemove: (slot: PictureSlot) => void) {
  const user = useSelector(getCurrentUser);
  const [chosen, setChosen] = useState<Chosen>();
  const choose = (slot: PictureSlot) => {
    const { title, remove, stored } = SLOTS[slot];
    const { status } = profile[slot];
    // Decides whether removing is offered. An untouched slot depends on the record; one that is
    // uploading or uploaded has a picture, and a removed one has none.
    const isThere = status === 'kept' ? !!user[stored] : status !== 'removed';
    choosePicture({
      title: translate(title),
      // The slot is kept with the image, as the cropper needs it for the shape and for the
      // hand-over.
      onPicked: (image) => setChosen({ slot, image }),
      remove: isThere ? { label: translate(remove), onPress: () => onRemove(slot) } : undefined,
    });
  };
  return { chosen, choose, drop: () => setChosen(undefined) };
}

type PictureCropperProps = {
  chosen?: Chosen;
  drop: () => void;
  onCropped: (slot: PictureSlot, file: UploadFile) => void;
};

export function PictureCropper({ chosen, drop, onCropped }: PictureCropperProps) {
  if (!chosen) return null;
  const { slot, image } = chosen;
  const finish = (uri: string) => {
    // Clears the choice first, so the cropper closes without waiting for the upload. The slot and
    // image used below are those of this render and remain available.
    drop();
    onCropped(slot, croppedPicture(image, uri));
  };
  return (
    <ImageCropper
      withModal
      modalIsVisible
      imageUri={image.uri}
      aspectRatio={SLOTS[slot].aspectRatio}
      onImageCropped={({ uri }) => finish(uri)}
      onCancel={drop}
    />
  );
}
