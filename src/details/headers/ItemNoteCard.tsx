import { StyleSheet } from 'react-native';

import { readableColumn, spacing } from '../../components/theme/layout';
import type { DetailItem } from '../../content/queries/detailItem';
import { NotesPreview } from '../../personal/noteEditor/NotesPreview';
import { useItemNote } from '../../personal/noteEditor/useItemNote';

/** The user's note about an object that has no button for one: another device may have written it. */
export function ItemNoteCard({ item }: { item: DetailItem }) {
  const { text, edit } = useItemNote(item);
  return <NotesPreview showAddNote={false} content={text} onEdit={edit} style={styles.note} />;
}

const styles = StyleSheet.create({
  note: { ...readableColumn, paddingHorizontal: spacing.l, paddingBottom: spacing.l },
});
