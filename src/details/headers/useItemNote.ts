import { useState } from 'react';

import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import type { DetailItem } from '../../content/queries/detailItem';

export type ItemNote = { text: string; edit: () => void };

/** The user's own note about an object. The editor stores it, and tells what it has become. */
export function useItemNote(item: DetailItem): ItemNote {
  const [text, setText] = useState(item.notesContent ?? '');
  const edit = () =>
    NavigationService.navigate({
      stackName: 'NotesStack',
      screenName: 'NotesEditor',
      params: {
        title: translate('addNote'),
        content: text,
        item,
        onSave: setText,
        onDelete: () => setText(''),
      },
    });
  return { text, edit };
}
