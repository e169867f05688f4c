import type { ReactElement, Ref } from 'react';

export type NewestListHandle = { toNewest(): void };

export type NewestListProps<Entry> = {
  ref?: Ref<NewestListHandle>;
  /** Newest first. */
  entries: readonly Entry[];
  /** Unique in the list. */
  keyOf: (entry: Entry) => string;
  /** Entries of one type look alike. */
  typeOf?: (entry: Entry) => string;
  /** The entries before and after it stand above and below it. */
  renderEntry: (entry: Entry, before: Entry | undefined, after: Entry | undefined) => ReactElement;
  isLoadingOlder?: boolean;
  /** The user comes near the oldest entry; told once for each set of entries, and each time they come back. */
  onNearOldest?: () => void;
};
