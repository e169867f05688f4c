/*
 * Shows the editor in which a note is written, and saves, deletes or keeps its text. RichTextNote
 * owns the ref to the editor and shares it with the text hook, the actions and the toolbar. The
 * check icon reads the text and saves it through useNoteActions, while useKeepNote stores what is
 * still unsaved. Without an item in the route nothing is stored here, and the caller gets the text
 * through onSave.
 */
import { useNavigation } from '@react-navigation/native';
import { useRef, useState, type RefObject } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { useKeepTyped } from '../../app/keepTyped';
import { NavigationService } from '../../app/NavigationService';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { MenuButton } from '../../components/buttons/MenuButton';
import { RightGroup } from '../../components/header/RightGroup';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { actions } from '../../components/richText/bridge';
import type { EditorOperations } from '../../components/richText/editorOperations';
import { RichTextEditor } from '../../components/richText/RichTextEditor';
import { RichTextToolbar } from '../../components/richText/RichTextToolbar';
import { Container } from '../../components/screen/Container';
import { readableColumn } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { showAlert } from '../../platform/dialogs/dialog';
import { dataUrlOf } from '../../platform/media/dataUrl';
import type { PickedAsset } from '../../platform/media/imagePicker';
import { KeyboardAvoider } from '../../platform/screen/keyboard';
import { choosePicture } from '../../profile/pictures/choosePicture';
import { convertItemToNote, saveNote as storeNote } from '../notes';
import { changedHere } from '../personalState';
import { deleteNote, saveNote } from './noteActions';
import { forgetTypedNote, useTypedNote } from './typedNote';
import { useNoteText } from './useNoteText';

type Editor = RefObject<EditorOperations | null>;
type NoteText = ReturnType<typeof useNoteText>;

const TOOLS = [
  actions.insertBulletsList,
  actions.insertOrderedList,
  actions.setBold,
  actions.setUnderline,
  actions.setItalic,
  actions.hideKeyboard,
];

/**
 * Outside the component, so the editor gets the same object at each render.
 */
const INSET = { top: 16 };

/** What the check icon and the menu do. A failure leaves the editor open, with its text. */
function useNoteActions(editor: Editor, { read }: NoteText) {
  const { item, onSave, onDelete } = useRouteParams<'NotesEditor'>();
  const navigation = useNavigation();
  const stopWriting = () => editor.current?.blurContentEditor();
  // Writing stops first. The pop is bound to the focus, because with another screen in front it
  // would close that one instead.
  const leave = () => {
    stopWriting();
    // It may have been closed while it saved.
    if (navigation.isFocused()) NavigationService.pop();
  };
  // Each step waits for the one before: if the read or the save rejects, neither onSave nor leave
  // is reached.
  const save = async () => {
    const html = await read();
    if (item) await saveNote(item, html);
    onSave?.(html);
    leave();
  };
  // The same order as in save: onDelete hears of it only after the note is gone.
  const remove = async () => {
    if (item) await deleteNote(item);
    onDelete?.();
    leave();
  };
  return { save, remove, stopWriting };
}

/** What is half written waits as a note. */
function useKeepNote({ readChange, isReady, noteStored }: NoteText) {
  const { item } = useRouteParams<'NotesEditor'>();
  // Gives undefined without an item, without a change to read and for an empty text, so neither
  // way of keeping below ever stores an empty note over an old one.
  const readNote = async () => {
    const html = item && (await readChange());
    // Whoever has taken all out, to write anew, still has the old text until they save.
    return html ? convertItemToNote(item, html, true) : undefined;
  };
  // The order matters. The typed copy is forgotten only after the note is stored, so a write that
  // rejects leaves that copy in place.
  useKeepTyped(async () => {
    const note = await readNote();
    if (!note) return;
    await storeNote(note);
    // Tells the text hook what is now stored, so that it has something to compare later changes
    // with.
    noteStored(note.content ?? '');
    await forgetTypedNote();
    if (note.event) store.dispatch(changedHere({ eventId: note.event }));
  });
  // Until the editor is ready there is nothing dependable to read, so this answers undefined.
  useTypedNote(async () => (isReady() ? readNote() : undefined));
}

