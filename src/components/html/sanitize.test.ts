/*
 * Checks which markup survives for users and for organisers, and which addresses a tap may open.
 * Results are compared as exact strings, so an attribute or a word too many fails as surely as one
 * too few. Without the organiser's option the stricter rules for users apply. Further cases check
 * that a result stays the same when it is read again, and that very deep markup keeps its words
 * without costing much time.
 */
import { isTag, type ChildNode } from 'domhandler';
import { parseDocument } from 'htmlparser2';
import { CONFIGURATOR_URL } from '../../app/build/properties';
import { cpuTime } from '../../app/testing/cpuTime';
import { lettersOf } from './HtmlNodes';
import { linkAddress } from './safeAddress';
import { parseSafely, sanitize, toHtml } from './sanitize';

const KEPT = '<p>Hi</p>';

// An element may stay while its address goes: "x" is no address of a picture, so an empty img
// remains. In the case of the comment, "<!-->" already ends it, which makes the picture a real
// element and the later "-->" plain letters.
test.each([
  ['scripts', '<script>steal()</script><p>Hi</p>', KEPT],
  ['event attributes', '<p onclick="steal()" ONMOUSEOVER=steal()>Hi</p>', KEPT],
  ['a picture that fails', '<img src=x onerror=steal()><p>Hi</p>', '<img><p>Hi</p>'],
  ['script links', '<a href="javascript:steal()">a</a>', '<a>a</a>'],
  ['hidden script links', '<a href=" java&#10;scr&#x09;ipt:steal()">a</a>', '<a>a</a>'],
  ['document links', '<a href="data:text/html,<script>steal()</script>">a</a>', '<a>a</a>'],
  ['drawn documents', '<img src="data:image/svg+xml,<svg onload=steal()>">', '<img>'],
  ['svg', '<svg><a xlink:href="javascript:steal()"><text>x</text></a></svg><p>Hi</p>', KEPT],
  ['math', '<math><mtext><script>steal()</script></mtext></math><p>Hi</p>', KEPT],
  ['style sheets', '<style>* { display: none }</style><p>Hi</p>', KEPT],
  ['templates', '<template><script>steal()</script></template><p>Hi</p>', KEPT],
  ['another base', '<base href="https://evil.example/"><p>Hi</p>', KEPT],
  ['refreshes', '<meta http-equiv="refresh" content="0;url=https://evil.example"><p>Hi</p>', KEPT],
  ['forms', '<form action="https://evil.example"><input name="password"><p>Hi</p></form>', KEPT],
  ['frames', '<iframe srcdoc="<script>steal()</script>"></iframe><p>Hi</p>', KEPT],
  ['comments', '<!--><img src=x onerror=steal()>--><p>Hi</p>', '<img>--&gt;<p>Hi</p>'],
  ['names of built-in members', '<p constructor="x" __proto__="x">Hi</p>', KEPT],
])('a text by a user loses %s', (_, html, safe) => {
  expect(sanitize(html)).toBe(safe);
});

// The tags noscript and button go but their words remain, while the contents of title and style go
// along with the tags.
test.each([
  ['<noscript>Hi <b>Ada</b></noscript>', 'Hi <b>Ada</b>'],
  ['<button type="button">Hi</button> Ada', 'Hi Ada'],
  ['<html><head><title>x</title><style>y</style><p>Hi</p>', KEPT],
])('words stay: %s', (html, safe) => {
  expect(sanitize(html)).toBe(safe);
});

test('pictures of strange servers load by themselves in texts of organisers only', () => {
  const seen = '<img src="https://thief.example/who.gif" alt="Ada &amp; me">';
  const own = `<img src="${CONFIGURATOR_URL}/pictures/a.png">`;
  // In an address, what stands before the @ is a user name and the server comes after it.
  // Comparing just the beginning with the app's own address would let this picture through.
  const misleading = `<img src="${CONFIGURATOR_URL}@thief.example/a.png">`;
  expect(sanitize(seen, { byOrganiser: true })).toBe(seen);
  // The picture turns into a link named by its alt text, so nothing is loaded until the reader
  // taps it.
  expect(sanitize(seen)).toBe('<a href="https://thief.example/who.gif">Ada &amp; me</a>');
  expect(sanitize(own)).toBe(own);
  expect(sanitize(misleading)).not.toContain('<img');
});

