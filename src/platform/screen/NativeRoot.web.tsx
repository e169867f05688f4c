import type { ReactNode } from 'react';

const CONTROLS = 'button, a, [role=button], [data-hover]';

let beganOnControl = false;

/** The second half of a double click would mark the text of the screen that the first has opened. */
document.addEventListener('mousedown', (event) => {
  if (event.detail > 1 && beganOnControl) return event.preventDefault();
  beganOnControl = !!(event.target as Element).closest(CONTROLS);
});

/** A browser brings gestures and keyboard with it, so their libraries can load later. */
export function NativeRoot({ children }: { children: ReactNode }) {
  return children;
}
