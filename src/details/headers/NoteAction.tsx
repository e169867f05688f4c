import { translate } from '../../app/texts/TranslationService';
import { ActionButton } from './ActionButton';
import type { ItemNote } from '../../personal/noteEditor/useItemNote';

type ButtonProps = { isSmall?: boolean };

export function SaveAction(props: ButtonProps & { isSaved: boolean; onSave: () => void }) {
  const { isSaved, onSave, isSmall } = props;
  return (
    <ActionButton
      title={translate(isSaved ? 'savedButton' : 'saveButton')}
      icon={isSaved ? 'bookmark' : 'bookmark-outline'}
      isOn={isSaved}
      isSmall={isSmall}
      onPress={onSave}
    />
  );
}

export function NoteAction({ note, isSmall }: ButtonProps & { note: ItemNote }) {
  return (
    <ActionButton
      title={translate(note.text ? 'editNote' : 'addNote')}
      icon={note.text ? 'playlist-edit' : 'playlist-plus'}
      isSmall={isSmall}
      onPress={note.edit}
    />
  );
}
