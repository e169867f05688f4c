/*
 * Draws the start of a note on a card, with a button to edit it and, if asked for, a second one.
 * The caller supplies the HTML and the actions; the card strips the HTML to plain text and shows
 * at most five lines.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { stripWithoutNewlines } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { NotesCard, type NotesCardProps } from '../../components/cards/NotesCard';
import { getImageUrlForObjectId } from '../../components/images/imageHooks';
import { spacing } from '../../components/theme/layout';
import { NoteButton } from './NoteButton';

export type NoteCardProps = {
  /** HTML. */
  content: string;
  /**
   * Called by a tap on the card and by the edit button alike.
   */
  onEdit: () => void;
  /**
   * When absent, the card shows the text that invites to add a note.
   */
  title?: string;
  /**
   * When absent, the card is given no time to show.
   */
  timedItem?: NotesCardProps['timedItem'];
  /** The object whose picture stands beside the title. */
  pictureOf?: string | null;
  /** A second button of the card. */
  secondButton?: { title?: string; onPress: () => void };
  style?: StyleProp<ViewStyle>;
};

/** The beginning of a note; a tap opens it. */
export function NoteCard(props: NoteCardProps) {
  const { content, onEdit, title, timedItem, secondButton, style } = props;
  // The lookup may answer null, which becomes undefined for the card.
  const picture = getImageUrlForObjectId(props.pictureOf ?? '');
  return (
    <View style={style}>
      <NotesCard
        title={title ?? translate('addNote')}
        titleImageUrl={picture ?? undefined}
        timedItem={timedItem}
        description={stripWithoutNewlines(content)}
        descriptionNumberOfLines={5}
        onCardPress={onEdit}
      >
        <View style={styles.buttons}>
          <NoteButton
            title={translate('editNote')}
            icon="playlist-edit"
            onPress={onEdit}
            containerStyle={styles.beside}
          />
          {secondButton && (
            <DefaultButton
              disableContainerDefaultStyle
              title={secondButton.title ?? translate('notesPreviewViewButtonTitle')}
              onPress={secondButton.onPress}
              containerStyle={styles.beside}
            />
          )}
        </View>
      </NotesCard>
    </View>
  );
}

/**
 * Both buttons grow to share a row, and wrapping puts the second below when they do not fit.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.m },
  /** As wide as the card together; a long name goes below. */
  beside: { width: 'auto', flexGrow: 1 },
});
