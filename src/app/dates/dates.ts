import moment, { type Moment, type MomentInput } from 'moment-timezone';
import 'moment/locale/en-gb';
import { COUNTRY_LOCALES } from '../constants';
import { ErrorService } from '../ErrorService';
import { getCurrentEvent, getDateTimeSettingsSelector } from '../selectors';
import { store } from '../store';
import { getMomentLocale } from './momentLocale';
import { findZone, wallTimeToInstant } from './realInstant';
import { getCalculatedOffset, getTimezoneInfo, getTimezoneSettings } from './timezoneState';

// Importing a language makes it the one in use.
moment.locale('en');

// Events with studio releases store true instants. All others store what the clock on their wall
// shows, written as if it were UTC.

const storesInstants = () => getCurrentEvent(store.getState()).hasStudioReleases;
const showsDeviceTime = () => getTimezoneSettings(store.getState());

/** How events store their times. The date library takes ten times as long to read it. */
const STORED = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(\.\d+)?Z$/;

const inUtc = (date: MomentInput) =>
  moment.utc(typeof date === 'string' && STORED.test(date) ? Date.parse(date) : date);

const wholeSeconds = (date: MomentInput) => inUtc(date).unix();

/** A date-time without a format, else its text. */
type Shown = {
  (date: MomentInput, format?: undefined, forceEventTime?: boolean): Moment;
  (date: MomentInput, format: string, forceEventTime?: boolean): string;
  (date: MomentInput, format?: string, forceEventTime?: boolean): Moment | string;
};

const shown = (convert: (date: MomentInput, forceEventTime: boolean) => Moment) =>
  ((date, format, forceEventTime = false) => {
    const time = convert(date, forceEventTime);
    return format ? time.format(format) : time;
  }) as Shown;

/** The present, in the form in which the open event stores its times. */
export const getStoredNow = (): Moment =>
  moment.utc().add(storesInstants() ? 0 : getCalculatedOffset(store.getState()), 'minutes');

export function isNow(start?: MomentInput, end?: MomentInput, shiftInSeconds = 0): boolean {
  if (!start || !end) return false;
  const now = getStoredNow().unix() + (storesInstants() ? 0 : shiftInSeconds);
  return wholeSeconds(start) <= now && now <= wholeSeconds(end);
}

/** The event's zone name, when it is one that the zone data knows. */
function eventZone() {
  const { timezone, timeOffset } = getTimezoneInfo(store.getState());
  return { name: findZone(timezone), timeOffset };
}

/** Shows an instant in the event's zone, or in the device's when the user chose so. */
export const getUtcToSelectedTimezone = shown((date, forceEventTime) => {
  const instant = inUtc(date);
  if (!forceEventTime && showsDeviceTime()) return instant.local();
  const { name, timeOffset } = eventZone();
  return name ? instant.tz(name) : instant.utcOffset(timeOffset);
});

/** An instant as the open event stores the times of its sessions. */
export function toStoredTime(instant: MomentInput): string {
  const wall = storesInstants()
    ? moment.utc(instant)
    : getUtcToSelectedTimezone(instant, undefined, true).utc(true);
  return wall.isValid() ? wall.toISOString() : '';
}

const wallTime = (date: MomentInput) => moment.unix(wholeSeconds(date)).utc();

/** Turns a stored wall time of the event into device time. */
export const getLocalizedDate = shown((date) =>
  wallTimeToInstant(wallTime(date), getTimezoneInfo(store.getState())).local(),
);

/** Shows a stored wall time as it is, or in device time when the user chose so. */
export const getAbsoluteDate = shown((date, forceEventTime) =>
  !forceEventTime && showsDeviceTime() ? getLocalizedDate(date) : wallTime(date),
);

/** The right one of the two for the open event. */
export const getShareDate = shown((date, forceEventTime) =>
  (storesInstants() ? getUtcToSelectedTimezone : getAbsoluteDate)(date, undefined, forceEventTime),
);

/**
 * Shows a day of a programme. Wall times have the event's days, whatever clock the user chose for
 * the sessions; instants fall on the days of that clock.
 */
export const getProgrammeDay = shown((date) =>
  storesInstants() ? getUtcToSelectedTimezone(date) : wallTime(date),
);

/**
 * Whether a day of a programme is today. Of true instants it begins at the midnight of the clock by
 * which it was chosen: only around its noon do all clocks have the same day.
 */
export function isToday(day: MomentInput): boolean {
  const within = moment.utc(day).add(storesInstants() ? 12 : 0, 'hours');
  return getProgrammeDay(within).isSame(getProgrammeDay(getStoredNow()), 'day');
}

export function setLocale(code?: string): void {
  try {
    const fromEvent = getDateTimeSettingsSelector(store.getState()).locale;
    moment.locale(getMomentLocale(code ?? fromEvent ?? COUNTRY_LOCALES.US));
  } catch (error) {
    ErrorService.sendCrashReport({ error, context: 'set locale' });
    moment.locale('en');
  }
}

/** Of something that has happened, also where the device's clock is behind the server's. */
export const getLocalTimeAgo = (date: MomentInput): string =>
  moment.min(moment.utc(date).local(), moment()).fromNow();

function offsetLabel(offset: number): string {
  if (!offset) return 'UTC';
  const minutes = Math.abs(offset) % 60;
  const hours = Math.floor(Math.abs(offset) / 60);
  return `UTC${offset < 0 ? '-' : '+'}${hours}${minutes ? `:${minutes}` : ''}`;
}

export const getLocalTimezoneName = (): string => offsetLabel(moment().utcOffset());
export const getEventTimezoneName = (): string =>
  offsetLabel(getCalculatedOffset(store.getState()));

/** "mm:ss", from an hour on "HH:mm:ss"; whole days drop out. */
export function msToTime(duration: number): string {
  const seconds = Math.floor(duration / 1000);
  const parts = [Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60, seconds % 60];
  return (parts[0] ? parts : parts.slice(1)).map((part) => String(part).padStart(2, '0')).join(':');
}
