/*
 * Sends a new question from a modal form and closes that form afterwards. The session and the
 * question set come in as route params; the form hands its text and the choice of anonymity to
 * `send`, which runs inside `whileBusy`. While that is busy, the button is disabled and shows the
 * title for progress.
 */
import { useNavigation } from '@react-navigation/native';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { store } from '../../app/store';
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
  const { isBusy, whileBusy } = useBusy();
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  useNavigationModalOptions({ title: translate('askQuestionTitle') });

  const send = async (question: string, anonymously: boolean) => {
    // Taken before the question goes out: `submitQuestion` changes the store, and
    // `trackAchievementUser` is given the state from before that.
    const before = store.getState();
    try {
      await dispatch(submitQuestion({ questionaireId, anonymously, question, itemId }));
    } catch {
      // The member has been told.
      return;
    }
    // Who has closed the form meanwhile stays where they are.
    if (navigation.isFocused()) navigation.goBack();
    // Reached only when the question was sent, also if the form has been closed meanwhile. It is
    // not awaited, so it does not keep the form busy.
    void dispatch(trackAchievementUser(GAMIFICATION.types.QUESTION, undefined, before));
  };
  return (
    <Container navBarColor={Palette.WHITE} backgroundColor={Palette.WHITE}>
      <AskQuestion
        onAskPress={(question, anonymously) => void whileBusy(() => send(question, anonymously))}
        submitButtonTitle={translate(isBusy ? 'askQuestionProgress' : 'askQuestion')}
        submitButtonDisabled={isBusy}
      />
    </Container>
  );
}
