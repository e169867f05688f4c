import { View } from 'react-native';

import { stripWithoutNewlines } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { NoteButton } from './NoteButton';
import { NoteCard, type NoteCardProps } from './NoteCard';

type NotesPreviewProps = Pick<NoteCardProps, 'content' | 'onEdit' | 'title' | 'style'> & {
  /** Without words in the note, offer to write some. */
  showAddNote?: boolean;
};

/** The member's note beside what it is about. */
export function NotesPreview({ showAddNote = true, ...card }: NotesPreviewProps) {
  if (stripWithoutNewlines(card.content)) return <NoteCard {...card} />;
  if (!showAddNote) return null;
  return (
    <View style={card.style}>
      <NoteButton title={translate('createNote')} icon="playlist-plus" onPress={card.onEdit} />
    </View>
  );
}
