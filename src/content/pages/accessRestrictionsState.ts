/*
 * Keeps the password prompt in the store, its texts and handlers together. Setting an alert puts a
 * whole new prompt in place, and hiding it brings back the empty initial state, which is also how
 * the app starts. The screen reads the result through the selector.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';

/** The app's one password prompt. It shows while `password` is not empty. */
export type PasswordAlert = {
  /** The expected password. */
  password: string;
  title: string;
  subtitle: string;
  placeholder: string;
  cancelButtonLabel: string;
  confirmButtonLabel: string;
  /** Answers what is wrong with the password, if anything. */
  onSubmit?: (entered: string) => Promise<string | undefined>;
  onCancel?: () => void;
  onHide?: () => void;
};

export type AccessRestrictionsState = { passwordAlert: PasswordAlert };

export type WithAccessRestrictions = { accessRestrictions: AccessRestrictionsState };

/**
 * Nests the alert under `data`, which is where the reducer takes it from.
 */
export const setPasswordAlert = createAction('SET_PASSWORD_ALERT', (data: PasswordAlert) => ({
  payload: { data },
}));
export const hidePasswordAlert = createAction('HIDE_PASSWORD_ALERT');

const initialState: AccessRestrictionsState = {
  passwordAlert: {
    password: '',
    title: '',
    subtitle: '',
    placeholder: '',
    cancelButtonLabel: '',
    confirmButtonLabel: '',
  },
};

/**
 * Neither case merges: an alert set while another is open replaces it, and the handlers of the
 * first are dropped without a call.
 */
export const accessRestrictionsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(setPasswordAlert, (_state, { payload }) => ({ passwordAlert: payload.data }))
    .addCase(hidePasswordAlert, () => initialState);
});

export const getPasswordAlert = (state: WithAccessRestrictions) =>
  state.accessRestrictions.passwordAlert;
