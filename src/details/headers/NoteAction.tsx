/*
 * Draws the button that opens the note editor, worded and drawn for editing once the note has text
 * and for adding while it is empty.
 */
import { translate } from '../../app/texts/TranslationService';
import { ActionButton } from '../../components/buttons/ActionButton';
import type { ItemNote } from '../../personal/noteEditor/useItemNote';

export const NoteAction = ({ note, isSmall }: { note: ItemNote; isSmall?: boolean }) => (
  <ActionButton
    title={translate(note.text ? 'editNote' : 'addNote')}
    icon={note.text ? 'playlist-edit' : 'playlist-plus'}
    isSmall={isSmall}
    onPress={note.edit}
  />
);
