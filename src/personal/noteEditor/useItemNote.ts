import { useCallback, useState } from 'react';

import type { DetailItem } from '../../content/queries/detailItem';
import { getItemById } from '../../content/queries/queries';
import { useReadInFront } from '../useReadInFront';
import { openNoteEditor } from './openNoteEditor';

export type ItemNote = { text: string; edit: () => void };

/** The user's own note about an object. */
export function useItemNote(item: DetailItem): ItemNote {
  const { id, notesContent = '' } = item;
  const [text, setText] = useState(notesContent);
  // It may have been changed in the personal area: whoever edits on must not lose that.
  useReadInFront(
    useCallback(
      async (isInFront) => {
        const note = await getItemById('Notes', id);
        if (isInFront()) setText(note?.content ?? '');
      },
      [id],
    ),
  );

  const edit = () =>
    openNoteEditor({ content: text, item, onSave: setText, onDelete: () => setText('') });
  return { text, edit };
}
