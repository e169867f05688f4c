import type { Screens } from '../app/routes';
import { later } from '../components/later';
import type { PageScreens } from '../content/pageScreens';

/** Opened from the personal area's own stack. */
type FromPersonalArea = { zoZivuzureContext?: boolean };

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
      /** The object that the note is about. */
      item?: { id?: string | null; kind?: string | null };
      onSave?: (content: string) => void;
      onDelete?: () => void;
    };
  }
}

export const screens: Screens = {
  NotesEditor: later(async () => (await import('./noteEditor/RichTextNote')).RichTextNote),
};

export const pages: PageScreens = {};
