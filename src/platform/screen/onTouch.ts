/** Calls whenever a finger comes down, in browsers only: on phones a tap ends where it began. */
export const onTouch = (_listener: () => void) => () => undefined;
