import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { ErrorService } from '../../app/ErrorService';
import { HttpError } from '../../app/requests/httpClient';
import { runRequest } from '../../app/requests/runRequest';
import { failureTeller } from '../../app/requests/tellFailure';
import { getCurrentEvent } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { getDataOwner, getIsAuthenticated, getLoggedUserId } from '../../auth/authState';
import { getItemByIdWithoutSchema } from '../../content/queries/queries';
import { getVirtualEventSession } from '../virtualActions';
import { getVirtualSessionById } from '../virtualState';
import { askApi, type QuestionSet } from './askApi';
import {
  ASK_QUESTION,
  getActiveQuestionsSelector,
  getIsTogglingQuestionLikeSelector,
  getOwnLike,
  LOAD_LATEST_QUESTIONS,
  QUESTION_LIKE,
  questionLikesArrived,
  TOGGLE_QUESTION_LIKE,
  type AskedQuestion,
  type OwnLike,
  type Question,
  type QuestionLike,
} from './questionsState';

const loadSet =
  (itemId: string, hideAlert = false): AppThunk<Promise<QuestionSet | undefined>> =>
  async (_, getState) => {
    const eventId = getCurrentEvent(getState()).id;
    const sets = await askApi.loadLatestQuestions({ eventId, itemId, hideAlert });
    // The page of a hotel's network, say.
    if (!Array.isArray(sets)) throw new Error('The questions are not a list.');
    return sets[0];
  };

const timeOf = ({ updatedAt = '' }: QuestionLike) => updatedAt;

/** What the user has said to a question last. */
function findOwnLike({ id, QuestionLikes }: Question, userId: number | undefined): OwnLike[] {
  const own = QuestionLikes.filter(({ UserId }) => !!userId && UserId === userId);
  if (!own.length) return [];
  const last = own.reduce((one, other) => (timeOf(other) > timeOf(one) ? other : one));
  return [{ questionId: id, questionLikeId: last.id, active: last.active }];
}

export type LoadOptions = {
  itemId: string;
  /** The list has just been opened: nothing in it is news. */
  isFirstRequest?: boolean;
  /** Without it a closed set is shown too. */
  checkQAStatus?: boolean;
  /** The object takes place in a live room, whose moderator opens and closes its questions. */
  isVirtual?: boolean;
};

let loads = 0;
/** Of each object: the newest load that has been answered. */
const answered = new Map<string, number>();

/** Answers whether the list is up to date. */
export const loadLatestQuestions =
  ({
    itemId,
    isFirstRequest = false,
    checkQAStatus = true,
    isVirtual = false,
  }: LoadOptions): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const load = ++loads;
    const isClosed = (set: QuestionSet) =>
      isVirtual ? !getVirtualSessionById(getState(), itemId)?.showQA : set.state === 'closed';
    const ask = async () => {
      const set = await dispatch(loadSet(itemId, true));
      const userId = getLoggedUserId(getState());
      if (load < (answered.get(itemId) ?? 0)) throw new Error('A later answer was faster.');
      answered.set(itemId, load);
      const ids = { questionaireId: set?.id, externalObjectId: set?.ExternalObjectId };
      const isShown = set && !(checkQAStatus && isClosed(set));
      const questions = isShown ? set.Questions.filter(({ visible }) => visible) : null;
      const liked = (questions ?? []).flatMap((question) => findOwnLike(question, userId));
      return { itemId, questions, ...ids, liked, isFirstRequest };
    };
    await dispatch(runRequest(LOAD_LATEST_QUESTIONS, ask, { start: { itemId } }));
    return (answered.get(itemId) ?? 0) >= load;
  };

type Asked = { itemId: string; questionaireId: number | null; isVirtual: boolean };

/**
 * The set that an object takes questions for at this moment, or null. `questionaireId` is the one
 * that the list shows; a member may be faster than the list.
 */
export const findOpenQuestionaire =
  ({ itemId, questionaireId, isVirtual }: Asked): AppThunk<Promise<number | null>> =>
  async (dispatch, getState) => {
    const findRoom = () => getVirtualSessionById(getState(), itemId);
    if (isVirtual) {
      if (!findRoom()?.id && !(await dispatch(getVirtualEventSession(itemId))))
        throw new Error('The room is not known.');
      if (!findRoom()?.showQA) return null;
      if (questionaireId !== null) return questionaireId;
    }
    const set = await dispatch(loadSet(itemId));
    if (!set || (!isVirtual && set.state === 'closed')) return null;
    return questionaireId === null || set.id === questionaireId ? set.id : null;
  };

async function addSample(itemId: string, question: string) {
  const item = await getItemByIdWithoutSchema(itemId);
  const { type, name } = item ?? {};
  const extras = type && name ? { objectType: type, objectName: name } : {};
  await AnalyticsService.addSample(
    'question',
    itemId,
    { value: question },
    item ? extras : undefined,
  );
}

