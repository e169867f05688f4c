// Measures every area and compares it with its bars: npm run bench [area ...]
import { readdirSync } from 'node:fs';

import { format, header, isPassed, type Measure } from './rows.ts';

const ENDING = 'Rows.ts';
const asked = process.argv.slice(2);
/**
 * A file 'listsRows.ts' gives the area 'lists'. The ending is compared with its capital, so
 * 'rows.ts' itself is no area.
 */
const areas = readdirSync(import.meta.dirname)
  .filter((file) => file.endsWith(ENDING))
  .map((file) => file.slice(0, -ENDING.length))
  .filter((area) => asked.length === 0 || asked.includes(area));

let passed = 0;
let failed = 0;
for (const area of areas) {
  const { measure }: { measure: Measure } = await import(`./${area}${ENDING}`);
  try {
    for await (const row of measure()) {
      console.log(typeof row === 'string' ? `\n${header(row)}` : format(row));
      // Titles and rows without a bar are printed but not counted.
      if (typeof row === 'string' || row.bar === undefined) continue;
      if (isPassed(row)) passed += 1;
      else failed += 1;
    }
  } catch (error) {
    // An area that throws counts as one failure, and the next areas still run.
    console.error(`${area}:`, String(error).slice(0, 2000));
    failed += 1;
  }
}
console.log(`\n${passed} passed, ${failed} failed`);
// Exits explicitly, because a server or browser left open by a failed area could keep the process
// alive.
process.exit(failed ? 1 : 0);
