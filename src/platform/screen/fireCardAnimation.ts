import { LayoutAnimation } from 'react-native';

import { motion } from './reducedMotion';

const { Types, Properties } = LayoutAnimation;

/** Lets the card move from one step to the next. Call it right before the change. */
export function fireCardAnimation(duration = 200): void {
  LayoutAnimation.configureNext({
    duration: motion(duration),
    create: { type: Types.easeInEaseOut, property: Properties.opacity },
    update: { type: Types.easeInEaseOut },
  });
}
