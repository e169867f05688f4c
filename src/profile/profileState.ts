import { createAction, createReducer } from '@reduxjs/toolkit';
import { createRequestActions } from '../app/requests/requestActions';
import { loggedOut } from '../auth/authState';
import type { ProfileFields } from './editedProfile';
import type { UploadedPicture } from './pictures/pictureUpload';

export type ProfileState = {
  getProfileLoading: boolean;
  getProfileError: unknown;
  updateProfileLoading: boolean;
  updateProfileError: unknown;
  uploadToS3Loading: boolean;
  uploadToS3Error: unknown;
  /**
   * Storage keys of pictures that were uploaded or replaced here, until a load of the profile has
   * told which of them are in use. Kept on the device: the app may end at any moment.
   */
  unsettledPictures: string[];
  /** Keys that an open editor or a running save needs, once for each of them. */
  heldPictures: string[];
};

export type WithProfile = { profile: ProfileState };

export const GET_FULL_PROFILE = createRequestActions('GET_FULL_PROFILE');
export const UPDATE_FULL_PROFILE = createRequestActions<ProfileFields>('UPDATE_FULL_PROFILE');
export const UPLOAD_IMAGE_TO_S3 = createRequestActions<UploadedPicture>('UPLOAD_IMAGE_TO_S3');

export const picturesHeld = createAction<string[]>('PICTURES_HELD');
export const picturesReleased = createAction<string[]>('PICTURES_RELEASED');
export const picturesSettled = createAction<string[]>('PICTURES_SETTLED');

const initialState: ProfileState = {
  getProfileLoading: false,
  getProfileError: null,
  updateProfileLoading: false,
  updateProfileError: false,
  uploadToS3Loading: false,
  uploadToS3Error: false,
  unsettledPictures: [],
  heldPictures: [],
};

const REQUESTS = [
  [GET_FULL_PROFILE, 'getProfileLoading', 'getProfileError'],
  [UPDATE_FULL_PROFILE, 'updateProfileLoading', 'updateProfileError'],
  [UPLOAD_IMAGE_TO_S3, 'uploadToS3Loading', 'uploadToS3Error'],
] as const;

export const profileReducer = createReducer(initialState, (builder) => {
  for (const [{ REQUEST, SUCCESS, FAILURE }, loading, error] of REQUESTS) {
    builder
      .addCase(REQUEST, (state) => {
        Object.assign(state, { [loading]: true, [error]: null });
      })
      .addCase(SUCCESS, (state) => {
        state[loading] = false;
      })
      .addCase(FAILURE, (state, { payload }) => {
        Object.assign(state, { [loading]: false, [error]: payload.error });
      });
  }
  builder
    .addCase(picturesHeld, (state, { payload: keys }) => {
      state.heldPictures.push(...keys);
      state.unsettledPictures = [...new Set([...state.unsettledPictures, ...keys])];
    })
    .addCase(picturesReleased, (state, { payload: keys }) => {
      for (const key of keys) {
        const place = state.heldPictures.indexOf(key);
        if (place >= 0) state.heldPictures.splice(place, 1);
      }
    })
    .addCase(picturesSettled, (state, { payload: keys }) => {
      state.unsettledPictures = state.unsettledPictures.filter(
        // A save that began meanwhile decides anew.
        (key) => !keys.includes(key) || state.heldPictures.includes(key),
      );
    })
    .addCase(loggedOut, () => initialState);
});

/** Of a save or an upload. */
export const getProfileLoading = ({ profile }: WithProfile) =>
  profile.updateProfileLoading || profile.uploadToS3Loading;

/** Pictures whose use nothing on this device can change any more. */
export const getFreePictures = ({ profile }: WithProfile) =>
  profile.unsettledPictures.filter((key) => !profile.heldPictures.includes(key));
