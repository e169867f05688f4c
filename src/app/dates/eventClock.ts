import moment from 'moment-timezone';

import { toIsoText } from './toIsoText';

/** As events store them: ISO text, or seconds since 1970. */
type StoredTime = string | number | Date | null | undefined;

/**
 * What has a time in an event: a session, a meeting, a part of a day. A note or a notice is asked for
 * with the kind of what it is about.
 */
export type Timed = { kind?: string | null; start?: StoredTime; end?: StoredTime };

/** Of a calendar, such as "2027-01-02"; empty without a time. */
export type Day = string;

type Edge = 'start' | 'end';

export type ClockSettings = {
  timezone?: string;
  /** Minutes that the event's clocks are ahead of UTC, when it names no zone. */
  timeOffset: number;
  /** False: the event stores what the clock on its wall shows, written as if it were UTC. */
  storesInstants: boolean;
  showsDeviceTime: boolean;
};

/**
 * The one way from what an event stores to what a member reads. It knows how the event writes its
 * times and whose time the member wants to see. Instants are in ms since 1970, and not a number where
 * a time is missing. A wall time is what a clock shows, in ms as if it showed UTC.
 */
export type EventClock = ClockSettings & {
  instantOf(item: Timed, edge?: Edge): number;
  /** In ms; 0 without both times. */
  durationOf(item: Timed): number;
  /** Whether it has begun and not ended. At its end the next one is on. */
  isOn(item: Timed, now?: number): boolean;
  textOf(item: Timed, format: string, edge?: Edge): string;
  /** The day on which it begins, and the last one of what goes on for longer than a day. */
  daysOf(item: Timed, format: string): string;
  dayOf(item: Timed): Day;
  /**
   * Under which day of a programme it stands. Events with wall times have days of their own, whatever
   * clock the member reads; instants fall on the days of that clock.
   */
  programmeDayOf(item: Timed): Day;

  /** In the app's language unless another locale is given. */
  textAt(instant: number, format: string, locale?: string): string;
  dayAt(instant: number): Day;
  programmeDayAt(instant: number): Day;
  wallTimeAt(instant: number): number;
  instantAt(wallTime: number): number;
};

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** The date library takes ten times as long to read it. */
const USUAL = /^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d(\.\d+)?)?Z$/;

/** Of what is a true instant in every event. Without a zone of its own a text is read as UTC. */
export function readInstant(time: StoredTime): number {
  if (!time) return NaN;
  if (time instanceof Date) return time.getTime();
  const text = toIsoText(time);
  return USUAL.test(text) ? Date.parse(text) : moment.utc(text, moment.ISO_8601).valueOf();
}

export const dayOfWallTime = (wallTime: number): Day =>
  Number.isNaN(wallTime) ? '' : new Date(wallTime).toISOString().slice(0, 10);

/** How clocks go somewhere. An hour that is left out in spring counts as the one after it. */
type Zone = { toWallTime(instant: number): number; toInstant(wallTime: number): number };

const DEVICE: Zone = {
  toWallTime: (instant) => instant - new Date(instant).getTimezoneOffset() * MINUTE,
  toInstant(wallTime) {
    const shown = new Date(wallTime);
    const day = [shown.getUTCFullYear(), shown.getUTCMonth(), shown.getUTCDate()] as const;
    const time = [shown.getUTCHours(), shown.getUTCMinutes(), shown.getUTCSeconds()] as const;
    return new Date(...day, ...time).getTime();
  },
};

function zoneOf({ timezone, timeOffset }: ClockSettings): Zone {
  const zone = timezone ? moment.tz.zone(timezone) : null;
  return {
    toWallTime: (instant) => instant - (zone?.utcOffset(instant) ?? -timeOffset) * MINUTE,
    toInstant: (wallTime) => wallTime + (zone?.parse(wallTime) ?? -timeOffset) * MINUTE,
  };
}

const MOST_TEXTS = 5000;
const texts = new Map<string, string>();

/** Hundreds of rows show the same few times, and the date library takes its time for each. */
function format(wallTime: number, pattern: string, locale = moment.locale()): string {
  if (Number.isNaN(wallTime)) return '';
  const key = `${wallTime} ${locale} ${pattern}`;
  const known = texts.get(key);
  if (known !== undefined) return known;
  if (texts.size >= MOST_TEXTS) texts.clear();
  const text = moment.utc(wallTime).locale(locale).format(pattern);
  texts.set(key, text);
  return text;
}

/** What a calendar or a heading calls a day. */
export const dayText = (day: Day, pattern: string): string => format(Date.parse(day), pattern);

export function createEventClock(settings: ClockSettings): EventClock {
  const { storesInstants, showsDeviceTime } = settings;
  const event = zoneOf(settings);
  const shown = showsDeviceTime ? DEVICE : event;

  /** Meetings are true instants in every event. */
  const isWallTime = ({ kind }: Timed) => !storesInstants && kind !== 'Appointment';
  const instantOf = (item: Timed, edge: Edge = 'start') =>
    isWallTime(item) ? event.toInstant(readInstant(item[edge])) : readInstant(item[edge]);
  const wallTimeOf = (item: Timed, zone: Zone, edge?: Edge) =>
    isWallTime(item) && zone === event
      ? readInstant(item[edge ?? 'start'])
      : zone.toWallTime(instantOf(item, edge));
  const programme = storesInstants ? shown : event;
  const durationOf = (item: Timed) => Math.max(0, instantOf(item, 'end') - instantOf(item)) || 0;
  const textOf = (item: Timed, pattern: string, edge?: Edge) =>
    format(wallTimeOf(item, shown, edge), pattern);

  return {
    ...settings,
    instantOf,
    durationOf,
    isOn: (item, now = Date.now()) => instantOf(item) <= now && now < instantOf(item, 'end'),
    textOf,
    daysOf(item, pattern) {
      const first = textOf(item, pattern);
      return durationOf(item) > DAY ? `${first} - ${textOf(item, pattern, 'end')}` : first;
    },
    dayOf: (item) => dayOfWallTime(wallTimeOf(item, shown)),
    programmeDayOf: (item) => dayOfWallTime(wallTimeOf(item, programme)),
    textAt: (instant, pattern, locale) => format(shown.toWallTime(instant), pattern, locale),
    dayAt: (instant) => dayOfWallTime(shown.toWallTime(instant)),
    programmeDayAt: (instant) => dayOfWallTime(programme.toWallTime(instant)),
    wallTimeAt: (instant) => shown.toWallTime(instant),
    instantAt: (wallTime) => shown.toInstant(wallTime),
  };
}
