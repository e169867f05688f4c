import type { CalendarEntry } from './calendar';

const escaped = (text: string) =>
  text.replace(/[\\;,]/g, (sign) => `\\${sign}`).replace(/\r\n|\r|\n/g, '\\n');

const stamp = (date: Date) => date.toISOString().replace(/[-:]|\.\d+/g, '');

/** A line may have 75 bytes, a sign up to four. */
const LINE_LENGTH = 18;

/** What is longer goes on after a line break and a blank. */
function folded(line: string): string {
  const isShort = line.length <= 75 && /^[ -~]*$/.test(line);
  return isShort ? line : line.replace(RegExp(`.{${LINE_LENGTH}}(?=.)`, 'gu'), '$&\r\n ');
}

/** An iCalendar file. A calendar that has an entry with the same `uid` updates it. */
export function toCalendarFile(entry: CalendarEntry, uid: string, now: Date): string {
  const { title, startDate, endDate, notes, location } = entry;
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//society-app//EN',
    'BEGIN:VEVENT',
    `UID:${escaped(uid)}`,
    `DTSTAMP:${stamp(now)}`,
    // Of two files with one `uid` calendars keep the one with the higher number.
    `SEQUENCE:${Math.floor(now.getTime() / 60_000)}`,
    `DTSTART:${stamp(startDate)}`,
    `DTEND:${stamp(endDate)}`,
    `SUMMARY:${escaped(title)}`,
    ...(notes ? [`DESCRIPTION:${escaped(notes)}`] : []),
    ...(location ? [`LOCATION:${escaped(location)}`] : []),
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ]
    .map(folded)
    .join('\r\n');
}
