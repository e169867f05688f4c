/*
 * Shows the questions of a live room as a long list with a field for a new one below. `useQA`
 * gives the list, what is known about its loading, and the function that sends. Without questions
 * the middle shows an empty notice once the list is known, a way to retry after a failure, and a
 * spinner otherwise. The field stays below in each of these cases, so typing need not wait for the
 * list.
 */
import { useCallback, useMemo, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { useBusy } from '../../app/hooks/useBusy';
import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { MessageInput } from '../../components/inputs/MessageInput';
import { LongList } from '../../components/lists/LongList';
import { EmptyView } from '../../components/screen/EmptyView';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { radii, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { KeyboardAvoider } from '../../platform/screen/keyboard';
import type { Question } from './questionsState';
import { useQA } from './useQA';
import { likesWidthOf, VisibleQuestion } from './VisibleQuestion';

type QAProps = {
  itemId: string;
  /** Loads the questions anew whenever it turns true. */
  forceRefresh?: boolean;
};

/**
 * Both functions stand outside the component, so the list gets the same ones on each render.
 */
const keyOf = ({ id }: Question) => String(id);
const typeOf = () => 'question';

/**
 * Holds the text itself, so that typing draws only the bar again and not the list above. A text of
 * nothing but blanks cannot be sent.
 */
function AskBar({ onAsk }: { onAsk: (question: string) => Promise<boolean> }) {
  const [text, setText] = useState('');
  const { isBusy, whileBusy } = useBusy();
  const send = async () => {
    Keyboard.dismiss();
    // On `false` the text stays for another try. On success the field is emptied only if it still
    // holds what was sent: with "Why?" sent and "Why not?" typed meanwhile, the new text stays.
    if (await onAsk(text)) setText((now) => (now === text ? '' : now));
  };
  return (
    <View style={styles.bar}>
      <View style={styles.input}>
        <MessageInput
          text={text}
          onChangeText={setText}
          onSend={() => void whileBusy(send)}
          sendButtonDisabled={isBusy || !text.trim()}
        />
      </View>
    </View>
  );
}

/** The questions of a live room, and a field for a new one. */
export function QA({ itemId, forceRefresh = false }: QAProps) {
  const options = { itemId, forceRefresh, checkQAStatus: false, isVirtual: true };
  const { questions, isKnown, hasFailed, reload, askQuestion } = useQA(options);
  // Taken from the whole list, so one question with 120 likes gives each row room for three
  // digits.
  const likesWidth = useMemo(() => likesWidthOf(questions), [questions]);
  // Stays the same function until the room or the width changes. The width belongs to the
  // dependencies: when the largest count goes from 9 to 10, the texts of all rows have to move.
  const renderQuestion = useCallback(
    (question: Question) => (
      <View style={styles.question}>
        <VisibleQuestion {...{ question, itemId, likesWidth }} />
      </View>
    ),
    [itemId, likesWidth],
  );
  return (
    <KeyboardAvoider style={styles.tab}>
      {questions.length > 0 ? (
        <LongList
          entries={questions}
          keyOf={keyOf}
          typeOf={typeOf}
          renderEntry={renderQuestion}
          header={<View style={styles.end} />}
          footer={<View style={styles.end} />}
        />
      ) : (
        <View style={styles.empty}>
          {isKnown ? (
            <EmptyView
              title={translate('askQuestionNoQuestions')}
              showImage={false}
              showTapToRefresh={false}
            />
          ) : hasFailed ? (
            <NotLoaded onRefresh={() => void reload()} />
          ) : (
            <ActivityIndicator />
          )}
        </View>
      )}
      <AskBar onAsk={askQuestion} />
    </KeyboardAvoider>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: Palette.WHITE },
  empty: { flex: 1, justifyContent: 'center' },
  question: {
    marginHorizontal: spacing.l,
    marginVertical: spacing.xs,
    paddingVertical: spacing.xs,
    paddingHorizontal: spacing.m,
    borderRadius: radii.m,
    backgroundColor: Palette.LIGHTGRAY1,
  },
  end: { height: spacing.s },
  bar: { borderTopWidth: 1, borderTopColor: Palette.LIGHTGRAY3 },
  input: { ...readableColumn, paddingVertical: spacing.s, paddingHorizontal: spacing.l },
});
