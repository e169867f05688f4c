/** Phones keep the focus of their screen readers themselves. */
export const regainFocus = (_box: unknown, _before?: unknown): void => undefined;
