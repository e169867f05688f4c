/*
 * Shows a session's questions on a card that also leads to the form for a new one. A press looks
 * for the question set first and opens the form with its id. The button and the card share one
 * `ask` and one `whileBusy`, and the button is disabled during the search.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useBusy } from '../../app/hooks/useBusy';
import { screenInFront } from '../../app/screenInFront';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Card } from '../../components/cards/Card';
import { spacing } from '../../components/theme/layout';
import type { Question } from './questionsState';
import { useQA } from './useQA';
import { likesWidthOf, VisibleQuestion } from './VisibleQuestion';

/** The cards below stay within reach, and nothing is drawn that nobody looks at. */
const ROWS = 30;

type RowsProps = { itemId: string; questions: Question[] };

function Rows({ itemId, questions }: RowsProps) {
  // Measured over all questions, not just the rows shown, so the texts do not shift when more rows
  // appear.
  const likesWidth = useMemo(() => likesWidthOf(questions), [questions]);
  // Grows by `ROWS` with each press: of 70 questions 30 are shown, then 60, then all, and the
  // button goes away.
  const [shown, setShown] = useState(ROWS);
  return (
    <View>
      {questions.slice(0, shown).map((question) => (
        <VisibleQuestion key={question.id} {...{ question, itemId, likesWidth }} />
      ))}
      {questions.length > shown && (
        <DefaultButton
          noBorder
          containerStyle={styles.more}
          title={translate('announcementsReadMore')}
          onPress={() => setShown(shown + ROWS)}
        />
      )}
    </View>
  );
}

type QuestionCardProps = { itemId: string; isVirtual: boolean };

/** The questions to a session's speakers, and the way to the form for a new one. */
export function QuestionCard({ itemId, isVirtual }: QuestionCardProps) {
  const { questions, findQuestionaire } = useQA({ itemId, isVirtual });
  const { isBusy, whileBusy } = useBusy();
  const ask = async () => {
    // Taken before the wait, so the form opens from the screen that was in front at the press and
    // not from one that came up during the search.
    const screen = screenInFront();
    const questionaireId = await findQuestionaire();
    // Without a set there is nothing the form could send a question to, so it does not open.
    if (questionaireId === null) return;
    screen.openNext({
      stackName: 'AskQuestionStack',
      screenName: 'AskQuestion',
      params: { itemId, questionaireId },
    });
  };
  return (
    <Card
      title={translate('askQuestionTitle')}
      description={translate(
        questions.length ? 'askQuestionVisiblesHeaderMessage' : 'askQuestionHint',
      )}
      submit
      submitLabel={translate('askQuestion')}
      // Questions that the moderator takes away leave no gap.
      disableMinHeight
      submitDisabled={isBusy}
      onPress={() => void whileBusy(ask)}
      onCardPress={() => void whileBusy(ask)}
    >
      {questions.length > 0 && <Rows itemId={itemId} questions={questions} />}
    </Card>
  );
}

// Its title stands below the questions.
const styles = StyleSheet.create({ more: { marginLeft: spacing.xl } });
