/**
 * Builds, writes and reads small XML trees in which a child is an element or a piece of plain
 * text. Trees hold their text unescaped: `toText` escapes it on the way out and `parseXml`
 * unescapes it on the way in, sharing one entity table. The reader goes token by token and keeps
 * the elements not yet closed on a stack. An `xmlns` stays an ordinary attribute, and no child
 * inherits it.
 */
export type Xml = { name: string; attrs: Record<string, string>; children: (Xml | string)[] };

export const xml = (
  name: string,
  attrs: Record<string, string | undefined> = {},
  ...children: (Xml | string | undefined)[]
): Xml => ({
  name,
  attrs: Object.fromEntries(Object.entries(attrs).filter(([, value]) => value !== undefined)) as {
    [name: string]: string;
  },
  children: children.filter((child) => child !== undefined),
});

const ENTITIES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" };

const escape = (text: string) =>
  text.replace(/[&<>"']/g, (sign) => {
    const [name] = Object.entries(ENTITIES).find(([, value]) => value === sign)!;
    return `&${name};`;
  });

function unescape(text: string): string {
  // The last alternative catches an `&` that starts no reference, so that it throws instead of
  // passing as text. `&#65;` and `&#x41;` both give "A".
  return text.replace(/&(?:(\w+)|#(\d+)|#x([\da-f]+));|&/gi, (whole, name, decimal, hex) => {
    const plain = name ? ENTITIES[name] : undefined;
    if (plain) return plain;
    if (whole === '&' || name) throw new Error(`A bare "&" or an unknown entity: ${whole}`);
    return String.fromCodePoint(decimal ? Number(decimal) : parseInt(hex, 16));
  });
}

/** The archive's readers ask for single quotes. */
export function toText({ name, attrs, children }: Xml, quote = '"'): string {
  const open = Object.entries(attrs).map(
    ([key, value]) => ` ${key}=${quote}${escape(value)}${quote}`,
  );
  const inner = children.map((child) =>
    typeof child === 'string' ? escape(child) : toText(child, quote),
  );
  const start = `<${name}${open.join('')}`;
  return inner.length > 0 ? `${start}>${inner.join('')}</${name}>` : `${start}/>`;
}

/**
 * Sticky, so each match must begin where the last one ended. Comments, CDATA and declarations fit
 * neither branch and make `parseXml` throw.
 */
const TOKEN = /<(\/?)([\w:.-]+)((?:\s+[\w:.-]+\s*=\s*(?:"[^"<]*"|'[^'<]*'))*)\s*(\/?)>|([^<]+)/y;
const ATTRIBUTE = /([\w:.-]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g;
const NO_CHARACTER = /[^\t\n\r\u{20}-\u{D7FF}\u{E000}-\u{FFFD}\u{10000}-\u{10FFFF}]/u;

const readAttributes = (text: string) =>
  Object.fromEntries(
    [...text.matchAll(ATTRIBUTE)].map(([, name, one, other]) => [name, unescape(one ?? other)]),
  );

/** Reads exactly one element. Anything that is not well formed throws. */
export function parseXml(text: string): Xml {
  if (NO_CHARACTER.test(text)) throw new Error('A character that XML forbids');
  const root = xml('');
  const open = [root];
  // The expression is shared, and a parse that threw may have left its position in mid-text.
  TOKEN.lastIndex = 0;
  while (TOKEN.lastIndex < text.length) {
    // Kept for the message, because a failed match sets `lastIndex` back to 0.
    const at = TOKEN.lastIndex;
    const match = TOKEN.exec(text);
    if (!match) throw new Error(`No XML: ${text.slice(at, at + 40)}`);
    const [, end, name, attributes, isEmpty, words] = match;
    const parent = open.at(-1)!;
    if (words !== undefined) {
      parent.children.push(unescape(words));
    } else if (end) {
      // The root's empty name equals no tag's name, so a stray end tag throws here and the stack
      // never runs empty.
      if (open.pop()!.name !== name || open.length === 0)
        throw new Error(`Unexpected end of ${name}`);
    } else {
      const element = xml(name, readAttributes(attributes));
      parent.children.push(element);
      if (!isEmpty) open.push(element);
    }
  }
  const [element, ...more] = root.children;
  // More than the root on the stack means an unclosed element. Text beside the element counts as
  // well, so even a newline after it throws.
  if (open.length > 1 || more.length > 0 || typeof element !== 'object')
    throw new Error('Not one whole element');
  return element;
}

/** The child of that name and namespace. */
export const childOf = (element: Xml, name: string, xmlns?: string): Xml | undefined =>
  element.children.find(
    (child): child is Xml =>
      typeof child === 'object' && child.name === name && (!xmlns || child.attrs.xmlns === xmlns),
  );

export const textOf = (element: Xml | undefined): string =>
  (element?.children ?? []).filter((child) => typeof child === 'string').join('');
