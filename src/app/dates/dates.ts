import moment, { type MomentInput } from 'moment-timezone';
import 'moment/locale/en-gb';
import { COUNTRY_LOCALES } from '../constants';
import { ErrorService } from '../ErrorService';
import { getDateTimeSettingsSelector } from '../selectors';
import { store } from '../store';
import { getMomentLocale } from './momentLocale';
import { getCalculatedOffset } from './timezoneState';

// Importing a language makes it the one in use.
moment.locale('en');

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
export function getLocalTimeAgo(date: MomentInput): string {
  // Without a time the library would take the present one.
  const time = moment.utc(date ?? null);
  return time.isValid() ? moment.min(time.local(), moment()).fromNow() : '';
}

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
