export type Flag = 'isFavorite' | 'isCheckin';

type Timed = {
  timestamp: string | null;
  favoriteTimestamp?: string | null;
  checkinTimestamp?: string | null;
};

/**
 * When the member last changed this flag of an object. With one time for both, a check-in here
 * would pass for a later change of the favourite, and undo what another device has done to that.
 */
export function timestampOf(item: Timed, flag: Flag): string | null {
  const { timestamp, favoriteTimestamp, checkinTimestamp } = item;
  // Earlier versions stored only the common one, as do kinds that have no check-ins.
  if (!favoriteTimestamp && !checkinTimestamp) return timestamp;
  return (flag === 'isFavorite' ? favoriteTimestamp : checkinTimestamp) ?? null;
}

/** What to store with a change of the flag; the other one keeps its time. */
export const changedAt = (item: Timed, flag: Flag, now: Date) => ({
  favoriteTimestamp: timestampOf(item, 'isFavorite'),
  checkinTimestamp: timestampOf(item, 'isCheckin'),
  [flag === 'isFavorite' ? 'favoriteTimestamp' : 'checkinTimestamp']: now.toISOString(),
  timestamp: now.toISOString(),
  lastUpdate: now.getTime(),
});
