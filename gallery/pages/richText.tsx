/*
 * Pairs the rich text editor with its toolbar and lets a note make a round trip: typed, read back
 * as HTML, and opened again from that HTML. The editor is driven through a ref that the toolbar
 * and the Save button share. The stored HTML is also printed below, so what came back can be read.
 * A second example shows an editor without a title in a low box.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { actions } from '../../src/components/richText/bridge';
import type { EditorOperations } from '../../src/components/richText/editorOperations';
import { RichTextEditor } from '../../src/components/richText/RichTextEditor';
import { RichTextToolbar } from '../../src/components/richText/RichTextToolbar';
import type { Examples } from '../examples';

const buttons = [
  actions.insertBulletsList,
  actions.insertOrderedList,
  actions.setBold,
  actions.setUnderline,
  actions.setItalic,
  actions.insertLink,
  actions.hideKeyboard,
];

const note = `<p>Ask about "sepsis", it's in C:\\notes &lt;/script&gt;\u2028next</p><p><a href="qz://Map">The map</a></p>`;
const dot = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///ywAAAAAAQABAAACAUwAOw==';

/** Writes a note, reads it back and opens it again. */
function Note() {
  // Null until the editor has mounted, which is why the toolbar gets a function that reads the ref
  // when called and not the value of this render.
  const editor = useRef<EditorOperations>(null);
  const [stored, setStored] = useState(note);
  // Part of both keys. Going from 0 to 1 makes React drop the editor and the toolbar together and
  // mount new ones, and the new editor starts from stored, not from unsaved typing.
  const [opened, setOpened] = useState(0);
  // A rejected read ends up in stored as "Failed: …", so that text would also be the content at
  // the next opening.
  const save = () =>
    editor.current!.getContentHtml().then(setStored, (reason) => setStored(`Failed: ${reason}`));
  return (
    <View style={styles.note}>
      <View style={styles.editor}>
        <RichTextEditor
          key={opened}
          ref={editor}
          initialTitleHTML="My note"
          titlePlaceholder="Title"
          contentPlaceholder="Write something"
          initialContentHTML={stored}
        />
        <RichTextToolbar
          key={`toolbar-${opened}`}
          getEditor={() => editor.current}
          actions={buttons}
          onPressAddImage={() => editor.current?.insertImage({ src: dot, alt: 'Photo' })}
        />
      </View>
      <DefaultButton title="Save" onPress={save} />
      <DefaultButton title="Open again" onPress={() => setOpened(opened + 1)} />
      <Text testID="stored">{stored}</Text>
    </View>
  );
}

const Empty = () => (
  <View style={styles.small}>
    <RichTextEditor hiddenTitle contentPlaceholder="Write something" />
  </View>
);

export const richText: Examples = { Note, Empty };

const styles = StyleSheet.create({
  note: { gap: 12 },
  editor: { height: 360 },
  small: { height: 120 },
});
