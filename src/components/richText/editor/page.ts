// The page in which texts are edited. It is built into one HTML text and runs in a web view.
import { Editor } from '@tiptap/core';
import { contentExtensions, titleExtensions } from './extensions';
import { activeFormats, linkAt, shiftBlock } from './formats';
import { withoutFieldNames } from './withoutFieldNames';

/**
 * The bridge carries only strings, hence the JSON in `post`.
 */
type Bridge = { postMessage(text: string): void };
const post = (type: string, data?: unknown) =>
  (window as unknown as { ReactNativeWebView: Bridge }).ReactNativeWebView.postMessage(
    JSON.stringify({ type, data }),
  );

const byId = (id: string) => document.getElementById(id)!;
const titlePlace = byId('zss_editor_title');
const contentPlace = byId('zss_editor_content');

/** The page tells of these only when the app has asked. */
const told = { changes: false, titleFocus: false, contentFocus: false };
/**
 * The text last reported. Moving a bare cursor about leaves it empty, so no message is repeated
 * for that.
 */
let selectedText = '';
/**
 * Set by the first `init`; until then `tellSelection` posts nothing.
 */
let started = false;

// Nobody writes before the app has set the texts: that would be lost.
const title = new Editor({
  element: titlePlace,
  editable: false,
  extensions: titleExtensions,
  editorProps: { transformPastedHTML: withoutFieldNames },
  onFocus: () => told.titleFocus && post('TITLE_FOCUSED'),
  onTransaction: ({ editor }) => titlePlace.classList.toggle('empty', editor.isEmpty),
});

const content = new Editor({
  element: contentPlace,
  editable: false,
  extensions: contentExtensions,
  onFocus: () => told.contentFocus && post('CONTENT_FOCUSED'),
  onUpdate: () => told.changes && post('CONTENT_CHANGE', { content: getContentHTML() }),
  onTransaction: tellSelection,
  editorProps: {
    transformPastedHTML: withoutFieldNames,
    handleClick: (_view, position, event) => {
      const link = linkAt(content, event.target, position);
      if (link) post('LINK_TOUCHED', link);
      // True tells ProseMirror that the tap has been dealt with; beside a link it goes on as
      // usual.
      return !!link;
    },
  },
});

/**
 * Runs on each transaction of the content, so it follows cursor moves as well as changes of the
 * text.
 */
function tellSelection() {
  contentPlace.classList.toggle('empty', content.isEmpty);
  if (!started) return;
  post('SELECTION_CHANGE', { items: activeFormats(content) });
  const { from, to } = content.state.selection;
  // Blocks are joined by a line break: a selection over the paragraphs "ab" and "cd" is reported
  // as two lines.
  const text = content.state.doc.textBetween(from, to, '\n');
  if (text !== selectedText) post('SELECTED_TEXT_CHANGED', text);
  selectedText = text;
}

/**
 * An empty editor still holds a paragraph and would answer `<p></p>`; the app gets an empty text
 * instead.
 */
const getContentHTML = () => (content.isEmpty ? '' : content.getHTML());

/** What the app sets is the beginning: undoing ends there. */
function setHtml(editor: Editor, html: string) {
  editor
    .chain()
    .setMeta('addToHistory', false)
    .setContent(withoutFieldNames(html), { parseOptions: { preserveWhitespace: true } })
    .run();
  // Editing opens only now that the text is in place. The `false` keeps Tiptap from emitting an
  // update for this switch, which would otherwise be reported as a change of content.
  editor.setEditable(true, false);
}

/**
 * Starts a chain that first returns the focus to the content. Nothing takes effect until `run()`,
 * whose result says whether the commands could be applied.
 */
const format = () => content.chain().focus();
/**
 * Updates both block types, since a selection may span paragraphs and headings. Null stands for
 * left.
 */
const align = (side: string | null) =>
  format()
    .updateAttributes('paragraph', { align: side })
    .updateAttributes('heading', { align: side })
    .run();

/**
 * Positions in the content, stored by `prepareInsert` and used by `writeLink` and `restorerange`.
 */
let range = { from: 0, to: 0 };

/**
 * Replaces whatever lies in `range`, so `prepareInsert` must have run for the right place. With an
 * empty text the url itself becomes the visible text.
 */
function writeLink(url: string, text: string) {
  // The new text keeps the marks found at the start of the range, so a bold link stays bold. The
  // old link mark is taken out to make room for the new one.
  const marks = [...(content.state.doc.nodeAt(range.from)?.marks ?? [])]
    .filter((mark) => mark.type.name !== 'link')
    .map((mark) => mark.toJSON());
  const link = { type: 'link', attrs: { href: url } };
  format()
    .insertContentAt(range, { type: 'text', text: text || url, marks: [...marks, link] })
    .run();
}

/**
 * Heights arrive as text: "120" gives "120px", while "0", an empty text or a word gives an empty
 * value, which removes the inline style.
 */
const points = (height: string) => (Number(height) > 0 ? `${Number(height)}px` : '');