const askToRemove = (remove: () => Promise<void>) =>
  showAlert(
    translate('notesDeleteConfirmationTitle'),
    translate('notesDeleteConfirmationDescription'),
    [
      { text: translate('notesDeleteConfirmationCancel'), style: 'cancel' },
      {
        text: translate('notesDeleteConfirmationConfirm'),
        style: 'destructive',
        // Nothing waits for this promise, so its rejection ends here. The editor is then still
        // open, since leaving is the last step of remove.
        onPress: () => void remove().catch(() => undefined),
      },
    ],
  );

function addPicture(editor: Editor) {
  // The picture goes into the HTML as a data URL, so the note does not depend on a file of the
  // device. If the editor is already gone, the picture is not even converted.
  const insert = async (picture: PickedAsset) =>
    editor.current?.insertImage({ src: await dataUrlOf(picture) });
  choosePicture({
    title: translate('notesSelectImageMessage'),
    onPicked: (image) => void insert(image),
  });
}

/** Where a member writes about a session, a person or anything else of the event. */
export function RichTextNote() {
  const { title, content = '' } = useRouteParams<'NotesEditor'>();
  const { contrast } = useTheme().colors;
  const { height } = useWindowDimensions();
  const editor = useRef<EditorOperations>(null);
  const [keyboardOpen, setKeyboardOpen] = useState(false);
  const text = useNoteText(editor);
  const { save, remove, stopWriting } = useNoteActions(editor, text);
  useKeepNote(text);
  // Option 0 is cancel and does nothing; option 1 deletes, after a question. Opening the menu or
  // leaving by the left button stops the writing first.
  useNavigationModalOptions({
    title,
    onHeaderLeftPress: stopWriting,
    headerRightCustom: (
      <RightGroup
        leftIcon="check"
        leftIconOnPress={save}
        accessibilityLabel="Save"
        rightComponent={
          <MenuButton
            buttonIcon="more-horiz"
            color={Palette.BLACK_87}
            options={[translate('cancel'), translate('notesDeleteMessage')]}
            destructiveButtonIndex={1}
            onButtonPress={stopWriting}
            handleOptionPress={(index) => index === 1 && askToRemove(remove)}
          />
        }
      />
    ),
  });
  // The editor reports when the keyboard comes and goes, and the toolbar gets that state together
  // with the ref, which it reads only when it needs the editor.
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <KeyboardAvoider style={styles.editor}>
        <RichTextEditor
          ref={editor}
          hiddenTitle
          initialContentHTML={content}
          deviceHeight={height}
          contentInset={INSET}
          onKeyboardShow={() => setKeyboardOpen(true)}
          onKeyboardHide={() => setKeyboardOpen(false)}
          editorInitializedCallback={() => {
            // The editor can take the focus only once it is initialized, so both calls wait for
            // this callback.
            editor.current?.focusContent();
            // A failure to begin is swallowed here and leaves the editor on the screen.
            void text.begin().catch(() => undefined);
          }}
        />
        <RichTextToolbar
          getEditor={() => editor.current}
          actions={TOOLS}
          keyboardOpen={keyboardOpen}
          onHideKeyboardPress={stopWriting}
          onPressAddImage={() => addPicture(editor)}
          selectedIconTint={contrast}
          selectedButtonStyle={styles.selected}
          style={styles.toolbar}
        />
      </KeyboardAvoider>
    </Container>
  );
}

const styles = StyleSheet.create({
  editor: { ...readableColumn, flex: 1 },
  selected: { backgroundColor: Palette.TRANSPARENT },
  toolbar: { backgroundColor: Palette.LIGHTGRAY1 },
});
