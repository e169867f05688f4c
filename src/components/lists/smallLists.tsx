/*
 * Short lists for session and detail screens: questions, sponsors, tags, tracks and chat messages.
 * Each one maps its items straight to views, so all of them are drawn at once, however many there
 * are. None holds state; what is shown changes only with the props and the theme. Most rows share
 * one style, with a narrow mark on the left and a text that fills the rest.
 */
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icon } from '../icons/Icon';
import { Image } from '../images/Image';
import type { PictureSource } from '../images/imageSource';
import { LargeText, MediumText, SmallText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

/**
 * The id goes back to the caller as it came, number or string.
 */
type Question = { id: number | string; content: string; loveCount: number; isLoved: boolean };

type ActiveQuestionsProps = {
  items: readonly Question[];
  /**
   * Gets the state that the user wants, not the present one: pressing an unloved question passes
   * true.
   */
  onLovePress: (id: Question['id'], isLoved: boolean) => void;
  iconTintColor?: string;
  style?: StyleProp<ViewStyle>;
};

/** Questions of a session with their hearts. */
export function ActiveQuestions(props: ActiveQuestionsProps) {
  const { items, onLovePress, iconTintColor, style } = props;
  const { contrast } = useTheme().colors;
  // A press changes neither heart nor count here; both follow `items`, so the caller must pass
  // updated ones. The gray heart beside the count is mere decoration, and only the one at the end
  // of the row can be pressed. An empty tint falls back to the readable theme colour, just as a
  // missing one does.
  return (
    <View style={style}>
      {items.map(({ id, content, loveCount, isLoved }) => (
        <View key={id} style={styles.row}>
          <View style={styles.count}>
            <MediumText text={loveCount} style={styles.gray} />
            <Icon type="material-community" name="heart" size={16} color={Palette.GRAY} />
          </View>
          <MediumText text={content} style={styles.question} />
          <Icon
            type="material-community"
            name={isLoved ? 'heart' : 'heart-outline'}
            color={iconTintColor || getReadableColor(contrast)}
            onPress={() => onLovePress(id, !isLoved)}
            hitSlopDefault
          />
        </View>
      ))}
    </View>
  );
}

/**
 * The name serves as the key, so it must be unique among the sponsors. Without a picture an empty
 * gray box of the same 40 by 40 points takes its place, which keeps the names aligned.
 */
export function Sponsors({ items }: { items: readonly { img?: PictureSource; name: string }[] }) {
  return (
    <View style={styles.list}>
      {items.map(({ img, name }) => (
        <View key={name} style={styles.row}>
          {img ? <Image source={img} style={styles.logo} /> : <View style={styles.logo} />}
          <LargeText text={name} style={styles.wide} />
        </View>
      ))}
    </View>
  );
}

/**
 * Names are put in capitals by the style alone; the data stays as it is.
 */
export function Tags({ items }: { items: readonly { id: number | string; name: string }[] }) {
  return (
    <View style={styles.tags}>
      {items.map(({ id, name }) => (
        <View key={id} style={styles.tag}>
          <SmallText text={name} style={styles.tagName} />
        </View>
      ))}
    </View>
  );
}

type Track = { id: number | string; name: string; color?: string | null };

/**
 * Brings its own scroll view, unlike the other lists here. A track whose colour is missing, null
 * or empty gets a gray bar.
 */
export function Tracks({ items }: { items: readonly Track[] }) {
  return (
    <ScrollView>
      {items.map(({ id, name, color }) => (
        <View key={id} style={styles.row}>
          <View style={[styles.bar, { backgroundColor: color || Palette.GRAY1 }]} />
          <LargeText text={name} style={styles.wide} />
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * The date is text and is drawn as given, so it has to be formatted beforehand.
 */
type Message = { name: string; date: string; message: string };

/** The chat of a session. */
export function UserSessionChat({ items }: { items: readonly Message[] }) {
  // Messages have no id, so their position is the key; the rows keep no state that could end up
  // with another message. The result is a bare array without a view around it, which leaves layout
  // and scrolling to the parent.
  return items.map(({ name, date, message }, index) => (
    <View key={index} style={styles.row}>
      <View style={styles.disc} />
      <View style={styles.wide}>
        <View style={styles.nameLine}>
          <LargeText text={name} />
          <SmallText text={date} style={styles.gray} />
        </View>
        <SmallText text={message} />
      </View>
    </View>
  ));
}

/**
 * `count` has a fixed share of the width, so that questions begin at the same place whether the
 * number has one digit or three. `bar` stretches itself because `row` centres its children, and
 * without a height of its own it would not show.
 */
const styles = StyleSheet.create({
  list: { gap: spacing.l },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, paddingVertical: spacing.xs },
  wide: { flex: 1 },
  gray: { color: Palette.GRAY3 },
  count: { width: '20%', flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  question: { flex: 1 },
  logo: { width: 40, height: 40, borderRadius: radii.s, backgroundColor: Palette.LIGHTGRAY },
  tags: { flexDirection: 'row', gap: spacing.s },
  tag: {
    paddingVertical: 2,
    paddingHorizontal: spacing.xs,
    borderRadius: 2,
    backgroundColor: Palette.GRAY3,
  },
  tagName: { fontWeight: '600', color: Palette.WHITE, textTransform: 'uppercase' },
  bar: { width: 4, alignSelf: 'stretch' },
  disc: { width: 40, height: 40, borderRadius: 20, backgroundColor: Palette.LIGHTGRAY },
  nameLine: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.s },
});
