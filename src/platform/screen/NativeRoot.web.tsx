import type { ReactNode } from 'react';

const CONTROLS = 'button, a, [role=button], [data-hover]';

let beganOnControl = false;

/** The second half of a double click would mark the text of the screen that the first has opened. */
document.addEventListener('mousedown', (event) => {
  if (event.detail > 1 && beganOnControl) return event.preventDefault();
  beganOnControl = !!(event.target as Element).closest(CONTROLS);
});

const HELD = 400;

let touch = { on: document.body as Node, began: 0, ended: 0 };

document.addEventListener(
  'touchstart',
  ({ target, timeStamp }) => {
    touch = { on: target as Node, began: timeStamp, ended: Infinity };
  },
  { capture: true, passive: true },
);
document.addEventListener('touchend', ({ timeStamp }) => (touch.ended = timeStamp), true);

/** A finger held until a window opened below it chooses nothing there when it is lifted. */
document.addEventListener(
  'click',
  (event) => {
    const { on, began, ended } = touch;
    const target = event.target as Node;
    const endsHold = ended - began > HELD && event.timeStamp - ended < HELD;
    // The app's own clicks, as on a file picker, are no finger's.
    if (!event.isTrusted || !endsHold || target.contains(on) || on.contains(target)) return;
    event.preventDefault();
    event.stopPropagation();
  },
  true,
);

/** A browser brings gestures and keyboard with it, so their libraries can load later. */
export function NativeRoot({ children }: { children: ReactNode }) {
  return children;
}
