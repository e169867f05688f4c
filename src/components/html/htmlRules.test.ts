/*
 * Checks the rules that turn an author's markup into what the app draws: the look of an element in
 * its place, the passes over the raw HTML, links that travel through a page, heights reported by a
 * frame, and typed text. Looks are tested through the same two steps that styleOf takes, first the
 * rules of the place and then the reading of the style, but without the tag styles. Several cases
 * feed in very long input and limit the processor time, because a slow pattern would still give
 * the right result.
 */
import { isTag, type Element } from 'domhandler';
import { cpuTime } from '../../app/testing/cpuTime';
import { heightFrom, originalLink, safeContent } from './contentDocument';
import { readStyle } from './inlineStyle';
import { defaultAlterNode } from './nodeRules';
import {
  removeCustomLineHeight,
  removeEmptyParagraphs,
  replaceTablesWithIframes,
} from './prePasses';
import { parseSafely } from './sanitize';
import { htmlOfTyped } from './typedText';

/** The look of the element with the title "x". */
function boxOf(html: string): Record<string, unknown> {
  // Searches depth first: a subtree without the title yields undefined, and the first hit in the
  // order of the text wins.
  const find = (nodes: ReturnType<typeof parseSafely>): Element | undefined =>
    nodes
      .filter(isTag)
      .map((node) => (node.attribs.title === 'x' ? node : find(node.children)))
      .find(Boolean);
  // The organiser's option keeps the picture from another server in the tree; otherwise the
  // centred picture would arrive as a link and its alignment would not be set.
  const { text, box } = readStyle(
    defaultAlterNode(find(parseSafely(html, { byOrganiser: true }))!),
  );
  return { ...text, ...box };
}

// An undefined in the third column demands that the property is absent. Letters of 24 do not fit
// the paragraph's line height of 20, so the line grows to 24 * 1.43 = 34.32, rounded to 34.
// Letters of size 0 become 1 and keep the 20.
test.each([
  [
    'a heading after a paragraph',
    '<p>a</p><h2 title="x">b</h2>',
    { paddingTop: undefined, lineHeight: 24 },
  ],
  [
    'a heading after a heading',
    '<h1>a</h1><h2 title="x">b</h2>',
    { paddingTop: 8, marginBottom: 2 },
  ],
  [
    'a heading after a line break',
    '<p>a</p>\n<h1 title="x">b</h1>',
    { paddingTop: 8, lineHeight: 28 },
  ],
  ['a paragraph before another', '<p title="x">a</p><p>b</p>', { marginBottom: 8 }],
  ['a paragraph at the end', '<p title="x">a</p>', { marginBottom: undefined, lineHeight: 20 }],
  [
    'a centred picture',
    '<p title="x" style="text-align: center"><b><img src="https://a.example/b.png"></b></p>',
    { justifyContent: 'center', alignItems: 'center' },
  ],
  [
    'centred letters',
    '<p title="x" style="text-align: center">a</p>',
    { justifyContent: undefined },
  ],
  [
    'letters of the author',
    '<p title="x" style="font-size: 24px">a</p>',
    { fontSize: 24, lineHeight: 34 },
  ],
  // Phones end the app over letters without a size.
  [
    'letters that an author hides',
    '<p title="x" style="font-size: 0">a</p>',
    { fontSize: 1, lineHeight: 20 },
  ],
])('%s', (_, html, look) => {
  const box = boxOf(html);
  // Compares just the properties that the case names, so a rule may add others without breaking
  // it.
  expect(Object.fromEntries(Object.keys(look).map((name) => [name, box[name]]))).toEqual(look);
});

test('a style keeps to its own place on the screen', () => {
  // The margin unfolds into four sides: -200px fails for top and bottom, 4px stays for right and
  // left. Position, layer, height and font family are in neither table, and a url is no colour.
  const style =
    'position: fixed; top: 0; z-index: 9; margin: -200px 4px; height: 9000px; constructor: x; ' +
    'background: url(https://evil.example); color: #036 !important; font-family: x; width: 50%';
  expect(readStyle(style)).toEqual({
    text: { color: '#036' },
    box: { marginRight: 4, marginLeft: 4, width: '50%' },
  });
});

