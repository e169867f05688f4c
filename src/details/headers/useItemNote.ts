/*
 * Keeps the text of a note in local state, starting from the item, and lets the editor's save and
 * delete callbacks change it so that the caller redraws.
 */
import { useState } from 'react';

import type { DetailItem } from '../../content/queries/detailItem';
import { openNoteEditor } from '../../personal/noteEditor/openNoteEditor';

export type ItemNote = { text: string; edit: () => void };

/** The user's own note about an object. */
export function useItemNote(item: DetailItem): ItemNote {
  const [text, setText] = useState(item.notesContent ?? '');
  const edit = () =>
    openNoteEditor({ content: text, item, onSave: setText, onDelete: () => setText('') });
  return { text, edit };
}
