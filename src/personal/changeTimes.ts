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

/** What is stored with each change of something. */
export const timesOf = (time: number) => ({
  timestamp: new Date(time).toISOString(),
  lastUpdate: time,
});

/**
 * The backend keeps the latest of all changes: a clock that has been set back must not make this one
 * older than the last.
 */
export const timesAfter = (last: string | null | undefined, now = Date.now()) =>
  timesOf(Math.max(now, (Date.parse(last ?? '') || 0) + 1));

/** What to store with a change of the flag; the other one keeps its time. */
export function changedAt(item: Timed, flag: Flag) {
  const times = timesAfter(timestampOf(item, flag));
  return {
    favoriteTimestamp: timestampOf(item, 'isFavorite'),
    checkinTimestamp: timestampOf(item, 'isCheckin'),
    [flag === 'isFavorite' ? 'favoriteTimestamp' : 'checkinTimestamp']: times.timestamp,
    ...times,
  };
}
