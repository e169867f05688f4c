import { retrieveData, storeData } from '../app/storage/storage';

/** By user and event: the last visit, and the last day that was reported, each as ISO text. */
const VISITS = 'LAST_ACTIVE_DATE';
const REPORTS = 'LAST_REPORTED_DAY';
const MINUTES = 'TIME_ON_PLATFORM';

const DAY = 24 * 3600_000;

type Dates = Record<string, Record<string, string> | undefined>;
export type Visitor = { userId: number | string; eventId: string };

/** "lost": the member stayed away for more than a day. */
export type DayInARow = 'none' | 'counts' | 'lost';

const isRecord = (value: unknown): value is Dates =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

async function readDates(key: string): Promise<Dates> {
  const dates = await retrieveData(key);
  return isRecord(dates) ? dates : {};
}

async function write(key: string, { userId, eventId }: Visitor, now: number): Promise<void> {
  const dates = await readDates(key);
  const ofUser = { ...dates[userId], [eventId]: new Date(now).toISOString() };
  await storeData(key, JSON.stringify({ ...dates, [userId]: ofUser }));
}

async function timeSince(key: string, visitor: Visitor, now: number): Promise<number | undefined> {
  const date = (await readDates(key))[visitor.userId]?.[visitor.eventId];
  const time = Date.parse(date ?? '');
  return Number.isNaN(time) ? undefined : now - time;
}

/** Whole periods of 24 hours: what calendars and time zones say doesn't matter. */
export async function judgeVisit(visitor: Visitor, now: number): Promise<DayInARow> {
  const sinceVisit = await timeSince(VISITS, visitor, now);
  if (sinceVisit === undefined) return 'counts';
  if (sinceVisit >= 2 * DAY) return 'lost';
  const sinceReport = await timeSince(REPORTS, visitor, now);
  // A date ahead of now comes from a clock that was wrong then.
  if (sinceReport !== undefined && sinceReport < 0) await rememberDay(visitor, now);
  return (sinceReport ?? DAY) >= DAY ? 'counts' : 'none';
}

export const rememberVisit = (visitor: Visitor, now: number) => write(VISITS, visitor, now);
/** The next day counts 24 hours later. */
export const rememberDay = (visitor: Visitor, now: number) => write(REPORTS, visitor, now);

/** Counts one more minute with the app, and answers whether another hour was full before it. */
export async function countMinute(): Promise<boolean> {
  const minutes = Number.parseInt(String(await retrieveData(MINUTES)), 10) || 0;
  const isStored = await storeData(MINUTES, String(minutes + 1));
  return isStored && minutes > 0 && minutes % 60 === 0;
}
