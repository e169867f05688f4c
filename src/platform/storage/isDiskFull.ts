/** In the words of browsers, SQLite and the phones' file systems. */
const FULL = /quota|disk is full|no space left|out of space/i;

export const isDiskFull = (error: unknown): boolean => FULL.test(String(error));
