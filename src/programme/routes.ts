import type { Screens } from '../app/routes';
import type { PageScreens } from '../content/pageScreens';

type ContentObject = { id?: string | null; kind?: string | null };

declare module '../app/routes' {
  interface Routes {
    objectslist: { title?: string; data?: ContentObject[] };
  }
}

export const screens: Screens = {};

export const pages: PageScreens = {};
