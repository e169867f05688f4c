/**
 * Lock: only one tab of a browser may have the data on the device. Two would undo each other's
 * changes.
 */
export type DataOwner = {
  /** Whether this page has them; nothing until the browser has answered. */
  isHere(): boolean | undefined;
  listen(changed: () => void): () => void;
  /** Ends once this page has them. */
  here: Promise<void>;
  /** Takes them from the tab that has them, when that one has written everything. */
  takeOver(): Promise<void>;
  /** What is still to be written when another tab takes over. */
  beforeLeaving(write: () => Promise<unknown>): void;
  /** Throws where another tab has them. Every write asks first. */
  check(): void;
};

/** On a phone there is one app. */
export const dataOwner: DataOwner = {
  isHere: () => true,
  listen: () => () => undefined,
  here: Promise.resolve(),
  takeOver: async () => undefined,
  beforeLeaving: () => undefined,
  check: () => undefined,
};