/** Idempotent: a question whose answer was lost on the way stands at the backend, and is not asked twice. */
const askOnce =
  (asked: AskedQuestion): AppThunk<Promise<Question>> =>
  async (dispatch) => {
    try {
      return await askApi.askQuestion(asked);
    } catch (error) {
      const isLost = error instanceof HttpError && !error.response;
      const set = isLost && (await dispatch(loadSet(asked.itemId, true)).catch(() => undefined));
      const stored = set && set.Questions.find(({ question }) => question === asked.question);
      if (stored) return stored;
      throw error;
    }
  };

/** Fails, and says so, when the question could not be sent. Signed out it is anonymous. */
export const submitQuestion =
  ({
    anonymously = false,
    ...asked
  }: Omit<AskedQuestion, 'anonymously'> & { anonymously?: boolean }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const sent = { ...asked, anonymously: anonymously || !getIsAuthenticated(getState()) };
    const tellFailure = failureTeller({ isAnonymous: sent.anonymously });
    dispatch(ASK_QUESTION.REQUEST(sent));
    const question = await dispatch(askOnce(sent)).catch((error: unknown) => {
      void tellFailure();
      throw error;
    });
    dispatch(ASK_QUESTION.SUCCESS({ ...sent, question }));
    dispatch(setSnackbarMessage(translate('askQuestionSuccess')));
    addSample(asked.itemId, asked.question).catch((error: unknown) =>
      ErrorService.handleDBError({ error, context: 'question sample' }),
    );
  };

/** Questions whose first like got no answer: the backend may have it. */
const unsure = new Set<number>();

const findStoredLike =
  (itemId: string, questionId: number): AppThunk<Promise<QuestionLike | undefined>> =>
  async (dispatch, getState) => {
    const userId = getLoggedUserId(getState());
    const set = await dispatch(loadSet(itemId, true));
    unsure.delete(questionId);
    const question = set?.Questions.find(({ id }) => id === questionId);
    return question?.QuestionLikes.find(
      ({ UserId, active }) => active && !!userId && UserId === userId,
    );
  };

/** Idempotent: a like counts once, also when an answer is lost on the way. */
const likeOnce =
  (itemId: string, data: { active: true; QuestionId: number }): AppThunk<Promise<QuestionLike>> =>
  async (dispatch) => {
    const id = data.QuestionId;
    const known = unsure.has(id) && (await dispatch(findStoredLike(itemId, id)));
    if (known) return known;
    try {
      return await askApi.likeQuestion({ data });
    } catch (error) {
      unsure.add(id);
      const stored = await dispatch(findStoredLike(itemId, id)).catch(() => undefined);
      if (stored) return stored;
      throw error;
    }
  };

/** Likes a question, or takes that back. Nothing happens while the last change is on its way. */
export const toggleQuestionLike =
  (itemId: string, questionId: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    if (getIsTogglingQuestionLikeSelector(state, itemId, questionId)) return;
    const about = { itemId, questionId };
    const UserId = getLoggedUserId(state);
    const question = getActiveQuestionsSelector(state, itemId)?.find(({ id }) => id === questionId);
    const own =
      getOwnLike(state, itemId, questionId) ??
      // Who has just signed in may have liked it long ago.
      (question && findOwnLike(question, UserId)[0]);
    const user = UserId === undefined ? {} : { UserId };
    const tellFailure = failureTeller({ isAnonymous: UserId === undefined });
    const owner = getDataOwner(state);
    const stillTheirs = (stored: QuestionLike) => {
      if (getDataOwner(getState()) !== owner) throw new Error('The member has signed out.');
      return stored;
    };
    const like = async () => {
      const data = { active: true as const, QuestionId: questionId, ...user };
      return { ...about, questionLike: stillTheirs(await dispatch(likeOnce(itemId, data))) };
    };
    const toggle = async ({ questionLikeId, active }: OwnLike) => {
      const data = { active: !active, QuestionId: questionId, ...user };
      const stored = await askApi.toggleQuestionLike({ questionLikeId, data });
      return { ...about, questionLikeId, toggleQuestionLike: stillTheirs(stored) };
    };
    const isDone = await (own
      ? dispatch(runRequest(TOGGLE_QUESTION_LIKE, () => toggle(own), { start: about }))
      : dispatch(runRequest(QUESTION_LIKE, like, { start: about })));
    if (!isDone) await tellFailure();
  };

/** Likes of all members; some may be the user's own from another device. */
export const updateQuestionLikes =
  (itemId: string, questionLikes: QuestionLike[]): AppThunk =>
  (dispatch, getState) => {
    const currentUserId = getLoggedUserId(getState());
    dispatch(questionLikesArrived({ itemId, questionLikes, currentUserId }));
  };
