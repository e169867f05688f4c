/*
 * Holds the state of a post being written or edited: its words, its picture and the crop step
 * between choosing and uploading. Words go through the store so that they outlast the component,
 * while the picture lives in component state and one PostPictures. Uploading and sending pass
 * through one runner that marks the draft busy and tells failures; onSent comes after a successful
 * save.
 */
import { useEffect, useState } from 'react';

import { CAMERA, PHOTO_LIBRARY } from '../app/constants';
import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useBusy } from '../app/hooks/useBusy';
import { failureTeller } from '../app/requests/tellFailure';
import { ImagePicker, type PickedImage } from '../components/images/ImagePicker';
import type { CroppedImage } from '../platform/media/imageCrop';
import { croppedPicture } from '../profile/pictures/pictureUpload';
import { PostPictures } from './PostPictures';
import { createPost } from './sendToWall';
import { updatePost } from './wallActions';
import { useWallText } from './useWallText';
import { getEditorKey } from './wallDraftsState';
import type { SocialPost } from './wallRecords';

/** A post that is being written, with its picture. Its words stay when it is closed. */
export function usePostDraft(post: SocialPost | undefined, onSent: () => void) {
  const words = useWallText((eventId) => getEditorKey(eventId, post));
  const [edited, setEdited] = useState(words.text || (post?.message ?? ''));
  const edit = (text: string) => {
    setEdited(text);
    // What stands on the wall already need not wait here.
    words.change(text === post?.message ? '' : text);
  };
  // For an existing post the stored text is empty both when nothing has changed and when the field
  // was cleared, so what is shown comes from component state.
  const message = post ? edited : words.text;
  const [image, setImage] = useState(post?.image ?? null);
  // It stays in the crop view while that goes away.
  const [picked, setPicked] = useState<PickedImage>();
  const [isCropping, setIsCropping] = useState(false);
  const { isBusy, whileBusy } = useBusy();
  // The initialiser makes one instance per mount, which the effect below closes.
  const [pictures] = useState(() => new PostPictures(post));
  const dispatch = useAppDispatch();
  useEffect(() => () => void pictures.close(), [pictures]);

  const run = (work: () => Promise<unknown>) =>
    void whileBusy(() => pictures.waitFor(work().catch(failureTeller())));

  const upload = async ({ uri }: CroppedImage) => {
    // The crop view goes first, but picked stays, as the upload still reads it.
    setIsCropping(false);
    setImage(await pictures.upload({ ...croppedPicture(picked!, uri), uploadType: 'socialfeed' }));
  };

  const send = async () => {
    const tellFailure = failureTeller();
    const written = { message, image };
    if (!post) words.keep(message);
    const save = () => dispatch(post ? updatePost(post, written) : createPost(written));
    if (!(await pictures.save(image, save))) return tellFailure();
    // Cleared after success, so a failed save leaves the changes for the next opening.
    if (post) words.keep('');
    onSent();
  };

  return {
    ...{ message, image, picked, isCropping, isBusy },
    setMessage: post ? edit : words.change,
    choosePicture: (index: number) => {
      // Index 1 is the camera and 2 the library; 0 looks up [-1], finds undefined and ends here.
      const source = [CAMERA, PHOTO_LIBRARY][index - 1] as typeof CAMERA | undefined;
      if (!source) return;
      void ImagePicker.launch(source, (photo) => {
        setPicked(photo);
        setIsCropping(true);
      });
    },
    dropPicture: () => setIsCropping(false),
    uploadPicture: (cropped: CroppedImage) => run(() => upload(cropped)),
    removePicture: () => setImage(null),
    send: () => run(send),
  };
}

export type PostDraft = ReturnType<typeof usePostDraft>;
