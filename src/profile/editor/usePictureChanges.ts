/*
 * Uploads a chosen picture straight away and reports each stage through `change`: 'uploading',
 * then 'uploaded', or 'kept' after a failure. Keys of finished uploads gather in `held`; replacing
 * a picture takes its key out, and unmounting gives up the rest. `held` and `isOpen` are refs, so
 * an upload that outlives its render still reads their current values.
 */
import { useEffect, useRef } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import type { EditedProfile, PictureChange } from '../editedProfile';
import { giveUpPictures, uploadImageToS3 } from '../pictures/pictureActions';
import type { UploadFile } from '../pictures/pictureUpload';

export type PictureSlot = 'tempAvatar' | 'tempCover';

/**
 * Pictures are uploaded as soon as they are chosen. The editor holds them until it closes, in
 * whatever way: then those that the profile has not come to use are deleted.
 */
export function usePictureChanges(
  profile: EditedProfile,
  change: (changes: Partial<EditedProfile>) => void,
) {
  const dispatch = useAppDispatch();
  const held = useRef<string[]>([]);
  const isOpen = useRef(true);

  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      // `splice(0)` empties the list as it hands it over, so a later cleanup can't give up the
      // same keys again.
      void dispatch(giveUpPictures(held.current.splice(0)));
    };
  }, [dispatch]);

  const replace = (slot: PictureSlot, next: PictureChange) => {
    const before = profile[slot];
    change({ [slot]: next });
    if (before.status !== 'uploaded') return;
    held.current = held.current.filter((key) => key !== before.key);
    void dispatch(giveUpPictures([before.key]));
  };

  const upload = async (slot: PictureSlot, file: UploadFile) => {
    const localPath = file.uri;
    replace(slot, { status: 'uploading', localPath });
    const picture = await dispatch(uploadImageToS3(file));
    if (!picture) return change({ [slot]: { status: 'kept' } });
    const { imageUrl: url, key } = picture;
    // The cleanup has already run and could not know this key, so it is given up here.
    if (!isOpen.current) return void dispatch(giveUpPictures([key]));
    held.current.push(key);
    change({ [slot]: { status: 'uploaded', localPath, url, key } });
  };

  return { upload, remove: (slot: PictureSlot) => replace(slot, { status: 'removed' }) };
}
