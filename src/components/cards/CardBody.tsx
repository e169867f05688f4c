import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { cardStyles } from './cardStyles';

type CardBodyProps = {
  onPress?: () => void;
  onLongPress?: () => void;
  /** Of rich content and buttons: a button may hold none. */
  holdsControls?: boolean;
  children: ReactNode;
};

/** The part of a card that takes its taps, where there is something to do. */
export function CardBody({ onPress, onLongPress, holdsControls, children }: CardBodyProps) {
  if (!onPress && !onLongPress) return <View style={cardStyles.body}>{children}</View>;
  return (
    <Touchable
      role={holdsControls ? 'group' : 'button'}
      // Phones read out nothing inside what is one thing to them.
      accessible={!holdsControls}
      onPress={onPress}
      onLongPress={onLongPress}
      style={cardStyles.body}
    >
      {children}
    </Touchable>
  );
}
