import type { ProfileLink, UserData } from '../auth/authState';

/** What the editor does with one picture of the profile. */
export type PictureChange =
  | { status: 'kept' }
  | { status: 'removed' }
  | { status: 'uploading'; localPath: string }
  | { status: 'uploaded'; localPath: string; url: string; key: string };

type Changed = { shouldUpdate?: boolean };
type Country = { id?: number | null; name?: string; localName?: string };

/** The part of a member's record that the member edits. */
export type ProfileFields = Pick<
  UserData,
  | 'title'
  | 'firstName'
  | 'lastName'
  | 'companyName'
  | 'jobTitle'
  | 'headline'
  | 'imageUrl'
  | 'coverUrl'
  | 'Contact'
> & { Country: (Country & Changed) | null; Links: (ProfileLink & Changed)[] };

export type EditedProfile = ProfileFields & { tempAvatar: PictureChange; tempCover: PictureChange };

const KEPT: PictureChange = { status: 'kept' };

export const startEditing = (user: UserData): EditedProfile => {
  const { title, firstName, lastName, companyName, jobTitle, headline } = user;
  const { imageUrl, coverUrl, Contact, Country, Links } = user;
  return {
    ...{ title, firstName, lastName, companyName, jobTitle, headline },
    ...{ imageUrl, coverUrl, Contact, Country, Links },
    tempAvatar: KEPT,
    tempCover: KEPT,
  };
};

const addressAfter = (change: PictureChange, stored: string) => {
  if (change.status === 'removed') return '';
  return change.status === 'uploaded' ? change.url : stored;
};

/** What the save sends. Pictures that the member left alone stay as they are stored by now. */
export function fieldsToSave(
  { tempAvatar, tempCover, ...fields }: EditedProfile,
  stored: Pick<UserData, 'imageUrl' | 'coverUrl'>,
): ProfileFields {
  return {
    ...fields,
    imageUrl: addressAfter(tempAvatar, stored.imageUrl),
    coverUrl: addressAfter(tempCover, stored.coverUrl),
  };
}

const withoutMark = <T extends Changed>({ shouldUpdate, ...rest }: T) => rest;

/** The saved fields as the member's record keeps them. */
export const savedFields = (saved: ProfileFields): Partial<UserData> => ({
  ...saved,
  Country: saved.Country?.id ? (withoutMark(saved.Country) as UserData['Country']) : null,
  Links: saved.Links.map(withoutMark),
});

/** Storage keys begin with the store's folder. */
export const pictureKeyOf = (address?: string | null): string => {
  const text = address ?? '';
  const start = text.indexOf('/dev');
  return start < 0 ? text : text.slice(start + 1);
};
