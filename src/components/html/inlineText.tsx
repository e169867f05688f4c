/*
 * Draws runs of inline nodes as strings and nested Text elements. One Flow object goes through the
 * whole run, nested elements included, and remembers whether the last drawn character was a blank.
 * Nodes must therefore be drawn once and in the order of the text, since each string depends on
 * the one before it.
 */
import { isTag, isText, type ChildNode, type Element } from 'domhandler';
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { styleOf, type HtmlSettings } from './htmlSettings';

/** One flow of letters: blanks at its start and after a blank are not drawn. */
type Flow = { afterBlank: boolean; keepsBlanks: boolean; settings: HtmlSettings };

/**
 * Folds blanks as a browser does: "a \n" followed by " b" gives "a " and then "b". Non-breaking
 * blanks are not in the pattern and stay.
 */
function letters(data: string, flow: Flow): string {
  if (flow.keepsBlanks || !data) return data;
  const text = data.replace(/[ \t\r\n\f]+/g, ' ');
  const drawn = flow.afterBlank ? text.replace(/^ /, '') : text;
  // An empty result leaves the flag alone, because the last character on the screen is still the
  // earlier blank.
  if (drawn) flow.afterBlank = drawn.endsWith(' ');
  return drawn;
}

/** Browsers follow an `href` by themselves: the app decides where a tap leads. */
const pressOf = (href: string, { onLinkPress }: HtmlSettings) => ({
  role: 'link' as const,
  href,
  onPress: (event: { preventDefault?: () => void }) => {
    event.preventDefault?.();
    onLinkPress(event, href);
  },
});

function InlineLink({ node, flow, children }: { node: Element; flow: Flow; children: ReactNode }) {
  const { href } = node.attribs;
  if (!href) return children;
  return (
    <Text style={styleOf(node, flow.settings).text} {...pressOf(href, flow.settings)}>
      {children}
    </Text>
  );
}

/**
 * A positive distance lifts the letters and a negative one lowers them, as the y axis points down.
 */
const Raised = ({ by, children }: { by: number; children: ReactNode }) => (
  <View style={{ transform: [{ translateY: -by }] }}>
    <Text style={styles.small}>{children}</Text>
  </View>
);

export const SuperscriptRenderer = (props: { children: ReactNode }) => <Raised by={4} {...props} />;
export const SubscriptRenderer = (props: { children: ReactNode }) => <Raised by={-4} {...props} />;

function drawInline(node: ChildNode, flow: Flow): ReactNode {
  if (isText(node)) return letters(node.data, flow);
  if (!isTag(node)) return null;
  if (node.name === 'br') {
    // Blanks of the source after a break would indent the new line, so the break counts as one.
    flow.afterBlank = true;
    return '\n';
  }
  // Runs before the choice of the wrapper, so every kind of element carries the flow on: "<b>a
  // </b> b" draws one blank between the letters.
  const children = drawFlow(node.children, flow);
  if (node.name === 'a') return <InlineLink {...{ node, flow, children }} />;
  if (node.name === 'sup') return <SuperscriptRenderer>{children}</SuperscriptRenderer>;
  if (node.name === 'sub') return <SubscriptRenderer>{children}</SubscriptRenderer>;
  const { text, box } = styleOf(node, flow.settings);
  // Of the box only the background is used; margins and widths have no place within a line.
  const style = { ...text, ...(box.backgroundColor && { backgroundColor: box.backgroundColor }) };
  return Object.keys(style).length ? <Text style={style}>{children}</Text> : children;
}

const drawFlow = (nodes: ChildNode[], flow: Flow): ReactNode =>
  nodes.map((node, index) => <Fragment key={index}>{drawInline(node, flow)}</Fragment>);

const isBreak = (node: ChildNode) => isTag(node) && node.name === 'br';

/** The letters of neighbouring inline nodes, to be drawn inside a `Text`. */
export function drawLetters(nodes: ChildNode[], settings: HtmlSettings, keepsBlanks = false) {
  // Breaks alone make empty lines; one at the end of letters makes none.
  if (nodes.every(isBreak)) return `${'\n'.repeat(nodes.length - 1)}\u00a0`;
  // Only one break goes, so a second one before it still counts. The list must not be empty: the
  // repeat above would get -1 and throw.
  const shown = isBreak(nodes.at(-1)!) ? nodes.slice(0, -1) : nodes;
  return drawFlow(shown, { afterBlank: true, keepsBlanks, settings });
}

const styles = StyleSheet.create({ small: { fontSize: 10, lineHeight: 12 } });
