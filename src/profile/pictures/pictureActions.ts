import { ADD_PROFILE_IMAGE_AFTER_REGISTER } from '../../app/constants';
import { runRequest } from '../../app/requests/runRequest';
import { failureTeller } from '../../app/requests/tellFailure';
import { screenInFront } from '../../app/screenInFront';
import type { AppThunk } from '../../app/store';
import { getCurrentUser } from '../../auth/authState';
import { startEditing } from '../editedProfile';
import { getIsProfileLoaded } from '../fullProfile';
import { getFullProfile, updateFullProfile } from '../profileActions';
import { picturesHeld, picturesReleased, UPLOAD_IMAGE_TO_S3 } from '../profileState';
import { uploadFileToS3, type UploadedPicture, type UploadFile } from './pictureUpload';

/** For pictures that are no longer needed: they go, unless the profile has come to use them. */
export const giveUpPictures =
  (keys: string[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!keys.length) return;
    dispatch(picturesReleased(keys));
    await dispatch(getFullProfile(true));
  };

/** Answers nothing after a failure. Else the caller gives the picture up when it is done with it. */
export const uploadImageToS3 =
  (file: UploadFile): AppThunk<Promise<UploadedPicture | undefined>> =>
  async (dispatch) => {
    const tellFailure = failureTeller();
    const keys: string[] = [];
    const hold = (key: string) => {
      keys.push(key);
      dispatch(picturesHeld([key]));
    };
    const upload = () => uploadFileToS3({ file, onKey: hold });
    const picture = await dispatch(runRequest(UPLOAD_IMAGE_TO_S3, upload));
    // A transfer that broke off may have arrived all the same.
    if (!picture) {
      void dispatch(giveUpPictures(keys));
      void tellFailure();
    }
    return picture;
  };

/** Makes a picture the avatar at once, unless the user has left the step before it was uploaded. */
export const addAvatar =
  (file: UploadFile): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const step = screenInFront();
    const picture = await dispatch(uploadImageToS3(file));
    if (!picture) return;
    if (step.isUnchanged()) {
      if (!getIsProfileLoaded(getState())) await dispatch(getFullProfile(true));
      const tempAvatar = {
        ...{ status: 'uploaded' as const, localPath: file.uri },
        ...{ url: picture.imageUrl, key: picture.key },
      };
      const edited = { ...startEditing(getCurrentUser(getState())), tempAvatar };
      await dispatch(updateFullProfile(edited, ADD_PROFILE_IMAGE_AFTER_REGISTER, step));
    }
    await dispatch(giveUpPictures([picture.key]));
  };
