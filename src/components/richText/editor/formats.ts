/*
 * Reads from the content editor what the toolbar and the link dialog need, and moves blocks
 * sideways. The names it reports are wire values, so the toolbar can compare them with its buttons
 * as they are.
 */
import type { Editor } from '@tiptap/core';

/** What is on at the cursor, by the names that the toolbar's buttons have. */
const formats: Record<string, [name: string, attributes?: Record<string, unknown>]> = {
  bold: ['bold'],
  italic: ['italic'],
  underline: ['underline'],
  strikeThrough: ['strike'],
  subscript: ['subscript'],
  superscript: ['superscript'],
  unorderedList: ['bulletList'],
  orderedList: ['orderedList'],
  h1: ['heading', { level: 1 }],
  h2: ['heading', { level: 2 }],
  h3: ['heading', { level: 3 }],
  h4: ['heading', { level: 4 }],
  h5: ['heading', { level: 5 }],
  h6: ['heading', { level: 6 }],
};

/**
 * Left is missing because it is stored as null; `activeFormats` falls back to "justifyLeft" when
 * none of these is on.
 */
const sides: Record<string, string> = {
  justifyCenter: 'center',
  justifyRight: 'right',
  justifyFull: 'justify',
};

export function activeFormats(editor: Editor): string[] {
  const on = Object.entries(formats).filter(([, format]) => editor.isActive(...format));
  const side = Object.keys(sides).find((name) => editor.isActive({ align: sides[name] }));
  return [...on.map(([name]) => name), side ?? 'justifyLeft'];
}

/** Selects the whole link under a tap, so that a change replaces it. */
export function linkAt(editor: Editor, target: EventTarget | null, position: number) {
  const element = target instanceof Element && target.closest('a');
  if (!element) return undefined;
  // The app stores the selection before it opens the dialog, so the link must be selected by the
  // time the tap is reported.
  editor.chain().setTextSelection(position).extendMarkRange('link').run();
  return { title: element.textContent ?? '', url: element.getAttribute('href') ?? '' };
}

const WIDEST_INDENT = 6;

export function shiftBlock(editor: Editor, by: number): boolean {
  const { parent } = editor.state.selection.$from;
  // Stays between 0 and 6: one step out from 0 remains 0, and one step in from 6 remains 6, which
  // is 240px.
  const indent = Math.min(WIDEST_INDENT, Math.max(0, (parent.attrs.indent ?? 0) + by));
  return editor.commands.updateAttributes(parent.type.name, { indent });
}
