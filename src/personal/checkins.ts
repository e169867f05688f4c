/*
 * Reads the objects whose check-in flag is set or, with `removed`, has been taken back, for one
 * kind or for all kinds together.
 */
import { DatabaseManager } from '../content/DatabaseManager';
import { CHECKIN_KINDS, type EventObject } from '../content/schemas';

export type CheckinKind = (typeof CHECKIN_KINDS)[number];
export type Checkin = EventObject<CheckinKind>;

/** The flag has the same three states as that of favourites. */
export const getAllCheckinsForKind = async <K extends CheckinKind>(kind: K, removed = false) =>
  (await DatabaseManager.getInstance()).objects(kind, {
    isCheckin: !removed,
  } as Partial<EventObject<K>>);

/**
 * The kinds are read concurrently, yet the result follows the order of CHECKIN_KINDS.
 */
export const getAllCheckins = async (removed = false): Promise<Checkin[]> =>
  (await Promise.all(CHECKIN_KINDS.map((kind) => getAllCheckinsForKind(kind, removed)))).flat();
