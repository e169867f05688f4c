import type { Element } from 'domhandler';
import { StyleSheet, View, type TextStyle } from 'react-native';
import { Palette } from '../theme/palette';
import { childElements, type ElementProps } from './htmlSettings';
import { HtmlNodes } from './HtmlNodes';
import { letterStyles } from './tagStyles';

const ROW_GROUPS = ['thead', 'tbody', 'tfoot'];

const rowsOf = (table: Element): Element[] =>
  childElements(table).flatMap((child) =>
    ROW_GROUPS.includes(child.name) ? rowsOf(child) : [child],
  );

function Cell({ node, text }: ElementProps) {
  const style = { ...text, ...(letterStyles.get(node.name) as TextStyle | undefined) };
  return (
    <View
      style={[
        styles.cell,
        { flex: Number(node.attribs.colspan) || 1 },
        node.name === 'th' && styles.head,
      ]}
    >
      <HtmlNodes nodes={node.children} text={style} />
    </View>
  );
}

/** A table without a frame, for texts that may have none: columns of equal width. */
export function parseTable({ node, text }: ElementProps) {
  return (
    <View role="table" style={styles.table}>
      {rowsOf(node).map((row, index) =>
        row.name === 'tr' ? (
          <View key={index} role="row" style={styles.row}>
            {childElements(row).map((cell, column) => (
              <Cell key={column} node={cell} text={text} />
            ))}
          </View>
        ) : (
          <HtmlNodes key={index} nodes={row.children} text={text} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  table: { width: '100%', marginBottom: 16 },
  row: { flexDirection: 'row', borderBottomWidth: 1, borderColor: Palette.LIGHTGRAY3 },
  cell: { padding: 4, minWidth: 0 },
  head: { backgroundColor: Palette.LIGHTGRAY1 },
});
