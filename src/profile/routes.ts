import type { Screens } from '../app/routes';

declare module '../app/routes' {
  interface Routes {
    Profile: { context?: string };
    ProfileEdit: { context?: string; hideLeftIcon?: boolean };
    ProfileContactEdit: { locale?: string; Contact?: object; onSave?: (contact: object) => void };
    ProfileLinksEdit: { data?: object; onSave?: (links: object) => void };
    ProfileEditPassword: NoParams;
    Country: NoParams;
  }
}

export const screens: Screens = {};
