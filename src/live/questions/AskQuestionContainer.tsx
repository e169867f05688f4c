import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { AskQuestion } from './AskQuestion';
import { submitQuestion } from './questionActions';

/** Closes once the question is sent; one that fails keeps its text. */
export function AskQuestionContainer() {
  const { itemId = '', questionaireId = 0 } = useRouteParams<'AskQuestion'>();
  const [isSending, setIsSending] = useState(false);
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  useNavigationModalOptions({ title: translate('askQuestionTitle') });

  const send = async (question: string, anonymously: boolean) => {
    if (isSending) return;
    setIsSending(true);
    try {
      await dispatch(submitQuestion({ questionaireId, anonymously, question, itemId }));
      // Who has closed it meanwhile stays where they are.
      if (navigation.isFocused()) navigation.goBack();
      void dispatch(trackAchievementUser(GAMIFICATION.types.QUESTION));
    } catch {
      // The member has been told.
    } finally {
      setIsSending(false);
    }
  };
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <AskQuestion
        onAskPress={(question, anonymously) => void send(question, anonymously)}
        submitButtonTitle={translate(isSending ? 'askQuestionProgress' : 'askQuestion')}
        submitButtonDisabled={isSending}
      />
    </Container>
  );
}
