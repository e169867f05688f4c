/*
 * Shows a note as a card: a row with a small picture, a start time and the title, then the text
 * and any children. CardBody takes the taps, and the title becomes a button of its own only when
 * there are children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Image } from '../images/Image';
import { DateTime, type DateTimeProps } from '../sessions/DateTime';
import { LargeText, MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { useTheme } from '../theme/ThemeProvider';
import { CardBody, TitleButton } from './CardBody';
import { cardStyles } from './cardStyles';

export type NotesCardProps = {
  title: string;
  titleImageUrl?: string | false;
  /** What the note is about, when that has a start. */
  timedItem?: DateTimeProps['item'];
  description?: string;
  /** 0 shows the whole text. */
  descriptionNumberOfLines?: number;
  /**
   * Without it the card is a plain view and the title plain text.
   */
  onCardPress?: () => void;
  children?: ReactNode;
};

export function NotesCard(props: NotesCardProps) {
  const { title, titleImageUrl, timedItem, description, descriptionNumberOfLines } = props;
  const { colors } = useTheme();
  // Children may hold buttons, so the body then gives up its button role and the title takes the
  // same handler, for keyboard and screen readers.
  const holdsControls = !!props.children;
  return (
    <View style={cardStyles.card}>
      <CardBody onPress={props.onCardPress} holdsControls={holdsControls}>
        <View style={[cardStyles.row, styles.titleRow]}>
          {!!titleImageUrl && <Image source={{ uri: titleImageUrl }} style={styles.picture} />}
          {timedItem && <DateTime item={timedItem} tintColor={getReadableColor(colors.contrast)} />}
          <TitleButton onPress={holdsControls ? props.onCardPress : undefined}>
            <LargeText text={title} style={cardStyles.title} />
          </TitleButton>
        </View>
        {!!description && (
          <MediumText
            text={description}
            numberOfLines={descriptionNumberOfLines || undefined}
            style={cardStyles.description}
          />
        )}
        {props.children}
      </CardBody>
    </View>
  );
}

/**
 * The radius is half of 26, which makes the picture round.
 */
const styles = StyleSheet.create({
  titleRow: { alignItems: 'center' },
  picture: { width: 26, height: 26, borderRadius: 13 },
});
