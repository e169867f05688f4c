// Measures every area and compares it with its bars: npm run bench [area ...]
import { readdirSync } from 'node:fs';

import { format, header, isPassed, type Measure } from './rows.ts';

const ENDING = 'Rows.ts';
const asked = process.argv.slice(2);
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
      if (typeof row === 'string')
        console.log(`\n${header.replace(/^ +/, (gap) => row.padEnd(gap.length))}`);
      else {
        console.log(format(row));
        if (row.bar !== undefined && isPassed(row)) passed += 1;
        if (!isPassed(row)) failed += 1;
      }
    }
  } catch (error) {
    console.error(`${area}:`, error);
    failed += 1;
  }
}
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
