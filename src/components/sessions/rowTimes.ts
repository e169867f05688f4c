import moment from 'moment-timezone';
import { OBJECT_KIND } from '../../app/constants';
import {
  getAbsoluteDate,
  getLocalizedDate,
  getUtcToSelectedTimezone,
  isNow,
} from '../../app/dates/dates';
import type { ContentItem } from '../rows/contentItem';
import type { ListItemProps } from '../rows/ListItem';
import type { RowSettings } from '../rows/rowSettings';

export type RowTimes = { startDate: string; startTime: string; duration: string; isNow: boolean };

const NO_TIMES: RowTimes = { startDate: '', startTime: '', duration: '', isNow: false };

/** Hours and minutes; what lasts for days counts their hours. */
export function durationText(start: string, end: string, locale: string): string {
  const total = Math.max(0, Math.floor(moment.utc(end).diff(moment.utc(start)) / 60_000));
  const hours = Math.floor(total / 60);
  const minutes = String(total % 60).padStart(2, '0');
  if (locale === 'fr') return `${hours}h${minutes}`;
  return `${hours}:${minutes}${locale === 'nl' ? 'u' : 'h'}`;
}

/** Whether a session or an appointment has begun and not ended. */
export const isRunning = ({ kind, start, end }: Pick<ContentItem, 'kind' | 'start' | 'end'>) =>
  kind === OBJECT_KIND.APPOINTMENT
    ? moment.utc().isBetween(moment.utc(start), moment.utc(end), undefined, '[]')
    : isNow(start, end);

type Options = Pick<ListItemProps, 'localDate' | 'dailyProgram' | 'hideStart'>;

/**
 * When an item starts, in the event's time or the device's. Appointments are true UTC in every
 * event, sessions only in events with studio releases: the others store the time on their walls.
 */
export function rowTimes(item: ContentItem, settings: RowSettings, options: Options): RowTimes {
  const { start, end, kind } = item;
  if (!start || !end) return NO_TIMES;
  const isAppointment = kind === OBJECT_KIND.APPOINTMENT;
  const localDate = !!options.localDate && !isAppointment;

  const show = (format: string) => {
    if (isAppointment || settings.storesInstants) {
      return getUtcToSelectedTimezone(start, format, localDate);
    }
    return localDate ? getLocalizedDate(start, format) : getAbsoluteDate(start, format);
  };
  const isHidden = !!(options.hideStart ?? item.hideStart) && !item.isScheduleChild;
  return {
    startDate: isHidden || options.dailyProgram ? '' : show(settings.startDateFormat),
    startTime: isHidden ? '' : show(settings.startTimeFormat),
    duration: durationText(start, end, settings.locale),
    isNow: isRunning(item),
  };
}
