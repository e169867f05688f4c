/*
 * Draws a growing text box with a send button beside it. The text lives either in this component
 * or with the caller, and that choice decides which value is shown, who hears about typing and
 * what is sent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MultilineInput } from '../../platform/screen/MultilineInput';
import { DefaultButton } from '../buttons/DefaultButton';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { textStyles } from '../theme/textStyles';

type MessageInputProps = {
  /** false: the box keeps its own text. */
  text?: string | false;
  onChangeText?: (text: string) => void;
  onSend?: (text: string) => void;
  sendButtonTitle?: string;
  sendButtonDisabled?: boolean;
};

/** A field for a question, which grows with it, and its send button. */
export function MessageInput(props: MessageInputProps) {
  const { text = false, onChangeText, onSend, sendButtonTitle = 'Send' } = props;
  const [own, setOwn] = useState('');
  // Only false selects the component's own text. An empty string still counts as the caller's
  // text, so typing then goes to onChangeText and not into the local state.
  const keepsText = text === false;
  // The text is handed over first and the box emptied afterwards. This clears the local text only:
  // a caller that keeps the text has to empty it in onSend.
  const send = () => {
    onSend?.(keepsText ? own : text);
    setOwn('');
  };
  return (
    <View style={styles.row}>
      <MultilineInput
        value={keepsText ? own : text}
        onChangeText={keepsText ? setOwn : onChangeText}
        aria-label="Ask a question"
        placeholder="Ask a question"
        placeholderTextColor={Palette.BLACK_54}
        style={[textStyles.mediumText, styles.box]}
      />
      <DefaultButton
        title={sendButtonTitle}
        onPress={send}
        rounded
        borderColor={Palette.TRANSPARENT}
        disabled={props.sendButtonDisabled}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  box: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    maxHeight: 132,
    lineHeight: 22,
    paddingVertical: 11,
    paddingHorizontal: spacing.s,
    borderRadius: radii.m,
    backgroundColor: Palette.WHITE,
  },
});
