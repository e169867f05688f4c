import render from 'dom-serializer';
import { Element, isTag, isText, Text, type ChildNode } from 'domhandler';
import { isOwnServer } from '../../app/requests/ownServers';
import { parseTree } from './parseTree';
import { linkAddress, pictureAddress, webAddress } from './safeAddress';

export type SafetyOptions = {
  /**
   * Frames, sounds, films and pictures of any server. Never for texts of other users: what loads
   * by itself tells its server who reads.
   */
  byOrganiser?: boolean;
};

const words = (text: string) => new Set(text.split(' '));

/** Kept with their attributes below; any other element leaves only its content. */
const KEPT = words(
  'a abbr address article aside b bdi bdo big blockquote br caption center cite code col colgroup ' +
    'dd del dfn div dl dt em figcaption figure font footer h1 h2 h3 h4 h5 h6 header hr i img ins ' +
    'kbd li main mark nav ol p pre q s samp section small span strike strong sub sup table tbody ' +
    'td tfoot th thead time tr tt u ul var wbr',
);
const FRAMES = words('iframe video audio source');

/** Gone with their content: it is no text, or a browser reads it by rules of its own. */
const DROPPED = words(
  'script style template noembed noframes xmp plaintext svg math object embed applet iframe ' +
    'video audio source frame frameset title base link meta textarea select option input canvas',
);

export const isElementName = (name: string): boolean =>
  KEPT.has(name) || FRAMES.has(name) || DROPPED.has(name);

const ATTRIBUTES = words(
  'align alt bgcolor border cellpadding cellspacing colspan color controls dir height lang rowspan ' +
    'size span start style title type valign width',
);

/** Attributes that name an address, and what each may name. */
const ADDRESSES = new Map([
  ['a href', linkAddress],
  ['img src', pictureAddress],
  ['iframe src', webAddress],
  ['video src', webAddress],
  ['video poster', webAddress],
  ['audio src', webAddress],
  ['source src', webAddress],
]);

function safeAttributes({ name, attribs }: Element): Record<string, string> {
  const kept: Record<string, string> = {};
  for (const [attribute, value] of Object.entries(attribs)) {
    const address = ADDRESSES.get(`${name} ${attribute}`)?.(value);
    if (address) kept[attribute] = address;
    else if (ATTRIBUTES.has(attribute)) kept[attribute] = value;
  }
  // Sanitised when the frame's own document is made.
  if (name === 'iframe' && !kept.src && attribs.srcdoc) kept.srcdoc = attribs.srcdoc;
  return kept;
}

/** A picture that may not load by itself: the reader decides. */
function pictureLink({ src = '', alt }: Record<string, string>): ChildNode[] {
  return [new Element('a', { href: src }, [new Text(alt || src)])];
}

const loadsByItself = (address = '') => /^https?:/i.test(address) && !isOwnServer(address);

function safeNodes(nodes: ChildNode[], options: SafetyOptions): ChildNode[] {
  return nodes.flatMap((node) => {
    if (isText(node)) return [node];
    if (!isTag(node)) return [];
    const allowed = KEPT.has(node.name) || (options.byOrganiser && FRAMES.has(node.name));
    if (!allowed && DROPPED.has(node.name)) return [];
    const children = node.name === 'iframe' ? [] : safeNodes(node.children, options);
    if (!allowed) return children;
    const attributes = safeAttributes(node);
    if (!options.byOrganiser && node.name === 'img' && loadsByItself(attributes.src))
      return pictureLink(attributes);
    const isEmpty = node.name === 'iframe' && !attributes.src && !attributes.srcdoc;
    return isEmpty ? [] : [new Element(node.name, attributes, children)];
  });
}

/** Sets what the tree's own rules read: parents and neighbours. */
function connect(nodes: ChildNode[], parent: Element | null = null): ChildNode[] {
  nodes.forEach((node, index) => {
    node.parent = parent;
    node.prev = nodes[index - 1] ?? null;
    node.next = nodes[index + 1] ?? null;
    if (isTag(node)) connect(node.children, node);
  });
  return nodes;
}

/** The text's tree without anything that runs, opens by itself or styles the page around it. */
export const parseSafely = (html: string, options: SafetyOptions = {}): ChildNode[] =>
  connect(safeNodes(parseTree(html), options));

/** Every mark of the content comes out escaped, so that a browser reads the same tree. */
export const toHtml = (nodes: ChildNode[]) => render(nodes, { encodeEntities: 'utf8' });

export const sanitize = (html: string, options?: SafetyOptions) =>
  toHtml(parseSafely(html, options));
