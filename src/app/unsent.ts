/** By an id that tells two of them apart, also when both were made on other days. */
export type Things = Record<string, unknown>;

/**
 * One kind of what members make: it is at the backend, or on this device and on its way. The
 * sign-out sends it, and asks before it loses any; when somebody else signs in, it is kept out of
 * sight until its member comes back. `root/unsentKinds.ts` lists them all.
 */
export type UnsentKind = {
  /** Stands in files: it never changes. */
  name: string;
  /** What only this device has, drafts too, as plain data. Who signs out clears it afterwards. */
  find(): Promise<Things>;
  /** One more try for what can be sent. Ends when all of it has an answer; never fails. */
  send(): Promise<void>;
  /**
   * Lays back what `find` has answered, on a device that may have changed since. Answers what it
   * can't take yet, such as a note about an event that is not installed: that waits on.
   */
  giveBack(things: Things): Promise<Things | void>;
};

let load: (() => Promise<UnsentKind[]>) | undefined;

/** The root knows the kinds; their files load when they are first needed. */
export function connectUnsentKinds(given: () => Promise<UnsentKind[]>): void {
  load = given;
}

export function loadUnsentKinds(): Promise<UnsentKind[]> {
  if (!load) throw new Error('The store is not there yet.');
  return load();
}
