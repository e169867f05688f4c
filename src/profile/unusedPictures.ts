import { HttpError } from '../app/requests/httpClient';
import type { AppThunk } from '../app/store';
import type { UserData } from '../auth/authState';
import { pictureKeyOf } from './editedProfile';
import { removeFilesFromS3 } from './pictureUpload';
import { picturesSettled } from './profileState';

const isRefusal = (error: unknown) =>
  error instanceof HttpError && (error.response?.status ?? 500) < 500;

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
    const used = [profile.imageUrl, profile.coverUrl].map(pictureKeyOf);
    dispatch(picturesSettled(pictures.filter((key) => used.includes(key))));
    const unused = pictures.filter((key) => !used.includes(key));
    await Promise.all(unused.map((key) => dispatch(removePicture(key))));
  };
