/** What the app can ask of the editor page; the values name it on the wire. */
export const actions = {
  setBold: 'bold',
  setItalic: 'italic',
  setUnderline: 'underline',
  setSubscript: 'subscript',
  setSuperscript: 'superscript',
  setStrikethrough: 'strikeThrough',
  setHR: 'horizontalRule',
  setIndent: 'indent',
  setOutdent: 'outdent',
  alignLeft: 'justifyLeft',
  alignCenter: 'justifyCenter',
  alignRight: 'justifyRight',
  alignFull: 'justifyFull',
  insertBulletsList: 'unorderedList',
  insertOrderedList: 'orderedList',
  heading1: 'h1',
  heading2: 'h2',
  heading3: 'h3',
  heading4: 'h4',
  heading5: 'h5',
  heading6: 'h6',
  enableOnChange: 'ENABLE_ON_CHANGE',
  toggleTitle: 'TOGGLE_TITLE',
  hideTitle: 'HIDE_TITLE',
  showTitle: 'SHOW_TITLE',
  blurTitleEditor: 'BLUR_TITLE_EDITOR',
  blurContentEditor: 'BLUR_CONTENT_EDITOR',
  focusTitle: 'FOCUS_TITLE',
  focusContent: 'FOCUS_CONTENT',
  setParagraph: 'SET_PARAGRAPH',
  removeFormat: 'REMOVE_FORMAT',
  setTitleFocusHandler: 'SET_TITLE_FOCUS_HANDLER',
  setContentFocusHandler: 'SET_CONTENT_FOCUS_HANDLER',
  prepareInsert: 'PREPARE_INSERT',
  restoreSelection: 'RESTORE_SELECTION',
  init: 'ZSSS_INIT',
  setTitleHtml: 'SET_TITLE_HTML',
  setContentHtml: 'SET_CONTENT_HTML',
  setTitlePlaceholder: 'SET_TITLE_PLACEHOLDER',
  setContentPlaceholder: 'SET_CONTENT_PLACEHOLDER',
  setCustomCSS: 'SET_CUSTOM_CSS',
  setTextColor: 'SET_TEXT_COLOR',
  setBackgroundColor: 'SET_BACKGROUND_COLOR',
  setEditorHeight: 'SET_EDITOR_HEIGHT',
  setFooterHeight: 'SET_FOOTER_HEIGHT',
  setPlatform: 'SET_PLATFORM',
  insertLink: 'INST_LINK',
  updateLink: 'UPDATE_LINK',
  insertImage: 'INST_IMAGE',
  getTitleHtml: 'GET_TITLE_HTML',
  getTitleText: 'GET_TITLE_TEXT',
  getContentHtml: 'GET_CONTENT_HTML',
  getSelectedText: 'GET_SELECTED_TEXT',
  hideKeyboard: 'HIDE_KEYBOARD',
  showKeyboard: 'SHOW_KEYBOARD',
  setFormatSize: 'SET_FORMAT',
} as const;

/** What the page tells the app. */
export const messages = {
  ZSS_INITIALIZED: 'ZSS_INITIALIZED',
  TITLE_HTML_RESPONSE: 'TITLE_HTML_RESPONSE',
  TITLE_TEXT_RESPONSE: 'TITLE_TEXT_RESPONSE',
  CONTENT_HTML_RESPONSE: 'CONTENT_HTML_RESPONSE',
  SELECTED_TEXT_RESPONSE: 'SELECTED_TEXT_RESPONSE',
  LINK_TOUCHED: 'LINK_TOUCHED',
  SCROLL: 'SCROLL',
  TITLE_FOCUSED: 'TITLE_FOCUSED',
  CONTENT_FOCUSED: 'CONTENT_FOCUSED',
  SELECTION_CHANGE: 'SELECTION_CHANGE',
  CONTENT_CHANGE: 'CONTENT_CHANGE',
  SELECTED_TEXT_CHANGED: 'SELECTED_TEXT_CHANGED',
  LOG: 'LOG',
} as const;

/**
 * `type` is a wire value. What `data` must be depends on it: one text or number for the types in
 * `withText`, `{ url, title }` for links, an attributes object for pictures. For other types it is
 * ignored.
 */
export type EditorAction = { type: string; data?: unknown };

/** Functions of the page whose names don't follow from the wire type. */
const pageFunctions: Partial<Record<string, string>> = {
  [actions.removeFormat]: 'removeFormating',
  [actions.restoreSelection]: 'restorerange',
  [actions.init]: 'init',
  [actions.setTitleHtml]: 'setTitleHTML',
  [actions.setContentHtml]: 'setContentHTML',
  [actions.setCustomCSS]: 'setCustomCSS',
  [actions.insertLink]: 'insertLink',
  [actions.insertImage]: 'insertImage',
};