test('a text of deep elements stays shallow and keeps its words in their order', () => {
  // Counts levels of elements; letters add none, and the 0 covers a list without elements.
  const depthOf = (nodes: ChildNode[]): number =>
    Math.max(0, ...nodes.filter(isTag).map(({ children }) => 1 + depthOf(children)));
  // Every closing tag is followed by a "d", so a closing tag that is matched to the wrong element
  // would show in the tree or in the order of the letters.
  const deep = parseSafely(`<p>a</p>${'<div>'.repeat(400)}b<br>c${'</div>d'.repeat(400)}<p>e</p>`);
  expect(depthOf(deep)).toBeLessThan(50);
  expect(lettersOf(deep)).toBe(`abc${'d'.repeat(400)}e`);
  // The last paragraph must lie at the top again: the tree has to count the closing tags of
  // elements that it moved up.
  expect(deep.at(-1)).toMatchObject({ name: 'p', parent: null });
  expect(cpuTime(() => parseSafely('<b>'.repeat(300_000)))).toBeLessThan(2000);
});

// Here a second parser might see other borders between elements than the first. In the first case,
// a browser that runs scripts reads noscript as raw text, so the closing tag within the title ends
// it and the picture becomes real.
test.each([
  '<noscript><p title="</noscript><img src=x onerror=steal()>">',
  '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=1 onerror=steal()&gt;">',
  '<svg></p><style><a id="</style><img src=1 onerror=steal()>">',
  '<form><math><mtext></form><form><mglyph><style></math><img src onerror=steal()>',
  '<p title="&quot;&gt;&lt;img src=x onerror=steal()&gt;">a</p>',
  '&lt;img src=x onerror=steal()&gt;',
  '<xmp><p title="</xmp><img src=x onerror=steal()>">',
])('stays as it is when it is read again: %s', (html) => {
  // The organiser's option lets pictures stay, which gives an onerror more places to survive.
  const safe = sanitize(html, { byOrganiser: true });
  // Reading and writing the result, and sanitizing it once more, must both leave it unchanged to
  // the letter.
  expect(toHtml(parseDocument(safe).children)).toBe(safe);
  expect(sanitize(safe, { byOrganiser: true })).toBe(safe);
  // The word may remain as letters in a title or a text; it must not stand inside an img tag.
  expect(safe).not.toMatch(/<img[^>]*onerror/i);
});

test('organisers may embed pages of the web and nothing else', () => {
  const frame = (address: string) =>
    sanitize(`<iframe src="${address}" onload="steal()"></iframe>`, { byOrganiser: true });
  // An address without a scheme gets https, since the app has no page of its own whose scheme it
  // could take over.
  expect(frame('//player.example/7')).toBe('<iframe src="https://player.example/7"></iframe>');
  for (const address of ['javascript:steal()', 'data:text/html,x', 'file:///etc/passwd', '/'])
    expect(frame(address)).toBe('');
});

// Blanks inside the app's own links stay as written. The anchor "#top" has no scheme, and intent
// and file are not in the list, so a tap on these opens nothing.
test.each([
  ['qz://Map of hall B', 'qz://Map of hall B'],
  ['www.example.org', 'http://www.example.org'],
  ['tel:+3212345', 'tel:+3212345'],
  ['intent://scan/#Intent;end', undefined],
  ['file:///etc/passwd', undefined],
  ['#top', undefined],
])('a tap on %s opens %s', (href, address) => {
  expect(linkAddress(href)).toBe(address);
});
