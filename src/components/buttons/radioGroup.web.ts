import type { KeyboardEvent } from 'react';
import type { ViewProps } from 'react-native';

const STEPS = new Map([
  ['ArrowDown', 1],
  ['ArrowRight', 1],
  ['ArrowUp', -1],
  ['ArrowLeft', -1],
]);

/** Only moves the focus: a rating, say, is sent as soon as it is chosen. */
function moveByKey(event: KeyboardEvent) {
  const step = STEPS.get(event.key);
  const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>('[role=radio]')];
  const from = buttons.indexOf(event.target as HTMLElement);
  if (!step || from < 0) return;
  event.preventDefault();
  buttons[(from + step + buttons.length) % buttons.length]!.focus();
}

/** What makes a group of radio buttons of a view: the arrow keys lead from one to the next. */
export const radioGroup: ViewProps = {
  role: 'radiogroup',
  ...({ onKeyDown: moveByKey } as object),
};
