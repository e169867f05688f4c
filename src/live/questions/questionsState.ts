/*
 * Keeps the questions of each session or other object in the store, with the member's own likes
 * and those on their way. The request actions are dispatched by the thunks in `questionActions`;
 * the reducer answers them with small functions that take what is known of one object and return a
 * new version. `QuestionLikes` holds the likes of everybody and gives the counts, while `liked`
 * holds the member's own and fills the heart, so an own like has to go into both.
 */
import { createAction, createReducer, original } from '@reduxjs/toolkit';

import { labelizeNewElementFromArray } from '../../app/arrays';
import { createRequestActions } from '../../app/requests/requestActions';

export type QuestionLike = {
  id: number;
  QuestionId: number;
  /** Missing for one whom nobody signed in sent. */
  UserId?: number | null;
  /**
   * False for a like that was taken back: the entry stays and is switched on again by its id.
   */
  active: boolean;
  /**
   * `findOwnLike` compares these as text to find the latest, which works for times in one ISO
   * format.
   */
  updatedAt?: string;
};

export type Question = {
  id: number;
  question: string;
  visible: boolean;
  order?: number | null;
  updatedAt: string;
  QuestionLikes: QuestionLike[];
  /** It came after the list had been opened. */
  isNew?: boolean;
  isNewUpdatedAt?: string;
};

/** What the signed-in member has said to a question last. */
export type OwnLike = { questionId: number; questionLikeId: number; active: boolean };

/**
 * Missing `questions` mean that no list has come yet; an empty list means that one came with
 * nothing to show.
 */
type ItemQuestions = {
  /** null while the object takes none. */
  questions?: Question[] | null;
  /**
   * Known also while `questions` is null, since a closed set still brings its id.
   */
  questionaireId?: number;
  externalObjectId?: number;
  /**
   * Holds one entry for a question at most; `oneForEach` and `withOwnLike` see to that.
   */
  liked?: OwnLike[];
  /** Questions whose like is on its way. */
  likeIdsRequest?: number[];
};

/** By the id of the session or other object. */
export type PravikQuestionsState = Record<string, ItemQuestions>;
export type WithPravikQuestions = { pravikQuestions: PravikQuestionsState };

type ForItem = { itemId: string };
type ForQuestion = ForItem & { questionId: number };
export type AskedQuestion = ForItem & {
  questionaireId: number;
  question: string;
  anonymously: boolean;
};
/**
 * Leaves out `likeIdsRequest`: a load says nothing about likes on their way, and the reducer keeps
 * those it knows.
 */
type Loaded = ForItem &
  Omit<ItemQuestions, 'likeIdsRequest'> & {
    liked: OwnLike[];
    /** The list has just been opened: nothing in it is news. */
    isFirstRequest: boolean;
  };

/**
 * The first type is what SUCCESS carries, the second what REQUEST carries, so `question` is a
 * stored question in one and plain text in the other. The reducer below has no case for either; a
 * sent question joins this list with a later load.
 */
export const ASK_QUESTION = createRequestActions<
  Omit<AskedQuestion, 'question'> & { question: Question },
  AskedQuestion
>('ASK_QUESTION');
export const LOAD_LATEST_QUESTIONS = createRequestActions<Loaded, ForItem>('LOAD_LATEST_QUESTIONS');
export const QUESTION_LIKE = createRequestActions<
  ForQuestion & { questionLike: QuestionLike },
  ForQuestion
>('QUESTION_LIKE');
export const TOGGLE_QUESTION_LIKE = createRequestActions<
  ForQuestion & { questionLikeId: number; toggleQuestionLike: QuestionLike },
  ForQuestion
>('TOGGLE_QUESTION_LIKE');
/** All that came within a moment: each change of the store costs the whole app some time. */
export const questionLikesArrived = createAction<
  ForItem & { questionLikes: QuestionLike[]; currentUserId?: number | null }
>('UPDATE_QUESTION_LIKES');

