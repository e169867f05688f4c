/** A named text of one kind. Objects of other kinds may have the same name. */
export interface Part {
  name: string;
  text: string;
}

/** Without a text the part goes, without a name all parts of the kind do. */
export type PartChange =
  { kind: string; name: string; text: string | null } | { kind: string; name: null };

/** What a platform does for the database: one file per id that keeps texts. */
export interface Storage {
  /** Comes before the first `read` of these kinds. */
  load(kinds: readonly string[]): Promise<void>;
  /** Each text is made when it is asked for. */
  read(kind: string): Iterable<Part>;
  /** All changes, in their order, or none. They are made while they are taken. */
  write(changes: Iterable<PartChange>): Promise<void>;
  close(): Promise<void>;
}

/** An id may come from a server: encoded, it can neither leave the folder nor name one. */
export const fileName = (id: string) => encodeURIComponent(id).replace(/^\./, '%2E');
