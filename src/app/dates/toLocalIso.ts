const pad = (number: number) => String(Math.floor(Math.abs(number))).padStart(2, '0');

/** Device time to the second with its offset, such as "2027-01-01T09:30:00+01:00". */
export function toLocalIso(date: Date): string {
  const offset = -date.getTimezoneOffset();
  const wallTime = new Date(date.getTime() + offset * 60000).toISOString().slice(0, 19);
  return `${wallTime}${offset < 0 ? '-' : '+'}${pad(offset / 60)}:${pad(offset % 60)}`;
}
