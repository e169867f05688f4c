import type { ProfileLink, UserData, WithAuth } from '../auth/authState';
import type { FullProfile } from './usersApi';

const SHOWN_LINKS = ['twitter', 'linkedin', 'facebook', 'website'];

const timeOf = ({ updatedAt }: ProfileLink) => Date.parse(updatedAt ?? '') || 0;

/** The newest link of each kind that profiles show. */
export const parseUserLinks = (links?: ProfileLink[] | null): ProfileLink[] =>
  SHOWN_LINKS.flatMap((type) =>
    (links ?? [])
      .filter((link) => link.type === type)
      .sort((a, b) => timeOf(b) - timeOf(a))
      .slice(0, 1),
  );

const contactOf = ({ id, Contact }: FullProfile) => ({
  email: '',
  phone: '',
  phoneCode: null,
  city: '',
  streetName: '',
  streetNumber: '',
  zip: '',
  UserId: id,
  ...Contact,
});

/** A profile as the app keeps it. */
export const parseFullProfileData = (profile: FullProfile): Partial<UserData> => ({
  ...profile,
  Links: parseUserLinks(profile.Links),
  Contact: contactOf(profile) as UserData['Contact'],
});

/** A sign-in answers less than the profile. */
export const getIsProfileLoaded = ({ auth }: WithAuth) =>
  auth.userData.Contact?.UserId !== undefined;
