/*
 * Draws the elements that stand as boxes of their own, with the component looked up by tag in one
 * map. A component gets the element and the letter style that it inherits. Block merges the
 * element's own letter style over that one and passes the result down with the children, so letter
 * styles flow inwards while margins and borders stay with the element. Links and centred boxes
 * wrap a Block instead of repeating its work.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Palette } from '../theme/palette';
import { HandleIframe } from './HandleIframe';
import { HandleImage } from './HandleImage';
import { styleOf, useHtmlSettings, type ElementProps } from './htmlSettings';
import { HtmlPieces, lettersOf, piecesOf } from './HtmlNodes';
import { parseList } from './parseList';
import { parseTable } from './parseTable';

/** A box across the page with everything that the element holds. */
function Block({ node, text }: ElementProps) {
  const style = styleOf(node, useHtmlSettings(), text);
  const pieces = piecesOf(node.children);
  // Direction and wrapping come back only when several pieces share a row; a paragraph with one
  // piece keeps the column that views have by default.
  const { flexDirection, flexWrap, ...box } = style.box;
  // Pictures stand beside the letters around them where there is room.
  const inRow = flexDirection === 'row' && pieces.length > 1;
  // From h3 comes 3; hr and header do not match, which leaves the level undefined.
  const level = /^h([1-6])$/.exec(node.name)?.[1];
  return (
    <View style={[box, inRow && { flexDirection, flexWrap }]}>
      <HtmlPieces
        pieces={pieces}
        text={{ ...text, ...style.text }}
        style={inRow && styles.inRow}
        headingLevel={level ? Number(level) : undefined}
        keepsBlanks={node.name === 'pre'}
      />
    </View>
  );
}

export function DivRenderer({ node, text }: ElementProps) {
  // Block hands text-align on to the letters, where it moves no box, so the wrapper centres the
  // Block as a whole.
  const centred = /text-align:\s*center/.test(node.attribs.style ?? '');
  return (
    <View style={[styles.wide, centred && styles.centred]}>
      <Block node={node} text={text} />
    </View>
  );
}

/** A link around pictures or whole paragraphs. */
function LinkBlock({ node, text }: ElementProps) {
  const { onLinkPress } = useHtmlSettings();
  const { href } = node.attribs;
  // An anchor without an address leads nowhere: its content is drawn, but nothing can be pressed.
  if (!href) return <Block node={node} text={text} />;
  return (
    <Touchable
      role="link"
      aria-label={lettersOf(node.children).trim() || node.attribs.title || href}
      onPress={(event) => onLinkPress(event, href)}
    >
      <Block node={node} text={text} />
    </Touchable>
  );
}

const Line = () => <View role="separator" style={styles.line} />;

const blocks =
  'address article aside blockquote center dd dl dt figcaption figure footer h1 h2 h3 h4 h5 h6 ' +
  'header li main nav p pre section';

/**
 * With a Map, a tag named "constructor" finds nothing, where a plain object would hand out a
 * built-in member.
 */
export const renderers = new Map<string, ComponentType<ElementProps>>([
  ...blocks.split(' ').map((tag) => [tag, Block] as const),
  ['a', LinkBlock],
  ['audio', HandleIframe],
  ['div', DivRenderer],
  ['hr', Line],
  ['iframe', HandleIframe],
  ['img', HandleImage],
  ['ol', parseList],
  ['table', parseTable],
  ['ul', parseList],
  ['video', HandleIframe],
]);

const styles = StyleSheet.create({
  wide: { width: '100%' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  inRow: { maxWidth: '100%' },
  line: { height: 1, backgroundColor: Palette.LIGHTGRAY3, marginVertical: 12 } as ViewStyle,
});
