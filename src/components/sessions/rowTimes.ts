/*
 * Works out the texts that a list row shows for when an item takes place, and whether it is on
 * now. `rowTimes` asks the clock from the row settings for each part and passes the length on to
 * `durationText`. An item without a start gets one shared empty result.
 */
import type { ContentItem } from '../rows/contentItem';
import type { ListItemProps } from '../rows/ListItem';
import type { RowSettings } from '../rows/rowSettings';

export type RowTimes = { startDate: string; startTime: string; duration: string; isNow: boolean };

const NO_TIMES: RowTimes = { startDate: '', startTime: '', duration: '', isNow: false };

/** Hours and minutes; what lasts for days counts their hours. */
export function durationText(duration: number, locale: string): string {
  // Part minutes are dropped: 5,430,000 ms gives 90 minutes, so `1:30h`, in Dutch `1:30u` and in
  // French `1h30`.
  const total = Math.floor(duration / 60_000);
  const hours = Math.floor(total / 60);
  const minutes = String(total % 60).padStart(2, '0');
  if (locale === 'fr') return `${hours}h${minutes}`;
  return `${hours}:${minutes}${locale === 'nl' ? 'u' : 'h'}`;
}

/** The date stands beside the time unless a heading has said it. */
export function rowTimes(
  item: ContentItem,
  { clock, startDateFormat, startTimeFormat, locale }: RowSettings,
  { day, hideStart }: Pick<ListItemProps, 'day' | 'hideStart'>,
): RowTimes {
  if (!item.start) return NO_TIMES;
  const duration = clock.durationOf(item);
  // A `hideStart` of false from the row overrules the item's own true, since `??` skips only null
  // and undefined.
  const isHidden = !!(hideStart ?? item.hideStart) && !item.isScheduleChild;
  const isSaid = isHidden || clock.dayOf(item) === day;
  return {
    startDate: isSaid ? '' : clock.textOf(item, startDateFormat),
    startTime: isHidden ? '' : clock.textOf(item, startTimeFormat),
    duration: duration ? durationText(duration, locale) : '',
    isNow: clock.isOn(item),
  };
}
