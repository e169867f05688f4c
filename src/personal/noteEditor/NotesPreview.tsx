import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { stripWithoutNewlines } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import {
  ButtonWithLeftIcon,
  type ButtonWithLeftIconProps,
} from '../../components/buttons/ButtonWithLeftIcon';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { NotesCard, type NotesCardProps } from '../../components/cards/NotesCard';
import { getImageUrlForObjectId } from '../../components/images/imageHooks';
import { getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

export type NotesPreviewProps = {
  /** HTML. */
  content: string;
  onEdit: () => void;
  title?: string;
  timedItem?: NotesCardProps['timedItem'];
  /** The object whose picture stands beside the title. */
  pictureOf?: string | null;
  /** A second button of the card. */
  secondButton?: { title: string; onPress: () => void };
  /** Without a note, offer to write one. */
  showAddNote?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The beginning of a note; a tap opens it. */
export function NotesPreview(props: NotesPreviewProps) {
  const { content, onEdit, showAddNote = true, style } = props;
  const description = stripWithoutNewlines(content);
  if (description) {
    return (
      <View style={style}>
        <Preview key={props.pictureOf} {...props} description={description} />
      </View>
    );
  }
  if (!showAddNote) return null;
  return (
    <View style={style}>
      <NoteButton title={translate('createNote')} icon="playlist-plus" onPress={onEdit} />
    </View>
  );
}

function Preview(props: NotesPreviewProps & { description: string }) {
  const { description, onEdit, title, timedItem, secondButton } = props;
  const picture = getImageUrlForObjectId(props.pictureOf ?? '');
  return (
    <NotesCard
      title={title ?? translate('addNote')}
      titleImageUrl={picture ?? undefined}
      timedItem={timedItem}
      description={description}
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
            title={secondButton.title}
            onPress={secondButton.onPress}
            containerStyle={styles.beside}
          />
        )}
      </View>
    </NotesCard>
  );
}

type NoteButtonProps = Pick<ButtonWithLeftIconProps, 'title' | 'onPress' | 'containerStyle'>;

function NoteButton({ icon, ...props }: NoteButtonProps & { icon: string }) {
  const color = getReadableColor(useTheme().colors.contrast, Palette.GRAY0);
  return (
    <ButtonWithLeftIcon
      {...props}
      iconName={icon}
      iconType="material-community"
      iconColor={Palette.BLACK_87}
      bgColor={Palette.GRAY0}
      fontStyle={{ color }}
    />
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.m },
  /** As wide as the card together; a long name goes below. */
  beside: { width: 'auto', flexGrow: 1 },
});
