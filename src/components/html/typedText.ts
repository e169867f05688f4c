import { isElementName } from './sanitize';

/** An attribute without a value is rather the middle of "a < b and c > d". */
const TAG = /<\/?([a-z][a-z0-9]*)(?:\s+[\w:-]+\s*=\s*(?:"[^"]*"|'[^']*'|[^\s"'<>=]+))*\s*\/?>/gi;

/** Members have always typed plain text where older entries are HTML. */
export function htmlOfTyped(typed: string): string {
  for (const [, name] of typed.matchAll(TAG)) if (isElementName(name.toLowerCase())) return typed;
  return typed.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/\r?\n/g, '<br>');
}
