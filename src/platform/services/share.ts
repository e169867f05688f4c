import { Share } from 'react-native';

export type SharedText = { title: string; message: string; subject: string };

/** Fails when the system has no way to share. Closing the sheet is no failure. */
export type ShareText = (text: SharedText) => Promise<'shared' | 'copied'>;

export const shareText: ShareText = async ({ title, message, subject }) => {
  await Share.share({ title, message }, { dialogTitle: title, subject });
  return 'shared';
};
