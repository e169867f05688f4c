/*
 * Draws questions in rows, each with its number of likes, its text and a heart to press. It keeps
 * no state: a press reports the question and the state wanted, and the row changes only when the
 * caller passes new items. The rows are plain views, rendered all at once, so scrolling is left to
 * what surrounds them.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

/**
 * The id is also the key of the row, so it must be unique within the list.
 */
type ActiveQuestion = { id: number | string; content: string; loveCount: number; isLoved: boolean };

type ActiveQuestionsProps = {
  items: readonly ActiveQuestion[];
  /**
   * `isLoved` is the state asked for, not the present one: pressing a question that is not loved
   * yet gives true.
   */
  onLovePress: (id: ActiveQuestion['id'], isLoved: boolean) => void;
  iconTintColor?: string;
  style?: StyleProp<ViewStyle>;
};

/** Questions with their hearts, which the caller counts. */
export function ActiveQuestions(props: ActiveQuestionsProps) {
  const { items, onLovePress, iconTintColor, style } = props;
  const { contrast } = useTheme().colors;
  // `||` makes an empty tint fall back to the theme's colour as well, not only a missing one.
  const color = iconTintColor || getReadableColor(contrast);
  return (
    <View style={style}>
      {items.map(({ id, content, loveCount, isLoved }) => (
        <View key={id} style={styles.row}>
          <View style={styles.count}>
            <MediumText text={loveCount} style={styles.gray} />
            <Icon type="material-community" name="heart" size={16} color={Palette.BLACK_60} />
          </View>
          <MediumText text={content} style={styles.content} />
          <Touchable
            aria-label={`Like, ${loveCount} so far`}
            aria-pressed={isLoved}
            onPress={() => onLovePress(id, !isLoved)}
            style={styles.toggle}
          >
            <Icon
              type="material-community"
              name={isLoved ? 'heart' : 'heart-outline'}
              color={color}
            />
          </Touchable>
        </View>
      ))}
    </View>
  );
}

/**
 * The count and the text share what the toggle leaves in the ratio 1 to 4: of 250 free points, 50
 * go to the count and 200 to the text.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: spacing.l },
  count: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  gray: { color: Palette.BLACK_60 },
  content: { flex: 4, paddingVertical: spacing.s },
  toggle: {
    width: TOUCH_TARGET,
    minHeight: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