/**
 * One array for all calls: a fresh `[]` from a selector would look like a change to `useSelector`
 * each time.
 */
const NO_QUESTIONS: Question[] = [];
/**
 * Must not be changed in place, as selectors hand it out and `withLikes` may return it as it is.
 */
const NOTHING: ItemQuestions = {};

/** The first word on each question holds. */
const oneForEach = (likes: OwnLike[]) =>
  likes.filter(
    ({ questionId }, index) =>
      likes.findIndex((other) => other.questionId === questionId) === index,
  );

function takeList(known: ItemQuestions, { questions, isFirstRequest }: Loaded) {
  if (isFirstRequest) return questions;
  // Compares with the list before: if 1 and 2 were known and 2 and 3 arrive, 3 is marked and 1 is
  // gone.
  return labelizeNewElementFromArray({
    prevArray: known.questions ?? [],
    newArray: questions ?? [],
    labelKey: 'isNew',
    labelValue: true,
  });
}

function withLikes(known: ItemQuestions, likes: QuestionLike[]): ItemQuestions {
  // Without a list there is nothing to add likes to; a load brings them together with its
  // questions.
  if (!known.questions) return known;
  // Grouped by question first, so the likes need not be searched once for each question of a long
  // list.
  const byQuestion = new Map<number, QuestionLike[]>();
  for (const like of likes) {
    const before = byQuestion.get(like.QuestionId) ?? [];
    byQuestion.set(like.QuestionId, [...before, like]);
  }
  const questions = known.questions.map((question) => {
    const changed = byQuestion.get(question.id);
    // Returns the same object, so that the memoized row of this question is not drawn again.
    if (!changed) return question;
    // The `Map` below keeps the last value for an id, at the place of the first. Likes 5 (true)
    // and 6 (true) with a new 6 (false) become 5 (true) and 6 (false), so a like that arrives
    // twice counts once.
    const all = [...question.QuestionLikes, ...changed].map((like) => [like.id, like] as const);
    return { ...question, QuestionLikes: [...new Map(all).values()] };
  });
  return { ...known, questions };
}

/**
 * Replaces what the member said to this question before. Used in a `reduce` over several likes, it
 * lets the last one for a question win.
 */
const withOwnLike = (
  { liked = [], ...known }: ItemQuestions,
  { QuestionId, id, active }: QuestionLike,
) => ({
  ...known,
  liked: [
    ...liked.filter(({ questionId }) => questionId !== QuestionId),
    { questionId: QuestionId, questionLikeId: id, active },
  ],
});

/**
 * Needed after success as well as failure: while the id stands in `likeIdsRequest`, the question
 * cannot be toggled again.
 */
const settled = ({ likeIdsRequest = [], ...known }: ItemQuestions, questionId: number) => ({
  ...known,
  likeIdsRequest: likeIdsRequest.filter((id) => id !== questionId),
});

