/*
 * Joins screens and the toolbar to the editor page in the web view. An operation becomes a wire
 * type with data, `handleAction` turns that into a script, and `run` executes it. Texts from the
 * page enter through `onMessage` and go to `hear`, which settles open questions and then tells the
 * listeners. Listeners and the last known content live in the closure, so each call of
 * `createEditorOperations` serves one editor of its own.
 */
import { Platform } from 'react-native';
import { actions, handleAction, messages } from './bridge';
import { createEditorRequests } from './editorRequests';

/** Operations that send the action of the same name and nothing else. */
const plain = [
  'focusTitle',
  'focusContent',
  'enableOnChange',
  'hideTitle',
  'showTitle',
  'toggleTitle',
  'blurTitleEditor',
  'blurContentEditor',
  'setBold',
  'setItalic',
  'setUnderline',
  'heading1',
  'heading2',
  'heading3',
  'heading4',
  'heading5',
  'heading6',
  'setParagraph',
  'removeFormat',
  'alignLeft',
  'alignCenter',
  'alignRight',
  'alignFull',
  'insertBulletsList',
  'insertOrderedList',
  'setSubscript',
  'setSuperscript',
  'setStrikethrough',
  'setHR',
  'setIndent',
  'setOutdent',
  'prepareInsert',
  'restoreSelection',
] as const satisfies (keyof typeof actions)[];

const withText = [
  'setBackgroundColor',
  'setTextColor',
  'setTitlePlaceholder',
  'setContentPlaceholder',
  'setCustomCSS',
] as const satisfies (keyof typeof actions)[];

/**
 * `operationsOf` returns `never`, so the casts to these two types are what give the generated
 * operations their signatures.
 */
type Plain = Record<(typeof plain)[number], () => void>;
type WithText = Record<(typeof withText)[number], (text?: string) => void>;
export type ToolbarListener = (items: string[]) => void;
export type LinkFields = { title: string; url: string };
export type ImageAttributes = { src: string; alt?: string; width?: number; height?: number };

type Surroundings = {
  run: (script: string) => void;
  /**
   * Asked anew at each use, so a height that changes later is picked up by the next
   * `setFooterHeight`.
   */
  footerHeight: () => number | undefined;
  /**
   * The title comes first here, the other way round from `insertLink` and `updateLink`.
   */
  showLinkDialog: (title?: string, url?: string) => void;
  onReady: () => void;
};

const operationsOf = <Name extends string>(
  names: readonly Name[],
  operation: (name: Name) => (text?: string) => void,
) => Object.fromEntries(names.map((name) => [name, operation(name)])) as never;

/** Everything that the editor offers to screens and to its toolbar, and what it hears from the page. */
export function createEditorOperations({
  run,
  footerHeight,
  showLinkDialog,
  onReady,
}: Surroundings) {
  // Selection, change and selected text keep lists of listeners; the two focus events have one
  // place each, where a later handler replaces the earlier one.
  const listeners = {
    selection: [] as ToolbarListener[],
    change: [] as ((content: string) => void)[],
    selectedText: [] as ((text: string) => void)[],
    titleFocus: undefined as (() => void) | undefined,
    contentFocus: undefined as (() => void) | undefined,
  };

  const _sendAction = (type: string, data?: unknown) => {
    const script = handleAction({ type, data });
    if (script) run(script);
  };
  // Takes the property name and looks up the wire value: "setBold" is sent as "bold".
  const send = (name: keyof typeof actions, data?: unknown) => _sendAction(actions[name], data);
  const requests = createEditorRequests(_sendAction);

  const hear = (type: string, data: any) => {
    requests.settle(type, data);
    if (type === messages.ZSS_INITIALIZED) onReady();
    if (type === messages.LINK_TOUCHED) {
      // Must come before the dialog, which takes the focus. The page has just selected the tapped
      // link, and the range stored now is the one that `updateLink` replaces.
      send('prepareInsert');
      showLinkDialog(data.title, data.url);
    }
    // The value is written into a script, so what isn't a number becomes 0.
    if (type === messages.SCROLL) run(`window.scrollTo(0, ${Number(data) || 0});`);
    if (type === messages.TITLE_FOCUSED) listeners.titleFocus?.();
    if (type === messages.CONTENT_FOCUSED) listeners.contentFocus?.();
    if (type === messages.SELECTION_CHANGE) listeners.selection.forEach((tell) => tell(data.items));
    if (type === messages.CONTENT_CHANGE) listeners.change.forEach((tell) => tell(data.content));
    if (type === messages.SELECTED_TEXT_CHANGED)
      listeners.selectedText.forEach((tell) => tell(data));
  };

  /** As the page has told it last, or was told. */
  let content: string | undefined;

  // Without a height the page receives an empty text and removes its bottom padding.
  const setFooterHeight = () => send('setFooterHeight', footerHeight());
  const setPlatform = () => send('setPlatform', Platform.OS === 'ios' ? 'ios' : 'android');
  return {
    ...(operationsOf(plain, (name) => () => send(name)) as Plain),
    ...(operationsOf(withText, (name) => (text) => send(name, text)) as WithText),
    _sendAction,
    showLinkDialog,
    setTitleHTML: (html?: string) => send('setTitleHtml', html),
    setContentHTML(html?: string) {
      content = html;
      send('setContentHtml', html);
    },
    /** For a page that starts again, with nothing of what was written in it. */
    getLastContent: () => content,
    insertLink: (url: string, title: string) => send('insertLink', { url, title }),
    updateLink: (url: string, title: string) => send('updateLink', { url, title }),
    // The second call stores the cursor as it stands after the insertion, so a later
    // `restoreSelection` doesn't return to a range from before the picture.
    insertImage(attributes: ImageAttributes) {
      send('insertImage', attributes);
      send('prepareInsert');
    },
    setEditorHeight: (height: number) => send('setEditorHeight', height),
    setFooterHeight,
    setPlatform,
    init() {
      send('init');
      setPlatform();
      // An unknown height and a height of 0 are both skipped.
      if (footerHeight()) setFooterHeight();
    },
    getTitleHtml: () => requests.ask(actions.getTitleHtml),
    getTitleText: () => requests.ask(actions.getTitleText),
    // Remembers the answer for `getLastContent`; if the question fails, the earlier content stays.
    getContentHtml: async () => (content = await requests.ask(actions.getContentHtml)),
    getSelectedText: () => requests.ask(actions.getSelectedText),
    // `void` drops the number that `push` returns. The toolbar's effect passes this result on to
    // React, which expects a cleanup function or undefined.
    registerToolbar: (listener: ToolbarListener) => void listeners.selection.push(listener),
    registerContentChangeListener: (listener: (content: string) => void) =>
      void listeners.change.push(listener),
    addSelectedTextChangeListener: (listener: (text: string) => void) =>
      void listeners.selectedText.push(listener),
    // Keeps the handler and also asks the page to report, as it stays silent about focus until
    // then.
    setTitleFocusHandler(handler: () => void) {
      listeners.titleFocus = handler;
      send('setTitleFocusHandler');
    },
    setContentFocusHandler(handler: () => void) {
      listeners.contentFocus = handler;
      send('setContentFocusHandler');
    },
    /** A text that is no message of the page changes nothing. */
    onMessage(text: string) {
      // Covers `hear` as well as the parsing: the text `null` parses but can't be destructured,
      // and ends here too.
      try {
        const { type, data } = JSON.parse(text);
        hear(type, data);
      } catch {
        // A page may post what it likes.
      }
    },
  };
}

export type EditorOperations = ReturnType<typeof createEditorOperations>;
