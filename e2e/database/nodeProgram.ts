/*
 * Prints the database's state as one JSON line, then with `write` the number of each saved write.
 */
import { writeSync } from 'node:fs';

import { readState, writeOn } from './writer';

const tell = (value: unknown) => writeSync(1, `${JSON.stringify(value)}\n`);

tell(await readState());
if (process.argv[2] === 'write') await writeOn(tell);
