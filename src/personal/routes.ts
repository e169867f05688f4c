/*
 * Ties the personal screens to the app's navigation in three steps. The declaration gives the
 * route names and their parameters to the shared `Routes` type, `screens` gives a component for
 * those names, and `pages` offers the personal area as a page under `SCREEN_TYPE.BRIEFCASE`.
 * Components come through `later` with a dynamic import, so a screen's module is named here but
 * not imported with this one.
 */
import type { Screens } from '../app/routes';
import { SCREEN_TYPE } from '../app/screenTypes';
import { later } from '../components/later';
import type { PageScreens } from '../content/pages/pageScreens';

/** Opened from the personal area's own stack. */
type FromPersonalArea = { zoZivuzureContext?: boolean };

/**
 * Merges into the `Routes` interface of the other module; a route added here needs its component
 * below.
 */
declare module '../app/routes' {
  interface Routes {
    Personal: NoParams;
    MyProgramme: FromPersonalArea;
    MyFavorites: FromPersonalArea;
    MyNotes: FromPersonalArea;
    MyCheckins: FromPersonalArea;
    MyDigitalBadge: { backgroundImage?: string };
    UserSettings: NoParams;
    NotesEditor: {
      title?: string;
      content?: string;
      /** The object that the note is about, or the note itself. */
      item?: { id?: string | null; objectId?: string | null; kind?: string | null };
      onSave?: (content: string) => void;
      onDelete?: () => void;
    };
  }
}

const lists = {
  MyProgramme: later(
    async () => (await import('./lists/MyProgrammeContainer')).MyProgrammeContainer,
  ),
  MyFavorites: later(
    async () => (await import('./lists/MyFavoritesContainer')).MyFavoritesContainer,
  ),
  MyNotes: later(async () => (await import('./lists/MyNotesContainer')).MyNotesContainer),
  MyCheckins: later(async () => (await import('./lists/MyCheckinsContainer')).MyCheckinsContainer),
  MyDigitalBadge: later(async () => (await import('./lists/MyDigitalBadge')).MyDigitalBadge),
};

export const screens: Screens = {
  ...lists,
  UserSettings: later(async () => (await import('./settings/Settings')).Settings),
  Personal: later(async () => (await import('./area/Personal')).PersonalScreen),
  NotesEditor: later(async () => (await import('./noteEditor/RichTextNote')).RichTextNote),
};

/**
 * Takes `Personal`, while the route of that name takes `PersonalScreen` from the same module.
 */
export const pages: PageScreens = {
  [SCREEN_TYPE.BRIEFCASE]: {
    screen: later(async () => (await import('./area/Personal')).Personal),
    props: () => ({ zoZivuzureContext: true }),
  },
};
