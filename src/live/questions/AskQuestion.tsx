/*
 * Shows a text field and a button for asking a question, and hands the text to onAskPress. The
 * text lives in this component alone; sending it, and what happens to the form afterwards, is up
 * to the parent. Text made only of spaces counts as empty, both for the button and for
 * useTypedForm.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { useTypedForm } from '../../app/typedForms';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { TextArea } from '../../components/inputs/TextArea';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { readableColumn, spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';

const MAX_LENGTH = 250;

type AskQuestionProps = {
  /**
   * Gets the text as typed, with any spaces around it. This form always passes false for
   * anonymously.
   */
  onAskPress: (question: string, anonymously: boolean) => void;
  submitButtonTitle?: string;
  /**
   * Blocks the button in addition to the check for empty text, for instance while the parent is
   * still sending.
   */
  submitButtonDisabled?: boolean;
};

/** The form for a question to the speakers. */
export function AskQuestion(props: AskQuestionProps) {
  const { onAskPress, submitButtonTitle = 'Send', submitButtonDisabled = false } = props;
  const { contrast } = useTheme().colors;
  const [question, setQuestion] = useState('');
  // Reports whether something has been typed that could be lost.
  useTypedForm(!!question.trim());
  return (
    <DismissKeyboard contentContainerStyle={styles.page}>
      <TextArea
        value={question}
        onChangeText={setQuestion}
        maxLength={MAX_LENGTH}
        placeholder={translate('askQuestionHint')}
      />
      <DefaultButton
        filled
        rounded
        tintColor={contrast}
        title={submitButtonTitle}
        disabled={submitButtonDisabled || !question.trim()}
        onPress={() => onAskPress(question, false)}
      />
    </DismissKeyboard>
  );
}

const styles = StyleSheet.create({
  page: { ...readableColumn, gap: spacing.l, padding: spacing.l },
});
