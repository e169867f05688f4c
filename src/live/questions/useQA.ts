/*
 * Gives a screen the sorted questions of an object together with a way to ask a new one. The list
 * comes from the store, which useLatestQuestions keeps filled, and is held back while a virtual
 * object's room does not show it. Asking first looks for an open set, then submits to it, then
 * reports achievements, and stops at the first step that fails.
 */
import { useMemo } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { hasInternetConnection } from '../../app/requests/callApi';
import { store, type AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { showAlert } from '../../platform/dialogs/dialog';
import { getVirtualSessionById } from '../virtualState';
import { findOpenQuestionaire, submitQuestion } from './questionActions';
import {
  getActiveQuestionsSelector,
  getPravikQuestionsStateSelector,
  getQuestionaireIdForItemIdSelector,
  type Question,
} from './questionsState';
import { useLatestQuestions, type QAOptions } from './useLatestQuestions';

const { QUESTION, FIRST_QUESTION } = GAMIFICATION.types;

/** In the moderator's order; where there is none, the older one first. */
export const visibleQuestionSortFn = (one: Question, other: Question): number =>
  one.order && other.order
    ? one.order - other.order
    : Date.parse(one.updatedAt) - Date.parse(other.updatedAt);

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
  const { hasFailed, reload } = useLatestQuestions({
    itemId,
    forceRefresh,
    checkQAStatus,
    isVirtual,
    room,
  });

  // An object that is not virtual counts as open; a virtual one needs its room's showQA.
  const isOpen = !isVirtual || !!room?.showQA;
  // toSorted leaves the store's array as it is. Orders 2 and 5 give -3, so 2 comes first; if
  // either order is missing or 0, the dates decide.
  const questions = useMemo(
    () => (isOpen && list ? list.toSorted(visibleQuestionSortFn) : []),
    [isOpen, list],
  );

  /** The set for a new question. Says so when none can be asked. */
  const findQuestionaire = async (): Promise<number | null> => {
    // A null answer and a failure with a working network both end in the alert below; a failure
    // without network returns null quietly.
    try {
      const open = await dispatch(findOpenQuestionaire({ itemId, questionaireId, isVirtual }));
      if (open !== null) return open;
    } catch {
      // A missing network has been named already.
      if (!(await hasInternetConnection())) return null;
    }
    showAlert(translate('askQuestionNotActive'));
    return null;
  };

  /** Answers whether the question was sent. */
  const askQuestion = async (question: string): Promise<boolean> => {
    const openId = await findQuestionaire();
    if (openId === null) return false;
    // Judged by the list as shown, before the new question can join it: with none shown both
    // achievements are tracked, with three only QUESTION.
    const isFirst = !questions.length;
    // The state from before the submission is what both achievement calls are given, since
    // submitting may change the store.
    const before = store.getState();
    try {
      await dispatch(submitQuestion({ itemId, questionaireId: openId, question }));
    } catch {
      return false;
    }
    void dispatch(trackAchievementUser(QUESTION, undefined, before));
    if (isFirst) void dispatch(trackAchievementUser(FIRST_QUESTION, undefined, before));
    return true;
  };

  return { questions, isKnown, hasFailed, reload, askQuestion, findQuestionaire };
}