/**
 * The label goes on the editable element that Tiptap has put into the place. An empty placeholder
 * still leaves a name for screen readers.
 */
function placeholder(place: HTMLElement, text: string) {
  place.dataset.placeholder = text;
  place.firstElementChild?.setAttribute(
    'aria-label',
    text || (place === titlePlace ? 'Title' : 'Text'),
  );
}

/**
 * The functions that scripts from `handleAction` call. Their names must match what `pageFunction`
 * derives, and their arguments are strings.
 */
const zss_editor = {
  init() {
    // A second load event must not set a text back that the user has begun to change.
    if (!started) post('ZSS_INITIALIZED');
    started = true;
  },
  setPlatform: (name: string) => void (document.documentElement.dataset.platform = name),
  setCustomCSS: (rules: string) => void (byId('custom').textContent = rules),
  setEditorHeight: (height: string) => void (document.body.style.height = points(height)),
  setFooterHeight: (height: string) => void (contentPlace.style.paddingBottom = points(height)),

  setTitleHTML: (html: string) => setHtml(title, html),
  // The title is one paragraph, so cutting its outer tags is enough: `<p>a <em>b</em></p>` becomes
  // `a <em>b</em>`.
  getTitleHTML: () => title.getHTML().replace(/^<p>|<\/p>$/g, ''),
  getTitleText: () => title.getText(),
  setTitlePlaceholder: (text: string) => placeholder(titlePlace, text),
  setTitleFocusHandler: () => void (told.titleFocus = true),
  hideTitle: () => void (titlePlace.hidden = true),
  showTitle: () => void (titlePlace.hidden = false),
  toggleTitle: () => void (titlePlace.hidden = !titlePlace.hidden),
  focusTitle: () => void title.commands.focus(),
  blurTitleEditor: () => void title.commands.blur(),

  setContentHTML: (html: string) => setHtml(content, html),
  getContentHTML,
  setContentPlaceholder: (text: string) => placeholder(contentPlace, text),
  setContentFocusHandler: () => void (told.contentFocus = true),
  enableOnChange: () => void (told.changes = true),
  focusContent: () => void content.commands.focus(),
  blurContentEditor: () => void content.commands.blur(),

  setBold: () => format().toggleBold().run(),
  setItalic: () => format().toggleItalic().run(),
  setUnderline: () => format().toggleUnderline().run(),
  setStrikeThrough: () => format().toggleStrike().run(),
  // Takes the opposite mark off first, so that letters are not raised and lowered at once.
  setSubscript: () => format().unsetMark('superscript').toggleMark('subscript').run(),
  setSuperscript: () => format().unsetMark('subscript').toggleMark('superscript').run(),
  setHorizontalRule: () => format().setHorizontalRule().run(),
  setUnorderedList: () => format().toggleBulletList().run(),
  setOrderedList: () => format().toggleOrderedList().run(),
  // In a list the item moves one level deeper. Where that can't be done, as in a plain paragraph,
  // the chain returns false and the block's margin grows by a step instead.
  setIndent: () => format().sinkListItem('listItem').run() || shiftBlock(content, 1),
  setOutdent: () => format().liftListItem('listItem').run() || shiftBlock(content, -1),
  setJustifyLeft: () => align(null),
  setJustifyCenter: () => align('center'),
  setJustifyRight: () => align('right'),
  setJustifyFull: () => align('justify'),
  // "h2" gives level 2. Since it toggles, the same heading sent again turns the block back into a
  // paragraph.
  setHeading: (tag: string) =>
    format()
      .toggleHeading({ level: Number(tag.slice(1)) as 1 | 2 | 3 | 4 | 5 | 6 })
      .run(),
  setParagraph: () => format().setParagraph().run(),
  removeFormating: () => format().unsetAllMarks().clearNodes().run(),
  // Tiptap merges the attributes into a mark that is already there, so a background survives a new
  // text colour.
  setTextColor: (color: string) => format().setMark('letters', { color }).run(),
  setBackgroundColor: (background: string) => format().setMark('letters', { background }).run(),

  /** Dialogs of the app take the focus: what they give goes where the cursor was. */
  prepareInsert() {
    const { from, to } = content.state.selection;
    range = { from, to };
  },
  restorerange: () => format().setTextSelection(range).run(),
  // Takes the selection as it is now, whereas `updateLink` relies on the range stored earlier.
  insertLink(url: string, text: string) {
    zss_editor.prepareInsert();
    writeLink(url, text);
  },
  updateLink: writeLink,
  insertImage(attributes: string) {
    format()
      .insertContent({ type: 'image', attrs: JSON.parse(attributes) })
      .run();
  },
};

// No transaction has run yet, so the class and the labels need a first value here.
for (const place of [titlePlace, contentPlace]) {
  place.classList.add('empty');
  placeholder(place, '');
}
// Scripts from the app look the object up as a global, and a constant inside a module isn't one.
Object.assign(window, { zss_editor });