/** What the page reads for a question, and the message with which it answers. */
export const answers: Partial<Record<string, [read: string, message: string]>> = {
  [actions.getTitleHtml]: ['zss_editor.getTitleHTML()', messages.TITLE_HTML_RESPONSE],
  [actions.getTitleText]: ['zss_editor.getTitleText()', messages.TITLE_TEXT_RESPONSE],
  [actions.getContentHtml]: ['zss_editor.getContentHTML()', messages.CONTENT_HTML_RESPONSE],
  [actions.getSelectedText]: ['String(document.getSelection())', messages.SELECTED_TEXT_RESPONSE],
};

/**
 * Known types for which the page has no function. `handleAction` returns undefined for them, so
 * sending one runs nothing.
 */
const withoutScript: string[] = [actions.hideKeyboard, actions.showKeyboard, actions.setFormatSize];
/**
 * Types whose `data` becomes the single argument of the page function. A new action that carries a
 * text must be added here, or its function is called without arguments.
 */
const withText: string[] = [
  actions.setTitleHtml,
  actions.setContentHtml,
  actions.setTitlePlaceholder,
  actions.setContentPlaceholder,
  actions.setCustomCSS,
  actions.setTextColor,
  actions.setBackgroundColor,
  actions.setEditorHeight,
  actions.setFooterHeight,
  actions.setPlatform,
];

/** "bold" calls `setBold`, "SET_EDITOR_HEIGHT" calls `setEditorHeight`. */
function pageFunction(type: string): string {
  // The exceptions go first, since the rules below would miss them: "INST_LINK" would give
  // `instLink` and "SET_TITLE_HTML" would give `setTitleHtml`, and the page has neither.
  const named = pageFunctions[type];
  if (named) return named;
  // A type with a small letter in it is a format: "strikeThrough" becomes `setStrikeThrough`.
  // Headings don't come here, as `handleAction` names their function itself.
  if (type !== type.toUpperCase()) return `set${type[0]!.toUpperCase()}${type.slice(1)}`;
  // "BLUR_TITLE_EDITOR" is lowered to "blur_title_editor", then each underscore and the letter
  // after it become one capital: `blurTitleEditor`.
  return type.toLowerCase().replace(/_(.)/g, (_, letter: string) => letter.toUpperCase());
}

/**
 * Marks that need another letter after the backslash. Quotes, slashes and backslashes are not
 * listed, because `literal` just puts a backslash before them. A line break treated that way would
 * be a line continuation in JavaScript and vanish from the text. Inside the brackets of that
 * pattern `\b` is the backspace character, not a word boundary.
 */
const SHORT: Record<string, string> = {
  '\b': '\\b',
  '\f': '\\f',
  '\n': '\\n',
  '\r': '\\r',
  '\t': '\\t',
  // Older web views end a line of script at these two.
  '\u2028': '\\u2028',
  '\u2029': '\\u2029',
};

/** A slash is escaped too: "</script>" would end the script that carries it. */
const literal = (value: unknown) =>
  `"${String(value ?? '').replace(/[\\"'/\b\f\n\r\t\u2028\u2029]/g, (mark) => SHORT[mark] ?? `\\${mark}`)}"`;

/**
 * Values before quoting. `literal` turns each one into a string, so the page receives the number
 * 300 as "300" and a missing value as an empty text.
 */
function argumentsOf({ type, data }: EditorAction): unknown[] {
  // The six headings share `setHeading`, which reads the level from the wire type itself.
  if (/^h[1-6]$/.test(type)) return [type];
  if (withText.includes(type)) return [data];
  // An object would turn into "[object Object]" in `literal`, so it travels as JSON and the page
  // parses it again.
  if (type === actions.insertImage) return [JSON.stringify(data ?? {})];
  if (type !== actions.insertLink && type !== actions.updateLink) return [];
  // The order, url before title, must match the parameters of `insertLink` and `updateLink` in the
  // page.
  const { url, title } = (data ?? {}) as { url?: string; title?: string };
  return [url, title];
}

/**
 * The function name is written into the script without quotes, so only types found in this set get
 * as far as `pageFunction`.
 */
const known = new Set<string>(Object.values(actions));

/** The script that makes the editor page do it; nothing for what the page has no part in. */
export function handleAction(action: EditorAction): string | undefined {
  const { type } = action;
  if (!known.has(type) || withoutScript.includes(type)) return undefined;
  // Questions call no function by wire type. The script reads the value and posts it back at once:
  // "GET_TITLE_TEXT" leads to a "TITLE_TEXT_RESPONSE" message with the text as its data.
  const answer = answers[type];
  if (answer) {
    const [read, message] = answer;
    return `window.ReactNativeWebView.postMessage(JSON.stringify({ type: "${message}", data: ${read} }));`;
  }
  const name = /^h[1-6]$/.test(type) ? 'setHeading' : pageFunction(type);
  // For "INST_LINK" with the url `a/b` and the title `It's` the script is
  // `zss_editor.insertLink("a\/b", "It\'s");`.
  return `zss_editor.${name}(${argumentsOf(action).map(literal).join(', ')});`;
}
