import { isTag, isText, type AnyNode, type Element } from 'domhandler';
import { parseDocument } from 'htmlparser2';

/** Runs of these become one line break; those of `br` all stay. */
const SOFT = '\n';
const HARD = '\r';

const itemPrefix = (list: Element, index: number) => {
  if (list.name === 'ul') return '---';
  return String((Number(list.attribs.start) || 1) + index).padEnd(3, '-');
};

function listText(list: Element): string {
  const items = list.children.filter((node): node is Element => isTag(node) && node.name === 'li');
  const lines = items.map(
    (item, index) => itemPrefix(list, index) + textOf(item.children).trimStart(),
  );
  return SOFT + lines.join(SOFT) + SOFT;
}

function headingText(heading: Element): string {
  const text = textOf(heading.children);
  const line = { h1: '=', h2: '-' }[heading.name];
  const underline = line ? SOFT + line.repeat(text.length) : '';
  return SOFT + HARD + text + underline + SOFT + HARD;
}

/** A picture that a member has put into a note lies in its own address: a million letters and more. */
const addressOf = (picture = '') => (picture.startsWith('data:') ? '' : ` (${picture})`);

function elementText(element: Element): string {
  const { name, attribs, children } = element;
  if (name === 'script' || name === 'style') return '';
  if (name === 'br') return HARD;
  if (name === 'img') return `![${attribs.alt || 'image'}]${addressOf(attribs.src)}`;
  if (name === 'ul' || name === 'ol') return listText(element);
  if (/^h[1-6]$/.test(name)) return headingText(element);
  const text = textOf(children);
  if (name === 'p' || name === 'div' || name === 'td') return SOFT + text + SOFT;
  return name === 'a' && attribs.href ? ` [${text}] (${attribs.href}) ` : text;
}

const textOf = (nodes: AnyNode[]): string =>
  nodes
    .map((node) => {
      if (isText(node)) return node.data.replace(/[\n\r]/g, ' ');
      return isTag(node) ? elementText(node) : '';
    })
    .join('');

/** HTML as the apps that receive it can show it: lines, and hyphens before the entries of lists. */
export function toSharedText(html: string): string {
  const text = textOf(parseDocument(html).children)
    .replace(/\n[ \t\f\u00a0]+/g, SOFT)
    .replace(/\n+/g, SOFT)
    .replaceAll(HARD, '\n')
    .replace(/[ \t\u00a0]+/g, ' ')
    .replace(/^ +/gm, '')
    .replace(/^\n+/, '');
  return text.endsWith('\n') ? text : `${text}\n`;
}