test('a number of 100 kB is read at once, and means nothing', () => {
  const number = '9'.repeat(100_000);
  // The three long declarations exceed the limit of 200 characters and are dropped before a
  // pattern sees them; the padding after them must still be read.
  const style = `width: ${number}x; color: rgb(${number}; margin: ${number}px; padding: 8px`;
  expect(cpuTime(() => readStyle(style))).toBeLessThan(200);
  expect(readStyle(style)).toEqual({
    text: {},
    box: { paddingTop: 8, paddingRight: 8, paddingBottom: 8, paddingLeft: 8 },
  });
});

test('what editors leave behind goes, and nothing beside it', () => {
  // Tags match in either case. A paragraph with a blank in it is not empty, and the pass knows the
  // break as <br> but not as <br/>, so both of these stay.
  expect(removeEmptyParagraphs('<p>a<BR></p><P></P><p> </p><p>b<br/></p>')).toBe(
    '<p>a</p><p> </p><p>b<br/></p>',
  );
  // The cut ends before the semicolon, which therefore remains in the first style.
  expect(
    removeCustomLineHeight('<p style="line-height:1.2;color:red">a</p><p style="line-height: 3">b'),
  ).toBe('<p style=";color:red">a</p><p style="">b');
  const advice = '<p>Use line-height:1.5 in CSS.</p>';
  expect(removeCustomLineHeight(advice)).toBe(advice);
});

test('a table arrives in its frame as it was written', () => {
  // The inner table must not end the frame: depth rises to 2, falls to 1 at the inner closing tag,
  // and reaches 0 at the outer one. Quotes and ampersands are escaped for the attribute, and the
  // parser turns them back.
  const table =
    '<TABLE title="a">\r\n<tr><td>"1" &lt; 2 <table><tr><td>b</td></tr></table></td></tr></TABLE>';
  const [before, frame, after] = parseSafely(replaceTablesWithIframes(`a${table}b`), {
    byOrganiser: true,
  });
  expect((frame as Element).attribs.srcdoc).toBe(table);
  expect([before, after]).toMatchObject([{ data: 'a' }, { data: 'b' }]);
});

test.each(['qz://Map', 'qz://object?objectId=AbC', 'qz://My page/Über?x=1&y=%20'])(
  'the link %s comes back from a page as it was written',
  async (link) => {
    const html = await safeContent(`<a href="${link.replace('&', '&amp;')}">x</a>`);
    // Passing the address through URL changes it as a browser would, for instance by writing a
    // blank as %20. Capitals, blanks and the author's own %20 must all survive that.
    const address = /href="(.*?)"/.exec(html)![1]!;
    expect(originalLink(new URL(address).href)).toBe(link);
  },
);

test('links in the older form are understood too', () => {
  expect(originalLink('https://qz_internal_linkobject/?objectId=AbC')).toBe(
    'qz://object?objectId=AbC',
  );
  expect(originalLink('https://qz_internal_linkmy-programme/')).toBe('qz://my-programme');
  expect(originalLink('https://example.org/')).toBe('https://example.org/');
});

// Number('') is 0 and Number('Infinity') is above 0, so neither a bare conversion nor a bare
// comparison would turn these messages away.
test.each(['', 'x', 'NaN', 'Infinity', '-5', '0', '{"height":5}'])(
  '"%s" is no height',
  (message) => {
    expect(heightFrom(message)).toBeUndefined();
  },
);

// Where the expected text is undefined, the default parameter puts the typed text in its place:
// such a text must come back unchanged.
test.each([
  ['depth<width', 'depth&lt;width'],
  ['if a <b and c> d\r\n\n& so on', 'if a &lt;b and c> d<br><br>&amp; so on'],
  ['<jo@example.org> and <br', '&lt;jo@example.org> and &lt;br'],
  ['<P>Reeds &amp; rushes</P>\n', '<P>Reeds &amp; rushes</P>\n'],
  ['one<br/>two <a href="https://example.org">three</a>', undefined],
])('what a member has typed stays as it is, unless it is HTML: %s', (typed, html = typed) => {
  expect(htmlOfTyped(typed)).toBe(html);
});

test('long texts of brackets take no time', () => {
  // Each text opens brackets, quotes or blanks that nothing closes. A pattern that searched on to
  // the end from every start would need billions of steps for 100,000 of them.
  const texts = ['<b a=1 ', '<b ', '<', '<b a="'].map((part) => part.repeat(100_000));
  texts.push(`<b${' '.repeat(100_000)}`);
  expect(cpuTime(() => texts.forEach(htmlOfTyped))).toBeLessThan(1000);
});
