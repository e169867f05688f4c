/** Of a date that the society's servers send. Some send milliseconds as a text; NaN: it can't be read. */
export function timeOf(date: string | number | undefined): number {
  // An empty text would count as the year 1970.
  const given = date || NaN;
  const time = new Date(given).getTime();
  return Number.isNaN(time) ? Number(given) : time;
}
