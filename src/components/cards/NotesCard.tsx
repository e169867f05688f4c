import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Image } from '../images/Image';
import { DateTime } from '../sessions/DateTime';
import { LargeText, MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { useTheme } from '../theme/ThemeProvider';
import { CardBody, TitleButton } from './CardBody';
import { cardStyles } from './cardStyles';

type NotesCardProps = {
  title: string;
  titleImageUrl?: string | false;
  titleDate?: string | Date;
  description?: string;
  /** 0 shows the whole text. */
  descriptionNumberOfLines?: number;
  onCardPress?: () => void;
  children?: ReactNode;
};

export function NotesCard(props: NotesCardProps) {
  const { title, titleImageUrl, titleDate, description, descriptionNumberOfLines } = props;
  const { colors } = useTheme();
  const holdsControls = !!props.children;
  return (
    <View style={cardStyles.card}>
      <CardBody onPress={props.onCardPress} holdsControls={holdsControls}>
        <View style={[cardStyles.row, styles.titleRow]}>
          {!!titleImageUrl && <Image source={{ uri: titleImageUrl }} style={styles.picture} />}
          {!!titleDate && (
            <DateTime date={titleDate} tintColor={getReadableColor(colors.contrast)} />
          )}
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

const styles = StyleSheet.create({
  titleRow: { alignItems: 'center' },
  picture: { width: 26, height: 26, borderRadius: 13 },
});
