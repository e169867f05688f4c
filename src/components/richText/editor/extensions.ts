/*
 * Defines what a content text and a title may hold, as two lists of Tiptap extensions. The content
 * list takes the starter kit and adds pictures, lowered and raised letters, colours, and the side
 * and indent of blocks. The title list swaps the document node for one with a single paragraph and
 * turns off the block features of the kit. `formats.ts` and `page.ts` refer to these marks and
 * attributes by name, so a rename has to be made there too.
 */
import { Extension, Mark, Node } from '@tiptap/core';
import Image from '@tiptap/extension-image';
import StarterKit from '@tiptap/starter-kit';

const letterPosition = (name: string, tag: string) =>
  Mark.create({
    name,
    parseHTML: () => [{ tag }],
    // The 0 is the place where ProseMirror puts the marked text.
    renderHTML: () => [tag, 0],
  });

/**
 * Colons and semicolons are not admitted, so a value can't begin a second declaration: `rgb(1, 2,
 * 3)` passes, while `red; top: 0` is left out of the style.
 */
const isColor = (value: string) => /^[#\w\s(),.%/-]*$/.test(value);
const declaration = (name: string, value?: string | null) =>
  value && isColor(value) ? `${name}: ${value}` : '';

/** The colours of letters and of what is behind them. */
const Letters = Mark.create({
  name: 'letters',
  addAttributes: () => ({
    color: {
      default: null,
      parseHTML: (element) => element.style.color || element.getAttribute('color'),
      // Writes nothing by itself, because the mark's own `renderHTML` joins both colours in one
      // style.
      renderHTML: () => ({}),
    },
    background: {
      default: null,
      parseHTML: (element) => element.style.backgroundColor || null,
      renderHTML: () => ({}),
    },
  }),
  parseHTML: () => [
    { tag: 'font[color]' },
    {
      tag: 'span',
      // `false` refuses the element, so a span without colours doesn't become a mark.
      getAttrs: ({ style }) => (style.color || style.backgroundColor ? {} : false),
    },
  ],
  renderHTML: ({ mark }) => {
    const { color, background } = mark.attrs;
    const rules = [declaration('color', color), declaration('background-color', background)];
    return ['span', { style: rules.filter(Boolean).join('; ') }, 0];
  },
});

const INDENT = 40;

/** The side and the distance of a paragraph. */
const BlockPlace = Extension.create({
  name: 'blockPlace',
  addGlobalAttributes: () => [
    {
      types: ['paragraph', 'heading'],
      attributes: {
        align: {
          default: null,
          // Left and unknown values become null, and null writes no style.
          parseHTML: (element) =>
            /^(center|right|justify)$/.exec(
              element.style.textAlign || element.getAttribute('align') || '',
            )?.[0] ?? null,
          renderHTML: ({ align }) => (align ? { style: `text-align: ${align}` } : {}),
        },
        indent: {
          default: 0,
          // Steps, not pixels: 80px is read as 2 and 50px is rounded to 1. Writing 2 gives 80px
          // again.
          parseHTML: (element) =>
            Math.round((parseInt(element.style.marginLeft, 10) || 0) / INDENT),
          renderHTML: ({ indent }) =>
            indent ? { style: `margin-left: ${indent * INDENT}px` } : {},
        },
      },
    },
  ],
});

const link = {
  openOnClick: false,
  autolink: false,
  linkOnPaste: false,
  protocols: ['qz'],
  HTMLAttributes: { target: null, rel: null },
};

export const contentExtensions = [
  StarterKit.configure({ link, trailingNode: false }),
  Image.configure({ inline: true, allowBase64: true }),
  letterPosition('subscript', 'sub'),
  letterPosition('superscript', 'sup'),
  Letters,
  BlockPlace,
];

const OneLine = Node.create({
  name: 'doc',
  topNode: true,
  content: 'paragraph',
  // Returning true marks the key as dealt with, so Enter does nothing in a title.
  addKeyboardShortcuts: () => ({ Enter: () => true }),
});

/** A title is one line of letters. */
export const titleExtensions = [
  OneLine,
  StarterKit.configure({
    blockquote: false,
    bulletList: false,
    codeBlock: false,
    document: false,
    hardBreak: false,
    heading: false,
    horizontalRule: false,
    link: false,
    listItem: false,
    listKeymap: false,
    orderedList: false,
    trailingNode: false,
  }),
];
