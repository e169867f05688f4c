import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { cardStyles } from './cardStyles';

type CardBodyProps = {
  onPress?: () => void;
  onLongPress?: () => void;
  /** Of rich content and buttons: a button may hold none. Fingers still press it all. */
  holdsControls?: boolean;
  children: ReactNode;
};

/** The part of a card that takes its taps, where there is something to do. */
export function CardBody({ onPress, onLongPress, holdsControls, children }: CardBodyProps) {
  if (!onPress && !onLongPress) return <View style={cardStyles.body}>{children}</View>;
  const isButton = !holdsControls;
  return (
    <Touchable
      role={isButton ? 'button' : undefined}
      accessible={isButton}
      tabIndex={isButton ? 0 : -1}
      onPress={onPress}
      onLongPress={onLongPress}
      style={cardStyles.body}
    >
      {children}
    </Touchable>
  );
}

type TitleButtonProps = { onPress?: () => void; children: ReactNode };

/** By its title the keyboard and screen readers open a card that holds controls. */
export const TitleButton = ({ onPress, children }: TitleButtonProps) =>
  onPress ? (
    // Nobody hears of a heading inside a button.
    <View role="heading" aria-level={2} style={styles.title}>
      <Touchable hover="line" onPress={onPress}>
        {children}
      </Touchable>
    </View>
  ) : (
    children
  );

const styles = StyleSheet.create({ title: { flexShrink: 1 } });
