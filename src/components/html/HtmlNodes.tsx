/*
 * Sorts sibling nodes into pieces and draws these below each other. `piecesOf` leaves a block as
 * an element and gathers the inline nodes between blocks into arrays; `HtmlPieces` hands each
 * block to a renderer from the settings and makes one `Text` of each array.
 */
import { isTag, isText, type ChildNode, type Element } from 'domhandler';
import { createElement } from 'react';
import { Text, type StyleProp, type TextStyle } from 'react-native';
import { useHtmlSettings } from './htmlSettings';
import { drawLetters } from './inlineText';
import { isBlank } from './nodeRules';

const BLOCKS = new Set(
  (
    'address article aside audio blockquote center dd div dl dt figcaption figure footer h1 h2 h3 h4 ' +
    'h5 h6 header hr iframe img li main nav ol p pre section table tbody td tfoot th thead tr ul ' +
    'video caption'
  ).split(' '),
);

/** Inline elements around a block are drawn as blocks too: a picture inside a link. */
const isBlock = (node: ChildNode): node is Element =>
  isTag(node) && (BLOCKS.has(node.name) || node.children.some(isBlock));

/** Neighbouring letters make one text; blocks stand alone. */
export type Piece = Element | ChildNode[];

/**
 * Letters, a bold word, a paragraph, a blank and more letters give three pieces: the first two
 * nodes together, the paragraph, the last letters. A blank never starts a piece, but inside one it
 * stays, as it may part two words.
 */
export function piecesOf(nodes: ChildNode[]): Piece[] {
  const pieces: Piece[] = [];
  for (const node of nodes) {
    const last = pieces.at(-1);
    if (isBlock(node)) pieces.push(node);
    else if (Array.isArray(last)) last.push(node);
    else if (!isBlank(node)) pieces.push([node]);
  }
  // Blanks at the end can go only now, when no more letters can follow them. The first node of a
  // piece isn't blank, so no piece ends up empty.
  for (const piece of pieces)
    while (Array.isArray(piece) && piece.length > 1 && isBlank(piece.at(-1)!)) piece.pop();
  return pieces;
}

type Props = {
  pieces: Piece[];
  text: TextStyle;
  style?: StyleProp<TextStyle>;
  headingLevel?: number;
  keepsBlanks?: boolean;
};

/** Draws parts of a text below each other; `text` is what their letters inherit. */
export function HtmlPieces({ pieces, text, style, headingLevel, keepsBlanks }: Props) {
  const settings = useHtmlSettings();
  return pieces.map((piece, key) => {
    if (!Array.isArray(piece)) {
      // A name without a renderer is drawn as a `div`, so the map must hold that entry.
      const renderer = settings.renderers.get(piece.name) ?? settings.renderers.get('div')!;
      return createElement(renderer, { key, node: piece, text });
    }
    const heading = headingLevel && { role: 'heading' as const, 'aria-level': headingLevel };
    return (
      <Text key={key} style={[text, style]} {...heading}>
        {drawLetters(piece, settings, keepsBlanks)}
      </Text>
    );
  });
}

export const HtmlNodes = ({ nodes, text }: { nodes: ChildNode[]; text: TextStyle }) => (
  <HtmlPieces pieces={piecesOf(nodes)} text={text} />
);

/**
 * Nodes that are neither text nor tags, such as comments, add nothing. Blocks are joined without a
 * gap: two paragraphs "a" and "b" give "ab".
 */
export const lettersOf = (nodes: ChildNode[]): string =>
  nodes
    .map((node) => (isText(node) ? node.data : isTag(node) ? lettersOf(node.children) : ''))
    .join('');
