import { runRequest } from '../app/requests/runRequest';
import type { AppThunk } from '../app/store';
import { uploadFileToS3, type UploadedPicture, type UploadFile } from './pictureUpload';
import { getFullProfile } from './profileActions';
import { picturesHeld, picturesReleased, UPLOAD_IMAGE_TO_S3 } from './profileState';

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
    const keys: string[] = [];
    const hold = (key: string) => {
      keys.push(key);
      dispatch(picturesHeld([key]));
    };
    const upload = () => uploadFileToS3({ file, onKey: hold });
    const picture = await dispatch(runRequest(UPLOAD_IMAGE_TO_S3, upload));
    // A transfer that broke off may have arrived all the same.
    if (!picture) void dispatch(giveUpPictures(keys));
    return picture;
  };
