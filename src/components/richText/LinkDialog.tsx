/*
 * Edits the title and URL of a link in an overlay that keeps no state itself. Typing goes to the
 * caller as a partial change, and the new values come back through the link prop. Cancel and
 * Insert or Update have their own callbacks, while a close request from the overlay goes to
 * onLeave. The look follows the platform.
 */
import { Platform, StyleSheet, Text, TextInput, View, type TextInputProps } from 'react-native';
import { Overlay } from '../../platform/dialogs/Overlay';
import { Touchable } from '../buttons/Touchable';
import { TOUCH_TARGET } from '../theme/layout';
import { FONT_FAMILY_SYSTEM } from '../theme/textStyles';
import type { LinkFields } from './editorOperations';

const ios = Platform.OS === 'ios';
const COLOR = '#4a4a4a';

type Props = {
  visible: boolean;
  /**
   * Decides whether the button reads "Insert" or "Update", and whether the title field takes the
   * focus on opening.
   */
  isNew: boolean;
  link: LinkFields;
  /**
   * Receives only the field that was edited, so the caller has to merge it into the rest.
   */
  onChange: (changes: Partial<LinkFields>) => void;
  onCancel: () => void;
  onDone: () => void;
  /** Leaves the fields as they are. */
  onLeave: () => void;
};

/**
 * The visible label is repeated as the input's accessible name, as nothing else ties the two
 * together. Label and style come after the spread and win over what is passed in.
 */
function Field({ label, ...input }: TextInputProps & { label: string }) {
  return (
    <View>
      <Text style={styles.label}>{label}</Text>
      <TextInput {...input} aria-label={label} style={styles.field} />
    </View>
  );
}

/**
 * One answer at the foot of the dialog. Outside iOS its text is put in capitals, and a disabled
 * one is drawn at half strength.
 */
function Choice(props: { text: string; disabled?: boolean; onPress: () => void }) {
  return (
    <Touchable disabled={props.disabled} onPress={props.onPress} style={styles.button}>
      <Text style={[styles.buttonText, props.disabled && styles.disabled]}>
        {ios ? props.text : props.text.toUpperCase()}
      </Text>
    </Touchable>
  );
}

/** Asks for the words and the address of a link. */
export function LinkDialog({ visible, isNew, link, onChange, ...answers }: Props) {
  // Both fields need more than blanks: a title of two spaces keeps the button disabled. Trimming
  // serves this test only; the caller's values stay as typed.
  const complete = !!link.title.trim() && !!link.url.trim();
  return (
    <Overlay visible={visible} label="Link" keepsOutsideTaps onRequestClose={answers.onLeave}>
      <View style={styles.box}>
        <View style={styles.fields}>
          <Field
            label="Title"
            value={link.title}
            autoFocus={isNew}
            onChangeText={(title) => onChange({ title })}
          />
          <Field
            label="URL"
            value={link.url}
            onChangeText={(url) => onChange({ url })}
            keyboardType="url"
            autoCapitalize="none"
            autoCorrect={false}
          />
        </View>
        <View style={styles.buttons}>
          <Choice text="Cancel" onPress={answers.onCancel} />
          <Choice
            text={isNew ? 'Insert' : 'Update'}
            disabled={!complete}
            onPress={answers.onDone}
          />
        </View>
      </View>
    </Overlay>
  );
}

const hairline = StyleSheet.hairlineWidth;

/**
 * On iOS the two answers share the full width under a thin line; elsewhere they stand at the
 * right, as wide as their text.
 */
const styles = StyleSheet.create({
  box: { backgroundColor: '#fff', borderRadius: ios ? 8 : 2, overflow: 'hidden' },
  fields: { padding: 20, gap: 16 },
  label: { fontFamily: FONT_FAMILY_SYSTEM, fontSize: 12, color: COLOR },
  field: {
    fontFamily: FONT_FAMILY_SYSTEM,
    fontSize: 16,
    color: COLOR,
    minHeight: 40,
    borderBottomWidth: hairline,
    borderColor: COLOR,
  },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    borderTopWidth: ios ? hairline : 0,
    borderColor: '#d5d5d5',
    paddingBottom: ios ? 0 : 8,
    paddingRight: ios ? 0 : 8,
  },
  button: {
    minHeight: TOUCH_TARGET + 1,
    justifyContent: 'center',
    ...(ios ? { flex: 1 } : { paddingHorizontal: 12 }),
  },
  buttonText: { fontFamily: FONT_FAMILY_SYSTEM, fontSize: 16, color: COLOR, textAlign: 'center' },
  disabled: { opacity: 0.5 },
});
