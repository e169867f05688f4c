/** Seconds since 1970, also as text, become ISO text; any other text is that already. */
export const toIsoText = (time: number | string): string =>
  /^\d{1,12}$/.test(String(time)) ? new Date(Number(time) * 1000).toISOString() : String(time);
