/*
 * The app's text sizes as components, each pairing a base style with the caller's. They take their
 * words as `text` and pass them through `lettersOf`, so a value that is no text draws nothing
 * instead of throwing.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { Palette } from '../theme/palette';
import { textStyles } from '../theme/textStyles';

/**
 * `children` are left out so that words cannot get past `lettersOf`. A number is drawn, 0 too;
 * null and arrays count as objects and draw nothing.
 */
type RunProps = Omit<TextProps, 'children'> & { text?: string | number | null };
type FadedProps = RunProps & { withOpacity?: boolean };

/** Of a newer server a text may be a record: drawing one would end the whole screen. */
const lettersOf = (text: RunProps['text']) => (typeof text === 'object' ? null : text);

export function XLargeText({ text, style, ...props }: RunProps) {
  return (
    <Text {...props} style={[textStyles.extraLargeText, style]}>
      {lettersOf(text)}
    </Text>
  );
}

export function LargeText({ text, subtitle, style, ...props }: RunProps & { subtitle?: boolean }) {
  return (
    <Text {...props} style={[subtitle ? textStyles.subtitleText : textStyles.largeText, style]}>
      {lettersOf(text)}
    </Text>
  );
}

/** `children` continue the line of `text`. */
export function MediumText({
  text,
  children,
  style,
  ...props
}: RunProps & { children?: ReactNode }) {
  // `children` are drawn as they come, without the check that `text` gets.
  return (
    <Text {...props} style={[textStyles.mediumText, style]}>
      {lettersOf(text)}
      {children}
    </Text>
  );
}

/**
 * The faded colour stands after the caller's style, so with `withOpacity` it wins over a colour
 * given there.
 */
export function SmallText({ text, style, withOpacity, ...props }: FadedProps) {
  return (
    <Text {...props} style={[textStyles.smallText, style, withOpacity && styles.faded]}>
      {lettersOf(text)}
    </Text>
  );
}

export function XSmallText({ text, style, withOpacity, ...props }: FadedProps) {
  return (
    <Text {...props} style={[textStyles.extraSmallText, style, withOpacity && styles.faded]}>
      {lettersOf(text)}
    </Text>
  );
}

/**
 * Takes no other text properties, so a line limit or a role cannot be set here.
 */
export function DetailsSubtitle({ text, style }: Pick<RunProps, 'text' | 'style'>) {
  return <Text style={[textStyles.mediumGrayText, style]}>{lettersOf(text)}</Text>;
}

const styles = StyleSheet.create({ faded: { color: Palette.BLACK_60 } });
