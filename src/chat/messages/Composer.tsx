/*
 * Holds the field and the button for a new message. The text is kept under `draftKey` through
 * `useDraft`, so it outlasts the component when the conversation is left. The send key and the
 * button end in the same `send`, which clears the draft and passes the trimmed text up.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { getReadableColor } from '../../components/theme/colors';
import { readableColumn, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import { MultilineInput } from '../../platform/screen/MultilineInput';
import { isSendKey } from '../../platform/screen/sendKey';
import { useDraft } from './useDraft';

type ComposerProps = {
  /** `draftKeyOf` the conversation. */
  draftKey: string;
  onSend: (text: string) => void;
  /** Left of the field. */
  actions?: ReactNode;
};

/** In browsers the line of a focused field goes all around it. */
const ROUND = { dataSet: { round: '' } };

/** With its XML it fits into what every chat server takes at once, whatever the signs. */
const LONGEST = 10_000;

export function Composer({ draftKey, onSend, actions }: ComposerProps) {
  const { colors } = useTheme();
  const { text, change, clear } = useDraft(draftKey);
  // Spaces and line breaks alone count as empty. `send` checks this too, because the send key does
  // not go through the disabled button.
  const isEmpty = !text.trim();
  // `text` is the value of this render, so it can still be read after the draft is cleared. A
  // draft of "  Hi " goes out as "Hi".
  const send = () => {
    if (isEmpty) return;
    clear();
    onSend(text.trim());
  };
  // Serves as placeholder and as the spoken name of the field. If the translation is empty, the
  // name falls back to "Message", so the field is never nameless.
  const hint = translate('talkroomInputHintText');
  return (
    <View style={styles.bar}>
      <View style={styles.column}>
        {actions}
        <MultilineInput
          value={text}
          maxLength={LONGEST}
          onChangeText={change}
          onKeyPress={(event) => {
            // Other keys go on to the field as usual. The send key is stopped here, or the field
            // would still act on it after the text has gone.
            if (!isSendKey(event)) return;
            event.preventDefault();
            send();
          }}
          placeholder={hint}
          aria-label={hint || 'Message'}
          placeholderTextColor={Palette.BLACK_60}
          style={styles.field}
          {...ROUND}
        />
        <Touchable
          hover="disc"
          aria-label="Send"
          disabled={isEmpty}
          onPress={send}
          style={styles.send}
        >
          <Icon
            name="send"
            color={
              isEmpty ? Palette.BLACK_38 : getReadableColor(colors.primary ?? colors.multiAppBar)
            }
          />
        </Touchable>
      </View>
    </View>
  );
}

/**
 * The field grows with its text up to a limit: one line takes 22 + 2 * 11 = 44, and 132 holds (132
 * - 22) / 22 = 5 lines.
 */
const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, borderTopColor: Palette.LIGHTGRAY3, backgroundColor: Palette.WHITE },
  column: {
    ...readableColumn,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: spacing.xs,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.s,
  },
  field: {
    ...textStyles.mediumText,
    flex: 1,
    minWidth: 0,
    minHeight: TOUCH_TARGET,
    maxHeight: 132,
    lineHeight: 22,
    paddingVertical: 11,
    paddingHorizontal: spacing.l,
    borderRadius: TOUCH_TARGET / 2,
    backgroundColor: Palette.LIGHTGRAY1,
  },
  send: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
