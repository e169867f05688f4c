import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { Card } from '../../components/cards/Card';
import { useQA } from './useQA';
import { likesWidthOf, VisibleQuestion } from './VisibleQuestion';

type QuestionCardProps = { itemId: string; isVirtual: boolean };

/** The questions to a session's speakers, and the way to the form for a new one. */
export function QuestionCard({ itemId, isVirtual }: QuestionCardProps) {
  const { questions, checkIsValidQuestionaire, questionaireId } = useQA({ itemId, isVirtual });
  const likesWidth = useMemo(() => likesWidthOf(questions), [questions]);
  const navigation = useNavigation();
  const [isChecking, setIsChecking] = useState(false);
  const ask = async () => {
    if (isChecking) return;
    setIsChecking(true);
    const isValid = await checkIsValidQuestionaire();
    setIsChecking(false);
    // The member may have gone elsewhere meanwhile.
    if (!isValid || questionaireId === null || !navigation.isFocused()) return;
    NavigationService.navigate({
      stackName: 'AskQuestionStack',
      screenName: 'AskQuestion',
      params: { itemId, questionaireId },
    });
  };
  return (
    <Card
      title={translate('askQuestionTitle')}
      subtitle={translate(
        questions.length ? 'askQuestionVisiblesHeaderMessage' : 'askQuestionHint',
      )}
      submit
      submitLabel={translate('askQuestion')}
      submitDisabled={isChecking}
      onPress={() => void ask()}
      onCardPress={() => void ask()}
    >
      {questions.length > 0 && (
        <View>
          {questions.map((question) => (
            <VisibleQuestion key={question.id} {...{ question, itemId, likesWidth }} />
          ))}
        </View>
      )}
    </Card>
  );
}
