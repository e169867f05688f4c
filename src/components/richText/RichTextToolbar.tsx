/*
 * Draws a scrolling row of format buttons for an editor that is reached through `getEditor`. The
 * caller's `actions` choose the buttons and their order, while the `buttons` table supplies icon
 * and label. A press goes to the editor as a wire type, except for the keyboard and link buttons,
 * which need something other than a script in the page. In the other direction the editor calls
 * the registered state setter with the wire types that are on, and those decide which buttons look
 * pressed.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { actions } from './bridge';
import type { EditorOperations } from './editorOperations';

/**
 * Keyed by the wire value, not by the property name in `actions`: bold is found under "bold", the
 * line under "horizontalRule". A wire type without an entry, such as "h4", gets no button even
 * when the caller lists it.
 */
const buttons: Record<string, [icon: string, label: string]> = {
  [actions.setBold]: ['format-bold', 'Bold'],
  [actions.setItalic]: ['format-italic', 'Italic'],
  [actions.setUnderline]: ['format-underline', 'Underline'],
  [actions.setStrikethrough]: ['format-strikethrough', 'Strikethrough'],
  [actions.setSubscript]: ['format-subscript', 'Subscript'],
  [actions.setSuperscript]: ['format-superscript', 'Superscript'],
  [actions.insertBulletsList]: ['format-list-bulleted', 'Bulleted list'],
  [actions.insertOrderedList]: ['format-list-numbered', 'Numbered list'],
  [actions.heading1]: ['format-header-1', 'Heading 1'],
  [actions.heading2]: ['format-header-2', 'Heading 2'],
  [actions.heading3]: ['format-header-3', 'Heading 3'],
  [actions.setParagraph]: ['format-paragraph', 'Paragraph'],
  [actions.removeFormat]: ['format-clear', 'Clear formatting'],
  [actions.alignLeft]: ['format-align-left', 'Align left'],
  [actions.alignCenter]: ['format-align-center', 'Centre'],
  [actions.alignRight]: ['format-align-right', 'Align right'],
  [actions.alignFull]: ['format-align-justify', 'Justify'],
  [actions.setIndent]: ['format-indent-increase', 'Indent'],
  [actions.setOutdent]: ['format-indent-decrease', 'Outdent'],
  [actions.setHR]: ['minus', 'Line'],
  [actions.insertLink]: ['link', 'Link'],
  [actions.hideKeyboard]: ['keyboard-close', 'Hide keyboard'],
};

type Props = {
  /**
   * Should keep its identity between renders, because the effect that registers the toolbar runs
   * again whenever this function changes.
   */
  getEditor: () => EditorOperations | null | undefined;
  /** Wire types, in the order of the buttons. */
  actions: string[];
  /**
   * The button that hides the keyboard is shown only while this is true; left out, it counts as
   * closed.
   */
  keyboardOpen?: boolean;
  onHideKeyboardPress?: () => void;
  /** Adds a button for pictures. */
  onPressAddImage?: () => void;
  selectedIconTint?: string;
  /**
   * Takes the place of the default pressed background instead of being added to it.
   */
  selectedButtonStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
};

type ButtonProps = { icon: string; label: string; pressed?: boolean; onPress: () => void } & Pick<
  Props,
  'selectedIconTint' | 'selectedButtonStyle'
>;

function Button({ icon, label, pressed, onPress, ...look }: ButtonProps) {
  return (
    <Touchable
      aria-label={label}
      aria-pressed={pressed}
      onPress={onPress}
      style={[styles.button, pressed && (look.selectedButtonStyle ?? styles.pressed)]}
    >
      <Icon
        type="material-community"
        name={icon}
        color={pressed ? look.selectedIconTint : Palette.BLACK_54}
      />
    </Touchable>
  );
}

/** The buttons of an editor; those whose format is on at the cursor are marked. */
export function RichTextToolbar(props: Props) {
  const { getEditor, keyboardOpen, onPressAddImage, selectedIconTint = Palette.BLACK_87 } = props;
  const look = { selectedIconTint, selectedButtonStyle: props.selectedButtonStyle };
  // Empty until the page first reports a selection, so no button starts out pressed.
  const [items, setItems] = useState<string[]>([]);
  // The editor beside it is there once both are shown.
  useEffect(() => getEditor()?.registerToolbar(setItems), [getEditor]);

  // `handleAction` makes no script for hiding the keyboard, so that press has to end in the
  // callback. A link needs a url and a title, which the dialog collects before anything is sent.
  const press = (type: string) => {
    if (type === actions.hideKeyboard) props.onHideKeyboardPress?.();
    else if (type === actions.insertLink) getEditor()?.showLinkDialog();
    else getEditor()?._sendAction(type);
  };
  // Types without an entry are dropped here, which is what allows the `!` on the lookup below.
  const shown = props.actions.filter(
    (type) => buttons[type] && (type !== actions.hideKeyboard || keyboardOpen),
  );
  // With taps persisting, a press reaches its button while the keyboard is open, instead of being
  // spent on closing it.
  return (
    <ScrollView
      horizontal
      role="toolbar"
      aria-label="Text formats"
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      style={[styles.bar, props.style]}
    >
      {shown.map((type) => {
        const [icon, label] = buttons[type]!;
        // Compares wire values directly. Indent, line and link are not among the names that
        // `activeFormats` gives, so those buttons stay unpressed.
        const pressed = items.includes(type);
        return (
          <Button key={type} {...{ icon, label, pressed, ...look }} onPress={() => press(type)} />
        );
      })}
      {onPressAddImage && (
        <Button icon="image-plus" label="Add picture" onPress={onPressAddImage} {...look} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0, backgroundColor: Palette.LIGHTGRAY1 },
  button: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { backgroundColor: Palette.LIGHTGRAY3 },
});
