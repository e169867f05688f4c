import { AccessibilityInfo } from 'react-native';

let reduced = false;
const set = (value: boolean) => {
  reduced = value;
};
void AccessibilityInfo.isReduceMotionEnabled().then(set, () => undefined);
AccessibilityInfo.addEventListener('reduceMotionChanged', set);

/** `duration` in milliseconds, or none for a user who asked the system for less movement. */
export function motion(duration: number): number {
  return reduced ? 0 : duration;
}
