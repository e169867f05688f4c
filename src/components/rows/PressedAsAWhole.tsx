/*
 * Draws its content as one button: touches pass through the content box, and screen readers skip
 * it and are given only the label. Inside a bottom sheet the button comes from the sheet library,
 * elsewhere it is the app's own. Either one receives onPress and style unchanged.
 */
import { TouchableOpacity } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { PRESSED_OPACITY } from '../theme/layout';

export type PressedAsAWholeProps = {
  onPress: () => void;
  label: string;
  /** Bottom sheets take the touches of ordinary buttons. */
  inSheet?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** One button whose content can be pressed nowhere by itself. */
export function PressedAsAWhole(props: PressedAsAWholeProps) {
  // The label is taken out because the two buttons name that prop differently; onPress and style
  // stay in the rest.
  const { inSheet, label, children, ...button } = props;
  const content = (
    <View
      pointerEvents="none"
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
    >
      {children}
    </View>
  );
  return inSheet ? (
    <TouchableOpacity
      {...button}
      activeOpacity={PRESSED_OPACITY}
      accessibilityRole="button"
      accessibilityLabel={label}
    >
      {content}
    </TouchableOpacity>
  ) : (
    <Touchable {...button} aria-label={label}>
      {content}
    </Touchable>
  );
}
