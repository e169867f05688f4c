/*
 * Cuts cleaned HTML into stretches of markup and the iframes between them, in reading order. An
 * iframe counts as a cut only with a `src`; one with just `srcdoc` stays in the markup.
 */
import { Element, isTag, type ChildNode } from 'domhandler';
import { parseSafely, toHtml } from './sanitize';

export type TextPart = { html: string } | { frame: Element };
type Part = { nodes: ChildNode[] } | { frame: Element };

const wrap = ({ name, attribs }: Element, nodes: ChildNode[]) => [
  new Element(name, attribs, nodes),
];

/**
 * Works from the innermost nodes outwards: an element with a frame inside is repeated around each
 * stretch of its content. So `<b>x<iframe src="u">y</b>` yields `<b>x</b>`, the frame, `<b>y</b>`.
 */
function split(nodes: ChildNode[]): Part[] {
  const parts: Part[] = [];
  for (const node of nodes) {
    const last = parts.at(-1);
    const inner = isTag(node) ? split(node.children) : [];
    if (isTag(node) && node.name === 'iframe' && node.attribs.src) parts.push({ frame: node });
    else if (isTag(node) && inner.some((part) => 'frame' in part))
      parts.push(
        ...inner.map((part) => ('frame' in part ? part : { nodes: wrap(node, part.nodes) })),
      );
    else if (last && 'nodes' in last) last.nodes.push(node);
    else parts.push({ nodes: [node] });
  }
  return parts;
}

/** The text before, between and after the pages that it embeds; what stood around them goes on. */
export const splitAtFrames = (html: string): TextPart[] =>
  split(parseSafely(html, { byOrganiser: true })).map((part) =>
    'frame' in part ? part : { html: toHtml(part.nodes) },
  );
