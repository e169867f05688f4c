import { useMemo } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { hasInternetConnection } from '../../app/requests/callApi';
import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { showAlert } from '../../platform/dialogs/dialog';
import { getVirtualSessionById } from '../virtualState';
import { isValidQuestionaire, submitQuestion } from './questionActions';
import {
  getActiveQuestionsSelector,
  getPravikQuestionsStateSelector,
  getQuestionaireIdForItemIdSelector,
  type Question,
} from './questionsState';
import { useLatestQuestions } from './useLatestQuestions';

type QAOptions = {
  itemId: string;
  /** Loads the list anew whenever it turns true. */
  forceRefresh?: boolean;
  /** Without it a closed set is shown too. */
  checkQAStatus?: boolean;
  /** The object takes place in a live room, whose moderator opens and closes its questions. */
  isVirtual?: boolean;
};

const { QUESTION, FIRST_QUESTION } = GAMIFICATION.types;

/** In the moderator's order; where there is none, the older one first. */
export const visibleQuestionSortFn = (one: Question, other: Question): number =>
  one.order && other.order
    ? one.order - other.order
    : Date.parse(one.updatedAt) - Date.parse(other.updatedAt);

const refuse = () => {
  showAlert(translate('askQuestionNotActive'));
  return false;
};

/** What members ask the speakers of an object, and the way to ask. */
export function useQA(options: QAOptions) {
  const { itemId, forceRefresh = false, checkQAStatus = true, isVirtual = false } = options;
  const dispatch = useAppDispatch();
  const room = useSelector((state: AppState) =>
    isVirtual ? getVirtualSessionById(state, itemId) : null,
  );
  const list = useSelector((state: AppState) => getActiveQuestionsSelector(state, itemId));
  /** Not before the first answer, on any day. */
  const isKnown = useSelector(
    (state: AppState) => getPravikQuestionsStateSelector(state, itemId).questions !== undefined,
  );
  const questionaireId = useSelector((state: AppState) =>
    getQuestionaireIdForItemIdSelector(state, itemId),
  );
  useLatestQuestions({ itemId, forceRefresh, checkQAStatus, isVirtual, room });

  const isOpen = !isVirtual || !!room?.showQA;
  const questions = useMemo(
    () => (isOpen && list ? list.toSorted(visibleQuestionSortFn) : []),
    [isOpen, list],
  );

  /** Says so when no question can be asked. */
  const checkIsValidQuestionaire = async (): Promise<boolean> => {
    if (questionaireId === null) return refuse();
    if (isVirtual) return isOpen || refuse();
    try {
      return (await dispatch(isValidQuestionaire({ questionaireId, itemId }))) || refuse();
    } catch {
      // A missing network has been named already.
      return (await hasInternetConnection()) && refuse();
    }
  };

  /** Answers whether the question was sent. */
  const askQuestion = async (question: string): Promise<boolean> => {
    if (!(await checkIsValidQuestionaire()) || questionaireId === null) return false;
    const isFirst = !questions.length;
    try {
      await dispatch(submitQuestion({ itemId, questionaireId, question }));
    } catch {
      return false;
    }
    void dispatch(trackAchievementUser(QUESTION));
    if (isFirst) void dispatch(trackAchievementUser(FIRST_QUESTION));
    return true;
  };

  return { questions, isKnown, askQuestion, checkIsValidQuestionaire, questionaireId };
}
