import { NavigationService } from '../../app/NavigationService';
import type { ParamsOf } from '../../app/routes';
import { translate } from '../../app/texts/TranslationService';

/** The editor stores the note of `item`, and tells what it has become. */
export const openNoteEditor = (note: Omit<ParamsOf<'NotesEditor'>, 'title'>) =>
  NavigationService.navigate({
    stackName: 'NotesStack',
    screenName: 'NotesEditor',
    params: { ...note, title: translate('addNote') },
  });
