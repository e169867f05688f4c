/*
 * Works out style declarations for an element from its tag, its neighbours and the pictures it
 * holds. The result is one style string in which the order matters: readStyle lets a later
 * declaration replace an earlier one. Neighbours are read from the parsed tree, so a node has to
 * be in its place there before its look is asked for.
 */
import { isTag, isText, type ChildNode, type Element } from 'domhandler';
import { Palette } from '../theme/palette';

/** The first such element below the node, in the order of the text. */
export function domNodeHasSpecificChildren(node: Element, name: string): Element | undefined {
  // Goes into a child's own children before the next sibling, which makes the first hit the first
  // in the text.
  for (const child of node.children) {
    if (!isTag(child)) continue;
    const found = child.name === name ? child : domNodeHasSpecificChildren(child, name);
    if (found) return found;
  }
  return undefined;
}

const isElement = (node: ChildNode | null, name: string) =>
  !!node && isTag(node) && node.name === name;

/** A line break of the source; a non-breaking blank is text. */
export const isBlank = (node: ChildNode | null) =>
  !!node && isText(node) && /^[ \t\r\n\f]*$/.test(node.data);

const HEADING = /^h[1-6]$/;
const headingLineHeight: Record<string, number> = { h1: 28, h2: 24 };

function spacingOf(node: Element): string {
  const { name, prev, next } = node;
  if (HEADING.test(name)) {
    // No padding at the start of the parent or directly after a paragraph. A blank text node
    // between the two counts as a neighbour and brings the 8px back.
    const top = prev && !isElement(prev, 'p') ? ' padding-top: 8px;' : '';
    return `margin-bottom: 2px; line-height: ${headingLineHeight[name] ?? 20}px;${top}`;
  }
  if (name === 'p') {
    // Skips one line break of the source between paragraphs. At the end of the parent, following
    // is null and the margin is left out.
    const following = isBlank(next) ? next!.next : next;
    const bottom = isElement(following, 'p') ? ' margin-bottom: 8px;' : '';
    return `flex-direction: row; flex-wrap: wrap; margin-top: 0; line-height: 20px; font-size: 14px;${bottom}`;
  }
  if (name === 'blockquote') {
    return `border-color: ${Palette.LIGHTGRAY2}; border-left-width: 5px; margin-top: 8px; margin-bottom: 16px; padding: 10px 20px;`;
  }
  return '';
}

function pictureAlignment({ name, attribs }: Element, holdsPicture: boolean): string {
  if (!holdsPicture || !(name === 'p' || HEADING.test(name))) return '';
  const side = /text-align:\s*(center|right)/.exec(attribs.style ?? '')?.[1];
  if (!side) return '';
  // The value is set for both axes because the paragraph may be laid out as a row or, with a
  // single piece, as a column.
  const value = side === 'center' ? 'center' : 'flex-end';
  return `display: flex; align-items: ${value}; justify-content: ${value};`;
}

/** The declarations that give an element its place in the text; the author's own come last. */
export function defaultAlterNode(node: Element): string {
  // The author's style stands after the spacing, so its font-size of 24px replaces the 14px of a
  // paragraph. The picture's alignment stands last and wins over both.
  const holdsPicture = ['img', 'iframe'].some((name) => domNodeHasSpecificChildren(node, name));
  return [spacingOf(node), node.attribs.style, pictureAlignment(node, holdsPicture)]
    .filter(Boolean)
    .join(';');
}
