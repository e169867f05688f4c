/*
 * Declares which parameters the profile screens take and which component shows each of them. The
 * parameter types are merged into the app's own Routes interface, while the components sit behind
 * dynamic imports, so a screen's module is loaded only when its import function runs. The editors
 * for contact and links get the current values and a callback that takes the edited ones.
 */
import type { Screens } from '../app/routes';
import { forMembers } from '../components/forMembers';
import { later } from '../components/later';
import type { EditedProfile } from './editedProfile';

type Country = NonNullable<EditedProfile['Country']>;

declare module '../app/routes' {
  interface Routes {
    Profile: { context?: string };
    ProfileEdit: { context?: string };
    ProfileContactEdit: {
      Contact: EditedProfile['Contact'];
      onSave: (contact: EditedProfile['Contact']) => void;
    };
    ProfileLinksEdit: {
      Links: EditedProfile['Links'];
      onSave: (links: EditedProfile['Links']) => void;
    };
    ProfileEditPassword: NoParams;
    Country: { active?: number | null; onItemPress: (country: Country) => void };
  }
}

/**
 * Profile alone is wrapped in forMembers here.
 */
export const screens: Screens = {
  Profile: forMembers(later(async () => (await import('./Profile')).Profile)),
  ProfileEdit: later(async () => (await import('./editor/ProfileEdit')).ProfileEdit),
  ProfileContactEdit: later(async () => (await import('./editor/EditContact')).EditContact),
  ProfileLinksEdit: later(async () => (await import('./editor/EditLinks')).EditLinks),
  ProfileEditPassword: later(async () => (await import('./EditPassword')).EditPassword),
  Country: later(async () => (await import('./countries/Country')).Country),
};
