import type { CalendarEntry, DeviceCalendar } from './calendar';
import { toCalendarFile } from './calendarFile';

export type { CalendarEntry, DeviceCalendar };

/** Long enough for the slowest browser to take the file over. */
const KEPT = 60_000;

function download(text: string, name: string): void {
  const url = URL.createObjectURL(new Blob([text], { type: 'text/calendar;charset=utf-8' }));
  const link = document.createElement('a');
  link.href = url;
  link.download = name;
  document.body.append(link);
  link.click();
  link.remove();
  setTimeout(() => URL.revokeObjectURL(url), KEPT);
}

const fileName = (title: string) =>
  `${
    title
      .replace(/[^\p{L}\p{N}]+/gu, ' ')
      .trim()
      .slice(0, 60) || 'calendar'
  }.ics`;

/** Pages cannot reach a calendar: they hand out a file that it opens. */
export const calendar: DeviceCalendar = {
  hasAccess: async () => true,
  async add(entry) {
    const uid = `${entry.itemId}@${location.hostname}`;
    download(toCalendarFile(entry, uid, new Date()), fileName(entry.title));
    return null;
  },
  change: async () => false,
  remove: async () => undefined,
};
