/*
 * Draws a bulleted or numbered list as rows, each with a prefix beside its content. The list works
 * out the first number and one width for the prefixes, so the contents begin at the same distance
 * from the edge. Contents go back through HtmlNodes, which is how a list within an item comes to
 * be drawn. The distance below the list depends on whether anything follows it or its parent.
 */
import { isTag, type ChildNode, type Element } from 'domhandler';
import { StyleSheet, Text, View, type TextStyle } from 'react-native';
import { getTextScale } from '../../platform/screen/textSize';
import { MediumText } from '../text/texts';
import { Palette } from '../theme/palette';
import type { ElementProps } from './htmlSettings';
import { HtmlNodes } from './HtmlNodes';
import { isBlank } from './nodeRules';

function Bullet({ size }: { size: number }) {
  // Letters grow with the text size of the phone but views do not, so the dot is scaled by hand.
  // At a scale of 1, letters of 14 give a dot 5 wide, 7 below the top of the row.
  const letter = size * getTextScale();
  const dot = { width: letter / 2.8, height: letter / 2.8, borderRadius: letter };
  return <View style={[styles.bullet, dot, { marginTop: letter / 2 }]} />;
}

type PrefixProps = { item: ChildNode; list: Element; number: number; size: number; width: number };

function Prefix({ item, list, number, size, width }: PrefixProps) {
  // A list may hold other children than li. In a numbered list these count on as well, but show
  // "3." in medium letters where an item shows "3)".
  const isItem = isTag(item) && item.name === 'li';
  if (list.name !== 'ol') return <Bullet size={size} />;
  const style: TextStyle = { fontSize: size, minWidth: width };
  if (isItem) return <Text style={[styles.number, style]}>{`${number})`}</Text>;
  return (
    <MediumText text={`${number}.`} style={[styles.number, style, { marginTop: size / 10 }]} />
  );
}

/**
 * A blank text node at the very end, as source code often has before a closing tag, does not count
 * as a follower.
 */
const isLast = ({ next }: ChildNode) => !next || (isBlank(next) && !next.next);

/** The list around it keeps the distance to what follows. */
const endsList = (list: Element) =>
  isLast(list) && !!list.parent && isTag(list.parent) && isLast(list.parent);

/** A bulleted or numbered list; its items line up, however long the numbers get. */
export function parseList({ node, text }: ElementProps) {
  const size = 14;
  // Line breaks between the items would otherwise get a bullet or use up a number.
  const items = node.children.filter((child) => !isBlank(child));
  // A picture or a paragraph may have cut an author's list in two.
  const first = parseInt(node.attribs.start ?? '', 10) || 1;
  // Half the letter size for each character of the last prefix: a start of 8 and five items end
  // with "12)", so 3 * 14 * 0.5 = 21. A start that is missing, unreadable or 0 counts as 1.
  const width = `${first + items.length - 1})`.length * size * 0.5;
  return (
    <View role="list" style={[styles.list, endsList(node) && styles.last]}>
      {items.map((item, index) => (
        <View key={index} role="listitem" style={styles.row}>
          <Prefix item={item} list={node} number={first + index} size={size} width={width} />
          <View style={styles.content}>
            <HtmlNodes
              nodes={isTag(item) && item.name === 'li' ? item.children : [item]}
              text={{ ...text, lineHeight: 20 }}
            />
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { width: '100%', paddingBottom: 20, paddingLeft: 20 },
  last: { paddingBottom: 0 },
  row: { flexDirection: 'row' },
  content: { flex: 1 },
  bullet: { backgroundColor: Palette.BLACK_87, marginRight: 10 },
  number: {
    lineHeight: 20,
    color: Palette.BLACK_87,
    marginRight: 5,
    fontVariant: ['tabular-nums'],
  },
});
