/*
 * Lists the tags as rows to tap, or a short note when there are none. A tap just reports the tag;
 * the caller adds it and closes the modal.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { Touchable } from '../../../components/buttons/Touchable';
import { MediumText } from '../../../components/text/texts';
import { readableColumn, spacing } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';

type TagListProps = { tags: string[]; onChoose: (tag: string) => void };

export function TagList({ tags, onChoose }: TagListProps) {
  return (
    <ScrollView contentContainerStyle={readableColumn}>
      {!tags.length && <MediumText text="No tags have been set" style={styles.none} />}
      {tags.map((tag) => (
        <Touchable key={tag} onPress={() => onChoose(tag)} style={styles.row}>
          <MediumText text={tag} style={styles.tag} />
        </Touchable>
      ))}
    </ScrollView>
  );
}

/**
 * The row has a minimum and not a fixed height, so a long tag that wraps makes it taller.
 */
const styles = StyleSheet.create({
  none: { padding: spacing.l, textAlign: 'center' },
  row: { minHeight: 48, justifyContent: 'center', paddingHorizontal: spacing.l },
  tag: { color: Palette.BLACK_89 },
});
