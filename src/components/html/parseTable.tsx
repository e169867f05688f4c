/*
 * Draws a table with plain views inside a sideways scroller. Rows are gathered from the table and
 * its row groups, and cells share the width of their row by flex. The contents of a cell go back
 * through HtmlNodes with the letter style inherited so far.
 */
import type { Element } from 'domhandler';
import { ScrollView, StyleSheet, View, type TextStyle } from 'react-native';
import { Palette } from '../theme/palette';
import { childElements, type ElementProps } from './htmlSettings';
import { HtmlNodes } from './HtmlNodes';
import { letterStyles } from './tagStyles';

const ROW_GROUPS = ['thead', 'tbody', 'tfoot'];

/**
 * Opens row groups but no rows, so the rows of a table within a cell stay with that cell. Other
 * children, such as a caption, are kept in their place and drawn as one cell across the row.
 */
const rowsOf = (table: Element): Element[] =>
  childElements(table).flatMap((child) =>
    ROW_GROUPS.includes(child.name) ? rowsOf(child) : [child],
  );

function Cell({ node, text }: ElementProps) {
  // The tag's letter style comes last and wins over what the table inherited.
  const style = { ...text, ...(letterStyles.get(node.name) as TextStyle | undefined) };
  return (
    <View
      role="cell"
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

/**
 * Five columns ask for 5 * 96 = 480 points and scroll on a narrower screen; two ask for 192 and
 * stretch to the page.
 */
const NARROWEST_COLUMN = 96;

/** Equal columns, to be moved sideways when they are many. */
function Table({ node, text }: ElementProps) {
  const rows = rowsOf(node);
  // The row with the most cells decides for the whole table.
  const columns = Math.max(...rows.map((row) => childElements(row).length));
  return (
    <ScrollView horizontal style={styles.table} contentContainerStyle={styles.wide}>
      <View role="table" style={{ flex: 1, minWidth: columns * NARROWEST_COLUMN }}>
        {rows.map((row, index) => (
          <View key={index} role="row" style={styles.row}>
            {row.name === 'tr' ? (
              childElements(row).map((cell, column) => (
                <Cell key={column} node={cell} text={text} />
              ))
            ) : (
              <Cell node={row} text={text} />
            )}
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

/** For texts that may have no frame to lay out a table. */
export const parseTable = (props: ElementProps) => <Table {...props} />;

/**
 * The minWidth of 0 lets a cell shrink below its content; without it a long word could widen its
 * column in one row and not in the next.
 */
const styles = StyleSheet.create({
  table: { width: '100%', marginTop: 8, marginBottom: 16 },
  wide: { minWidth: '100%' },
  row: { flexDirection: 'row', borderBottomWidth: 1, borderColor: Palette.LIGHTGRAY3 },
  cell: { padding: 4, minWidth: 0 },
  head: { backgroundColor: Palette.LIGHTGRAY1 },
});
