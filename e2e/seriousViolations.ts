import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const axe = readFileSync(createRequire(__filename).resolve('axe-core/axe.min.js'), 'utf8');

type Violation = { id: string; impact: string; nodes: { html: string; failureSummary: string }[] };

/** What keeps some people from using the page, each with the element that is to blame. */
export async function seriousViolations(page: Page): Promise<string[]> {
  await page.evaluate(axe);
  const violations = await page.evaluate(() =>
    (window as unknown as { axe: { run(): Promise<{ violations: Violation[] }> } }).axe.run(),
  );
  return violations.violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map((node) => `${id}: ${node.html.slice(0, 300)}`));
}

/** Those that are still there when nothing moves any more: until then colours are fainter. */
export async function lastingViolations(page: Page): Promise<string[]> {
  let found = await seriousViolations(page);
  for (let look = 0; found.length && look < 5; look += 1) {
    await page.waitForTimeout(1000);
    found = await seriousViolations(page);
  }
  return found;
}