export const pravikQuestionsReducer = createReducer<PravikQuestionsState>({}, (builder) => {
  /** A list of a thousand is copied faster than watched for changes. */
  const change = <Payload extends ForItem>(
    how: (known: ItemQuestions, payload: Payload) => ItemQuestions,
  ) => {
    // `original` gives the plain state behind Immer's draft, and the returned object replaces it.
    // Only the entry of `itemId` is new. The `how` functions must return new objects and leave the
    // draft alone, because Immer refuses a changed draft together with a returned value.
    return (state: PravikQuestionsState, { payload }: { payload: Payload }) => ({
      ...original(state),
      [payload.itemId]: how(original(state)?.[payload.itemId] ?? NOTHING, payload),
    });
  };
  // Adds the id without looking for it first; `toggleQuestionLike` starts no second change while
  // one is on its way.
  const startLike = change(({ likeIdsRequest = [], ...known }, { questionId }: ForQuestion) => ({
    ...known,
    likeIdsRequest: [...likeIdsRequest, questionId],
  }));
  const endLike = change((known, { questionId }: ForQuestion) => settled(known, questionId));
  // When a list arrives, its own likes come before the known ones and win in `oneForEach`. Loaded
  // 1 (false) with known 1 (true) and 2 (true) gives 1 (false) and 2 (true): a known like stays if
  // the load has none for that question.
  builder
    .addCase(
      LOAD_LATEST_QUESTIONS.SUCCESS,
      change((known, loaded) => ({
        ...known,
        questions: takeList(known, loaded),
        questionaireId: loaded.questionaireId,
        externalObjectId: loaded.externalObjectId,
        liked: oneForEach([...loaded.liked, ...(known.liked ?? [])]),
      })),
    )
    .addCase(QUESTION_LIKE.REQUEST, startLike)
    .addCase(TOGGLE_QUESTION_LIKE.REQUEST, startLike)
    .addCase(QUESTION_LIKE.FAILURE, endLike)
    .addCase(TOGGLE_QUESTION_LIKE.FAILURE, endLike)
    .addCase(
      QUESTION_LIKE.SUCCESS,
      change((known, { questionId, questionLike }) =>
        withOwnLike(withLikes(settled(known, questionId), [questionLike]), questionLike),
      ),
    )
    .addCase(
      TOGGLE_QUESTION_LIKE.SUCCESS,
      change((known, { questionId, toggleQuestionLike }) =>
        withOwnLike(
          withLikes(settled(known, questionId), [toggleQuestionLike]),
          toggleQuestionLike,
        ),
      ),
    )
    .addCase(
      questionLikesArrived,
      change((known, { questionLikes, currentUserId }) =>
        questionLikes
          .filter(({ UserId }) => !!currentUserId && UserId === currentUserId)
          .reduce(withOwnLike, withLikes(known, questionLikes)),
      ),
    );
});

/** What is under way when the app is closed has ended when it starts. */
export const withoutPendingLikes = (state: PravikQuestionsState): PravikQuestionsState =>
  Object.fromEntries(
    Object.entries(state).map(([itemId, { likeIdsRequest, ...kept }]) => [itemId, kept]),
  );

export const getPravikQuestionsStateSelector = (
  { pravikQuestions }: WithPravikQuestions,
  itemId: string,
): ItemQuestions => pravikQuestions[itemId] ?? NOTHING;

/** null while the object takes no questions. */
export function getActiveQuestionsSelector(state: WithPravikQuestions, itemId: string) {
  const { questions } = getPravikQuestionsStateSelector(state, itemId);
  // Tests for `undefined` alone, since `??` would turn null into an empty list and hide that no
  // questions are taken.
  return questions === undefined ? NO_QUESTIONS : questions;
}

/**
 * `findOpenQuestionaire` tests for null, not undefined, to see that no id is known yet.
 */
export const getQuestionaireIdForItemIdSelector = (state: WithPravikQuestions, itemId: string) =>
  getPravikQuestionsStateSelector(state, itemId).questionaireId ?? null;

export const getExternalObjectIdForItemIdSelector = (state: WithPravikQuestions, itemId: string) =>
  getPravikQuestionsStateSelector(state, itemId).externalObjectId ?? null;

/**
 * `undefined` means that nothing is known of the member's like, and `toggleQuestionLike` then
 * searches the question's own likes. An entry with `active` false is a like taken back, whose id
 * is used again.
 */
export const getOwnLike = (state: WithPravikQuestions, itemId: string, questionId: number) =>
  getPravikQuestionsStateSelector(state, itemId).liked?.find(
    (like) => like.questionId === questionId,
  );

export const getIsQuestionLikedSelector = (
  state: WithPravikQuestions,
  itemId: string,
  questionId: number,
): boolean => getOwnLike(state, itemId, questionId)?.active ?? false;

export const getIsTogglingQuestionLikeSelector = (
  state: WithPravikQuestions,
  itemId: string,
  questionId: number,
): boolean =>
  getPravikQuestionsStateSelector(state, itemId).likeIdsRequest?.includes(questionId) ?? false;
