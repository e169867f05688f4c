/*
 * Puts a heading of level 2 above whatever children it is given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { LargeText } from '../text/texts';
import { textStyles } from '../theme/textStyles';

type DetailSectionProps = {
  title: string;
  children: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
};

export function DetailSection({ title, children, containerStyle, titleStyle }: DetailSectionProps) {
  return (
    <View style={containerStyle}>
      <LargeText role="heading" aria-level={2} text={title} style={[styles.title, titleStyle]} />
      {children}
    </View>
  );
}

/**
 * `lineHeight` has to follow the spread to replace the one from the shared style; `titleStyle`
 * comes later still and wins over both.
 */
const styles = StyleSheet.create({
  title: { ...textStyles.largeTextBold, lineHeight: 24 },
});
