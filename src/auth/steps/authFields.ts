/*
 * Ready-made input props that the steps spread into their fields, so autofill and keyboards behave
 * alike across them.
 */
import type { Ref } from 'react';

import type { FloatTextInputProps } from '../../components/inputs/floatFields';
import type { FieldRef } from '../../components/inputs/FloatTextInput';

export type AuthInput = FloatTextInputProps & { ref?: Ref<FieldRef> };

/** What a field holds, for keyboards and password managers. */
type Kind = Partial<FloatTextInputProps>;

export const USER_NAME: Kind = {
  autoComplete: 'username',
  textContentType: 'username',
  autoCorrect: false,
};

/**
 * Builds on USER_NAME, so password managers treat the address as the account's user name.
 */
export const EMAIL: Kind = {
  ...USER_NAME,
  type: 'email',
  keyboardType: 'email-address',
  autoCapitalize: 'none',
};

export const CURRENT_PASSWORD: Kind = {
  type: 'password',
  autoComplete: 'current-password',
  textContentType: 'password',
};

/**
 * Marked as new, so a password manager can suggest a password instead of filling in a stored one.
 */
export const NEW_PASSWORD: Kind = {
  type: 'password',
  autoComplete: 'new-password',
  textContentType: 'newPassword',
};
