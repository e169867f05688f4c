import { HttpError } from '../../app/requests/httpClient';
import { unescaped } from '../../app/requests/linkAddress';
import type { AppThunk } from '../../app/store';
import type { UserData } from '../../auth/authState';
import { pictureKeyOf } from '../editedProfile';
import { picturesSettled } from '../profileState';
import { removeFilesFromS3 } from './pictureUpload';

const isRefusal = (error: unknown) =>
  error instanceof HttpError && (error.response?.status ?? 500) < 500;

/**
 * Whether an address leads to the picture that the store keeps under `key`. Not every store has the
 * folder by which `pictureKeyOf` finds one, and addresses write some letters in another way than keys.
 */
export const isAt = (key: string, address?: string | null) =>
  !!address &&
  (pictureKeyOf(address) === key || [address, unescaped(address)].some((one) => one.includes(key)));

/** One that the store can't delete now is tried again after the next load of the profile. */
const removePicture =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await removeFilesFromS3({ filekeys: [key] });
    } catch (error) {
      if (!isRefusal(error)) return;
    }
    dispatch(picturesSettled([key]));
  };

/** Deletes those of the pictures that the profile, as the backend has it, doesn't use. */
export const removeUnusedPictures =
  (
    pictures: string[],
    profile: Partial<Pick<UserData, 'imageUrl' | 'coverUrl'>>,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!pictures.length) return;
    const isUsed = (key: string) => isAt(key, profile.imageUrl) || isAt(key, profile.coverUrl);
    dispatch(picturesSettled(pictures.filter(isUsed)));
    const unused = pictures.filter((key) => !isUsed(key));
    await Promise.all(unused.map((key) => dispatch(removePicture(key))));
  };
