import type { UserData } from '../../auth/authState';

/** A user as the avatars draw them. */
export type AvatarUser = Partial<
  Record<'firstName' | 'lastName' | 'imageUrl' | 'color', string | null>
>;

export type SignedInUser = Pick<UserData, 'email'> & AvatarUser;

/** An emoji is more than one place in the text. */
const firstLetter = (name?: string | null) =>
  (Array.from(String(name ?? '').trim())[0] ?? '').toUpperCase();

/** Both first letters, or the one there is. */
export const initialsOf = ({ firstName, lastName }: AvatarUser) =>
  firstLetter(firstName) + firstLetter(lastName);

/** What a screen reader calls the picture. */
export const fullNameOf = ({ firstName, lastName }: AvatarUser) =>
  [firstName, lastName].filter(Boolean).join(' ');
