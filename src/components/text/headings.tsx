/*
 * Headings for sections of a screen, built on the shared text components: the caller's words get a
 * fixed look and, where wanted, a margin that sets them off from what stands above.
 */
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewProps } from 'react-native';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN_MEDIUM } from '../theme/textStyles';
import { MediumText, SmallText } from './texts';

type HeadingProps = { text: string; withMarginTop?: boolean };

export function Title({ text, withMarginTop = true }: HeadingProps) {
  // Capitals come from the style, so `text` itself stays as given. The role and level let screen
  // readers find it as a heading.
  return (
    <MediumText
      role="heading"
      aria-level={2}
      text={text}
      style={[styles.title, withMarginTop && styles.far]}
    />
  );
}

type SubtitleProps = HeadingProps & { style?: StyleProp<TextStyle> };

export function Subtitle({ text, withMarginTop = true, style }: SubtitleProps) {
  // The caller's style comes last and so wins over colour, size and margin.
  return <SmallText text={text} style={[styles.subtitle, withMarginTop && styles.near, style]} />;
}

type CompleteProfileHeaderProps = ViewProps & { title?: string; subtitle: string };

export function CompleteProfileHeader(props: CompleteProfileHeaderProps) {
  // Everything but the two texts goes on to the surrounding `View`, its style included.
  const { title = '', subtitle, ...view } = props;
  return (
    <View {...view}>
      {title !== '' && <MediumText text={title.toUpperCase()} style={styles.warning} />}
      <MediumText text={subtitle} />
    </View>
  );
}

const styles = StyleSheet.create({
  title: { color: Palette.BLACK_54, fontWeight: 'bold', textTransform: 'uppercase' },
  far: { marginTop: spacing.xxl },
  subtitle: { color: Palette.BLACK_54, fontSize: 15 },
  near: { marginTop: spacing.s },
  warning: { color: Palette.RED_1, fontFamily: FONT_FAMILY_CABIN_MEDIUM },
});
