/*
 * Hosts an editor page in a web view and gives the caller a set of operations through the ref. The
 * page's code is loaded first; when the page has loaded, the operations are initialised, and their
 * onReady sends the texts and settings. Scripts go to the page through run, and its messages
 * return through onMessage. Links are edited in a native dialog whose result is sent back as an
 * insert or an update.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Platform, StyleSheet, TextInput, View } from 'react-native';
import { WebPage, type WebPageRef } from '../../platform/pages/WebPage';
import { loadAtLast } from '../../platform/services/codeFiles';
import { createEditorOperations, type EditorOperations } from './editorOperations';
import { LinkDialog } from './LinkDialog';
import { useEditorHeight, type HeightProps } from './useEditorHeight';

export type RichTextEditorProps = HeightProps & {
  initialTitleHTML?: string;
  initialContentHTML?: string;
  titlePlaceholder?: string;
  contentPlaceholder?: string;
  customCSS?: string;
  hiddenTitle?: boolean;
  enableOnChange?: boolean;
  footerHeight?: number;
  editorInitializedCallback?: () => void;
  ref?: Ref<EditorOperations>;
};

/** Lazy: the page is large, and loads with the first text that is edited. */
function useEditorPage(): string | undefined {
  const [html, setHtml] = useState<string>();
  useEffect(() => {
    // Cleared on unmount, so a page that arrives late sets no state on an editor that is gone.
    let shown = true;
    const load = () => import('./editor/pageHtml');
    void loadAtLast(load).then(({ pageHtml }) => shown && setHtml(pageHtml));
    return () => {
      shown = false;
    };
  }, []);
  return html;
}

function useLinkDialog() {
  // initialUrl keeps the address the dialog was opened with, while url follows the typing.
  const [dialog, setDialog] = useState({ visible: false, initialUrl: '', title: '', url: '' });
  // Merges into the newest state, so a change to the title keeps the URL, and hiding this way
  // keeps both.
  const change = (changes: Partial<typeof dialog>) => setDialog((now) => ({ ...now, ...changes }));
  const show = (title = '', url = '') => setDialog({ visible: true, initialUrl: url, title, url });
  const hide = () => setDialog({ visible: false, initialUrl: '', title: '', url: '' });
  return { dialog, change, show, hide };
}

function sendSettings(editor: EditorOperations, props: RichTextEditorProps) {
  if (props.customCSS) editor.setCustomCSS(props.customCSS);
  editor.setTitlePlaceholder(props.titlePlaceholder);
  editor.setContentPlaceholder(props.contentPlaceholder);
  editor.setTitleHTML(props.initialTitleHTML);
  // Content the editor already knows goes before the initial text, so sending the settings again
  // does not bring back the old one. Only null or undefined falls back; an empty text counts as
  // content.
  editor.setContentHTML(editor.getLastContent() ?? props.initialContentHTML);
  if (props.hiddenTitle) editor.hideTitle();
  if (props.enableOnChange) editor.enableOnChange();
  setTimeout(() => props.editorInitializedCallback?.(), 500);
}

/** A title and a text with formats, lists, links and pictures. */
export function RichTextEditor(props: RichTextEditorProps) {
  const html = useEditorPage();
  const page = useRef<WebPageRef>(null);
  const keyboardOpener = useRef<React.ComponentRef<typeof TextInput>>(null);
  // The operations are created once and would otherwise see the props of the first render for
  // good. The effect below refreshes this after every render.
  const latest = useRef(props);
  useEffect(() => {
    latest.current = props;
  });
  const { dialog, change, show, hide } = useLinkDialog();
  // The initialiser runs only on mounting, so the ref and the web view keep working with the same
  // object.
  const [editor] = useState(() => {
    const operations: EditorOperations = createEditorOperations({
      run: (script) => page.current?.run(script),
      footerHeight: () => latest.current.footerHeight,
      showLinkDialog: show,
      // May name operations before it is assigned, as long as the callback runs after creation has
      // finished.
      onReady: () => sendSettings(operations, latest.current),
    });
    return operations;
  });
  useImperativeHandle(props.ref, () => editor, [editor]);
  useEditorHeight(props, editor.setEditorHeight);

  const start = () => {
    editor.init();
    if (Platform.OS !== 'android') return;
    // A web view cannot open the keyboard by itself there: an input does, and hands it over.
    keyboardOpener.current?.focus();
    // The page takes the focus a moment after the input, which has to have it first for the
    // keyboard to open.
    setTimeout(() => page.current?.focus(), 100);
  };
  const finish = () => {
    const { initialUrl, url, title } = dialog;
    // The address at opening decides, not the typed one: a link opened with a URL is updated even
    // if that URL was changed, and one opened without is inserted.
    (initialUrl ? editor.updateLink : editor.insertLink)(url, title);
    hide();
  };
  return (
    <View style={styles.editor}>
      {Platform.OS === 'android' && (
        <TextInput ref={keyboardOpener} style={styles.keyboardOpener} />
      )}
      {html !== undefined && (
        <WebPage
          ref={page}
          html={html}
          title="Text editor"
          onLoad={start}
          onMessage={editor.onMessage}
          shouldLoad={({ url }) => url.startsWith('about:')}
          keyboardFromScript
          style={styles.editor}
        />
      )}
      <LinkDialog
        visible={dialog.visible}
        isNew={!dialog.initialUrl}
        link={dialog}
        onChange={change}
        onCancel={hide}
        onDone={finish}
        onLeave={() => change({ visible: false })}
      />
    </View>
  );
}

/**
 * The keyboard opener lies outside the layout and is one unit high: it has to be mounted to take
 * the focus, but should not push the editor down.
 */
const styles = StyleSheet.create({
  editor: { flex: 1 },
  keyboardOpener: { position: 'absolute', height: 1 },
});
